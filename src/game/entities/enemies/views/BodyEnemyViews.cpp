/*
 * Lets the events of the model act on an enemy's body through four separate views: one places it,
 * one turns it to its target, one handles its collider, pushes and squashing, and one sets its
 * layer. They share no state except the model and the transform they work on. Turns, pushes and
 * squashes run over time, so each new one first ends its predecessor, or both would write to the
 * same transform.
 */
#include "game/entities/enemies/views/BodyEnemyViews.h"

#include "engine/navigation/PathAgent.h"
#include "engine/objects/Layers.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"

namespace game {

// The figure to scale can be given as data; OnInitializing looks for one only when it is missing.
DEFINE_REFLECTION(PhysicsEnemyView, NoBase, _scaleTransform)
REGISTER_TYPE(MotionEnemyView);
REGISTER_TYPE(RotationEnemyView);
REGISTER_TYPE(PhysicsEnemyView);
REGISTER_TYPE(LayerEnemyView);

// Place

void MotionEnemyView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnInit, Bind<&MotionEnemyView::OnInit>(this));
    subscriptions.Add(Model->OnSetAt, Bind<&MotionEnemyView::OnSetAt>(this));
    subscriptions.Add(Model->OnClimbFenceOver, Bind<&MotionEnemyView::OnClimbFenceOver>(this));
    subscriptions.Answer(Model->OnEnemyPositionRequest, Bind(this, [this] { return Owner().Transform().Position(); }));
}

void MotionEnemyView::OnInit() {
    // A random heading keeps a group from facing the same way; OnSetAt replaces it when it brings
    // a direction.
    Owner().Transform().SetEulerAngles({0, static_cast<float>(Random::Shared().Range(0, 360)), 0});
}

void MotionEnemyView::OnSetAt(Vector3 place, Vector3 direction) {
    Owner().Transform().SetPosition(place);
    // Without its height the direction keeps the body upright. One that is zero or points straight
    // up leaves the rotation as it is.
    const Vector3 flat = ProjectOnPlane(direction, Vector3::Up);
    if (flat.SqrLength() > 1e-6f) Owner().Transform().SetRotation(LookRotation(flat));
}

void MotionEnemyView::OnClimbFenceOver() {
    Transform& transform = Owner().Transform();
    // Moves on the way it faces: at Z 5, facing along Z, an offset of 2 puts it at 7.
    transform.SetPosition(transform.Position() + transform.Forward() * Model->EnemyData()->FenceClimbOffset);
}

// Facing

void RotationEnemyView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnEnemyAttackStart, Bind(this, [this] {
                          // An attack may start while the last routine still runs, and two would
                          // turn the body twice as fast.
                          _dynamicRotation.Stop();
                          _dynamicRotation = StartRoutine(TurnToTarget());
                      }));
    subscriptions.Add(Model->OnCharacterAttackStop, Bind(this, [this] { _dynamicRotation.Stop(); }));
    subscriptions.Add(Model->OnTargetRotate, Bind<&RotationEnemyView::OnTargetRotate>(this));
    subscriptions.Add(Model->OnTargetAttackOver, Bind(this, [this] { _lookAt.Kill(); }));
    subscriptions.Add(Model->OnDead, Bind<&RotationEnemyView::StopTurning>(this));
}

void RotationEnemyView::StopTurning() {
    _lookAt.Kill();
    _dynamicRotation.Stop();
}

void RotationEnemyView::OnTargetRotate() {
    _lookAt.Kill();
    if (!Model->Target) return;
    const EnemyMotionBlock& config = Model->EnemyConfig().Motion;
    Vector3 place = Model->Target->GetPosition();
    // Taken at its own height, so it does not tilt. The place is fixed now; a target that moves on
    // during the turn is not followed.
    place.Y = Owner().Transform().Position().Y;
    _lookAt = Tween::LookAt(Ref<Transform>(Owner().Transform()), place, config.TargetRotationDuration)
                  .SetEase(config.TargetRotationCurve);
}

