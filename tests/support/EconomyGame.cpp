/*
 * Starts a game with the economy's services and a catalogue of eight resources, and turns what
 * happens in it into short texts that a test can compare. The services are bound in a callback of
 * the base class; then the constructor fills the catalogue and the currency configs, and only
 * after that wakes and initializes the services. From there on, messages of the bus go into the
 * game's own text, and calls for analytics into one text that all games of the process share.
 * Reading either text empties it.
 */
#include "support/EconomyGame.h"

#include "engine/assets/AssetStore.h"
#include "engine/objects/Lifecycle.h"
#include "engine/time/ClockControl.h"
#include "game/economy/MilestonesService.h"
#include "game/economy/currency/CurrencyConfigs.h"
#include "game/economy/currency/CurrencyMessages.h"
#include "game/economy/currency/CurrencyServices.h"
#include "game/economy/currency/CurrencyServicesProjectInstaller.h"
#include "game/economy/payment/IPaySummarizer.h"
#include "game/economy/payment/PaymentInstallers.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/RecentResourcePickupRegistry.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/resources/ResourcesServiceInstaller.h"
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/economy/stats/Stat.h"
#include "game/economy/timers/TimerService.h"
#include "game/entities/CombatProjectInstaller.h"
#include "game/inventory/InventoryProjectInstaller.h"
#include "game/lootbox/rewards/RewardProjectInstaller.h"
#include "game/messaging/IMessagingService.h"

