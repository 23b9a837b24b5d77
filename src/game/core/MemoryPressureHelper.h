#pragma once

namespace game {

/// Gives back the memory of assets that nobody uses, once at a time.
struct MemoryPressureHelper {
    static constexpr int64_t HighMemoryBytes = 786432000;  // 750 MiB
    static void TryCleanupBeforeAd(Component& host);
    static void TryCleanupOnPause(Component& host, bool pause);
};

}  // namespace game
