/*
 * Steps about gathering a resource and about paying for a repair. Both hear messages about changed
 * resources, wait a frame and then recount from the services, so the progress follows the stored
 * state and not the messages' amounts. A gathering step also sends out a search for what is
 * missing, and a repair step points at the thing to be repaired.
 */
#include "game/tasks/steps/ResourceSubtask.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/home/repairs/RepairableData.h"
#include "game/loot/LootableEvents.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/StationTaskObjects.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

// The base reads the resource before the member takes it over; bases are initialised first, so the
// move comes late enough.
ResourceSubtask::ResourceSubtask(const std::string& taskId, ResourceCapacity resource, StepServices services)
    : BaseSubtask({taskId, resource.Data->Name, resource.Data->Icon}, resource.Capacity),
      services(std::move(services)),
      _resource(std::move(resource)) {}

void ResourceSubtask::Initialize() {
    SetInitialProgress(CountAmount());
    Heard.Hear<ResourceValueUpdatedMessage>(*services.Messages,
                                            Bind(this, [this](const ResourceValueUpdatedMessage& message) {
                                                if (message.ResourceId == _resource.Data->ID) RecountSoon();
                                            }));
}

void ResourceSubtask::Dispose() {
    // A pending recount is bound to this step and mustn't run after it is disposed.
    _recount.Cancel();
    BaseSubtask::Dispose();
}

int ResourceSubtask::MissingAmount() const {
    // Owing 10 with 4 in store leaves 6 missing; with 12 in store the clamp gives 0 and not -2. It
    // never exceeds the step's target.
    return std::clamp(OwedAmount() - services.Resources->GetResourceCount(_resource.Data), 0, TargetProgress());
}

void ResourceSubtask::RecountSoon() {
    // Several changes within a frame share one recount.
    if (!_recount.IsPending()) _recount = AfterFrames(1, Bind<&ResourceSubtask::Recount>(this));
}

void ResourceSubtask::Recount() {
    const bool wasComplete = IsComplete();
    // A complete step is left alone while nothing is missing. If the resource was spent since, it
    // is counted again and the search is renewed below.
    if (wasComplete && !HasMissingResource()) return;
    UpdateProgress(CountAmount());
    if (wasComplete) Select();
}

void ResourceSubtask::Select() {
    if (!HasMissingResource()) return;
    // Only the trail here; Hint sends the same event without that limit and may show the informer
    // as well.
    EventHolder<LootableEvents::OnResourceSearch>::CallEvent({.Resource = _resource.Data, .IsTrailOnly = true});
}

void ResourceSubtask::Hint(TaskHintType) {
    if (!HasMissingResource()) return;
    if (services.Informer) services.Informer->ShowNoResource(_resource.Data);
    EventHolder<LootableEvents::OnResourceSearch>::CallEvent({.Resource = _resource.Data});
}

void JobResourceSubtask::Initialize() {
    ResourceSubtask::Initialize();
    // Changes of the job alter the count as well as those of the store, and go through the same
    // delayed recount.
    _job->Follow(Heard, Bind<&JobResourceSubtask::RecountSoon>(this));
}

// Repairs

namespace {

/// Of that part, which can be less than the repair needs.
int PaidOf(const ResourceCapacity& part, const RepairableData& repairable, const StepServices& services) {
    // A claimed repair counts as fully paid, whatever its saved progress says.
    if (services.Repairs->IsClaimed(repairable.ID)) return part.Capacity;
    const auto left = services.Repairs->TryGetProgression(repairable.ID);
    if (!left) return 0;
    const auto entry = std::ranges::find(*left, part.Data->ID, &ResourceLeftEntry::Id);
    const auto need = std::ranges::find(repairable.Resources, part.Data, &ResourceCapacity::Data);
    if (entry == left->end() || need == repairable.Resources.end()) return 0;
    // What is saved is the rest still to pay. Needing 10 with 4 left means 6 paid; a part of 5
    // then counts as 5, its own limit.
    return std::clamp(need->Capacity - entry->Count, 0, part.Capacity);
}

int SumOf(const std::vector<ResourceCapacity>& parts) {
    int sum = 0;
    for (const ResourceCapacity& part : parts) sum += part.Capacity;
    return sum;
}

}  // namespace

// PaidOf never gives more than the part's capacity, so this can't fall below 0.
int RepairResourceSubtask::OwedAmount() const { return Needed().Capacity - PaidOf(Needed(), *_repairable, services); }

RepairSpendSubtask::RepairSpendSubtask(const std::string& taskId, std::vector<ResourceCapacity> parts,
                                       Ptr<RepairableData> repairable, StepServices services)
    : BaseSubtask(taskId, SumOf(parts)),
      _parts(std::move(parts)),
      _repairable(std::move(repairable)),
      _services(std::move(services)) {
    // Lets the step show what is already paid before it starts; Initialize counts again, since
    // more may have been paid by then.
    SetInitialProgress(CountPaid());
}

int RepairSpendSubtask::CountPaid() const {
    int paid = 0;
    for (const ResourceCapacity& part : _parts) paid += PaidOf(part, *_repairable, _services);
    return paid;
}

void RepairSpendSubtask::Initialize() {
    SetInitialProgress(CountPaid());
    Heard.Hear<ResourceValueUpdatedMessage>(*_services.Messages, Bind<&RepairSpendSubtask::HandleResource>(this));
}

void RepairSpendSubtask::Dispose() {
    _recount.Cancel();
    BaseSubtask::Dispose();
}

// What is spent is told before it is remembered as paid.
void RepairSpendSubtask::HandleResource(const ResourceValueUpdatedMessage& message) {
    const bool isPart = std::ranges::any_of(
        _parts, [&message](const ResourceCapacity& part) { return part.Data->ID == message.ResourceId; });
    // A recount already waiting will see this change, too, so no second one is queued.
    if (!isPart || _recount.IsPending()) return;
    _recount = AfterFrames(1, Bind(this, [this] {
                               // Checked after the wait, as the step may have been completed
                               // during that frame.
                               if (!IsComplete()) UpdateProgress(CountPaid());
                           }));
}

void RepairSpendSubtask::Select() { Hint(TaskHintType::Progress); }
void RepairSpendSubtask::Hint(TaskHintType type) {
    RequestHint(type, _services.Objects->TryGetObject<RepairableTaskObject>(_repairable->ID));
}

}  // namespace game
