#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"

namespace engine {
class RigidBody;
struct Bounds;
}  // namespace engine

namespace engine::detail {

class BulletWorld;
class ColliderWorld;
class JointSolver;
class SolidParts;
struct BodyEntry;

/// Moves the bodies. The library has its own picture of the world, which is brought up to date at the beginning of each
/// step; transforms and components hold the truth before and after it.
class Simulation {
public:
    /// A kinematic body that was moved in the last step.
    struct Move {
        Ref<RigidBody> Body;
        Vector3 Start;
        Vector3 Goal;
    };

    explicit Simulation(ColliderWorld& colliders);
    ~Simulation();

    void Step(float seconds);
    const std::vector<Move>& Moves() const { return _moves; }
    JointSolver& Joints() { return *_joints; }

    /// The transforms of dynamic bodies show the pose of the last step, or one between the last two.
    void ShowSimulated();
    void ShowBetweenSteps(float fraction);

    /// How an angular impulse changes the body's angular velocity, and the torque behind an angular acceleration.
    Vector3 TurnFrom(RigidBody& body, Vector3 impulse);
    Vector3 TorqueFor(RigidBody& body, Vector3 acceleration);

private:
    void TakeOver();
    void TakeOver(BodyEntry& body);
    /// Of bodies that were switched off.
    void LetGo();
    void Drop(BodyEntry& body);
    void Build(BodyEntry& body);
    void Place(BodyEntry& body);
    void Push(BodyEntry& body, float seconds);
    void BeginMoves();
    void EndMoves();
    void ReadBack(BodyEntry& body);
    /// Before anything is shown, since a pose that is shown moves the objects below it.
    void TakeOverPoses();
    void Show(float fraction);
    void SortParentsFirst();

    ColliderWorld& _colliders;
    std::unique_ptr<BulletWorld> _world;
    std::unique_ptr<SolidParts> _parts;
    std::unique_ptr<JointSolver> _joints;
    std::vector<BodyEntry*> _dynamic;  // parents first
    bool _isOrderStale = false;        // some have joined since
    std::vector<Move> _moves;
    bool _isShownBetweenSteps = false;
};

}  // namespace engine::detail
