#include "game/entities/enemies/states/ZoneEnemyStates.h"

#include "engine/animation/Tween.h"
#include "engine/objects/Transform.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"

namespace game {

namespace {
/// Who was pushed no farther than this stays there.
constexpr float HomeRadius = 1;
constexpr float ArrivalRadius = 0.3f;

float DistanceToHome(const BaseEnemyModel& model) {
    return model.ZonePoint ? Distance(model.EnemyTransform->Position(), model.ZonePoint->Position()) : 0;
}
}  // namespace

// At home

void IdleZoneEnemyState::Enter() {
    BaseEnemyState::Enter();
    SwitchOn(model->OnCharacterCatched, EnemyState::CharacterFollowZone);
    model->CallStopMoveEvent();
    if (DistanceToHome(*model) > HomeRadius) return SetState(EnemyState::MotionToZone);
    if (!model->ZonePoint) return;
    const EnemyMotionBlock& config = model->EnemyConfig().Motion;
    _lookAt = Tween::Rotate(model->EnemyTransform, model->ZonePoint->Rotation(), config.TargetRotationDuration)
                  .SetEase(config.TargetRotationCurve);
}

void IdleZoneEnemyState::Exit() {
    BaseEnemyState::Exit();
    _lookAt.Kill();
}

void MotionToZoneEnemyState::Enter() {
    BaseEnemyState::Enter();
    model->CallStartMotionEvent();
    if (model->ZonePoint) model->CallMoveToEvent(model->ZonePoint->Position());
    SwitchOn(model->OnCharacterCatched, EnemyState::CharacterFollowZone);
}

void MotionToZoneEnemyState::LateUpdate() {
    const float rest = DistanceToHome(*model);
    // Somebody may stand on its very place.
    const bool isHeldUp = model->OnEnemyVelocityRequest().Length() < 0.1f;
    if (rest <= ArrivalRadius || (rest <= HomeRadius && isHeldUp)) SetState(EnemyState::IdleZone);
}

// After somebody

void CharacterFollowZoneEnemyState::Enter() {
    BaseEnemyState::Enter();
    SwitchOn(model->OnTargetLost, EnemyState::MotionToZone);
    SwitchOn(model->OnAttackRelease, EnemyState::MotionToZone);
    model->CallStartDynamicMoveEvent();
    model->CallStartMotionEvent();
}

void CharacterFollowZoneEnemyState::LateUpdate() {
    if (!model->IsTargetAlive()) return model->CallCharacterLostEvent();
    if (!model->IsTargetReached()) return;
    model->CallStopMoveEvent();
    SetState(model->EnemyData()->IsRangeWeapon ? EnemyState::CharacterRangeAttackZone
                                               : EnemyState::CharacterAttackZone);
}

void CharacterAttackZoneEnemyState::Enter() {
    BaseEnemyState::Enter();
    subscriptions.Add(model->OnCharacterAttackComplete, Bind<&CharacterAttackZoneEnemyState::OnAttackComplete>(this));
    SwitchOn(model->OnAttackRelease, EnemyState::MotionToZone);
    model->CallWeaponActivateEvent();
    model->CallEnemyAttackStartEvent();
    model->CallStopMoveEvent();
    CallTargetMeleeAttackWithJitter();
}

void CharacterAttackZoneEnemyState::OnAttackComplete() {
    if (!model->IsTargetAlive()) {
        model->CallCharacterLostEvent();
        SetState(EnemyState::MotionToZone);
    } else if (!model->IsTargetReached()) {
        SetState(EnemyState::CharacterFollowZone);
    }
}

void CharacterAttackZoneEnemyState::Exit() {
    BaseEnemyState::Exit();
    model->CallWeaponDeactivateEvent();
    model->CallEnemyMeleeHitEndEvent();
    model->CallCharacterAttackStopEvent();
    model->CallTargetAttackOverEvent();
}

// With a gun

void CharacterRangeAttackEnemyState::Enter() {
    BaseEnemyState::Enter();
    SwitchOn(model->OnTargetLost, EnemyState::MotionToZone);
    SwitchOn(model->OnAttackRelease, EnemyState::MotionToZone);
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
    BaseEnemyState::Exit();
    model->CallCharacterAttackStopEvent();
    model->CallChangeShootingState(false);
    model->CallRangeAttackStateExitEvent();
    model->CallWeaponDeactivateEvent();
    model->CallTargetAttackOverEvent();
}

std::optional<Vector3> CharacterRangeAttackEnemyState::ShootingPlace() const {
    if (!model->IsTargetAlive()) return {};
    const Vector3 target = model->Target->GetPosition();
    const Vector3 direction = (model->EnemyTransform->Position() - target).Normalized();
    return target + direction * (model->AttackRadius() * model->EnemyConfig().Combat.RangeAttackDistanceCoeficient);
}

void CharacterRangeAttackEnemyState::Approach() {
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
