/*
 * Builds the stats registry of an object on first use and binds the provider that hands its stats
 * to a scene's container.
 */
#include "game/economy/stats/StatsController.h"

namespace game {

REGISTER_TYPE(StatsController);
REGISTER_TYPE(StatsSystemInstaller);

StatsRegistry& StatsController::Core() {
    // Later calls return this same registry, so modifiers on its stats persist.
    if (!_core) _core = New<StatsRegistry>(_statsData->Data);
    return *_core;
}

void StatsSystemInstaller::Install(Container& container) {
    _provider = New<CharacterStatsProvider>(_statsController);
    container.Bind<ICharacterStatsProvider>().Instance(*_provider);
}

}  // namespace game
