#pragma once

#include "engine/data/Files.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

/// Tuning from afar, for as long as it lives and until the next start of the game.
struct RemoteBalance {
    RemoteGameConfig Former = PublisherTuning::remoteConfig;
    RemoteGameConfigVariant& Values = PublisherTuning::remoteConfig.DefaultConfig.Config.value();
    ~RemoteBalance() { PublisherTuning::remoteConfig = Former; }
};

/// As if the publisher's server had given this document at an earlier start: the game begins with it.
inline void BeginWithConfiguration(std::string_view document) {
    for (const Files::Path& file : Files::List("content/project")) {
        const std::string name = file.filename();
        if (name.starts_with("GameConfig_")) return Files::Write(Files::DataFolder() / name, document);
    }
    throw std::logic_error("No configuration is built in");
}

}  // namespace game
