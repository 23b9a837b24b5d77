/*
 * Throws the pieces of a broken thing apart, then shrinks and sinks them out of sight. The
 * controller puts each piece back to the pose noted on waking, resets it and starts it with a
 * force away from the destroyer. From there the piece runs by itself: fixed steps count its flight
 * down, then two tweens take over. The controller returns the whole object to the pool after a
 * fixed time.
 */
#include "game/loot/DestructionPieces.h"

#include "engine/objects/Pool.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"

namespace game {

DEFINE_REFLECTION(VisualDestroyPice, NoBase, _rigidbody, _disappearOffsetMinMax, _disappearYOffset)
DEFINE_REFLECTION(VisualDestroyPieceController, NoBase, _pieces, _forceStrength, _yDirection, _forceRandomMinMax,
                  _angularSpeedMinMax)
REGISTER_TYPE(VisualDestroyPice);
REGISTER_TYPE(VisualDestroyPieceController);

namespace {

constexpr float ExtraGravity = 1.1f;
constexpr float LiveTime = 1.5f;
constexpr float DisappearTime = 1.5f;

float Draw(Vector2 range) { return Random::Shared().Range(range.X, range.Y); }
float Draw(float a, float b) { return Random::Shared().Range(a, b); }

}  // namespace

void VisualDestroyPice::FillUnset() {
    if (!_rigidbody) _rigidbody = Owner().Get<RigidBody>();
}
void VisualDestroyPice::OnWake() { _disappearOffset = Draw(_disappearOffsetMinMax); }

void VisualDestroyPice::ResetView() {
    // Tweens of an earlier run would otherwise go on shrinking and sinking the piece and switch it
    // off during its new flight.
    _sinking.Kill();
    _shrinking.Kill();
    _flightLeft = 0;
    _rigidbody->SetKinematic(true);
    Owner().Transform().SetLocalScale(Vector3::One);
    Owner().SetActive(true);
}

void VisualDestroyPice::StartDestroyAction(Vector3 startForce, float angularSpeed) {
    // Let go before the push, as forces don't move a kinematic body.
    _rigidbody->SetKinematic(false);
    _rigidbody->AddForce(startForce);
    // About an axis across its way, more or less.
    const Vector3 way = startForce.Normalized();
    const float x = Draw(-0.5f, 0.5f);
    const float y = Draw(-0.3f, 0.3f);
    const float z = Draw(-0.5f, 0.5f);
    // (Z, 0, -X) is level and at right angles to the way: a push along (1, 0, 0) gives (0, 0, -1),
    // which the random parts then tilt. Normalizing leaves the speed to angularSpeed alone.
    _rigidbody->SetAngularVelocity(Vector3(way.Z + x, y, z - way.X).Normalized() * angularSpeed);
    _flightLeft = _disappearOffset + LiveTime;
}

void VisualDestroyPice::OnFixedStep() {
    // Holds for pieces not yet started as well as for those already sinking.
    if (_flightLeft <= 0) return;
    _rigidbody->AddForce(Physics::Gravity() * ExtraGravity);
    _flightLeft -= static_cast<float>(Clock::StepSeconds);
    if (_flightLeft <= 0) Disappear();
}

void VisualDestroyPice::Disappear() {
    // Physics must not move the piece while the tweens do.
    _rigidbody->SetKinematic(true);
    Transform& transform = Owner().Transform();
    _shrinking = Tween::Scale(Ref<Transform>(transform), transform.LocalScale() * 0.5f, DisappearTime);
    _sinking = Tween::MoveY(Ref<Transform>(transform), transform.Position().Y - _disappearYOffset, DisappearTime);
    _sinking.OnComplete(Bind(this, [this] { Owner().SetActive(false); }));
}

void VisualDestroyPieceController::FillUnset() {
    if (_pieces.empty()) _pieces = Owner().GetAllBelow<VisualDestroyPice>();
}

void VisualDestroyPieceController::OnWake() {
    constexpr int RandomCount = 10;
    // With the default values each force lies between 140 and 168.
    for (int i = 0; i < RandomCount; ++i) _randomForce.push_back(_forceStrength * Draw(_forceRandomMinMax));
    for (const Ref<VisualDestroyPice>& piece : _pieces) {
        const Transform& transform = piece->Owner().Transform();
        // A pose shares its index with its piece, so the list of pieces must keep its order from
        // here on.
        _restPoses.push_back({transform.LocalPosition(), transform.LocalRotation()});
    }
}

float VisualDestroyPieceController::NextForce() {
    // Steps on before reading, so the first force used is the one at index 1, and index 0 follows
    // the last.
    _currentRandomForceId = (_currentRandomForceId + 1) % _randomForce.size();
    return _randomForce[_currentRandomForceId];
}

void VisualDestroyPieceController::VisualizeDestroy(Vector3 destroyer) {
    constexpr float SecondsInAll = 4;
    for (size_t i = 0; i < _pieces.size(); ++i) {
        Transform& transform = _pieces[i]->Owner().Transform();
        transform.SetLocalPosition(_restPoses[i].Position);
        transform.SetLocalRotation(_restPoses[i].Rotation);
        _pieces[i]->ResetView();
        Vector3 direction = transform.Position() - destroyer;
        // A piece within a centimetre of the destroyer has no usable direction and gets a random
        // level one. Its x is drawn in a statement of its own because C++ leaves the order of
        // evaluating arguments open.
        if (direction.SqrLength() < 0.0001f) {
            const float x = Draw(-1, 1);
            direction = Vector3(x, 0, Draw(-1, 1));
        } else {
            direction = direction.Normalized();
        }
        // At the default 0.25 a level push rises by about 14 degrees.
        direction.Y += _yDirection;
        const float force = NextForce();
        _pieces[i]->StartDestroyAction(direction.Normalized() * force, Draw(_angularSpeedMinMax));
    }
    // With the default offsets the slowest piece flies for 1 + 1.5 seconds and sinks for 1.5, just
    // the 4 seconds in all. Longer offsets or times need a later return.
    Pool::Return(Ref<Object>(Owner()), SecondsInAll);
}

}  // namespace game
