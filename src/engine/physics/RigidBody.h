#pragma once

#include "engine/data/Enum.h"
#include "engine/data/Reflect.h"
#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace engine {

namespace detail {
class ColliderWorld;
class JointSolver;
class Simulation;
class TriggerReports;
struct BodyEntry;
}  // namespace detail

/// Force and Acceleration act for the one coming step, Impulse and VelocityChange at once. Force and Impulse are
/// divided by the mass.
enum class ForceMode { Force, Acceleration, Impulse, VelocityChange };

/// Extrapolate shows the same as Interpolate.
enum class BodyInterpolation { None, Interpolate, Extrapolate };
REFLECT_ENUM(BodyInterpolation, None, Interpolate, Extrapolate)

/// Continuous keeps fast bodies from passing thin ones.
enum class CollisionDetection { Discrete, Continuous, ContinuousDynamic };
REFLECT_ENUM(CollisionDetection, Discrete, Continuous, ContinuousDynamic)

/// Axes of the world; they can be combined with |.
enum class Axes {
    None = 0,
    MoveX = 1,
    MoveY = 2,
    MoveZ = 4,
    Move = 7,
    TurnX = 8,
    TurnY = 16,
    TurnZ = 32,
    Turn = 56,
    All = 63
};
REFLECT_ENUM(Axes, None, MoveX, MoveY, MoveZ, Move, TurnX, TurnY, TurnZ, Turn, All)
constexpr Axes operator|(Axes a, Axes b) { return static_cast<Axes>(static_cast<int>(a) | static_cast<int>(b)); }
constexpr bool Has(Axes axes, Axes axis) { return (static_cast<int>(axes) & static_cast<int>(axis)) != 0; }

/// Makes the colliders on its object and below one body. A dynamic body falls and is pushed; each step writes its pose
/// to the transform, and a written transform places it without touching its velocity. A kinematic body follows its
/// transform.
class RigidBody final : public Component {
public:
    ~RigidBody() override;

    bool IsKinematic() const { return _isKinematic; }
    /// A body that becomes dynamic starts from rest.
    void SetKinematic(bool isKinematic);
    bool UsesGravity() const { return _usesGravity; }
    void SetUseGravity(bool useGravity);
    float Mass() const { return _mass; }
    void SetMass(float kilograms);
    Axes Frozen() const { return _frozen; }
    void SetFrozen(Axes axes);
    BodyInterpolation Interpolation() const { return _interpolation; }
    void SetInterpolation(BodyInterpolation interpolation) { _interpolation = interpolation; }
    CollisionDetection Detection() const { return _detection; }
    void SetDetection(CollisionDetection detection);
    /// Hints for how exactly contacts and joints are solved; a negative number is refused.
    int PositionIterations() const { return _positionIterations; }
    void SetPositionIterations(int count);
    int VelocityIterations() const { return _velocityIterations; }
    void SetVelocityIterations(int count);

    /// Zero for a kinematic body, and setting it does nothing there. Angular velocities are radians a second.
    Vector3 Velocity() const { return _velocity; }
    void SetVelocity(Vector3 velocity);
    Vector3 AngularVelocity() const { return _angularVelocity; }
    void SetAngularVelocity(Vector3 velocity);

    /// The simulated pose, also while an interpolated one is shown. Setting works at once and leaves the other part
    /// alone.
    Vector3 Position();
    void SetPosition(Vector3 position);
    Quaternion Rotation();
    void SetRotation(const Quaternion& rotation);
    /// The same as a part of a turn: between two steps an interpolated body shows the way to it.
    void MoveRotation(const Quaternion& rotation);
    /// A kinematic body is there at the end of the next step and reports all that its triggers touch on the way.
    /// Placing the body before that calls it off. A dynamic body is placed at once.
    void MovePosition(Vector3 goal);

    void AddForce(Vector3 force, ForceMode mode = ForceMode::Force);
    void AddTorque(Vector3 torque, ForceMode mode = ForceMode::Force);
    /// Full strength at the centre, evenly down to nothing at the radius; 0: everywhere the same. Pushes away from a
    /// point that lies `upwards` below the centre.
    void AddExplosionForce(float force, Vector3 center, float radius, float upwards = 0,
                           ForceMode mode = ForceMode::Force);

    void OnEnable() override;
    void OnDisable() override;
    void OnLoaded() override { _isChanged = true; }

    DECLARE_REFLECTION(RigidBody)

private:
    friend class detail::ColliderWorld;
    friend class detail::JointSolver;
    friend class detail::Simulation;
    friend class detail::TriggerReports;

    struct Pose {
        Vector3 Position;
        Quaternion Rotation;
    };

    bool Accepts(Vector3 value) const;
    /// A transform that code has written places the body; what it left alone stays as simulated.
    void TakeOverPose();
    void Show(const Pose& pose);

    bool _isKinematic = false;
    bool _usesGravity = true;
    float _mass = 1;
    Axes _frozen = Axes::None;
    BodyInterpolation _interpolation = BodyInterpolation::None;
    CollisionDetection _detection = CollisionDetection::Discrete;
    int _positionIterations = 6;
    int _velocityIterations = 1;

    Vector3 _velocity;
    Vector3 _angularVelocity;
    Vector3 _force;  // for the coming step
    Vector3 _torque;
    Pose _simulated;
    Pose _before;                           // a step earlier
    Pose _shown;                            // as the transform gives it back
    std::optional<Quaternion> _turnedFrom;  // since the last step
    uint32_t _seenVersion = 0;
    std::optional<Vector3> _goal;
    Vector3 _goalSetAt;

    bool _isChanged = true;  // since the last simulation: what the body is
    bool _isPushed = false;  // how it moves
    bool _isPlaced = false;  // where it is
    detail::BodyEntry* _entry = nullptr;
};

}  // namespace engine
