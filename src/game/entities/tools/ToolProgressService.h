#pragma once

#include "game/entities/tools/IToolProgressService.h"
#include "game/save/SavedRecord.h"

namespace game {

struct ToolSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "ToolData";
    int Level = 0;
    UpgradeProgressType ProgressType = UpgradeProgressType::Await;
    REFLECT_DERIVED(ToolSaveData, RootSaveData, Level, ProgressType)
};

/// The one place where a level is gained: when her first tool is picked up, or a finished one is taken at the workshop.
class ToolProgressService final : public Object, public IToolProgressService {
public:
    explicit ToolProgressService(ISaveService& saveService);

    /// Never above the best tool, whatever is stored: she would have none.
    int Level() const override;
    UpgradeProgressType ProgressType() const override { return _data->ProgressType; }
    void SetLevel(int level) override;
    void SetProgressType(UpgradeProgressType type) override;

private:
    void HandleClaim();

    SavedRecord<ToolSaveData> _data;
    Subscriptions _subscriptions;
};

}  // namespace game
