/*
 * Sets the base so that UtcNow(), which adds the stopwatch, agrees with the server: 12:00:00 after
 * 5 seconds gives 11:59:55.
 */
#include "game/publisher/StartupSyncedTimeProvider.h"

#include "game/publisher/IServerTimeSource.h"

namespace game {

Task<> StartupSyncedTimeProvider::Sync(Ref<IServerTimeSource> server) {
    if (!server) co_return;
    if (const std::optional<DateTime> now = co_await server->GetServerTimeAsync()) _baseUtc = *now - _sw.Elapsed();
}

}  // namespace game
