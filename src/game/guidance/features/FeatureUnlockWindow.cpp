/*
 * Runs the unlock window from appearance to landing. Show fills it, hides the feature's button and
 * shakes the icon; Breathe then allows closing; Close sends the icon flying to the button, and
 * Land destroys the window. OnDestroy brings the button back, whichever way the window ended. One
 * _animation handle holds the current stage, so it can be killed before the next.
 */
#include "game/guidance/features/FeatureUnlockWindow.h"

#include "engine/interface/Canvas.h"
#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/guidance/features/FeatureUnlockData.h"
#include "game/guidance/features/FeatureUnlockReceiver.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/progression/FeatureUnlockEvents.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(FeatureUnlockWindow, NoBase, _content, _info, _use, _icon, _closeButton, _appearAudioData,
                  _shakePreset, _scalePreset, _elementsToDisable, _animationDuration, _earlyCallbackOffset,
                  _motionCurve, _scaleCurve)
REGISTER_TYPE(FeatureUnlockWindow);

void FeatureUnlockWindow::Show(const FeatureUnlockData& data, const Ref<IFeatureUnlockReceiver>& receiver) {
    _receiver = receiver;
    if (data.Name) data.Name->SetupText(_info);
    if (data.Use) data.Use->SetupText(_use);
    _icon->SetSprite(data.Icon);
    _closeButton->Subscribe(Bind<&FeatureUnlockWindow::Close>(this));
    // Closing is possible only after the shake, when Breathe activates the button again.
    _closeButton->Deactivate();
    EventHolder<FeatureUnlockEvents::OnShowFeatureUnlockWindow>::CallEvent({});
    SetActiveWithAnimation(_content);
    _animation = _shakePreset.CreateTween(*RectOf(*_icon), Bind<&FeatureUnlockWindow::Breathe>(this));
    if (_soundHandler) _soundHandler->PlayUI(_appearAudioData);
    if (_receiver) _receiver->Hide();
}

void FeatureUnlockWindow::Breathe() {
    _closeButton->Activate();
    _animation = _scalePreset.CreateTween(*RectOf(*_icon));
    _animation.Play();
}

void FeatureUnlockWindow::Close() {
    _closeButton->Deactivate();
    // The breathing would otherwise go on changing the icon's scale during the flight.
    _animation.Kill();
    const Ref<RectTransform> target = _receiver ? _receiver->Target() : Ref<RectTransform>();
    // With no button to fly to, the window tells that it is hidden and goes at once.
    if (!target) {
        GiveDisplayBack();
        return Land();
    }
    for (const Ref<SceneObject>& element : _elementsToDisable) SetInactiveWithAnimation(element);
    RectTransform& icon = *RectOf(*_icon);
    // Breathing may have stopped at some other scale, and the icon would then land larger or
    // smaller than the target.
    icon.SetLocalScale(Vector3::One);
    // Both may lie on canvases of different kinds, so they meet in pixels.
    const Vector3 landing = icon.Canvas()->ScreenToWorld(target->ScreenPoint());
    Sequence flight = NewSequence();
    // Move and resize run together. With a duration of 1 and an offset of 0.2 the display is given
    // back at 0.8 seconds; an offset longer than the flight gives it back at the start.
    flight.Append(Tween::Move(icon, landing, _animationDuration).SetEase(_motionCurve))
        .Join(Tween::SizeDelta(icon, target->Size(), _animationDuration).SetEase(_scaleCurve))
        .InsertCallback(std::max(0.f, _animationDuration - _earlyCallbackOffset),
                        Bind<&FeatureUnlockWindow::GiveDisplayBack>(this));
    flight.SetUnscaled().OnComplete(Bind<&FeatureUnlockWindow::Land>(this));
    _animation = flight;
}

void FeatureUnlockWindow::GiveDisplayBack() {
    EventHolder<FeatureUnlockEvents::OnHideFeatureUnlockWindow>::CallEvent({});
}

void FeatureUnlockWindow::Land() { Destroy(Owner()); }

void FeatureUnlockWindow::OnDestroy() {
    _animation.Kill();
    // Covers a window that goes with its scene before it was closed. After an ordinary close the
    // event comes a second time, so listeners must bear a repeat.
    GiveDisplayBack();
    if (_receiver) _receiver->Receive();
}

}  // namespace game
