/*
 * Leads an object over the walkable ground to its destination. Follow ties the transform's
 * position to _place, a point on the surface; Search finds _route from there; Plan turns the
 * corners ahead into a velocity, and Walk moves object and place together. Straighten derives
 * _corners from _route as the place moves, and they begin at the agent itself. _outcome tells how
 * the latest search ended, while _mustSearch, _isBroken and _isDiverted ask for another one,
 * during which the old corners may still serve.
 */
#include "engine/navigation/PathAgent.h"

#include "engine/data/TypeRegistry.h"
#include "engine/log/Log.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationWorld.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/RigidBody.h"
#include "engine/time/Clock.h"

namespace engine {

using detail::Route;
using detail::SurfacePoint;
using detail::WalkableSurface;

DEFINE_REFLECTION(PathAgent, NoBase, _canMove, _canRotate, _slowWhenNotFacing, _maxSpeed, _acceleration, _rotationSpeed,
                  _endReachedDistance, _searchInterval)
REGISTER_TYPE(PathAgent);

namespace {

constexpr float Infinity = std::numeric_limits<float>::infinity();

Vector3 Flat(Vector3 v) { return {v.X, 0, v.Z}; }

float LengthOf(const std::vector<Vector3>& points) {
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i) length += Distance(points[i - 1], points[i]);
    return length;
}

}  // namespace

void PathAgent::OnEnable() {
    _navigation = Navigation::Current();
    if (_navigation) _navigation->World().Join(*this);
}

void PathAgent::OnDisable() {
    // Leaves the world it joined, which need not be that of the current navigation any more.
    if (_navigation) _navigation->World().Leave(*this);
    _navigation = nullptr;
    DropPath();
    _isPlaceKnown = false;
    _velocity = _desiredVelocity = _steered = {};
}

const WalkableSurface* PathAgent::Surface() const { return _navigation ? _navigation->World().Surface() : nullptr; }

Vector3 PathAgent::Destination() const { return _destination.value_or(Owner().Transform().Position()); }

// Only stores the value. IsOutdated notices that it differs from _searched, and AwaitsSearch then
// asks for a new path. A refused value leaves the former destination in force.
void PathAgent::SetDestination(Vector3 destination) {
    if (std::isfinite(destination.X) && std::isfinite(destination.Y) && std::isfinite(destination.Z)) {
        _destination = destination;
    } else {
        Log::Error("A destination that isn't finite was refused", Ref<Object>(this));
    }
}

void PathAgent::Teleport(Vector3 position) {
    Owner().Transform().SetPosition(position);
    DropPath();
    // Makes Follow look for the nearest ground afresh instead of moving the old place over to the
    // new position.
    _isPlaceKnown = false;
}

void PathAgent::DropPath() {
    _outcome = Outcome::None;
    _mustSearch = true;
    _isBroken = _isDiverted = false;
    _route.Polygons.clear();
    _corners.clear();
}

// The place and the route refer to polygons of the former surface, so both are given up. The
// destination stays and is searched for again.
void PathAgent::ForgetGround() {
    DropPath();
    _velocity = _desiredVelocity = {};
    _isPlaceKnown = false;
}

// What it tells

bool PathAgent::IsOutdated() const {
    // A failed search for the present destination is not outdated: its answer is known, and
    // RemainingDistance then gives infinity.
    return _destination && (_outcome == Outcome::None || _isBroken || !(_searched == *_destination));
}

bool PathAgent::PathPending() const { return _navigation && _outcome != Outcome::Found && IsOutdated(); }

float PathAgent::RemainingDistance() const {
    if (!_navigation || !_destination) return Infinity;
    const Vector3 position = Owner().Transform().Position();
    if (IsOutdated()) return Distance(position, *_destination);
    if (_outcome == Outcome::Failed) return Infinity;
    // Measured on the ground: the object itself may float a little above it.
    const Vector3 place{position.X, _place.Position.Y, position.Z};
    // Corner 0 is the agent itself, so counting starts at corner 1, or at 0 if there is no other.
    const size_t next = std::min<size_t>(1, _corners.size() - 1);
    float rest = Distance(place, _corners[next]);
    for (size_t i = next + 1; i < _corners.size(); ++i) rest += Distance(_corners[i - 1], _corners[i]);
    return rest;
}

