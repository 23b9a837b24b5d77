/*
 * A goal joins a raid's ID with the services that tell whether it runs or was won, and the steps
 * ask it for completion and for hints. Defense and Loot each fill in one of two sources of
 * victories, and IsWon chooses by which is set.
 */
#include "game/tasks/steps/RaidSubtasks.h"

#include "game/messaging/IMessagingService.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/tasks/ITaskObjectsRegistry.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/UITaskPointerObject.h"

namespace game {

// The raid

RaidGoal::RaidGoal(Container& container, const std::string& raidId)
    : RaidId(raidId),
      Session(container.Resolve<RaidSessionController>()),
      _messages(container.Resolve<IMessagingService>()),
      _objects(container.Resolve<ITaskObjectsRegistry>()) {}

RaidGoal RaidGoal::Defense(Container& container, const std::string& raidId) {
    RaidGoal goal(container, raidId);
    // The constructor leaves both sources empty, so this must be set before IsWon is called.
    goal._defenses = container.Resolve<TowerDefenseRaidSaveHandler>();
    return goal;
}
RaidGoal RaidGoal::Loot(Container& container, const std::string& raidId) {
    RaidGoal goal(container, raidId);
    goal._hauls = container.Resolve<ILootRaidService>();
    return goal;
}

// The order matters: the raid's info is read only when a raid is going on.
bool RaidGoal::IsRunning() const { return Session->IsOnRaid() && Session->CurrentRaidInfo()->RaidId == RaidId; }
bool RaidGoal::IsWon() const {
    // Without a loot service the defense saves are used, where one completed run is enough.
    return _hauls ? _hauls->IsCompletedById(RaidId) : _defenses->GetCompletedCount(RaidId) > 0;
}
bool RaidGoal::TryOpenMap(TaskHintType type) const {
    if (type != TaskHintType::Manual || RaidId.empty()) return false;
    _messages->Publish(OpenRaidForResourceMessage{RaidId, {}});
    return true;
}
Ref<ISceneTaskObject> RaidGoal::Button() const {
    return _objects->TryGetObject<UITaskPointerObject>("raid_button_task_object_id");
}

// The steps

void RaidSubtask::Hint(TaskHintType type) {
    // The button is pointed at only if the map wasn't opened, as with a hint that isn't manual or
    // an empty raid ID.
    if (!goal.TryOpenMap(type)) RequestHint(type, goal.Button());
}

void RaidStartSubtask::Initialize() {
    Heard.Add(goal.Session->OnRaidStarted, Bind(this, [this](const std::string& raidId) {
                  if (raidId == goal.RaidId) UpdateProgress(TargetProgress());
              }));
}

// The result is dropped on purpose: when the map doesn't open, no pointer is requested instead.
void LootRaidStartSubtask::Hint(TaskHintType type) { goal.TryOpenMap(type); }

}  // namespace game
