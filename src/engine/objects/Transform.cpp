/*
 * Keeps a pose as local position, rotation and scale, and derives world values through the
 * parents. The public setters check a value, write it and call MarkMoved, which raises versions,
 * notifies watches and marks cached matrices stale down the tree. LocalToWorld rebuilds such a
 * matrix when it is next read. World setters first convert into the parent's coordinates and then
 * go through the local setters, so the parent must be in place before they are called.
 */
#include "engine/objects/Transform.h"

#include "engine/log/Log.h"
#include "engine/objects/SceneObject.h"

namespace engine {

DEFINE_REFLECTION(Transform, NoBase, AS(_localPosition, "Position"), AS(_localRotation, "Rotation"),
                  AS(_localScale, "Scale"))

namespace {

bool IsFinite(Vector3 v) { return std::isfinite(v.X) && std::isfinite(v.Y) && std::isfinite(v.Z); }
bool IsFinite(Quaternion q) { return IsFinite(Vector3{q.X, q.Y, q.Z}) && std::isfinite(q.W); }

template <class Value>
bool Accept(const Value& value, const Transform& transform) {
    if (IsFinite(value)) return true;
    Log::Error("A pose that isn't finite was refused", Ref<Object>(const_cast<Transform*>(&transform)));
    return false;
}

/// Scales of 0 have no inverse; the local value along such an axis stays 0.
Vector3 Divide(Vector3 a, Vector3 b) {
    return {b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z};
}

}  // namespace

Transform* Transform::ParentTransform() const {
    const SceneObject* parent = Owner().Parent().Get();
    return parent ? &parent->Transform() : nullptr;
}

void Transform::ParentChanged() {
    ++_hierarchyVersion;
    MarkMoved();
}

// Position goes through the virtual pair because a derived class may keep it in another form;
// rotation and scale are plain fields. The children are told because their cached matrices were
// built on the former transform.
void Transform::Replace(const Transform& former) {
    _localRotation = former._localRotation;
    _localScale = former._localScale;
    WriteLocalPosition(former.LocalPosition());
    Owner().ForEachChild([](SceneObject& child) { child.Transform().ParentChanged(); });
}

void Transform::MarkMoved() {
    OnMoved();
    MarkStale();
}

// Reading a matrix refreshes its ancestors first, so a fresh one has no stale ancestor, and a
// stale object can end the descent. The version and the watches come before that early return: a
// second write without a reading in between still counts for this object.
void Transform::MarkStale() {
    ++_version;
    for (PoseWatch* watch = _firstWatch; watch; watch = watch->_next) watch->OnMoved();
    if (_isStale) return;  // then everything below is too
    _isStale = true;
    Owner().ForEachChild([](SceneObject& child) { child.Transform().MarkStale(); });
}

// The link lives in the watch itself, so a watch can be in one list at a time and must be taken
// off before it dies.
void Transform::AddWatch(PoseWatch& watch) {
    watch._next = _firstWatch;
    _firstWatch = &watch;
}

void Transform::RemoveWatch(PoseWatch& watch) {
    // Walks along the links rather than the watches, so the first entry is unlinked like any
    // other. A watch that isn't in the list changes nothing.
    PoseWatch** place = &_firstWatch;
    while (*place && *place != &watch) place = &(*place)->_next;
    if (*place) *place = watch._next;
}

const Matrix4& Transform::LocalToWorld() const {
    if (_isStale) {
        const Transform* parent = ParentTransform();
        // The local matrix applies first and the parent's after it, so the order of the factors
        // matters.
        _localToWorld = parent ? parent->LocalToWorld() * LocalMatrix() : LocalMatrix();
        _isStale = false;
    }
    return _localToWorld;
}

Quaternion Transform::Rotation() const {
    const Transform* parent = ParentTransform();
    return parent ? parent->Rotation() * _localRotation : _localRotation;
}

Vector3 Transform::WorldScale() const {
    const Transform* parent = ParentTransform();
    // Multiplies axis by axis, without regard to rotations in between: 3 under a parent of 2 gives
    // 6.
    return parent ? parent->WorldScale() * _localScale : _localScale;
}

void Transform::SetLocalPosition(Vector3 position) {
    if (!Accept(position, *this)) return;
    WriteLocalPosition(position);
    MarkMoved();
}

void Transform::SetPosition(Vector3 position) {
    const Transform* parent = ParentTransform();
    // A position that isn't finite is passed on unconverted, so that SetLocalPosition refuses and
    // logs the value as it was given.
    SetLocalPosition(parent && IsFinite(position) ? parent->ToLocalPoint(position) : position);
}

void Transform::SetLocalRotation(Quaternion rotation) {
    if (!Accept(rotation, *this)) return;
    _localRotation = rotation;
    MarkMoved();
}

void Transform::SetRotation(Quaternion rotation) {
    const Transform* parent = ParentTransform();
    // World rotation is parent * local, so the parent's inverse on the left leaves the local part.
    SetLocalRotation(parent ? parent->Rotation().Inverse() * rotation : rotation);
}

void Transform::SetLocalScale(Vector3 scale) {
    if (!Accept(scale, *this)) return;
    _localScale = scale;
    MarkMoved();
}

void Transform::Rotate(Vector3 degrees, Space space) {
    const Quaternion turn = Euler(degrees);
    // A turn on the right is about the object's own axes, one on the left about those of the
    // world.
    space == Space::Self ? SetLocalRotation(_localRotation * turn) : SetRotation(turn * Rotation());
}

void Transform::LookAt(Vector3 point, Vector3 up) {
    const Vector3 direction = point - Position();
    if (direction == Vector3::Zero) return;
    SetRotation(LookRotation(direction, up));
}

WorldPose Transform::KeepPose() const { return {Position(), Rotation(), WorldScale()}; }

// Each step converts against the present parent, so the new one must already be set. A kept scale
// of 6 under a parent of 2 becomes a local 3.
void Transform::RestorePose(const WorldPose& pose) {
    SetRotation(pose.Rotation);
    const Transform* parent = ParentTransform();
    SetLocalScale(parent ? Divide(pose.Scale, parent->WorldScale()) : pose.Scale);
    SetPosition(pose.Position);
}

}  // namespace engine
