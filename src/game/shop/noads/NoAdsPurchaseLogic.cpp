/*
 * Works out how much of the game without adverts a player already has, and so whether there is
 * anything left to sell. The state is derived afresh on each call from the purchases, the adverts
 * and the skip time. Listeners are told when purchases become ready and after a product is bought.
 */
#include "game/shop/noads/NoAdsPurchaseLogic.h"

#include "game/economy/IMilestonesService.h"
#include "game/publisher/PublisherLink.h"
#include "game/shop/IAdSkipStateService.h"
#include "game/shop/IIAPPurchaseBroadcaster.h"
#include "game/shop/INoAdsProvider.h"
#include "game/shop/purchases/NoAdsPurchases.h"

namespace game {

namespace {
constexpr std::string_view ShownMilestone = "ads.no_ads_shown";
}

NoAdsPurchaseLogic::NoAdsPurchaseLogic(const Services& services) : _services(services) {
    _services.Purchases.WhenReady(Bind<&NoAdsPurchaseLogic::Tell>(this));
    _services.Purchases.OnProductPurchasedNonRewardLogic.Add(Bind<&NoAdsPurchaseLogic::Tell>(this));
}

bool NoAdsPurchaseLogic::IsInited() const { return _services.Purchases.IsReady(); }
bool NoAdsPurchaseLogic::IsAnyNoAdsAvailable() const {
    // IsInited matters here: before that the state is ErrorState, which also differs from
    // WithSkipAds and would pass as available.
    return PublisherLink::HasAdverts() && IsInited() && GetNoAdsState() != NoAdsState::WithSkipAds;
}

NoAdsState NoAdsPurchaseLogic::GetNoAdsState() const {
    if (!IsInited()) return NoAdsState::ErrorState;
    if (!_services.NoAds.IsNoAds() && !_services.Packs.IsNoAdsPurchased()) return NoAdsState::WithoutNoAds;
    // With 30 hours of skipping left there is nothing to sell. With 20 left it already counts as
    // gone, so it can be renewed before it ends.
    if (_services.AdSkip.OneDayToRewardedAdsExpire()) return NoAdsState::WithSkipAds;
    return _services.Packs.IsVipPurchased() ? NoAdsState::WithoutSkipAdsAndHaveVipPack : NoAdsState::WithoutSkipAds;
}

bool NoAdsPurchaseLogic::IsNoAdsOfferShown() const { return _services.Milestones.IsReached(ShownMilestone); }
void NoAdsPurchaseLogic::MarkNoAdsOfferShown() { _services.Milestones.Reach(ShownMilestone); }

}  // namespace game
