/*
 * Storage for the source and tuning that PellmarkAttribution and PellmarkRemoteConfig write.
 */
#include "game/publisher/PellmarkManager.h"

namespace game {

std::string PellmarkManager::source;
RemoteGameConfig PellmarkManager::remoteConfig;

}  // namespace game
