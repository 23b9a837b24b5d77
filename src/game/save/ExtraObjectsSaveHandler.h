#pragma once

#include "engine/data/OrderedSet.h"
#include "game/save/RootSaveData.h"

namespace game {

class ISaveService;

struct ExtraObjectsSaveData : RootSaveData {
    std::vector<std::string> SimpleSavedData;  // ids
    REFLECT_DERIVED(ExtraObjectsSaveData, RootSaveData, SimpleSavedData)
};

/// Remembers objects of scenes by one fact each: "saved", which means what the object makes of it.
class ExtraObjectsSaveHandler final : public Object {
public:
    static constexpr std::string_view ExtraObjectsDataKey = "ExtraObjectsData";
    static constexpr int CurrentVersion = 1;

    explicit ExtraObjectsSaveHandler(ISaveService& saveService) : _saveService(saveService) {}

    /// Before it, nothing counts as saved.
    void Initialize();
    void SaveObject(const std::string& id);
    void ResetObject(const std::string& id);
    bool IsSaved(const std::string& id) const { return _data.contains(id); }
    void Reset();

private:
    void Save();

    ISaveService& _saveService;
    OrderedSet<std::string> _data;
    ExtraObjectsSaveData _save;
};

}  // namespace game
