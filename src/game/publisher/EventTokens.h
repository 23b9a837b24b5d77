#pragma once

namespace game {

/// Which event advertisers want to hear of: entries such as "7:token" for a level, or "gems:token" for a product.
struct EventTokens {
    /// The first entry of that name counts. Empty for none.
    static std::string Find(const std::vector<std::string>& entries, std::string_view name);
};

}  // namespace game
