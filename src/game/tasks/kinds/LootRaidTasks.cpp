#include "game/tasks/kinds/LootRaidTasks.h"

#include "game/messaging/IMessagingService.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/loot/RaidSessionController.h"
#include "game/tasks/TaskEvents.h"

namespace game {

REGISTER_TYPE(LootRaidStartTaskData);
REGISTER_TYPE(LootRaidCompleteTaskData);
DEFINE_REFLECTION(AutoClaimLootRaidTaskData, RaidTaskData, _count)
REGISTER_TYPE(AutoClaimLootRaidTaskData);
REGISTER_TYPE(StartLootRaidComingSoonTaskData);

namespace {

bool IsMeant(const std::string& target, const std::string& raidId) { return target.empty() || target == raidId; }

void ShowOnMap(TaskHintType type, const std::string& target, IMessagingService& messages) {
    if (type == TaskHintType::Manual && !target.empty()) messages.Publish(OpenRaidForResourceMessage{target, {}});
}

class AutoClaimLootRaidSubtask final : public CounterSubtask {
public:
    AutoClaimLootRaidSubtask(const std::string& taskId, int count, std::string raidId, ILootRaidService& raids,
                             IMessagingService& messages)
        : CounterSubtask(count, taskId), _raidId(std::move(raidId)), _raids(raids), _messages(messages) {}
    void Hint(TaskHintType type) override { ShowOnMap(type, _raidId, _messages); }

private:
    void Subscribe() override {
        Heard.Hear<LootRaidAutoClaimedMessage>(_messages, Bind(this, [this](const LootRaidAutoClaimedMessage& haul) {
                                                   if (IsMeant(_raidId, haul.RaidId)) Increment();
                                               }));
    }
    std::optional<int> TryLoadCount() const override { return _raids.TryGetAutoClaimTaskProgress(TaskID()); }
    void SaveCount(int count) override { _raids.SaveAutoClaimTaskProgress(TaskID(), count); }
    void ClearCount() override { _raids.ClearAutoClaimTaskProgress(TaskID()); }

    std::string _raidId;
    ILootRaidService& _raids;
    IMessagingService& _messages;
};

class StartLootRaidComingSoonSubtask final : public BaseSubtask {
public:
    StartLootRaidComingSoonSubtask(const std::string& taskId, std::string raidId, RaidSessionController& session,
                                   IMessagingService& messages)
        : BaseSubtask(taskId), _raidId(std::move(raidId)), _session(session), _messages(messages) {}
    bool CanAutoComplete() override { return false; }
    void Hint(TaskHintType type) override { ShowOnMap(type, _raidId, _messages); }

private:
    void Initialize() override {
        Heard.Add(_session.OnRaidStarted, Bind(this, [this](const std::string& raidId) {
                      if (IsMeant(_raidId, raidId)) UpdateProgress(TargetProgress());
                  }));
    }
    std::string _raidId;
    RaidSessionController& _session;
    IMessagingService& _messages;
};

}  // namespace

Ptr<ITask> LootRaidStartTaskData::CreateTask(Container& container) const {
    const RaidGoal goal = RaidGoal::Loot(container, raidId);
    if (!isLedByHand) return New<RaidTask>(Id(), Info(), raidId, New<LootRaidStartSubtask>(Id(), goal));
    return New<RaidMapLessonTask>(Id(), Info(), container, tutorial, goal,
                                  New<LootRaidMapStartRaidSubtask>(Id(), container, tutorial, goal));
}

Ptr<ITask> LootRaidCompleteTaskData::CreateTask(Container& container) const {
    return New<RaidTask>(Id(), Info(), raidId, New<RaidCompleteSubtask>(Id(), RaidGoal::Loot(container, raidId)));
}

Ptr<ITask> AutoClaimLootRaidTaskData::CreateTask(Container& container) const {
    return New<RaidTask>(
        Id(), Info(), raidId,
        New<AutoClaimLootRaidSubtask>(Id(), _count, raidId, container.Resolve<ILootRaidService>(),
                                      container.Resolve<IMessagingService>()));
}

Ptr<ITask> StartLootRaidComingSoonTaskData::CreateTask(Container& container) const {
    return New<SingleStepTask>(
        Id(), Info(),
        New<StartLootRaidComingSoonSubtask>(Id(), raidId, container.Resolve<RaidSessionController>(),
                                            container.Resolve<IMessagingService>()));
}

}  // namespace game
