#pragma once

namespace game {

/// On the message bus.
struct EggSpawnerEvents {
    struct OnEggKilled {
        std::string EggId;
        Vector3 Position;  // where its inhabitants appear, if they have no better place
    };
    struct OnEggScreenSpitFxRequested {
        std::string EggId;
        Vector3 Position;
    };
};

}  // namespace game
