#pragma once

#include "game/save/SavedRecord.h"

namespace game {

struct ResourceEntry {
    int Id = 0;
    int Count = 0;
    REFLECT(ResourceEntry, Id, Count)
};

struct ResourcesSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "ResourcesData";

    ResourcesSaveData() { Version = 1; }
    int Coins = 0;  // the old coin counter's
    int64_t EnergyStartTimerDate = 0;
    std::vector<ResourceEntry> SaveResources;  // in the order in which the player first had them
    REFLECT_DERIVED(ResourcesSaveData, RootSaveData, Coins, EnergyStartTimerDate, SaveResources)
};

/// The store's counts and the old counter's coins, which lie in the same record.
class ResourceSaveHandler final : public Object {
public:
    explicit ResourceSaveHandler(ISaveService& saveService) : _record(saveService) {}

    /// None for a resource that the player never had.
    std::optional<int> TryGet(int id) const;
    int Get(int id) const { return TryGet(id).value_or(0); }
    /// By a positive or negative amount; stops at 0 and at the largest int. Gives the new count.
    int Change(int id, int64_t amount);
    /// In the order in which the player first had them.
    std::vector<int> AllIds() const;

    int OldCoins() const { return _record->Coins; }
    void SetOldCoins(int coins) { _record->Coins = coins; }
    void Save() { _record.Save(); }

private:
    SavedRecord<ResourcesSaveData> _record;
};

}  // namespace game
