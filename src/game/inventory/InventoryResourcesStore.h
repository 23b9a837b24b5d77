/*
 * Gives the inventory a narrow view of the resources service: add, remove, count and compare by
 * id. The adapter keeps no amounts of its own and passes each call on.
 */
#pragma once

#include "game/economy/resources/IResourcesService.h"

namespace game {

/// Resources as the inventory counts them: by their ids alone.
class IInventoryResourcesStore {
public:
    virtual ~IInventoryResourcesStore() = default;
    virtual void Add(int id, int value) = 0;
    virtual void Remove(int id, int value) = 0;
    virtual int GetValue(int id) const = 0;
    virtual bool HasValue(int id, int value) const = 0;
};

class InventoryResourcesStoreAdapter final : public Object, public IInventoryResourcesStore {
public:
    explicit InventoryResourcesStoreAdapter(IResourcesService& resources) : _resources(resources) {}

    void Add(int id, int value) override { _resources.AddResource(id, value); }
    void Remove(int id, int value) override { _resources.RemoveResource(id, value); }
    int GetValue(int id) const override { return _resources.GetResourceCount(id); }
    // Having exactly enough counts: with 5 in store, 5 is answered with true and 6 with false.
    bool HasValue(int id, int value) const override { return GetValue(id) >= value; }

private:
    // Not owned, so the service has to outlive the adapter.
    IResourcesService& _resources;
};

}  // namespace game
