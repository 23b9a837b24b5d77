#pragma once

#include "engine/data/Reflect.h"
#include "engine/navigation/Route.h"
#include "engine/objects/Component.h"

namespace engine {

class Navigation;

namespace detail {
class WalkableSurface;
}

/// Walks its object to a place that others may keep changing. Position and facing are the object's own: whoever moves
/// or turns the object meanwhile is right, and the agent goes on from there.
///
/// It searches by itself when the destination has moved. Everything it tells refers to the newest destination from the
/// call on that sets it:
///
///                         no destination   path old or awaited       path there                   none found
///   RemainingDistance     infinity         straight to destination   along the path               infinity
///   ReachedEndOfPath      false            as ReachedDestination     rest <= EndReachedDistance   false
///
/// The path ends at the reachable point nearest to the destination. There is none when that lies farther away than the
/// graph's MaxSnap.
class PathAgent final : public Component {
public:
    /// The own position as long as none was set.
    Vector3 Destination() const;
    void SetDestination(Vector3 destination);
    /// Searches in the coming navigation phase, whatever the interval says.
    void SearchPath() { _mustSearch = true; }
    /// Keeps the destination, and searches from the new place.
    void Teleport(Vector3 position);

    /// While it is off, the position isn't written at all.
    bool CanMove() const { return _canMove; }
    void SetCanMove(bool canMove) { _canMove = canMove; }
    /// Stands and keeps its path up to date. Those who avoid it may still push it aside.
    bool IsStopped() const { return _isStopped; }
    void SetStopped(bool isStopped) { _isStopped = isStopped; }
    /// While it is off, other code turns the object.
    bool CanRotate() const { return _canRotate; }
    void SetCanRotate(bool canRotate) { _canRotate = canRotate; }
    bool SlowWhenNotFacing() const { return _slowWhenNotFacing; }
    void SetSlowWhenNotFacing(bool slow) { _slowWhenNotFacing = slow; }
    /// Holds at once.
    float MaxSpeed() const { return _maxSpeed; }
    void SetMaxSpeed(float speed) { _maxSpeed = speed; }
    float Acceleration() const { return _acceleration; }
    void SetAcceleration(float acceleration) { _acceleration = acceleration; }
    /// Degrees a second.
    float RotationSpeed() const { return _rotationSpeed; }
    void SetRotationSpeed(float speed) { _rotationSpeed = speed; }
    float EndReachedDistance() const { return _endReachedDistance; }
    void SetEndReachedDistance(float distance) { _endReachedDistance = distance; }
    /// At least so many seconds lie between two searches for a destination that moves.
    float SearchInterval() const { return _searchInterval; }
    void SetSearchInterval(float seconds) { _searchInterval = seconds; }

    /// Along the ground; never above MaxSpeed.
    Vector3 Velocity() const { return _isStopped ? Vector3::Zero : _velocity; }
    /// What its path alone asks for, before it steers round others.
    Vector3 DesiredVelocity() const { return _isStopped ? Vector3::Zero : _desiredVelocity; }

    /// Also an older one, on which it walks until the next is found.
    bool HasPath() const { return _navigation && _outcome == Outcome::Found; }
    /// There is no path yet, and the answer is still to come.
    bool PathPending() const;
    /// It has a path, but not to where the destination is now.
    bool IsPathStale() const { return HasPath() && IsOutdated(); }
    float RemainingDistance() const;
    bool ReachedEndOfPath() const;
    /// Within EndReachedDistance of the destination itself, seen from above, and on its floor.
    bool ReachedDestination() const;
    /// How far somebody who is moved that way stays on the walkable ground: he slides along its edge. Without ground,
    /// or beside it, the place itself.
    Vector3 OnGroundTowards(Vector3 place) const;
    /// Fills in points from here to the end that are at most 1 m apart, and says how many.
    int RemainingPath(std::span<Vector3> points) const;

    void OnEnable() override;
    void OnDisable() override;

    // Its parts of the navigation phase.

    /// There is other ground, or none.
    void ForgetGround();
    /// Parts of the ground were replaced.
    void CheckGround(const detail::WalkableSurface& surface);
    /// Finds its place on the ground after somebody moved the object.
    void Follow(const detail::WalkableSurface& surface);
    /// Notes since which frame: that tells whose turn it is.
    bool AwaitsSearch();
    int AwaitingSince() const { return _awaitingSince; }
    /// Without ground there is no path.
    void Search(const detail::WalkableSurface* surface);
    /// Works out where its path leads; then others may steer it; then it walks, or says that it stands.
    void Plan(float seconds);
    void Steer(Vector3 velocity) { _steered = velocity; }
    bool IsStraightWay(Vector3 to) const;
    bool Walk(const detail::WalkableSurface& surface, float seconds);
    /// Seconds until it stands at the end of its path; infinity for one that stands.
    float TimeToEnd() const { return _timeToEnd; }
    /// With what others steered it to.
    Vector3 WalkedVelocity() const { return _velocity; }

    DECLARE_REFLECTION(PathAgent)

private:
    /// Of the latest search.
    enum class Outcome : uint8_t { None, Found, Failed };

    const detail::WalkableSurface* Surface() const;
    bool IsOutdated() const;
    void DropPath();
    void Straighten(const detail::WalkableSurface& surface);
    void MovePlace(const detail::WalkableSurface& surface, Vector3 to);
    float DistanceToPath(Vector3 position) const;
    /// The point so far ahead on the path.
    Vector3 PointAhead(float distance) const;

    bool _canMove = true;
    bool _isStopped = false;
    bool _canRotate = true;
    bool _slowWhenNotFacing = false;
    float _maxSpeed = 3.5f;
    float _acceleration = 20;
    float _rotationSpeed = 360;
    float _endReachedDistance = 0.2f;
    float _searchInterval = 0.25f;

    Ref<Navigation> _navigation;  // while it takes part
    std::optional<Vector3> _destination;

    Outcome _outcome = Outcome::None;
    bool _mustSearch = false;
    bool _isBroken = false;    // the ground under the path was replaced
    bool _isDiverted = false;  // it has left the path, and walks back to it
    int _awaitingSince = 0;
    double _searchTime = -1e9;
    Vector3 _searched;  // destination of the latest search
    detail::Route _route;
    std::vector<Vector3> _corners;  // of the route, from the own place on

    bool _isPlaceKnown = false;
    detail::SurfacePoint _place;  // no polygon: not on the ground
    Vector3 _position;            // of the object, when the place was found
    uint32_t _version = 0;        // of the transform, likewise
    float _speed = 0;
    float _timeToEnd = 0;
    Vector3 _direction;
    Vector3 _desiredVelocity;
    Vector3 _steered;
    Vector3 _velocity;
};

}  // namespace engine
