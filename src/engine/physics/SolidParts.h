#pragma once

#include "engine/math/Bounds.h"

class btCollisionShape;
class btRigidBody;

namespace engine::detail {

class BulletWorld;
struct BodyEntry;
struct ColliderEntry;
struct SolidPart;

/// The colliders that block, as the simulation needs them: each by itself, or as a part of its dynamic body.
class SolidParts {
public:
    explicit SolidParts(BulletWorld& world);
    ~SolidParts();

    void TakeOver(ColliderEntry& entry);
    /// Moves what belongs to a kinematic body, which pushes others on its way.
    void Push(const BodyEntry& body, Vector3 way);
    /// Whom the last step left asleep. They wake when something comes or goes around them.
    void ForgetSleepers() { _asleep.clear(); }
    void Sleep(btRigidBody& object);
    void Forget(const btRigidBody& object);
    void Wake(const Bounds& box);

    /// Shapes that bodies were made of until their next rebuilding.
    std::vector<std::unique_ptr<btCollisionShape>> Replaced;

private:
    void Drop(ColliderEntry& entry);
    void StandAlone(ColliderEntry& entry);
    void Merge(ColliderEntry& entry);
    void LeaveBody(SolidPart& part);
    void RemoveAlone(SolidPart& part);

    struct Sleeper {
        btRigidBody* Object;
        Bounds Box;
    };

    BulletWorld& _world;
    std::vector<Sleeper> _asleep;
};

}  // namespace engine::detail
