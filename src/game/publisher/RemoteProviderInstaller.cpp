#include "game/publisher/RemoteProviderInstaller.h"

#include "game/device/IAdaptivePerformanceRemoteProvider.h"
#include "game/entities/enemies/EnemyRemoteData.h"
#include "game/localization/ILocalizationRemoteProvider.h"
#include "game/lootbox/LootboxRemoteProviders.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkInfo.h"
#include "game/publisher/PellmarkManager.h"
#include "game/publisher/PellmarkRemoteConfig.h"
#include "game/publisher/PellmarkRemoteUtility.h"
#include "game/publisher/ShopRemoteProviderInstaller.h"
#include "game/shop/INoAdsProvider.h"
#include "game/ui/settings/ISettingsRemoteProvider.h"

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
        return PellmarkRemoteUtility::GetBalance<EnemyRemoteData>(&InGameBalanceContainer::Enemy, "Enemy").Enemies;
    }
};

class PellmarkAdaptivePerformanceRemoteProvider final : public Object, public IAdaptivePerformanceRemoteProvider {
public:
    std::vector<int> QualityThresholds() const override { return Tuning().GraphicsQuality.QualityThresholds; }
    std::vector<int> QualityWeights() const override { return Tuning().GraphicsQuality.QualityWeights; }
};

class PellmarkSettingsRemoteProvider final : public Object, public ISettingsRemoteProvider {
public:
    std::string DiscordLink() const override { return Tuning().DiscordLink; }
    bool IsLocalizationEnabled() const override { return Tuning().IsLocalizationEnabled; }
    std::string AppVersion() const override { return Pellmark::info.gameVersion; }
};

template <class Contract, RemoteBalanceBlock InGameBalanceContainer::* Block>
class LootboxProvider final : public Object, public Contract {
public:
    std::optional<std::string> GetRemoteJson() const override {
        const RemoteBalanceBlock& block = Tuning().InGameBalance.*Block;
        return block.IsEnabled ? std::optional(block.Data) : std::nullopt;
    }
};
template <class Contract, RemoteBalanceBlock InGameBalanceContainer::* Block>
void BindLootboxes(Container& container) {
    container.Bind<Contract>().template To<LootboxProvider<Contract, Block>>().Single();
}

class PellmarkNoAdsProvider final : public Object, public INoAdsProvider {
public:
    bool IsNoAds() const override { return Pellmark::IsNoAds(); }
};

}  // namespace

void RemoteProviderInstaller::Install(Container& container) {
    container.Bind<ILocalizationRemoteProvider>().To<PellmarkLocalizationProvider>().Single();
    container.Bind<IEnemyRemoteProvider>().To<PellmarkEnemyRemoteProvider>().Single();
    container.Bind<IAdaptivePerformanceRemoteProvider>().To<PellmarkAdaptivePerformanceRemoteProvider>().Single();
    container.Bind<ISettingsRemoteProvider>().To<PellmarkSettingsRemoteProvider>().Single();
    BindLootboxes<ILootboxDropRemoteProvider, &InGameBalanceContainer::LootboxDrop>(container);
    BindLootboxes<ILootboxShopGuaranteeRemoteProvider, &InGameBalanceContainer::LootboxShopGuarantee>(container);
    container.Bind<INoAdsProvider>().To<PellmarkNoAdsProvider>().Single();
    container.Install<ShopRemoteProviderInstaller>();
}

}  // namespace game
