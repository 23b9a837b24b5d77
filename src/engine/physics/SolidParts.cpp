/*
 * Gives each solid collider its Bullet shape and decides how it takes part: merged into a dynamic
 * body, or as a static or kinematic object of its own. TakeOver is the entry for new and changed
 * colliders; it reuses the shape if the form is the same and then calls Merge or StandAlone, which
 * first undo the other state. Merging and leaving mark the body as stale, and the simulation
 * rebuilds it afterwards. The file also keeps the list of sleeping bodies, so that a change nearby
 * can wake them.
 */
#include "engine/physics/SolidParts.h"

#include "engine/objects/Layers.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/BulletWorld.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SimulatedBody.h"

namespace engine::detail {

namespace {

bool HasSameForm(const ColliderShape& a, const ColliderShape& b) {
    // The tolerance is relative: a scale of 2 may drift by 0.00002 before the shape is made anew.
    // The place isn't compared, as it isn't part of the shape.
    const auto isSame = [](float x, float y) { return std::abs(x - y) <= 1e-5f * std::abs(x); };
    return a.Mesh == b.Mesh && a.IsSurface == b.IsSurface && isSame(a.Solid.Radius, b.Solid.Radius) &&
           isSame(a.Scale.X, b.Scale.X) && isSame(a.Scale.Y, b.Scale.Y) && isSame(a.Scale.Z, b.Scale.Z);
}

/// Rounding apart: the way of a part through its body's transform and back isn't exact.
bool IsSamePlace(const btTransform& a, const btTransform& b) {
    // The squared distance means 0.001 units. The absolute value is needed because a quaternion
    // and its negative are the same rotation.
    return (a.getOrigin() - b.getOrigin()).length2() < 1e-6f &&
           std::abs(a.getRotation().dot(b.getRotation())) > 1 - 1e-5f;
}

}  // namespace

SolidParts::SolidParts(BulletWorld& world) : _world(world) {}
SolidParts::~SolidParts() = default;

void SolidParts::TakeOver(ColliderEntry& entry) {
    const bool isSolid = entry.Source && !entry.IsTrigger && entry.InTree;
    if (!isSolid) return Drop(entry);
    if (!entry.Solid) entry.Solid = std::make_unique<SolidPart>();
    SolidPart& part = *entry.Solid;
    if (!part.Shape || !HasSameForm(part.Made, entry.Shape)) {
        RemoveAlone(part);
        LeaveBody(part);
        // A body that merged this part still points to the old shape until it is rebuilt, so the
        // shape is handed to Replaced and not freed here.
        if (part.Shape) Replaced.push_back(std::move(part.Shape));
        part.Shape = BulletWorld::MakeShape(entry.Shape);
        part.Made = entry.Shape;
    }
    entry.Body && !entry.Body->Source->IsKinematic() ? Merge(entry) : StandAlone(entry);
}

void SolidParts::Drop(ColliderEntry& entry) {
    if (!entry.Solid) return;
    RemoveAlone(*entry.Solid);
    LeaveBody(*entry.Solid);
    Replaced.push_back(std::move(entry.Solid->Shape));
    entry.Solid.reset();
}

void SolidParts::RemoveAlone(SolidPart& part) {
    if (!part.Alone) return;
    // The box is read while the object still exists; whatever rested on it has to notice that it
    // is gone.
    Wake(BulletWorld::BoxOf(*part.Alone));
    _world.Remove(*part.Alone);
    part.Alone.reset();
}

void SolidParts::LeaveBody(SolidPart& part) {
    if (!part.MergedInto) return;
    SimulatedBody& body = *part.MergedInto->Simulated;
    std::erase(body.Parts, &part);
    body.IsStale = true;
    // A body that was never built has no object yet and so nothing to wake around it.
    if (body.Object) Wake(BulletWorld::BoxOf(*body.Object));
    part.MergedInto = nullptr;
}

void SolidParts::StandAlone(ColliderEntry& entry) {
    SolidPart& part = *entry.Solid;
    LeaveBody(part);
    const bool isKinematic = entry.Body != nullptr;
    // Static and kinematic objects are filed differently in the world, so a change of kind needs a
    // new object.
    if (part.Alone && part.Alone->isKinematicObject() != isKinematic) RemoveAlone(part);

    const btTransform place = ToBullet(entry.Shape.Solid.Center, entry.Shape.Rotation);
    const uint32_t layers = uint32_t{1} << entry.Layer;
    const bool isNew = !part.Alone;
    if (isNew) {
        part.Alone =
            std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(0, nullptr, part.Shape.get()));
        if (isKinematic) part.Alone->setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT);
    }
    btRigidBody& object = *part.Alone;
    // The exchange stores the new mask and compares the old one with it. It stands first, so it
    // runs even when a later condition would already decide.
    const bool isRefiltered =
        std::exchange(part.Meets, Layers::MeetingWith(entry.Layer)) != Layers::MeetingWith(entry.Layer) ||
        object.getUserIndex() != static_cast<int>(layers) || BulletWorld::BodyOf(object) != entry.Body;
    const bool isMoved = isNew || !(object.getWorldTransform() == place);
    // Wakes what touched the old place, before the object moves. The end of the method does the
    // same for the new place.
    if (isMoved && !isNew) Wake(BulletWorld::BoxOf(object));
    BulletWorld::Mark(*part.Shape, entry);
    BulletWorld::Mark(object, entry.Body, layers, false);
    if (isMoved) {
        // Both, so that a jump isn't taken for speed.
        object.setWorldTransform(place);
        object.setInterpolationWorldTransform(place);
    }
    if (isNew) {
        _world.Add(object);
    } else if (isRefiltered) {
        _world.Refilter(object);
        Wake(entry.Box);
    }
    if (!isMoved) return;
    if (isKinematic) {
        object.activate(true);  // its box follows in the step
    } else {
        // A static object's box isn't refreshed by the step here, so queries and contacts would go
        // on using the old place.
        _world->updateSingleAabb(&object);
    }
    Wake(entry.Box);
}

