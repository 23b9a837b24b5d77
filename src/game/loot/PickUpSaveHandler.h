/*
 * Remembers the IDs of taken pick-ups in a saved record, which is searched from front to back and
 * written as soon as a new one is added.
 */
#pragma once

#include "game/loot/IPickUpSaveHandler.h"
#include "game/save/SavedRecord.h"

namespace game {

struct PickUpSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "PickUpData";
    std::vector<std::string> IDs;
    PickUpSaveData() { Version = 1; }
    REFLECT_DERIVED(PickUpSaveData, RootSaveData, IDs)
};

class PickUpSaveHandler final : public Object, public IPickUpSaveHandler {
public:
    explicit PickUpSaveHandler(ISaveService& saveService) : _data(saveService) {}

    bool IsContains(std::string_view id) const override {
        return std::ranges::find(_data->IDs, id) != _data->IDs.end();
    }
    void AddID(std::string_view id) override {
        // Keeps each ID single and spares a write when nothing changes.
        if (IsContains(id)) return;
        _data->IDs.emplace_back(id);
        _data.Save();
    }

private:
    SavedRecord<PickUpSaveData> _data;
};

}  // namespace game
