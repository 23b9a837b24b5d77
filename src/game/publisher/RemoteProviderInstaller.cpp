#include "game/publisher/RemoteProviderInstaller.h"

#include "game/device/IAdaptivePerformanceRemoteProvider.h"
#include "game/devtools/PellmarkLogger.h"
#include "game/entities/enemies/EnemyRemoteData.h"
#include "game/localization/ILocalizationRemoteProvider.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkManager.h"
#include "game/publisher/PellmarkRemoteConfig.h"
#include "game/publisher/PellmarkRemoteUtility.h"
#include "game/shop/INoAdsProvider.h"
#include "game/shop/RemotePurchases.h"

namespace game {

namespace {

const RemoteGameConfigVariant& Tuning() { return PellmarkManager::remoteConfig.Current(); }

class PellmarkLocalizationProvider final : public Object, public ILocalizationRemoteProvider {
public:
    bool IsReady() const override { return Pellmark::initialized; }
    bool IsLocalizationEnabled() const override { return Tuning().IsLocalizationEnabled; }
    std::vector<LocalizationRemoteEntry> Entries() const override {
        std::vector<LocalizationRemoteEntry> entries;
        for (const LocalizationData& text : PellmarkRemoteConfig::localization) {
            LocalizationRemoteEntry& entry = entries.emplace_back(LocalizationRemoteEntry{.Code = text.code});
            LocalizationData::Describe().ForEachField(&text, [&](const Field& field, const void* value) {
                if (field.Name != "code") {
                    entry.TextsByCode[std::string(field.Name)] = *static_cast<const std::string*>(value);
                }
            });
        }
        return entries;
    }
};

class PellmarkEnemyRemoteProvider final : public Object, public IEnemyRemoteProvider {
public:
    std::vector<EnemyRemoteCell> GetRemoteData() const override {
        const RemoteBalanceBlock& block = Tuning().InGameBalance.Enemy;
        if (!block.IsEnabled) return {};
        return PellmarkRemoteUtility::GetRemote<EnemyRemoteData>(block.Data, CustomLogger("[Enemy] ")).Enemies;
    }
};

class PellmarkAdaptivePerformanceRemoteProvider final : public Object, public IAdaptivePerformanceRemoteProvider {
public:
    std::vector<int> QualityThresholds() const override { return Tuning().GraphicsQuality.QualityThresholds; }
    std::vector<int> QualityWeights() const override { return Tuning().GraphicsQuality.QualityWeights; }
};

class PellmarkNoAdsProvider final : public Object, public INoAdsProvider {
public:
    bool IsNoAds() const override { return Pellmark::IsNoAds(); }
};

template <class Row>
struct PurchasesTable {
    std::vector<Row> Items;
    REFLECT(PurchasesTable, Items)
};

template <class Row, std::string RemoteGameConfig::* Text>
class PurchasesProvider final : public Object, public IRemoteProvider<Row> {
public:
    std::vector<Row> GetRemoteData() const override {
        const CustomLogger logger("[" + std::string(Row::Describe().Name) + "] ");
        return PellmarkRemoteUtility::GetRemote<PurchasesTable<Row>>(PellmarkManager::remoteConfig.*Text, logger).Items;
    }
};

template <class Row, std::string RemoteGameConfig::* Text>
void BindPurchases(Container& container) {
    container.Bind<IRemoteProvider<Row>>().template To<PurchasesProvider<Row, Text>>().Single();
}

}  // namespace

void RemoteProviderInstaller::Install(Container& container) {
    container.Bind<ILocalizationRemoteProvider>().To<PellmarkLocalizationProvider>().Single();
    container.Bind<IEnemyRemoteProvider>().To<PellmarkEnemyRemoteProvider>().Single();
    container.Bind<IAdaptivePerformanceRemoteProvider>().To<PellmarkAdaptivePerformanceRemoteProvider>().Single();

    container.Bind<INoAdsProvider>().To<PellmarkNoAdsProvider>().Single();
    BindPurchases<GemPurchasesRemoteCell, &RemoteGameConfig::RemoteGemPurchases>(container);
    BindPurchases<NoAdsPurchasesRemoteCell, &RemoteGameConfig::RemoteNoAdsPurchases>(container);
    BindPurchases<TowerDefencePurchasesRemoteCell, &RemoteGameConfig::RemoteTowerDefencePurchases>(container);
    BindPurchases<InventoryItemPurchasesRemoteCell, &RemoteGameConfig::RemoteInventoryItemPurchases>(container);
    BindPurchases<ResourcePurchasesRemoteCell, &RemoteGameConfig::RemoteResourcePurchases>(container);
    BindPurchases<TimedResourcePurchasesRemoteCell, &RemoteGameConfig::RemoteTimedResourcePurchases>(container);
    BindPurchases<FuelMaxPurchasesRemoteCell, &RemoteGameConfig::RemoteFuelMaxPurchases>(container);
}

}  // namespace game
