/*
 * Keeps the tool's level and upgrade state in one saved record, which the getters read directly
 * and the setters change and save at once. OnLevelChanged is raised after the save, so listeners
 * already find the new level in the record; a change of the progress type raises no event.
 */
#pragma once

#include "game/base/stations/IToolProgressService.h"
#include "game/save/SavedRecord.h"

namespace game {

struct ToolSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "ToolData";
    int Level = 0;
    UpgradeProgressType ProgressType = UpgradeProgressType::Await;
    REFLECT_DERIVED(ToolSaveData, RootSaveData, Level, ProgressType)
};

class ToolProgressService final : public Object, public IToolProgressService {
public:
    explicit ToolProgressService(ISaveService& saveService) : _data(saveService) {}

    int Level() const override { return _data->Level; }
    UpgradeProgressType ProgressType() const override { return _data->ProgressType; }
    void SetLevel(int level) override {
        _data->Level = level;
        _data.Save();
        OnLevelChanged(level);
    }
    void SetProgressType(UpgradeProgressType type) override {
        _data->ProgressType = type;
        _data.Save();
    }

private:
    SavedRecord<ToolSaveData> _data;
};

}  // namespace game
