#pragma once

#include "engine/math/Bounds.h"
#include "engine/physics/Bullet.h"

namespace engine::detail {

struct BodyEntry;
struct ColliderEntry;
struct ColliderShape;

/// The library's world under our rules: layers decide who touches, two colliders rub and bounce by the product of their
/// materials, and joined bodies pass through each other. For source files of this folder only.
class BulletWorld {
public:
    BulletWorld();
    ~BulletWorld();

    void Add(btRigidBody& object) { _world->addRigidBody(&object); }
    void Remove(btRigidBody& object) { _world->removeRigidBody(&object); }
    /// Looks anew whom the object may touch.
    void Refilter(btRigidBody& object) { _world->refreshBroadphaseProxy(&object); }
    btDiscreteDynamicsWorld& operator*() const { return *_world; }
    btDiscreteDynamicsWorld* operator->() const { return _world.get(); }

    /// What the rules above are read from.
    static void Mark(btRigidBody& object, BodyEntry* body, uint32_t layers, bool isDynamic);
    static BodyEntry* BodyOf(const btCollisionObject& object) {
        return static_cast<BodyEntry*>(object.getUserPointer());
    }
    static std::unique_ptr<btCollisionShape> MakeShape(const ColliderShape& shape);
    static void Mark(btCollisionShape& shape, ColliderEntry& entry);

    static Bounds BoxOf(const btRigidBody& object);

private:
    struct Filter;

    btDefaultCollisionConfiguration _configuration;
    btCollisionDispatcher _dispatcher{&_configuration};
    btDbvtBroadphase _broadphase;
    btSequentialImpulseConstraintSolver _solver;
    std::unique_ptr<Filter> _filter;
    std::unique_ptr<btDiscreteDynamicsWorld> _world;
};

}  // namespace engine::detail
