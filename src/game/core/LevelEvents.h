#pragma once

namespace game {

struct LevelEvents {
    struct OnLevelStart {};
    struct OnFirstSight {};         // on the message bus: she sees the place, behind the curtain or a film
    struct FirstCutscenePlayed {};  // on the message bus: she has arrived, and can act
    struct OnLoseEnter {};          // in raids
    struct OnRestart {
        bool IsReviev = false;  // in raids: she gets up where the raid began
    };
};

}  // namespace game
