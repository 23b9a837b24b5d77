#pragma once

namespace engine {

/// What this program is, and since when it runs.
struct ApplicationInfo {
    std::string Version;
    std::string ProductName;
    std::string Identifier;
    int64_t StartedAt = 0;   // Unix seconds
    std::string AskedScene;  // by the command line; empty: the player's own
};

}  // namespace engine
