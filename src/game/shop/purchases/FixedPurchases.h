/*
 * Gives a product the rewards that its config entry lists, without any calculation or saved state
 * of its own. The shared PurchaseFamily does the rest, and RewardsOf is the one answer this family
 * adds to it.
 */
#pragma once

#include "game/shop/purchases/PurchaseFamily.h"

namespace game {

class FixedPurchasesConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/Purchases/FixedPurchasesConfig";
    struct Entry {
        Ptr<IAPProductSO> Product;
        RewardList Rewards;
        REFLECT(Entry, Product, Rewards)
    };
    std::vector<Entry> Entries;
    REFLECT(FixedPurchasesConfig, Entries)
};

/// Products that give what content lists, always: double damage for good.
class FixedPurchases final : public PurchaseFamily<FixedPurchasesConfig> {
public:
    using PurchaseFamily::PurchaseFamily;

private:
    RewardList RewardsOf(const Entry& entry) const override { return entry.Rewards; }
};

}  // namespace game
