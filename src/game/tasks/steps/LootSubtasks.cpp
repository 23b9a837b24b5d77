/*
 * Three kinds of step about loot: breaking a whole set of objects, hitting one of several, picking
 * up one item. Each can first be asked whether the saved or present state already satisfies it;
 * Initialize then hooks its handlers to the events of the objects in the scene through Heard.
 * Progress in the breaking step is recounted from the state of the objects, while a hit or a
 * pickup completes its step outright. Hints for breakable things go to the nearest candidate from
 * the hero's position.
 */
#include "game/tasks/steps/LootSubtasks.h"

#include "engine/math/Parse.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/loot/ILootableSaveService.h"
#include "game/loot/IPickUpSaveHandler.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/LootTaskObjects.h"

#include <ranges>

namespace game {

namespace {

// What isn't in the scene any more was broken too. One whose turn to be restored hasn't come knows nothing of it yet.
bool IsBroken(const Ref<LootableTaskObject>& object, const StepServices& services) {
    // A null reference or an object without its controller counts as broken, so whoever got false
    // from here may use Lootable() without another check.
    if (!object || !object->Lootable()) return true;
    LootableController& lootable = *object->Lootable();
    // The controller answers for itself only once its model is initialised; before that the saved
    // health decides, and 0 means broken.
    return lootable.Model().IsInited ? lootable.IsDestroyed() : services.Lootables->TryGetHealth(lootable.GetID()) == 0;
}

/// None without candidates.
Ref<LootableTaskObject> NearestOf(auto&& candidates, Vector3 from) {
    Ref<LootableTaskObject> nearest;
    float shortest = std::numeric_limits<float>::max();
    for (const Ref<LootableTaskObject>& each : candidates) {
        // Squared lengths order the same way as real ones, so no root is needed: 3 and 5 away
        // compare as 9 and 25. It is measured to the closest point of the object, so a large one
        // counts from its edge.
        const float distance = (each->Lootable()->GetClosestPoint(from) - from).SqrLength();
        // On a tie the earlier candidate stays, as only a strictly shorter distance replaces it.
        if (distance < shortest) shortest = distance, nearest = each;
    }
    return nearest;
}

}  // namespace

// Things to break

LootableDestroySubtask::LootableDestroySubtask(const std::string& taskId,
                                               std::vector<Ref<LootableTaskObject>> lootables,
                                               Ref<PlayerCharacterController> hero, StepServices services)
    : BaseSubtask(taskId, std::max(1, static_cast<int>(lootables.size()))),
      _lootables(std::move(lootables)),
      _hero(std::move(hero)),
      _services(std::move(services)) {}

bool LootableDestroySubtask::IsDestroyed(const Ref<LootableTaskObject>& object) const {
    return IsBroken(object, _services);
}

size_t LootableDestroySubtask::CountDestroyed() const {
    return static_cast<size_t>(
        std::ranges::count_if(_lootables, [this](const auto& each) { return IsDestroyed(each); }));
}

void LootableDestroySubtask::Initialize() {
    for (const Ref<LootableTaskObject>& each : _lootables) {
        // Broken ones are skipped because they may have no controller to listen to; they are
        // already in the count below.
        if (!IsDestroyed(each)) {
            Heard.Add(each->Lootable()->OnDestroyed, Bind<&LootableDestroySubtask::HandleDestroyed>(this));
        }
    }
    // With three objects of which one is gone, the step starts at 1 of 3.
    SetInitialProgress(static_cast<int>(CountDestroyed()));
}

void LootableDestroySubtask::HandleDestroyed() {
    // Counted afresh instead of adding one, so an event that comes twice for the same object can't
    // push the progress too far.
    UpdateProgress(static_cast<int>(CountDestroyed()));
    if (!IsComplete()) Hint(TaskHintType::Retarget);
}

void LootableDestroySubtask::Hint(TaskHintType type) {
    if (!_hero) return;
    const auto isLeft = [this](const auto& each) { return !IsDestroyed(each); };
    // The filter must stay: NearestOf reads the controller of each candidate, and only unbroken
    // ones are sure to have it.
    RequestHint(type, NearestOf(_lootables | std::views::filter(isLeft), _hero->GetPosition()));
}

// Things to hit

LootableHitSubtask::LootableHitSubtask(const std::string& taskId, const std::vector<LootableHitData>& lootables,
                                       Ref<PlayerCharacterController> hero, StepServices services)
    : BaseSubtask(taskId), _hero(std::move(hero)), _services(std::move(services)) {
    for (const LootableHitData& each : lootables) {
        const auto object = _services.Objects->TryGetObject<LootableTaskObject>(each.LootableID);
        // Only for an object that the registry doesn't know is the save asked. An ID that can't be
        // parsed is looked up as 0.
        if (!object && _services.Lootables->TryGetHealth(ParseDigits(each.LootableID).value_or(0)) == 0) {
            _wasHit = true;  // she broke it long ago
            continue;
        }
        if (!object || !object->Lootable()) {
            Log::Warning("The task " + taskId + " speaks of the lootable " + each.LootableID +
                         ", which isn't in the scene");
            continue;
        }
        const bool isHinted = each.HintSettings == TaskHintSettings::Enabled;
        const auto known = std::ranges::find(_entries, object, &Entry::Object);
        // An object listed twice keeps one entry, so its events are heard once. One listing with
        // hints is enough: Disabled and then Enabled gives true.
        if (known == _entries.end()) {
            _entries.push_back({object, isHinted});
        } else {
            known->IsHinted |= isHinted;
        }
    }
}

bool LootableHitSubtask::CanAutoComplete() {
    // An empty list completes the step, since there would be nothing left to hit. One broken
    // object is enough, as it must have been hit.
    return _wasHit || _entries.empty() ||
           std::ranges::any_of(_entries, [this](const Entry& each) { return IsBroken(each.Object, _services); });
}

void LootableHitSubtask::Initialize() {
    for (const Entry& each : _entries) {
        auto& model = each.Object->Lootable()->Model();
        Heard.Add(model.OnHit, Bind<&LootableHitSubtask::Complete>(this));
        Heard.Add(model.OnFailHit, Bind<&LootableHitSubtask::Complete>(this));
    }
}

void LootableHitSubtask::Hint(TaskHintType type) {
    if (!_hero) return;
    std::vector<Ref<LootableTaskObject>> shown;
    for (const Entry& each : _entries) {
        // IsBroken goes first, as it guards the call through Lootable() that follows.
        const bool isThere = !IsBroken(each.Object, _services) && each.Object->Lootable()->IsOverlapActive();
        if (each.IsHinted && isThere) shown.push_back(each.Object);
    }
    RequestHint(type, NearestOf(shown, _hero->GetPosition()));
}

std::vector<Ref<PointerTaskObject>> LootableHitSubtask::Pointers() const {
    std::vector<Ref<PointerTaskObject>> pointers;
    // Takes in those without hints, too.
    for (const Entry& each : _entries) pointers.push_back(each.Object);
    return pointers;
}

// Things to pick up

bool PickupItemSubtask::CanAutoComplete() { return _services.PickUps->IsContains(_itemId); }

void PickupItemSubtask::Initialize() {
    // When the item isn't in the registry at this moment, nothing is heard, and only
    // CanAutoComplete can tell that it was picked up.
    const Ref<PickupItemTaskObject> object = _services.Objects->TryGetObject<PickupItemTaskObject>(_itemId);
    if (object) Heard.Add(object->Item()->OnPickUp, Bind<&PickupItemSubtask::Complete>(this));
}

void PickupItemSubtask::Hint(TaskHintType type) {
    RequestHint(type, _services.Objects->TryGetObject<PickupItemTaskObject>(_itemId));
}

}  // namespace game
