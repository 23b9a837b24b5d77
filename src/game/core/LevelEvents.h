#pragma once

namespace game {

struct LevelEvents {
    struct OnLevelStart {};
    struct FirstCutscenePlayed {};  // on the message bus
    struct OnLoseEnter {};          // in raids
    struct OnRestart {
        bool IsReviev = false;  // in raids: she gets up where the raid began
    };
};

}  // namespace game
