/*
 * Copies a template for each reward it accepts and returns the copies that could be filled in.
 */
#include "game/lootbox/rewards/RewardPrefabCreatorService.h"

namespace game {

RewardPrefabs RewardPrefabCreatorService::CreatePrefabs(const RewardPrefabs& prefabs, const RewardList& rewards,
                                                        const Ref<SceneObject>& parent) const {
    RewardPrefabs created;
    for (const Ref<BaseUIRewardPrefab>& prefab : prefabs) {
        // Widgets come out grouped by template: A and B, both accepting rewards 1 and 2, give A1,
        // A2, B1, B2.
        for (const Ptr<IRewardData>& reward : rewards) {
            if (!prefab->IsFor(*reward)) continue;
            const Ref<BaseUIRewardPrefab> widget = _container.Instantiate(*prefab, {.Parent = parent});
            if (widget->Initialize(*reward)) {
                created.push_back(widget);
            } else {
                Destroy(widget->Owner());
            }
        }
    }
    return created;
}

}  // namespace game
