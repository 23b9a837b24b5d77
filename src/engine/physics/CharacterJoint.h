#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace engine {

class RigidBody;

namespace detail {
class JointSolver;
}

/// Hangs the body on its object to another one, or to the place where it woke, as a bone hangs in its socket: the
/// anchor holds, and the turns away from the pose in which the joint woke are limited. Joined bodies don't collide.
/// Both follow their transforms while they are kinematic; the joint works once one of them is dynamic.
class CharacterJoint final : public Component {
public:
    ~CharacterJoint() override;

    Ref<RigidBody> ConnectedBody() const { return _connectedBody; }
    /// The pose of this moment becomes the one that turns are counted from.
    void SetConnectedBody(const Ref<RigidBody>& body);

    // Places and directions on the own object. The twist turns about the axis, the first swing about the swing axis,
    // the second about what is perpendicular to both.
    Vector3 Anchor() const { return _anchor; }
    void SetAnchor(Vector3 anchor);
    Vector3 Axis() const { return _axis; }
    void SetAxis(Vector3 axis);
    Vector3 SwingAxis() const { return _swingAxis; }
    void SetSwingAxis(Vector3 axis);

    /// Degrees. A swing goes as far to both sides.
    float LowTwistLimit() const { return _lowTwistLimit; }
    float HighTwistLimit() const { return _highTwistLimit; }
    void SetTwistLimits(float low, float high);
    float SwingLimit1() const { return _swingLimit1; }
    float SwingLimit2() const { return _swingLimit2; }
    void SetSwingLimits(float first, float second);

    /// Whether bodies that were torn apart farther than these are put back to them after each step.
    bool EnablesProjection() const { return _enableProjection; }
    void SetEnableProjection(bool enable) { _enableProjection = enable; }
    float ProjectionDistance() const { return _projectionDistance; }
    void SetProjectionDistance(float metres) { _projectionDistance = metres; }
    float ProjectionAngle() const { return _projectionAngle; }
    void SetProjectionAngle(float degrees) { _projectionAngle = degrees; }
    /// A hint.
    bool EnablesPreprocessing() const { return _enablePreprocessing; }
    void SetEnablePreprocessing(bool enable) { _enablePreprocessing = enable; }

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLoaded() override { Changed(); }

    DECLARE_REFLECTION(CharacterJoint)

private:
    friend class detail::JointSolver;

    /// Turns the joint's axes into those of its object.
    Quaternion Frame() const;
    void KeepRest();
    void Changed();

    Ref<RigidBody> _connectedBody;
    Vector3 _anchor;
    Vector3 _axis = Vector3::Right;
    Vector3 _swingAxis = Vector3::Up;
    float _lowTwistLimit = -20;
    float _highTwistLimit = 70;
    float _swingLimit1 = 40;
    float _swingLimit2 = 40;
    bool _enableProjection = false;
    float _projectionDistance = 0.1f;
    float _projectionAngle = 180;
    bool _enablePreprocessing = true;

    // Where the joint was on the connected object, or in the world, when it woke.
    Vector3 _restAnchor;
    Quaternion _restFrame;
    bool _isChanged = true;
    bool _isJoined = false;
};

}  // namespace engine