bool PathAgent::ReachedEndOfPath() const {
    if (!_navigation || !_destination) return false;
    // While the path doesn't fit the destination, its end says nothing, so the straight distance
    // to the destination decides.
    return IsOutdated() ? ReachedDestination() : RemainingDistance() <= _endReachedDistance;
}

bool PathAgent::ReachedDestination() const {
    if (!_destination) return false;
    const Vector3 position = Owner().Transform().Position();
    const float bodyHeight = _navigation ? _navigation->World().AgentHeight() : detail::NavigationWorld::UsualHeight;
    return HorizontalDistance(position, *_destination) <= _endReachedDistance &&
           std::abs(position.Y - _destination->Y) < bodyHeight;
}

int PathAgent::RemainingPath(std::span<Vector3> points) const {
    const WalkableSurface* surface = Surface();
    if (!surface || !HasPath()) return 0;
    std::vector<Vector3> steps;
    // A broken route has lost polygons and can't be subdivided, so points are taken every metre
    // along the old corners. A length of 2.5 gives points at 0, 1 and 2, and then the end.
    if (_isBroken) {
        const float length = LengthOf(_corners);
        for (float way = 0; way < length; ++way) steps.push_back(PointAhead(way));
        steps.push_back(_corners.back());
    } else {
        surface->Subdivide(_route, _place.Position, steps);
    }
    const size_t count = std::min(points.size(), steps.size());
    std::copy_n(steps.begin(), count, points.begin());
    return static_cast<int>(count);
}

// Searching

bool PathAgent::AwaitsSearch() {
    constexpr double RetryInterval = 1;
    if (!_destination) return false;
    const double waited = Clock::Now(ClockKind::Unscaled) - _searchTime;
    // Three cases: at once when a search is forced, after _searchInterval when the path is
    // outdated or diverted, and after a second when the last search failed.
    const bool isDue = _mustSearch || ((IsOutdated() || _isDiverted) && waited >= _searchInterval) ||
                       (_outcome == Outcome::Failed && waited >= RetryInterval);
    // Keeps the frame in which the wait began, so that an agent left out for lack of time moves
    // forward in the queue. 0 means not waiting.
    if (isDue && _awaitingSince == 0) _awaitingSince = Clock::FrameCount();
    return isDue;
}

void PathAgent::Search(const WalkableSurface* surface) {
    // DropPath sets _mustSearch, so the flag can be cleared only after it. The outcome is Failed
    // from here on until a route is found, which covers the early returns.
    DropPath();
    _mustSearch = false;
    _awaitingSince = 0;
    _searchTime = Clock::Now(ClockKind::Unscaled);
    _searched = *_destination;
    _outcome = Outcome::Failed;
    if (!surface || !_place.Polygon) return;
    const std::optional<SurfacePoint> end =
        surface->NearestReachable(_place, _searched, _navigation->World().MaxSnap());
    if (!end || !surface->FindRoute(_place, *end, _route)) return;
    _outcome = Outcome::Found;
    Straighten(*surface);
}

// Called after the ground has changed. A failed search is worth repeating since a way may have
// opened. A route that is no longer intact keeps its corners, so the agent walks on until the next
// search.
void PathAgent::CheckGround(const WalkableSurface& surface) {
    if (!surface.Has(_place.Polygon)) _isPlaceKnown = false;
    if (_outcome == Outcome::Failed) _mustSearch = true;
    if (_outcome != Outcome::Found || surface.IsIntact(_route)) return;
    _isBroken = true;
    _mustSearch = true;
}

