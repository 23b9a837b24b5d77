/*
 * Takes pick-ups out of the world and remembers them by ID. At the start, one that was taken
 * before is switched off and destroyed; otherwise the model's OnPickedUp leads to HandlePickedUp,
 * which saves the ID, schedules the destruction, tells listeners and plays the sound. The tool and
 * resource variants add their own steps around this.
 */
#include "game/loot/PickUpController.h"

#include "game/audio/SoundHandler.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/loot/IPickUpSaveHandler.h"
#include "game/loot/PickUpConfig.h"
#include "game/loot/ResourcesHandler.h"

namespace game {

REGISTER_TYPE(PickUpController);
REGISTER_TYPE(ToolPickUpController);
REGISTER_TYPE(ResourcePickUpController);

// Views come first, so that what it holds has been credited.
void PickUpController::OnControllerEnable() {
    subscriptions.Add(model.OnPickedUp, Bind(this, [this] { HandlePickedUp(); }));
}
void PickUpController::OnControllerStart() {
    if (!IsTaken()) return;
    Owner().SetActive(false);  // at once, or who stands there takes it again
    Destroy(Ref<Object>(Owner()));
}

// Without an ID it never counts as taken, or one such pick-up would stand for all the others.
bool PickUpController::IsTaken() const { return !ID().empty() && services.SaveHandler->IsContains(ID()); }

void PickUpController::HandlePickedUp() {
    if (!ID().empty()) services.SaveHandler->AddID(ID());
    const PickUpConfig& config = services.Config->Config();
    DestroyAfter(Ref<SceneObject>(Owner()), config.SelfDestroyDelay);
    OnPickUp();
    if (services.SoundHandler) services.SoundHandler->PlayGeneral(config.PickUpItem);
}

void ToolPickUpController::HandlePickedUp() {
    // Listeners hear of the claim before the base saves the ID and raises OnPickUp.
    EventHolder<UpgradeToolEvents::OnClaimUpgrade>::CallEvent({});
    PickUpController::HandlePickedUp();
}
// Both must hold: with a tool but no saved ID, it stays as well.
bool ToolPickUpController::IsTaken() const { return _toolProgress->Level() > 0 && PickUpController::IsTaken(); }

void ResourcePickUpController::SetResourceType(const Ptr<ResourceData>& resource) {
    // Replaces the whole bundle, so fields that aren't named here fall back to their defaults.
    model.Resource = {.Data = resource, .IsAbleForRw = true, .IsPerkAffect = true};
    model.OnResourceChange();
}
void ResourcePickUpController::OnControllerStart() {
    PickUpController::OnControllerStart();
    if (services.ResourcesHandler) services.ResourcesHandler->Add(Ref<ResourcePickUpController>(this));
}
void ResourcePickUpController::HandlePickedUp() {
    PickUpController::HandlePickedUp();
    // Set before the event, so that a listener that asks IsAvailable gets false.
    _isPickedUp = true;
    OnDeactivateAsWaypointTarget(*this);
}
void ResourcePickUpController::Observe() {
    model.OnObserve();
    if (services.SoundHandler) services.SoundHandler->PlayHighlight();
}

}  // namespace game
