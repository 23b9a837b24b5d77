#include "game/economy/MilestonesService.h"

namespace game {

void MilestonesService::Initialize() {
    _reached.clear();
    const auto data = _saveService.Load<MilestonesSaveData>(MilestonesSaveData::SaveKey);
    for (const std::string& milestone : data.ReachedMilestones) _reached.insert(milestone);
}

void MilestonesService::Reach(std::string_view milestoneId) {
    if (!_reached.insert(std::string(milestoneId))) return;
    MilestonesSaveData data;
    data.ReachedMilestones.assign(_reached.begin(), _reached.end());
    _saveService.Save(MilestonesSaveData::SaveKey, data);
    _saveService.ForceSave();
}

}  // namespace game
