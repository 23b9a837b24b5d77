#include "game/tasks/TaskInstallers.h"

#include "game/guidance/WaypointArbiter.h"
#include "game/tasks/LevelTaskProvider.h"
#include "game/tasks/SceneTaskFactory.h"
#include "game/tasks/TaskProviderUpdater.h"
#include "game/tasks/TaskRewardHandler.h"
#include "game/tasks/TaskSaveHandler.h"

namespace game {

void TaskProjectInstaller::Install(Container& container) {
    container.Bind<TaskSaveHandler>().ToSelf().Single();
    container.Bind<TaskRewardHandler>().ToSelf().Single();
    container.Bind<ITaskProvider, ITaskResourceNeedProvider, LevelTaskProvider>().To<LevelTaskProvider>().Single();
    container.Bind<ITaskProviderUpdater>().To<TaskProviderUpdater>().Single();
    container.Bind<IWaypointArbiter>().To<WaypointArbiter>().Single();
}

void TaskSceneInstaller::Install(Container& container) {
    container.Bind<ITaskFactory>().To<SceneTaskFactory>().Single();
}

}  // namespace game