void PathAgent::Straighten(const WalkableSurface& surface) {
    if (_isBroken) {
        // Until the next path is there, the old corners must do.
        constexpr float Passed = 0.2f;
        _corners.front() = _place.Position;
        // The last corner is never dropped this way: from agent, A and end, passing A within 0.2
        // leaves agent and end.
        if (_corners.size() > 2 && HorizontalDistance(_place.Position, _corners[1]) < Passed) {
            _corners.erase(_corners.begin() + 1);
        }
        return;
    }
    surface.Straighten(_route, _place.Position, _corners);
    // After a detour the route may lead back to where it was left, so a shortcut to the corner
    // after next is tried and the corners are derived again.
    if (_isDiverted && _corners.size() > 2) {
        surface.TakeShortcut(_place, _corners[2], _route);
        surface.Straighten(_route, _place.Position, _corners);
    }
    // Who was pushed off the ground comes back to it first.
    constexpr float OffGround = 0.01f;
    if (HorizontalDistance(_position, _place.Position) > OffGround) {
        // Keeps the first corner at the object's own position, from which Plan measures its
        // direction and velocity.
        _corners.insert(_corners.begin(), {_position.X, _place.Position.Y, _position.Z});
    }
}

// Moving

void PathAgent::MovePlace(const WalkableSurface& surface, Vector3 to) {
    // Without an intact route only the place moves; otherwise the route is handed along, to be
    // kept in step with it.
    if (_outcome != Outcome::Found || _isBroken) {
        _place = surface.Move(_place, to, nullptr);
        return;
    }
    const size_t length = _route.Polygons.size();
    _place = surface.Move(_place, to, &_route);
    // It left its route, which now leads back first. Often the way on is open from here too, and the next search is
    // sure to find the best one.
    if (_route.Polygons.size() > length) _isDiverted = true;
}

float PathAgent::DistanceToPath(Vector3 position) const {
    const Vector3 point = Flat(position);
    float nearest = Infinity;
    for (size_t i = 0; i < _corners.size(); ++i) {
        const Vector3 begin = Flat(_corners[i]);
        const Vector3 way = Flat(_corners[std::min(i + 1, _corners.size() - 1)]) - begin;
        // The last corner is paired with itself, which makes its way zero; the lower bound keeps
        // the division defined, also for a path of one corner.
        const float share = Dot(point - begin, way) / std::max(way.SqrLength(), 1e-6f);
        nearest = std::min(nearest, Distance(point, Lerp(begin, begin + way, share)));
    }
    return nearest;
}

void PathAgent::Follow(const WalkableSurface& surface) {
    const Transform& transform = Owner().Transform();
    if (_isPlaceKnown && transform.Version() == _version) return;
    _version = transform.Version();
    const Vector3 position = transform.Position();
    const bool wasMoved = !(position == _position);
    // The version also changes when the object merely turns, as Plan makes it do; the place then
    // still holds.
    if (_isPlaceKnown && !wasMoved) return;
    _position = position;

    // Pushes are taken as they come; a farther way means that the object was placed somewhere else.
    constexpr float FarthestPush = 1;
    if (HasPath() && wasMoved && DistanceToPath(position) > FarthestPush) DropPath();

    if (!_isPlaceKnown) _place = {};
    if (_place.Polygon) MovePlace(surface, position);
    const float off = _place.Polygon ? Distance(_place.Position, position) : Infinity;
    constexpr float Near = 0.3f;
    if (off > Near) {
        // Off the ground, or across a wall: then the ground on this side is clearly nearer.
        const auto nearest = surface.Nearest(position, _navigation->World().MaxSnap(), Closeness::Straight);
        // An unknown place has an infinite distance, so whatever is found gets accepted. A known
        // place 1 m off is replaced only by ground nearer than 0.85 m, which prevents flipping
        // between two nearly equal points.
        if (nearest && Distance(nearest->Position, position) < off - Near / 2) {
            _place = *nearest;
            _mustSearch = true;
        }
    }
    _isPlaceKnown = true;
    if (_outcome == Outcome::Found) Straighten(surface);
}

// Distances beyond the end give the last corner. With sides of 2 and 3, a distance of 4 lies two
// thirds along the second. There must be at least one corner.
Vector3 PathAgent::PointAhead(float distance) const {
    for (size_t i = 1; i < _corners.size(); ++i) {
        const float length = Distance(_corners[i - 1], _corners[i]);
        if (length >= distance) return Lerp(_corners[i - 1], _corners[i], distance / std::max(length, 1e-6f));
        distance -= length;
    }
    return _corners.back();
}

