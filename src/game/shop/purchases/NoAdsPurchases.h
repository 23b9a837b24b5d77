/*
 * Declares the purchases that take adverts away: a configuration with the entries, and a service
 * that both lists what a product gives and carries out rewards. The base finds the entry for a
 * product and asks RewardsOf for its list; IsFor says which rewards Execute takes. Initialize has
 * to run before a product is looked up, since the base loads its entries there.
 */
#pragma once

#include "game/lootbox/rewards/IRewardService.h"
#include "game/shop/purchases/PurchaseFamily.h"

namespace game {

class IAdSkipStateService;
class INoAdsProvider;
class IPurchasedProducts;
class ResourceRewardResolver;

class NoAdsPurchasesConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/Purchases/NoAdsPurchasesConfig";
    struct Entry {
        // Has to be set: the base reads its name at each lookup.
        Ptr<IAPProductSO> Product;
        int SkipDays = 0;
        int GemBonus = 0;
        Ptr<ResourceData> ResourceType1;
        int ResourceCount1 = 0;
        Ptr<ResourceData> ResourceType2;
        int ResourceCount2 = 0;
        REFLECT(Entry, Product, SkipDays, GemBonus, ResourceType1, ResourceCount1, ResourceType2, ResourceCount2)
    };
    std::vector<Entry> Entries;
    REFLECT(NoAdsPurchasesConfig, Entries)
};

/// No adverts for good, and with some packs no need to watch rewarded ones for so many days.
class NoAdsPurchasesService final : public PurchaseFamily<NoAdsPurchasesConfig>, public IRewardExecuter {
public:
    struct Services : Dependencies {
        ISOLoader& Loader;
        Optional<IRemoteProvider<NoAdsPurchasesRemoteCell>> Remote;
        IResourceDataRepository& Resources;
        ResourceRewardResolver& Resolver;
        IPurchasedProducts& Purchased;
        INoAdsProvider& NoAds;
        IAdSkipStateService& AdSkip;
    };
    // The copy in _services still refers to the same loader and services, so these must outlive
    // this object.
    explicit NoAdsPurchasesService(const Services& services) : PurchaseFamily(services.Loader), _services(services) {}

    void Initialize() override;
    bool IsNoAdsPurchased() const;
    /// A pack with days without videos.
    bool IsVipPurchased() const;

    bool IsFor(const IRewardData& reward) const override;
    void Execute(const IRewardData& reward) override;

private:
    void TuneByRemote();
    RewardList RewardsOf(const Entry& entry) const override;

    Services _services;
};

}  // namespace game
