/*
 * Connects a repair's model with the saves, the timers and the events of the repair panel. One
 * frame after the start it either shows the finished repair or hands the saved amounts to the
 * views. Later it passes payments on to the model and, once the model is ready, turns a claim into
 * a saved repair.
 */
#include "game/home/repairs/RepairableController.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/economy/timers/ITimerService.h"

namespace game {

REGISTER_TYPE(RepairableController);

void RepairableController::OnControllerEnable() {
    subscriptions.Hear<FixableEvents::OnFixPayment>(Bind<&RepairableController::HandlePayment>(this));
    subscriptions.Hear<FixableEvents::OnFixCompleted>(Bind<&RepairableController::HandleClaim>(this));
    subscriptions.Add(model.OnDestroy, Bind(this, [this] { Destroy(Ref<Object>(Owner())); }));
}

// All panels are there by then.
void RepairableController::OnControllerStart() { AfterFrames(1, Bind<&RepairableController::Restore>(this)); }

// A claim outranks any amounts still on record. With neither, the views keep the full price that
// they began with.
void RepairableController::Restore() {
    if (_services.Saves->IsClaimed(Data()->ID)) return ImmediatelyRepair();
    if (const auto left = _services.Saves->TryGetProgression(Data()->ID)) model.OnResourcesProgressInit(*left);
}

void RepairableController::ImmediatelyRepair() {
    // The repaired state has to be told first, since OnDestroy destroys the owner.
    model.ImmediatelyRepair();
    model.OnDestroy();
}

void RepairableController::RememberClaimed() {
    _services.Saves->SaveClaimed(Data()->ID);
    // A timer left under this ID would outlive the repair it belongs to.
    if (const Ptr<ITimer> timer = _services.Timers->TryGetTimer(Data()->ID)) _services.Timers->RemoveTimer(timer);
}

void RepairableController::RepairableCheat() {
    RememberClaimed();
    ImmediatelyRepair();
}

void RepairableController::HandlePayment(const FixableEvents::OnFixPayment& payment) {
    // Each enabled controller hears this event, and it names no repair, so only the activated one
    // may take the payment.
    if (!model.IsActivated()) return;
    if (const auto& sounds = _services.SoundHandler) {
        sounds->PlayInGame3D(sounds->Config().RepairablePaymentSound, Owner().Transform().Position());
    }
    model.OnPayment(payment.ResourceData, payment.RectPosition);
}

void RepairableController::HandleClaim(const FixableEvents::OnFixCompleted& claim) {
    // A claim without data is meant for whichever repair is activated.
    const bool isMeant = !claim.RepairableData || claim.RepairableData->ID == Data()->ID;
    // IsRepaired stops a second claim from saving, sounding and raising OnRepaired again.
    if (!isMeant || !model.IsActivated() || !model.IsReady() || model.IsRepaired()) return;
    RememberClaimed();
    model.Repair();
    if (const auto& sounds = _services.SoundHandler) {
        sounds->PlayInGame3D(sounds->Config().RepairableClaimSound, Owner().Transform().Position());
    }
    // Raised only for a claim made now; Restore and RepairableCheat don't come through here.
    OnRepaired();
}

}  // namespace game
