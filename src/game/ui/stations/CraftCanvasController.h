/*
 * Declares how one craft's events reach the shared station panels, and how claiming and skipping
 * are answered with events of that craft.
 */
#pragma once

#include "game/home/stations/CraftEvent.h"
#include "game/ui/stations/StationCanvas.h"

namespace game {

/// The panels of a crafting station.
class CraftCanvasController final : public StationCanvas {
public:
    void OnEnable() override;
    DECLARE_REFLECTION(CraftCanvasController, StationCanvas)

private:
    /// Of its own station.
    template <class T>
    void Hear(void (*handle)(CraftCanvasController&, const T&));
    void Claim() override;
    void Skip() override;

    void HandleOffer();
    void HandleTimer(const Ref<ITimer>& timer);
    void HandleDone(const CraftEvent::OnClaim& done);
    const Ptr<Sprite>& Icon() const;

    // Its ID filters what is heard and marks what is sent.
    Ptr<CraftData> _craft;
};

}  // namespace game
