#pragma once

#include "engine/math/Quaternion.h"

namespace engine {
class CharacterJoint;
}

namespace engine::detail {

class BulletWorld;
struct BodyEntry;

/// The joints of which at least one side is dynamic.
class JointSolver {
public:
    explicit JointSolver(BulletWorld& world);
    ~JointSolver();

    void Join(CharacterJoint& joint);
    void Leave(CharacterJoint& joint);
    /// A joint, or the bodies that it could hold, have changed.
    void MarkStale() { _isStale = true; }
    /// Cuts the body loose before it goes.
    void Release(const BodyEntry& body);

    void TakeOver();
    /// Lets the ends that hang on kinematic bodies follow them.
    void Follow();
    /// Puts back what was torn apart too far.
    void Project();

private:
    struct Joint;
    void TakeOver(Joint& joint);
    void Tie(Joint& joint);
    void Cut(Joint& joint);

    BulletWorld& _world;
    std::vector<std::unique_ptr<Joint>> _joints;
    std::vector<Joint*> _tied;  // parents first
    bool _isStale = false;
};

}  // namespace engine::detail
