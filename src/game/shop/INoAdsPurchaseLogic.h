#pragma once

namespace game {

/// A game without adverts, and the skip of rewarded videos that comes with some of it.
enum class NoAdsState {
    WithoutNoAds,
    WithoutSkipAds,  // or with its last day
    WithSkipAds,
    WithoutSkipAdsAndHaveVipPack,
    ErrorState  // the store isn't ready yet
};
REFLECT_ENUM(NoAdsState, WithoutNoAds, WithoutSkipAds, WithSkipAds, WithoutSkipAdsAndHaveVipPack, ErrorState)

/// Which packs against adverts can still be sold.
class INoAdsPurchaseLogic {
public:
    virtual ~INoAdsPurchaseLogic() = default;
    /// The store is ready.
    virtual bool IsInited() const = 0;
    virtual NoAdsState GetNoAdsState() const = 0;
    /// There is something left to buy. Never where there are no adverts.
    virtual bool IsAnyNoAdsAvailable() const = 0;

    /// Was she ever offered one? The display has a button for it from then on.
    virtual bool IsNoAdsOfferShown() const = 0;
    virtual void MarkNoAdsOfferShown() = 0;

    /// The store got ready, or something was bought. Time changes it without a word.
    Event<> OnNoAdsLogicUpdated;
};

}  // namespace game
