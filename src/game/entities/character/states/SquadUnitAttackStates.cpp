/*
 * Moves a squad unit during a fight and takes it through drawing a weapon, attacking and putting
 * the weapon away. On each update the shared base asks the current state for a place through
 * GetTarget, walks there or stands, then reports the direction of the steps for the animation.
 * Melee states answer with a point near the enemy or one claimed at an obstacle; ranged states
 * keep a chosen place for a while and choose again when it no longer serves. The enter states go
 * on to the attack after a delay, a lost target leads to the exit states, and those end in Motion
 * unless a new target comes first.
 */
#include "game/entities/character/states/SquadUnitAttackStates.h"

#include "engine/navigation/AvoidanceAgent.h"
#include "engine/navigation/PathAgent.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/views/PathPredictorCharacterView.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"
#include "game/entities/weapons/IObstacle.h"

namespace game {

namespace {

// A walking unit stops within OnItsPlace, a standing one sets off only beyond OffItsPlace. The gap
// keeps it from starting and stopping all the time: at 0.3 from its place a walker goes on, while
// one that stands stays.
constexpr float OnItsPlace = 0.15f;
constexpr float OffItsPlace = 0.5f;

const CharacterCombatConfig& HeroCombat(const CharacterModel& model) { return model.CharacterConfig().CharacterCombat; }

std::optional<Vector3> PlaceOf(const Ref<Transform>& point) {
    return point ? std::optional(point->Position()) : std::nullopt;
}

}  // namespace

BaseSquadUnitAttackCharacterState::BaseSquadUnitAttackCharacterState(CharacterModel& model,
                                                                     IStateSwitcher<CharacterState>& switcher)
    : BaseAttackCharacterState(model, switcher), _unit(Cast<SquadUnitCharacterController>(model.Character)) {}

PathAgent& BaseSquadUnitAttackCharacterState::Agent() const { return *_unit->PathAgent(); }

void BaseSquadUnitAttackCharacterState::Enter() {
    BaseAttackCharacterState::Enter();
    _shownDirection = _wayLeft = Vector3::Zero;
    // Has to be read before the next line overwrites it, since Exit gives this value back to the
    // agent that the other states use as well.
    _formerEndReachedDistance = Agent().EndReachedDistance();
    Agent().SetEndReachedDistance(OnItsPlace);
    Agent().SetMaxSpeed(_unit->UnitSquadMovementData().MaxSpeedOverrideValue);
    // The agent must not turn the unit along its path, because it faces its enemy while it walks
    // sideways or backwards. For the same reason it must not slow down when it isn't facing its
    // way.
    Agent().SetCanRotate(false);
    Agent().SetSlowWhenNotFacing(false);
    _unit->AvoidanceAgent()->SetLocked(false);
    Stand();
    if (!model->BoostHandler.Has(BoostType::Recovery)) model->StopHpRegeneration();
}

void BaseSquadUnitAttackCharacterState::Exit() {
    model->ReleaseUnitTarget();
    // The path agent may be gone by now, and Agent() would dereference null. The unit target is
    // released before this check, so that happens in either case.
    if (!_unit->PathAgent()) return;
    Agent().SetStopped(true);
    Agent().SetEndReachedDistance(_formerEndReachedDistance);
}

void BaseSquadUnitAttackCharacterState::LogicUpdate() {
    if (const std::optional<Vector3> place = GetTarget()) {
        const Vector3 position = _unit->GetPosition();
        // The path can end short of the place. What is left then counts as walked: if it ends 1 m
        // short, _wayLeft is that 1 m, off becomes 0 and the unit stands. It sets off again only
        // when the place or the unit has shifted by more than OffItsPlace; without this it would
        // push against the wall for ever.
        if (_isWalking && Agent().ReachedEndOfPath()) _wayLeft = *place - position;
        const float off = HorizontalDistance(position + _wayLeft, *place);
        if (off <= (_isWalking ? OnItsPlace : OffItsPlace)) {
            Stand();
        } else {
            Go(*place);
        }
    } else {
        Stand();
    }
    ShowSteps();
}

void BaseSquadUnitAttackCharacterState::Go(Vector3 place) {
    Agent().SetDestination(place);
    // The destination is renewed on each call, but the rest runs only on the change from standing
    // to walking. So the start event comes once per walk, and _wayLeft isn't wiped while the unit
    // is under way.
    if (std::exchange(_isWalking, true)) return;
    _wayLeft = Vector3::Zero;
    Agent().SetCanMove(true);
    Agent().SetStopped(false);
    model->CallStartMoveEvent();
}

void BaseSquadUnitAttackCharacterState::Stand() {
    _isWalking = false;
    Agent().SetStopped(true);
    // Stand runs on every update without a walk, so the stop event is sent only while the model
    // still counts as moving.
    if (model->IsMotion) model->CallStopMoveEvent();
}

void BaseSquadUnitAttackCharacterState::ShowSteps() {
    if (!model->IsInAttackArea) return;
    const CombatSquadInfo& config = model->SquadConfig().Combat;
    const Vector3 velocity = Agent().Velocity();
    const float slowest = config.DirectionAnimationVelocityThreshold;
    // Below the threshold the direction counts as none, since normalizing a tiny velocity would
    // turn jitter into full steps.
    const Vector3 direction = _isWalking && velocity.Length() >= slowest ? velocity.Normalized() : Vector3::Zero;
    // The share is capped at 1, so that a long frame can't overshoot: 0.02 s at a speed of 10
    // covers 0.2 of the difference, 0.5 s covers all of it and not five times as much.
    const float share = Clamp01(Clock::Delta() * config.DirectionAnimationSmoothingSpeed);
    _shownDirection = Lerp(_shownDirection, direction, share);
    // Lerp only comes nearer to zero and doesn't arrive, so the small rest is cut off here.
    if (direction == Vector3::Zero && _shownDirection.Length() < slowest) _shownDirection = Vector3::Zero;
    model->CallMoveSquadAccordingEnemyEvent(_shownDirection);
}

// At arm's length

void MeleeAttackEnterSquadState::Enter() {
    BaseSquadUnitAttackCharacterState::Enter();
    model->CallMeleeWeaponActivateEvent();
    model->CallMeleeAttackEnterEvent();
    SwitchOn(model->OnTargetLost, CharacterState::MeleeAttackExit);
    // If the target is lost before this time is over, the switch above leads to the exit state and
    // no attack begins.
    DoAfter(HeroCombat(*model).AttackMeleeEnterTime, Bind(this, [this] { SetState(CharacterState::MeleeAttack); }));
}

std::optional<Vector3> MeleeAttackEnterSquadState::GetTarget() { return PlaceOf(model->GetSquadUnitTarget()); }

void MeleeAttackSquadState::Enter() {
    BaseSquadUnitAttackCharacterState::Enter();
    model->CallMeleeAttackStateEnterEvent();
    SwitchOn(model->OnTargetLost, CharacterState::MeleeAttackExit);
    SwitchOn(model->OnChangeToRangeAttack, CharacterState::MeleeAttackExit);
}

void MeleeAttackSquadState::LogicUpdate() {
    BaseSquadUnitAttackCharacterState::LogicUpdate();
    // Too far from the player, the unit gives up its enemy. The lost target event leads to
    // MeleeAttackExit through the subscription made in Enter.
    if (!Unit().IsFarAwayFromPlayerForAttack()) return;
    model->IsInAttackArea = false;
    if (model->IsTargetValid()) model->CallTargetLostEvent();
}

void MeleeAttackSquadState::Exit() {
    BaseSquadUnitAttackCharacterState::Exit();
    // Without this the point would stay taken at the obstacle after the unit has left the fight.
    // Regeneration, which the base's Enter may have stopped, starts again here.
    ReleaseClaim();
    model->StartHpRegeneration();
}

std::optional<Vector3> MeleeAttackSquadState::GetTarget() {
    const Vector3 position = Unit().GetPosition();
    // An enemy on the other side of something the hero can't pass is not approached. The claim is
    // given back, and the unit goes to its squad target point instead, or stays if there is none.
    if (model->Target && IsDividedFromHero(model->Target->GetPosition())) {
        ReleaseClaim();
        return PlaceOf(model->GetSquadUnitTarget());
    }
    if (const Ref<IObstacle> obstacle = Cast<IObstacle>(model->Target)) {
        // The claim holds as long as the target is the same obstacle, so the unit doesn't change
        // points while it walks. If it has no point yet, it asks again at the next update.
        if (obstacle == _claimedObstacle && _claimedAttackPoint) return _claimedAttackPoint;
        ReleaseClaim();
        _claimedObstacle = obstacle;
        return _claimedAttackPoint = obstacle->ClaimAttackPoint(position);
    }
    ReleaseClaim();
    if (!model->Target) return {};
    constexpr float BlowTakes = 0.5f;  // seconds, in which an enemy that walks away leaves its reach
    // Aims at where the enemy will be when the blow lands: at 2 m/s that is 1 m further on. With a
    // radius of 2 and a coefficient of 0.8 the reach is 1.6, so from 3 m away the unit walks 1.4
    // m, up to the edge of its reach on its own side.
    const Vector3 enemy = model->Target->GetPosition() + model->Target->GetAimVelocity() * BlowTakes;
    const float distance = Unit().UnitSquadMovementData().MaxAttackRadiusDistance *
                           model->SquadConfig().Combat.MeleeAttackDistanceCoeficient;
    const Vector3 way = ProjectOnPlane(position - enemy, Vector3::Up);
    // Near enough is near enough: only who stands can hit.
    return way.Length() <= distance ? position : enemy + way.Normalized() * distance;
}

bool MeleeAttackSquadState::IsDividedFromHero(Vector3 place) const {
    return Unit().Hero() && PathPredictorCharacterView::AreDivided(model->CharacterConfig().PathPredictor,
                                                                   Unit().Hero()->GetPosition(), place);
}

void MeleeAttackSquadState::ReleaseClaim() {
    // Both fields are emptied before the obstacle is told, so calling this twice releases the
    // point once, and calling it without a claim does nothing.
    const Ref<IObstacle> obstacle = std::exchange(_claimedObstacle, {});
    const std::optional<Vector3> point = std::exchange(_claimedAttackPoint, {});
    if (obstacle && point) obstacle->ReleaseAttackPoint(*point);
}

void MeleeAttackExitSquadState::Enter() {
    BaseMotionSquadUnitCharacterState::Enter();
    // A new target during the delay leads straight back to MeleeAttackEnter, and PutAway is for
    // the case that none comes.
    SwitchOn(model->OnTargetCatched, CharacterState::MeleeAttackEnter);
    DoAfter(HeroCombat(*model).AttackMeleeExitTime, Bind<&MeleeAttackExitSquadState::PutAway>(this));
}

void MeleeAttackExitSquadState::PutAway() {
    model->CallMeleeWeaponDeactivateEvent();
    model->CallMeleeAttackStateExitEvent();
    SetState(CharacterState::Motion);
}

// From a distance

void BaseRangeAttackSquadState::Enter() {
    const Ref<WeaponController>& gun = Unit().WeaponView()->RangeWeapon();
    // The distance comes first because the offset is worked out from it. Without a gun the radius
    // counts as 0. The choice is cleared, as it may stem from an earlier fight.
    _optimalDistance = SquadStandoff::OptimalDistance(gun ? gun->GetRadius() : 0,
                                                      model->SquadConfig().Combat.RangeAttackDistanceCoeficient);
    _offset = SquadStandoff::OffsetOf(Unit().FormationSlotIndex(), _optimalDistance);
    _choice = {};
    model->CallRangeWeaponActivateEvent();
    BaseSquadUnitAttackCharacterState::Enter();
}

// Needs a target, which GetTarget checks before it calls this. Without a hero the unit's own
// position stands in for hers.
SquadStandoff BaseRangeAttackSquadState::Standoff() const {
    const Vector3 position = Unit().GetPosition();
    return {.Unit = position,
            .Enemy = model->Target->GetPosition(),
            .Hero = Unit().Hero() ? Unit().Hero()->GetPosition() : position,
            .Fallback = -Unit().GetTransform()->Forward(),
            .Distance = _optimalDistance,
            .HeroRoom = model->SquadConfig().General.HeroRoom,
            .Sight = model->CharacterConfig().PathPredictor};
}

std::optional<Vector3> BaseRangeAttackSquadState::GetTarget() {
    constexpr double Interval = 0.15;  // seconds; looking for a place takes time
    if (!model->Target) return {};
    const double now = Clock::Now(ClockKind::Game);
    // Between two looks the last answer is given again, at 60 frames a second for about nine
    // frames. The base still gets a place on each update and keeps walking.
    if (_choice && now - _choiceTime < Interval) return _choice->Place;
    _choiceTime = now;
    const SquadStandoff standoff = Standoff();
    // Without a choice this is true, so _choice is set in the branches below. IsHindered relies on
    // that.
    if (!IsStillGood(standoff)) {
        _choice = {.Place = ChoosePlace(standoff), .Enemy = standoff.Enemy, .Hero = standoff.Hero};
    } else if (IsHindered(now) && standoff.IsInSight(standoff.Unit)) {
        _choice->Place = standoff.Unit;
    }
    return _choice->Place;
}

// Somebody else stands there: it would walk round him without end.
bool BaseRangeAttackSquadState::IsHindered(double now) {
    // Progress is measured against the shortest way so far, not the last one, so slow steps add
    // up. After 5.0 a way of 4.95 doesn't count, but 4.85 does and restarts the 0.8 s. A unit that
    // has arrived makes no progress either, and its place then becomes the spot where it stands.
    constexpr float Progress = 0.1f;
    constexpr double Patience = 0.8;  // seconds
    const float way = Agent().RemainingDistance();
    if (way < _choice->ShortestWay - Progress) {
        _choice->ShortestWay = way;
        _choice->ShortestWayTime = now;
    }
    return now - _choice->ShortestWayTime > Patience;
}

// It doesn't follow each step of theirs, so that it stands and shoots most of the time.
bool BaseRangeAttackSquadState::IsStillGood(const SquadStandoff& standoff) const {
    constexpr float Step = 0.5f;
    // Both are compared with where they were when the place was chosen, so a slow drift adds up:
    // three steps of 0.2 in one direction make 0.6, and a new place is chosen. A choice without a
    // place is never good, so the search is repeated.
    return _choice && Distance(_choice->Enemy, standoff.Enemy) <= Step &&
           Distance(_choice->Hero, standoff.Hero) <= Step && _choice->Place && standoff.IsInSight(*_choice->Place);
}

std::optional<Vector3> BaseRangeAttackSquadState::ChoosePlace(const SquadStandoff& standoff) const {
    constexpr float TooClose = 1;
    constexpr float SpreadFarAway = 0.15f;
    // The order matters: a unit that is cut off from the hero must first get back to her, whatever
    // its distance to the enemy.
    if (!standoff.IsWithHero(standoff.Unit)) return PlaceOf(model->GetSquadUnitTarget());
    if (Unit().IsFarAwayFromPlayerForAttack()) {  // back to her first
        // The angle shrinks to 0.15 of its value, 40 becoming 6, so the unit takes a place less
        // far to the side. The radius stays the same.
        return standoff.Advance({.Angle = SpreadFarAway * _offset.Angle, .Radius = _offset.Radius});
    }
    const float distance = HorizontalDistance(standoff.Unit, standoff.Enemy);
    // With an optimal distance of 8 it steps back when nearer than 7. From 7 on it goes to its own
    // slot, so small differences don't drive it back and forth.
    return distance < _optimalDistance - TooClose ? standoff.StepBack() : standoff.Advance(_offset);
}

void RangeAttackEnterSquadState::Enter() {
    BaseRangeAttackSquadState::Enter();
    model->CallRangeAttackEnterEvent();
    model->CallTakeOutRangeWeaponEvent();
    SwitchOn(model->OnTargetLost, CharacterState::RangeAttackExit);
    DoAfter(model->SquadConfig().Combat.AttackRangeEnterTime,
            Bind(this, [this] { SetState(CharacterState::RangeAttack); }));
}

void RangeAttackSquadState::Enter() {
    BaseRangeAttackSquadState::Enter();
    model->CallReloadAnimationEnd();
    model->CallRangeAttackStateEnterEvent();
    SwitchOn(model->OnTargetLost, CharacterState::RangeAttackExit);
}

void RangeAttackSquadState::Exit() {
    BaseRangeAttackSquadState::Exit();
    model->StartHpRegeneration();
}

void RangeAttackExitSquadState::Enter() {
    BaseMotionSquadUnitCharacterState::Enter();
    model->CallChangeShootingState(false);
    model->CallPutDownRangeWeaponEvent();
    SwitchOn(model->OnTargetCatched, CharacterState::RangeAttackEnter);
    model->CallRangeAttackStateExitEvent();
    // While still in the attack area it doesn't wait before it puts the gun away. A target caught
    // before that leads to RangeAttackEnter.
    DoAfter(model->IsInAttackArea ? 0 : model->SquadConfig().Combat.AttackRangeExitTime,
            Bind<&RangeAttackExitSquadState::PutAway>(this));
}

void RangeAttackExitSquadState::PutAway() {
    model->CallRangeWeaponDeactivateEvent();
    model->CallRangeAttackStageExitEvent();
    SetState(CharacterState::Motion);
}

}  // namespace game
