/*
 * Works out how many gems a product gives, with one amount for the first purchase and another for
 * later ones. Amounts and pack names come from the config entry after remote tuning.
 */
#include "game/shop/purchases/GemPurchases.h"

#include "game/localization/LocalizationService.h"
#include "game/shop/IPurchasedProducts.h"

namespace game {

REGISTER_TYPE(GemPurchasesConfig);

void GemPurchasesService::Initialize() {
    PurchaseFamily::Initialize();
    TuneBy(_remote, [](Entry& entry, const GemPurchasesRemoteCell& cell) {
        Tune(entry.FirstPrice, cell.FirstPrice);
        Tune(entry.DefaultPrice, cell.DefaultPrice);
        if (!cell.PackName.empty()) entry.PackName = cell.PackName;
    });
}

int GemPurchasesService::GetPrice(const IAPProductSO& product) const {
    const Entry* entry = EntryOf(product);
    if (!entry) return 0;
    // The answer changes once the product counts as purchased. With 200 and 100, a first buyer
    // gets 200 only if the rewards are fetched before the purchase is marked, as HandlePurchase
    // does.
    return _purchased.IsPurchased(product.Name()) ? entry->DefaultPrice : entry->FirstPrice;
}
int GemPurchasesService::GetDefaultPrice(const IAPProductSO& product) const {
    const Entry* entry = EntryOf(product);
    return entry ? entry->DefaultPrice : 0;
}
std::string GemPurchasesService::GetPackName(const IAPProductSO& product) const {
    const Entry* entry = EntryOf(product);
    return Localization::Text(entry && !entry->PackName.empty() ? entry->PackName : product.PackName);
}

RewardList GemPurchasesService::RewardsOf(const Entry& entry) const {
    RewardList rewards;
    Add<GemRewardData>(rewards, GetPrice(*entry.Product), entry);
    return rewards;
}

}  // namespace game
