/*
 * Keeps the reached milestones as a list of names in a saved record.
 */
#pragma once

#include "game/economy/IMilestonesService.h"
#include "game/save/SavedRecord.h"

namespace game {

struct MilestonesSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "MilestonesData";
    // In the order they were reached; Reach adds no duplicates, and nothing here removes a name.
    std::vector<std::string> ReachedMilestones;
    REFLECT_DERIVED(MilestonesSaveData, RootSaveData, ReachedMilestones)
};

class MilestonesService final : public Object, public IMilestonesService {
public:
    // The record and the request to save soon use the same save service.
    explicit MilestonesService(ISaveService& saveService) : _saveService(saveService), _data(saveService) {}
    bool IsReached(std::string_view milestoneId) const override;
    void Reach(std::string_view milestoneId) override;

private:
    ISaveService& _saveService;
    SavedRecord<MilestonesSaveData> _data;
};

}  // namespace game
