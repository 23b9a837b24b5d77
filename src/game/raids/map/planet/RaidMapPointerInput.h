#pragma once

#include "engine/interface/pointer/PointerEvents.h"

namespace game {

class RaidMapPlanetRotationController;

/// Lies over the whole screen, behind all else that can be pressed on the map, and lets one finger at a time turn the
/// planet. Drags that begin on a marker come here too, since the markers lie on it.
class RaidMapPointerInput final : public Component,
                                  public IPointerDown,
                                  public IBeginDrag,
                                  public IDrag,
                                  public IEndDrag {
public:
    void OnPointerDown(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnDisable() override;
    DECLARE_REFLECTION(RaidMapPointerInput)

private:
    Ref<RaidMapPlanetRotationController> _planet;
    int _pointerId = 0;
    Vector2Int _screenSize;
};

}  // namespace game
