/*
 * Steers walkers round each other on the ground plane. SteerAll first records each agent that has
 * an active path agent as a Member, then goes through those that can move: it finds whom they may
 * meet, describes these as neighbours and passes the velocity from SteerRound to the path agent.
 * Positions, velocities and wishes come from that record, so steering one member doesn't change
 * what the next one sees of it. The recorded velocity is the one last stored by TakeVelocity or
 * SetVelocity.
 */
#include "engine/navigation/AvoidanceAgent.h"

#include "engine/data/TypeRegistry.h"
#include "engine/navigation/Avoidance.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationWorld.h"
#include "engine/navigation/PathAgent.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

using detail::Neighbour;
using detail::Walker;

DEFINE_REFLECTION(AvoidanceAgent, NoBase, _radius, _priority, _isLocked)
REGISTER_TYPE(AvoidanceAgent);

void AvoidanceAgent::OnEnable() {
    if (Navigation* navigation = Navigation::Current()) navigation->World().Join(*this);
}

void AvoidanceAgent::OnDisable() {
    if (Navigation* navigation = Navigation::Current()) navigation->World().Leave(*this);
    _velocity = {};
    _isAvoiding = false;
}

PathAgent* AvoidanceAgent::Agent() const {
    // Looked up again while there is none or the old one is doomed, so a path agent added later is
    // found too.
    if (!_agent || _agent->IsDoomed()) _agent = Owner().Get<PathAgent>();
    return _agent && _agent->IsActiveAndEnabled() ? _agent.Get() : nullptr;
}

bool AvoidanceAgent::HasAgent() const { return IsActiveAndEnabled() && Agent(); }

void AvoidanceAgent::TakeVelocity() {
    // Without an active path agent the last velocity stays.
    if (const PathAgent* agent = Agent()) _velocity = agent->WalkedVelocity();
}

namespace {

struct Member {
    AvoidanceAgent* Self;
    PathAgent* Agent;
    Walker Body;
    Vector2 Wish;
    float Height;
    float MaxSpeed;
    float Foresight;
    bool IsMoved;  // by avoiding others
};

// Points into the list of members, which must not grow while meetings are in use.
struct Meeting {
    const Member* Other;
    float SqrDistance;
};

/// Those who are near enough to matter, the nearest first.
void FindMeetings(const Member& member, std::span<const Member> members, float bodyHeight,
                  std::vector<Meeting>& meetings) {
    meetings.clear();
    for (const Member& other : members) {
        // Members are told apart by address. A height difference of a body or more means that one
        // passes above the other.
        if (&other == &member || std::abs(other.Height - member.Height) >= bodyHeight) continue;
        // Both radii and the way the two can cover towards each other in the time looked ahead:
        // radii of 0.5, speeds of 3 and 2 and 1.2 seconds give 1 + 5 * 1.2 = 7.
        const float reach = member.Body.Radius + other.Body.Radius +
                            (member.MaxSpeed + other.Body.Velocity.Length()) * member.Foresight;
        const float distance = (other.Body.Position - member.Body.Position).SqrLength();
        if (distance < reach * reach) meetings.push_back({&other, distance});
    }
    // Members stand in the order in which they were enabled, which settles ties.
    std::ranges::stable_sort(meetings, {}, &Meeting::SqrDistance);
    // Sorted first, so the farthest are dropped; the caller's array has room for no more.
    if (meetings.size() > detail::MostNeighbours) meetings.resize(detail::MostNeighbours);
}

/// Beside one who stands against a wall, the way round may be on the farther side.
float OpenSide(const Member& member, const Member& other) {
    const Vector2 way = other.Body.Position - member.Body.Position;
    // The spot beside the other where the two would just touch. With radii of 0.5 and the other at
    // (0, 4) from here, the spots are (-1, 4) and (1, 4).
    const Vector2 aside = Vector2{-way.Y, way.X}.Normalized() * (member.Body.Radius + other.Body.Radius);
    const auto isOpen = [&](Vector2 point) { return member.Agent->IsStraightWay({point.X, other.Height, point.Y}); };
    const bool isLeftOpen = isOpen(other.Body.Position + aside);
    // Both sides open and both blocked count alike: no side is preferred.
    return isLeftOpen == isOpen(other.Body.Position - aside) ? 0.f : isLeftOpen ? 1.f : -1.f;
}

Neighbour AsNeighbour(const Member& other, const Member& member) {
    const float both = member.Self->Priority() + other.Self->Priority();
    // The member's share grows with the other's priority: 0.25 against 0.75 leaves it 0.75 of the
    // dodging. Two zeros would divide by zero, so they share equally.
    Neighbour neighbour{.Body = other.Body, .Share = both > 0 ? other.Self->Priority() / both : 0.5f, .OpenSide = 0};
    // One who isn't steered does nothing to avoid anybody, so the member does it all.
    if (!other.IsMoved) {
        neighbour.Share = 1;
        neighbour.OpenSide = OpenSide(member, other);
    }
    // Whoever stands makes room also for one who can't get on because of that.
    const bool isStanding = member.Wish.SqrLength() < 0.01f;
    // The squares compare a wish with twice the speed. One who wishes 3 but walks 1 (9 > 4) is
    // taken to come at 1.5, which makes the standing member step aside.
    if (isStanding && other.Wish.SqrLength() > 4 * other.Body.Velocity.SqrLength()) {
        neighbour.Body.Velocity = other.Wish / 2;
    }
    // Two on the very same spot need different directions.
    if (other.Body.Position == member.Body.Position) neighbour.Body.Position.X += &other < &member ? 0.001f : -0.001f;
    return neighbour;
}

}  // namespace

