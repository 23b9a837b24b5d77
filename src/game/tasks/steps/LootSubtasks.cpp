#include "game/tasks/steps/LootSubtasks.h"

#include "engine/drawing/Sprite.h"
#include "game/base/loot/ILootableSaveService.h"
#include "game/base/loot/IPickUpSaveHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/LootTaskObjects.h"

#include <algorithm>
#include <limits>

namespace game {

// Things to break

LootableDestroySubtask::LootableDestroySubtask(const std::string& taskId,
                                               std::vector<Ref<LootableTaskObject>> lootables,
                                               Ref<PlayerCharacterController> hero, StepServices services)
    : BaseSubtask({taskId, "", nullptr}, std::max(1, static_cast<int>(lootables.size()))),
      _lootables(std::move(lootables)),
      _hero(std::move(hero)),
      _services(std::move(services)) {}

// What isn't in the scene any more was broken too. One whose turn to be restored hasn't come knows nothing of it yet.
bool LootableDestroySubtask::IsDestroyed(const Ref<LootableTaskObject>& object) const {
    if (!object || !object->Lootable()) return true;
    LootableController& lootable = *object->Lootable();
    return lootable.Model().IsInited ? lootable.IsDestroyed()
                                     : _services.Lootables->TryGetHealth(lootable.GetID()) == 0;
}

size_t LootableDestroySubtask::CountDestroyed() const {
    return static_cast<size_t>(
        std::ranges::count_if(_lootables, [this](const auto& each) { return IsDestroyed(each); }));
}

void LootableDestroySubtask::Initialize() {
    for (const Ref<LootableTaskObject>& each : _lootables) {
        if (!IsDestroyed(each)) {
            Heard.Add(each->Lootable()->OnDestroyed, Bind<&LootableDestroySubtask::HandleDestroyed>(this));
        }
    }
    SetInitialProgress(static_cast<int>(CountDestroyed()));
}

void LootableDestroySubtask::HandleDestroyed() {
    UpdateProgress(static_cast<int>(CountDestroyed()));
    if (!IsComplete()) Hint(TaskHintType::Retarget);
}

void LootableDestroySubtask::Hint(TaskHintType type) {
    if (!_hero) return;
    const Vector3 from = _hero->GetPosition();
    Ref<LootableTaskObject> nearest;
    float shortest = std::numeric_limits<float>::max();
    for (const Ref<LootableTaskObject>& each : _lootables) {
        if (IsDestroyed(each)) continue;
        const float distance = (each->Lootable()->GetClosestPoint(from) - from).SqrLength();
        if (distance < shortest) shortest = distance, nearest = each;
    }
    RequestHint(type, nearest);
}

// Things to pick up

bool PickupItemSubtask::CanAutoComplete() { return _services.PickUps->IsContains(_itemId); }

void PickupItemSubtask::Initialize() {
    const Ref<PickupItemTaskObject> object = _services.Objects->TryGetObject<PickupItemTaskObject>(_itemId);
    if (object) Heard.Add(object->Item()->OnPickUp, Bind<&PickupItemSubtask::Complete>(this));
}

void PickupItemSubtask::Hint(TaskHintType type) {
    RequestHint(type, _services.Objects->TryGetObject<PickupItemTaskObject>(_itemId));
}

}  // namespace game
