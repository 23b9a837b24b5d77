/*
 * Sells a game without adverts, optionally with skip days, gems and resources. RewardsOf turns a
 * tuned config entry into rewards, and Execute carries out the two kinds that concern adverts,
 * while IsFor declines the others. Owning any product of the family counts as having bought the
 * removal.
 */
#include "game/shop/purchases/NoAdsPurchases.h"

#include "game/economy/resources/IResourceDataRepository.h"
#include "game/lootbox/rewards/PurchaseRewardData.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/publisher/PublisherLink.h"
#include "game/shop/IAdSkipStateService.h"
#include "game/shop/INoAdsProvider.h"
#include "game/shop/IPurchasedProducts.h"

namespace game {

REGISTER_TYPE(NoAdsPurchasesConfig);

// That adverts are off is the publisher layer's to remember. It may have lost it.
void NoAdsPurchasesService::Initialize() {
    PurchaseFamily::Initialize();
    TuneByRemote();
    if (IsNoAdsPurchased() && !_services.NoAds.IsNoAds()) PublisherLink::NoAds();
}

bool NoAdsPurchasesService::IsNoAdsPurchased() const {
    return std::ranges::any_of(Entries(),
                               [&](const Entry& entry) { return _services.Purchased.IsPurchased(entry.Product); });
}
// Needs an owned product whose entry has skip days. It reads the tuned entry, so the answer
// follows the current config and not what was once sold.
bool NoAdsPurchasesService::IsVipPurchased() const {
    return std::ranges::any_of(Entries(), [&](const Entry& entry) {
        return entry.SkipDays > 0 && _services.Purchased.IsPurchased(entry.Product);
    });
}

bool NoAdsPurchasesService::IsFor(const IRewardData& reward) const {
    return dynamic_cast<const NoAdsRewardData*>(&reward) || dynamic_cast<const SkipDaysAdsRewardData*>(&reward);
}
void NoAdsPurchasesService::Execute(const IRewardData& reward) {
    const auto* skip = dynamic_cast<const SkipDaysAdsRewardData*>(&reward);
    // Relies on IsFor having been asked: whatever isn't a skip reward is taken for the removal of
    // adverts.
    if (!skip) return PublisherLink::NoAds();
    if (skip->GetVipPackDays() > 0) _services.AdSkip.AddNoRewardAdsDays(TimeSpan::FromDays(skip->GetVipPackDays()));
}

void NoAdsPurchasesService::TuneByRemote() {
    const auto tuneResource = [&](Ptr<ResourceData>& resource, int& count, int id, int remoteCount) {
        // Resource and count are tuned together or not at all. With an id of 0, or one that the
        // repository doesn't know, both stay as configured, even if the remote cell has a count.
        const Ptr<ResourceData> remote = id > 0 ? _services.Resources.TryGetResource(id) : nullptr;
        if (!remote) return;
        resource = remote;
        Tune(count, remoteCount);
    };
    TuneBy(_services.Remote, [&](Entry& entry, const NoAdsPurchasesRemoteCell& cell) {
        Tune(entry.SkipDays, cell.SkipDays);
        Tune(entry.GemBonus, cell.GemBonus);
        tuneResource(entry.ResourceType1, entry.ResourceCount1, cell.ResourceId1, cell.ResourceCount1);
        tuneResource(entry.ResourceType2, entry.ResourceCount2, cell.ResourceId2, cell.ResourceCount2);
    });
}

RewardList NoAdsPurchasesService::RewardsOf(const Entry& entry) const {
    // The order matters to a purchase that is tried again, as Give goes on by index. With 30
    // SkipDays the list is the removal, the 30 days, then gems and resources; with 0 the days are
    // left out.
    RewardList rewards{New<NoAdsRewardData>()};
    if (entry.SkipDays > 0) rewards.push_back(New<SkipDaysAdsRewardData>(entry.SkipDays));
    Add<GemRewardData>(rewards, entry.GemBonus, entry);
    AddResource(rewards, _services.Resolver, entry.ResourceType1, entry.ResourceCount1, entry);
    AddResource(rewards, _services.Resolver, entry.ResourceType2, entry.ResourceCount2, entry);
    return rewards;
}

}  // namespace game
