/*
 * Turns each collider's fields and transform into a shape, and ties the collider to the world that
 * finds it. Enabling joins the current physics and keeps the entry received; disabling gives it
 * back. The setters here store a value and call Changed, which only marks the entry, so the shape
 * is worked out later, when the world takes over what changed. WorldBounds and ClosestPoint work
 * out the shape anew and need no entry, which is why they also answer while the collider is off.
 */
#include "engine/physics/Collider.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Mesh.h"
#include "engine/log/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/ColliderShape.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/TriangleMesh.h"

namespace engine {

// The entry isn't reflected, since OnEnable obtains it; nor are a mesh collider's triangles, which
// Shape derives from the mesh.
DEFINE_REFLECTION(Collider, NoBase, _isTrigger, _material)
DEFINE_REFLECTION(BoxCollider, Collider, _center, _size)
DEFINE_REFLECTION(SphereCollider, Collider, _center, _radius)
DEFINE_REFLECTION(CapsuleCollider, Collider, _center, _radius, _height)
DEFINE_REFLECTION(MeshCollider, Collider, _mesh, _isConvex)

REGISTER_TYPE(BoxCollider);
REGISTER_TYPE(SphereCollider);
REGISTER_TYPE(CapsuleCollider);
REGISTER_TYPE(MeshCollider);

using detail::ColliderShape;

// The derived part is gone by now, so nothing on this path may ask for Shape.
Collider::~Collider() { OnDisable(); }

void Collider::OnEnable() {
    if (Physics* physics = Physics::Current(); physics && !_entry) _entry = &physics->Colliders().Join(*this);
}

void Collider::OnDisable() {
    // Leave sets _entry back to null, so a second call, such as the destructor's after a normal
    // disable, does nothing.
    if (_entry) _entry->World.Leave(*_entry);
}

void Collider::Changed() {
    if (_entry) _entry->OnMoved();
}

void Collider::SetTrigger(bool isTrigger) {
    _isTrigger = isTrigger;
    Changed();
}

Bounds Collider::WorldBounds() const { return Shape().Solid.WorldBounds(); }

Ref<RigidBody> Collider::Body() const { return detail::ColliderWorld::BodyAbove(Owner()); }

Vector3 Collider::ClosestPoint(Vector3 point) const {
    const ColliderShape shape = Shape();
    if (shape.IsSurface) return shape.Solid.WorldBounds().ClosestPoint(point);
    return detail::ClosestPoint(shape.Solid, point);
}

namespace {

/// Sets the field unless the value is broken, which changes nothing but the log.
template <class Value>
bool Write(Value& field, Value value, const Collider& collider) {
    // A vector passes only if all its parts do: {1, NaN, 2} is refused as a whole and the old
    // value stays.
    const auto isFinite = [](auto number) {
        if constexpr (std::is_same_v<Value, Vector3>) {
            return std::isfinite(number.X) && std::isfinite(number.Y) && std::isfinite(number.Z);
        } else {
            return std::isfinite(number);
        }
    };
    if (isFinite(value)) {
        field = value;
        return true;
    }
    Log::Error("A collider's size or centre that isn't finite was refused",
               Ref<Object>(const_cast<Collider*>(&collider)));
    return false;
}

// Compares magnitudes, so a mirrored scale of -3 beats 2 and gives 3.
float LargestOf(float a, float b) { return std::max(std::abs(a), std::abs(b)); }

}  // namespace

void BoxCollider::SetCenter(Vector3 center) {
    if (Write(_center, center, *this)) Changed();
}
void BoxCollider::SetSize(Vector3 size) {
    if (Write(_size, size, *this)) Changed();
}
ColliderShape BoxCollider::Shape() const {
    const Transform& transform = Owner().Transform();
    return ColliderShape::Around(transform.ToWorldPoint(_center), transform.Rotation(),
                                 _size * transform.WorldScale() / 2, 0);
}

void SphereCollider::SetCenter(Vector3 center) {
    if (Write(_center, center, *this)) Changed();
}
void SphereCollider::SetRadius(float radius) {
    if (Write(_radius, radius, *this)) Changed();
}
ColliderShape SphereCollider::Shape() const {
    const Transform& transform = Owner().Transform();
    const Vector3 scale = transform.WorldScale();
    // The core is a point and the radius makes the ball. It can't become an ellipsoid, so the
    // largest scale counts: radius 0.5 under a scale of (1, -3, 2) gives 1.5.
    return ColliderShape::Around(transform.ToWorldPoint(_center), transform.Rotation(), {},
                                 _radius * LargestOf(LargestOf(scale.X, scale.Y), scale.Z));
}

void CapsuleCollider::SetCenter(Vector3 center) {
    if (Write(_center, center, *this)) Changed();
}
void CapsuleCollider::SetRadius(float radius) {
    if (Write(_radius, radius, *this)) Changed();
}
void CapsuleCollider::SetHeight(float height) {
    if (Write(_height, height, *this)) Changed();
}
ColliderShape CapsuleCollider::Shape() const {
    const Transform& transform = Owner().Transform();
    const Vector3 scale = transform.WorldScale();
    const float radius = std::abs(_radius) * LargestOf(scale.X, scale.Z);
    // What is left of half the height once a round end is taken off: height 2 and radius 0.5 leave
    // 0.5. A height below the diameter leaves 0, which is a ball.
    const float halfLine = std::max(0.f, std::abs(_height * scale.Y) / 2 - radius);
    return ColliderShape::Around(transform.ToWorldPoint(_center), transform.Rotation(), {0, halfLine, 0}, radius);
}

void MeshCollider::SetConvex(bool isConvex) {
    _isConvex = isConvex;
    Changed();
}
void MeshCollider::SetMesh(Ptr<engine::Mesh> mesh) {
    _mesh = std::move(mesh);
    Changed();
}
ColliderShape MeshCollider::Shape() const {
    const Transform& transform = Owner().Transform();
    _triangles = detail::TriangleMesh::Of(_mesh.Get());
    // The choice depends on the body above at this moment. The world notes a collider again when
    // its body comes or goes, so the shape follows.
    return ColliderShape::Of(_triangles, _isConvex || IsTrigger() || Body(), transform.Position(), transform.Rotation(),
                             transform.WorldScale());
}

}  // namespace engine
