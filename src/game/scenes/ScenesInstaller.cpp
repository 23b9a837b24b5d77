/*
 * Binds the scene loader, its gates and the cleanup handler, each as a single shared instance.
 */
#include "game/scenes/ScenesInstaller.h"

#include "game/scenes/AsyncSceneLoader.h"
#include "game/scenes/SceneLoadingCleanupHandler.h"

namespace game {

void ScenesInstaller::Install(Container& container) {
    container.Bind<AsyncSceneLoader>().ToSelf().Single().Eager();
    container.Bind<SceneCameraWarmupFlow>().ToSelf().Single();
    container.Bind<SceneContentReadyGate>().ToSelf().Single();
    container.Bind<SceneCurtainHoldGate>().ToSelf().Single();
    // Eager because it works by listening: it has to be subscribed before the first scene unloads.
    container.Bind<SceneLoadingCleanupHandler>().ToSelf().Single().Eager();
}

}  // namespace game
