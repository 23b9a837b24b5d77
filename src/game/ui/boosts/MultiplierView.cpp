/*
 * Shows what the controller decides: an offer button or a countdown badge, with the same icon and
 * factor in both, and plays the sounds. The button comes and goes with an animation, while
 * HideAll() clears both places at once, and ShowProgress() relies on that to swap one for the
 * other. The idle motion is a component of its own that runs only while enabled.
 */
#include "game/ui/boosts/MultiplierView.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/config/GameConfig.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/ui/panels/TimerProgressUI.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

REGISTER_TYPE(MultiplierButton);
DEFINE_REFLECTION(MultiplierView, NoBase, _offer, _button, _badge, _clock, _startEffect, _icons, _counters, _offerSound,
                  _startSound, _endSound)
REGISTER_TYPE(MultiplierView);
DEFINE_REFLECTION(MultiplierIdle, NoBase, _breathing, _shaking)
REGISTER_TYPE(MultiplierIdle);

void MultiplierButton::Initialize(std::string placement, bool isFree) {
    // Stored before the base initializes, so that IsFree() gives the new answer from then on.
    _isFree = isFree;
    _firstTimeSign->SetActive(isFree);
    AdsButton::Initialize(std::move(placement));
}

// ---- Button and badge

void MultiplierView::SetIcon(const Ptr<Sprite>& icon) {
    if (!icon) return;
    for (const Ref<Image>& image : _icons) image->SetSprite(icon);
}
void MultiplierView::SetMultiplyCounter(int factor) {
    for (const Ref<Label>& counter : _counters) counter->SetText(Format("x{0}", factor));
}

void MultiplierView::ShowButton(std::string placement, bool isFree) {
    _button->Initialize(std::move(placement), isFree);
    SetActiveWithAnimation(_offer);
}
void MultiplierView::HideButton() { SetInactiveWithAnimation(_offer); }

void MultiplierView::ShowProgress(const Ptr<ITimer>& timer) {
    // This also takes the previous timer from the clock before the new one is set.
    HideAll();
    _badge->SetActive(true);
    _clock->SetTimer(timer);
}
void MultiplierView::HideAll() {
    _offer->SetActive(false);
    _badge->SetActive(false);
    _clock->SetTimer(nullptr);
}

void MultiplierView::PlayStart() {
    _startEffect->Play();
    Play(_startSound);
}
void MultiplierView::Play(const Ptr<AudioData>& sound) {
    if (_sounds) _sounds->PlayUI(sound);
}

// ---- Their motion

void MultiplierIdle::OnEnable() {
    const ToolRewardBlock& motion = GameConfig::Instance->Tool->ToolReward;
    // The last breath may have been broken off at another scale, and this one is to start from
    // full size.
    _breathing->SetLocalScale(Vector3::One);
    _breath = Tween::Scale(_breathing, motion.BreathingScale, motion.BreathingDuration)
                  .SetEase(motion.BreathingCurve)
                  .SetLoops(-1, LoopType::Yoyo);
    // Breathing goes on without end, but shaking needs a target, which may be left out.
    if (_shaking) _nextShake = Every(motion.ShakeDelay, Bind<&MultiplierIdle::Shake>(this));
}
void MultiplierIdle::OnDisable() {
    _nextShake.Cancel();
    _shake.Kill(true);
    _breath.Kill();
}

void MultiplierIdle::Shake() {
    const ToolRewardBlock& motion = GameConfig::Instance->Tool->ToolReward;
    // A shake still under way is ended first, so that two never turn the same transform.
    _shake.Kill(true);
    _shake = Tween::PunchRotation(_shaking, {0, 0, motion.ShakeStrength}, motion.ShakeDuration, 1, 1);
}

}  // namespace game
