#pragma once

#include "game/publisher/PellmarkManager.h"

namespace game {

/// Tuning from afar, for as long as it lives.
struct RemoteBalance {
    RemoteGameConfig Former = PellmarkManager::remoteConfig;
    RemoteGameConfigVariant& Values = PellmarkManager::remoteConfig.DefaultConfig.Config.value();
    ~RemoteBalance() { PellmarkManager::remoteConfig = Former; }
};

}  // namespace game
