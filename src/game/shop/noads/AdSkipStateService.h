/*
 * Keeps a single saved date up to which adverts are skipped. The answers are worked out from it on
 * each call, so the state runs out by itself with no event to tell of it.
 */
#pragma once

#include "game/save/SavedRecord.h"
#include "game/shop/IAdSkipStateService.h"

namespace game {

class IServerTimeService;

struct AdSkipSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "AdSkipData";
    DateTime ExpireSkipAdsDateTicks;  // never had one: Min
    AdSkipSaveData() { Version = 1; }
    REFLECT_DERIVED(AdSkipSaveData, RootSaveData, ExpireSkipAdsDateTicks)
};

class AdSkipStateService final : public Object, public IAdSkipStateService {
public:
    AdSkipStateService(ISaveService& saveService, IServerTimeService& clock) : _record(saveService), _clock(clock) {}
    bool IsNoRewardAds() const override;
    // Stays true after the time has run out, since expiry leaves the old date in place.
    bool IsUserHadSkipAds() const override { return _record->ExpireSkipAdsDateTicks != DateTime::Min; }
    bool OneDayToRewardedAdsExpire() const override;
    void AddNoRewardAdsDays(TimeSpan span) override;

private:
    SavedRecord<AdSkipSaveData> _record;
    IServerTimeService& _clock;
};

}  // namespace game
