/*
 * Runs the physics step and answers what a ray or a sphere meets. A query gathers candidates from
 * the collider world, tests each against its exact shape and puts the hits into one shared list,
 * from which Nearest() brings the closest to the front for the caller. Each query overwrites that
 * list, so its results must be copied out before the next one. A step takes over changed
 * colliders, simulates, and then reports triggers from the moves just made.
 */
#include "engine/physics/Physics.h"

#include "engine/log/Log.h"
#include "engine/objects/Layers.h"
#include "engine/objects/SceneObject.h"
#include "engine/physics/CharacterJoint.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/JointSolver.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Simulation.h"
#include "engine/physics/TriggerReports.h"
#include "engine/time/Clock.h"

namespace engine {

struct Physics::Found {
    Collider* Target;
    int32_t Id;
    float Distance;

    // The id settles equal distances, as the partial sort keeps no order among equals: of two hits
    // at 3.0 with ids 12 and 7, 7 comes first.
    friend bool operator<(const Found& a, const Found& b) {
        return a.Distance != b.Distance ? a.Distance < b.Distance : a.Id < b.Id;
    }
};

struct Physics::State {
    // Stays the first member: the other two are built on it, and members are destroyed in reverse
    // order.
    detail::ColliderWorld Colliders;
    detail::Simulation Simulation{Colliders};
    detail::TriggerReports Triggers{Colliders};
    std::vector<Found> Found;  // by the query that runs
    bool IsStepping = false;
};

namespace {

Physics* current = nullptr;

/// What was switched on before there was anybody to join.
template <class T>
void JoinAll() {
    for (const Ref<T>& member : FindAll<T>()) {
        if (member->IsActiveAndEnabled()) member->OnEnable();
    }
}

}  // namespace

Physics::Physics() : _state(std::make_unique<State>()) {
    // Set before the joins, so that Current() already answers while OnEnable() runs. Bodies join
    // first and joints last, when the bodies they tie have had their turn.
    current = this;
    JoinAll<RigidBody>();
    JoinAll<Collider>();
    JoinAll<CharacterJoint>();
}

Physics::~Physics() {
    _state->Colliders.Clear();
    // A newer Physics may have taken the place already; it then stays current.
    if (current == this) current = nullptr;
}

Physics* Physics::Current() { return current; }
detail::ColliderWorld& Physics::Colliders() { return _state->Colliders; }
detail::Simulation& Physics::Simulation() { return _state->Simulation; }
detail::JointSolver& Physics::Joints() { return _state->Simulation.Joints(); }

bool Physics::LayersCollide(int a, int b) const { return Layers::Meet(a, b); }
void Physics::SetLayersCollide(int a, int b, bool collide) { Layers::SetMeet(a, b, collide); }

void Physics::Step() {
    // The inner call returns without clearing the flag, because the outer step is still running.
    if (std::exchange(_state->IsStepping, true)) {
        Log::Error("A physics step can't run inside another one");
        return;
    }
    _state->Colliders.TakeOverAll();
    _state->Simulation.Step(static_cast<float>(Clock::StepSeconds));
    // Needs the moves of this very step, so it can't come before the simulation.
    _state->Triggers.Report(_state->Simulation.Moves());
    _state->IsStepping = false;
}

void Physics::BeginStep() { _state->Simulation.ShowSimulated(); }
void Physics::ShowBetweenSteps(float fraction) { _state->Simulation.ShowBetweenSteps(fraction); }

namespace {

// No scene is larger, and floats can't tell places apart much farther away.
constexpr float Farthest = 1e6f;

bool IsWanted(const detail::ColliderEntry& entry, LayerMask layers, Triggers triggers) {
    return entry.IsPresent() && layers.Has(entry.Source->Owner().Layer()) &&
           (triggers == Triggers::Include || !entry.IsTrigger);
}

bool IsFinite(Vector3 v) { return std::isfinite(v.X) && std::isfinite(v.Y) && std::isfinite(v.Z); }

/// Also of lengths whose squares floats can't hold; zero for a vector without direction.
Vector3 DirectionOf(Vector3 v) {
    // Dividing by the largest part first keeps the squares in range: (3e30, 0, 4e30) becomes
    // (0.75, 0, 1) and then (0.6, 0, 0.8). Squared directly, it would overflow to infinity.
    const float largest = std::max({std::abs(v.X), std::abs(v.Y), std::abs(v.Z)});
    return largest > 1 ? (v / largest).Normalized() : v.Normalized();
}

}  // namespace

void Physics::FindAlong(Vector3 origin, Vector3 direction, float length, LayerMask layers, Triggers triggers) {
    // Cleared before any early return, so that a refused query doesn't hand out the hits of the
    // last one.
    _state->Found.clear();
    direction = IsFinite(direction) ? DirectionOf(direction) : Vector3::Zero;
    // Written as a negation so that a length that is NaN is refused too. A direction that isn't
    // finite has become zero above and ends here as well.
    if (!(length > 0) || direction == Vector3::Zero || !IsFinite(origin)) return;
    // An infinite length is allowed and cut to Farthest.
    length = std::min(length, Farthest);
    for (const detail::ColliderEntry* entry : _state->Colliders.Along(origin, direction, length)) {
        if (!IsWanted(*entry, layers, triggers)) continue;
        // Needs the direction at length 1, which it has by now; the distance then comes out in
        // world units.
        if (const std::optional<float> distance = detail::Raycast(entry->Shape, origin, direction, length)) {
            _state->Found.push_back({entry->Source, entry->Source->InstanceId(), *distance});
        }
    }
}

void Physics::FindAround(Vector3 center, float radius, LayerMask layers, Triggers triggers) {
    _state->Found.clear();
    // Refuses NaN along with negative radii. Zero passes and finds what touches the point itself.
    if (!(radius >= 0) || !IsFinite(center)) return;
    const detail::ConvexShape sphere{.Center = center, .Axes = {}, .Radius = std::min(radius, Farthest), .Points = {}};
    for (const detail::ColliderEntry* entry : _state->Colliders.In(sphere.WorldBounds())) {
        if (!IsWanted(*entry, layers, triggers) || !detail::Touch(sphere, entry->Shape)) continue;
        // Touch() decides on the exact shape, but the order goes by the bounds: colliders whose
        // box holds the centre all get 0 and are sorted by id.
        const float distance = Distance(center, entry->Box.ClosestPoint(center));
        _state->Found.push_back({entry->Source, entry->Source->InstanceId(), distance});
    }
}

// Sorts only as many as are asked for: with ten found and room for three, the three nearest stand
// in order and the rest in none. The span looks into the shared list and is good only until the
// next query.
std::span<const Physics::Found> Physics::Nearest(size_t count) {
    std::vector<Found>& found = _state->Found;
    count = std::min(count, found.size());
    std::partial_sort(found.begin(), found.begin() + static_cast<ptrdiff_t>(count), found.end());
    return std::span(found).first(count);
}

std::optional<RayHit> Physics::Raycast(Vector3 origin, Vector3 direction, float length, LayerMask layers,
                                       Triggers triggers) {
    RayHit hit;
    // A buffer of one makes RaycastAll() keep just the nearest hit; its count of 0 or 1 serves as
    // the condition.
    return RaycastAll(origin, direction, length, layers, {&hit, 1}, triggers) ? std::optional(hit) : std::nullopt;
}

int Physics::RaycastAll(Vector3 origin, Vector3 direction, float length, LayerMask layers, std::span<RayHit> hits,
                        Triggers triggers) {
    FindAlong(origin, direction, length, layers, triggers);
    // FindAlong() normalised only its own copy. The distances are measured along the unit vector,
    // so the hit point must be too.
    const Vector3 unit = DirectionOf(direction);
    int count = 0;
    // Nearest() returns no more than the buffer holds, so count stays within it.
    for (const Found& found : Nearest(hits.size())) {
        hits[count++] = {Ref<Collider>(found.Target), origin + unit * found.Distance, found.Distance};
    }
    return count;
}

int Physics::OverlapSphere(Vector3 center, float radius, LayerMask layers, std::span<Ref<Collider>> found,
                           Triggers triggers) {
    FindAround(center, radius, layers, triggers);
    int count = 0;
    for (const Found& entry : Nearest(found.size())) found[count++] = Ref<Collider>(entry.Target);
    return count;
}

void Physics::OverlapSphere(Vector3 center, float radius, LayerMask layers, std::vector<Ref<Collider>>& found,
                            Triggers triggers) {
    FindAround(center, radius, layers, triggers);
    // Clearing keeps the vector's capacity, so a list used again grows only when more is found
    // than ever before.
    found.clear();
    for (const Found& entry : Nearest(_state->Found.size())) found.emplace_back(entry.Target);
}

}  // namespace engine