void AvoidanceAgent::SteerAll(std::span<AvoidanceAgent* const> agents, float bodyHeight) {
    constexpr float Foresight = 1.2f;  // seconds
    std::vector<Member> members;
    members.reserve(agents.size());
    for (AvoidanceAgent* self : agents) {
        // Cleared before any skip, so that nobody keeps the answer of an earlier pass.
        self->_isAvoiding = false;
        PathAgent* agent = self->Agent();
        if (!agent) continue;
        const Vector3 position = self->Owner().Transform().Position();
        const Vector3 wish = agent->DesiredVelocity();
        const float speed = std::max(0.f, agent->MaxSpeed());
        // World x and z become X and Y of the plane. Looking ahead stops at the end of the path,
        // so those beyond it matter less. Members that aren't moved are listed too, as obstacles
        // for the others.
        members.push_back({.Self = self,
                           .Agent = agent,
                           .Body = {.Position = {position.X, position.Z},
                                    .Velocity = {self->_velocity.X, self->_velocity.Z},
                                    .Radius = std::max(0.f, self->_radius)},
                           .Wish = {wish.X, wish.Z},
                           .Height = position.Y,
                           .MaxSpeed = speed,
                           .Foresight = std::min(Foresight, agent->TimeToEnd()),
                           .IsMoved = !self->_isLocked && agent->CanMove() && speed > 0});
    }

    std::vector<Meeting> meetings;
    std::array<Neighbour, detail::MostNeighbours> neighbours;
    for (const Member& member : members) {
        if (!member.IsMoved) continue;
        FindMeetings(member, members, bodyHeight, meetings);
        if (meetings.empty()) continue;
        std::ranges::transform(meetings, neighbours.begin(),
                               [&](const Meeting& meeting) { return AsNeighbour(*meeting.Other, member); });
        // The array is reused, so entries past the number of meetings belong to earlier members
        // and are cut off.
        const Vector2 steered = detail::SteerRound(member.Body, member.Wish, member.MaxSpeed, member.Foresight,
                                                   std::span(neighbours).first(meetings.size()));
        constexpr float Unnoticed = 0.05f;
        member.Self->_isAvoiding = Distance(steered, member.Wish) > Unnoticed;
        member.Agent->Steer({steered.X, 0, steered.Y});
    }
}

}  // namespace engine
