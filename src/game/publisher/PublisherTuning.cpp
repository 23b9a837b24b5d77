/*
 * Gives the publisher layer's shared tuning values their storage.
 */
#include "game/publisher/PublisherTuning.h"

namespace game {

std::string PublisherTuning::source;
RemoteGameConfig PublisherTuning::remoteConfig;

}  // namespace game
