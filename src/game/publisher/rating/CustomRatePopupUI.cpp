/*
 * Runs the window that asks for stars. OnStart fades it in, sets the stars bouncing and fetches
 * the remote values, after which the close button appears. A pressed star goes through Submit,
 * which may open the store's rating, and both a star and the close button end in Hide, which fades
 * the window out and destroys it. Shake and Bounce take turns on the same star transforms, so each
 * stops the running loop before it starts.
 */
#include "game/publisher/rating/CustomRatePopupUI.h"

#include "engine/phone/IPhoneBridge.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

REGISTER_TYPE(Star);
DEFINE_REFLECTION(CustomRatePopupUI, NoBase, _defaultRemoteData, _root, _stars, _backgroundButton, _closeButton,
                  _closeCanvas, _shake, _bounce)
REGISTER_TYPE(CustomRatePopupUI);

namespace {

constexpr float PauseBetweenBounces = 2;
constexpr float SecondsForTheStore = 0.5f;

}  // namespace

void CustomRatePopupUI::OnStart() {
    // Needed at once: a star can be pressed while the remote values are still on their way, and
    // Submit then compares with these.
    _data = _defaultRemoteData;
    Subscribe();
    _closeCanvas->SetAlpha(0);
    _closeCanvas->Owner().SetActive(false);
    Show();
    Bounce();
    RevealCloseButton().Forget();
}
void CustomRatePopupUI::OnDestroy() { KillTweens(); }

void CustomRatePopupUI::Subscribe() {
    _backgroundButton->Subscribe(Bind<&CustomRatePopupUI::Shake>(this));
    _closeButton->Subscribe(Bind<&CustomRatePopupUI::Hide>(this));
    for (int i = 0; i < std::ssize(_stars); ++i) {
        _stars[static_cast<size_t>(i)]->Button->Subscribe(Bind(this, [this, i] { OnStarClicked(i); }));
    }
}

void CustomRatePopupUI::Show() {
    EventHolder<UIEvents::RateUsShowing>::CallEvent({});
    SetActiveWithAnimation(_root);
    _root->SetAlpha(0);
    _root->SetInteractable(false);
    _fadeTween = Tween::Fade(_root, 1, 0.25f).SetEase(Ease::OutBack).SetUnscaled().OnComplete(Bind(this, [this] {
        _root->SetInteractable(true);
    }));
}
void CustomRatePopupUI::Hide() {
    // Only the first call counts. The close button can still be pressed while Submit waits, and
    // Submit then calls Hide again.
    if (std::exchange(_isClosing, true)) return;
    _root->SetInteractable(false);
    // Has to come before the fade-out is stored in _fadeTween, or it would be killed along with
    // the rest.
    KillTweens();
    EventHolder<UIEvents::RateUsClosing>::CallEvent({});
    _fadeTween = Tween::Fade(_root, 0, 0.1f).SetEase(Ease::InBack).SetUnscaled().OnComplete(Bind(this, [this] {
        Destroy(Ref<Object>(&Owner()));
    }));
}

Task<> CustomRatePopupUI::RevealCloseButton() {
    _data = co_await RateUsRemoteData::LoadAsync(_defaultRemoteData);
    // Counts from the arrival of the remote values, not from the opening of the window. Zero or
    // less means no wait.
    if (_data.CloseButtonDelay > 0) co_await Seconds(_data.CloseButtonDelay, ClockKind::Unscaled);
    _closeCanvas->Owner().SetActive(true);
    _closeTween = Tween::Fade(_closeCanvas, 1, 0.5f).SetUnscaled();
}

void CustomRatePopupUI::OnStarClicked(int index) {
    _rating = index + 1;
    // For index 2 the stars 0, 1 and 2 light up and the rating is 3.
    for (int i = 0; i < std::ssize(_stars); ++i) _stars[static_cast<size_t>(i)]->ActiveStar->SetActive(i <= index);
    Submit().Forget();
}
Task<> CustomRatePopupUI::Submit() {
    // With the default of 5 only the fifth star gets to the phone; four stars just close the
    // window.
    if (_rating >= _data.MinimalRate) {
        _phone->ShowRating();
        co_await Seconds(SecondsForTheStore, ClockKind::Unscaled);
    }
    Hide();
}

void CustomRatePopupUI::Shake() {
    _shakeTween.Kill();
    _bounceLoopTween.Kill();
    _shakeTween = NewSequence();
    for (const Ref<Star>& star : _stars) {
        const Ref<Transform> transform = &star->Owner().Transform();
        // A killed tween leaves its star half tilted or swollen. Without this reset, quick presses
        // would each start from a crooked pose.
        transform->SetLocalScale(Vector3::One);
        transform->SetLocalRotation(Quaternion::Identity);
        _shakeTween
            .Insert(0, Tween::LocalRotate(transform, Vector3{0, 0, _shake.RotatingAngle}, _shake.RotateTime)
                           .SetEase(_shake.RotateCurve)
                           .SetLoops(2, LoopType::Yoyo))
            .Insert(0, Tween::Scale(transform, _shake.Scale, _shake.ScaleTime)
                           .SetEase(_shake.ScaleCurve)
                           .SetLoops(2, LoopType::Yoyo));
    }
    _shakeTween.SetUnscaled().OnComplete(Bind<&CustomRatePopupUI::Bounce>(this));
}

void CustomRatePopupUI::Bounce() {
    _bounceLoopTween.Kill();
    if (_stars.empty()) return;
    _bounceLoopTween = NewSequence();
    for (int i = 0; i < std::ssize(_stars); ++i) {
        const Ref<Transform> star = &_stars[static_cast<size_t>(i)]->Owner().Transform();
        // By default star i starts at i * 0.1 s and takes 0.25 s each way. With five stars the
        // last one ends at 0.9 s, and with the pause a round lasts 2.9 s.
        _bounceLoopTween.Insert(static_cast<float>(i) * _bounce.InsertPerUnit,
                                Tween::Scale(star, _bounce.StarBounceScale, _bounce.StarBounceTime)
                                    .SetEase(_bounce.StarBounceCurve)
                                    .SetLoops(2, LoopType::Yoyo));
    }
    _bounceLoopTween.AppendInterval(PauseBetweenBounces).SetLoops(-1).SetUnscaled();
}

void CustomRatePopupUI::KillTweens() {
    for (const Tween& tween : {_fadeTween, _closeTween, Tween(_shakeTween), Tween(_bounceLoopTween)}) tween.Kill();
}

}  // namespace game
