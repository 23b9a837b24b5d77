#pragma once

#include "game/core/StateMachine.h"
#include "game/entities/character/CameraEvents.h"
#include "game/rendering/cameras/CameraContainer.h"

namespace game {

class TurretChoiceCameraState;

enum class CameraType { None, Following, Attack, TutorialObserve, TurretChoice };
REFLECT_ENUM(CameraType, None, Following, Attack, TutorialObserve, TurretChoice)

class BaseCameraState;

/// Decides which rig the player looks through, and what she is shown. Others ask by events.
class CameraSMController final : public StateMachineController<BaseCameraState, CameraType> {
public:
    CameraSMController();
    ~CameraSMController() override;
    void Construct(CameraContainer cameraContainer, Ref<PlayerCharacterController> player);
    void Init() override;

    /// While the brain is switched off, every request becomes Following.
    void SafeSetState(CameraType newState);
    /// The hero was placed elsewhere: no flight there.
    void SnapFollowCameraToTarget();

    /// Something is being shown to the player, or about to be.
    bool IsCurrentStateTaskObserve() const { return _isAway ? IsSeen() : !_sights.empty(); }
    /// What she sees has the screen for itself.
    bool IsHudHidden() const { return _isAway && IsSeen() && _sights.front().HideHud; }
    Ref<Camera> MainCamera() const;

    DECLARE_REFLECTION(CameraSMController)

protected:
    void OnEnableEnter() override;
    void OnDisableEnter() override;

private:
    void Follow() { SafeSetState(CameraType::Following); }
    void Fight() { SafeSetState(CameraType::Attack); }
    void OnAttackCamera();
    void OnFollowingCamera();
    void OnShowAsked(const CameraEvents::OnShowAsked& sight);
    void ShowNext();
    /// Else a fight or a panel has taken her eyes from it.
    bool IsSeen() const { return CurrentState() == CameraType::TutorialObserve; }
    void HandleArrival();
    Task<> StayAsync(CameraEvents::OnShowAsked sight);
    void HandleReturn();
    void OnTurretChoiceCameraSet(const CameraEvents::OnTurretChoiceCameraSet& event);

    CameraContainer _cameraContainer;
    Ref<PlayerCharacterController> _playerCharacterController;
    Ptr<TurretChoiceCameraState> _turretChoiceState;
    std::deque<CameraEvents::OnShowAsked> _sights;  // the first one is shown
    bool _isAway = false;
};

}  // namespace game
