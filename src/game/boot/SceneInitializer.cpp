/*
 * Resolves six controllers and handlers of a playable scene and initialises them in a fixed order,
 * each under its own name in the profiler. Nothing is awaited in between, so the sequence is done
 * within one call. An exception from one leaves those after it uninitialised.
 */
#include "game/boot/SceneInitializer.h"

#include "game/entities/character/control/PlayerSMController.h"
#include "game/loot/ResourcesHandler.h"
#include "game/loot/search/ResourceSearch.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/scenes/level/ILevelSM.h"
#include "game/ui/states/UISMController.h"

namespace game {

SceneInitializer::SceneInitializer(Container& container) : _container(container) {
    BootTimelineMarkers::Record("SceneInitializer constructed (SceneContext built)");
}

void SceneInitializer::Initialize() {
    BootProfiler profiler("SceneInitializer");
    profiler.Begin();
    profiler.Measure("PlayerSMController", [this] { _container.Resolve<PlayerSMController>().Init(); });
    profiler.Measure("CameraSMController", [this] { _container.Resolve<CameraSMController>().Init(); });
    profiler.Measure("UISMController", [this] { _container.Resolve<UISMController>().Init(); });
    profiler.Measure("ResourcesHandler", [this] { _container.Resolve<ResourcesHandler>().Initialize(); });
    profiler.Measure("ResourceSearch", [this] { _container.Resolve<ResourceSearch>().Initialize(); });
    // Last, so that whatever the level sets off finds the other five initialised.
    profiler.Measure("LevelSM", [this] { _container.Resolve<ILevelSM>().Init(); });
    profiler.Complete();
}

}  // namespace game
