#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// Counts what the player owns. The one place where goods are added and spent; every change is saved at once and told
/// on the message bus (ResourceMessages.h).
///
/// Counts stay between 0 and the largest int. Operations by id also work for resources that aren't in the catalogue,
/// but tell nobody.
class IResourcesService {
public:
    virtual ~IResourcesService() = default;

    /// Loads what was saved. Nothing else may be called before.
    virtual void Initialize() = 0;

    virtual int GetResourceCount(const Ptr<ResourceData>& resource) const = 0;
    virtual int GetResourceCount(int id) const = 0;
    /// The player has any.
    virtual bool IsResource(const Ptr<ResourceData>& resource) const = 0;
    /// For a resource that the player never had the first two say no, even to an amount of 0; the others then say yes.
    virtual bool IsResourceEnough(const ResourceCapacity& resource) const = 0;
    virtual bool IsResourcesEnough(const std::vector<ResourceCapacity>& resources) const = 0;
    virtual bool IsResourcesEnough(const Ptr<ResourceData>& resource, int count) const = 0;
    virtual bool IsResourceEnough(int id, int count) const = 0;

    // Adding to no resource does nothing.

    virtual void AddResource(const Ptr<ResourceData>& resource, int count) = 0;
    virtual void AddResource(int id, int count) = 0;
    /// Counts and saves at once, and tells it after so many seconds of real time.
    virtual void AddResourceDelayed(const Ptr<ResourceData>& resource, int count, float delay) = 0;
    /// For icons that fly first: IResourceCounterRefreshService tells it when they land.
    virtual void AddResourceSilent(const Ptr<ResourceData>& resource, int count) = 0;
    virtual void AddResourceSilent(int id, int count) = 0;

    /// Who has less ends with 0: ask before.
    virtual void RemoveResource(const Ptr<ResourceData>& resource, int count) = 0;
    virtual void RemoveResource(int id, int count) = 0;
    virtual void RemoveResource(const std::vector<ResourceCapacity>& resources) = 0;
    virtual void RemoveAllResources() = 0;

    /// All that `change` does is saved once and told when it is over: nobody can take something in the middle.
    virtual void ChangeTogether(const std::function<void()>& change) = 0;

    /// Tells every count again, for counters that have just appeared.
    virtual void TriggerResourceRefreshAll() = 0;
};

/// Tells counters of resources that were added silently, once their icons have landed. Changes no count.
class IResourceCounterRefreshService {
public:
    virtual ~IResourceCounterRefreshService() = default;
    virtual void RefreshCounter(const Ptr<ResourceData>& resource, int currentValue) = 0;
    virtual void RefreshCounterDelayed(const Ptr<ResourceData>& resource, int count, int currentValue, float delay) = 0;
    virtual void NotifyPickedUp(const Ptr<ResourceData>& resource, int count, int currentValue) = 0;
};

}  // namespace game
