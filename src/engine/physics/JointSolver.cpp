/*
 * Holds bodies together with Bullet's six-axis spring constraints, the three shifts locked and the
 * three turns limited. Joints that have joined wait in _joints; once something has marked the
 * solver stale, TakeOver() compares each with its bodies as they are now and ties, reties or cuts
 * it. _tied lists those that have a constraint, and both Follow() and Project() work on that list
 * alone. Follow() hands the poses of non-dynamic ends to the constraints, and Project() corrects
 * simulated poses that lie beyond the joint's tolerance.
 */
#include "engine/physics/JointSolver.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/BulletWorld.h"
#include "engine/physics/CharacterJoint.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SimulatedBody.h"

namespace engine::detail {

// Own and Other are filled just before the constraint is made and emptied by Cut(), so they point
// to bodies only while the joint is tied.
struct JointSolver::Joint {
    /// One of the two bodies, and where the joint sits on it, in metres.
    struct End {
        BodyEntry* Body = nullptr;
        RigidBody* Source = nullptr;  // null: the world
        Vector3 Anchor;
        Quaternion Frame;

        bool IsDynamic() const { return Body && Body->Simulated && Body->Simulated->Object; }
        // Kinematic bodies and the world share Bullet's one fixed body, which never moves. Their
        // pose must therefore be in the constraint's frame.
        btRigidBody& Object() const {
            return IsDynamic() ? *Body->Simulated->Object : btTypedConstraint::getFixedBody();
        }
        // A dynamic end is counted from the origin of its Bullet object, hence the inverse of
        // Center. For the fixed body the result is simply the pose in the world.
        btTransform InObject() const {
            const btTransform inBody = ToBullet(Anchor, Frame);
            if (IsDynamic()) return Body->Simulated->Center.inverse() * inBody;
            return Source ? ToBullet(Source->Position(), Source->Rotation()) * inBody : inBody;
        }
        Vector3 WorldAnchor() const { return Source ? Source->Position() + Source->Rotation() * Anchor : Anchor; }
        Quaternion WorldFrame() const { return Source ? Source->Rotation() * Frame : Frame; }
    };

