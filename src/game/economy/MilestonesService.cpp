/*
 * Finds milestones by a linear search through the saved list.
 */
#include "game/economy/MilestonesService.h"

namespace game {

bool MilestonesService::IsReached(std::string_view milestoneId) const {
    return std::ranges::find(_data->ReachedMilestones, milestoneId) != _data->ReachedMilestones.end();
}

void MilestonesService::Reach(std::string_view milestoneId) {
    // Keeps each name in the list once and spares a needless save.
    if (IsReached(milestoneId)) return;
    _data->ReachedMilestones.emplace_back(milestoneId);
    _data.Save();
    _saveService.SaveSoon();
}

}  // namespace game
