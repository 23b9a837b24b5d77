#include "game/core/MemoryPressureHelper.h"

namespace game {

namespace {

bool isCleaning = false;

Routine CleanUp() {
    isCleaning = true;  // here, since nothing begins on an inactive host
    // Also when the host goes away on the way: or nothing would ever be cleaned again.
    const Finally done([] { isCleaning = false; });
    co_await Assets::UnloadUnused();
}

}  // namespace

void MemoryPressureHelper::TryCleanupBeforeAd(Component& host) {
    if (!isCleaning) host.StartRoutine(CleanUp());
}

void MemoryPressureHelper::TryCleanupOnPause(Component& host, bool pause) {
    if (pause && Assets::MemoryInUse() >= HighMemoryBytes) TryCleanupBeforeAd(host);
}

}  // namespace game
