#pragma once

#include "game/core/Ticks.h"

namespace game {

/// Lets a unit that was left behind catch up: it goes on from a later point of its way, when neither the one nor the
/// other can be seen.
class SquadUnitTeleportHelper final : public Object {
public:
    /// Looks by itself every now and then, as long as it lives.
    SquadUnitTeleportHelper(IMessagingService& messagingService, SquadUnitCharacterController& unit);

    /// Does nothing for a unit that is near its place, or seen. It may come only when a way was found.
    void TryTeleport();

    /// The whole body, with what it may show at the next moment.
    static bool IsOffscreen(Vector3 position);

private:
    void OnTick(const TickData& tick);
    bool GoTo(std::span<const Vector3> way, Vector3 target);

    Ref<SquadUnitCharacterController> _unit;
    Subscriptions _subscriptions;
    float _timeToLook;
    bool _isPathRequested = false;
};

}  // namespace game
