/*
 * Runs the task to gather a resource and the one that shows ways to grow stronger. The gathering
 * task starts from what she owns, then follows the resource messages between Initialize and
 * Dispose. Depending on a flag it either adds up gains or follows the current total, and both ways
 * end in Count, which completes the task.
 */
#include "game/tasks/kinds/GrowthTasks.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/guidance/GetPowerMessages.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/home/repairs/RepairableData.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/TaskEvents.h"

namespace game {

DEFINE_REFLECTION(CollectResourceTaskData, TaskData, _resource, _isRemovingResourceCheck, _repairableData)
REGISTER_TYPE(CollectResourceTaskData);
REGISTER_TYPE(GetPowerTaskData);

// Gather

CollectResourceTask::CollectResourceTask(std::string id, TaskInfo info, ResourceCapacity resource,
                                         bool isRemovingResourceCheck, IResourcesService& resources,
                                         IMessagingService& messagingService)
    : BaseTask(std::move(id), std::move(info)),
      _resource(std::move(resource)),
      _isRemovingResourceCheck(isRemovingResourceCheck),
      _resources(resources),
      _messagingService(messagingService),
      _lastKnownCount(resources.GetResourceCount(_resource.Data)) {
    SetTargetProgress(_resource.Capacity);
    UpdateProgress(_lastKnownCount);
}

void CollectResourceTask::Initialize() {
    _heard.Hear<ResourceValueUpdatedMessage>(_messagingService, Bind<&CollectResourceTask::HandleResource>(this));
}
void CollectResourceTask::Dispose() {
    _heard.Clear();
    // A recount may still be waiting for its frame when the task ends, and must not count after
    // that.
    _recount.Cancel();
}

void CollectResourceTask::HandleResource(const ResourceValueUpdatedMessage& message) {
    if (message.ResourceId != _resource.Data->ID) return;
    // Swaps in the new total and keeps the difference. From 10, totals of 14, 9 and 12 give gains
    // of 4, -5 and 3, and only the gains above zero are added, so spending takes nothing back.
    const int gain = message.NewValue - std::exchange(_lastKnownCount, message.NewValue);
    if (!_isRemovingResourceCheck) {
        if (gain > 0) Count(GetCurrentProgress() + gain);
    } else if (!_recount.IsPending()) {
        // Waits a frame and then reads the total itself, so several changes within one frame lead
        // to a single count of where they ended.
        _recount = AfterFrames(1, Bind(this, [this] { Count(_resources.GetResourceCount(_resource.Data)); }));
    }
}

void CollectResourceTask::Count(int value) {
    // The progress has to be set first, because HasMissingResource reads it.
    UpdateProgress(value);
    if (!IsCompleted() && !HasMissingResource()) Complete(false);
}

void CollectResourceTask::Hint(TaskHintType) {
    EventHolder<LootableEvents::OnResourceSearch>::CallEvent({.Resource = _resource.Data});
}

Ptr<ITask> CollectResourceTaskData::CreateTask(Container& container) const {
    // A copy, so that the zero below changes this one task and not the data.
    ResourceCapacity resource = _resource;
    // She may have spent all that there is by then.
    if (_repairableData && container.Resolve<IRepairableSaveHandler>().IsClaimed(_repairableData->ID)) {
        // With a target of 0 nothing can be missing, so the task can complete at once.
        resource.Capacity = 0;
    }
    return New<CollectResourceTask>(Id(), Info(), resource, _isRemovingResourceCheck,
                                    container.Resolve<IResourcesService>(), container.Resolve<IMessagingService>());
}

// Grow

// It stays for long, and its window is in her way: only her own press opens it.
void GetPowerTask::Hint(TaskHintType type) {
    if (type == TaskHintType::Manual) _messagingService.Publish(GetPowerPanelRequestedMessage{.IsOverlay = false});
}

Ptr<ITask> GetPowerTaskData::CreateTask(Container& container) const {
    return New<GetPowerTask>(Id(), Info(), container.Resolve<IMessagingService>());
}

}  // namespace game
