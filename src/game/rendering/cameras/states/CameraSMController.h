#pragma once

#include "game/core/StateMachine.h"
#include "game/entities/character/CameraEvents.h"
#include "game/rendering/cameras/CameraContainer.h"

namespace engine {
class Camera;
}

namespace game {

class PlayerCharacterController;
class TurretChoiceCameraState;

enum class CameraType { None, Following, Attack, TaskObserve, TutorialObserve, TurretChoice };
REFLECT_ENUM(CameraType, None, Following, Attack, TaskObserve, TutorialObserve, TurretChoice)

class BaseCameraState;

/// Decides which rig the player looks through. Others ask by events; while the player is shown what a task is about, or
/// somebody locked the camera, the fights of the hero don't take it away.
class CameraSMController final : public StateMachineController<BaseCameraState, CameraType> {
public:
    CameraSMController();
    ~CameraSMController() override;
    void Construct(CameraContainer cameraContainer, Ref<PlayerCharacterController> player);
    void Init() override;

    /// While the brain is switched off, every request becomes Following, and who waits for a flight goes on at once.
    void SafeSetState(CameraType newState);
    /// The hero was placed elsewhere: no flight there.
    void SnapFollowCameraToTarget();

    /// Shows the player a place and comes back. False while something is being shown to her already.
    bool TryShow(const Ref<Transform>& place);
    /// Something is being shown to the player.
    bool IsCurrentStateTaskObserve() const;
    Ref<Camera> MainCamera() const;

    DECLARE_REFLECTION(CameraSMController)

protected:
    void OnEnableEnter() override;
    void OnDisableEnter() override { subscriptions.Clear(); }

private:
    void Follow() { SafeSetState(CameraType::Following); }
    void OnFollowingCamera();
    void OnAttackCamera();
    void OnCameraLock() { _isCameraLocked = true; }
    void OnTaskObserveStart();
    void OnTaskObserveComplete();
    void OnMotionStart() { SafeSetState(CameraType::TutorialObserve); }
    void OnTurretChoiceCameraSet(const CameraEvents::OnTurretChoiceCameraSet& event);

    CameraContainer _cameraContainer;
    Ref<PlayerCharacterController> _playerCharacterController;
    Ptr<TurretChoiceCameraState> _turretChoiceState;
    bool _isCameraLocked = false;
};

}  // namespace game
