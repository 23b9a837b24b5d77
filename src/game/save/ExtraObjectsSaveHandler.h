#pragma once

#include "game/save/SavedRecord.h"

namespace game {

struct ExtraObjectsSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "ExtraObjectsData";

    std::vector<std::string> SimpleSavedData;  // ids
    REFLECT_DERIVED(ExtraObjectsSaveData, RootSaveData, SimpleSavedData)
};

/// Remembers objects of scenes by one fact each: "saved", which means what the object makes of it.
class ExtraObjectsSaveHandler final : public Object {
public:
    static constexpr int CurrentVersion = 1;

    explicit ExtraObjectsSaveHandler(ISaveService& saveService) : _data(saveService) {}

    void SaveObject(const std::string& id);
    void ResetObject(const std::string& id);
    bool IsSaved(const std::string& id) const;
    void Reset();

private:
    void Save();

    SavedRecord<ExtraObjectsSaveData> _data;
};

}  // namespace game
