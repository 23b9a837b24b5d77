#pragma once

#include "game/entities/enemies/model/GeneralEnemyView.h"

// How an enemy's body is placed, turned, pushed and squashed.

namespace game {

class MotionEnemyView final : public GeneralEnemyView {
public:
    void OnSubscribeEvents() override;
    REFLECT(MotionEnemyView)

private:
    void OnInit();
    void OnSetAt(Vector3 place, Vector3 direction);
    void OnClimbFenceOver();
};

/// While it attacks it turns to its target now and then, so that one can get round it.
class RotationEnemyView final : public GeneralEnemyView {
public:
    void OnSubscribeEvents() override;
    REFLECT(RotationEnemyView)

private:
    void OnTargetRotate();
    void StopTurning();
    Routine TurnToTarget();

    Tween _lookAt;
    RoutineHandle _dynamicRotation;
};

class PhysicsEnemyView final : public GeneralEnemyView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(PhysicsEnemyView)

private:
    void ActivatePhysics();
    void StartPhysicsDeactivation();
    void Push(Vector3 force);
    void OnSimpleScale(float strength);
    void OnDead();

    Ref<Collider> _collider;
    Ref<PathAgent> _agent;
    Optional<Transform> _scaleTransform;  // the figure
    Vector3 _startScale;
    Tween _scaleTween;
    Tween _pushTween;
};

/// Those who are still coming can't be touched by characters.
class LayerEnemyView final : public GeneralEnemyView {
public:
    void OnSubscribeEvents() override;
    REFLECT(LayerEnemyView)
};

}  // namespace game
