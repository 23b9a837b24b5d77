#include "game/rendering/cameras/states/CameraSMController.h"

#include "engine/cameras/CameraBrain.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Camera.h"
#include "engine/log/Log.h"
#include "game/core/LevelEvents.h"
#include "game/core/UIEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/publisher/Pellmark.h"
#include "game/rendering/cameras/CameraController.h"
#include "game/rendering/cameras/states/CameraStates.h"
#include "game/tasks/TaskEvents.h"

namespace game {

DEFINE_REFLECTION(CameraSMController, NoBase)
REGISTER_TYPE(CameraSMController);

CameraSMController::CameraSMController() = default;
CameraSMController::~CameraSMController() = default;

void CameraSMController::Construct(CameraContainer cameraContainer, Ref<PlayerCharacterController> player) {
    _cameraContainer = std::move(cameraContainer);
    _playerCharacterController = std::move(player);
}

void CameraSMController::Init() {
    const CameraContainer& cameras = _cameraContainer;
    _turretChoiceState = New<TurretChoiceCameraState>(cameras.TurretChoiceCamera, cameras.CameraBrain);
    AddState(CameraType::None, New<NoneCameraState>());
    AddState(CameraType::Following, New<FollowingCameraState>(cameras.FollowingCamera));
    AddState(CameraType::Attack, New<AttackCameraState>(cameras.AttackCamera));
    AddState(CameraType::TaskObserve, New<TaskObserveCameraState>(cameras.TaskObserveCamera));
    AddState(CameraType::TutorialObserve, New<TutorialObserveCameraState>(cameras.TutorialObserveCamera));
    AddState(CameraType::TurretChoice, _turretChoiceState);
    SafeSetState(CameraType::None);
}

void CameraSMController::OnEnableEnter() {
    using Self = CameraSMController;
    subscriptions.Hear<LevelEvents::OnLevelStart>(Bind<&Self::Follow>(this));
    subscriptions.Hear<CameraEvents::OnFollowingCamera>(Bind<&Self::OnFollowingCamera>(this));
    subscriptions.Hear<CameraEvents::OnAttackCamera>(Bind<&Self::OnAttackCamera>(this));
    subscriptions.Hear<CameraEvents::OnCameraLock>(Bind<&Self::OnCameraLock>(this));
    subscriptions.Hear<TaskEvents::Observe::OnTaskObserveStart>(Bind<&Self::OnTaskObserveStart>(this));
    subscriptions.Hear<TaskEvents::Observe::OnTaskObserveComplete>(Bind<&Self::OnTaskObserveComplete>(this));
    subscriptions.Hear<CameraEvents::OnMotionStart>(Bind<&Self::OnMotionStart>(this));
    subscriptions.Hear<CameraEvents::OnTurretChoiceCameraSet>(Bind<&Self::OnTurretChoiceCameraSet>(this));
    subscriptions.Hear<CameraEvents::OnTurretChoiceCameraRelease>(Bind<&Self::Follow>(this));
}

void CameraSMController::SafeSetState(CameraType newState) {
    const Ref<CameraBrain>& brain = _cameraContainer.CameraBrain;
    if (!brain) return;
    const std::string name(NameOf(newState));
    if (brain->Owner().IsActive()) {
        if (Pellmark::debug) Log::Warning("[CameraController]SafeSetState " + name + ".");
        SetState(newState);
        return;
    }
    if (newState != CameraType::Following) {
        Log::Warning("[CameraController] The camera's brain is not active: Following instead of " + name);
    }
    SetState(CameraType::Following);
    _isCameraLocked = false;
    if (newState == CameraType::TaskObserve || newState == CameraType::TutorialObserve) {
        EventHolder<TaskEvents::Observe::OnTaskObserveComplete>::CallEvent({});
    }
}

void CameraSMController::SnapFollowCameraToTarget() {
    _cameraContainer.FollowingCamera->Camera()->InvalidatePreviousState();
    const Ref<CameraBrain>& brain = _cameraContainer.CameraBrain;
    if (brain && brain->UpdateMethod() == CameraUpdate::Manual) brain->ManualUpdate();
}

bool CameraSMController::TryShow(const Ref<Transform>& place) {
    if (!place || IsCurrentStateTaskObserve()) return false;
    EventHolder<UIEvents::OnJoysticHide>::CallEvent({});
    EventHolder<CameraEvents::OnMotionStart>::CallEvent({});
    EventHolder<CameraEvents::OnCameraTransformTutorialFocus>::CallEvent({.Target = place, .IsReversed = true});
    return true;
}

bool CameraSMController::IsCurrentStateTaskObserve() const {
    return CurrentState() == CameraType::TaskObserve || CurrentState() == CameraType::TutorialObserve;
}

Ref<Camera> CameraSMController::MainCamera() const { return _cameraContainer.CameraBrain->OutputCamera(); }

void CameraSMController::OnFollowingCamera() {
    if (!_isCameraLocked) Follow();
}
void CameraSMController::OnAttackCamera() {
    if (!_isCameraLocked) SafeSetState(CameraType::Attack);
}

void CameraSMController::OnTaskObserveStart() {
    _isCameraLocked = true;
    SafeSetState(CameraType::TaskObserve);
}
void CameraSMController::OnTaskObserveComplete() {
    _isCameraLocked = false;
    const bool isFighting = _playerCharacterController && _playerCharacterController->IsInAttackArea();
    SafeSetState(isFighting ? CameraType::Attack : CameraType::Following);
}

void CameraSMController::OnTurretChoiceCameraSet(const CameraEvents::OnTurretChoiceCameraSet& event) {
    _turretChoiceState->SetTarget(event.Target);
    SafeSetState(CameraType::TurretChoice);
}

}  // namespace game
