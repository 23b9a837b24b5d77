/*
 * Declares the widget factory, which keeps nothing between calls but a reference to the container
 * that makes the copies, so the container must outlive it.
 */
#pragma once

#include "game/lootbox/rewards/IRewardPrefabCreatorService.h"

namespace game {

class RewardPrefabCreatorService final : public Object, public IRewardPrefabCreatorService {
public:
    explicit RewardPrefabCreatorService(Container& container) : _container(container) {}
    RewardPrefabs CreatePrefabs(const RewardPrefabs& prefabs, const RewardList& rewards,
                                const Ref<SceneObject>& parent) const override;

private:
    Container& _container;
};

}  // namespace game
