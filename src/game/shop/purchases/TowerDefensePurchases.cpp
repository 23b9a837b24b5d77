/*
 * Sells bio core boosts: builds the reward list of a product and, once such a reward is executed,
 * keeps the result. The start value lives in this service's own save record, the X2 in a
 * milestone, and reactive fields announce both. Initialize fills those fields from what was kept.
 */
#include "game/shop/purchases/TowerDefensePurchases.h"

#include "game/economy/IMilestonesService.h"
#include "game/lootbox/rewards/PurchaseRewardData.h"

namespace game {

REGISTER_TYPE(TowerDefensePurchasesConfig);

namespace {
constexpr std::string_view X2Milestone = "bio_core_x2_purchased";
}

void TowerDefensePurchasesService::Initialize() {
    PurchaseFamily::Initialize();
    TuneBy(_remote, [](Entry& entry, const TowerDefensePurchasesRemoteCell& cell) {
        // Remote data may change a start value but not bring one in: with 0 in the entry, a remote
        // 5 is ignored.
        if (entry.BioCoreStartValue > 0) Tune(entry.BioCoreStartValue, cell.BioCoreStartValue);
        Tune(entry.GemsReward, cell.GemsReward);
        Tune(entry.CoinsReward, cell.CoinsReward);
    });
    _startValue.Notify(_record->BioCoreStartValue);
    _isX2.Notify(_milestones.IsReached(X2Milestone));
}

bool TowerDefensePurchasesService::IsFor(const IRewardData& reward) const {
    return dynamic_cast<const BioCoreStartValueRewardData*>(&reward) ||
           dynamic_cast<const BioCoreX2RewardData*>(&reward);
}
void TowerDefensePurchasesService::Execute(const IRewardData& reward) {
    const auto* start = dynamic_cast<const BioCoreStartValueRewardData*>(&reward);
    // IsFor lets two kinds through, so whatever isn't a start value is taken for the X2. A third
    // kind needs its own branch.
    if (!start) {
        _milestones.Reach(X2Milestone);
        return _isX2.Notify(true);
    }
    // A later pack adds to the value and doesn't replace it: 3, then 2, make 5.
    _record->BioCoreStartValue = AddSaturated(_record->BioCoreStartValue, start->GetCount());
    _record.Save();
    _startValue.Notify(_record->BioCoreStartValue);
}

RewardList TowerDefensePurchasesService::RewardsOf(const Entry& entry) const {
    RewardList rewards;
    Add<GemRewardData>(rewards, entry.GemsReward, entry);
    Add<SoftCurrencyRewardData>(rewards, entry.CoinsReward, entry);
    if (entry.BioCoreStartValue > 0) rewards.push_back(New<BioCoreStartValueRewardData>(entry.BioCoreStartValue));
    if (entry.IsBioCoreX2) rewards.push_back(New<BioCoreX2RewardData>());
    return rewards;
}

}  // namespace game
