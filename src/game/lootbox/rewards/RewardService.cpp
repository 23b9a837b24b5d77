/*
 * Gives a reward through the first executer that accepts it, and tells listeners once that has
 * succeeded.
 */
#include "game/lootbox/rewards/RewardService.h"

namespace game {

bool RewardService::TryExecute(const IRewardData& reward) {
    for (IRewardExecuter& executer : _executers) {
        if (!executer.IsFor(reward)) continue;
        try {
            executer.Execute(reward);
        } catch (const std::exception& exception) {
            Log::Error(Format("[RewardService] Execution failed for {0}: {1}", reward.ToDebugLog(), exception.what()));
            // A failure ends the search: later executers aren't tried, and OnRewardDataExecuted
            // isn't raised.
            return false;
        }
        // The player has it, whatever a listener makes of that.
        OnRewardDataExecuted.RaiseGuarded(reward);
        return true;
    }
    Log::Error(Format("[RewardService] Nobody gives {0}", reward.ToDebugLog()));
    return false;
}

}  // namespace game
