#pragma once

#include "game/inventory/InventoryTypes.h"
#include "game/save/SavedRecord.h"

namespace game {

struct InventoryItemSaveData {
    InventoryRarity Rarity;
    std::string UniqueID;
    std::string ID;  // of its definition
    REFLECT(InventoryItemSaveData, AS(Rarity, "rarity"), AS(UniqueID, "uniqueID"), AS(ID, "id"))
};

struct InventoryUpgradeSaveData {
    std::string ID;  // of the place
    int Level = 1;
    REFLECT(InventoryUpgradeSaveData, AS(ID, "id"), AS(Level, "level"))
};

struct InventorySaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "InventoryData";

    bool IsFeatureUnlocked = false;
    std::vector<InventoryUpgradeSaveData> UpgradesData;
    std::vector<InventoryItemSaveData> AvailableItems;
    std::vector<InventoryCategory> AvailableCategories;
    std::vector<std::string> NewItems;       // unique ids
    std::vector<std::string> EquippedItems;  // unique ids, in the order in which they were put on
    REFLECT_DERIVED(InventorySaveData, RootSaveData, IsFeatureUnlocked, UpgradesData, AvailableItems,
                    AvailableCategories, NewItems, EquippedItems)
};

/// The one record of the inventory's services. A deed of many steps is stored once, as a whole:
///
///     const auto deed = _record.Begin();  // its end stores
class InventoryRecord final : public Object {
public:
    explicit InventoryRecord(ISaveService& saveService) : _saveService(saveService), _record(saveService) {}

    const InventorySaveData* operator->() const { return &*_record; }
    InventorySaveData* operator->() { return &*_record; }

    /// Of a place. It begins at 1.
    int GetUpgradeLevel(std::string_view slotId) const {
        const auto& upgrades = _record->UpgradesData;
        const auto found = std::ranges::find(upgrades, slotId, &InventoryUpgradeSaveData::ID);
        return found == upgrades.end() ? 1 : std::max(1, found->Level);
    }

    void SetUpgradeLevel(const std::string& slotId, int level) {
        auto& upgrades = _record->UpgradesData;
        auto found = std::ranges::find(upgrades, slotId, &InventoryUpgradeSaveData::ID);
        if (found == upgrades.end()) found = upgrades.insert(found, {.ID = slotId});
        found->Level = level;
    }

    class Deed {
    public:
        explicit Deed(InventoryRecord& record) : _record(record) { ++_record._deeds; }
        ~Deed() { _record.End(); }
        Deed(const Deed&) = delete;
        Deed& operator=(const Deed&) = delete;

    private:
        InventoryRecord& _record;
    };
    Deed Begin() { return Deed(*this); }

private:
    void End() {
        if (--_deeds > 0) return;
        _record.Save();
        _saveService.SaveSoon();  // what was paid or merged is gone elsewhere
    }

    ISaveService& _saveService;
    SavedRecord<InventorySaveData> _record;
    int _deeds = 0;
};

}  // namespace game
