#pragma once

#include "engine/math/Bounds.h"

#include <memory>
#include <vector>

class btCollisionShape;

namespace engine::detail {

class BulletWorld;
class ColliderWorld;
struct BodyEntry;
struct ColliderEntry;
struct SolidPart;

/// The colliders that block, as the simulation needs them: each by itself, or as a part of its dynamic body.
class SolidParts {
public:
    SolidParts(BulletWorld& world, ColliderWorld& colliders);
    ~SolidParts();

    void TakeOver(ColliderEntry& entry);
    /// Moves what belongs to a kinematic body, which pushes others on its way.
    void Push(const BodyEntry& body, Vector3 way);
    /// Bodies that rest on something that goes or comes.
    void Wake(Bounds box);

    /// Whether the last step left any body asleep.
    bool IsAnyAsleep = false;
    /// Shapes that bodies were made of until their next rebuilding.
    std::vector<std::unique_ptr<btCollisionShape>> Replaced;

private:
    void Drop(ColliderEntry& entry);
    void StandAlone(ColliderEntry& entry);
    void Merge(ColliderEntry& entry);
    void LeaveBody(SolidPart& part);
    void RemoveAlone(SolidPart& part);

    BulletWorld& _world;
    ColliderWorld& _colliders;
};

}  // namespace engine::detail
