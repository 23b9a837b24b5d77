#pragma once

namespace game {

class ICraftSaveHandler;
class ILootableSaveService;
class IPickUpSaveHandler;
class IRepairableSaveHandler;
class ITutorialProvider;

/// What steps watch the player with. Task data takes it out of the scene's container for the tasks that it makes.
struct StepServices {
    explicit StepServices(Container& container);

    Ref<ITaskObjectsRegistry> Objects;
    Ref<IMessagingService> Messages;
    Ref<IResourcesService> Resources;
    Ref<ITimerService> Timers;
    Ref<ICraftSaveHandler> Crafts;
    Ref<IRepairableSaveHandler> Repairs;
    Ref<IToolProgressService> ToolProgress;
    Ref<PerksBonusProvider> Perks;
    Ref<IPickUpSaveHandler> PickUps;
    Ref<ILootableSaveService> Lootables;
    Ref<ITutorialProvider> Tutorials;
    Ref<UIInformer> Informer;  // none without an interface
};

}  // namespace game
