/*
 * Tells the container how to make the services that live for the whole run. FillUnset completes
 * the component references that Install then binds, next to the installers of the features.
 * ProjectInitializer, bound last, brings the services up. The order of the lines counts for eager
 * services; the others just have to be bound before something asks for them.
 */
#include "game/boot/ProjectInstaller.h"

#include "game/audio/SoundHandler.h"
#include "game/boot/ProjectInitializer.h"
#include "game/device/HapticController.h"
#include "game/device/InputConfig.h"
#include "game/device/InternetStatusService.h"
#include "game/device/PlayerSessionPredictorService.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/economy/BigNumberFormatter.h"
#include "game/economy/MilestonesService.h"
#include "game/economy/currency/CurrencyServicesProjectInstaller.h"
#include "game/economy/resources/EarlyCoinCounter.h"
#include "game/economy/resources/ResourcesServiceInstaller.h"
#include "game/entities/CombatProjectInstaller.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/tools/ToolProgressService.h"
#include "game/entities/tools/ToolRemoteContainer.h"
#include "game/gacha/GachaInstallers.h"
#include "game/home/HomeProjectInstaller.h"
#include "game/inventory/InventoryProjectInstaller.h"
#include "game/loot/LootInstallers.h"
#include "game/lootbox/LootboxProjectInstaller.h"
#include "game/lootbox/rewards/RewardProjectInstaller.h"
#include "game/progression/CharacterLevelSystem.h"
#include "game/progression/ExperienceEntity.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/PublisherInstaller.h"
#include "game/publisher/PublisherServerTimeService.h"
#include "game/raids/RaidsProjectInstaller.h"
#include "game/save/ProgressInstaller.h"
#include "game/scenes/SceneController.h"
#include "game/scenes/ScenesInstaller.h"
#include "game/shop/IAPInstaller.h"
#include "game/story/StoryProjectInstaller.h"
#include "game/tasks/TaskInstallers.h"
#include "game/ui/inventory/InventoryItemsViewFactory.h"

namespace game {

// The three references can be set in the project's content under these names, so renaming a field
// means changing the content too.
DEFINE_REFLECTION(ProjectInstaller, NoBase, _hapticController, _soundHandler, _adaptivePerformance)
REGISTER_TYPE(ProjectInstaller);

// Looks on the installer's own object for what the content left open, and keeps what it set. The
// sound handler has no such fallback, so its reference has to come from the content.
void ProjectInstaller::FillUnset() {
    if (!_hapticController) _hapticController = Owner().Get<HapticController>();
    if (!_adaptivePerformance) _adaptivePerformance = Owner().Get<AdaptivePerformanceController>();
}

// One line a feature. Services that are bound as eager are created in this order.
void ProjectInstaller::Install(Container& container) {
    container.Install<PublisherInstaller>();
    container.Install<BigNumberFormatterProjectInstaller>();
    container.Install<ServerTimeServiceProjectInstaller>();
    container.Install<InputSystemProjectInstaller>();
    container.Install<InternetStatusServiceInstaller>();
    container.Install<PlayerSessionPredictorProjectInstaller>();
    container.Install<ProgressInstaller>();
    container.Bind<EarlyCoinCounter>().ToSelf().Eager();
    container.Bind<SceneController>().ToSelf().Eager();
    container.Install<ScenesInstaller>();
    // This line and the next two bind components that already exist, not new objects. The
    // references are dereferenced here, so they must be set by now.
    container.Bind<HapticController>().Instance(*_hapticController);
    container.Bind<AdaptivePerformanceController>().Instance(*_adaptivePerformance);
    container.Bind<SoundHandler>().Instance(*_soundHandler);
    // ProjectShaderWarmupBootstrap asks for it to learn whether this version has been warmed up.
    container.Bind<IMilestonesService>().To<MilestonesService>().Single();
    container.Install<CombatProjectInstaller>();
    container.Install<InventoryProjectInstaller>();
    container.Install<CurrencyServicesProjectInstaller>();
    container.Install<ResourceCounterRegistryProjectInstaller>();
    container.Install<RewardProjectInstaller>();
    container.Install<LootboxProjectInstaller>();
    container.Bind<PerksBonusProvider>().ToSelf().Eager();
    // Has no step in ProjectInitializer: its SavedRecord loads by itself.
    container.Bind<IToolProgressService>().To<ToolProgressService>().Eager();
    container.Bind<IToolRemoteContainer>().To<ToolRemoteContainer>().Single();
    container.Install<HomeProjectInstaller>();
    // One object under two types: ProjectInitializer initialises it through the class, and whoever
    // asks for the interface gets that same object.
    container.Bind<ICharacterLevelSystem, CharacterLevelSystem>().To<CharacterLevelSystem>().Single();
    container.Bind<IExperienceSpawner>().To<ExperienceEntitySpawner>().Single();
    container.Bind<SquadService>().ToSelf().Single();
    container.Install<GachaProjectInstaller>();
    container.Install<TaskProjectInstaller>();
    container.Install<StoryProjectInstaller>();
    container.Install<LootProjectInstaller>();
    container.Install<RaidsProjectInstaller>();
    container.Install<IAPInstaller>();
    container.Bind<IInventoryItemViewFactory>().To<InventoryItemsViewFactory>().Single();
    // Kept last: its constructor runs after those of the eager services above, and its Initialize
    // starts the boot that resolves many of the services bound here.
    container.Bind<ProjectInitializer>().ToSelf().Eager();
}

}  // namespace game
