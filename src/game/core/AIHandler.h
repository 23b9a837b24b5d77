#pragma once

namespace game {

/// Has the walkable ground scanned anew wherever something solid came or went. Requests of a moment are put together,
/// and those that lie close become one. Time passes here in pauses too. Without walkable ground all of it does nothing.
struct AIHandler {
    /// Within 1.5 seconds, together with all others.
    static void Rescan(const Bounds& box);
    /// In the next frame, with everything that waits.
    static void RescanImmediate(const Bounds& box);
    /// Inside the call, with everything that waits.
    static void ForceRescan(const Bounds& box);
    static void RescanRaidChunks(const std::vector<Bounds>& boxes);
    /// Ends when the ground is right again.
    static Task<> RescanRaidChunksAsync(std::vector<Bounds> boxes, CancelToken token = {});
    static Task<> WaitForGraphUpdatesAsync(CancelToken token = {});

    static bool IsTimerRunning();
    /// The last scan is 1.5 seconds ago.
    static bool IsCanUpdate();
};

}  // namespace game
