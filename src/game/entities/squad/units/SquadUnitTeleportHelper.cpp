/*
 * Moves a unit that fell behind to a later point of its path while the player can't see it. Ticks
 * count down to a look every two seconds, for units that are called and alive. TryTeleport first
 * uses the path the agent already follows; if that gives no place, it asks the navigation for a
 * new one and finishes in the callback.
 */
#include "game/entities/squad/units/SquadUnitTeleportHelper.h"

#include "engine/navigation/Navigation.h"
#include "engine/navigation/PathAgent.h"
#include "game/config/GameConfig.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"

#include <ranges>

namespace game {

namespace {

constexpr float Interval = 2;  // seconds

float ShortestDistance() { return GameConfig::Instance->SquadsConfig->General.MinTeleportApproachFromPoint; }

}  // namespace

// The random first wait spreads the looks of units that are created together over different ticks.
SquadUnitTeleportHelper::SquadUnitTeleportHelper(IMessagingService& messagingService,
                                                 SquadUnitCharacterController& unit)
    : _unit(&unit), _timeToLook(Random::Shared().Range(0.f, Interval)) {
    _subscriptions.Hear<TickData>(messagingService, Bind<&SquadUnitTeleportHelper::OnTick>(this));
}

void SquadUnitTeleportHelper::OnTick(const TickData& tick) {
    if ((_timeToLook -= tick.Delta) > 0) return;
    _timeToLook = Interval;
    if (_unit->IsUserCalled() && !_unit->IsDead()) TryTeleport();
}

// Viewport coordinates run from 0 to 1 across the screen, so with the margin 1.05 still counts as
// seen and 1.2 doesn't. Both the feet and a point 1.8 above them must be hidden. Without a camera
// nothing counts as hidden, which stops teleports.
bool SquadUnitTeleportHelper::IsOffscreen(Vector3 position) {
    constexpr float Margin = 0.1f;
    constexpr float Height = 1.8f;
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return false;
    const auto isOutside = [](float place) { return place < -Margin || place > 1 + Margin; };
    const auto isHidden = [&](Vector3 point) {
        const Vector3 seen = camera->WorldToViewport(point);
        return seen.Z < 0 || isOutside(seen.X) || isOutside(seen.Y);
    };
    return isHidden(position) && isHidden(position + Vector3::Up * Height);
}

void SquadUnitTeleportHelper::TryTeleport() {
    const Navigation* navigation = Navigation::Current();
    const Ref<Transform> point = _unit->GetCurrentTarget();
    const Vector3 position = _unit->GetPosition();
    if (!navigation || !navigation->IsActive() || !point || ShortestDistance() <= 0) return;
    if (Distance(position, point->Position()) <= ShortestDistance() || !IsOffscreen(position)) return;

    const PathAgent& agent = *_unit->PathAgent();
    // The agent's own path serves only while it still ends near the current target, which may have
    // moved since.
    if (agent.HasPath() && !agent.IsPathStale() &&
        Distance(agent.Destination(), point->Position()) <= ShortestDistance()) {
        std::array<Vector3, 64> rest;
        const int count = agent.RemainingPath(rest);
        if (GoTo(std::span(rest).first(static_cast<size_t>(count)), point->Position())) return;
    }
    // One request at a time; the callback opens the way for the next.
    if (std::exchange(_isPathRequested, true)) return;
    Navigation::Current()->RequestPath(position, point->Position(),
                                       Bind(this, [this, target = point->Position()](const Path& path) {
                                           _isPathRequested = false;
                                           // The unit may have come into view while the path was
                                           // sought, so it is checked again.
                                           if (IsOffscreen(_unit->GetPosition())) GoTo(path.Steps, target);
                                       }));
}

// Searches from the end of the way, so the hidden place furthest along it wins. With a shortest
// distance of 5 and places 12, 6 and 2 from the target, 2 is too near and 6 is taken, if it is
// also at least 5 from the unit.
bool SquadUnitTeleportHelper::GoTo(std::span<const Vector3> way, Vector3 target) {
    const Vector3 position = _unit->GetPosition();
    for (const Vector3 place : way | std::views::reverse) {
        if (Distance(place, target) < ShortestDistance() || !IsOffscreen(place)) continue;
        if (Distance(place, position) < ShortestDistance()) continue;
        _unit->PathAgent()->Teleport(place);
        return true;
    }
    return false;
}

}  // namespace game
