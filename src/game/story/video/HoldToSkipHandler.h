#pragma once

#include "game/rendering/PulseAnimator.h"

namespace game {

/// A button that must be held for a while, so that nobody misses a film by accident. All in real time.
class HoldToSkipHandler final : public Component {
public:
    void Construct(Input& input) { _input = &input; }

    /// Shows the button, unless there is hardly anything to skip. The call comes a moment after it was held for long
    /// enough.
    void Begin(double clipSeconds, Delegate<void()> onSkip);
    /// Nothing more comes of it, even if it was held for long enough.
    void End();

    void OnWake() override;
    void OnUpdate() override;
    void OnDestroy() override { End(); }
    DECLARE_REFLECTION(HoldToSkipHandler)

private:
    void Press();
    void Release();
    Task<> Complete();
    void SetHeld(float seconds);

    Ref<BaseButton> _button;
    Optional<Image> _fillImage;
    float _holdDuration = 2;
    float _postHoldDelay = 0.25f;
    PulseAnimPreset _pulsePreset;

    Input* _input = nullptr;
    enum class State { Off, Idle, Holding, Completed };
    State _state = State::Off;
    float _held = 0;
    Tween _reset;
    PulseAnimator _pulse;
    CancelSource _pending;
    Delegate<void()> _onSkip;
};

}  // namespace game