Routine RotationEnemyView::TurnToTarget() {
    constexpr float TurnTime = 1;   // seconds
    constexpr float PauseTime = 1;  // likewise
    // Follows the target for a second, then rests for a second, as long as the target lives.
    while (Model->IsTargetAlive()) {
        Transform& transform = Owner().Transform();
        // Asked again after each frame, because the target may die in the middle of a turn.
        for (float elapsed = 0; elapsed < TurnTime && Model->IsTargetAlive(); elapsed += Clock::Delta()) {
            const Vector3 way =
                ProjectOnPlane(Model->Target->GetPosition() - transform.Position(), Vector3::Up).Normalized();
            // A part of what remains, so the turn slows towards its end: a speed of 5 and a frame
            // of 0.02 give a tenth. The clamp keeps a long frame from turning too far.
            const float part = Clamp01(Model->EnemyData()->RotationSpeed * Clock::Delta());
            // A target straight above or below gives no direction to look in.
            if (way.SqrLength() > 0) transform.SetRotation(Lerp(transform.Rotation(), LookRotation(way), part));
            co_await NextFrame();
        }
        co_await Seconds(PauseTime);
    }
}

// Body

void PhysicsEnemyView::OnInitializing() {
    _collider = Owner().Get<Collider>();
    _agent = Owner().Get<PathAgent>();
    if (!_scaleTransform) {
        const Ref<Animator> figure = Owner().GetBelow<Animator>(Inactive::Include);
        // Without an animator below it, the whole body is scaled.
        _scaleTransform = Ref<Transform>(figure ? figure->Owner().Transform() : Owner().Transform());
    }
    // Read once, after the transform is chosen; later squashes start from it and return to it.
    _startScale = _scaleTransform->LocalScale();
}

void PhysicsEnemyView::OnSubscribeEvents() {
    using Self = PhysicsEnemyView;
    subscriptions.Add(Model->OnInit, Bind<&Self::ActivatePhysics>(this));
    subscriptions.Add(Model->OnDead, Bind<&Self::OnDead>(this));
    subscriptions.Add(Model->OnClimbFence, Bind<&Self::StartPhysicsDeactivation>(this));
    subscriptions.Add(Model->OnClimbFenceOver, Bind<&Self::ActivatePhysics>(this));
    subscriptions.Add(Model->OnSimplePush, Bind<&Self::Push>(this));
    subscriptions.Add(Model->OnSimpleScale, Bind<&Self::OnSimpleScale>(this));
}

void PhysicsEnemyView::ActivatePhysics() {
    // Both tweens end first, or they would go on moving the body and overwrite the scale restored
    // here.
    _scaleTween.Kill();
    _pushTween.Kill();
    _scaleTransform->SetLocalScale(_startScale);
    _collider->SetEnabled(true);
}

void PhysicsEnemyView::StartPhysicsDeactivation() {
    _collider->SetEnabled(false);
    _pushTween.Kill();
}

void PhysicsEnemyView::OnDead() {
    const AnimationSet& config = Model->EnemyConfig().EnemyDamageReceive.ScaleAnim;
    _scaleTween.Kill();
    // Brings the figure back to its normal size from whatever size a hit had left it at.
    _scaleTween = Tween::Scale(_scaleTransform, _startScale, config.Duration).SetEase(config);
    StartPhysicsDeactivation();
}

void PhysicsEnemyView::Push(Vector3 force) {
    constexpr float Duration = 0.1f;  // seconds
    const float most = Model->EnemyData()->MaxPushVelocity;
    // A limit of zero or less means no limit. The force acts as a speed: 30 against a limit of 20
    // becomes 20, which is 2 units in 0.1 seconds.
    if (most > 0 && force.Length() > most) force = force.Normalized() * most;
    const Ref<Transform> body(Owner().Transform());
    Vector3 end = body->Position() + force * Duration;
    if (_agent) end = _agent->OnGroundTowards(end);  // not into walls
    _pushTween.Kill();
    _pushTween = Tween::Move(body, end, Duration).SetEase(Ease::OutQuad);
}

void PhysicsEnemyView::OnSimpleScale(float strength) {
    const AnimationSet& config = Model->EnemyConfig().EnemyDamageReceive.ScaleAnim;
    _scaleTween.Kill();
    // A strength of 0.8 begins at 80 percent of the normal size and grows back. Starting from the
    // stored scale keeps quick hits from adding up.
    _scaleTween =
        Tween::Scale(_scaleTransform, _startScale, config.Duration).From(_startScale * strength).SetEase(config);
}

// Layer

void LayerEnemyView::OnSubscribeEvents() {
    const auto toLayer = [this](const char* name) {
        // The layer is looked up once, on subscribing, and kept in the handler.
        return Bind(this, [this, layer = Layers::ByName(name)] { Owner().SetLayer(layer); });
    };
    subscriptions.Add(Model->OnDefaultLayerSet, toLayer("AwaitEnemy"));
    subscriptions.Add(Model->OnEnemyLayerSet, toLayer("Enemy"));
    subscriptions.Add(Model->OnZoneIdle, toLayer("Enemy"));
}

}  // namespace game
