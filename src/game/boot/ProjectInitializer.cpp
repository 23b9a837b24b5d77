/*
 * Runs the start of the game as one chain of coroutines: a local phase that doesn't wait for the
 * publisher's SDK, then the wait for it, a remote phase and the first scene. The steps take
 * services from the container and initialise them one after the other, while configurations are
 * read and shaders compiled in between. Later steps build on earlier ones, so a moved line may
 * find its forerunner unready. Exceptions from the phases end up in RunAsync, which reports them
 * through Application::Fail.
 */
#include "game/boot/ProjectInitializer.h"

#include "engine/device/ApplicationInfo.h"
#include "engine/device/Device.h"
#include "engine/scene/Application.h"
#include "game/assets/ConfigRepository.h"
#include "game/assets/IAssetProvider.h"
#include "game/audio/SoundHandler.h"
#include "game/boot/LegacyCurrencies.h"
#include "game/boot/ProjectShaderWarmupBootstrap.h"
#include "game/config/GameConfig.h"
#include "game/core/ICheatService.h"
#include "game/device/IInternetStatusService.h"
#include "game/device/InputConfig.h"
#include "game/device/PlayerSessionPredictorService.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/devtools/CheatSettings.h"
#include "game/economy/BigNumberFormatter.h"
#include "game/economy/currency/CurrencyServices.h"
#include "game/economy/payment/IPaySummarizer.h"
#include "game/economy/payment/IPaymentPrefabCreatorService.h"
#include "game/economy/resources/EarlyCoinCounter.h"
#include "game/economy/resources/IRecentResourcePickupRegistry.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/timers/IServerTimeService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/enemies/EnemyRemoteData.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/tools/ToolRemoteContainer.h"
#include "game/entities/weapons/CritVisualization.h"
#include "game/entities/weapons/EquipmentStats.h"
#include "game/entities/weapons/HpScaledStatsResolver.h"
#include "game/entities/weapons/IEntityCombatConfig.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/entities/weapons/shots/MultishotConfig.h"
#include "game/guidance/features/FeatureUnlockPresenter.h"
#include "game/guidance/tutorial/TutorialService.h"
#include "game/home/buildings/BuildingConfig.h"
#include "game/home/repairs/RepairableRemoteContainer.h"
#include "game/home/stations/ITransportService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/inventory/InventoryServiceCheats.h"
#include "game/inventory/InventoryStatsHandler.h"
#include "game/localization/LocalizationService.h"
#include "game/loot/IResourceParticleService.h"
#include "game/loot/PickUpConfig.h"
#include "game/lootbox/LootboxService.h"
#include "game/progression/CharacterLevelSystem.h"
#include "game/publisher/IServerTimeSource.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/StartupSyncedTimeProvider.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/LootRaidResourceTracker.h"
#include "game/raids/towerdefense/BioCoreService.h"
#include "game/raids/towerdefense/ITowerDefenseRaidRemoteContainer.h"
#include "game/save/ISaveService.h"
#include "game/save/SaveDebugOptions.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/scenes/SceneController.h"
#include "game/shop/offers/modules/BaseOfferModule.h"
#include "game/shop/purchases/FuelMaxPurchases.h"
#include "game/shop/purchases/IAPPurchaseBroadcaster.h"
#include "game/story/dialogues/DialogueAudioService.h"
#include "game/story/dialogues/DialogueTriggers.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/story/journal/PlotJournalService.h"
#include "game/tasks/LevelTaskProvider.h"
#include "game/tasks/TotalPowerTaskAnalyticsService.h"
#include "game/turrets/buildspots/GlobalTurretUpgradeService.h"

