/*
 * Binds what the build spots of a scene share: the interaction lock, the save context that the
 * component's setting picks, and the save handler that works through it.
 */
#include "game/turrets/buildspots/TurretBuildSpotSceneInstaller.h"

#include "game/turrets/buildspots/BuildInteractionLock.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"

namespace game {

DEFINE_REFLECTION(TurretBuildSpotSceneInstaller, NoBase, _saveContextType)
REGISTER_TYPE(TurretBuildSpotSceneInstaller);

void TurretBuildSpotSceneInstaller::Install(Container& container) {
    container.Bind<IBuildInteractionLock>().To<BuildInteractionLock>().Single();
    // Just one context may be bound, as the handler asks for the interface. Whatever isn't
    // TowerDefense keeps its spots in the home save.
    if (_saveContextType == TurretBuildSpotSaveContextType::TowerDefense) {
        container.Bind<ITurretBuildSpotSaveContext>().To<TowerDefenseTurretBuildSpotSaveContext>().Single();
    } else {
        container.Bind<ITurretBuildSpotSaveContext>().To<DefaultTurretBuildSpotSaveContext>().Single();
    }
    container.Bind<TurretBuildSpotSaveHandler>().ToSelf().Single();
}

}  // namespace game
