/*
 * Steers a squad unit towards its assigned point by driving a path agent and an avoidance agent.
 * Each LogicUpdate refreshes the destination, then either decides whether a standing unit should
 * start or turns, speeds up, frees and perhaps stops a walking one. Starting and stopping go
 * through MotionStateEnter and IdleStateEnter of the base, whose hooks here set the agents.
 * Starting asks for more than stopping does, a minimum distance and a rest, which keeps the unit
 * from twitching near its point.
 */
#include "game/entities/character/states/BaseMotionSquadUnitCharacterState.h"

#include "engine/navigation/AvoidanceAgent.h"
#include "engine/navigation/PathAgent.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"

namespace game {

namespace {

constexpr float RestAfterStop = 0.4f;       // seconds before it starts again
constexpr float ShortestWay = 0.35f;        // that is worth a start
constexpr float MakeRoomDelay = 0.3f;       // seconds
constexpr float StandingSpeedShare = 1.5f;  // who makes room for others hurries less

double Now() { return Clock::Now(ClockKind::Game); }
float OrElse(float value, float fallback) { return value > 0 ? value : fallback; }

}  // namespace

// The model's character must be a squad unit: the methods below use _unit without checking the
// cast.
BaseMotionSquadUnitCharacterState::BaseMotionSquadUnitCharacterState(CharacterModel& model,
                                                                     IStateSwitcher<CharacterState>& switcher)
    : BaseMotionCharacterState(model, switcher), _unit(Cast<SquadUnitCharacterController>(model.Character)) {}

PathAgent& BaseMotionSquadUnitCharacterState::Agent() const { return *_unit->PathAgent(); }

bool BaseMotionSquadUnitCharacterState::IsCurrent(CharacterState state) const {
    return _unit->StateSwitcher()->CurrentState() == state;
}

void BaseMotionSquadUnitCharacterState::Enter() {
    // The old state is wiped before the base Enter, because that one already calls a walking or
    // standing hook. A cleared destination makes the next target count as new. A unit that enters
    // standing gets a fresh _stopTime there and so rests before its first start.
    _isWalking = false;
    _destination = {};
    _stopTime = -1e9;
    BaseMotionCharacterState::Enter();
    UpdateDestination();
}

void BaseMotionSquadUnitCharacterState::Exit() {
    model->ReleaseUnitTarget();
    // Leaves the avoidance agent unlocked and no delayed call pending for the state that follows.
    Stand(true);
    BaseMotionCharacterState::Exit();
}

void BaseMotionSquadUnitCharacterState::Attack() {
    SetState(model->IsRangeWeaponAvailable() ? CharacterState::RangeAttackEnter : CharacterState::MeleeAttackEnter);
}

std::optional<Vector3> BaseMotionSquadUnitCharacterState::GetTarget() {
    const Ref<Transform> point = model->GetSquadUnitTarget();
    return point ? std::optional(RoundHero(point->Position())) : std::nullopt;
}

// Returns the place itself unless the straight way comes closer to the hero than HeroRoom; then it
// returns a point beside her. With the unit at 0, the hero 5 ahead, the place 10 ahead and a room
// of 1, the way passes her at distance 0, so the unit heads for a point 1.3 to her side. Heights
// are ignored in the test.
Vector3 BaseMotionSquadUnitCharacterState::RoundHero(Vector3 place) const {
    if (!_unit->Hero()) return place;
    const float room = model->SquadConfig().General.HeroRoom;
    const Vector3 position = _unit->GetPosition();
    const Vector3 hero = _unit->Hero()->GetPosition();
    const Vector3 way = ProjectOnPlane(place - position, Vector3::Up);
    const Vector3 toHero = ProjectOnPlane(hero - position, Vector3::Up);
    const float beside = Dot(toHero, way.Normalized());  // when it passes her
    // She doesn't matter when she is behind the unit. The min stops the measuring at the place: if
    // it is 3 ahead and she is 5 ahead, the distance is 2, not 0.
    if (beside <= 0 || Distance(way.Normalized() * std::min(beside, way.Length()), toHero) >= room) return place;
    const float side = SignedAngle(way, toHero, Vector3::Up) > 0 ? -90.f : 90.f;
    // The factor puts the detour point outside her room rather than on its edge.
    return hero + RotateAboutUp(toHero.Normalized(), side) * (room * 1.3f);
}

void BaseMotionSquadUnitCharacterState::LogicUpdate() {
    BaseMotionCharacterState::LogicUpdate();
    if (!Agent().Enabled()) return;  // it cowers behind its shield
    // Comes before the decisions below, so that they are made for the current target.
    UpdateDestination();
    if (!_isWalking) {
        if (ShouldMove()) MotionStateEnter();
        return;
    }
    TurnToTheWay();
    GatherSpeed();
    LookForAnotherWay();
    if (ShouldStop()) IdleStateEnter();
}

// Sends a target to the agent only if it has moved far enough from the last one sent. As the
// comparison is with the sent one, slow drift adds up and gets through in the end. The threshold
// is a squared length: the fallback of 0.1 means about 0.32 units. Without a target the old
// destination stays.
void BaseMotionSquadUnitCharacterState::UpdateDestination() {
    const std::optional<Vector3> target = GetTarget();
    if (!target) return;
    const float threshold = OrElse(model->SquadConfig().General.AIPathDestinationUpdateSqr, 0.1f);
    if (_destination && (*target - *_destination).SqrLength() <= threshold) return;
    _destination = target;
    Agent().SetDestination(*target);
}

// Walking

float BaseMotionSquadUnitCharacterState::FullSpeed() const {
    return _unit->UnitSquadMovementData().MaxSpeedOverrideValue;
}
float BaseMotionSquadUnitCharacterState::FirstSpeed() const {
    return OrElse(model->SquadConfig().General.AIPathSpeedRampFrom, 0.1f);
}

void BaseMotionSquadUnitCharacterState::OnMotionStateEnter() {
    _isWalking = true;
    _walkTime = _stuckTime = 0;
    _stuckPlace = Agent().Owner().Transform().Position();
    UpdateDestination();
    Walk();
}

void BaseMotionSquadUnitCharacterState::Walk() {
    // A delayed call left from standing would otherwise set the lower standing speed during the
    // walk.
    _makingRoom.Cancel();
    Agent().SetCanRotate(true);
    Agent().SetSlowWhenNotFacing(true);
    Agent().SetMaxSpeed(FirstSpeed());
    Agent().SetCanMove(true);
    Agent().SetStopped(false);
    _unit->AvoidanceAgent()->SetLocked(false);
}

// The further the unit faces away from its way, the faster it turns. With a maximum angle of 120,
// being 60 off gives a share of 0.5, halfway between the two speeds; from 120 on it is the full
// maximum. A speed of zero or less in the configuration leaves the rotation speed alone.
void BaseMotionSquadUnitCharacterState::TurnToTheWay() {
    const GeneralSquadInfo& config = model->SquadConfig().General;
    const Vector3 way = Agent().DesiredVelocity();
    if (way.SqrLength() < 0.001f || config.AIPathRotationSpeedMin <= 0 || config.AIPathRotationSpeedMax <= 0) return;
    const float angle = Angle(ProjectOnPlane(Agent().Owner().Transform().Forward(), Vector3::Up), way);
    const float share = Clamp01(angle / OrElse(config.AIPathRotationAngleMax, 120));
    Agent().SetRotationSpeed(Lerp(config.AIPathRotationSpeedMin, config.AIPathRotationSpeedMax, share));
}

// Raises the speed limit evenly over the ramp's duration. From 0.1 to 4 in 2 seconds, it stands at
// 2.05 after 1 second. A duration of zero or less gives full speed at once.
void BaseMotionSquadUnitCharacterState::GatherSpeed() {
    const float duration = model->SquadConfig().General.AIPathSpeedRampDuration;
    _walkTime += Clock::Delta();
    Agent().SetMaxSpeed(duration > 0 ? Lerp(FirstSpeed(), FullSpeed(), Clamp01(_walkTime / duration)) : FullSpeed());
}

// Asks for a new path when the unit has stayed within Trembling of one spot for as long as
// Patience allows. The spot moves only when the unit gets further than that, so jitter doesn't
// reset the time. While a path is pending the time runs on, and the search follows as soon as none
// is.
void BaseMotionSquadUnitCharacterState::LookForAnotherWay() {
    constexpr float Patience = 1.5f;  // seconds
    constexpr float Trembling = 0.1f;
    const Vector3 place = Agent().Owner().Transform().Position();
    if (Distance(place, _stuckPlace) > Trembling) {
        _stuckPlace = place;
        _stuckTime = 0;
    } else if ((_stuckTime += Clock::Delta()) >= Patience && !Agent().PathPending()) {
        _stuckTime = 0;
        Agent().SearchPath();
    }
}

bool BaseMotionSquadUnitCharacterState::ShouldMove() const {
    if (Agent().ReachedEndOfPath() || Agent().ReachedDestination()) return false;
    return Agent().RemainingDistance() >= ShortestWay && Now() - _stopTime >= RestAfterStop;
}

bool BaseMotionSquadUnitCharacterState::ShouldStop() const {
    // While a new path is being computed, the reached flags may still speak of the old one, so the
    // unit doesn't stop on them.
    return (Agent().ReachedEndOfPath() || Agent().ReachedDestination()) && !Agent().PathPending();
}

// Standing

void BaseMotionSquadUnitCharacterState::OnIdleStateEnter() {
    _isWalking = false;
    _stopTime = Now();
    Stand(false);
}

// Stops the agent and holds the unit in place. When the state is being left, avoidance is unlocked
// and the speed set at once; otherwise the unit stays locked for MakeRoomDelay and can then be
// pushed aside by others.
void BaseMotionSquadUnitCharacterState::Stand(bool isLeaving) {
    _isWalking = false;
    _makingRoom.Cancel();
    // Takes the references themselves rather than Agent(), which would dereference a missing one.
    const Ref<PathAgent>& agent = _unit->PathAgent();
    const Ref<AvoidanceAgent>& avoidance = _unit->AvoidanceAgent();
    if (!agent || !avoidance) return;  // the unit goes
    const float idleRotation = model->SquadConfig().General.AIPathIdleRotationSpeed;
    if (idleRotation > 0) agent->SetRotationSpeed(idleRotation);
    agent->SetCanRotate(false);
    agent->SetSlowWhenNotFacing(false);
    agent->SetStopped(true);
    avoidance->SetVelocity(Vector3::Zero);
    avoidance->SetLocked(!isLeaving);
    // A full speed of 6 gives 4 here.
    const float speed = FullSpeed() / StandingSpeedShare;
    if (isLeaving) return agent->SetMaxSpeed(speed);
    _makingRoom = After(MakeRoomDelay, Bind(agent.Get(), [agent, avoidance, speed] {
                            agent->SetMaxSpeed(speed);
                            // Checked again, since the avoidance agent may have gone during the
                            // delay.
                            if (avoidance) avoidance->SetLocked(false);
                        }));
}

}  // namespace game
