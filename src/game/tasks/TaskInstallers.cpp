/*
 * Binds the classes of the task system into the dependency container, in two groups. The project
 * group holds what serves the whole game, such as saves, rewards and the provider of tasks. The
 * scene group holds the factory and the registry that deal with the things of one scene.
 */
#include "game/tasks/TaskInstallers.h"

#include "game/guidance/WaypointArbiter.h"
#include "game/guidance/features/FeatureUnlockPresenter.h"
#include "game/guidance/features/FeatureUnlockReceiver.h"
#include "game/guidance/tutorial/TutorialRegistry.h"
#include "game/guidance/tutorial/TutorialService.h"
#include "game/rendering/highlight/HighlightTaskConfig.h"
#include "game/rendering/highlight/HighlightWarmupService.h"
#include "game/tasks/ArrowTaskConfig.h"
#include "game/tasks/LevelTaskProvider.h"
#include "game/tasks/SceneTaskFactory.h"
#include "game/tasks/TaskObjectsRegistry.h"
#include "game/tasks/TaskProviderUpdater.h"
#include "game/tasks/TaskRewardHandler.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/tasks/TotalPowerTaskAnalyticsService.h"

namespace game {

void TaskProjectInstaller::Install(Container& container) {
    container.Bind<TaskSaveHandler>().ToSelf().Single();
    container.Bind<TaskRewardHandler>().ToSelf().Single();
    // One binding covers both interfaces and the class, so that asking for any of them leads to
    // the same LevelTaskProvider.
    container.Bind<ITaskProvider, ITaskResourceNeedProvider, LevelTaskProvider>().To<LevelTaskProvider>().Single();
    // TaskProviderUpdater takes an ITaskProvider as its fallback, so it depends on the binding
    // above.
    container.Bind<ITaskProviderUpdater>().To<TaskProviderUpdater>().Single();
    container.Bind<TotalPowerTaskAnalyticsService>().ToSelf().Single();
    container.Bind<IWaypointArbiter>().To<WaypointArbiter>().Single();
    container.Bind<ITutorialRegistry>().To<TutorialRegistry>().Single();
    container.Bind<ITutorialProvider, TutorialService>().To<TutorialService>().Single();
    container.Bind<FeatureUnlockRegistry>().ToSelf().Single();
    container.Bind<IFeatureUnlockPresenter, FeatureUnlockPresenter>().To<FeatureUnlockPresenter>().Single();
    container.Bind<IHighlightTaskConfigProvider>().To<HighlightTaskConfigProvider>().Single();
    container.Bind<IHighlightWarmupService>().To<HighlightWarmupService>().Single();
    container.Bind<IArrowTaskConfigProvider>().To<ArrowTaskConfigProvider>().Single();
}

void TaskSceneInstaller::Install(Container& container) {
    container.Bind<ITaskFactory>().To<SceneTaskFactory>().Single();
    // For TaskObject the registry is an optional service: kinds built on TaskObjectOf wake without
    // it too, but then they register nowhere.
    container.Bind<ITaskObjectsRegistry>().To<TaskObjectsRegistry>().Single();
}

}  // namespace game
