/*
 * Declares the store of resource counts and the means to refresh counters without touching it, as
 * one object behind two service interfaces. Adding can be told at once, told later or not at all,
 * but the stored count changes immediately in each case.
 */
#pragma once

#include "game/economy/resources/IResourcesService.h"

namespace game {

class ResourceEventPublisher;
class ResourceSaveHandler;
class ResourcesSRCheats;

class ResourcesService final : public Object,
                               public IResourcesService,
                               public IResourceCounterRefreshService,
                               public IDisposable {
public:
    ResourcesService(ResourceSaveHandler& saveHandler, IResourceDataRepository& repository, ICheatService& cheatService,
                     IMessagingService& messagingService);

    void Initialize() override;
    void Dispose() override;

    // The resource must not be null, here as in the other queries and removals that take one; only
    // the adding methods ignore null.
    int GetResourceCount(const Ptr<ResourceData>& resource) const override;
    int GetResourceCount(int id) const override;
    bool IsResource(const Ptr<ResourceData>& resource) const override;
    bool IsResourceEnough(const ResourceCapacity& resource) const override;
    bool IsResourcesEnough(const std::vector<ResourceCapacity>& resources) const override;
    bool IsResourcesEnough(const Ptr<ResourceData>& resource, int count) const override;
    bool IsResourceEnough(int id, int count) const override;

    void AddResource(const Ptr<ResourceData>& resource, int count) override;
    void AddResource(int id, int count) override;
    void AddResourceDelayed(const Ptr<ResourceData>& resource, int count, float delay) override;
    void AddResourceSilent(const Ptr<ResourceData>& resource, int count) override;
    void AddResourceSilent(int id, int count) override;

    void RemoveResource(const Ptr<ResourceData>& resource, int count) override;
    void RemoveResource(int id, int count) override;
    void RemoveResource(const std::vector<ResourceCapacity>& resources) override;
    void RemoveAllResources() override;
    // Calls may be nested. The change runs before this returns.
    void ChangeTogether(const std::function<void()>& change) override;
    void TriggerResourceRefreshAll() override;

    void RefreshCounter(const Ptr<ResourceData>& resource, int currentValue) override;
    void RefreshCounterDelayed(const Ptr<ResourceData>& resource, int count, int currentValue, float delay) override;
    void NotifyPickedUp(const Ptr<ResourceData>& resource, int count, int currentValue) override;

private:
    // Does nothing while a ChangeTogether is running.
    void Save();
    // Gives the count after the change, which the handler keeps between 0 and the largest int.
    int AddAndSave(int id, int count);
    // With a null resource the count changes without an event; this is how an id outside the
    // catalogue is handled.
    void Remove(int id, int count, const Ptr<ResourceData>& resource);

    // The four references aren't owned and must outlive the service.
    ResourceSaveHandler& _saveHandler;
    IResourceDataRepository& _repository;
    ICheatService& _cheatService;
    IMessagingService& _messagingService;
    // Null until Initialize.
    Ptr<ResourceEventPublisher> _publisher;
    Ptr<ResourcesSRCheats> _cheats;
    // How many ChangeTogether calls are running inside one another; a save goes through only at 0.
    int _changesTogether = 0;
};

}  // namespace game
