/*
 * Turns the limit on an order's total duration into a number of units.
 */
#include "game/home/stations/craft/CraftMaxCountResolver.h"

#include "game/economy/timers/ITimerService.h"
#include "game/home/stations/craft/CraftData.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

constexpr int CountStep = 5;

int CraftMaxCountResolver::Resolve(const CraftData& craft) const {
    const int limit = PublisherTuning::remoteConfig.Current().CraftMaxTotalDurationSeconds;
    const double unit =
        _timers.TryGetDurationOverride(CraftTimerId::For(craft.ID)).value_or(craft.Duration()).TotalSeconds();
    // Without a limit or a unit time there is nothing to divide, so the recipe's own maximum
    // counts.
    if (limit <= 0 || unit <= 0) return craft.MaxCraftCount();
    // 600 seconds at 70 each give 8.57 units, or 1.71 steps, rounded up to 2: the result is 10.
    return static_cast<int>(std::ceil(limit / unit / CountStep)) * CountStep;
}

}  // namespace game
