#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// Turns the character: the hero by the joystick and to what she breaks, everybody to their target, and in scenes to
/// whom they look at. For a moment after a fight she turns slowly, so that she doesn't whirl round with her gun raised.
class RotationCharacterView : public CharacterView {
public:
    /// At once.
    void SetRigidBodyRotation(Quaternion rotation);
    /// Looks at that point; an offset moves it along the ground.
    void TargetRotation(Vector3 target, float time, Callback onEnd = {}, Vector3 offset = {});

    void FillUnset() override;
    void OnInitializing() override;
    void OnSubscribeEvents() override;

    DECLARE_REFLECTION(RotationCharacterView)

protected:
    /// Degrees a second: after an attack, and while it aims.
    virtual float GetRotationSpeed() const;
    virtual float GetAttackRotateSpeed() const;
    virtual void OnLootCaught();

private:
    void OnAttackEnter();
    void OnAttackExit();
    void OnRotateTo(Vector3 direction);
    void OnTargetAim();
    void OnSmoothRotateTo(Vector3 direction);
    void OnDialogueRotation(Vector3 target);
    void PickUpWeaponRotation(Vector3 target);
    void OnAnimForceDirection(Vector3 direction);
    void Push(Vector3 direction);
    void HandleLootTweenCleanup() { _lootRotTween.Kill(); }

    void ResetRotationState();
    void StopSmoothRotation() { _smoothRotation.Kill(); }
    void StepSmoothRotation();
    /// A step of a turn to a direction on the ground, or the whole of it when it is wider than the snap angle.
    void Turn(Vector3 direction, float degreesPerSecond, float snapAngle);
    Vector3 CalculateDirectionToTarget(Vector3 target) const;

    Ref<RigidBody> _characterRb;
    float _pushStrange = 100;  // impulse
    float _rotateBeforePushTime = 0.3f;
    float _attackSnapAngle = 120;

    float _currentRotationSpeedDegPerSec = 0;
    Vector3 _updatedSmoothRotationTarget;
    Tween _smoothRotation;  // while it runs the joystick only gives it another goal
    Tween _lootRotTween;
    Tween _attackExitTween;
    Tween _targetRotationTween;
};

/// Squad units have turn speeds of their own, and turn to what they break by their states.
class SquadUnitRotationCharacterView final : public RotationCharacterView {
    float GetRotationSpeed() const override;
    float GetAttackRotateSpeed() const override;
    void OnLootCaught() override {}

    DECLARE_REFLECTION(SquadUnitRotationCharacterView, RotationCharacterView)
};

}  // namespace game
