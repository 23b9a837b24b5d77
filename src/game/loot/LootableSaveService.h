/*
 * Declares the saved record of lootable health and the service that reads and changes it through a
 * SavedRecord.
 */
#pragma once

#include "game/loot/ILootableSaveService.h"
#include "game/save/SavedRecord.h"

namespace game {

struct LootableEntry {
    uint32_t Id = 0;
    int Health = 0;
    REFLECT(LootableEntry, Id, Health)
};

struct LootablesData : RootSaveData {
    // Names the record in the saves; with another key, earlier progress would no longer be found
    // under it.
    static constexpr std::string_view SaveKey = "LootablesData";

    std::vector<LootableEntry> SavedLootables;  // hit, and still standing
    // Ids alone, each once, since Save looks before it adds.
    std::vector<uint32_t> DestroyedLootables;
    REFLECT_DERIVED(LootablesData, RootSaveData, SavedLootables, DestroyedLootables)
};

class LootableSaveService final : public Object, public ILootableSaveService {
public:
    explicit LootableSaveService(ISaveService& saveService) : _record(saveService) {}

    std::optional<int> TryGetHealth(uint32_t id) const override;
    void Save(uint32_t id, int health) override;
    void ResetLocationData() override;

private:
    bool IsBroken(uint32_t id) const;
    SavedRecord<LootablesData> _record;
};

}  // namespace game