namespace game {

namespace {

// At file level because the container makes the Reporter, which has no way to the game that is
// asked for the reports.
std::string reports;

struct Reporter final : Object, ICurrencyAnalyticsReporter {
    void ReportIncome(CurrencyAnalyticsType type, int amount, int total, std::string_view place) override {
        Report(type, '+', amount, total, place);
    }
    void ReportOutcome(CurrencyAnalyticsType type, int amount, int total, std::string_view place) override {
        Report(type, '-', amount, total, place);
    }
    // An income of 5 that makes a total of 20 gives "hard+5=20@shop " if the place is "shop".
    // Whatever isn't Hard is written as soft.
    static void Report(CurrencyAnalyticsType type, char sign, int amount, int total, std::string_view place) {
        const char* name = type == CurrencyAnalyticsType::Hard ? "hard" : "soft";
        reports += Format("{0}{1}{2}={3}@{4} ", name, sign, amount, total, place);
    }
};

/// The services that are components.
Ref<SceneObject> AddServices(Container& container) {
    // Made by hand and not by the container, so the constructor has to inject and wake this object
    // itself later.
    const auto object = New<SceneObject>("Economy");
    object->Add<TimerService>();
    const auto installer = object->Add<TimerProjectInstaller>();
    installer->FillUnset();
    installer->Install(container);
    Scene::Persistent().Add(object);
    return object;
}

/// The boosts among the rewards ask for them; here nobody fights.
struct NoStats final : Object, ICharacterStatsProvider {
    Ref<Stat> GetStat(StatID) override { return {}; }
    const std::vector<Ptr<Stat>>& GetAllStats() override { return None; }
    void RemoveModifiers(const Ref<IStatModifySource>&) override {}
    // A member, since GetAllStats returns a reference that has to outlive the call.
    std::vector<Ptr<Stat>> None;
};

void InstallAll(Container& container) {
    container.Bind<IMilestonesService>().To<MilestonesService>().Single();
    container.Bind<ICurrencyAnalyticsReporter>().To<Reporter>().Single();
    container.Install<CurrencyServicesProjectInstaller>();
    New<ResourcesServiceInstaller>()->Install(container);
    New<PayServiceProjectInstaller>()->Install(container);
    New<PaySummarizerInstaller>()->Install(container);
}

template <class T>
Ptr<T> Put(const char* key) {
    // It is stored while still empty: the constructor fills it in through the returned pointer
    // before it initializes the services.
    const auto asset = New<T>();
    AssetStore::Current().Put(key, asset);
    return asset;
}

}  // namespace

// Its signature fits the install parameter of EconomyGame, so a test can pass it as it is.
void InstallRewards(Container& container) {
    container.Bind<ICharacterStatsProvider>().To<NoStats>().Single();
    container.Install<CombatProjectInstaller>();
    container.Install<InventoryProjectInstaller>();
    container.Install<RewardProjectInstaller>();
}

EconomyGame::EconomyGame(std::optional<DateTime> deviceTime, const std::function<void(Container&)>& install)
    : TestGame([&](Container& container) {
          // Comes before the bindings, so that a service made from them finds this date already.
          if (deviceTime) engine::detail::ClockControl::SetDate(*deviceTime);
          InstallAll(container);
          if (install) install(container);
          // This runs while the base class is built. An ordinary member would be initialized after
          // that and lose the object again, so _services is static.
          _services = AddServices(container);
      }) {
    const auto catalogue = Put<ResourcesDataConfig>("_DataConfig_Resources");
    // The names end up in the texts of News, so tests depend on their spelling.
    const auto add = [&](int id, const char* name) {
        const auto resource = New<ResourceData>();
        resource->ID = id;
        resource->Name = name;
        catalogue->Resources.push_back(resource);
        return resource;
    };
    Wood = add(1, "wood");
    Iron = add(2, "iron");
    // Assigned from right to left: the config and the game's member get the same resource, which
    // is in the catalogue too.
    Put<SoftCurrencyConfig>("SoftCurrencyConfig")->Coins = Coins = add(41, "coins");
    Put<GemCurrencyConfig>("GemCurrencyConfig")->Gems = Gems = add(42, "gems");
    const auto gacha = Put<GachaCurrencyConfig>("GachaCurrencyConfig");
    gacha->BasicDrawTokens = Basic = add(43, "basic");
    gacha->AdvancedDrawTokens = Advanced = add(44, "advanced");
    gacha->PremiumDrawTokens = Premium = add(45, "premium");
    gacha->GachaCoins = Orbs = add(46, "orbs");

    // Injected before they wake, so that whatever they do then finds its dependencies.
    ProjectContainer().Inject(*_services);
    Lifecycle::Awaken({_services});
    Get<ITimerService>().Load();
    Get<IResourceDataRepository>().Initialize();
    Get<IResourcesService>().Initialize();
    Get<IRecentResourcePickupRegistry>().Initialize();
    Get<CurrencyServicesInitializer>().Initialize();
    Get<IPaySummarizer>().Initialize();
    // Only now, so that News begins without what was told while the services loaded. The call of
    // Reports drops what the analytics heard until here, and what an earlier game left.
    ListenToAll();
    Reports();
}

std::string EconomyGame::Reports() { return std::exchange(reports, {}); }

template <class T, class Text>
void EconomyGame::Listen(Text text) {
    // The text function makes a string of one message, and the space after it separates the
    // entries.
    const auto hear = [this, text](const T& message) { _news += text(message) + " "; };
    Get<IMessagingService>().Subscribe<T>(Bind(_listener.Get(), hear), SubscriptionType::Permanent);
}

void EconomyGame::ListenToAll() {
    Listen<ResourceValueUpdatedMessage>([this](const ResourceValueUpdatedMessage& message) {
        // The message has only the number. One that the catalogue doesn't know is printed as that
        // number.
        const auto resource = Get<IResourceDataRepository>().TryGetResource(message.ResourceId);
        return Format("{0}={1}{2}", resource ? resource->Name : std::to_string(message.ResourceId), message.NewValue,
                      message.SuppressCounters ? "?" : "");
    });
    Listen<ResourceCountChangedMessage>([](const ResourceCountChangedMessage& message) {
        // A loss brings its own minus sign, a gain needs the plus: "wood+5", "wood-3".
        return Format("{0}{1}{2}", message.Resource->Name, message.ChangedBy > 0 ? "+" : "", message.ChangedBy);
    });
    Listen<ResourceRemovedMessage>([](const ResourceRemovedMessage& message) {
        return Format("removed({0} {1} {2})", message.Resource->Name, message.RemovedCount, message.NewValue);
    });
    Listen<ResourceAddedMessage>([](const ResourceAddedMessage& message) {
        return Format("picked({0} {1} {2})", message.Resource->Name, message.Count, message.NewValue);
    });
    // The capital tells the message of the currency, "Coins(5)", from that of the resource,
    // "coins=5".
    Listen<GemsChangedMessage>([](const auto& message) { return Format("Gems({0})", message.NewValue); });
    Listen<SoftCurrencyChangedMessage>([](const auto& message) { return Format("Coins({0})", message.NewValue); });
    Listen<GachaCurrencyChangedMessage>(
        [](const auto& message) { return Format("{0}({1})", message.ResourceType, message.NewValue); });
}

}  // namespace game
