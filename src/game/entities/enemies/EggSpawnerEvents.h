#pragma once

namespace game {

/// On the message bus.
struct EggSpawnerEvents {
    struct OnEggKilled {
        std::string EggId;
        Vector3 Position;  // of the egg
    };
    struct OnEggScreenSpitFxRequested {
        std::string EggId;
        Vector3 Position;
    };
};

}  // namespace game
