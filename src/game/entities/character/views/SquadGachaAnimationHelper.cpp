/*
 * Swaps a figure's usual animator for a second one and plays given clips on it, by putting each
 * clip into an override graph and then firing its trigger. Nothing here switches back to the usual
 * animator.
 */
#include "game/entities/character/views/SquadGachaAnimationHelper.h"

#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimatorGraph.h"
#include "game/entities/character/views/CharacterAnimatorInfo.h"

namespace game {

using Gacha = CharacterAnimatorInfo::SquadGacha;

SquadGachaAnimationHelper::SquadGachaAnimationHelper(Ref<Animator> characterAnimator, Ref<Animator> gachaAnimator)
    : _characterAnimator(std::move(characterAnimator)), _gachaAnimator(std::move(gachaAnimator)) {
    // Off until the first clip, so that two animators don't drive one figure.
    if (_gachaAnimator) _gachaAnimator->SetEnabled(false);
}
SquadGachaAnimationHelper::~SquadGachaAnimationHelper() = default;

void SquadGachaAnimationHelper::SwitchToGachaAnimator() {
    // Made once and kept: wrapping again would put one override graph on top of another.
    if (!_graph) _gachaAnimator->SetGraph(_graph = New<OverrideGraph>(_gachaAnimator->Graph()));
    if (_characterAnimator) _characterAnimator->SetEnabled(false);
    _gachaAnimator->SetEnabled(true);
}

void SquadGachaAnimationHelper::PlayFlyOut(const Ptr<AnimationClip>& clip) {
    if (!clip || !_gachaAnimator) return;
    SwitchToGachaAnimator();
    _graph->SetClip(Gacha::FlyOutClip, clip);
    // A trigger stays set until it is used, so a pose left waiting could cut the new flight short.
    _gachaAnimator->ResetTrigger(Gacha::PoseAnim);
    _gachaAnimator->SetTrigger(Gacha::FlyOutAnim);
}

void SquadGachaAnimationHelper::PlayPose(const Ptr<AnimationClip>& clip) {
    if (!clip || !_gachaAnimator) return;
    SwitchToGachaAnimator();
    _graph->SetClip(Gacha::PoseClip, clip);
    _gachaAnimator->SetTrigger(Gacha::PoseAnim);
}

}  // namespace game
