#pragma once

#include <filesystem>

namespace game {

/// Three other games of a house that has none, out of this one's world: Stella's Tomatoes, Brock's Workshop and Pip's
/// Post, with clips, pictures and lists as a publisher's server has them.
struct MadeUpGames {
    static constexpr const char* Packages[] = {"com.example.tomatoes", "com.example.workshop", "com.example.post"};
    static constexpr int Gems = 20;  // for each

    static void Write(const std::filesystem::path& folder);
    /// Content that names the one for the late game; its folder.
    static std::filesystem::path WriteContent(const std::filesystem::path& folder);
    /// What switches them on, for a server with that address.
    static std::string Configuration(const std::string& server);
};

}  // namespace game
