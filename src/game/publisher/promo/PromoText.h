#pragma once

namespace game {

/// Titles and addresses of other games.
struct PromoText {
    /// What stands before a colon, with single blanks.
    static std::string GetShortTitle(std::string_view title);
    static std::string ConvertToUnderscoreFormat(std::string_view title);
    /// The game's address in a store. It tells where she saw it, and nothing about her.
    static std::string Link(const std::string& clickUrl, std::string_view campaign, std::string_view creative);
    /// Without folders and extension.
    static std::string NameOfFile(const std::string& path);
};

}  // namespace game
