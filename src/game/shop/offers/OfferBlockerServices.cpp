/*
 * Holds back offers by two separate rules: one for what has been bought or has run out, the other
 * for what has been shown today. Each reads from a config asset which offers it applies to. The
 * daily rule also keeps a saved list of shown offers, which its constructor empties when the date
 * has changed.
 */
#include "game/shop/offers/OfferBlockerServices.h"

#include "game/assets/SOLoader.h"
#include "game/shop/INoAdsPurchaseLogic.h"
#include "game/shop/IPurchasedProducts.h"
#include "game/shop/ITimedResourcePurchasesContext.h"

namespace game {

REGISTER_TYPE(PurchasedOfferBlockerConfig);
REGISTER_TYPE(DailyOfferShownBlockerConfig);

PurchasedOfferBlockerService::PurchasedOfferBlockerService(ISOLoader& loader, IPurchasedProducts& purchased,
                                                           INoAdsPurchaseLogic& noAds,
                                                           ITimedResourcePurchasesContext& timed)
    : _config(loader.LoadOrThrow<PurchasedOfferBlockerConfig>()), _purchased(purchased), _noAds(noAds), _timed(timed) {}

bool PurchasedOfferBlockerService::IsBlocked(OfferType offer) const {
    const auto entry = std::ranges::find(_config->Entries, offer, &PurchasedOfferBlockerConfig::Entry::Offer);
    // An offer without an entry is free to appear, except that of no adverts, which is blocked
    // once nothing of it can be sold. An entry for it would take the place of that rule.
    if (entry == _config->Entries.end()) return offer == OfferType::NoAds && !_noAds.IsAnyNoAdsAvailable();
    return _purchased.IsPurchased(entry->Product) || _timed.IsExpired(*entry->Product);
}

DailyOfferShownBlockerService::DailyOfferShownBlockerService(ISOLoader& loader, ISaveService& saveService)
    : _config(loader.LoadOrThrow<DailyOfferShownBlockerConfig>()), _record(saveService) {
    const std::string today = DateTime::UtcNow().ToDateText();
    // A new save has no date yet and so takes the path of a new day. Another start on the same day
    // keeps the list.
    if (_record->LastResetDateUtc == today) return;
    _record->LastResetDateUtc = today;
    _record->ShownOfferTypeIds.clear();
    _record.Save();
}

void DailyOfferShownBlockerService::MarkShown(OfferType offer) {
    // Offers that aren't limited, or are marked already, return early, so the list gets no
    // duplicates and nothing is saved needlessly.
    if (std::ranges::count(_config->Entries, offer) == 0 || IsBlockedToday(offer)) return;
    _record->ShownOfferTypeIds.push_back(static_cast<int>(offer));
    _record.Save();
}
bool DailyOfferShownBlockerService::IsBlockedToday(OfferType offer) const {
    // The config is asked too, so an offer taken off it is free again at once, even if the save
    // still lists it.
    return std::ranges::count(_config->Entries, offer) > 0 &&
           std::ranges::count(_record->ShownOfferTypeIds, static_cast<int>(offer)) > 0;
}

}  // namespace game
