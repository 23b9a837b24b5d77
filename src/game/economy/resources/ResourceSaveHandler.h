#pragma once

#include "engine/data/OrderedMap.h"
#include "game/save/ISaveService.h"

namespace game {

struct ResourceEntry {
    int Id = 0;
    int Count = 0;
    REFLECT(ResourceEntry, Id, Count)
};

struct ResourcesSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "ResourcesData";

    int Coins = 0;  // the old coin counter's, which writes it into this record by itself
    int64_t EnergyStartTimerDate = 0;
    std::vector<ResourceEntry> SaveResources;
    REFLECT_DERIVED(ResourcesSaveData, RootSaveData, Coins, EnergyStartTimerDate, SaveResources)
};

/// The store's counts, as they are saved.
class ResourceSaveHandler final : public Object {
public:
    explicit ResourceSaveHandler(ISaveService& saveService);

    /// Null for a resource that the player never had.
    const int* TryGet(int id) const;
    int Get(int id) const;
    /// By a positive or negative amount; stops at 0 and at the largest int. Gives the new count.
    int Change(int id, int64_t amount);
    /// In the order in which the player first had them.
    const OrderedMap<int, int>& All() const { return _resources; }
    void Save();

private:
    ISaveService& _saveService;
    OrderedMap<int, int> _resources;
    int64_t _energyStartTimerDate = 0;
};

}  // namespace game
