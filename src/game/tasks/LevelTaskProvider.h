#pragma once

#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskCompleteActionRegistry.h"
#include "game/tasks/TaskDatabase.h"

namespace game {

class IWaypointArbiter;
class TaskAutoHintHelper;
class TaskHintHandler;
class TaskProgressHandler;
class TaskRewardHandler;
class TaskSaveHandler;
struct SceneLoadedMessage;
struct SceneUnloadingMessage;

/// The chain of tasks at home. Raids have one of their own (ITaskProviderUpdater).
class LevelTaskProvider final : public Object, public ITaskProvider, public ITaskResourceNeedProvider {
public:
    LevelTaskProvider(TaskSaveHandler& taskSaveHandler, IAssetProvider& assetProvider,
                      TaskRewardHandler& taskRewardHandler, IMessagingService& messagingService,
                      IWaypointArbiter& waypointArbiter);
    ~LevelTaskProvider() override;

    /// Reads what Initialize needs, while the game does something else.
    Task<> PrefetchConfigsAsync();
    /// Pays what was owed when the game was closed.
    void Initialize();
    const TaskDatabase& Database() const { return *_taskDatabase; }

    ITask* CurrentTask() const override;
    int GlobalTaskIndex() const override;
    bool IsTaskCompleted(std::string_view taskId) const override;
    void Setup(Ref<ITaskFactory> taskFactory, std::string locationId) override;
    void SetPlayer(Ref<PlayerCharacterController> player) override;
    void HintCurrentTask() override;
    void ForceCompleteCurrentTask() override;
    void AddOnTaskCompleteAction(std::string_view taskId, Delegate<void()> action, bool removeAfterInvoke) override;
    bool RemoveOnTaskCompleteAction(std::string_view taskId, const Delegate<void()>& action) override;
    ResourceCapacity GetTaskReward(std::string_view taskId) const override;
    bool HasTaskReward(std::string_view taskId) const override;
    void GrantTaskReward(std::string_view taskId, std::optional<Vector3> fromPosition) override;

    bool IsResourceMissing(const Ptr<ResourceData>& resource) const override;
    Ptr<ResourceData> TryGetFirstMissingResource(const Ptr<ResourceData>& exclude) const override;
    int GetMissingAmount(const Ptr<ResourceData>& resource) const override;
    int GetRequiredCraftCount(std::string_view craftId) const override;

private:
    struct PendingSetup {
        Ref<ITaskFactory> TaskFactory;
        std::string LocationId;
    };
    void HandleSceneLoaded(const SceneLoadedMessage& message);
    void HandleSceneUnloading(const SceneUnloadingMessage& message);
    void TrySetupPendingTaskProgress();
    void HandleTaskStart(ITask& task, bool isUnseen);
    void HandleTaskComplete(ITask& task, bool isUnseen);
    /// The first step of the present task that is such a one and fits; null if there is none.
    template <class TSubtask, class TFits>
    TSubtask* FindSubtask(const TFits& fits) const;

    TaskSaveHandler& _taskSaveHandler;
    IAssetProvider& _assetProvider;
    TaskRewardHandler& _taskRewardHandler;
    IMessagingService& _messagingService;
    IWaypointArbiter& _waypointArbiter;
    TaskCompleteActionRegistry _completeActions;
    std::optional<TaskDatabase> _taskDatabase;
    Ptr<TaskProgressHandler> _taskProgressHandler;
    Ptr<TaskAutoHintHelper> _autoHints;
    Ptr<TaskHintHandler> _hints;
    Ref<PlayerCharacterController> _player;
    std::optional<PendingSetup> _pendingSetup;
    bool _isSceneReady = false;
    int _levelEventTaskIndex = 0;  // both events of a task carry the index of its start
};

}  // namespace game
