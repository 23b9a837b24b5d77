#pragma once

#include "game/inventory/InventoryItem.h"
#include "game/shop/purchases/PurchaseFamily.h"

namespace game {

class PackPurchasesConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/Purchases/PackPurchasesConfig";
    struct Entry {
        Ptr<IAPProductSO> Product;
        std::string ItemId;  // something to wear, or none
        InventoryRarity ItemRarity;
        Ptr<ResourceData> ResourceReward;
        int ResourceRewardCount = 0;
        int GemsReward = 0;
        int CoinsReward = 0;
        float OfferDurationMinutes = 0;  // from the first sight on; 0: always
        REFLECT(Entry, Product, ItemId, ItemRarity, ResourceReward, ResourceRewardCount, GemsReward, CoinsReward,
                OfferDurationMinutes)
    };
    std::vector<Entry> Entries;
    REFLECT(PackPurchasesConfig, Entries)
};

/// Packs with an item, a resource or both, and some money beside it. A pack without either can't be sold.
class PackPurchases final : public PurchaseFamily<PackPurchasesConfig> {
public:
    struct Services : Dependencies {
        ISOLoader& Loader;
        ResourceRewardResolver& Resolver;
        Optional<IRemoteProvider<InventoryItemPurchasesRemoteCell>> Items;
        Optional<IRemoteProvider<ResourcePurchasesRemoteCell>> Resources;
        Optional<IRemoteProvider<TimedResourcePurchasesRemoteCell>> Timed;
    };
    explicit PackPurchases(const Services& services) : PurchaseFamily(services.Loader), _services(services) {}

    void Initialize() override;
    /// Zero for one that can always be had, and for a product that is no pack.
    TimeSpan OfferDuration(const IAPProductSO& product) const;

private:
    RewardList RewardsOf(const Entry& entry) const override;

    Services _services;
};

}  // namespace game
