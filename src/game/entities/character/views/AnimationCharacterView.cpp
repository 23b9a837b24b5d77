/*
 * Drives one animator through three helpers for motion, loot and combat, and sets the triggers for
 * poses and gestures on it directly. OnInitializing builds the motion helper first because the
 * other two receive it. Subscribing, unsubscribing and a change of animator are then passed on to
 * all three. None of these calls checks that the helpers exist, so OnInitializing has to come
 * first.
 */
#include "game/entities/character/views/AnimationCharacterView.h"

#include "engine/physics/RigidBody.h"
#include "game/entities/character/views/CharacterAnimatorInfo.h"
#include "game/entities/character/views/CombatAnimationHelper.h"
#include "game/entities/character/views/LootAnimationEventsHelper.h"
#include "game/entities/character/views/MotionAnimationHelper.h"

namespace game {

using Keys = CharacterAnimatorInfo::Keys;

DEFINE_REFLECTION(AnimationCharacterView, NoBase, _characterAnimator, _characterRb, _overrideMaxSpeed,
                  _maxSpeedOverrideValue)
REGISTER_TYPE(AnimationCharacterView);

AnimationCharacterView::AnimationCharacterView() = default;
AnimationCharacterView::~AnimationCharacterView() = default;

void AnimationCharacterView::FillUnset() {
    // Fills only an empty reference, so a body that was assigned beforehand stays.
    if (!_characterRb) _characterRb = Owner().Get<RigidBody>();
}

Ptr<MotionAnimationHelper> AnimationCharacterView::CreateMotionHelper() {
    // Without the flag the helper gets no value at all, not the default of 3.
    return New<MotionAnimationHelper>(_characterAnimator, _characterRb, Model,
                                      _overrideMaxSpeed ? std::optional<float>(_maxSpeedOverrideValue) : std::nullopt);
}

void AnimationCharacterView::OnInitializing() {
    _motionHelper = CreateMotionHelper();
    _motionHelper->Initialize();
    _lootHelper = New<LootAnimationEventsHelper>(_characterAnimator, Model, _motionHelper);
    _combatHelper = New<CombatAnimationHelper>(_characterAnimator, Model, _motionHelper);
}

void AnimationCharacterView::OnSubscribeEvents() {
    _motionHelper->Subscribe();
    _lootHelper->Subscribe();
    _combatHelper->Subscribe();
}

void AnimationCharacterView::OnUnsubscribeEvents() {
    _motionHelper->Unsubscribe();
    _lootHelper->Unsubscribe();
    _combatHelper->Unsubscribe();
}

void AnimationCharacterView::OnFixedStep() {
    // The check lets steps pass that come before OnInitializing has made the helper.
    if (_motionHelper) _motionHelper->SampleSpeed();
}

void AnimationCharacterView::SetAnimator(const Ref<Animator>& newAnimator) {
    _characterAnimator = newAnimator;
    // Each helper was given the animator when it was made, so each must be told of the new one or
    // it would go on driving the former figure.
    _motionHelper->SetAnimator(newAnimator);
    _lootHelper->SetAnimator(newAnimator);
    _combatHelper->SetAnimator(newAnimator);
}

void AnimationCharacterView::OnWrithingAnim(bool isWrithing) {
    Lie(isWrithing, Keys::Writhing, Keys::StandFromWrithing);
}
void AnimationCharacterView::OnDefenceAnim(bool isDefence) {
    Lie(isDefence, Keys::DefenceIdle, Keys::StandFromDefenceIdle);
}

void AnimationCharacterView::Lie(bool isLying, const AnimatorId& lie, const AnimatorId& standUp) {
    if (isLying) {
        // Motion is cleared before the lying trigger is set, so that a waiting motion trigger
        // can't take the figure out of the pose again. Standing up leaves the motion state alone.
        _motionHelper->ResetMotionTrigger();
        _motionHelper->SetMotionState(false);
    }
    _characterAnimator->SetTrigger(isLying ? lie : standUp);
}

void AnimationCharacterView::OnSpeakAnim() { _characterAnimator->SetTrigger(Keys::Speak); }
void AnimationCharacterView::PlaySquadCall() { _characterAnimator->SetTrigger(Keys::SquadCall); }

}  // namespace game
