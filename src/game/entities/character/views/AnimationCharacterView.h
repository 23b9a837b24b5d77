#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace engine {
class Animator;
class RigidBody;
}  // namespace engine

namespace game {

class MotionAnimationHelper;

/// Moves the character's figure.
class AnimationCharacterView : public CharacterView {
public:
    AnimationCharacterView();
    ~AnimationCharacterView() override;

    /// It lies and suffers, or stands up from that.
    void OnWrithingAnim(bool isWrithing);
    /// Into the attack with another gun.
    void ResetRangeAttackAnim() {}

    void FillUnset() override;
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    void OnFixedStep() override;

    DECLARE_REFLECTION(AnimationCharacterView)

private:
    void OnHealthOver();
    void OnRestore();

    Ref<Animator> _characterAnimator;
    Ref<RigidBody> _characterRb;
    bool _overrideMaxSpeed = false;
    float _maxSpeedOverrideValue = 3;
    Ptr<MotionAnimationHelper> _motionHelper;
};

}  // namespace game
