/*
 * Answers how far a craft order, a repair or a tool upgrade has come. The jobs keep no progress of
 * their own: each question reads saves, timers, stock or the scene anew. Follow and FollowHero
 * only add handlers to the caller's Subscriptions, which tell when to ask again. A place that
 * isn't in the scene counts as one where the hero isn't.
 */
#include "game/tasks/steps/StationJob.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/home/repairs/FixableEvents.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/home/repairs/RepairableData.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/craft/CraftData.h"
#include "game/home/stations/craft/ICraftSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/tasks/objects/StationTaskObjects.h"

namespace game {

namespace {

void FollowStation(StationModel* station, Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) {
    if (!station) return onPresence(false);
    subscriptions.Add(station->OnTriggerEnter, Bind([onPresence] { onPresence(true); }));
    subscriptions.Add(station->OnTriggerExit, Bind([onPresence] { onPresence(false); }));
    // Told at once, since no enter event comes for a hero who already stands there.
    onPresence(station->IsCharacterInTrigger);
}

}  // namespace

// Crafting

CraftJob::CraftJob(Ptr<const CraftData> craft, int count, StepServices services)
    : _craft(std::move(craft)), _count(count), _services(std::move(services)) {}

const std::string& CraftJob::CraftId() const { return _craft->ID; }
int CraftJob::Left() const {
    const auto order = _services.Crafts->TryGetData(_craft->ID);
    const int had = _services.Resources->GetResourceCount(_craft->CraftSwapRequest().ResourceOut.Data);
    // Stock and the running order both count: of 10 wanted, with 3 in stock and 4 ordered, 3 are
    // left. With 12 in stock it stays at 0 instead of going negative.
    return std::max(0, _count - had - (order ? order->ResourcesToSwap : 0));
}
int CraftJob::Affordable() const {
    const ResourceCapacity& price = _craft->CraftSwapRequest().ResourceIn;
    // Rounded down: 10 in stock at a price of 3 pay for 3. The lower bound of 1 keeps a price of 0
    // from dividing by zero.
    return _services.Resources->GetResourceCount(price.Data) / std::max(price.Capacity, 1);
}
// The part asked for is ignored, as a craft takes a single resource: 3 left at 5 each owe 15. Once
// all is ordered, Left makes this 0.
int CraftJob::OwedOf(const ResourceCapacity&) const { return Left() * _craft->CraftSwapRequest().ResourceIn.Capacity; }
bool CraftJob::IsFinished() const {
    return IsTaken() || _services.Crafts->GetProgression(_craft->ID) == CraftProgressType::WaitClaim;
}
// Also true before anything was ordered, and IsFinished with it, so neither alone proves that she
// has crafted.
bool CraftJob::IsTaken() const { return !_services.Crafts->TryGetData(_craft->ID); }

std::string CraftJob::TimerId() const { return CraftTimerId::For(_craft->ID); }
Ref<ISceneTaskObject> CraftJob::Place() const { return _services.Objects->TryGetObject<CraftTaskObject>(_craft->ID); }
void CraftJob::Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const {
    subscriptions.Hear<CraftClaimStateChangedMessage>(*_services.Messages, Bind([onChanged] { onChanged(); }));
    // Left depends on the stock of the product, so a change of that resource matters too. The
    // handler keeps its own copy of the ID and doesn't need the job.
    subscriptions.Hear<ResourceValueUpdatedMessage>(
        *_services.Messages,
        Bind([onChanged, made = _craft->CraftSwapRequest().ResourceOut.Data->ID](const ResourceValueUpdatedMessage& m) {
            if (m.ResourceId == made) onChanged();
        }));
}

void CraftJob::FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const {
    const auto place = Cast<CraftTaskObject>(Place());
    FollowStation(place ? &place->Station()->Model() : nullptr, subscriptions, onPresence);
}

// Repairs

bool RepairJob::IsStarted() const { return IsTaken() || _services.Timers->TryGetTimer(_repairableId); }
bool RepairJob::IsFinished() const {
    const Ptr<ITimer> timer = _services.Timers->TryGetTimer(_repairableId);
    // No timer counts as finished, even before the repair is paid; IsStarted tells the two apart.
    return IsTaken() || !timer || timer->IsCompleted();
}
bool RepairJob::IsTaken() const { return _services.Repairs->IsClaimed(_repairableId); }
bool RepairJob::CanPay() const {
    const auto place = Cast<RepairableTaskObject>(Place());
    // One unit of one open part is enough: a Count of 4 with 1 in stock gives true. She needn't
    // carry the whole price.
    return place && std::ranges::any_of(place->Repairable()->Model().OnProgressionGet(), [this](const auto& part) {
               return part.Count > 0 && _services.Resources->GetResourceCount(part.Id) > 0;
           });
}

Ref<ISceneTaskObject> RepairJob::Place() const {
    return _services.Objects->TryGetObject<RepairableTaskObject>(_repairableId);
}
void RepairJob::Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const {
    subscriptions.Hear<FixableEvents::OnFixCompleted>(Bind([onChanged] { onChanged(); }));
}

void RepairJob::FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const {
    subscriptions.Hear<FixableEvents::OnInteractionZoneEntered>(
        Bind([onPresence, id = _repairableId](const FixableEvents::OnInteractionZoneEntered& zone) {
            // Entering another zone reports false, but leaving another one is ignored below. So
            // where zones overlap, stepping out of the old one doesn't undo her arrival here.
            onPresence(zone.RepairableData && zone.RepairableData->ID == id);
        }));
    subscriptions.Hear<FixableEvents::OnInteractionZoneExit>(
        Bind([onPresence, id = _repairableId](const FixableEvents::OnInteractionZoneExit& zone) {
            if (zone.RepairableData && zone.RepairableData->ID == id) onPresence(false);
        }));
    const auto place = Cast<RepairableTaskObject>(Place());
    onPresence(place && place->Repairable()->Model().IsActivated());
}

// The hero's tool

bool ToolUpgradeJob::IsNextLevel() const { return _services.ToolProgress->Level() + 1 == _level; }
bool ToolUpgradeJob::IsStarted() const {
    // The progress type belongs to the level after the present one, so it speaks for this job only
    // then. For level 4 it counts with the tool at 3; at 2 the job isn't started, at 4 it is
    // taken.
    return IsTaken() || (IsNextLevel() && _services.ToolProgress->ProgressType() != UpgradeProgressType::Await);
}
bool ToolUpgradeJob::IsFinished() const {
    return IsTaken() || (IsNextLevel() && _services.ToolProgress->ProgressType() == UpgradeProgressType::Claim);
}
bool ToolUpgradeJob::IsTaken() const { return _services.ToolProgress->Level() >= _level; }
int ToolUpgradeJob::OwedOf(const ResourceCapacity& part) const {
    // The perks work on a list of prices, so the part goes in as a list of one and the first
    // result is taken.
    return IsStarted() ? 0 : _services.Perks->ModifyToolPriceByPerks({part}).front().Capacity;
}
bool ToolUpgradeJob::CanPay() const {
    const auto place = Cast<ToolWorkshopTaskObject>(Place());
    return place && place->Workshop()->CanBuy();
}

Ref<ISceneTaskObject> ToolUpgradeJob::Place() const {
    return _services.Objects->TryGetObject<ToolWorkshopTaskObject>(ToolWorkshopTaskObject::Id);
}
void ToolUpgradeJob::Follow(Subscriptions& subscriptions, const Delegate<void()>& onChanged) const {
    // The level decides IsTaken, the progress IsStarted and IsFinished, and the perks change what
    // OwedOf returns.
    subscriptions.Add(_services.ToolProgress->OnLevelChanged, Bind([onChanged] { onChanged(); }));
    subscriptions.Add(_services.ToolProgress->OnProgressChanged, Bind([onChanged] { onChanged(); }));
    subscriptions.Add(_services.Perks->OnPerksReInitialized, Bind([onChanged] { onChanged(); }));
}

void ToolUpgradeJob::FollowHero(Subscriptions& subscriptions, const Delegate<void(bool)>& onPresence) const {
    const auto place = Cast<ToolWorkshopTaskObject>(Place());
    FollowStation(place ? &place->Workshop()->Model() : nullptr, subscriptions, onPresence);
}

}  // namespace game
