#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Bounds.h"
#include "engine/objects/Component.h"

namespace engine {

class Mesh;
class RigidBody;

namespace detail {
class ColliderWorld;
class TriangleMesh;
struct ColliderEntry;
struct ColliderShape;
}  // namespace detail

/// How two colliders rub and bounce: by the product of both sides' values.
struct PhysicsMaterial {
    float Friction = 0.6f;
    float Bounciness = 0;
    REFLECT(PhysicsMaterial, Friction, Bounciness)
};

/// A shape that blocks, is found or, as a trigger, notices. It belongs to the nearest body on its object or above it,
/// and to the layer of its own object. Everything may change at any time: queries see it at once, bodies and triggers
/// in the next step. Sizes follow the object's scale.
///
/// While a collider is off, or its object inactive, nothing finds it; what it tells about its own place stays right.
class Collider : public Component {
public:
    ~Collider() override;

    bool IsTrigger() const { return _isTrigger; }
    void SetTrigger(bool isTrigger);
    const PhysicsMaterial& Material() const { return _material; }
    void SetMaterial(const PhysicsMaterial& material) { _material = material; }

    Bounds WorldBounds() const;
    /// None for a collider that stands by itself.
    Ref<RigidBody> Body() const;
    /// On the shape; a point inside comes back unchanged. A mesh that isn't convex answers with its bounds.
    Vector3 ClosestPoint(Vector3 point) const;
    Vector3 ClosestPointOnBounds(Vector3 point) const { return WorldBounds().ClosestPoint(point); }

    void OnEnable() override;
    void OnDisable() override;
    void OnLoaded() override { Changed(); }

    DECLARE_REFLECTION(Collider)

protected:
    /// As the transform has it now.
    virtual detail::ColliderShape Shape() const = 0;
    /// Size, place or kind of the shape aren't what they were.
    void Changed();

private:
    friend class detail::ColliderWorld;

    bool _isTrigger = false;
    PhysicsMaterial _material;
    detail::ColliderEntry* _entry = nullptr;  // null while nothing can find it
};

class BoxCollider final : public Collider {
public:
    Vector3 Center() const { return _center; }
    void SetCenter(Vector3 center);
    Vector3 Size() const { return _size; }
    void SetSize(Vector3 size);

    DECLARE_REFLECTION(BoxCollider, Collider)

private:
    detail::ColliderShape Shape() const override;

    Vector3 _center;
    Vector3 _size = Vector3::One;
};

class SphereCollider final : public Collider {
public:
    Vector3 Center() const { return _center; }
    void SetCenter(Vector3 center);
    float Radius() const { return _radius; }
    void SetRadius(float radius);

    DECLARE_REFLECTION(SphereCollider, Collider)

private:
    detail::ColliderShape Shape() const override;

    Vector3 _center;
    float _radius = 0.5f;
};

/// Stands upright on its object; the height includes both round ends.
class CapsuleCollider final : public Collider {
public:
    Vector3 Center() const { return _center; }
    void SetCenter(Vector3 center);
    float Radius() const { return _radius; }
    void SetRadius(float radius);
    float Height() const { return _height; }
    void SetHeight(float height);

    DECLARE_REFLECTION(CapsuleCollider, Collider)

private:
    detail::ColliderShape Shape() const override;

    Vector3 _center;
    float _radius = 0.5f;
    float _height = 2;
};

/// The triangles of a mesh. As a trigger and on a body their convex hull takes their place.
class MeshCollider final : public Collider {
public:
    bool IsConvex() const { return _isConvex; }
    void SetConvex(bool isConvex);
    const Ptr<engine::Mesh>& Mesh() const { return _mesh; }
    /// Without triangles nothing finds the collider.
    void SetMesh(Ptr<engine::Mesh> mesh);

    DECLARE_REFLECTION(MeshCollider, Collider)

private:
    detail::ColliderShape Shape() const override;

    Ptr<engine::Mesh> _mesh;
    bool _isConvex = false;
    mutable std::shared_ptr<const detail::TriangleMesh> _triangles;  // of the mesh, as last seen
};

}  // namespace engine
