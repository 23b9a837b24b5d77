#pragma once

#include "engine/data/OrderedSet.h"
#include "game/economy/IMilestonesService.h"
#include "game/save/ISaveService.h"

namespace game {

struct MilestonesSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "MilestonesData";
    std::vector<std::string> ReachedMilestones;
    REFLECT_DERIVED(MilestonesSaveData, RootSaveData, ReachedMilestones)
};

class MilestonesService final : public Object, public IMilestonesService {
public:
    explicit MilestonesService(ISaveService& saveService) : _saveService(saveService) {}
    void Initialize() override;
    bool IsReached(std::string_view milestoneId) const override { return _reached.contains(milestoneId); }
    void Reach(std::string_view milestoneId) override;

private:
    ISaveService& _saveService;
    OrderedSet<std::string> _reached;
};

}  // namespace game