    // Not owned: the component has to leave before it goes.
    CharacterJoint* Source;
    End Own, Other;
    // Refers to both Bullet bodies, so it has to go before either of them does.
    std::unique_ptr<btGeneric6DofSpring2Constraint> Constraint;  // null while there is nothing to hold
};

JointSolver::JointSolver(BulletWorld& world) : _world(world) {}
JointSolver::~JointSolver() {
    for (const auto& joint : _joints) {
        Cut(*joint);
        joint->Source->_isJoined = false;
    }
}

void JointSolver::Join(CharacterJoint& joint) {
    _joints.push_back(std::make_unique<Joint>(&joint));
    _isStale = true;
}

// The joint must have joined before. It is cut first, because _tied and the Bullet world hold
// plain pointers to what the erase frees.
void JointSolver::Leave(CharacterJoint& joint) {
    const auto place = std::ranges::find(_joints, &joint, &Joint::Source);
    Cut(**place);
    _joints.erase(place);
}

void JointSolver::Release(const BodyEntry& body) {
    // Backwards, because Cut() takes the entry out of _tied and moves up only those behind it,
    // which have been looked at already.
    for (size_t i = _tied.size(); i-- > 0;) {
        if (_tied[i]->Own.Body == &body || _tied[i]->Other.Body == &body) Cut(*_tied[i]);
    }
    _isStale = true;
}

void JointSolver::TakeOver() {
    if (!std::exchange(_isStale, false)) return;
    for (const auto& joint : _joints) TakeOver(*joint);
    // Project() walks the list in this order, so a parent is put back before the bodies that hang
    // on it.
    std::ranges::stable_sort(
        _tied, {}, [](const Joint* joint) { return joint->Own.IsDynamic() ? joint->Own.Body->Simulated->Depth : 0; });
}

void JointSolver::TakeOver(Joint& joint) {
    CharacterJoint& source = *joint.Source;
    RigidBody* own = source.Owner().Get<RigidBody>().Get();
    RigidBody* other = source._connectedBody.Get();
    BodyEntry* ownBody = own ? own->_entry : nullptr;
    BodyEntry* otherBody = other ? other->_entry : nullptr;
    // A connected body that is set but has no entry leaves the joint loose; only a joint with none
    // set is tied to the world.
    const bool isWhole = ownBody && (otherBody || !source._connectedBody.IsSet());
    const bool isNeeded = isWhole && (ownBody->Simulated || (otherBody && otherBody->Simulated));
    const bool isAsTied = joint.Own.Body == ownBody && joint.Other.Body == otherBody && !source._isChanged;
    if (joint.Constraint && isNeeded && isAsTied) return;
    Cut(joint);
    if (!isNeeded) return;

    source._isChanged = false;
    const auto place = [](RigidBody* body, Vector3 anchor, const Quaternion& frame) {
        if (!body) return Joint::End{nullptr, nullptr, anchor, frame};
        const Transform& transform = body->Owner().Transform();
        // The way keeps the scale, and undoing the rotation alone turns it into metres along the
        // body's axes: at a scale of 2 the anchor (0, 0.5, 0) becomes (0, 1, 0). A later change of
        // scale counts only when the joint is tied anew.
        const Vector3 way = transform.ToWorldPoint(anchor) - transform.Position();
        return Joint::End{body->_entry, body, transform.Rotation().Inverse() * way, frame};
    };
    joint.Own = place(own, source._anchor, source.Frame());
    joint.Other = place(other, source._restAnchor, source._restFrame);
    Tie(joint);
}

void JointSolver::Tie(Joint& joint) {
    const CharacterJoint& source = *joint.Source;
    // Other is Bullet's body A and Own its body B; Follow() relies on this order.
    joint.Constraint = std::make_unique<btGeneric6DofSpring2Constraint>(joint.Other.Object(), joint.Own.Object(),
                                                                        joint.Other.InObject(), joint.Own.InObject());
    for (int axis = 0; axis < 3; ++axis) joint.Constraint->setLimit(axis, 0, 0);
    // Limits in degrees. A twist from -20 to 70 reaches the library as -70 to 20. Bullet takes a
    // low limit above the high one as no limit at all, so crossed limits are closed up: 30 to 10
    // becomes 30 to 30, which locks the axis.
    const auto limit = [&](int axis, float low, float high) {
        if (high - low >= 360) return joint.Constraint->setLimit(axis, 1, -1);  // turns freely
        // The library counts its angles the other way round.
        joint.Constraint->setLimitReversed(axis, btRadians(low), btRadians(std::max(low, high)));
    };
    limit(3, source._lowTwistLimit, source._highTwistLimit);
    // A swing limit of 180 or more spans 360 degrees and so frees its axis.
    limit(4, -source._swingLimit1, source._swingLimit1);
    limit(5, -source._swingLimit2, source._swingLimit2);
    _world->addConstraint(joint.Constraint.get());
    _tied.push_back(&joint);

    for (const auto& [one, other] : {std::pair(&joint.Own, &joint.Other), std::pair(&joint.Other, &joint.Own)}) {
        if (!one->IsDynamic() || !other->Body) continue;
        // Noted before Refilter(), so that the partner is already listed when the body's
        // collisions are sorted out again.
        one->Body->Simulated->JoinedTo.push_back(other->Body);
        if (one->Object().isInWorld()) _world.Refilter(one->Object());
    }
}

// Does nothing to a joint that isn't tied. Both body entries must still exist, as their JoinedTo
// lists are cleaned here.
void JointSolver::Cut(Joint& joint) {
    if (!joint.Constraint) return;
    _world->removeConstraint(joint.Constraint.get());
    joint.Constraint.reset();
    std::erase(_tied, &joint);
    for (const auto& [one, other] : {std::pair(&joint.Own, &joint.Other), std::pair(&joint.Other, &joint.Own)}) {
        if (!one->IsDynamic()) continue;
        std::erase(one->Body->Simulated->JoinedTo, other->Body);
        if (one->Object().isInWorld()) _world.Refilter(one->Object());
    }
    // Last, since the loop above still needs both ends.
    joint.Own = joint.Other = {};
}

void JointSolver::Follow() {
    for (const Joint* joint : _tied) {
        // The fixed body stays put, so a kinematic end moves only by a new frame. Frames in
        // dynamic bodies stay as they were tied.
        if (!joint->Other.IsDynamic()) joint->Constraint->getFrameOffsetA() = joint->Other.InObject();
        if (!joint->Own.IsDynamic()) joint->Constraint->getFrameOffsetB() = joint->Own.InObject();
    }
}

void JointSolver::Project() {
    constexpr float Rounding = 1e-3f;  // without it bodies at their limit would never rest
    for (const Joint* joint : _tied) {
        const CharacterJoint& source = *joint->Source;
        if (!source._enableProjection) continue;
        // The lower body gives way; a kinematic one can't.
        const bool isOwnMoved = joint->Own.IsDynamic();
        const Joint::End &moved = isOwnMoved ? joint->Own : joint->Other,
                         &held = isOwnMoved ? joint->Other : joint->Own;
        RigidBody& body = *moved.Source;

        const Quaternion frame = moved.WorldFrame(), goal = held.WorldFrame();
        if (Angle(frame, goal) > source._projectionAngle + Rounding) {
            // Turns from the goal back towards the present frame by the allowed angle and no
            // farther: a body 50 degrees off with 30 allowed is turned by 20.
            const Quaternion back = RotateTowards(goal, frame, source._projectionAngle) * frame.Inverse();
            body._simulated.Rotation = (back * body._simulated.Rotation).Normalized();
            body._isPlaced = true;
        }
        // Comes after the turn, because turning a body about its position also swings its anchor.
        const Vector3 gap = held.WorldAnchor() - moved.WorldAnchor();
        if (const float distance = gap.Length(); distance > source._projectionDistance + Rounding) {
            // Leaves just the allowed distance: with a gap of 0.5 and 0.1 allowed the factor is
            // 0.8, and the body moves by 0.4.
            body._simulated.Position += gap * (1 - source._projectionDistance / distance);
            body._isPlaced = true;
        }
    }
}

}  // namespace engine::detail
