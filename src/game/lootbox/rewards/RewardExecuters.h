/*
 * Gives rewards out: each class takes one reward type and passes it to the service it holds by
 * reference. They keep no state of their own, and InternalExecute reports failure by throwing.
 * RewardService::TryExecute catches that, logs it and answers false.
 */
#pragma once

#include "game/economy/resources/IResourcesService.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/inventory/IInventoryService.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/RewardData.h"

namespace game {

class ResourceRewardExecuter final : public BaseRewardExecuter<ResourceRewardData> {
public:
    explicit ResourceRewardExecuter(IResourcesService& resources) : _resources(resources) {}

private:
    void InternalExecute(const ResourceRewardData& reward) override {
        _resources.AddResourceSilent(reward.Id(), reward.GetCount());
    }
    IResourcesService& _resources;
};

class InventoryItemRewardExecuter final : public BaseRewardExecuter<InventoryItemRewardData> {
public:
    explicit InventoryItemRewardExecuter(IInventoryService& inventory) : _inventory(inventory) {}

private:
    void InternalExecute(const InventoryItemRewardData& reward) override {
        const Ptr<IInventoryItem> item = _inventory.CreateItem(reward.ItemId(), reward.Rarity());
        // Thrown before AddItem, so a failed creation puts nothing into the inventory. The text
        // ends up in the log line of TryExecute.
        if (!item) throw std::runtime_error("There is no such item");
        _inventory.AddItem(item);
    }
    IInventoryService& _inventory;
};

/// Double damage for ever, from this moment on.
template <class TReward, class TBoostService>
class X2BoostRewardExecuter final : public BaseRewardExecuter<TReward> {
public:
    explicit X2BoostRewardExecuter(TBoostService& boost) : _boost(boost) {}

private:
    void InternalExecute(const TReward&) override {
        // The reward itself is not read, since its type alone picks the service. Purchase comes
        // before the notice, so if it throws, no start is announced.
        _boost.PurchasePermanent();
        _boost.NotifyBoostStarted();
    }
    TBoostService& _boost;
};
using Toolx2RewardExecuter = X2BoostRewardExecuter<Toolx2RewardData, IToolX2BoostService>;
using WeaponX2RewardExecuter = X2BoostRewardExecuter<Weaponx2RewardData, IWeaponX2BoostService>;

}  // namespace game
