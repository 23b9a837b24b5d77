#pragma once

// What purchases give as the publisher tunes it, a row for each product.

namespace game {

/// Asked at the moment of use; without a table there are no rows.
template <class Row>
class IRemoteProvider {
public:
    virtual ~IRemoteProvider() = default;
    virtual std::vector<Row> GetRemoteData() const = 0;
};

struct GemPurchasesRemoteCell {
    std::string ProductId;
    int FirstPrice = 0;  // gems that the first purchase gives, and each later one
    int DefaultPrice = 0;
    std::string PackName;
    REFLECT(GemPurchasesRemoteCell, ProductId, FirstPrice, DefaultPrice, PackName)
};

struct NoAdsPurchasesRemoteCell {
    std::string ProductId;
    int SkipDays = 0;
    int GemBonus = 0;
    int ResourceId1 = 0;
    int ResourceCount1 = 0;
    int ResourceId2 = 0;
    int ResourceCount2 = 0;
    REFLECT(NoAdsPurchasesRemoteCell, ProductId, SkipDays, GemBonus, ResourceId1, ResourceCount1, ResourceId2,
            ResourceCount2)
};

struct TowerDefensePurchasesRemoteCell {
    std::string ProductId;
    int BioCoreStartValue = 0;
    int GemsReward = 0;
    int CoinsReward = 0;
    REFLECT(TowerDefensePurchasesRemoteCell, ProductId, BioCoreStartValue, GemsReward, CoinsReward)
};

struct InventoryItemPurchasesRemoteCell {
    std::string ProductId;
    int ResourceRewardCount = 0;
    int CoinsReward = 0;
    REFLECT(InventoryItemPurchasesRemoteCell, ProductId, ResourceRewardCount, CoinsReward)
};

struct ResourcePurchasesRemoteCell {
    std::string ProductId;
    int ResourceRewardCount = 0;
    int GemsReward = 0;
    int CoinsReward = 0;
    REFLECT(ResourcePurchasesRemoteCell, ProductId, ResourceRewardCount, GemsReward, CoinsReward)
};

struct TimedResourcePurchasesRemoteCell : ResourcePurchasesRemoteCell {
    float OfferDurationMinutes = 0;
    REFLECT_DERIVED(TimedResourcePurchasesRemoteCell, ResourcePurchasesRemoteCell, OfferDurationMinutes)
};

struct FuelMaxPurchasesRemoteCell {
    std::string ProductId;
    int MaxFuelBonus = 0;
    REFLECT(FuelMaxPurchasesRemoteCell, ProductId, MaxFuelBonus)
};

}  // namespace game
