#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

class CharacterColliderResolver;

/// Moves the character's body over the ground. It gathers speed, slides on a little when the hero lets go in full run,
/// and stays where it fell while it is dead. All of it happens in the fixed steps, so that the way is the same at any
/// frame rate.
class MotionCharacterView final : public CharacterView {
public:
    void Construct(CharacterColliderResolver& characterColliderResolver) {
        _characterColliderResolver = &characterColliderResolver;
    }

    float CurrentSpeed = 0;  // m/s
    /// 0..1 of full speed.
    float SpeedCoef() const;
    /// Whether it would slide on now.
    bool CanContinueMotion() const;

    void FillUnset() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;

    DECLARE_REFLECTION(MotionCharacterView)

private:
    void OnStartMove();
    void OnStopMove();
    void OnMoveTo(Vector3 direction, float pressForce);
    void OnSetTo(Vector3 position);
    void OnAttackMotionStart() { Halt(_moveMaterial); }
    void OnAttackMotionStop() { Halt(_stopMaterial); }
    void OnMoveTowardsEnemy(Vector3 direction, float pressForce);
    void HandleDead();
    void HandleRestore();

    /// Stops, and touches the ground with that material.
    void Halt(const PhysicsMaterial& material);
    void StartMotionOverTween();
    void Accelerate(float target);
    void SetHorizontalVelocity(Vector3 velocity);
    void ResetMovement();

    Ref<RigidBody> _characterRb;
    Ref<CapsuleCollider> _characterCollider;
    PhysicsMaterial _stopMaterial;
    PhysicsMaterial _moveMaterial;
    CharacterColliderResolver* _characterColliderResolver = nullptr;

    float _lastVelocityCoef = 0;
    bool _isFullMotionStarted = false;
    TimerHandle _fullMotionStartedDelay;
    Tween _motionOver;
    std::optional<bool> _defaultIsKinematic;  // while it is dead
};

}  // namespace game
