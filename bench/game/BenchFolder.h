#pragma once

#include <unistd.h>

namespace game {

/// For what the game saves. Another run of the benchmarks at the same time has its own.
inline std::filesystem::path BenchFolder() {
    return std::filesystem::temp_directory_path() / ("cinderhold-bench-" + std::to_string(getpid()));
}

}  // namespace game
