#pragma once

namespace game {

/// On the message bus.
struct EggSpawnerEvents {
    struct OnEggKilled {
        std::string EggId;
        Vector3 Position;  // of the egg
    };
};

}  // namespace game
