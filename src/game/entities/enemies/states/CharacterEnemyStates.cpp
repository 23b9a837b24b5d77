/*
 * Fights a character at close quarters or from a distance. The follow state walks until the target
 * is in reach, then hands over to the melee or the range attack, by the weapon in the enemy's
 * data. A melee fighter goes back to following when a finished blow finds the target out of reach;
 * a shooter stays in its state and shifts its own place instead. FightEnemyState gives all three
 * their way out.
 */
#include "game/entities/enemies/states/CharacterEnemyStates.h"

#include "engine/physics/Physics.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"

namespace game {

void FightEnemyState::Enter() {
    BaseEnemyState::Enter();
    subscriptions.Add(model->OnTargetLost, Bind<&FightEnemyState::GoBack>(this));
    subscriptions.Add(model->OnAttackRelease, Bind<&FightEnemyState::GoBack>(this));
}

void FightEnemyState::GoBack() {
    if (model->IsGuard) return SetState(EnemyState::MotionToZone);
    // With the path behind it, TargetFollow comes first; should no target be alive there, its
    // LateUpdate passes on to PathFollow, which then only waits and chases.
    SetState(model->IsPathCompleted ? EnemyState::TargetFollow : EnemyState::PathFollow);
}

void CharacterFollowEnemyState::Enter() {
    FightEnemyState::Enter();
    model->CallStartDynamicMoveEvent();
    model->CallStartMotionEvent();
}

void CharacterFollowEnemyState::LateUpdate() {
    if (!model->IsTargetAlive()) return model->CallCharacterLostEvent();
    if (!model->IsTargetReached()) return;
    // The range attack starts with _isWalking false and sends no stop until it has walked itself,
    // so the walk must end here.
    model->CallStopMoveEvent();
    SetState(model->EnemyData()->IsRangeWeapon ? EnemyState::CharacterRangeAttack : EnemyState::CharacterAttack);
}

void CharacterAttackEnemyState::Enter() {
    FightEnemyState::Enter();
    subscriptions.Add(model->OnCharacterAttackComplete, Bind<&CharacterAttackEnemyState::OnAttackComplete>(this));
    model->CallWeaponActivateEvent();
    model->CallEnemyAttackStartEvent();
    model->CallStopMoveEvent();
    CallTargetMeleeAttackWithJitter();
}

void CharacterAttackEnemyState::LateUpdate() {
    if (!model->IsTargetAlive()) model->CallCharacterLostEvent();
}

void CharacterAttackEnemyState::OnAttackComplete() {
    if (!model->IsTargetAlive()) return model->CallCharacterLostEvent();
    // Reach is looked at only here, when a blow is over, so a target that steps aside doesn't cut
    // the blow short.
    if (!model->IsTargetReached()) SetState(EnemyState::CharacterFollow);
}

void CharacterAttackEnemyState::Exit() {
    FightEnemyState::Exit();
    model->CallWeaponDeactivateEvent();
    model->CallEnemyMeleeHitEndEvent();
    model->CallCharacterAttackStopEvent();
    model->CallTargetAttackOverEvent();
}

// With a gun

void CharacterRangeAttackEnemyState::Enter() {
    FightEnemyState::Enter();
    const std::optional<Vector3> place = ShootingPlace();
    if (!place) return;
    model->CallReloadAnimationEnd();
    model->CallEnemyAttackStartEvent();
    model->CallRangeAttackEnterEvent();
    _isWalking = false;
    _place = *place;
    model->CallAttackPlaceChoiceEvent(_place);
    Approach();
}

void CharacterRangeAttackEnemyState::LogicUpdate() {
    if (const std::optional<Vector3> place = ShootingPlace()) {
        // Squares are compared: 0.1 stands for a shift of about 0.32, so small steps of the target
        // don't bring a new choice each time.
        if ((*place - _place).SqrLength() > 0.1f) {
            _place = *place;
            model->CallAttackPlaceChoiceEvent(_place);
        }
        Approach();
        model->CallMoveSquadAccordingEnemyEvent(model->OnEnemyVelocityRequest().Normalized());
    }
    model->CallAimingEvent();
    model->CallCharacterOverlapEvent();
}

void CharacterRangeAttackEnemyState::Exit() {
    FightEnemyState::Exit();
    model->CallCharacterAttackStopEvent();
    model->CallChangeShootingState(false);
    model->CallRangeAttackStateExitEvent();
    model->CallWeaponDeactivateEvent();
    model->CallTargetAttackOverEvent();
}

// Takes the point at shooting distance from the target, on the enemy's side. With a radius of 10
// and a coefficient of 0.8 that is 8: an enemy 12 away comes up to 8, one 5 away backs off to 8,
// or stays at 5 if a hedge is between, and one closer than 2 stays put. Empty when the target
// isn't alive.
std::optional<Vector3> CharacterRangeAttackEnemyState::ShootingPlace() const {
    if (!model->IsTargetAlive()) return {};
    constexpr float ArmsLength = 2;  // caught: it would lead those without a gun about without end
    const Vector3 place = model->EnemyTransform->Position();
    const Vector3 target = model->Target->GetPosition();
    if (HorizontalDistance(place, target) < ArmsLength) return place;
    const float distance = model->AttackRadius() * model->EnemyConfig().Combat.RangeAttackDistanceCoeficient;
    const Vector3 back = (place - target).Normalized() * distance;
    const bool backsAway = HorizontalDistance(place, target) < distance;
    return backsAway && IsHedgeBetween(place, target + back) ? place : target + back;
}

// She couldn't follow him there.
bool CharacterRangeAttackEnemyState::IsHedgeBetween(Vector3 one, Vector3 other) const {
    const EnemyPredictorConfig& config = model->EnemyConfig().Predictor;
    const Vector3 way = other - one;
    return Physics::Current()->Raycast(one + config.Offset, way, way.Length(), config.HedgeLayer).has_value();
}

void CharacterRangeAttackEnemyState::Approach() {
    // Within 0.3 of the place counts as there. Events go out only when this changes, not in each
    // update.
    const bool isWalking = HorizontalDistance(model->EnemyTransform->Position(), _place) > 0.3f;
    if (isWalking == _isWalking) return;
    _isWalking = isWalking;
    if (isWalking) {
        model->CallAttackPlaceChoiceEvent(_place);
        model->CallStartMotionEvent();
    } else {
        model->CallStopMoveEvent();
    }
}

}  // namespace game
