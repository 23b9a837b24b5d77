/*
 * Turns the character's rigid body in answer to the model's events. Walking and aiming go through
 * Turn step by step; a smooth rotation, while it runs, takes over the walking direction as its own
 * goal. The start and end of an attack set the speed that walking turns share: full at the start,
 * and climbing from zero after the end. Loot, dialogues and pushes use tweens on the transform
 * instead, and a push begins only when its turn has ended.
 */
#include "game/entities/character/views/RotationCharacterView.h"

#include "engine/physics/RigidBody.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/enemies/AimTargetPoint.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/loot/LootableController.h"

namespace game {

DEFINE_REFLECTION(RotationCharacterView, NoBase, _characterRb, _pushStrange, _rotateBeforePushTime, _attackSnapAngle)
REGISTER_TYPE(RotationCharacterView);
DEFINE_REFLECTION(SquadUnitRotationCharacterView, RotationCharacterView)
REGISTER_TYPE(SquadUnitRotationCharacterView);

namespace {

// A walking turn wider than this is made in one step; aiming has its own limit in
// _attackSnapAngle.
constexpr float SnapAngle = 100;
constexpr float RotationSpeed = 1080;          // degrees a second
// An upper limit: StepSmoothRotation usually ends the turn earlier, once its steps become small.
constexpr float LongestSmoothRotation = 0.5f;  // seconds
constexpr float LookTime = 0.25f;

Vector3 Flat(Vector3 direction) { return Vector3{direction.X, 0, direction.Z}; }
// The limit is on the squared length, so a direction shorter than 0.01 on the ground counts as
// none. A length of 0.005 gives 0.000025 and is ignored.
bool HasHeading(Vector3 direction) { return Flat(direction).SqrLength() >= 1e-4f; }

}  // namespace

void RotationCharacterView::FillUnset() {
    if (!_characterRb) _characterRb = Owner().Get<RigidBody>();
}

void RotationCharacterView::OnInitializing() {
    ResetRotationState();
    _currentRotationSpeedDegPerSec = RotationSpeed;
}

void RotationCharacterView::OnSubscribeEvents() {
    using Self = RotationCharacterView;
    subscriptions.Add(Model->OnRangeAttackEnter, Bind<&Self::OnAttackEnter>(this));
    subscriptions.Add(Model->OnMeleeAttackEnter, Bind<&Self::OnAttackEnter>(this));
    subscriptions.Add(Model->OnRangeAttackStateExit, Bind<&Self::OnAttackExit>(this));
    subscriptions.Add(Model->OnMeleeAttackStateExit, Bind<&Self::OnAttackExit>(this));
    subscriptions.Add(Model->OnRotateTo, Bind(this, [this](Vector3 direction, float) { OnRotateTo(direction); }));
    subscriptions.Add(Model->OnTargetAim, Bind<&Self::OnTargetAim>(this));
    subscriptions.Add(Model->OnSmoothRotateTo, Bind<&Self::OnSmoothRotateTo>(this));
    subscriptions.Add(Model->OnRotationSet, Bind<&Self::SetRigidBodyRotation>(this));
    subscriptions.Add(Model->OnDialogueRotation, Bind<&Self::OnDialogueRotation>(this));
    subscriptions.Add(Model->OnPickUpWeaponRotation, Bind<&Self::PickUpWeaponRotation>(this));
    subscriptions.Add(Model->OnAnimForceDirection, Bind<&Self::OnAnimForceDirection>(this));
    subscriptions.Add(Model->OnLootCatched, Bind<&Self::OnLootCaught>(this));
    subscriptions.Add(Model->OnLootFailedLootCaught, Bind<&Self::OnLootCaught>(this));
    subscriptions.Add(Model->OnLootOver, Bind(this, [this] { HandleLootTweenCleanup(); }));
    subscriptions.Add(Model->OnLootFailedOver, Bind<&Self::HandleLootTweenCleanup>(this));
}

// StepSmoothRotation reads this. Walking turns go by _currentRotationSpeedDegPerSec, so this
// setting doesn't change them.
float RotationCharacterView::GetRotationSpeed() const {
    return Model->CharacterConfig().Motion.RotateSmoothDirectionRotation;
}
float RotationCharacterView::GetAttackRotateSpeed() const {
    return Model->CharacterConfig().CharacterCombat.AttackRotationSpeed;
}
float SquadUnitRotationCharacterView::GetRotationSpeed() const {
    return Model->SquadConfig().General.AttackExitSmoothRotateSpeed;
}
float SquadUnitRotationCharacterView::GetAttackRotateSpeed() const {
    return Model->CharacterConfig().CharacterCombat.SquadAttackRotationSpeed;
}

void RotationCharacterView::SetRigidBodyRotation(Quaternion rotation) { _characterRb->SetRotation(rotation); }

// Stops the smooth turn and the turn to loot. The speed ramp after an attack and a scene's turn
// are left running.
void RotationCharacterView::ResetRotationState() {
    StopSmoothRotation();
    HandleLootTweenCleanup();
    _updatedSmoothRotationTarget = Vector3::Zero;
}

// Walking and aiming

void RotationCharacterView::OnRotateTo(Vector3 direction) {
    if (_smoothRotation.IsAlive()) {
        // The running tween moves the body each step, so a second turn from here would compete
        // with it for the same rotation.
        _updatedSmoothRotationTarget = direction;
    } else {
        Turn(direction, _currentRotationSpeedDegPerSec, SnapAngle);
    }
}

void RotationCharacterView::OnTargetAim() {
    // Must come before the next line, which goes through Model->Target.
    if (!Model->IsTargetValid()) return;
    const Ref<AimTargetPoint> point = Model->Target->GetTargetPoint();
    if (point)
        Turn(CalculateDirectionToTarget(point->GetTransform()->Position()), GetAttackRotateSpeed(), _attackSnapAngle);
}

// Example: at 1080 degrees a second and a delta of 0.02 s one call turns by up to 21.6 degrees, so
// a turn of 90 takes five calls. A walking turn of 120 is over the limit of 100 and is done in
// one.
void RotationCharacterView::Turn(Vector3 direction, float degreesPerSecond, float snapAngle) {
    if (!HasHeading(direction)) return;
    const Quaternion current = _characterRb->Rotation(), target = LookRotation(Flat(direction));
    // No snapping while the speed climbs back after an attack: a snap ignores the speed and would
    // undo the slow start.
    const bool isSnapping = !_attackExitTween.IsAlive() && Angle(current, target) > snapAngle;
    _characterRb->MoveRotation(isSnapping ? target : RotateTowards(current, target, degreesPerSecond * Clock::Delta()));
}

Vector3 RotationCharacterView::CalculateDirectionToTarget(Vector3 target) const {
    // Height is dropped before normalizing, or a target far above would leave a short direction on
    // the ground. A target straight overhead has no heading at all, which Turn and OnLootCaught
    // check for.
    return Flat(target - _characterRb->Position()).Normalized();
}

// After a fight

void RotationCharacterView::OnAttackEnter() {
    // The ramp has to end first, or its next update would overwrite the full speed set here.
    _attackExitTween.Kill();
    _currentRotationSpeedDegPerSec = RotationSpeed;
    StopSmoothRotation();
}

void RotationCharacterView::OnAttackExit() {
    const AnimationSet& way = Model->CharacterConfig().CharacterCombat.RotationBackAfterCombat;
    _attackExitTween.Kill();
    // Zero at once, so that no turn slips through at the old speed before the tween's first
    // update.
    _currentRotationSpeedDegPerSec = 0;
    _attackExitTween = Tween::Value(0.f, RotationSpeed, way.Duration,
                                    Bind(this, [this](float speed) { _currentRotationSpeedDegPerSec = speed; }))
                           .SetEase(way);
}

void RotationCharacterView::OnSmoothRotateTo(Vector3 direction) {
    StopSmoothRotation();
    _updatedSmoothRotationTarget = direction;
    // The tween's value is unused; it only serves as a clock that calls StepSmoothRotation for at
    // most half a second. At 360 degrees a second that covers 180 degrees at most.
    _smoothRotation = Tween::Value(0.f, 1.f, LongestSmoothRotation, Bind(this, [this](float) { StepSmoothRotation(); }))
                          .SetPhase(TweenPhase::Step);
}

// Reads the goal anew on each step, since OnRotateTo may have replaced it. Without a heading the
// rotation stays as it is and the change is zero.
void RotationCharacterView::StepSmoothRotation() {
    const Quaternion current = _characterRb->Rotation();
    Quaternion next = current;
    if (HasHeading(_updatedSmoothRotationTarget)) {
        next = RotateTowards(current, LookRotation(Flat(_updatedSmoothRotationTarget)),
                             GetRotationSpeed() * Clock::Delta());
        _characterRb->MoveRotation(next);
    }
    // The turn ends when a step changes the yaw by less than the configured threshold. With a
    // threshold of 1, a last step of 0.4 degrees is still applied and then stops the tween. The
    // threshold must stay below a full step: at 360 degrees a second and 0.02 s that is 7.2
    // degrees, and a higher one would end every turn at its first step.
    const float change = std::abs(DeltaAngle(current.Yaw(), next.Yaw()));
    if (change < Model->CharacterConfig().Motion.SmoothRotationTarget) StopSmoothRotation();
}

// Scenes and things

void RotationCharacterView::OnLootCaught() {
    if (!Model->Lootable) return;
    const CharacterMotionConfig& config = Model->CharacterConfig().Motion;
    const Vector3 direction = CalculateDirectionToTarget(Model->Lootable->Owner().Transform().Position());
    // Done before the heading check, so the turn to an earlier thing ends even if the new one
    // gives no direction.
    HandleLootTweenCleanup();
    if (!HasHeading(direction)) return;
    _lootRotTween =
        Tween::Rotate(_characterRb->Owner().Transform(), LookRotation(direction), config.LootRotaitonDuration)
            .SetEase(config.LootCurve);
}

void RotationCharacterView::TargetRotation(Vector3 target, float time, Callback onEnd, Vector3 offset) {
    Transform& transform = _characterRb->Owner().Transform();
    // The point is put at the character's own height so that she doesn't tilt; the offset's height
    // is ignored too. Target (3, 2, 4) with offset (1, 0, 0), seen from height 0, becomes (4, 0,
    // 4).
    target = {target.X + offset.X, transform.Position().Y, target.Z + offset.Z};
    _targetRotationTween.Kill();
    _targetRotationTween = Tween::LookAt(transform, target, time).SetEase(Ease::InSine).OnComplete(std::move(onEnd));
}

void RotationCharacterView::OnDialogueRotation(Vector3 target) { TargetRotation(target, LookTime); }

void RotationCharacterView::PickUpWeaponRotation(Vector3 target) {
    // Her right is taken once, before the turn begins, so the point aimed at doesn't wander while
    // she turns.
    TargetRotation(target, LookTime, {}, _characterRb->Owner().Transform().Right() * 5);
}

void RotationCharacterView::OnAnimForceDirection(Vector3 direction) {
    const Vector3 position = _characterRb->Owner().Transform().Position();
    // She looks to the side opposite the push, and so is thrown backwards: pushed along (0, 0, 1)
    // from the origin, she faces (0, 0, -1).
    TargetRotation(position - direction, _rotateBeforePushTime, Bind(this, [this, direction] { Push(direction); }));
}

void RotationCharacterView::Push(Vector3 direction) {
    // Other turns and the old velocity go first, and the impulse follows a frame later, so it acts
    // on a body whose speed was cleared. The direction isn't normalized: with a strength of 100, a
    // length of 0.5 gives an impulse of 50.
    ResetRotationState();
    _characterRb->SetVelocity(Vector3::Zero);
    AfterFrames(
        1, Bind(this, [this, direction] { _characterRb->AddForce(direction * _pushStrange, ForceMode::Impulse); }));
}

}  // namespace game
