#pragma once

#include "game/lootbox/rewards/RewardPrefab.h"

namespace game {

using RewardPrefabs = std::vector<Ref<BaseUIRewardPrefab>>;

/// Shows rewards before they are given: one widget for each, below a parent that lays them out.
class IRewardPrefabCreatorService {
public:
    virtual ~IRewardPrefabCreatorService() = default;
    /// In the order of the templates, then of the rewards. A reward for which there is no template isn't shown. The
    /// widgets belong to the caller.
    virtual RewardPrefabs CreatePrefabs(const RewardPrefabs& prefabs, const RewardList& rewards,
                                        const Ref<SceneObject>& parent) const = 0;
};

}  // namespace game
