/*
 * Fixes the base time once and starts the stopwatch whose elapsed time is added to it.
 */
#include "game/core/StartupSyncedTimeProvider.h"

#include "game/publisher/QuorvelHandler.h"

namespace game {

StartupSyncedTimeProvider::StartupSyncedTimeProvider() {
    _sw.Start();
    _baseUtc = QuorvelHandler::TryGetServerUtcNow().value_or(DateTime::UtcNow());
}

}  // namespace game
