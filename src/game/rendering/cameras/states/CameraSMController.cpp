/*
 * Keeps the current camera state and works through a queue of sights, one at a time. ShowNext
 * sends the observing rig out, HandleArrival lets it stay, and HandleReturn removes the sight and
 * starts the next. The front of _sights stays in place for the whole round, which _isAway marks.
 * The state can change to a fight or a turret choice during a round, while the rig still finishes
 * it, so being away and being seen are separate questions.
 */
#include "game/rendering/cameras/states/CameraSMController.h"

#include "engine/cameras/CameraBrain.h"
#include "game/core/InputEvents.h"
#include "game/core/LevelEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/publisher/PublisherSdk.h"
#include "game/rendering/cameras/CameraController.h"
#include "game/rendering/cameras/states/CameraStates.h"
#include "game/ui/UIEvents.h"

namespace game {

DEFINE_REFLECTION(CameraSMController, NoBase)
REGISTER_TYPE(CameraSMController);

namespace {

bool IsAskerGone(const CameraEvents::OnShowAsked& sight) {
    // An empty call does not count as gone. A sight that brings neither call is therefore shown to
    // its end.
    const auto isGone = [](const Delegate<void()>& call) { return call && !call.IsAlive(); };
    return isGone(sight.WhenThere) || isGone(sight.WhenBack);
}

}  // namespace

CameraSMController::CameraSMController() = default;
CameraSMController::~CameraSMController() = default;

void CameraSMController::Construct(CameraContainer cameraContainer, Ref<PlayerCharacterController> player) {
    _cameraContainer = std::move(cameraContainer);
    _playerCharacterController = std::move(player);
}

void CameraSMController::Init() {
    const CameraContainer& cameras = _cameraContainer;
    // Kept in a field as well as among the states, because OnTurretChoiceCameraSet needs
    // SetTarget, which the base state lacks.
    _turretChoiceState = New<TurretChoiceCameraState>(cameras.TurretChoiceCamera, cameras.CameraBrain);
    AddState(CameraType::None, New<NoneCameraState>());
    AddState(CameraType::Following, New<FollowingCameraState>(cameras.FollowingCamera));
    AddState(CameraType::Attack, New<AttackCameraState>(cameras.AttackCamera));
    AddState(CameraType::TutorialObserve, New<TutorialObserveCameraState>(cameras.TutorialObserveCamera));
    AddState(CameraType::TurretChoice, _turretChoiceState);
    SafeSetState(CameraType::None);
}

void CameraSMController::OnEnableEnter() {
    using Self = CameraSMController;
    subscriptions.Hear<LevelEvents::OnLevelStart>(Bind<&Self::Follow>(this));
    subscriptions.Hear<CameraEvents::OnFollowingCamera>(Bind<&Self::OnFollowingCamera>(this));
    subscriptions.Hear<CameraEvents::OnAttackCamera>(Bind<&Self::OnAttackCamera>(this));
    subscriptions.Hear<CameraEvents::OnShowAsked>(Bind<&Self::OnShowAsked>(this));
    if (const Ref<CameraController>& rig = _cameraContainer.TutorialObserveCamera) {
        subscriptions.Add(rig->Model().OnArrived, Bind<&Self::HandleArrival>(this));
        subscriptions.Add(rig->Model().OnReturned, Bind<&Self::HandleReturn>(this));
    }
    subscriptions.Hear<CameraEvents::OnTurretChoiceCameraSet>(Bind<&Self::OnTurretChoiceCameraSet>(this));
    subscriptions.Hear<CameraEvents::OnTurretChoiceCameraRelease>(Bind<&Self::OnFollowingCamera>(this));
}

void CameraSMController::SafeSetState(CameraType newState) {
    const Ref<CameraBrain>& brain = _cameraContainer.CameraBrain;
    if (!brain) return;
    const std::string name(NameOf(newState));
    if (brain->Owner().IsActive()) {
        if (PublisherSdk::debug) Log::Warning("[CameraController]SafeSetState " + name + ".");
        SetState(newState);
    } else {
        if (newState != CameraType::Following) {
            Log::Warning("[CameraController] The camera's brain is not active: Following instead of " + name);
        }
        SetState(CameraType::Following);
    }
    // Something else took the view during a round. The empty list of places tells listeners that
    // nothing is being shown any more, although the rig is still on its way.
    if (_isAway && !IsSeen()) EventHolder<CameraEvents::OnShowing>::CallEvent({});
}

void CameraSMController::SnapFollowCameraToTarget() {
    _cameraContainer.FollowingCamera->Camera()->InvalidatePreviousState();
    const Ref<CameraBrain>& brain = _cameraContainer.CameraBrain;
    // A brain that is updated by hand would otherwise keep the old picture until its next update.
    if (brain && brain->UpdateMethod() == CameraUpdate::Manual) brain->ManualUpdate();
}

Ref<Camera> CameraSMController::MainCamera() const { return _cameraContainer.CameraBrain->OutputCamera(); }

// What she is shown

void CameraSMController::OnShowAsked(const CameraEvents::OnShowAsked& sight) {
    // One that cannot wait is dropped whole, and neither of its calls is made. One that can wait
    // is taken up by HandleReturn.
    if (!_sights.empty() && !sight.CanWait) return;
    _sights.push_back(sight);
    if (!_isAway) ShowNext();
}

void CameraSMController::ShowNext() {
    const Ref<CameraBrain>& brain = _cameraContainer.CameraBrain;
    const Ref<CameraController>& rig = _cameraContainer.TutorialObserveCamera;
    // The calls at the end of the loop may ask for a new sight and so send the rig out from
    // within. _isAway is therefore checked on each turn.
    while (!_sights.empty() && !_isAway) {
        // A copy, since the entry is removed before its calls are made.
        const CameraEvents::OnShowAsked sight = _sights.front();
        const bool canBeSeen = brain && brain->Owner().IsActive() && rig && rig->IsActiveAndEnabled() &&
                               std::ranges::any_of(sight.Places, [](const auto& place) { return bool(place); });
        if (canBeSeen && !IsAskerGone(sight)) {
            // Set before the state changes and before the rig sets out, so that listeners called
            // on the way already find the round begun.
            _isAway = true;
            EventHolder<UIEvents::OnJoystickHide>::CallEvent({});
            SafeSetState(CameraType::TutorialObserve);
            EventHolder<CameraEvents::OnShowing>::CallEvent({sight.Places});
            rig->Model().OnObserve(sight.Places, sight.Pace);
            return;
        }
        _sights.pop_front();
        // What cannot be shown is treated as shown: both calls are made in their order, and
        // whoever waits for them can go on.
        CallGuarded(sight.WhenThere);
        CallGuarded(sight.WhenBack);
    }
}

void CameraSMController::HandleArrival() {
    if (!_isAway) return _cameraContainer.TutorialObserveCamera->Model().OnReturn();  // it was off meanwhile
    const CameraEvents::OnShowAsked sight = _sights.front();
    StayAsync(sight).Forget();
    CallGuarded(sight.WhenThere);
}

Task<> CameraSMController::StayAsync(CameraEvents::OnShowAsked sight) {
    // Counted from the arrival: a stay of 3 from time 10 ends at 13, or sooner if the asker is
    // gone. The sight is passed by value because the queue may be cleared during the wait.
    const float end = Clock::Time() + sight.Stay;
    co_await Until([&] { return Clock::Time() >= end || IsAskerGone(sight); });
    _cameraContainer.TutorialObserveCamera->Model().OnReturn();
}

void CameraSMController::HandleReturn() {
    // A return after the controller was disabled finds the queue already cleared, and reading its
    // front would be undefined.
    if (!std::exchange(_isAway, false)) return;
    const CameraEvents::OnShowAsked sight = _sights.front();
    // Removed before WhenBack, so that a sight asked for in that call meets a queue without the
    // finished one.
    _sights.pop_front();
    const bool isFighting = _playerCharacterController && _playerCharacterController->IsInAttackArea();
    isFighting ? Fight() : Follow();
    CallGuarded(sight.WhenBack);
    ShowNext();
    // Sent only if no further sight has begun, so between two sights in a row listeners hear of no
    // end.
    if (!_isAway) EventHolder<CameraEvents::OnShowing>::CallEvent({});
}

void CameraSMController::OnDisableEnter() {
    subscriptions.Clear();
    _sights.clear();
    if (std::exchange(_isAway, false)) EventHolder<CameraEvents::OnShowing>::CallEvent({});
}

// A fight that begins takes her eyes back to the hero, unless nobody can steer her yet. What ends, a fight or a panel,
// leaves them where they are.
void CameraSMController::OnAttackCamera() {
    if (!_isAway || HeroControl::IsFree()) Fight();
}

void CameraSMController::OnFollowingCamera() {
    if (CurrentState() != CameraType::TutorialObserve) Follow();
}

void CameraSMController::OnTurretChoiceCameraSet(const CameraEvents::OnTurretChoiceCameraSet& event) {
    // Given before the state is entered, since Enter places the rig at the target.
    _turretChoiceState->SetTarget(event.Target);
    SafeSetState(CameraType::TurretChoice);
}

}  // namespace game
