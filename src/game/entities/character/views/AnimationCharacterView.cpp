#include "game/entities/character/views/AnimationCharacterView.h"

#include "engine/animation/Animator.h"
#include "engine/data/TypeRegistry.h"
#include "engine/physics/RigidBody.h"
#include "game/entities/character/views/CharacterAnimatorInfo.h"
#include "game/entities/character/views/MotionAnimationHelper.h"

namespace game {

using Keys = CharacterAnimatorInfo::Keys;

DEFINE_REFLECTION(AnimationCharacterView, NoBase, AS(_characterAnimator, "CharacterAnimator"),
                  AS(_characterRb, "CharacterRb"), AS(_overrideMaxSpeed, "OverrideMaxSpeed"),
                  AS(_maxSpeedOverrideValue, "MaxSpeedOverrideValue"))
REGISTER_TYPE(AnimationCharacterView);

AnimationCharacterView::AnimationCharacterView() = default;
AnimationCharacterView::~AnimationCharacterView() = default;

void AnimationCharacterView::FillUnset() {
    if (!_characterRb) _characterRb = Owner().Get<RigidBody>();
}

void AnimationCharacterView::OnInitializing() {
    _motionHelper =
        New<MotionAnimationHelper>(_characterAnimator, _characterRb, Model,
                                   _overrideMaxSpeed ? std::optional<float>(_maxSpeedOverrideValue) : std::nullopt);
    _motionHelper->Initialize();
}

void AnimationCharacterView::OnSubscribeEvents() {
    _motionHelper->Subscribe();
    subscriptions.Add(Model->OnHealthOver, Bind<&AnimationCharacterView::OnHealthOver>(this));
    subscriptions.Add(Model->OnRestore, Bind<&AnimationCharacterView::OnRestore>(this));
}

void AnimationCharacterView::OnUnsubscribeEvents() {
    _motionHelper->Unsubscribe();
    CharacterView::OnUnsubscribeEvents();
}

void AnimationCharacterView::OnFixedStep() {
    if (_motionHelper) _motionHelper->SampleSpeed();
}

void AnimationCharacterView::OnWrithingAnim(bool isWrithing) {
    if (isWrithing) {
        _motionHelper->ResetMotionTrigger();
        _motionHelper->SetMotionState(false);
    }
    _characterAnimator->SetTrigger(isWrithing ? Keys::Writhing : Keys::StandFromWrithing);
}

void AnimationCharacterView::OnHealthOver() { _characterAnimator->SetTrigger(Keys::Dead); }
void AnimationCharacterView::OnRestore() { _characterAnimator->Rebind(); }

}  // namespace game
