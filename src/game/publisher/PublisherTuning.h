#pragma once

#include "game/config/RemoteGameConfig.h"

namespace game {

struct PublisherTuning {
    /// Where the player came from; empty when unknown.
    static std::string source;
    /// Replaced as a whole whenever a configuration document was read.
    static RemoteGameConfig remoteConfig;
};

}  // namespace game
