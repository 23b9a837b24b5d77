/*
 * Changes the player's resource counts and tells the rest of the game about it. A change goes into
 * the save handler, is then saved and only then published, so listeners find the new count in the
 * store. ChangeTogether brackets several changes, holding back their events and leaving one save
 * for the end. Initialize creates the publisher and has to run before anything that publishes.
 */
#include "game/economy/resources/ResourcesService.h"

#include "game/core/ICheatService.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/ResourceEventPublisher.h"
#include "game/economy/resources/ResourceSaveHandler.h"
#include "game/economy/resources/ResourcesSRCheats.h"

// Whoever hears of a change may change the store again, so no walk below relies on a list that stays as it is.

namespace game {

ResourcesService::ResourcesService(ResourceSaveHandler& saveHandler, IResourceDataRepository& repository,
                                   ICheatService& cheatService, IMessagingService& messagingService)
    : _saveHandler(saveHandler),
      _repository(repository),
      _cheatService(cheatService),
      _messagingService(messagingService) {}

void ResourcesService::Initialize() {
    _publisher = New<ResourceEventPublisher>(_messagingService);
    _cheats = New<ResourcesSRCheats>(*this, _repository);
    _cheatService.RegisterDebugObject(_cheats);
}

void ResourcesService::Dispose() {
    // Without Initialize there is nothing to unregister. The publisher is kept, so a change after
    // Dispose can still be published.
    if (_cheats) _cheatService.UnregisterDebugObject(_cheats);
    _cheats = nullptr;
}

int ResourcesService::GetResourceCount(const Ptr<ResourceData>& resource) const {
    return GetResourceCount(resource->ID);
}
int ResourcesService::GetResourceCount(int id) const { return _saveHandler.Get(id); }
bool ResourcesService::IsResource(const Ptr<ResourceData>& resource) const { return GetResourceCount(resource) > 0; }

bool ResourcesService::IsResourceEnough(const ResourceCapacity& resource) const {
    // A resource the player never had isn't enough even for a capacity of 0, while the overload
    // with an id takes it as a count of 0.
    const std::optional<int> count = _saveHandler.TryGet(resource.Data->ID);
    return count && *count >= resource.Capacity;
}
bool ResourcesService::IsResourcesEnough(const std::vector<ResourceCapacity>& resources) const {
    // An empty list is enough. Each entry is compared with the full count by itself, so a resource
    // should be listed only once.
    return std::ranges::all_of(resources, [this](const ResourceCapacity& each) { return IsResourceEnough(each); });
}
bool ResourcesService::IsResourcesEnough(const Ptr<ResourceData>& resource, int count) const {
    return IsResourceEnough(resource->ID, count);
}
bool ResourcesService::IsResourceEnough(int id, int count) const { return _saveHandler.Get(id) >= count; }

void ResourcesService::AddResource(const Ptr<ResourceData>& resource, int count) {
    if (!resource) return;
    // The event carries the amount asked for next to the new count; at the largest int the count
    // may have grown by less.
    const int newValue = AddAndSave(resource->ID, count);
    _publisher->Added(resource, count, newValue);
}
void ResourcesService::AddResource(int id, int count) {
    const int newValue = AddAndSave(id, count);
    // An id that isn't in the catalogue is still counted and saved, but no event goes out for it.
    if (const Ptr<ResourceData> resource = _repository.TryGetResource(id)) {
        _publisher->Added(resource, count, newValue);
    }
}
void ResourcesService::AddResourceDelayed(const Ptr<ResourceData>& resource, int count, float delay) {
    if (!resource) return;
    const int newValue = AddAndSave(resource->ID, count);
    // The store already has the new count; only the event waits. Nobody awaits its end here.
    _publisher->AddedLater(resource, count, newValue, delay).Forget();
}
void ResourcesService::AddResourceSilent(const Ptr<ResourceData>& resource, int count) {
    if (resource) AddAndSave(resource->ID, count);
}
void ResourcesService::AddResourceSilent(int id, int count) { AddAndSave(id, count); }

void ResourcesService::Save() {
    // Inside ChangeTogether the save is left to the end of the outermost call.
    if (_changesTogether == 0) _saveHandler.Save();
}

void ResourcesService::ChangeTogether(const std::function<void()>& change) {
    _publisher->Hold();
    // The two guards run in reverse order, also when change throws: first the depth goes down and
    // the store is saved, then the held events are released. Swapping them would let listeners act
    // before the save. In a nested call the inner guard brings the depth from 2 to 1, so only the
    // outer one saves.
    const Finally tell([this] { _publisher->Release(); });
    ++_changesTogether;
    const Finally save([this] {
        --_changesTogether;
        Save();
    });
    change();
}

int ResourcesService::AddAndSave(int id, int count) {
    const int newValue = _saveHandler.Change(id, count);
    Save();
    return newValue;
}

void ResourcesService::RemoveResource(const Ptr<ResourceData>& resource, int count) {
    Remove(resource->ID, count, resource);
}
void ResourcesService::RemoveResource(int id, int count) { Remove(id, count, _repository.TryGetResource(id)); }

void ResourcesService::Remove(int id, int count, const Ptr<ResourceData>& resource) {
    // Change would create an entry for an unknown id, and the player would then seem to have had
    // the resource.
    if (!_saveHandler.TryGet(id)) return;
    // Widened before the sign is turned, since the smallest int has no positive counterpart in
    // int.
    const int newValue = _saveHandler.Change(id, -int64_t{count});
    Save();
    if (resource) _publisher->Removed(resource, count, newValue);
}

void ResourcesService::RemoveResource(const std::vector<ResourceCapacity>& resources) {
    // One save for the whole list. Nothing is checked beforehand: an entry larger than its count
    // takes what is there and stops at 0.
    ChangeTogether([&] {
        for (const ResourceCapacity& each : resources) Remove(each.Data->ID, each.Capacity, each.Data);
    });
}

void ResourcesService::RemoveAllResources() {
    // The entries stay with a count of 0, so the refresh below still reports each of them, and
    // counters on the screen fall to 0.
    for (const int id : _saveHandler.AllIds()) _saveHandler.Change(id, -int64_t{_saveHandler.Get(id)});
    Save();
    TriggerResourceRefreshAll();
}

void ResourcesService::TriggerResourceRefreshAll() {
    // The ids are a copy, but each count is read only at its turn, so a listener's change to a
    // later resource is already included.
    for (const int id : _saveHandler.AllIds()) _publisher->CurrentValue(id, _saveHandler.Get(id));
}

void ResourcesService::RefreshCounter(const Ptr<ResourceData>& resource, int currentValue) {
    // Passes on the value it was given; the store is neither read nor changed.
    _publisher->CurrentValue(resource->ID, currentValue);
}
void ResourcesService::RefreshCounterDelayed(const Ptr<ResourceData>& resource, int count, int currentValue,
                                             float delay) {
    _publisher->AddedLater(resource, count, currentValue, delay).Forget();
}
void ResourcesService::NotifyPickedUp(const Ptr<ResourceData>& resource, int count, int currentValue) {
    _publisher->PickedUp(resource, count, currentValue);
}

}  // namespace game
