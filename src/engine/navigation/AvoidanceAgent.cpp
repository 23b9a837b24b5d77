#include "engine/navigation/AvoidanceAgent.h"

#include "engine/data/TypeRegistry.h"
#include "engine/navigation/Avoidance.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationWorld.h"
#include "engine/navigation/PathAgent.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

#include <algorithm>
#include <cmath>

namespace engine {

using detail::Walker;

DEFINE_REFLECTION(AvoidanceAgent, NoBase, AS(_radius, "Radius"), AS(_priority, "Priority"), AS(_isLocked, "IsLocked"))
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
    if (!_agent || _agent->IsDoomed()) _agent = Owner().Get<PathAgent>();
    return _agent && _agent->IsActiveAndEnabled() ? _agent.Get() : nullptr;
}

bool AvoidanceAgent::HasAgent() const { return IsActiveAndEnabled() && Agent(); }

void AvoidanceAgent::TakeVelocity() {
    if (const PathAgent* agent = Agent()) _velocity = agent->WalkedVelocity();
}

namespace {

constexpr float Foresight = 1.2f;  // seconds

struct Member {
    AvoidanceAgent* Self;
    PathAgent* Agent;
    Walker Body;
    float Height;
    bool IsMoved;  // by avoiding others
};

struct Meeting {
    const Member* Other;
    float SqrDistance;
};

/// Those who are near enough to matter, the nearest first.
void FindNeighbours(const Member& member, std::span<const Member> members, float bodyHeight,
                    std::vector<Meeting>& meetings) {
    meetings.clear();
    for (const Member& other : members) {
        if (&other == &member || std::abs(other.Height - member.Height) >= bodyHeight) continue;
        const float reach = member.Body.Radius + other.Body.Radius +
                            (member.Body.MaxSpeed + other.Body.Velocity.Length()) * member.Body.Foresight;
        const float distance = (other.Body.Position - member.Body.Position).SqrLength();
        if (distance < reach * reach) meetings.push_back({&other, distance});
    }
    // Members stand in the order in which they were enabled, which settles ties.
    std::ranges::stable_sort(meetings, {}, &Meeting::SqrDistance);
    if (meetings.size() > detail::MostNeighbours) meetings.resize(detail::MostNeighbours);
}

/// Beside one who stands against a wall, the way round may be on the farther side.
float OpenSide(const Member& member, const Member& other) {
    const Vector2 way = other.Body.Position - member.Body.Position;
    const Vector2 aside = Vector2{-way.Y, way.X}.Normalized() * (member.Body.Radius + other.Body.Radius);
    const auto isOpen = [&](Vector2 point) { return member.Agent->IsStraightWay({point.X, other.Height, point.Y}); };
    const bool isLeftOpen = isOpen(other.Body.Position + aside);
    return isLeftOpen == isOpen(other.Body.Position - aside) ? 0 : isLeftOpen ? 1 : -1;
}

}  // namespace

void AvoidanceAgent::SteerAll(std::span<AvoidanceAgent* const> agents, float bodyHeight) {
    static std::vector<Member> members;
    static std::vector<Meeting> meetings;
    members.clear();
    for (AvoidanceAgent* self : agents) {
        PathAgent* agent = self->Agent();
        if (!agent) continue;
        const Vector3 position = self->Owner().Transform().Position();
        const float speed = std::max(0.f, agent->MaxSpeed());
        members.push_back({.Self = self,
                           .Agent = agent,
                           .Body = {.Position = {position.X, position.Z},
                                    .Velocity = {self->_velocity.X, self->_velocity.Z},
                                    .Radius = std::max(0.f, self->_radius),
                                    .MaxSpeed = speed,
                                    .Foresight = std::min(Foresight, agent->TimeToEnd())},
                           .Height = position.Y,
                           .IsMoved = !self->_isLocked && agent->CanMove() && speed > 0});
    }
    for (const Member& member : members) {
        member.Self->_isAvoiding = false;
        if (!member.IsMoved) continue;
        FindNeighbours(member, members, bodyHeight, meetings);
        if (meetings.empty()) continue;

        Walker neighbours[detail::MostNeighbours];
        for (size_t i = 0; i < meetings.size(); ++i) {
            const Member& other = *meetings[i].Other;
            const float both = member.Self->_priority + other.Self->_priority;
            neighbours[i] = other.Body;
            // Whoever stands also makes room for one who can't get on because of that.
            const Vector3 intent = other.Agent->DesiredVelocity();
            if (member.Agent->DesiredVelocity().SqrLength() < 0.01f &&
                intent.SqrLength() > 4 * other.Body.Velocity.SqrLength())
                neighbours[i].Velocity = Vector2{intent.X, intent.Z} / 2;
            neighbours[i].Share = !other.IsMoved ? 1 : both > 0 ? other.Self->_priority / both : 0.5f;
            if (!other.IsMoved) neighbours[i].OpenSide = OpenSide(member, other);
            // Two on the very same spot need different directions.
            if (meetings[i].SqrDistance < 1e-8f) neighbours[i].Position.X += &other < &member ? 0.001f : -0.001f;
        }
        const Vector3 desired = member.Agent->DesiredVelocity();
        const Vector2 wish{desired.X, desired.Z};
        const Vector2 steered = detail::SteerRound(member.Body, wish, {neighbours, meetings.size()});
        constexpr float Unnoticed = 0.05f;
        member.Self->_isAvoiding = Distance(steered, wish) > Unnoticed;
        member.Agent->Steer({steered.X, 0, steered.Y});
    }
}

}  // namespace engine
