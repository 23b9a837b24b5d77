#pragma once

#include "game/loot/ILootableSaveService.h"
#include "game/save/RootSaveData.h"

namespace game {

struct LootableEntry {
    uint32_t Id = 0;
    int Health = 0;
    REFLECT(LootableEntry, Id, Health)
};

struct LootablesData : RootSaveData {
    std::vector<LootableEntry> SavedLootables;  // hit, and still standing
    std::vector<uint32_t> DestroyedLootables;
    REFLECT_DERIVED(LootablesData, RootSaveData, SavedLootables, DestroyedLootables)
};

class LootableSaveService final : public Object, public ILootableSaveService {
public:
    static constexpr std::string_view LootablesDataKey = "LootablesData";

    explicit LootableSaveService(ISaveService& saveService);

    std::optional<int> TryGetHealth(uint32_t id) const override;
    void Save(uint32_t id, int health) override;
    void ResetLocationData() override;

private:
    void Rebuild();
    void SaveStanding(uint32_t id, int health);
    void SaveDestroyed(uint32_t id);

    ISaveService& _saveService;
    LootablesData _data;
    std::unordered_map<uint32_t, int> _healthById;
    std::unordered_set<uint32_t> _destroyed;
};

}  // namespace game
