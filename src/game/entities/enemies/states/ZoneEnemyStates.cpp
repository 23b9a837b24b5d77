#include "game/entities/enemies/states/ZoneEnemyStates.h"

#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"

namespace game {

namespace {
/// Who was pushed no farther than this stays there.
constexpr float HomeRadius = 1;
constexpr float ArrivalRadius = 0.3f;

/// The point may hang above the ground, or have sunk into it.
float DistanceToHome(const BaseEnemyModel& model) {
    return model.ZonePoint ? HorizontalDistance(model.EnemyTransform->Position(), model.ZonePoint->Position()) : 0;
}
}  // namespace

// At home

void IdleZoneEnemyState::Enter() {
    BaseEnemyState::Enter();
    SwitchOn(model->OnCharacterCatched, EnemyState::CharacterFollow);
    // Somebody has hurt it while it came out.
    if (model->HuntedCharacter() && model->IsTargetAlive()) return SetState(EnemyState::CharacterFollow);
    model->CallStopMoveEvent();
    if (DistanceToHome(*model) > HomeRadius) return SetState(EnemyState::MotionToZone);
    if (!model->ZonePoint) return;
    const EnemyMotionBlock& config = model->EnemyConfig().Motion;
    _lookAt = Tween::Rotate(model->EnemyTransform, model->ZonePoint->Rotation(), config.TargetRotationDuration)
                  .SetEase(config.TargetRotationCurve);
}

void IdleZoneEnemyState::LogicUpdate() {
    // Neighbours who shuffle at the edge send nobody to and fro.
    if (DistanceToHome(*model) > HomeRadius + ArrivalRadius) return SetState(EnemyState::MotionToZone);
    model->CallCharacterOverlapEvent();
}

void IdleZoneEnemyState::Exit() {
    BaseEnemyState::Exit();
    _lookAt.Kill();
}

void MotionToZoneEnemyState::Enter() {
    BaseEnemyState::Enter();
    model->CallStartMotionEvent();
    if (model->ZonePoint) model->CallMoveToEvent(model->ZonePoint->Position());
    SwitchOn(model->OnCharacterCatched, EnemyState::CharacterFollow);
}

void MotionToZoneEnemyState::LateUpdate() {
    const float rest = DistanceToHome(*model);
    // Somebody may stand on its very place.
    const bool isHeldUp = model->OnEnemyVelocityRequest().Length() < 0.1f;
    if (rest <= ArrivalRadius || (rest <= HomeRadius && isHeldUp)) SetState(EnemyState::IdleZone);
}

}  // namespace game
