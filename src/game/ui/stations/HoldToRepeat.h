#pragma once

#include "engine/interface/pointer/PointerEvents.h"

namespace game {

/// Beside a button: steps when a finger comes down, and faster and faster as long as it stays.
class HoldToRepeat final : public Component, public IPointerDown, public IPointerUp, public IPointerExit {
public:
    Event<> OnStep;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent&) override { _next.Cancel(); }
    void OnPointerExit(const PointerEvent&) override { _next.Cancel(); }
    void OnDisable() override { _next.Cancel(); }

private:
    void Repeat();

    double _pause = 0;
    TimerHandle _next;
    REFLECT(HoldToRepeat)
};

}  // namespace game
