#pragma once

#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskCompleteActionRegistry.h"

namespace game {

class ITowerDefenseRaidInfoResolver;
class IWaypointArbiter;
class LevelTaskProvider;
class TaskAutoHintHelper;
class TaskHintHandler;
class TaskPool;
class TaskSaveHandler;
class TowerDefenseRaidSaveHandler;
class TowerDefenseRaidInfo;

/// The steps that lead through a defense raid, in place of home's quests as long as its scene is there. How far she is
/// belongs to the visit: the next one begins with the first step.
class TowerDefenseRaidTaskProvider final : public Object, public ITaskProvider {
public:
    struct Services : Dependencies {
        Ref<TowerDefenseRaidSaveHandler> Save;
        ITowerDefenseRaidInfoResolver& Raids;
        TaskSaveHandler& GlobalSave;
        LevelTaskProvider& HomeTasks;
        ITaskFactory& Factory;
        IWaypointArbiter& Waypoints;
        IMessagingService& Messages;
        Optional<PlayerCharacterController> Player;
    };
    explicit TowerDefenseRaidTaskProvider(Services services);
    ~TowerDefenseRaidTaskProvider() override;

    /// The first step that isn't done begins when all is there that it may be about.
    void Initialize(const TowerDefenseRaidInfo& raid);
    Event<> OnAllTasksCompleted;
    /// A step is missing: nothing can end the visit any more.
    Event<> OnStuck;
    /// The visit is over.
    void Stop();

    ITask* CurrentTask() const override { return _currentTask.Get(); }
    int GlobalTaskIndex() const override;
    /// Of this visit.
    int CompletedStepCount() const;
    bool IsTaskCompleted(std::string_view taskId) const override;
    void HintCurrentTask() override;
    void ForceCompleteCurrentTask() override;
    void AddOnTaskCompleteAction(std::string_view taskId, Delegate<void()> action, bool removeAfterInvoke) override {
        _completeActions.Add(taskId, std::move(action), removeAfterInvoke);
    }
    bool RemoveOnTaskCompleteAction(std::string_view taskId, const Delegate<void()>& action) override {
        return _completeActions.Remove(taskId, action);
    }

private:
    void GoOn();
    bool IsDone(int index) const;
    void LetGoOfTask();
    void HandleStart(ITask& task, bool isAutoComplete);
    void HandleComplete(ITask& task, bool isAutoComplete);
    /// The first raid belongs to the quests that everybody plays: each of its steps counts as one of them, once.
    bool IsQuestStep(const ITask& task) const;
    std::string AnalyticsContext(const ITask& task) const;

    Services _services;
    Ptr<TaskAutoHintHelper> _autoHints;
    Ptr<TaskHintHandler> _hints;
    TaskCompleteActionRegistry _completeActions;
    std::string _raidId;
    Ptr<TaskPool> _tasks;
    Ptr<ITask> _currentTask;
    Subscriptions _sceneLoaded;
    TimerHandle _next;
    bool _isFirstRaid = false;
    int _levelEventTaskIndex = 0;
};

}  // namespace game
