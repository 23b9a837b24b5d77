/*
 * Passes events between a weapon's owner and its model, and installs the data at the end of the
 * frame in which it starts, which leaves the owner time to fill the model.
 */
#include "game/entities/weapons/WeaponController.h"

#include "game/audio/SoundHandler.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CharacterConfig.h"

namespace game {

float WeaponController::GetOverlapAttackRadius() const {
    return GameConfig::Instance->Character->Overlap.EnemyOverlapExtraRadius + GetRadius();
}

void WeaponController::SetPoints(const WeaponPoints& points) {
    model.Points = points;
    model.OnPointsChanged();
}

void WeaponController::OnControllerEnable() {
    BaseController::OnControllerEnable();
    subscriptions.Add(model.OnSuccessAttack, Bind(this, [this] { OnSuccessAttacked(); }));
}

void WeaponController::OnControllerDisable() {
    BaseController::OnControllerDisable();
    // OnControllerEnable subscribes anew each time; without this, handlers would pile up.
    subscriptions.Clear();
}

Task<> WeaponController::DelayedInitializing() {
    co_await At(FramePoint::End);
    InstallData();
}

}  // namespace game
