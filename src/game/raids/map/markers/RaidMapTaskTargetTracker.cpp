/*
 * Follows the current task provider and keeps the raid id of its task. Each start, completion or
 * change of provider goes through SetTargetOf, which reports only real changes.
 */
#include "game/raids/map/markers/RaidMapTaskTargetTracker.h"

#include "game/tasks/IRaidTargetTask.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/ITaskProviderUpdater.h"

namespace game {

RaidMapTaskTargetTracker::RaidMapTaskTargetTracker(ITaskProviderUpdater& providers) {
    providers.OnProviderChanged.Add(Bind<&RaidMapTaskTargetTracker::Follow>(this));
    Follow(providers.Current());
}

void RaidMapTaskTargetTracker::Follow(ITaskProvider& provider) {
    // Drops the former provider's subscriptions, or its quests would still change the target.
    _inProvider.Clear();
    _inProvider.Add(provider.OnTaskStart, Bind(this, [this](ITask& task, bool) { SetTargetOf(&task); }));
    _inProvider.Add(provider.OnTaskComplete, Bind(this, [this](ITask&, bool) { SetTargetOf(nullptr); }));
    SetTargetOf(provider.CurrentTask());
}

void RaidMapTaskTargetTracker::SetTargetOf(ITask* task) {
    const auto* target = dynamic_cast<IRaidTargetTask*>(task);
    const std::string raidId = target ? target->TargetRaidId() : "";
    // The new id is stored before the event, so listeners already read it.
    if (std::exchange(_currentTargetRaidId, raidId) != raidId) TargetChanged();
}

}  // namespace game
