#pragma once

#include "engine/physics/Bullet.h"
#include "engine/physics/ColliderShape.h"
#include "engine/scene/LayerMask.h"

// For source files of this folder only.

namespace engine::detail {

struct BodyEntry;

/// What the simulation made of a collider that blocks.
struct SolidPart {
    ColliderShape Made;
    std::unique_ptr<btCollisionShape> Shape;
    /// A collider by itself or on a kinematic body; null for a part of a dynamic one.
    std::unique_ptr<btRigidBody> Alone;
    BodyEntry* MergedInto = nullptr;
    btTransform InBody;
    LayerMask Meets;  // by which it was decided whom it touches
};

/// A dynamic body.
struct SimulatedBody {
    std::unique_ptr<btCollisionShape> Whole;  // of several parts, or of none
    std::unique_ptr<btRigidBody> Object;
    btTransform Center = btTransform::getIdentity();  // the object's place in the body: its centre of mass
    std::vector<SolidPart*> Parts;
    std::vector<const BodyEntry*> JoinedTo;
    bool IsStale = true;  // its parts or what it is have changed
    int Depth = 0;        // in the hierarchy
};

}  // namespace engine::detail
