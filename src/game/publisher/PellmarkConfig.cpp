/*
 * Takes the publisher's token from the environment, empty when the variable isn't set.
 */
#include "game/publisher/PellmarkConfig.h"

#include <cstdlib>

namespace game {

REGISTER_TYPE(PellmarkConfig);

std::string PellmarkConfig::AppToken() {
    const char* token = std::getenv("CINDERHOLD_PUBLISHER_TOKEN");
    return token ? token : "";
}

}  // namespace game
