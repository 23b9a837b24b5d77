/*
 * Links a model's melee hits to sounds and supplies it with weapon data. The base class listens
 * for hits and leaves the sound to PlayHit, which hero, crew and enemies each fill in with a
 * different call to the sound handler. Weapon data goes out through CallMeleeWeaponUpgradeEvent:
 * the base and the enemies send what the model already holds, while the hero's comes from the
 * level of her tool.
 */
#include "game/entities/weapons/MeleeWeaponControllers.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"

namespace game {

REGISTER_TYPE(MeleeWeaponController);
REGISTER_TYPE(SquadMeleeWeaponController);
REGISTER_TYPE(EnemyMeleeWeaponController);

float BaseMeleeWeaponController::GetRadius() const {
    return GameConfig::Instance->Character->CharacterCombat.MeleeAttackRadius;
}

void BaseMeleeWeaponController::OnControllerEnable() {
    WeaponController::OnControllerEnable();
    // The sound handler is asked for at each hit, not once on enabling, so while there is none the
    // hits are just silent.
    subscriptions.Add(model.OnMeleeHit, Bind(this, [this] {
                          if (Sounds()) PlayHit(*Sounds());
                      }));
}

void BaseMeleeWeaponController::InstallData() {
    // A model without data is left alone here, whereas ResetData for enemies switches the
    // controller off.
    if (model.MeleeWeaponData) model.CallMeleeWeaponUpgradeEvent(model.MeleeWeaponData);
}

// The hero

void MeleeWeaponController::OnControllerEnable() {
    BaseMeleeWeaponController::OnControllerEnable();
    // The sounds are subscribed by then, so without tool progress only the following of levels is
    // lost.
    if (!_toolProgress) return;
    subscriptions.Add(_toolProgress->OnLevelChanged, Bind<&MeleeWeaponController::ResetMeleeWeaponData>(this));
}

void MeleeWeaponController::ResetMeleeWeaponData() {
    if (!_toolProgress) return;
    // A level for which no tool is found changes nothing: the hero keeps the weapon she has.
    const Ptr<ToolData> data = GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(_toolProgress->Level());
    if (data) model.CallMeleeWeaponUpgradeEvent(data);
}

void MeleeWeaponController::PlayHit(SoundHandler& sounds) {
    sounds.PlayPlayerMeleeWeaponHitBody(GameConfig::Instance->Sounds->MeleeHits.GetNext(),
                                        Owner().Transform().Position());
}

// Her crew

void SquadMeleeWeaponController::PlayHit(SoundHandler& sounds) {
    // Crew and hero draw from the same MeleeHits; only the handler's method differs.
    sounds.PlaySquadMeleeWeaponHitBody(GameConfig::Instance->Sounds->MeleeHits.GetNext(),
                                       Owner().Transform().Position());
}

// Enemies

void EnemyMeleeWeaponController::ResetData() {
    // Without data there is nothing to fight with, so the controller goes off before the event
    // could carry an empty weapon to its listeners.
    if (!model.MeleeWeaponData) return Deactivate();
    model.CallMeleeWeaponUpgradeEvent(model.MeleeWeaponData);
}

void EnemyMeleeWeaponController::PlayHit(SoundHandler& sounds) {
    sounds.PlayEnemyMeleeWeaponHitBody(GameConfig::Instance->Sounds->EnemyMeleeHits.GetNext(),
                                       Owner().Transform().Position());
}

}  // namespace game
