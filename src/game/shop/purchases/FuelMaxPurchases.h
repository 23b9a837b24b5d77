#pragma once

#include "game/lootbox/rewards/IRewardService.h"
#include "game/save/SavedRecord.h"
#include "game/shop/purchases/PurchaseFamily.h"

namespace game {

class IFuelService;
class IPurchasedProducts;

class FuelMaxPurchasesConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/Purchases/FuelMaxPurchasesConfig";
    struct Entry {
        Ptr<IAPProductSO> Product;
        int MaxFuelBonus = 0;
        REFLECT(Entry, Product, MaxFuelBonus)
    };
    std::vector<Entry> Entries;
    REFLECT(FuelMaxPurchasesConfig, Entries)
};

struct FuelMaxPurchasesSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "FuelMaxPurchasesSaveData";
    struct PurchaseRecord {
        std::string ProductId;
        int AppliedMaxFuelBonus = 0;  // as it was sold, whatever it is tuned to later
        REFLECT(PurchaseRecord, ProductId, AppliedMaxFuelBonus)
    };
    std::vector<PurchaseRecord> Purchases;
    REFLECT_DERIVED(FuelMaxPurchasesSaveData, RootSaveData, Purchases)
};

/// A larger tank, which from the first one on also fills faster.
class FuelMaxPurchasesService final : public PurchaseFamily<FuelMaxPurchasesConfig>, public IRewardExecuter {
public:
    struct Services : Dependencies {
        ISOLoader& Loader;
        Optional<IRemoteProvider<FuelMaxPurchasesRemoteCell>> Remote;
        ISaveService& Saves;
        IFuelService& Fuel;
        IPurchasedProducts& Purchased;
    };
    explicit FuelMaxPurchasesService(const Services& services)
        : PurchaseFamily(services.Loader), _record(services.Saves), _services(services) {}

    void Initialize() override;
    /// What was bought before. The tank needs it earlier than the rest: it counts what has filled up meanwhile.
    void TellTank() const;

    bool IsFor(const IRewardData& reward) const override;
    void Execute(const IRewardData& reward) override;

private:
    RewardList RewardsOf(const Entry& entry) const override;
    void AddMaxPurchasedFuel(const std::string& productId, int bonus);

    SavedRecord<FuelMaxPurchasesSaveData> _record;
    Services _services;
};

}  // namespace game