namespace game {

ProjectInitializer::ProjectInitializer(Container& container) : _container(container) {
    // ProjectInstaller binds this class last among its eager services, so the mark is set when the
    // ones before it have been created.
    BootTimelineMarkers::Record("ProjectInitializer constructed (ProjectContext built)");
}

// The service type can't be deduced and is written at the call. stepName is a mere label for the
// profiler: EarlyCoinCounter, for one, is measured as GameResourcesController.
template <class TService>
void ProjectInitializer::Initialize(std::string_view stepName) {
    _bootProfiler.Measure(stepName, [this] { _container.Resolve<TService>().Initialize(); });
}

Task<> ProjectInitializer::RunAsync() {
    try {
        // Thrown inside the try, so a missing configuration is reported the same way as a failed
        // step; GameConfig::Init merely logs it.
        if (!GameConfig::Instance) throw std::runtime_error("The game's configuration is missing");
        _bootProfiler.Begin();
        co_await BootLocalAsync();
        BootTimelineMarkers::Record("Boot: local phase complete");
        // The local phase doesn't need the SDK, so the waiting starts here; if the SDK was ready
        // sooner, no wait is begun.
        if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
        BootProfilerLog::Enabled = PublisherSdk::debug;
        _bootProfiler.MarkPublisherReady();
        co_await BootRemoteAsync();
        // Closed before the scene is opened, so that loading it isn't counted in the boot profile.
        _bootProfiler.Complete();
        co_await OpenFirstScene();
    } catch (const Canceled&) {
        // Quitting calls tasks off as well, and then nothing has failed: the cancellation is
        // passed on. At another time a cancelled step leaves the start half done, so it is
        // reported.
        if (Application::IsQuitting()) throw;
        Application::Fail("A step of the start was called off");
    } catch (const std::exception& exception) {
        Application::Fail(exception.what());
    }
}

// What needs no tuning from afar. Only what has an order: records load by themselves (SavedRecord). A step that is
// known to need another one before it says so.
Task<> ProjectInitializer::BootLocalAsync() {
    // Asked first: the answer comes while the other steps run.
    Task<> clock = _container.Resolve<StartupSyncedTimeProvider>().Sync(_container.TryResolve<IServerTimeSource>());
    // The steps from here to the prefetches run before SaveService is initialised, so a step that
    // needs that service doesn't belong among them.
    Initialize<IInputConfig>("InputConfig");
    Initialize<IEntityCombatConfig>("EntityCombatConfig");
    Initialize<ConfigRepository<EquipmentStatsConfig>>("EquipmentStatsConfig");
    Initialize<ConfigRepository<HpScaledStatsConfig>>("HpScaledStatsConfig");
    Initialize<ConfigRepository<MultishotConfig>>("MultishotConfig");
    Initialize<ICritVisualizationService>("CritVisualizationService");
    Initialize<IEnemyRegistry>("EnemyRegistry");
    Initialize<IBigNumberFormatter>("BigNumberFormatter");
    Initialize<IInternetStatusService>("InternetStatusService");
    Initialize<IResourceDataRepository>("ResourceDataRepository");
    _bootProfiler.Measure("Localization", [this] {
        Localization::Instance()->OnServiceCreated(_container.Resolve<Device>().SystemLanguage(),
                                                   _container.TryResolve<ILocalizationRemoteProvider>());
    });

    // Big configurations are read while the other steps run.
    auto& currencies = _container.Resolve<CurrencyServicesInitializer>();
    // The four reads started here are awaited further down, just before the step that needs them:
    // currency configurations before CurrencyServicesInitializer, equipment before
    // InventoryStatsHandler, units before SquadService, task configurations before
    // LevelTaskProvider. A new step that uses one of them belongs behind its co_await.
    Task<> currencyConfigs = currencies.PrefetchConfigsAsync();
    auto& tasks = _container.Resolve<LevelTaskProvider>();
    Task<> taskConfigs = tasks.PrefetchConfigsAsync();
    Task<> units = _container.Resolve<SquadService>().PrefetchUnitsAsync();
    Task<> equipment = _container.Resolve<InventoryCatalogue>().PrefetchAsync();
    // Lets a frame pass between two blocks of steps that would otherwise run on without a pause.
    co_await NextFrame();

    Initialize<ISaveService>("SaveService");
    Initialize<IPlayerSessionPredictorService>("PlayerSessionPredictorService");
    co_await clock;  // timers run by it
    _bootProfiler.Measure("TimerService.Load", [this] { _container.Resolve<ITimerService>().Load(); });
    Initialize<EarlyCoinCounter>("GameResourcesController");
    Initialize<IResourcesService>("ResourceService");
    Initialize<IRecentResourcePickupRegistry>("RecentResourcePickupRegistry");
    co_await currencyConfigs;

    Initialize<CurrencyServicesInitializer>("CurrencyServicesInitializer");
    co_await equipment;
    Initialize<InventoryStatsHandler>("InventoryStatsHandler");  // counts what she wears
    Initialize<InventoryServiceCheats>("InventoryServiceCheats");
    // Stands before TransportService, which fills the tank: the bought maximum has to be known by
    // then.
    _container.Resolve<FuelMaxPurchasesService>().TellTank();
    Initialize<ITransportService>("TransportService");  // fills the tank as far as it is hers
    Initialize<IResourceParticleService>("ResourceParticleService");
    Initialize<LootRaidResourceTracker>("LootRaidResourceTracker");
    Initialize<ConfigRepository<BuildingConfig>>("BuildingConfig");
    Initialize<ConfigRepository<PickUpConfig>>("PickUpConfig");
    // Starts the compilation, if any is due, and returns. It goes on a few variants a frame beside
    // the steps that follow, and BootRemoteAsync waits for its end.
    Initialize<ProjectShaderWarmupBootstrap>("ShaderWarmupBootstrap");
    co_await NextFrame();

    Initialize<CharacterLevelSystem>("CharacterLevelSystem");
    co_await units;
    Initialize<SquadService>("SquadService");  // who fell comes back by a timer
    Initialize<GlobalTurretUpgradeService>("GlobalTurretUpgradePowerApplier");
    Initialize<BioCoreService>("BioCoreService");
    // Behind all who add to her power: nobody shows a gain at the start.
    _bootProfiler.Measure("InventoryTotalPowerProvider",
                          [this] { _container.Resolve<ITotalPowerProvider>().SilenceRecalculateTotalPower(); });
    Initialize<TotalPowerTaskAnalyticsService>("TotalPowerTaskAnalyticsService");
    Initialize<IDialogueService>("DialogueService");
    Initialize<IDialogueAudioService>("DialogueAudioService");
    co_await taskConfigs;
    Initialize<LevelTaskProvider>("LevelTaskProvider");
    Initialize<TutorialService>("TutorialService");
    Initialize<DialogueTaskTriggerService>("DialogueServiceTrigger");
    Initialize<FeatureUnlockPresenter>("FeatureUnlockPresenter");
    Initialize<IPaymentPrefabCreatorService>("PaymentPrefabCreatorService");
    Initialize<IPaySummarizer>("PaySummarizer");
    Initialize<SoundHandler>("SoundHandler");
    BootTimelineMarkers::Record("Boot: heavy config prefetch complete");
}

// What reads remote configuration or the server's time, then the first scene.
Task<> ProjectInitializer::BootRemoteAsync() {
    // The timers themselves were loaded in the local phase; the overrides of their durations wait
    // until here because they come from remote configuration.
    _bootProfiler.Measure("TimerService (duration overrides)",
                          [this] { _container.Resolve<ITimerService>().InitializeDurationOverrides(); });
    Initialize<IEnemyRemoteContainer>("EnemyRemoteContainer");
    Initialize<ITowerDefenseRaidRemoteContainer>("TowerDefenseRaidRemoteContainer");
    Initialize<IServerTimeService>("ServerTimeService");
    Initialize<IToolRemoteContainer>("ToolRemoteContainer");
    Initialize<IRepairableRemoteContainer>("RepairableRemoteContainer");
    Initialize<LootboxService>("LootboxService");  // asks which quests are done
    Initialize<IWeaponX2BoostService>("WeaponX2BoostService");
    Initialize<IToolX2BoostService>("ToolX2BoostService");
    Initialize<AdaptivePerformanceController>("AdaptivePerformance");
    Initialize<ICheatService>("CheatService");
    // Both migrations need the save service and the purse, which the local phase has set up. Each
    // gets a fresh LegacyCurrencies, which holds no amounts itself: the second loads the record
    // that the first may have just saved.
    _bootProfiler.Measure("MigrateGems", [this] { _container.Create<LegacyCurrencies>()->MigrateGems(); });
    _bootProfiler.Measure("MigrateGachaKeys", [this] { _container.Create<LegacyCurrencies>()->MigrateGachaKeys(); });
    co_await NextFrame();

    // Behind everybody who gives rewards: the store tells at once what an earlier run left open.
    Initialize<IAPPurchaseBroadcaster>("IAPPurchaseBroadcaster");
    Initialize<OfferModules>("OfferService");
    Initialize<PlotJournalService>("PlotJournalService");
    if (PublisherSdk::debug) CheatSettings::OnDebugConsole();
    // Returns at once if no warmup is running. Otherwise the first scene waits, so that its
    // loading doesn't share frames with the compilation.
    co_await _container.Resolve<ProjectShaderWarmupBootstrap>().WarmupEnd();
    BootTimelineMarkers::Record("Boot: shader warmup awaited");

    Initialize<SceneController>("SceneController");
    _bootProfiler.Measure("RegisterSaveReloadCheats", [this] {
        auto& scenes = _container.Resolve<SceneController>();
        // The reload goes through the scene controller initialised one step earlier; its task is
        // forgotten, as the callback doesn't wait for it. The options are held in a member, so
        // they outlast this lambda.
        _saveReloadCheats = New<SaveReloadDebugOptions>(
            _container.Resolve<ISaveService>(), Bind(&scenes, [&scenes] { scenes.LoadCurrentLevel().Forget(); }));
        _container.Resolve<ICheatService>().RegisterDebugObject(_saveReloadCheats);
    });
}

// Picks one of three ways: a scene asked for by name, a tower defense raid resumed from the save,
// or the player's current level.
Task<> ProjectInitializer::OpenFirstScene() {
    const std::string& asked = _container.Resolve<ApplicationInfo>().AskedScene;
    // With a name given, the left side is false and && skips the co_await, so the raid isn't even
    // tried. Without a name, true means that the raid has taken over and no level may be loaded on
    // top of it.
    if (asked.empty() && co_await _container.Resolve<RaidSessionController>().TryResumeTowerDefenseRaidFromSave()) {
        co_return;
    }
    const bool isOpen = co_await (asked.empty() ? _container.Resolve<SceneController>().LoadCurrentLevel()
                                                : _container.Resolve<AsyncSceneLoader>().LoadLevelScene(asked));
    // Turns a false result into an exception for RunAsync; otherwise the failed load would end the
    // start without a word to the player.
    if (!isOpen) throw std::runtime_error("The first scene can't be opened; the log says why");
}

}  // namespace game
