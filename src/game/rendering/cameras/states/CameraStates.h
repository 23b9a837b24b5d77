#pragma once

#include "engine/cameras/CameraBrain.h"
#include "game/core/StateMachine.h"
#include "game/entities/character/CameraEvents.h"

namespace game {

class CameraController;

/// Its rig is live while it is current. Without a rig the picture stays as it is.
class BaseCameraState : public BaseState {
public:
    explicit BaseCameraState(Ref<CameraController> camera = {}) : camera(std::move(camera)) {}
    void Enter() override;
    void Exit() override;

protected:
    Ref<CameraController> camera;
};

class NoneCameraState final : public BaseCameraState {};

/// The hero's usual view, which others may zoom.
class FollowingCameraState final : public BaseCameraState {
public:
    using BaseCameraState::BaseCameraState;
    void Enter() override;

private:
    void OnFOVIn(const CameraEvents::OnFOVIn& event);
    void OnFOVOut();
};

class AttackCameraState final : public BaseCameraState {
public:
    using BaseCameraState::BaseCameraState;
};

/// The player is shown something.
class TutorialObserveCameraState final : public BaseCameraState {
public:
    using BaseCameraState::BaseCameraState;
};

/// Looks at the spot of a turret. The brain works late in the frame meanwhile, also in a pause.
class TurretChoiceCameraState final : public BaseCameraState {
public:
    TurretChoiceCameraState(Ref<CameraController> camera, Ref<CameraBrain> brain)
        : BaseCameraState(std::move(camera)), _brain(std::move(brain)) {}
    void SetTarget(Ref<Transform> target) { _target = std::move(target); }
    void Enter() override;
    void Exit() override;

private:
    Ref<CameraBrain> _brain;
    Ref<Transform> _target;
    CameraUpdate _savedUpdateMethod = CameraUpdate::Automatic;
    CameraUpdate _savedBlendUpdateMethod = CameraUpdate::Automatic;
};

}  // namespace game
