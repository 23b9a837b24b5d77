/*
 * Compares a saved expiry date with server time to tell whether adverts are still skipped, and
 * moves that date on when more time is added.
 */
#include "game/shop/noads/AdSkipStateService.h"

#include "game/economy/timers/IServerTimeService.h"

namespace game {

bool AdSkipStateService::IsNoRewardAds() const {
    return _record->ExpireSkipAdsDateTicks > _clock.CurrentInterpolatedServerTime();
}
bool AdSkipStateService::OneDayToRewardedAdsExpire() const {
    return _record->ExpireSkipAdsDateTicks > _clock.CurrentInterpolatedServerTime() + TimeSpan::FromDays(1);
}

void AdSkipStateService::AddNoRewardAdsDays(TimeSpan span) {
    const DateTime now = _clock.CurrentInterpolatedServerTime();
    // New time is added to what is left: 2 days left and 7 more make 9. An expired or unset date
    // counts from now.
    _record->ExpireSkipAdsDateTicks = std::max(_record->ExpireSkipAdsDateTicks, now) + span;
    _record.Save();
}

}  // namespace game
