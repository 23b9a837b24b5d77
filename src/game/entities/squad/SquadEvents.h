#pragma once

namespace game {

struct NPCEvents {
    struct SquadUnit {
        struct OnReviveClick {
            std::string ID;
        };
    };
};

// On the message bus

struct SquadEvents {
    struct OnFeatureUnlocked {
        bool IsForcedUnlock = false;  // by a developer
    };
};

struct AskSquadPanelOpen {};
struct AskSquadPanelClose {};
struct OnSquadPanelOpened {};
struct OnSquadPanelClosed {};

}  // namespace game
