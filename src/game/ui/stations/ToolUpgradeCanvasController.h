/*
 * Declares the station canvas of the tool workshop: OnEnable ties it to events, and the base class
 * can still reach the private overrides virtually.
 */
#pragma once

#include "game/ui/stations/StationCanvas.h"

namespace game {

/// The panels of the tool workshop.
class ToolUpgradeCanvasController final : public StationCanvas {
public:
    void OnEnable() override;
    DECLARE_REFLECTION(ToolUpgradeCanvasController, StationCanvas)

private:
    void Claim() override;
    void Skip() override;
    void HandleOffer();
    void HandleTimer(const Ref<ITimer>& timer);
    void HandleDone(bool isNear);
    Ptr<Sprite> Icon() const;
};

}  // namespace game
