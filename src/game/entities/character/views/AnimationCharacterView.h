/*
 * Keeps an animator, a body and three helpers together, and offers the calls by which other code
 * makes the figure lie, stand up, speak or call the squad.
 */
#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

// Declared only by name here; the source file includes their headers and defines the constructor
// and destructor.
class CombatAnimationHelper;
class LootAnimationEventsHelper;
class MotionAnimationHelper;

/// Moves the character's figure.
class AnimationCharacterView : public CharacterView {
public:
    AnimationCharacterView();
    ~AnimationCharacterView() override;

    /// It lies and suffers, or stands up from that.
    void OnWrithingAnim(bool isWrithing);
    void OnDefenceAnim(bool isDefence);
    void OnSpeakAnim();
    void PlaySquadCall();
    /// The character got another figure.
    void SetAnimator(const Ref<Animator>& newAnimator);
    const Ref<Animator>& CharacterAnimator() const { return _characterAnimator; }

    void FillUnset() override;
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    void OnFixedStep() override;

    DECLARE_REFLECTION(AnimationCharacterView)

protected:
    // OnInitializing calls this once and hands the result to the loot and combat helpers too, so a
    // subclass that returns its own kind changes the motion for all of them.
    virtual Ptr<MotionAnimationHelper> CreateMotionHelper();
    const Ref<RigidBody>& CharacterBody() const { return _characterRb; }

private:
    void Lie(bool isLying, const AnimatorId& lie, const AnimatorId& standUp);

    Ref<Animator> _characterAnimator;
    Ref<RigidBody> _characterRb;
    bool _overrideMaxSpeed = false;
    // Read when the base CreateMotionHelper runs, and only if _overrideMaxSpeed is set; a later
    // change doesn't reach the helper.
    float _maxSpeedOverrideValue = 3;
    Ptr<MotionAnimationHelper> _motionHelper;
    Ptr<LootAnimationEventsHelper> _lootHelper;
    Ptr<CombatAnimationHelper> _combatHelper;
};

}  // namespace game
