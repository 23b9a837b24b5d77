#include "game/boot/SceneInitializer.h"

#include "engine/data/TypeRegistry.h"
#include "game/device/InputHandler.h"
#include "game/entities/character/model/CharacterColliderResolver.h"
#include "game/entities/character/model/FootstepZoneColliderResolver.h"

namespace game {

DEFINE_REFLECTION(GameplayInstaller, NoBase)
REGISTER_TYPE(GameplayInstaller);

void GameplayInstaller::Install(Container& container) {
    container.Install<InputSystemSceneInstaller>();
    container.Bind<CharacterColliderResolver>().ToSelf().Eager();
    container.Bind<SceneInitializer>().ToSelf().Eager();
}

SceneInitializer::SceneInitializer(Container& container) : _container(container) {
    BootTimelineMarkers::Record("SceneInitializer constructed (SceneContext built)");
}

void SceneInitializer::Initialize() {
    BootProfiler profiler("SceneInitializer");
    profiler.Begin();
    profiler.Complete();
}

}  // namespace game
