/*
 * Looks up a token by exact name: "7" finds "token" in "7:token". An entry with more or fewer than
 * two parts, such as "7:a:b", is passed over.
 */
#include "game/publisher/EventTokens.h"

#include "engine/math/Text.h"

namespace game {

std::string EventTokens::Find(const std::vector<std::string>& entries, std::string_view name) {
    for (const std::string& entry : entries) {
        const std::vector<std::string> parts = Text::Split(entry, ":");
        if (parts.size() == 2 && parts[0] == name) return parts[1];
    }
    return {};
}

}  // namespace game
