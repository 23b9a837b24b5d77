#pragma once

namespace game {

struct LevelEvents {
    struct OnLevelStart {};
    struct FirstCutscenePlayed {};  // on the message bus
    struct OnLoseEnter {};          // in raids
    struct OnRestart {
        bool IsReviev = false;  // in raids the hero stands up where she fell
    };
};

}  // namespace game
