/*
 * Draws one zone as an icon with a bar, and with either a gear or a check mark. Show sets the zone
 * and calls Refresh, which renews the icon but enters SetState only when the state differs.
 * Between refreshes OnUpdate turns the gear and moves the bar.
 */
#include "game/guidance/worldhints/SingleHintTimerDisplay.h"

#include "game/guidance/worldhints/WorldTimerHintZone.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(SingleHintTimerDisplay, NoBase, _button, _icon, _plate, _bar, _gear, _checkMark, _gearSpeed,
                  _workingColor, _completedColor)
REGISTER_TYPE(SingleHintTimerDisplay);

void SingleHintTimerDisplay::OnWake() {
    _button->Subscribe(Bind(this, [this] { OnClicked(_zone); }));
}

void SingleHintTimerDisplay::Show(const Ref<WorldTimerHintZone>& zone) {
    _zone = zone;
    Refresh();
    SetActiveWithAnimation(*this);
}

void SingleHintTimerDisplay::Refresh() {
    _icon->SetSprite(_zone->Icon());
    // SetState restarts the breathing, so calling it on each refresh would make a finished display
    // jerk. The strip drops idle zones, so the first refresh differs from the initial Idle and
    // sets the display up.
    if (_state != _zone->CurrentState()) SetState(_zone->CurrentState());
}

void SingleHintTimerDisplay::SetState(HintState state) {
    _state = state;
    const bool isCompleted = state == HintState::Completed;
    _gear->Owner().SetActive(!isCompleted);
    _checkMark->Owner().SetActive(isCompleted);
    _plate->SetColor(isCompleted ? _completedColor : _workingColor);
    // A finished zone may have no timer and would then report 0, so the full bar is set directly.
    _bar->SetFillAmount(isCompleted ? 1 : _zone->ProgressNormalized());

    // The breathing loops without end. It has to stop before the scales are reset, or it would go
    // on writing over them after the place is back at work.
    _breath.Kill();
    Transform& icon = _icon->Owner().Transform();
    icon.SetLocalScale(Vector3::One);
    _checkMark->SetLocalScale(Vector3::One);
    if (!isCompleted) return;
    constexpr float Swell = 1.1f;
    _breath = NewSequence()
                  .Append(Tween::Scale(*_checkMark, Swell, 1).SetEase(Ease::InOutQuad))
                  .Join(Tween::Scale(icon, Swell, 1).SetEase(Ease::InOutQuad))
                  .SetLoops(-1, LoopType::Yoyo);
}

void SingleHintTimerDisplay::OnUpdate() {
    if (_state != HintState::ActiveTimer || !_zone) return;
    // Scaled by the frame time: at 120 degrees/s, a frame of 0.02 s turns it by -2.4 degrees about
    // Z.
    _gear->SetLocalRotation(_gear->LocalRotation() * Euler({0, 0, -_gearSpeed * Clock::Delta()}));
    _bar->SetFillAmount(_zone->ProgressNormalized());
}

}  // namespace game
