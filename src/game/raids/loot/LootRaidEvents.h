#pragma once

namespace game {

// On the message bus

/// What the player chose after falling.
struct LootRaidEvents {
    struct OnLootRaidRevive {};
    struct OnLootRaidLeave {};
};

struct RaidMapEvents {
    struct OnFeatureUnlocked {
        bool IsForcedUnlock = false;  // by a developer
    };
};

/// The transport brought the loot of a raid on its own.
struct LootRaidAutoClaimedMessage {
    std::string RaidId;
};
/// Opens the raid map at a raid, or at those that give a resource, the one that gives most first.
struct OpenRaidForResourceMessage {
    std::string RaidId;
    std::vector<std::string> RaidIdsByAmount;
};
}  // namespace game