void SolidParts::Merge(ColliderEntry& entry) {
    SolidPart& part = *entry.Solid;
    RemoveAlone(part);
    const Transform& transform = entry.Body->Source->Owner().Transform();
    // The collider's place as seen from the body: a body at x = 5 and a collider at 7, both
    // unturned, give 2.
    const btTransform inBody = ToBullet(transform.Position(), transform.Rotation())
                                   .inverseTimes(ToBullet(entry.Shape.Solid.Center, entry.Shape.Rotation));
    const bool isAsBefore = part.MergedInto == entry.Body && IsSamePlace(part.InBody, inBody) &&
                            part.Shape->getUserIndex() == entry.Layer && part.Meets == Layers::MeetingWith(entry.Layer);
    // Without this exit a body that merely moved would be marked stale and rebuilt, since its
    // colliders move with it.
    if (isAsBefore) return;
    LeaveBody(part);
    BulletWorld::Mark(*part.Shape, entry);
    part.Meets = Layers::MeetingWith(entry.Layer);
    part.InBody = inBody;
    part.MergedInto = entry.Body;
    entry.Body->Simulated->Parts.push_back(&part);
    entry.Body->Simulated->IsStale = true;
}

// Moves all standalone parts by the same way, so they keep their places relative to each other.
// Merged parts have no object of their own and are skipped.
void SolidParts::Push(const BodyEntry& body, Vector3 way) {
    for (const ColliderEntry* entry : body.Parts) {
        if (!entry->Solid || !entry->Solid->Alone) continue;
        btRigidBody& object = *entry->Solid->Alone;
        // Where it was stays in the interpolation's transform: the library takes the difference for its speed.
        object.getWorldTransform().getOrigin() += ToBullet(way);
        object.activate(true);
    }
}

// Stores the box as it is now; it stays valid because a sleeping body doesn't move. Forget must be
// called before the object is destroyed.
void SolidParts::Sleep(btRigidBody& object) { _asleep.push_back({&object, BulletWorld::BoxOf(object)}); }

void SolidParts::Forget(const btRigidBody& object) {
    std::erase_if(_asleep, [&](const Sleeper& sleeper) { return sleeper.Object == &object; });
}

// Two boxes count as near if on each axis the distance of their centres is at most the sum of
// their extents plus 0.05. With extents of 0.5 each, 1.04 wakes the body and 1.06 doesn't. A woken
// body leaves the list, and its own neighbours aren't woken from here.
void SolidParts::Wake(const Bounds& box) {
    constexpr float Reach = 0.05f;
    std::erase_if(_asleep, [&](const Sleeper& sleeper) {
        const Vector3 way = sleeper.Box.Center - box.Center, room = sleeper.Box.Extents + box.Extents;
        const bool isNear =
            std::abs(way.X) <= room.X + Reach && std::abs(way.Y) <= room.Y + Reach && std::abs(way.Z) <= room.Z + Reach;
        if (isNear) sleeper.Object->activate(true);
        return isNear;
    });
}

}  // namespace engine::detail
