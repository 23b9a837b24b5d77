#pragma once

namespace game {

/// Who has bought it gets what rewarded videos give, and sees none. On the server's time.
class IAdSkipStateService {
public:
    virtual ~IAdSkipStateService() = default;
    /// It runs now.
    virtual bool IsNoRewardAds() const = 0;
    /// Ever.
    virtual bool IsUserHadSkipAds() const = 0;
    /// It runs, and more than a day is left.
    virtual bool OneDayToRewardedAdsExpire() const = 0;
    /// What still runs is prolonged. TimeSpan::Max is for good.
    virtual void AddNoRewardAdsDays(TimeSpan span) = 0;
};

}  // namespace game
