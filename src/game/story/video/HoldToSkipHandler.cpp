/*
 * Measures how long a button is held and calls back when that is long enough. Begin leads from Off
 * to Idle, a press to Holding, and the full time to Completed; letting go early leads back to
 * Idle, and End to Off from any state. The press comes from the button, but the release is found
 * by asking the pointer at each update.
 */
#include "game/story/video/HoldToSkipHandler.h"

#include "engine/input/Input.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(HoldToSkipHandler, NoBase, _button, _fillImage, _holdDuration, _postHoldDelay, _pulsePreset)
REGISTER_TYPE(HoldToSkipHandler);

void HoldToSkipHandler::OnWake() { _button->OnPressIn.Add(Bind<&HoldToSkipHandler::Press>(this)); }

void HoldToSkipHandler::Begin(double clipSeconds, Delegate<void()> onSkip) {
    constexpr double ShortestToSkip = 6;
    End();
    // A length of 0 or less doesn't hide the button; otherwise 5.9 seconds are too short and 6 are
    // enough.
    const bool isSkippable = clipSeconds <= 0 || clipSeconds >= ShortestToSkip;
    Owner().SetActive(isSkippable);
    if (!isSkippable) return;
    _onSkip = std::move(onSkip);
    _state = State::Idle;
}

void HoldToSkipHandler::End() {
    _state = State::Off;
    _onSkip = {};
    // Ends the wait in Complete, so that a hold just finished no longer calls back.
    _pending.Renew();
    _pulse.Kill();
    _reset.Kill();
    SetHeld(0);
}

void HoldToSkipHandler::Press() {
    if (_state != State::Idle) return;
    // A reset still running from the last release would otherwise go on pulling `_held` down
    // during the new hold.
    _reset.Kill();
    SetHeld(0);
    _state = State::Holding;
}

void HoldToSkipHandler::Release() {
    constexpr float ResetSeconds = 0.2f;
    if (_state != State::Holding) return;
    _state = State::Idle;
    _reset = Tween::Value(_held, 0.f, ResetSeconds, Bind<&HoldToSkipHandler::SetHeld>(this)).SetUnscaled();
}

void HoldToSkipHandler::OnUpdate() {
    if (_state != State::Holding) return;
    if (!_input->PointerHeld()) return Release();
    SetHeld(_held + Clock::UnscaledDelta());
    if (_held >= _holdDuration) Complete().Forget();
}

Task<> HoldToSkipHandler::Complete() {
    _state = State::Completed;
    _pulse.Pulse(_pulsePreset);
    if (!co_await Seconds(_postHoldDelay, ClockKind::Unscaled).With(_pending.Token()).Quiet()) co_return;
    // Called through a copy, as the callback may lead to End, which empties `_onSkip`.
    const Delegate<void()> skip = _onSkip;
    skip();
}

void HoldToSkipHandler::SetHeld(float seconds) {
    _held = seconds;
    if (_fillImage) _fillImage->SetFillAmount(Clamp01(_held / _holdDuration));
}

}  // namespace game
