/*
 * Leads an enemy point by point along paths from the path controller. Enter picks a path,
 * LateUpdate orders the next point when one is reached, and a path's end leads to the next path.
 * When none is left, or a point can't be reached, the enemy stands for a while and then runs after
 * the player; a broken path skips the wait. _isPathComplete decides which of these two halves
 * LateUpdate runs.
 */
#include "game/entities/enemies/states/PathFollowingEnemyState.h"

#include "game/entities/character/model/PlayerCharacterController.h"

namespace game {

namespace {
constexpr float IdleChaseDelay = 1.5f;  // how long it stands at the end of its path
constexpr float ChaseRepathDistance = 0.5f;

std::string TextOf(Vector3 place) { return Format("({0}, {1}, {2})", place.X, place.Y, place.Z); }
}  // namespace

Vector3 PathFollowingEnemyState::Position() const { return model->EnemyTransform->Position(); }
std::string PathFollowingEnemyState::Name() const { return model->EnemyTransform->Owner().Name(); }

void PathFollowingEnemyState::Enter() {
    BaseEnemyState::Enter();
    SwitchOn(model->OnCharacterCatched, EnemyState::CharacterFollow);
    SwitchOn(model->OnTargetDeterminated, EnemyState::TargetFollow);
    // TargetFollowEnemyState keeps its claimed place on leaving, so one around a target that is
    // gone is given up here.
    if (!model->IsTargetAlive()) model->ReleaseAttackPoint();
    _finished.clear();
    _stuckCheckReady = _isPathComplete = _isChasingPlayer = false;
    if (model->IsPathCompleted) return CompletePath();
    const SharedPath path = _pathController ? _pathController->GetPath(Position()) : nullptr;
    if (!Start(path, path ? "Invalid start point" : "GetPath returned null")) ChaseAtOnce();
}

void PathFollowingEnemyState::LogicUpdate() {
    model->CallCharacterOverlapEvent();
    model->CallObstacleOverlapEvent();
}

void PathFollowingEnemyState::LateUpdate() {
    if (_isPathComplete) return IdleFallback();
    if (model->IsWaypointReached()) return ContinuePath();
    // In the first frame the search for the way hasn't begun.
    if (!std::exchange(_stuckCheckReady, true) || model->IsPathfindingActive()) return;
    // Neither there nor searching: the path counts as walked, and the usual wait before the chase
    // follows.
    CompletePath();
    Log::Warning(
        Format("[PathFollowingEnemyState] Completed early (path point unreachable) for '{0}' at point index {1}. Check "
               "MainPath / AlternativePaths point lists.",
               Name(), _pointIndex));
}

// On success _currentPath is set; on failure the callers go to ChaseAtOnce, which sets
// _isPathComplete. So LateUpdate never comes to ContinuePath without a path.
bool PathFollowingEnemyState::Start(const SharedPath& path, std::string_view problem) {
    const std::optional<EnemyPath::Step> step = path ? path->GetStartPoint(Position()) : std::nullopt;
    if (!step) {
        Log::Error(Format("[PathFollowingEnemyState] {0} for '{1}' at {2}. Chasing player instead.", problem, Name(),
                          TextOf(Position())));
        return false;
    }
    _currentPath = path;
    _pointIndex = step->Index;
    model->CallMoveToEvent(step->Place);
    model->CallStartMotionEvent();
    return true;
}

void PathFollowingEnemyState::ContinuePath() {
    if (const std::optional<EnemyPath::Step> step = _currentPath->GetNextPathPoint(_pointIndex, Position())) {
        _pointIndex = step->Index;
        return model->CallMoveToEvent(step->Place);
    }
    _finished.push_back(_currentPath);
    const SharedPath next = _pathController ? _pathController->GetNextPath(Position(), _finished) : nullptr;
    if (!next) return CompletePath();
    if (!Start(next, "Next path has an invalid start point")) ChaseAtOnce();
}

void PathFollowingEnemyState::CompletePath() {
    model->CallStopMoveEvent();
    model->SetPathAsCompleted();
    _isPathComplete = true;
    _isChasingPlayer = false;
    _completeTime = Clock::Time();
}

void PathFollowingEnemyState::ChaseAtOnce() {
    // This has to come first: it halts the walk and clears _isChasingPlayer, and would undo a
    // chase begun before it.
    CompletePath();
    Chase();
}

void PathFollowingEnemyState::IdleFallback() {
    // Busy with an obstacle that has no free place, or waiting.
    if (model->IsTargetAlive()) return;
    // Completed at 10, it sets out at 11.5. From then on _isChasingPlayer lets each call through,
    // so that it keeps up with a moving target.
    if (_isChasingPlayer || Clock::Time() - _completeTime >= IdleChaseDelay) Chase();
}

void PathFollowingEnemyState::Chase() {
    const Ref<Transform> target = _player           ? _player->GetTransform()
                                  : _pathController ? _pathController->Target()
                                                    : nullptr;
    if (!target) return;
    const Vector3 destination = target->Position();
    // A new way is ordered only once the target is 0.5 or more from the last destination: a move
    // of 0.4 changes nothing.
    if (_isChasingPlayer && Distance(destination, _lastChaseDestination) < ChaseRepathDistance) return;
    _isChasingPlayer = true;
    _lastChaseDestination = destination;
    model->CallMoveToEvent(destination);
    model->CallStartMotionEvent();
}

}  // namespace game
