#include "game/boot/SceneInitializer.h"

#include "game/device/InputHandler.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/character/model/CharacterColliderResolver.h"
#include "game/entities/character/model/FootstepZoneColliderResolver.h"
#include "game/guidance/worldhints/WorldTimerHints.h"
#include "game/loot/LootInstallers.h"
#include "game/loot/ResourcesHandler.h"
#include "game/loot/search/ResourceSearch.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/scenes/level/ILevelSM.h"
#include "game/tasks/TaskInstallers.h"
#include "game/ui/states/UISMController.h"

namespace game {

DEFINE_REFLECTION(GameplayInstaller, NoBase)
REGISTER_TYPE(GameplayInstaller);

void GameplayInstaller::Install(Container& container) {
    container.Install<InputSystemSceneInstaller>();
    container.Bind<CharacterColliderResolver>().ToSelf().Eager();
    container.Bind<FootstepZoneColliderResolver>().ToSelf().Eager();
    container.Bind<WorldTimerHints>().ToSelf().Single();
    container.Install<TaskSceneInstaller>();
    container.Install<LootSceneInstaller>();
    container.Bind<SceneInitializer>().ToSelf().Eager();
}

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
    profiler.Measure("LevelSM", [this] { _container.Resolve<ILevelSM>().Init(); });
    profiler.Complete();
}

}  // namespace game