void PathAgent::Plan(float seconds) {
    _desiredVelocity = _steered = {};
    _timeToEnd = Infinity;
    if (_isStopped || !HasPath() || _corners.size() < 2) {
        _speed = 0;
        return;
    }
    constexpr float LookAhead = 0.1f;
    const float rest = LengthOf(_corners);
    const Vector3 direction = Flat(PointAhead(std::max(LookAhead, _speed * seconds)) - _corners.front()).Normalized();

    float limit = std::max(0.f, _maxSpeed);
    if (_slowWhenNotFacing) {
        constexpr float Slowest = 0.2f;
        // Facing sideways or away still leaves a fifth of the speed, so the agent can't get stuck
        // while turning.
        limit *= Clamp(Dot(Owner().Transform().Forward(), direction), Slowest, 1.f);
    }
    // Whoever turns back has to stop first.
    _speed *= Clamp01(1 + Dot(direction, _direction));
    // Stored only now because the line above compares with the former direction: turns up to 90
    // degrees keep the speed, and a full reversal brings it to 0.
    _direction = direction;
    // The end of an old path is no place to brake for: the next one goes on from there.
    const float toStop = IsOutdated() ? std::max(rest, Distance(_place.Position, *_destination)) : rest;
    const float acceleration = std::max(0.f, _acceleration);
    // The root is the highest speed from which one can still stop within toStop: with an
    // acceleration of 8 and 1 m left, that is 4 m/s.
    _speed = std::min({_speed + acceleration * seconds, limit, std::sqrt(2 * acceleration * toStop)});
    _timeToEnd = toStop / std::max(_speed, 1e-3f);
    // Aims at the point reached after this time, so the step ends on the path even past a corner
    // and doesn't overshoot the end. The time must not be 0, which MoveAgents sees to.
    _desiredVelocity = _steered = Flat(PointAhead(_speed * seconds) - _corners.front()) / seconds;

    if (_canRotate) {
        Transform& transform = Owner().Transform();
        transform.SetRotation(RotateTowards(transform.Rotation(), LookRotation(direction), _rotationSpeed * seconds));
    }
}

// Tries the move without changing the agent's place. Without ground, the given point comes back as
// it is.
Vector3 PathAgent::OnGroundTowards(Vector3 place) const {
    const WalkableSurface* surface = Surface();
    return surface && _place.Polygon ? surface->Move(_place, place, nullptr).Position : place;
}

bool PathAgent::IsStraightWay(Vector3 to) const {
    const WalkableSurface* surface = Surface();
    return surface && _place.Polygon && surface->IsStraightWay(_place, to);
}

bool PathAgent::Walk(const WalkableSurface& surface, float seconds) {
    _velocity = {};
    const float distance = _steered.Length() * seconds;
    if (!_canMove || !_place.Polygon || distance == 0) return false;

    // Nobody leaves the ground by himself, but who was pushed off it may walk there until he is back.
    const float off = HorizontalDistance(_position, _place.Position);
    const Vector3 goal = _position + _steered * seconds;
    MovePlace(surface, goal);
    // The gap was measured before the move and is the most that may remain, so an agent on the
    // ground ends exactly on it. If it was 0.5 off and the goal lies 0.8 beyond the new place, it
    // ends 0.5 off.
    const Vector3 reached = _place.Position + MoveTowards(Vector3::Zero, Flat(goal - _place.Position), off);
    // Limits the step to the planned distance, since getting back to the ground could otherwise
    // take a larger leap.
    const Vector3 way = MoveTowards(Vector3::Zero, Flat(reached - _position), distance);
    _velocity = way / seconds;
    _position = {_position.X + way.X, _place.Position.Y, _position.Z + way.Z};

    if (_outcome == Outcome::Found) Straighten(surface);

    Transform& transform = Owner().Transform();
    transform.SetPosition(_position);
    // Remembers its own move, so that Follow doesn't take it for a push from outside.
    _version = transform.Version();
    // Gravity has no part in this way; a dynamic body would gather speed from it.
    if (const Ref<RigidBody> body = Owner().Get<RigidBody>()) body->SetVelocity(Vector3::Zero);
    return true;
}

}  // namespace engine
