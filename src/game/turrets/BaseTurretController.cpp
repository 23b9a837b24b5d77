/*
 * Assembles a turret from the views found on it and drives it through a state machine. The views
 * fill the roles in the shared model, and the states then work on that model. Enabling starts the
 * machine in Idle, and disabling stops it.
 */
#include "game/turrets/BaseTurretController.h"

#include "game/core/AIHandler.h"
#include "game/turrets/TurretConfig.h"
#include "game/turrets/TurretPresentationViews.h"
#include "game/turrets/TurretStates.h"

namespace game {

DEFINE_REFLECTION(BaseTurretController, ControllerBase, _collider)
REGISTER_TYPE(BaseTurretController);

void BaseTurretController::OnControllerAwake() {
    if (!model.Config) {
        Log::Error(Owner().Name() + " has no configuration: it will harm nobody");
        model.Config = New<TurretConfig>();
    }
    model.RefillAmmo();
}

void BaseTurretController::OnInit() {
    // The first view that fits a role keeps it; a further one is logged and ignored.
    const auto find = [this, views = Views()]<class T>(Ref<T>& role) {
        for (const Ref<BaseTurretView>& view : views) {
            const Ref<T> match = Cast<T>(view);
            if (match && role) Log::Error(Format("{0} can't use a second {1}", Owner().Name(), TypeName(*match)));
            if (match && !role) role = match;
        }
    };
    find(model.OverlapView);
    find(model.RotationView);
    find(model.AttackView);
    find(model.AnimationView);
    find(model.AudioView);

    _machine.Add(TurretStateType::Idle, New<IdleTurretState>(model, *this));
    // Registered only if something can turn the turret; SetState ignores a type that was not
    // added.
    if (model.RotationView) _machine.Add(TurretStateType::Aiming, New<AimingTurretState>(model, *this));
    _machine.Add(TurretStateType::Attack, New<AttackTurretState>(model, *this));
    _machine.Add(TurretStateType::Reload, New<ReloadTurretState>(model, *this));
}

void BaseTurretController::OnControllerStart() {
    // Its bounds are scanned again so that paths take the new obstacle into account.
    if (_collider) AIHandler::Rescan(_collider->WorldBounds());
}

void BaseTurretController::OnControllerEnable() { SetState(TurretStateType::Idle); }

void BaseTurretController::OnControllerDisable() {
    _machine.Stop();
    model.Target = {};
    // Announced by hand after the machine has stopped, so that views listening for the state leave
    // their attack.
    model.OnStateChanged(TurretStateType::Idle);
}

void BaseTurretController::SetState(TurretStateType type) {
    if (_machine.Has(type)) _machine.SetState(type);
}

}  // namespace game
