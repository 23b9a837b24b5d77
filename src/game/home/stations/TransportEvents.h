#pragma once

namespace game {

// On the message bus

struct TransportEvents {
    struct OnFeatureUnlocked {
        bool IsForcedUnlock = false;  // by a developer
    };
};

struct FuelStatsChangedMessage {
    int MaxFuel = 0;
    int RefuelIntervalSeconds = 0;
};

}  // namespace game
