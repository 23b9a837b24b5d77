/*
 * Gives features their remote values through contracts of their own, so that they need not know
 * the publisher's configuration. Each provider is a thin adapter without fields: it looks into the
 * configuration or the SDK when it is asked, so a later call sees what has arrived since, while a
 * value that a feature has kept stays as it was. Install() ties the contracts to these adapters
 * and leaves the shop's to ShopRemoteProviderInstaller.
 */
#include "game/publisher/RemoteProviderInstaller.h"

#include "game/device/IAdaptivePerformanceRemoteProvider.h"
#include "game/entities/enemies/EnemyRemoteData.h"
#include "game/localization/ILocalizationRemoteProvider.h"
#include "game/lootbox/LootboxRemoteProviders.h"
#include "game/publisher/PublisherInfo.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherRemoteUtility.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"
#include "game/publisher/ShopRemoteProviderInstaller.h"
#include "game/shop/INoAdsProvider.h"
#include "game/ui/settings/ISettingsRemoteProvider.h"

namespace game {

namespace {

// Asked anew for each value instead of being kept, so that a provider follows Current() when that
// comes to return another variant.
const RemoteGameConfigVariant& Tuning() { return PublisherTuning::remoteConfig.Current(); }

class PublisherLocalizationProvider final : public Object, public ILocalizationRemoteProvider {
public:
    // The other methods don't check this themselves: before the SDK is initialized they answer
    // from whatever the configuration holds then.
    bool IsReady() const override { return PublisherSdk::initialized; }
    bool IsLocalizationEnabled() const override { return Tuning().IsLocalizationEnabled; }
    std::vector<LocalizationRemoteEntry> Entries() const override {
        std::vector<LocalizationRemoteEntry> entries;
        for (const LocalizationData& text : PublisherRemoteConfig::localization) {
            LocalizationRemoteEntry& entry = entries.emplace_back(LocalizationRemoteEntry{.Code = text.code});
            // Walks the fields by reflection, so a field added to LocalizationData becomes a
            // language here, under its own name. Each described field must be a std::string,
            // because the cast from void* is not checked.
            LocalizationData::Describe().ForEachField(&text, [&](const Field& field, const void* value) {
                if (field.Name != "code") {
                    entry.TextsByCode[std::string(field.Name)] = *static_cast<const std::string*>(value);
                }
            });
        }
        return entries;
    }
};

class PublisherEnemyRemoteProvider final : public Object, public IEnemyRemoteProvider {
public:
    std::vector<EnemyRemoteCell> GetRemoteData() const override {
        return PublisherRemoteUtility::GetBalance<EnemyRemoteData>(&InGameBalanceContainer::Enemy, "Enemy").Enemies;
    }
};

class PublisherAdaptivePerformanceRemoteProvider final : public Object, public IAdaptivePerformanceRemoteProvider {
public:
    std::vector<int> QualityThresholds() const override { return Tuning().GraphicsQuality.QualityThresholds; }
    std::vector<int> QualityWeights() const override { return Tuning().GraphicsQuality.QualityWeights; }
};

class PublisherSettingsRemoteProvider final : public Object, public ISettingsRemoteProvider {
public:
    std::string DiscordLink() const override { return Tuning().DiscordLink; }
    bool IsLocalizationEnabled() const override { return Tuning().IsLocalizationEnabled; }
    std::string AppVersion() const override { return PublisherSdk::info.gameVersion; }
};

// The block is a template argument, so one body serves several contracts and each still has a
// class of its own to bind.
template <class Contract, RemoteBalanceBlock InGameBalanceContainer::* Block>
class LootboxProvider final : public Object, public Contract {
public:
    std::optional<std::string> GetRemoteJson() const override {
        const RemoteBalanceBlock& block = Tuning().InGameBalance.*Block;
        // A disabled block gives nullopt whatever its Data holds; an enabled one with empty Data
        // gives an empty string, which is not the same answer.
        return block.IsEnabled ? std::optional(block.Data) : std::nullopt;
    }
};
template <class Contract, RemoteBalanceBlock InGameBalanceContainer::* Block>
void BindLootboxes(Container& container) {
    // "template" is needed because the type of Bind<Contract>() depends on a template parameter;
    // without it "<" would be read as a comparison.
    container.Bind<Contract>().template To<LootboxProvider<Contract, Block>>().Single();
}

class PublisherNoAdsProvider final : public Object, public INoAdsProvider {
public:
    bool IsNoAds() const override { return PublisherSdk::IsNoAds(); }
};

}  // namespace

void RemoteProviderInstaller::Install(Container& container) {
    container.Bind<ILocalizationRemoteProvider>().To<PublisherLocalizationProvider>().Single();
    container.Bind<IEnemyRemoteProvider>().To<PublisherEnemyRemoteProvider>().Single();
    container.Bind<IAdaptivePerformanceRemoteProvider>().To<PublisherAdaptivePerformanceRemoteProvider>().Single();
    container.Bind<ISettingsRemoteProvider>().To<PublisherSettingsRemoteProvider>().Single();
    BindLootboxes<ILootboxDropRemoteProvider, &InGameBalanceContainer::LootboxDrop>(container);
    BindLootboxes<ILootboxShopGuaranteeRemoteProvider, &InGameBalanceContainer::LootboxShopGuarantee>(container);
    container.Bind<INoAdsProvider>().To<PublisherNoAdsProvider>().Single();
    container.Install<ShopRemoteProviderInstaller>();
}

}  // namespace game
