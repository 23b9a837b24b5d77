/*
 * Joins the saved state, the progress handler, the hints and the rewards into the chain of tasks
 * at home. Initialize builds the database and the handlers, so it has to run before a chain can be
 * set up or a reward looked up. Setup only notes which location is wanted; the chain begins once a
 * scene is loaded as well, whichever of the two comes first. From then on the progress handler
 * reports starts and completions, which go on to registered actions, listeners and analytics.
 * Questions about resources and crafts are answered from the present task at the moment of asking,
 * with nothing cached.
 */
#include "game/tasks/LevelTaskProvider.h"

#include "game/assets/IAssetProvider.h"
#include "game/core/SceneMessages.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherLink.h"
#include "game/tasks/ISubtask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/TaskLocationsConfig.h"
#include "game/tasks/TaskProgressHandler.h"
#include "game/tasks/TaskRewardHandler.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/tasks/hints/TaskAutoHintHelper.h"
#include "game/tasks/hints/TaskHintHandler.h"

namespace game {

namespace {

constexpr std::string_view LocationsKey = "TaskLocationsConfig";
constexpr std::string_view TasksFolder = "TaskData";  // whatever lies there is a task of the game

std::string AnalyticsContext(const ITask& task) {
    return "TaskId: " + task.ID() + ", Description: " + task.Info().Description();
}

}  // namespace

LevelTaskProvider::LevelTaskProvider(TaskSaveHandler& taskSaveHandler, IAssetProvider& assetProvider,
                                     TaskRewardHandler& taskRewardHandler, IMessagingService& messagingService,
                                     IWaypointArbiter& waypointArbiter)
    : _taskSaveHandler(taskSaveHandler),
      _assetProvider(assetProvider),
      _taskRewardHandler(taskRewardHandler),
      _messagingService(messagingService),
      _waypointArbiter(waypointArbiter) {
    messagingService.Subscribe<SceneLoadedMessage>(Bind<&LevelTaskProvider::HandleSceneLoaded>(this),
                                                   SubscriptionType::Permanent);
    messagingService.Subscribe<SceneUnloadingMessage>(Bind<&LevelTaskProvider::HandleSceneUnloading>(this),
                                                      SubscriptionType::Permanent);
}

LevelTaskProvider::~LevelTaskProvider() = default;

// The result isn't kept: Initialize asks for the same key again. Only the locations are fetched
// here, the tasks themselves are loaded there.
Task<> LevelTaskProvider::PrefetchConfigsAsync() {
    co_await _assetProvider.LoadAsync<TaskLocationsConfig>(LocationsKey)->Task();
}

void LevelTaskProvider::Initialize() {
    Ptr<TaskLocationsConfig> locations = _assetProvider.Load<TaskLocationsConfig>(LocationsKey)->Result();
    if (!locations) {
        Log::Error("There is no TaskLocationsConfig, so nowhere are tasks");
        // An empty config stands in, so the loop and the progress handler below need no check for
        // null.
        locations = New<TaskLocationsConfig>();
    }
    for (const auto& [location, pool] : locations->TaskPools()) {
        if (pool) _taskSaveHandler.ReturnToNewTasks(*pool);
    }
    // Filled before the hints are made and before rewards are paid, since both dereference it.
    _taskDatabase.emplace(_assetProvider.LoadAll<TaskData>(TasksFolder)->Result());
    _taskProgressHandler = New<TaskProgressHandler>(_taskSaveHandler, locations);
    _taskProgressHandler->OnTaskStart.Add(Bind<&LevelTaskProvider::HandleTaskStart>(this));
    _taskProgressHandler->OnTaskComplete.Add(Bind<&LevelTaskProvider::HandleTaskComplete>(this));

    _autoHints = New<TaskAutoHintHelper>(*this, *_taskDatabase, _messagingService);
    _hints = New<TaskHintHandler>(*this, *_taskDatabase, _waypointArbiter, _messagingService);
    // The player may have been set before there were hints. SetPlayer keeps her, and here she is
    // handed on.
    _hints->SetPlayer(_player);

    // Comes last, for granting looks into the database. The list is a copy of its own, because
    // each grant settles a reward while the loop runs.
    const std::vector<std::string> owed = _taskSaveHandler.OwedRewards();
    for (const std::string& taskId : owed) GrantTaskReward(taskId, std::nullopt);
}

// ---- The chain

ITask* LevelTaskProvider::CurrentTask() const {
    // Null before Initialize too, so callers may ask at any time.
    return _taskProgressHandler ? _taskProgressHandler->CurrentTask() : nullptr;
}
int LevelTaskProvider::GlobalTaskIndex() const { return _taskSaveHandler.GlobalTaskIndex(); }
bool LevelTaskProvider::IsTaskCompleted(std::string_view taskId) const {
    return _taskSaveHandler.IsTaskCompleted(taskId);
}

void LevelTaskProvider::Setup(Ref<ITaskFactory> taskFactory, std::string locationId) {
    // A second Setup before the scene is ready replaces the first: only the latest location is set
    // up.
    _pendingSetup = {std::move(taskFactory), std::move(locationId)};
    TrySetupPendingTaskProgress();
}
void LevelTaskProvider::HandleSceneLoaded(const SceneLoadedMessage&) {
    _isSceneReady = true;
    TrySetupPendingTaskProgress();
}
void LevelTaskProvider::HandleSceneUnloading(const SceneUnloadingMessage&) {
    // A Setup that comes after this waits for the next scene to load, instead of starting tasks in
    // one that is going away.
    _isSceneReady = false;
    // Now, while what the task listens to is still there.
    if (_taskProgressHandler) _taskProgressHandler->Teardown();
}

void LevelTaskProvider::TrySetupPendingTaskProgress() {
    if (!_isSceneReady || !_pendingSetup) return;
    // Taken out before it is used, so each Setup is tried once. Neither a later scene nor one that
    // failed with an exception runs it again.
    const PendingSetup setup = *std::exchange(_pendingSetup, std::nullopt);
    try {
        _taskProgressHandler->Setup(setup.LocationId, setup.TaskFactory);
    } catch (const std::exception& exception) {
        Log::Exception(exception, Ref<Object>(this));  // the scene can be played without tasks
    }
}

void LevelTaskProvider::HandleTaskStart(ITask& task, bool isUnseen) {
    OnTaskStart.RaiseGuarded(task, isUnseen);
    // Kept for the completion event, since the index may have moved on by then. If a task starts
    // at 7 and the index is 8 when it completes, both analytics events say 7, while
    // OnTaskIndexUpdateTo says 8.
    _levelEventTaskIndex = GlobalTaskIndex();
    PublisherLink::StartTaskEvent(_levelEventTaskIndex, AnalyticsContext(task));
}

// Guarded, for a listener that fails must hold up neither the chain nor the reward.
void LevelTaskProvider::HandleTaskComplete(ITask& task, bool isUnseen) {
    // Registered actions go first, so whoever listens to OnTaskComplete finds their work done,
    // such as an object that SaveObjectHelper has saved.
    _completeActions.Invoke(task.ID());
    OnTaskComplete.RaiseGuarded(task, isUnseen);
    OnTaskIndexUpdateTo.RaiseGuarded(GlobalTaskIndex());
    OnTaskIndexUpdate.RaiseGuarded();
    PublisherLink::CompleteTaskEvent(_levelEventTaskIndex, AnalyticsContext(task));
}

void LevelTaskProvider::SetPlayer(Ref<PlayerCharacterController> player) {
    _player = std::move(player);
    if (_hints) _hints->SetPlayer(_player);
}

void LevelTaskProvider::HintCurrentTask() {
    if (ITask* task = CurrentTask()) task->Hint(TaskHintType::Manual);
}
void LevelTaskProvider::ForceCompleteCurrentTask() {
    if (ITask* task = CurrentTask()) task->Complete(true);
}

void LevelTaskProvider::AddOnTaskCompleteAction(std::string_view taskId, Delegate<void()> action,
                                                bool removeAfterInvoke) {
    _completeActions.Add(taskId, std::move(action), removeAfterInvoke);
}
bool LevelTaskProvider::RemoveOnTaskCompleteAction(std::string_view taskId, const Delegate<void()>& action) {
    return _completeActions.Remove(taskId, action);
}

// ---- Rewards

ResourceCapacity LevelTaskProvider::GetTaskReward(std::string_view taskId) const {
    const TaskData* task = Database().GetTaskData(taskId);
    // An unknown id gives an empty reward, not an error.
    return task ? task->Reward() : ResourceCapacity();
}
bool LevelTaskProvider::HasTaskReward(std::string_view taskId) const {
    const TaskData* task = Database().GetTaskData(taskId);
    return task && task->HasReward();
}
void LevelTaskProvider::GrantTaskReward(std::string_view taskId, std::optional<Vector3> fromPosition) {
    // Both changes reach the disk together or not at all.
    if (!_taskSaveHandler.SettleReward(taskId)) return;
    // Looked up only after settling: an id without a task is settled all the same and pays
    // nothing.
    if (const TaskData* task = Database().GetTaskData(taskId)) {
        _taskRewardHandler.GrantReward(*task, fromPosition);
    }
}

// ---- What the present task needs

template <class TSubtask, class TFits>
TSubtask* LevelTaskProvider::FindSubtask(const TFits& fits) const {
    // The task may itself be what is sought, so it is tried before its steps. Of a StagedTask only
    // the steps of the current stage are seen, not those of later ones. Without a present task
    // both casts give null, and so does the search.
    auto* task = dynamic_cast<TSubtask*>(CurrentTask());
    if (task && fits(*task)) return task;
    const auto* provider = dynamic_cast<const ISubtasksProvider*>(CurrentTask());
    if (!provider) return nullptr;
    for (const Ptr<ISubtask>& subtask : provider->Subtasks()) {
        auto* found = dynamic_cast<TSubtask*>(subtask.Get());
        if (found && fits(*found)) return found;
    }
    return nullptr;
}

namespace {

// Compares by ID, so two assets with the same ID count as one resource. Null on either side never
// matches. The lambda refers to the caller's pointer and must not outlive it.
auto IsAbout(const Ptr<ResourceData>& resource) {
    return [&resource](const IResourceSubtask& subtask) {
        const Ptr<ResourceData> asked = subtask.Resource();
        return resource && asked && asked->ID == resource->ID;
    };
}

}  // namespace

bool LevelTaskProvider::IsResourceMissing(const Ptr<ResourceData>& resource) const {
    // Whether something is missing is part of the search, not asked of its result. If the first
    // step about wood has enough and the second lacks some, the search goes on to the second and
    // the answer is yes.
    return FindSubtask<IResourceSubtask>([about = IsAbout(resource)](const IResourceSubtask& subtask) {
               return subtask.HasMissingResource() && about(subtask);
           }) != nullptr;
}

Ptr<ResourceData> LevelTaskProvider::TryGetFirstMissingResource(const Ptr<ResourceData>& exclude) const {
    // If wood and stone are missing, in this order, excluding wood gives stone. Excluding null
    // excludes nothing, as IsAbout never matches it. Steps without a resource are passed over, so
    // that they can't hide a later one that has something to name.
    const auto* subtask = FindSubtask<IResourceSubtask>([isExcluded = IsAbout(exclude)](const IResourceSubtask& each) {
        return each.HasMissingResource() && each.Resource() && !isExcluded(each);
    });
    return subtask ? subtask->Resource() : nullptr;
}

int LevelTaskProvider::GetMissingAmount(const Ptr<ResourceData>& resource) const {
    const auto* subtask = FindSubtask<IResourceSubtask>(IsAbout(resource));
    // 0 also when no step of the present task is about this resource.
    return subtask ? subtask->MissingAmount() : 0;
}

int LevelTaskProvider::GetRequiredCraftCount(std::string_view craftId) const {
    // Without this, an empty id would match a step whose own craft id is empty.
    if (craftId.empty()) return 0;
    const auto* subtask = FindSubtask<ICraftCountSubtask>(
        [craftId](const ICraftCountSubtask& each) { return each.CraftId() == craftId; });
    return subtask ? subtask->RequiredCraftCount() : 0;
}

}  // namespace game
