/*
 * Turns a pack into its list of rewards and tells how long its offer lasts. Initialize loads the
 * entries through the base, then lets three remote sources change them; RewardsOf and
 * OfferDuration work with the tuned numbers.
 */
#include "game/shop/purchases/PackPurchases.h"

namespace game {

REGISTER_TYPE(PackPurchasesConfig);

void PackPurchases::Initialize() {
    PurchaseFamily::Initialize();
    TuneBy(_services.Items, [](Entry& entry, const InventoryItemPurchasesRemoteCell& cell) {
        Tune(entry.ResourceRewardCount, cell.ResourceRewardCount);
        Tune(entry.CoinsReward, cell.CoinsReward);
    });
    const auto tunePack = [](Entry& entry, const ResourcePurchasesRemoteCell& cell) {
        Tune(entry.ResourceRewardCount, cell.ResourceRewardCount);
        Tune(entry.GemsReward, cell.GemsReward);
        Tune(entry.CoinsReward, cell.CoinsReward);
    };
    TuneBy(_services.Resources, tunePack);
    // Comes last, so it wins over the rows before it: 10 gems there and 20 here make 20, while 0
    // here leaves the 10.
    TuneBy(_services.Timed, [&](Entry& entry, const TimedResourcePurchasesRemoteCell& cell) {
        tunePack(entry, cell);
        if (cell.OfferDurationMinutes > 0) entry.OfferDurationMinutes = cell.OfferDurationMinutes;
    });
}

TimeSpan PackPurchases::OfferDuration(const IAPProductSO& product) const {
    const Entry* entry = EntryOf(product);
    return entry ? TimeSpan::FromMinutes(entry->OfferDurationMinutes) : TimeSpan::Zero;
}

RewardList PackPurchases::RewardsOf(const Entry& entry) const {
    RewardList rewards;
    if (!entry.ItemId.empty()) rewards.push_back(New<InventoryItemRewardData>(entry.ItemId, entry.ItemRarity));
    AddResource(rewards, _services.Resolver, entry.ResourceReward, entry.ResourceRewardCount, entry);
    // Has to stand before the money is added: after it, a pack of nothing but 500 coins would no
    // longer look empty.
    if (rewards.empty()) return {};
    Add<GemRewardData>(rewards, entry.GemsReward, entry);
    Add<SoftCurrencyRewardData>(rewards, entry.CoinsReward, entry);
    return rewards;
}

}  // namespace game
