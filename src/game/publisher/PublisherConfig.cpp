/*
 * Registers the asset type and reads the app token from the environment, empty when unset.
 */
#include "game/publisher/PublisherConfig.h"

#include <cstdlib>

namespace game {

REGISTER_TYPE(PublisherConfig);

std::string PublisherConfig::AppToken() {
    const char* token = std::getenv("CINDERHOLD_PUBLISHER_TOKEN");
    return token ? token : "";
}

}  // namespace game
