#pragma once

namespace game {

class ActiveLootableZoneController;
class CraftController;
class IObserveable;
class ResourcePickUpController;
class SimpleResourceObserver;

/// Everything in a scene that the player can be led to. Nothing is taken off it: what has gone reads as null.
class ResourceSourceRegistry {
public:
    ResourceSourceRegistry();
    ~ResourceSourceRegistry();

    void Add(const Ref<LootableController>& lootable);
    void Add(const Ref<ResourcePickUpController>& pickUp);
    void Add(const Ref<CraftController>& craft);
    void Add(const Ref<SimpleResourceObserver>& observer);
    /// In place of an earlier one with the same id.
    void Add(std::string id, const Ref<IObserveable>& observer);
    void RegisterZoneController(const Ref<ActiveLootableZoneController>& zones);

    const std::vector<Ref<LootableController>>& Lootables() const { return _lootables; }
    const std::vector<Ref<ResourcePickUpController>>& PickUps() const { return _pickUps; }
    const std::vector<Ref<CraftController>>& Crafts() const { return _crafts; }
    const std::vector<Ref<SimpleResourceObserver>>& ResourceObservers() const { return _resourceObservers; }
    const Ref<ActiveLootableZoneController>& ZoneController() const { return _zoneController; }
    /// None without one.
    Ref<IObserveable> TryGetObserverById(std::string_view id) const;

private:
    std::vector<Ref<LootableController>> _lootables;
    std::vector<Ref<ResourcePickUpController>> _pickUps;
    std::vector<Ref<CraftController>> _crafts;
    std::vector<Ref<SimpleResourceObserver>> _resourceObservers;
    std::map<std::string, Ref<IObserveable>, std::less<>> _observersById;
    Ref<ActiveLootableZoneController> _zoneController;
};

}  // namespace game
