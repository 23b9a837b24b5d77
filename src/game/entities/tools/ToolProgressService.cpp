/*
 * Keeps the hero's tool level and the stage of its upgrade in the save. Events claim the next
 * level or take one back, and both ways end in SetLevel, which stores, saves and then announces.
 */
#include "game/entities/tools/ToolProgressService.h"

#include "game/config/GameConfig.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/publisher/PublisherLink.h"
#include "game/tasks/TaskEvents.h"

namespace game {

ToolProgressService::ToolProgressService(ISaveService& saveService) : _data(saveService) {
    _subscriptions.Hear<UpgradeToolEvents::OnClaimUpgrade>(Bind<&ToolProgressService::HandleClaim>(this));
    _subscriptions.Hear<UpgradeToolEvents::OnDowngrade>(Bind(this, [this] {
        // Stops at 1, so a downgrade never takes the tool away.
        if (Level() > 1) SetLevel(Level() - 1);
    }));
}

int ToolProgressService::Level() const {
    // With 5 as the last level, a stored 7 reads as 5, while the record itself keeps the 7.
    return std::min(_data->Level, GameConfig::Instance->Tool->ToolLevelContainer.GetLastLevelData()->Level);
}

void ToolProgressService::HandleClaim() {
    // The first tool has no upgrade to finish, so it skips the check of the stage.
    const bool isFirst = Level() == 0;
    if (!isFirst && ProgressType() != UpgradeProgressType::Claim) return;  // pressed twice
    if (!GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(Level() + 1)) return;
    // Set before SetLevel, so that one save holds both values and listeners already find the new
    // stage.
    _data->ProgressType = UpgradeProgressType::Await;
    SetLevel(Level() + 1);
    PublisherLink::UpgradeToolEvent(Level());
}

void ToolProgressService::SetLevel(int level) {
    _data->Level = level;
    _data.Save();
    OnLevelChanged(level);
    EventHolder<TaskEvents::Task::OnToolUpgraded>::CallEvent(
        {GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(level)});
}

void ToolProgressService::SetProgressType(UpgradeProgressType type) {
    _data->ProgressType = type;
    _data.Save();
    OnProgressChanged();
}

}  // namespace game
