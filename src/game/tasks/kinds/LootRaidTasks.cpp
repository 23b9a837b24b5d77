/*
 * Builds the loot raid tasks: setting out, completing, claiming automatically a number of times,
 * and starting a raid that is announced as coming soon. The first two hand a goal to steps defined
 * elsewhere, while the last two have their own steps here. Those listen for events and pass over
 * raids other than their own. The claiming step also keeps its count in the loot raid service and
 * moves a hand as the map shows other raids.
 */
#include "game/tasks/kinds/LootRaidTasks.h"

#include "game/guidance/Hand.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/map/IRaidMapService.h"
#include "game/tasks/TaskEvents.h"

namespace game {

REGISTER_TYPE(LootRaidStartTaskData);
REGISTER_TYPE(LootRaidCompleteTaskData);
DEFINE_REFLECTION(AutoClaimLootRaidTaskData, RaidTaskData, _count)
REGISTER_TYPE(AutoClaimLootRaidTaskData);
REGISTER_TYPE(StartLootRaidComingSoonTaskData);

namespace {

// An empty target accepts every raid, while "a" accepts "a" and not "b".
bool IsMeant(const std::string& target, const std::string& raidId) { return target.empty() || target == raidId; }

/// Signs lead to the map, and a hand on the raid's panel to the button.
class AutoClaimLootRaidSubtask final : public CounterSubtask {
public:
    AutoClaimLootRaidSubtask(const std::string& taskId, int count, const std::string& raidId, Container& container)
        : CounterSubtask(count, taskId),
          _goal(RaidGoal::Loot(container, raidId)),
          _raids(container.Resolve<ILootRaidService>()),
          _messages(container.Resolve<IMessagingService>()),
          _map(container.Resolve<IRaidMapTutorialFlowService>()),
          _hand(container.Resolve<ITutorialProvider>()) {}
    void Hint(TaskHintType type) override {
        // The button is hinted at only when TryOpenMap reports that it did nothing with this hint.
        if (!_goal.TryOpenMap(type)) RequestHint(type, _goal.Button());
    }
    void Dispose() override {
        CounterSubtask::Dispose();
        // The hand belongs to this class, so the base knows nothing of it and can't take it away.
        _hand.Hide();
    }

private:
    void Subscribe() override {
        Heard.Add(_map.OnShownRaidChanged, Bind<&AutoClaimLootRaidSubtask::Point>(this));
        // The map may show a raid already when the step starts, and no change would be reported
        // for that one.
        Point();
        Heard.Hear<LootRaidAutoClaimedMessage>(_messages, Bind(this, [this](const LootRaidAutoClaimedMessage& haul) {
                                                   // One message adds one, however much the haul holds.
                                                   if (IsMeant(_goal.RaidId, haul.RaidId)) Increment();
                                               }));
    }
    void Point() {
        const std::string& shown = _map.ShownRaidId();
        // The check for an empty `shown` is needed because IsMeant alone would accept it when the
        // goal has no raid id, and the hand would point while no raid is shown.
        _hand.Show(!shown.empty() && IsMeant(_goal.RaidId, shown) ? "raid_map_auto_loot_button_tutorial" : "");
    }
    // The count is stored under the task's id, so tasks with different ids keep separate counts.
    // No value means that nothing is stored, which differs from a stored 0.
    std::optional<int> TryLoadCount() const override { return _raids.TryGetAutoClaimTaskProgress(TaskID()); }
    void SaveCount(int count) override { _raids.SaveAutoClaimTaskProgress(TaskID(), count); }
    void ClearCount() override { _raids.ClearAutoClaimTaskProgress(TaskID()); }

    RaidGoal _goal;
    ILootRaidService& _raids;
    IMessagingService& _messages;
    IRaidMapTutorialFlowService& _map;
    Hand _hand;
};

class StartLootRaidComingSoonSubtask final : public RaidSubtask {
public:
    StartLootRaidComingSoonSubtask(const std::string& taskId, RaidGoal goal) : RaidSubtask(taskId, std::move(goal)) {}
    // No earlier state completes this step; only a start that it hears itself does.
    bool CanAutoComplete() override { return false; }

private:
    void Initialize() override {
        Heard.Add(goal.Session->OnRaidStarted, Bind(this, [this](const std::string& raidId) {
                      // A single matching start fills the whole target.
                      if (IsMeant(goal.RaidId, raidId)) UpdateProgress(TargetProgress());
                  }));
    }
};

}  // namespace

Ptr<ITask> LootRaidStartTaskData::CreateTask(Container& container) const {
    const RaidGoal goal = RaidGoal::Loot(container, raidId);
    // Without the hand a plain raid task is enough, and `tutorial` isn't used.
    if (!isLedByHand) return New<RaidTask>(Id(), Info(), raidId, New<LootRaidStartSubtask>(Id(), goal));
    return New<RaidMapLessonTask>(Id(), Info(), container, tutorial, goal,
                                  New<LootRaidMapStartRaidSubtask>(Id(), container, tutorial, goal));
}

Ptr<ITask> LootRaidCompleteTaskData::CreateTask(Container& container) const {
    return New<RaidTask>(Id(), Info(), raidId, New<RaidCompleteSubtask>(Id(), RaidGoal::Loot(container, raidId)));
}

Ptr<ITask> AutoClaimLootRaidTaskData::CreateTask(Container& container) const {
    return New<RaidTask>(Id(), Info(), raidId, New<AutoClaimLootRaidSubtask>(Id(), _count, raidId, container));
}

Ptr<ITask> StartLootRaidComingSoonTaskData::CreateTask(Container& container) const {
    return New<SingleStepTask>(Id(), Info(),
                               New<StartLootRaidComingSoonSubtask>(Id(), RaidGoal::Loot(container, raidId)));
}

}  // namespace game
