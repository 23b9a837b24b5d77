/*
 * Declares the configuration, the save record and the service for purchases that raise bio cores.
 * The service plays three parts: as a purchase family it lists rewards, as an executer it applies
 * them, and through its context it shows the outcome as two reactive fields. Initialize must come
 * before the fields are relied on.
 */
#pragma once

#include "game/lootbox/rewards/IRewardService.h"
#include "game/save/SavedRecord.h"
#include "game/shop/ITowerDefensePurchasesContext.h"
#include "game/shop/purchases/PurchaseFamily.h"

namespace game {

class TowerDefensePurchasesConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/Purchases/TowerDefensePurchasesConfig";
    struct Entry {
        Ptr<IAPProductSO> Product;
        int BioCoreStartValue = 0;
        // Comes from the configuration alone; remote rows tune only the numbers.
        bool IsBioCoreX2 = false;
        int GemsReward = 0;
        int CoinsReward = 0;
        REFLECT(Entry, Product, BioCoreStartValue, IsBioCoreX2, GemsReward, CoinsReward)
    };
    std::vector<Entry> Entries;
    REFLECT(TowerDefensePurchasesConfig, Entries)
};

struct TowerDefensePurchasesSaveData : RootSaveData {
    // Spelled otherwise than the class. It has to stay so, or values saved under it would no
    // longer be found.
    static constexpr std::string_view SaveKey = "TowerDefencePurchases";
    int BioCoreStartValue = 0;  // of all packs together
    REFLECT_DERIVED(TowerDefensePurchasesSaveData, RootSaveData, BioCoreStartValue)
};

/// More bio cores for defense raids.
class TowerDefensePurchasesService final : public PurchaseFamily<TowerDefensePurchasesConfig>,
                                           public ITowerDefensePurchasesContext,
                                           public IRewardExecuter {
public:
    TowerDefensePurchasesService(ISOLoader& loader, Optional<IRemoteProvider<TowerDefensePurchasesRemoteCell>> remote,
                                 ISaveService& saves, IMilestonesService& milestones)
        : PurchaseFamily(loader), _remote(std::move(remote)), _record(saves), _milestones(milestones) {}

    void Initialize() override;
    // The field belongs to the service, so the reference must not be used after it is gone.
    IReactiveField<int>& BioCoreStartValue() override { return _startValue; }
    IReactiveField<bool>& IsBioCoreX2() override { return _isX2; }

    bool IsFor(const IRewardData& reward) const override;
    void Execute(const IRewardData& reward) override;

private:
    RewardList RewardsOf(const Entry& entry) const override;

    // May be empty: then TuneBy returns at once and the configured numbers stand.
    Ref<IRemoteProvider<TowerDefensePurchasesRemoteCell>> _remote;
    SavedRecord<TowerDefensePurchasesSaveData> _record;
    IMilestonesService& _milestones;
    ReactiveField<int> _startValue;
    ReactiveField<bool> _isX2;
};

}  // namespace game
