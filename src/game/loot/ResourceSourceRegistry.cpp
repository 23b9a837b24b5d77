/*
 * Collects a scene's sources in one list for each type and hands the lists out by reference.
 * Observers with an id go into a map, and the zone controller into a single slot that a later one
 * takes over.
 */
#include "game/loot/ResourceSourceRegistry.h"

#include "game/loot/SourceInterfaces.h"

namespace game {

// Room for a thousand, so that lootables reporting one by one don't make the list move again and
// again; more still fit.
ResourceSourceRegistry::ResourceSourceRegistry() { _lootables.reserve(1000); }
ResourceSourceRegistry::~ResourceSourceRegistry() = default;

void ResourceSourceRegistry::Add(const Ref<LootableController>& lootable) { _lootables.push_back(lootable); }
void ResourceSourceRegistry::Add(const Ref<ResourcePickUpController>& pickUp) { _pickUps.push_back(pickUp); }
void ResourceSourceRegistry::Add(const Ref<CraftController>& craft) { _crafts.push_back(craft); }
void ResourceSourceRegistry::Add(const Ref<SimpleResourceObserver>& observer) {
    _resourceObservers.push_back(observer);
}
void ResourceSourceRegistry::Add(std::string id, const Ref<IObserveable>& observer) {
    _observersById.insert_or_assign(std::move(id), observer);
}
void ResourceSourceRegistry::RegisterZoneController(const Ref<ActiveLootableZoneController>& zones) {
    _zoneController = zones;
}

Ref<IObserveable> ResourceSourceRegistry::TryGetObserverById(std::string_view id) const {
    // The map compares with the view directly, without building a string.
    const auto found = _observersById.find(id);
    return found == _observersById.end() ? nullptr : found->second;
}

}  // namespace game
