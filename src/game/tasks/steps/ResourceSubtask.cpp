#include "game/tasks/steps/ResourceSubtask.h"

#include "engine/drawing/Sprite.h"
#include "game/base/loot/LootableEvents.h"
#include "game/base/repairs/IRepairableSaveHandler.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/ui/toolkit/informer/UIInformer.h"

#include <algorithm>

namespace game {

ResourceSubtask::ResourceSubtask(const std::string& taskId, ResourceCapacity resource, StepServices services)
    : BaseSubtask({taskId, resource.Data->Name, resource.Data->Icon}, resource.Capacity),
      services(std::move(services)),
      _resource(std::move(resource)) {}

void ResourceSubtask::Initialize() {
    SetInitialProgress(CountAmount());
    Heard.Hear<ResourceValueUpdatedMessage>(*services.Messages, Bind<&ResourceSubtask::HandleResource>(this));
}

void ResourceSubtask::Dispose() {
    _recount.Cancel();
    BaseSubtask::Dispose();
}

int ResourceSubtask::CountAmount() const {
    return std::min(services.Resources->GetResourceCount(_resource.Data) + PaidAmount(), TargetProgress());
}

// What is spent for the task itself is told before it is remembered as paid.
void ResourceSubtask::HandleResource(const ResourceValueUpdatedMessage& message) {
    if (message.ResourceId != _resource.Data->ID || _recount.IsPending()) return;
    _recount = AfterFrames(1, Bind<&ResourceSubtask::Recount>(this));
}

void ResourceSubtask::Recount() {
    const bool wasComplete = IsComplete();
    if (wasComplete && !HasMissingResource()) return;
    UpdateProgress(CountAmount());
    if (wasComplete) Select();
}

void ResourceSubtask::Select() {
    if (!HasMissingResource()) return;
    EventHolder<LootableEvents::OnResourceSearch>::CallEvent({.Resource = _resource.Data, .IsTrailOnly = true});
}

void ResourceSubtask::Hint(TaskHintType) {
    if (!HasMissingResource()) return;
    if (services.Informer) services.Informer->ShowNoResource(_resource.Data);
    EventHolder<LootableEvents::OnResourceSearch>::CallEvent({.Resource = _resource.Data});
}

int RepairResourceSubtask::PaidAmount() const {
    const auto left = services.Repairs->TryGetProgression(_repairableId);
    if (!left) return 0;
    const auto entry = std::ranges::find(*left, Resource()->ID, &ResourceLeftEntry::Id);
    return entry == left->end() ? 0 : TargetProgress() - entry->Count;
}

}  // namespace game
