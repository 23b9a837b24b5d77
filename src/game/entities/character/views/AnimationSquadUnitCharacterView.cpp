/*
 * Adapts the character's animation to squad units: it puts in another motion helper and adds a
 * second, optional animator for presenting a unit. The gacha calls go through a helper that exists
 * only after OnInitializing.
 */
#include "game/entities/character/views/AnimationSquadUnitCharacterView.h"

#include "game/entities/character/views/SquadGachaAnimationHelper.h"
#include "game/entities/character/views/SquadMotionHelper.h"

namespace game {

DEFINE_REFLECTION(AnimationSquadUnitCharacterView, AnimationCharacterView, _gachaAnimator)
REGISTER_TYPE(AnimationSquadUnitCharacterView);

AnimationSquadUnitCharacterView::AnimationSquadUnitCharacterView() = default;
AnimationSquadUnitCharacterView::~AnimationSquadUnitCharacterView() = default;

Ptr<MotionAnimationHelper> AnimationSquadUnitCharacterView::CreateMotionHelper() {
    // Called from the base OnInitializing. No speed limit is passed, so the override settings of
    // the base class have no effect on units.
    return New<SquadMotionHelper>(CharacterAnimator(), CharacterBody(), Model);
}

void AnimationSquadUnitCharacterView::OnInitializing() {
    // The base comes first, since it builds the helpers that its other methods rely on.
    AnimationCharacterView::OnInitializing();
    _gachaHelper = New<SquadGachaAnimationHelper>(CharacterAnimator(), _gachaAnimator);
}

void AnimationSquadUnitCharacterView::PlayGachaFlyOut(const Ptr<AnimationClip>& clip) {
    _gachaHelper->PlayFlyOut(clip);
}
void AnimationSquadUnitCharacterView::PlayGachaPose(const Ptr<AnimationClip>& clip) { _gachaHelper->PlayPose(clip); }

void AnimationSquadUnitCharacterView::SetGachaAnimatorUpdateMode(bool isUnscaled) {
    CharacterAnimator()->SetUnscaled(isUnscaled);
    // Both animators change their clock together; a unit without a second one changes only its
    // own.
    if (_gachaAnimator) _gachaAnimator->SetUnscaled(isUnscaled);
}

}  // namespace game
