/*
 * Makes Bullet follow the engine's layers, materials and joints. Both Mark methods store what the
 * callbacks read back later, so objects and shapes must be marked before they can meet. The filter
 * first sorts out pairs of whole bodies, MayTouch then pairs of their parts, and OnContact sets
 * friction and bounce for the points that remain.
 */
#include "engine/physics/BulletWorld.h"

#include "engine/objects/Layers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/SimulatedBody.h"

#include <BulletCollision/CollisionDispatch/btCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>

namespace engine::detail {

namespace {

/// For parts of bodies, which may lie on other layers than their neighbours.
bool MayTouch(const btCollisionShape* a, const btCollisionShape* b) {
    // A shape's user index is a single layer number, whereas an object's is a mask of layers.
    return Layers::Meet(a->getUserIndex(), b->getUserIndex());
}

const PhysicsMaterial& MaterialOf(const btCollisionObjectWrapper& side) {
    const btCollisionShape* shape = side.getCollisionShape();
    // Bullet makes a passing triangle shape for each triangle it tests, and that one carries no
    // mark of ours. The entry hangs on the object's own shape.
    if (shape->getShapeType() == TRIANGLE_SHAPE_PROXYTYPE) shape = side.getCollisionObject()->getCollisionShape();
    return static_cast<const ColliderEntry*>(shape->getUserPointer())->Source->Material();
}

// Bullet calls this only if one of the two objects has the flag CF_CUSTOM_MATERIAL_CALLBACK.
bool OnContact(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int, const btCollisionObjectWrapper* b,
               int partOfB, int indexInB) {
    const PhysicsMaterial &ofA = MaterialOf(*a), &ofB = MaterialOf(*b);
    // Friction 0.5 against 0.4 gives 0.2, and a zero on either side wins.
    point.m_combinedFriction = ofA.Friction * ofB.Friction;
    point.m_combinedRestitution = ofA.Bounciness * ofB.Bounciness;
    // Corrects normals at the seams between triangles. The sides are swapped because the function
    // wants the triangle first; it leaves the point alone if b isn't one.
    btAdjustInternalEdgeContacts(point, b, a, partOfB, indexInB);
    return true;
}

}  // namespace

struct BulletWorld::Filter final : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
        const auto& one = *static_cast<btCollisionObject*>(a->m_clientObject);
        const auto& other = *static_cast<btCollisionObject*>(b->m_clientObject);
        // Two bodies that are both not dynamic are never paired.
        const bool isAnyDynamic = one.getUserIndex2() != 0 || other.getUserIndex2() != 0;
        return isAnyDynamic && DoLayersMeet(one.getUserIndex(), other.getUserIndex()) &&
               !AreJoined(BodyOf(one), BodyOf(other));
    }

    static bool DoLayersMeet(int ofOne, int ofOther) {
        for (int layer = 0; layer < Layers::Count; ++layer) {
            // With ofOne = 5, layers 0 and 2 are tried. One meeting layer lets the whole pair
            // through, since MayTouch still refuses single parts.
            if ((ofOne >> layer & 1) && (Layers::MeetingWith(layer).Bits & static_cast<uint32_t>(ofOther))) return true;
        }
        return false;
    }
    static bool AreJoined(const BodyEntry* a, const BodyEntry* b) {
        const auto isIn = [](const BodyEntry* body, const BodyEntry* other) {
            // The joint may be noted on one body only, so AreJoined asks both ways.
            return body->Simulated && std::ranges::count(body->Simulated->JoinedTo, other) > 0;
        };
        return a && b && (isIn(a, b) || isIn(b, a));
    }
};

BulletWorld::BulletWorld() : _filter(std::make_unique<Filter>()) {
    // These four are globals of the library and hold for every world in the process.
    gCompoundChildShapePairCallback = &MayTouch;
    gCompoundCompoundChildShapePairCallback = &MayTouch;
    gContactAddedCallback = &OnContact;
    gDbvtMargin = 0.3f;  // room to move before the library looks for new neighbours
    _broadphase.getOverlappingPairCache()->setOverlapFilterCallback(_filter.get());
    _world = std::make_unique<btDiscreteDynamicsWorld>(&_dispatcher, &_broadphase, &_solver, &_configuration);
    // Each step renews the boxes of active objects only; one that is moved while inactive keeps
    // its old box until somebody updates it.
    _world->setForceUpdateAllAabbs(false);
}

BulletWorld::~BulletWorld() = default;

void BulletWorld::Mark(btRigidBody& object, BodyEntry* body, uint32_t layers, bool isDynamic) {
    object.setUserPointer(body);
    object.setUserIndex(static_cast<int>(layers));
    object.setUserIndex2(isDynamic ? 1 : 0);
}

void BulletWorld::Mark(btCollisionShape& shape, ColliderEntry& entry) {
    shape.setUserPointer(&entry);
    shape.setUserIndex(entry.Layer);
}

std::unique_ptr<btCollisionShape> BulletWorld::MakeShape(const ColliderShape& shape) {
    const ConvexShape& solid = shape.Solid;
    if (shape.IsSurface) {
        // Only points to the mesh's tree, so the mesh must outlive the shape and have at least one
        // triangle.
        return std::make_unique<btScaledBvhTriangleMeshShape>(shape.Mesh->InTree().Shape.get(), ToBullet(shape.Scale));
    }
    if (shape.Mesh) {
        auto hull = std::make_unique<btConvexHullShape>(&solid.Points[0].X, static_cast<int>(solid.Points.size()),
                                                        static_cast<int>(sizeof(Vector3)));
        hull->setLocalScaling(ToBullet(shape.Scale));
        hull->setMargin(0.005f);  // it lies around the hull
        return hull;
    }
    // What is left is told apart by its numbers: no radius is a box with Scale as half its size,
    // no Scale.Y a sphere, the rest a capsule.
    if (solid.Radius == 0) return std::make_unique<btBoxShape>(ToBullet(shape.Scale));
    if (shape.Scale.Y == 0) return std::make_unique<btSphereShape>(solid.Radius);
    // Bullet wants the distance between the centres of the caps: radius 0.3 and Scale.Y 0.5 give
    // 1.0, and 1.6 from tip to tip.
    return std::make_unique<btCapsuleShape>(solid.Radius, 2 * shape.Scale.Y);
}

Bounds BulletWorld::BoxOf(const btRigidBody& object) {
    // Null while the object is in no world, which yields the default Bounds.
    const btBroadphaseProxy* proxy = object.getBroadphaseHandle();
    return proxy ? Bounds::Between(FromBullet(proxy->m_aabbMin), FromBullet(proxy->m_aabbMax)) : Bounds{};
}

}  // namespace engine::detail
