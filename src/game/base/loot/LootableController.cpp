/*
 * Gives a breakable thing its default behaviour, which subclasses override. Hits, damage, effects
 * and observation are passed to the model as events, and nothing here lowers the health itself.
 * Points around the thing are all its own position.
 */
#include "game/base/loot/LootableController.h"

#include "engine/objects/Transform.h"
#include "game/base/loot/LootableData.h"

namespace game {

DEFINE_REFLECTION(LootableController, NoBase, AS(model, "Model"))
REGISTER_TYPE(LootableController);

LootableController::LootableController() = default;
LootableController::~LootableController() = default;

// Needs the model's data to be set: it is read without a check.
int LootableController::Level() const { return model.Data->Level; }
Vector3 LootableController::GetClosestPoint(Vector3) const { return Owner().Transform().Position(); }

// The default reserves nothing, so every asker gets the same point and giving it back does
// nothing.
Vector3 LootableController::GetSquadPoint(const Ref<Transform>&) { return Owner().Transform().Position(); }
void LootableController::ReleaseSquadPoint(const Ref<Transform>&) {}

void LootableController::Hit(bool, bool) {}
void LootableController::FailHit(bool isPlayer) {
    // Goes through the virtual Hit, so a subclass's look and sound of a hit also serve the failed
    // one, never as a crit.
    Hit(isPlayer, false);
    model.OnFailHit();
}
void LootableController::CallFx(FXType type) { model.OnFxAsked(type); }
void LootableController::DamageReceive(int damage) {
    // Damage that arrives while the thing takes no hits is dropped, not kept for later.
    if (IsOverlapActive()) model.CallReceiveDamageEvent(damage);
}
void LootableController::CritDamageReceive(int damage) {
    if (IsOverlapActive()) model.CallReceiveCritDamageEvent(damage);
}

void LootableController::Observe() { model.OnObserve(); }
Ref<Transform> LootableController::GetTransform() const { return Ref<Transform>(Owner().Transform()); }
std::string LootableController::ObservableID() const { return {}; }

}  // namespace game
