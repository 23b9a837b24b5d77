#pragma once

#include "game/assets/SOLoader.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/shop/IIAPRewardMap.h"
#include "game/shop/RemotePurchases.h"

namespace game {

/// A remote value counts only when it is one.
inline void Tune(int& value, int remote) {
    if (remote > 0) value = remote;
}

/// Products that give the same kind of thing: an entry for each in one configuration, which remote rows may tune. An
/// entry says `Product`, and what it gives is told by RewardsOf.
template <class Config>
class PurchaseFamily : public Object, public IAPRewardSource {
public:
    using Entry = Config::Entry;
    explicit PurchaseFamily(ISOLoader& loader) : _loader(loader) {}

    void Initialize() override { _entries = _loader.LoadOrThrow<Config>()->Entries; }
    bool Handles(const IAPProductSO& product) const final { return EntryOf(product); }
    RewardList GetRewards(const IAPProductSO& product) const final {
        const Entry* entry = EntryOf(product);
        return entry ? RewardsOf(*entry) : RewardList();
    }

protected:
    virtual RewardList RewardsOf(const Entry& entry) const = 0;

    /// Calls with each entry for which there is a remote row.
    template <class Cell, class Change>
    void TuneBy(const Ref<IRemoteProvider<Cell>>& remote, const Change& change) {
        if (!remote) return;
        for (const Cell& cell : remote->GetRemoteData()) {
            for (Entry& entry : _entries) {
                if (entry.Product->Name() == cell.ProductId) change(entry, cell);
            }
        }
    }

    const std::vector<Entry>& Entries() const { return _entries; }
    /// Null for a product of another family.
    const Entry* EntryOf(const IAPProductSO& product) const {
        const auto found =
            std::ranges::find(_entries, product.Name(), [](const Entry& entry) { return entry.Product->Name(); });
        return found == _entries.end() ? nullptr : &*found;
    }
    // Nothing below 1. Analytics know the purchase by the place.

    template <std::derived_from<MoneyRewardData> Money>
    static void Add(RewardList& rewards, int count, const Entry& entry) {
        if (count > 0) rewards.push_back(New<Money>(count, PlaceOf(entry)));
    }
    /// Coins are a resource, too.
    static void AddResource(RewardList& rewards, const ResourceRewardResolver& resolver,
                            const Ptr<ResourceData>& resource, int count, const Entry& entry) {
        if (resource && count > 0) rewards.push_back(resolver.Resolve(*resource, count, PlaceOf(entry)));
    }

private:
    static std::string PlaceOf(const Entry& entry) { return "iap_" + entry.Product->Id(); }

    ISOLoader& _loader;
    std::vector<Entry> _entries;
};

}  // namespace game
