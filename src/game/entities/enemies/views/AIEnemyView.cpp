/*
 * Drives one enemy's path agent from the events of its model. Orders to move let the agent go and
 * give it a destination, orders to stop halt it, and each tick measures the speed really walked
 * and, during a hunt, renews the way once the target has gone far enough. The speed limit is the
 * product of a base drawn for this enemy, a damage factor and a slow factor, so one factor can
 * change without losing the others. Questions from the model are answered on demand from the agent
 * and the transform.
 */
#include "game/entities/enemies/views/AIEnemyView.h"

#include "engine/navigation/AvoidanceAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/PathAgent.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"

namespace game {

REGISTER_TYPE(AIEnemyView);

namespace {
// Applies only to a claimed attack point; without one EndAttackDistance decides.
constexpr float PlaceRadius = 0.5f;
constexpr float RenewDistance = 0.17f;  // as far may a hunted one go before the way changes

Vector3 SnapToNavmesh(Vector3 place) {
    // Without a navigation, or with nothing walkable near, the place is used as it came.
    return Navigation::Current() ? Navigation::Current()->NearestWalkable(place).value_or(place) : place;
}
}  // namespace

void AIEnemyView::OnInitializing() {
    _pathAI = Owner().Get<PathAgent>();
    _avoidance = Owner().Get<AvoidanceAgent>();
    // The detour gets the same agent as this view, so both lookups must come first.
    _detour.Init(_pathAI, _avoidance, Model->EnemyConfig().General.EnemyLayer);
    OnInit();
}

void AIEnemyView::OnSubscribeEvents() {
    using Self = AIEnemyView;
    subscriptions.Add(Model->OnInit, Bind<&Self::OnInit>(this));
    subscriptions.Add(Model->OnDead, Bind<&Self::OnDead>(this));
    subscriptions.Add(Model->OnMoveTo, Bind<&Self::OnMoveTo>(this));
    subscriptions.Add(Model->OnDynamicMoveStart, Bind<&Self::OnStartDynamicMove>(this));
    subscriptions.Add(Model->OnAttackPlaceChoice, Bind(this, [this](Vector3 place) {
                          // Walk switches turning on again, so the ban on it has to follow.
                          Walk(false);
                          _pathAI->SetCanRotate(false);  // it steps aside, and looks at whom it shoots at
                          _pathAI->SetDestination(place);
                      }));
    subscriptions.Add(Model->OnAwaitPositionSet, Bind<&Self::OnAwaitPositionSet>(this));
    subscriptions.Add(Model->OnSetAt, Bind<&Self::OnSetAt>(this));
    subscriptions.Add(Model->OnStopMotion, Bind(this, [this] {
                          // Stand leaves this flag alone. Still set, it would let ticks go on
                          // renewing the way of an enemy that was told to stop.
                          _isDynamicMoveActive = false;
                          Stand();
                      }));
    subscriptions.Add(Model->OnEnemyAttackStart, Bind(this, [this] {
                          Stand();
                          _pathAI->SetCanMove(false);  // others go round it
                          _pathAI->SetCanRotate(false);
                      }));
    // Moving and turning are allowed again, but the agent stays stopped until Walk releases it.
    subscriptions.Add(Model->OnCharacterAttackStop, Bind(this, [this] {
                          _pathAI->SetCanMove(true);
                          _pathAI->SetCanRotate(true);
                      }));

    subscriptions.Add(Model->OnDamaged,
                      Bind(this, [this] { SetDamageCoef(Model->EnemyConfig().EnemyDamageReceive.DamageSpeedCoef); }));
    subscriptions.Add(Model->OnDamagedOver, Bind(this, [this] { SetDamageCoef(1); }));
    subscriptions.Add(Model->OnSlowDownStart, Bind<&Self::SetSlowCoef>(this));
    subscriptions.Add(Model->OnSlowDownStop, Bind(this, [this] { SetSlowCoef(1); }));

    subscriptions.Answer(Model->IsTargetReached, Bind<&Self::IsTargetReached>(this));
    subscriptions.Answer(Model->IsWaypointReached, Bind<&Self::IsWaypointReached>(this));
    subscriptions.Answer(Model->IsPathfindingActive, Bind<&Self::IsPathfindingActive>(this));
    subscriptions.Answer(Model->OnEnemyVelocityRequest, Bind<&Self::Velocity>(this));
    subscriptions.Hear<TickData>(*_messagingService, Bind<&Self::HandleTick>(this));
    ChooseSpeed();
}

// Lives

void AIEnemyView::OnInit() {
    _damageSpeedCoef = _slowSpeedCoef = 1;
    _pathAI->SetEnabled(true);
    if (_avoidance) _avoidance->SetEnabled(true);
    // Otherwise the first tick would take the leap from the old place for speed.
    _lastPosition = Owner().Transform().Position();
    _isDynamicMoveActive = false;
    // An attack cut short by death may have left this off.
    _pathAI->SetCanMove(true);
    Stand();
}

void AIEnemyView::OnDead() {
    // A speed change still running would go on writing to the agent after death.
    _maxSpeedTweenChange.Kill();
    _isDynamicMoveActive = false;
    Stand();
    _pathAI->SetEnabled(false);
    if (_avoidance) _avoidance->SetEnabled(false);
}

// Ways

void AIEnemyView::Walk(bool followsTarget) {
    _isDynamicMoveActive = followsTarget;
    // Each order brings its own destination, which a detour begun for the former one must not
    // disturb.
    _detour.Stop();
    _pathAI->SetStopped(false);
    _pathAI->SetCanMove(true);
    _pathAI->SetCanRotate(true);
}

// It makes room for others meanwhile.
void AIEnemyView::Stand() {
    _pathAI->SetStopped(true);
    // Whoever asks for the velocity before the next tick already gets zero.
    _actualVelocity = {};
}

void AIEnemyView::OnMoveTo(Vector3 place) {
    Walk(false);
    _pathAI->SetDestination(SnapToNavmesh(place));
}

void AIEnemyView::OnStartDynamicMove() {
    // Without a target it is no hunt, and the agent keeps the destination it had.
    Walk(static_cast<bool>(Model->Target));
    if (Model->Target) _pathAI->SetDestination(_lastDynamicDestination = Model->Target->GetPosition());
}

void AIEnemyView::OnAwaitPositionSet() {
    if (!Model->Target) return;
    const EnemyMotionBlock& config = Model->EnemyConfig().Motion;
    const Vector3 target = Model->Target->GetPosition();
    // The place lies on the line from the target to the enemy, shifted along the world's X axis.
    // With the target at the origin, the enemy at (0, 0, 10), AwaitZOffset 4 and a draw of 1, it
    // goes to (1, 0, 4).
    const Vector3 way = (Owner().Transform().Position() - target).Normalized();
    const float aside = Random::Shared().Range(-config.AwaitXRangeOffset, config.AwaitXRangeOffset);
    Walk(false);
    _pathAI->SetDestination(target + way * config.AwaitZOffset + Vector3::Right * aside);
}

void AIEnemyView::OnSetAt(Vector3 place, Vector3) {
    _pathAI->Teleport(place);
    // The old destination would make it walk away from where it was just put.
    _pathAI->SetDestination(place);
    _lastPosition = place;
    _actualVelocity = {};
}

void AIEnemyView::HandleTick(const TickData& tick) {
    const Vector3 position = Owner().Transform().Position();
    const bool isWalking = tick.Delta > 0 && !_pathAI->IsStopped();
    // The position is stored even while it stands, so that setting out later does not count the
    // whole shift at once.
    const Vector3 way = position - std::exchange(_lastPosition, position);
    // Height is left out: 0.06 along the ground in 0.02 seconds gives 3. A tick of no length gives
    // zero instead of a division by it.
    _actualVelocity = isWalking ? Vector3{way.X, 0, way.Z} / tick.Delta : Vector3::Zero;
    if (!_isDynamicMoveActive || !Model->Target) return;
    const Vector3 target = Model->Target->GetPosition();
    // Measured from the last destination and not from the last tick, so slow steps add up: at 0.1
    // per tick the second one makes 0.2 and renews the way.
    if (Distance(target, _lastDynamicDestination) > RenewDistance) {
        _detour.Stop();
        _pathAI->SetDestination(_lastDynamicDestination = target);
    } else {
        _detour.Tick(tick.Delta, _actualVelocity.Length(), _lastDynamicDestination, Model->EndAttackDistance);
    }
}

// Speed

// Its data are those of this life since it was switched on.
void AIEnemyView::ChooseSpeed() {
    // A jitter of 0.1 and a MaxSpeed of 3 give a base between 2.7 and 3.3.
    const float jitter = Model->EnemyConfig().Motion.SpeedJitter;
    _baseMaxSpeed = Model->EnemyData()->MaxSpeed * (1 + Random::Shared().Range(-jitter, jitter));
    // A running change would overwrite the speed set at once below.
    _maxSpeedTweenChange.Kill();
    _pathAI->SetMaxSpeed(MaxSpeed());
}
void AIEnemyView::SetDamageCoef(float coef) {
    _damageSpeedCoef = coef;
    ChangeMaxSpeed();
}
void AIEnemyView::SetSlowCoef(float coef) {
    // Clamped to 0..1, so this factor can brake but not speed up; the damage factor is taken as it
    // comes.
    _slowSpeedCoef = Clamp01(coef);
    ChangeMaxSpeed();
}
void AIEnemyView::ChangeMaxSpeed() {
    const EnemyMotionBlock& config = Model->EnemyConfig().Motion;
    _maxSpeedTweenChange.Kill();
    // Starts from the agent's present limit, so a change that interrupts another goes on without a
    // jump. Base 3 with both factors at 0.5 ends at 0.75.
    _maxSpeedTweenChange =
        Tween::Value(_pathAI->MaxSpeed(), MaxSpeed(), config.MaxSpeedChangeDuration,
                     Bind(_pathAI.Get(), [agent = _pathAI.Get()](float speed) { agent->SetMaxSpeed(speed); }))
            .SetEase(config.MaxSpeedChangeEase);
}

// Answers

bool AIEnemyView::IsTargetReached() {
    if (!Model->Target) return false;
    const std::optional<Vector3>& place = Model->ClaimedAttackPoint();
    // Asking also refreshes Model->Distance. Height does not count. At 0.8 from a claimed point
    // the answer is no, even if EndAttackDistance is 1.5.
    Model->Distance = HorizontalDistance(Owner().Transform().Position(), place.value_or(Model->Target->GetPosition()));
    // Its place at an obstacle it takes exactly, or it would stand in the way of others.
    return Model->Distance <= (place ? PlaceRadius : Model->EndAttackDistance);
}

bool AIEnemyView::IsWaypointReached() {
    // Here the distance is what remains of the path, not the straight line to the target.
    Model->Distance = _pathAI->RemainingDistance();
    return _pathAI->ReachedEndOfPath() || _pathAI->ReachedDestination() || Model->Distance <= Model->EndAttackDistance;
}

// A path still being computed counts too, so an enemy just sent off does not pass for one without
// a way.
bool AIEnemyView::IsPathfindingActive() { return _pathAI->HasPath() || _pathAI->PathPending(); }

}  // namespace game
