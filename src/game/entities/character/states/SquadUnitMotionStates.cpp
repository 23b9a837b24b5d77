/*
 * Decides where a squad unit goes while it isn't fighting: along with the hero, to its waiting
 * point, to its place in a dialogue, or nowhere while it breaks something. Each state gives its
 * place through GetTarget, and an empty one means it has none. Motion is the hub: caught loot,
 * failed loot and a caught target lead out of it, and the looting and waiting states return to it.
 * What a state changes on the unit, such as the avoidance lock, the damage switch or the call
 * timer, it has to set back itself.
 */
#include "game/entities/character/states/SquadUnitMotionStates.h"

#include "engine/navigation/AvoidanceAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/PathAgent.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"
#include "game/entities/character/views/OverlapCharacterView.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"
#include "game/loot/LootableController.h"

namespace game {

namespace {

double Now() { return Clock::Now(ClockKind::Game); }

std::optional<Vector3> PlaceOf(const Ref<Transform>& point) {
    return point ? std::optional(point->Position()) : std::nullopt;
}

/// False where something was built meanwhile.
bool HasRoomAt(Vector3 place) {
    constexpr float Beside = 0.2f;
    const Navigation* navigation = Navigation::Current();
    // Without an active navigation nothing can be checked, so the place counts as free.
    if (!navigation || !navigation->IsActive()) return true;
    const std::optional<Vector3> walkable = navigation->NearestWalkable(place, Closeness::FromAbove);
    // If the nearest walkable point is 0.2 or more to the side, or there is none, the unit stands
    // in something that can't be walked on. Height is left out of the comparison.
    return walkable && HorizontalDistance(*walkable, place) < Beside;
}

}  // namespace

// With the hero

void MotionSquadUnitCharacterState::Enter() {
    BaseMotionSquadUnitCharacterState::Enter();
    subscriptions.Add(model->OnTargetCatched, Bind<&MotionSquadUnitCharacterState::Attack>(this));
    SwitchOn(model->OnLootCatched, CharacterState::Loot);
    SwitchOn(model->OnLootFailedLootCaught, CharacterState::FailedLoot);
    model->CallMotionEnterEvent();
    // A target that is already there may not be announced again, so the attack starts at once.
    // Otherwise a check is forced, after the subscriptions, so that a catch it reports is heard.
    if (model->IsTargetValid()) return Attack();
    Unit().OverlapCharacterView()->ForceEnemyCheck();
}

void MotionSquadUnitCharacterState::Exit() {
    // The avoidance lock must not outlast this state, or the unit would stay locked in the states
    // that follow.
    KeepPlaceAtLoot(false);
    BaseMotionSquadUnitCharacterState::Exit();
}

bool MotionSquadUnitCharacterState::IsNeededByHero() const {
    return Unit().IsPlayerOnAttackState() || Unit().IsFarAwayFromPlayer();
}

std::optional<Vector3> MotionSquadUnitCharacterState::GetTarget() {
    // The reference can be set and yet read as null, when the thing it pointed to is gone. That
    // counts as lost, as does any loot once the hero needs the unit. The reference is read again
    // below, after the event.
    if (model->SearchLootable.IsSet() && (!model->SearchLootable || IsNeededByHero())) model->CallLootableLost();
    const Ref<LootableController>& lootable = model->SearchLootable;
    if (lootable && !lootable->IsDestroyed()) return lootable->GetSquadPoint(Unit().GetTransform());
    // Loot comes before rest, and rest before the usual place beside the hero.
    return RestingPlace().or_else([this] { return BaseMotionSquadUnitCharacterState::GetTarget(); });
}

// Between bushes, walls and the others there may be no way to its place: it would try without end.
std::optional<Vector3> MotionSquadUnitCharacterState::RestingPlace() {
    constexpr float Step = 0.5f;
    constexpr double Patience = 3;  // seconds
    constexpr float WithHer = 3.5f;
    constexpr float Crowded = 0.6f;  // of her room: who was pressed so near stays there, too
    if (!Unit().Hero()) return {};
    const Vector3 hero = Unit().Hero()->GetPosition();
    // Compared with the spot where she was last taken to stand, so small steps add up to a move.
    // Enter doesn't clear these fields: a unit that comes back from looting while she hasn't moved
    // takes up its old resting place again.
    if (Distance(hero, _heroPlace) > Step) {
        _heroPlace = hero;
        _heroStopTime = Now();
        _restingPlace = {};
    }
    // Something in the way ends the rest, but the hero's waiting time runs on. Once the unit has
    // got clear it can settle again without another three seconds.
    if (!HasRoomAt(Unit().GetPosition())) return _restingPlace = {};
    if (!_restingPlace && Now() - _heroStopTime > Patience) {
        const float distance = HorizontalDistance(Unit().GetPosition(), hero);
        const float nearest = Crowded * model->SquadConfig().General.HeroRoom;
        // With a HeroRoom of 1.5 the nearest is 0.9: at 2 m from her it settles, at 4 m it keeps
        // trying to come nearer, at 0.7 m it goes on to its usual place.
        if (distance > nearest && distance < WithHer) _restingPlace = Unit().GetPosition();
    }
    return _restingPlace;
}

void MotionSquadUnitCharacterState::LogicUpdate() {
    BaseMotionSquadUnitCharacterState::LogicUpdate();
    // The base update may have switched the state, and Exit has then already unlocked the
    // avoidance. Going on would lock it again for a state that doesn't know of it.
    if (!IsCurrent(CharacterState::Motion)) return;
    if (IsNeededByHero()) return KeepPlaceAtLoot(false);
    model->CallOverlapLootSearchEvent();
    model->CallOverlapLootEvent();
    const Ref<LootableController>& lootable = model->SearchLootable;
    // At the loot the unit holds its place. The tenth on top allows for stopping slightly early:
    // with an end distance of 0.5 it counts as there from 0.55.
    KeepPlaceAtLoot(lootable && !lootable->IsDestroyed() &&
                    Agent().RemainingDistance() <= Agent().EndReachedDistance() * 1.1f);
}

void MotionSquadUnitCharacterState::KeepPlaceAtLoot(bool isKept) {
    // Only a change reaches the avoidance agent, as this is called on each update.
    if (std::exchange(_isKeepingPlace, isKept) == isKept) return;
    if (Unit().AvoidanceAgent()) Unit().AvoidanceAgent()->SetLocked(isKept);
}

// Without her

void WaitForCallSquadCharacterState::Enter() {
    BaseMotionSquadUnitCharacterState::Enter();
    Unit().SetReceiveDamage(false);
    // If the call is already on, the unit rests first. It doesn't listen for OnSquadCalled until
    // then, so another call can't cut the delay short.
    if (Unit().IsUserCalled()) {
        return DoAfter(model->SquadConfig().General.DelayBeforeRespawnSquadUnits,
                       Bind<&WaitForCallSquadCharacterState::OnRested>(this));
    }
    subscriptions.Add(model->OnSquadCalled, Bind<&WaitForCallSquadCharacterState::OnSquadCalled>(this));
    model->CallLootOverEvent(true);
    if (model->IsTargetValid()) model->CallTargetLostEvent();
    model->CallMotionEnterEvent();
}

std::optional<Vector3> WaitForCallSquadCharacterState::GetTarget() { return PlaceOf(model->GetWaitCallUnitPoint()); }

void WaitForCallSquadCharacterState::OnIdleStateEnter() {
    BaseMotionSquadUnitCharacterState::OnIdleStateEnter();
    const Ref<Transform> point = model->GetWaitCallUnitPoint();
    // Once it stands, it takes the direction of its waiting point, not the one in which it
    // arrived.
    if (point) model->CallRotationSetEvent(point->Rotation());
}

// The call may be over by now.
void WaitForCallSquadCharacterState::OnRested() {
    // Subscribes before it checks: if the call has ended during the rest, the unit goes on waiting
    // and hears the next one.
    subscriptions.Add(model->OnSquadCalled, Bind<&WaitForCallSquadCharacterState::OnSquadCalled>(this));
    OnSquadCalled();
}

void WaitForCallSquadCharacterState::OnSquadCalled() {
    if (Unit().IsUserCalled()) ComeAlong();
}

void WaitForCallSquadCharacterState::ComeAlong() {
    // Takes back what Enter set, before the unit appears beside the player.
    Unit().SetReceiveDamage(true);
    Unit().TeleportNearPlayer();
    SetState(CharacterState::Motion);
}

void DialogueSquadUnitState::Enter() {
    BaseMotionSquadUnitCharacterState::Enter();
    model->CallMotionEnterEvent();
    // Pairs with the recalculation in Exit, so the time of the talk is handled there.
    Unit().Squad().CallHelper->PauseSquadCallTimer();
}

void DialogueSquadUnitState::Exit() {
    BaseMotionSquadUnitCharacterState::Exit();
    Unit().Squad().CallHelper->RecalculateSquadCallTimer();
}

std::optional<Vector3> DialogueSquadUnitState::GetTarget() { return PlaceOf(Unit().GetDialogueTransform()); }

// Helping

void LootSquadUnitCharacterState::Enter() {
    // Has to come before the subscription to OnStartMove: the unit counts as stopped first, and a
    // later start means that it walks away and ends the looting.
    model->CallStopMoveEvent();
    BaseMotionSquadUnitCharacterState::Enter();
    _enterTime = Now();
    _place = Unit().GetPosition();
    subscriptions.Add(model->OnStartMove, Bind<&LootSquadUnitCharacterState::StopLooting>(this));
    subscriptions.Add(model->OnLootLost, Bind<&LootSquadUnitCharacterState::StopLooting>(this));
    subscriptions.Add(model->OnLootDestroyed, Bind<&LootSquadUnitCharacterState::OnLootDestroyed>(this));
    subscriptions.Add(model->OnTargetCatched, Bind<&LootSquadUnitCharacterState::OnTargetCatched>(this));
    _rotation = {};
    if (!model->Lootable) return;
    const Vector3 way = ProjectOnPlane(model->Lootable->Owner().Transform().Position() - _place, Vector3::Up);
    // At about 3 cm or less there is no useful direction to look in, so the rotation stays empty
    // and the unit doesn't turn. The way is flattened, so that it doesn't tilt towards low or high
    // things.
    if (way.SqrLength() > 0.001f) _rotation = LookRotation(way);
}

void LootSquadUnitCharacterState::LogicUpdate() {
    // Goes past the update of BaseMotionSquadUnitCharacterState on purpose of standing still: this
    // state has no place to walk to.
    BaseMotionCharacterState::LogicUpdate();
    if (!IsCurrent(CharacterState::Loot)) return;
    constexpr float LongestPush = 0.2f;
    constexpr float WidestTurn = 90;
    TurnToLootable();
    const double time = Now() - _enterTime;
    const Transform& transform = Unit().Owner().Transform();
    // It gets 2 s to turn before facing away by more than 90 degrees counts, and half a second to
    // settle before a shift of more than 0.2 from where it began does.
    const bool isTurnedAway = time > 2 && _rotation && Angle(*_rotation, transform.Rotation()) > WidestTurn;
    const bool isPushed = time > 0.5 && Distance(transform.Position(), _place) > LongestPush;
    if (isTurnedAway || isPushed || !model->Lootable) return StopLooting();
    if (Unit().IsFarAwayFromPlayer() || Unit().IsPlayerOnAttackState()) model->CallLootableLost();
}

void LootSquadUnitCharacterState::TurnToLootable() {
    if (!_rotation) return;
    Transform& transform = Unit().Owner().Transform();
    // A share of what is left, so the turn slows towards its end: speed 5 at 0.02 s gives a tenth.
    // The cap makes a long frame end exactly at the goal.
    const float share = Clamp01(model->SquadConfig().General.LootRotateSpeed * Clock::Delta());
    transform.SetRotation(Slerp(transform.Rotation(), *_rotation, share));
}

void LootSquadUnitCharacterState::StopLooting() {
    model->CallLootOverEvent(true);
    SetState(CharacterState::Motion);
}

void LootSquadUnitCharacterState::OnLootDestroyed() {
    model->CallOverlapLootImmediatelyEvent();
    // The search above may have found another thing at once, and then the unit stays in this
    // state.
    if (model->Lootable && !model->Lootable->IsDestroyed()) return;  // the next one
    model->CallLootOverEvent(false);
    SetState(CharacterState::Motion);
}

void LootSquadUnitCharacterState::OnTargetCatched() {
    // The looting is ended before the attack takes the unit out of this state.
    model->CallLootOverEvent(false);
    Attack();
}

// Doesn't choose a place of its own, so the one from the base applies, and as soon as the unit
// starts to walk there it is back in Motion.
void FailedLootSquadUnitCharacterState::Enter() {
    BaseMotionSquadUnitCharacterState::Enter();
    subscriptions.Add(model->OnStartMove, Bind<&FailedLootSquadUnitCharacterState::WalkOn>(this));
    subscriptions.Add(model->OnTargetCatched, Bind<&FailedLootSquadUnitCharacterState::Attack>(this));
}

void FailedLootSquadUnitCharacterState::WalkOn() {
    model->CallLootOverEvent(true);
    SetState(CharacterState::Motion);
}

}  // namespace game
