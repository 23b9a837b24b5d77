/*
 * Gathers what the steps of tasks depend on by asking a container for each service once, when the
 * bundle is built. Steps then work with the stored references and need not know the container.
 */
#include "game/tasks/steps/StepServices.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/home/stations/craft/ICraftSaveHandler.h"
#include "game/loot/ILootableSaveService.h"
#include "game/loot/IPickUpSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/tasks/ITaskObjectsRegistry.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

// Tutorials and Informer are fetched with TryResolve because a scene may lack them, so code that
// uses these two has to cope with an empty reference. Members are initialised in the order of
// their declaration in the header, so keep this list in that order.
StepServices::StepServices(Container& container)
    : Objects(container.Resolve<ITaskObjectsRegistry>()),
      Messages(container.Resolve<IMessagingService>()),
      Resources(container.Resolve<IResourcesService>()),
      Timers(container.Resolve<ITimerService>()),
      Crafts(container.Resolve<ICraftSaveHandler>()),
      Repairs(container.Resolve<IRepairableSaveHandler>()),
      ToolProgress(container.Resolve<IToolProgressService>()),
      Perks(container.Resolve<PerksBonusProvider>()),
      PickUps(container.Resolve<IPickUpSaveHandler>()),
      Lootables(container.Resolve<ILootableSaveService>()),
      Tutorials(container.TryResolve<ITutorialProvider>()),
      Informer(container.TryResolve<UIInformer>()) {}

}  // namespace game
