/*
 * Drives the ring through an attack: either attack's start shows it at the active weapon's radius,
 * and damage punches its scale. Showing it also picks the hit power that later bounces use, so the
 * two are linked through _currentHitPower.
 */
#include "game/entities/character/views/TileCharacterView.h"

#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/rendering/visuals/RoundAttackZone.h"

namespace game {

DEFINE_REFLECTION(TileCharacterView, NoBase, _tile)
REGISTER_TYPE(TileCharacterView);

void TileCharacterView::OnInitializing() { _tile->Deactivate(); }

void TileCharacterView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnRangeAttackEnter, Bind<&TileCharacterView::TileEnable>(this));
    subscriptions.Add(Model->OnMeleeAttackEnter, Bind<&TileCharacterView::TileEnable>(this));
    subscriptions.Add(Model->OnRangeAttackStateExit, Bind<&TileCharacterView::OnAttackEnded>(this));
    subscriptions.Add(Model->OnMeleeAttackStateExit, Bind<&TileCharacterView::OnAttackEnded>(this));
    subscriptions.Add(Model->OnHealthOver, Bind<&TileCharacterView::OnTileDisable>(this));
    subscriptions.Add(Model->OnRestore, Bind<&TileCharacterView::OnTileDisable>(this));
    subscriptions.Add(Model->OnDamaged, Bind<&TileCharacterView::TileBounce>(this));
}

void TileCharacterView::OnUnsubscribeEvents() {
    if (!_tile) return;
    _tile->StopFollowing();
    _tile->Deactivate();
}

void TileCharacterView::TileEnable() {
    const CharacterTileConfig& config = Model->CharacterConfig().Tile;
    const Ref<WeaponController> weapon = Model->Character->WeaponView()->ActiveWeapon();
    _tile->Activate();
    // Without a weapon the ring keeps its former radius, and the melee hit power is chosen below.
    if (weapon) _tile->SetRadius(weapon->GetRadius(), true);
    const bool isRange = weapon && weapon->Model().RangeWeaponData;
    _currentHitPower = isRange ? config.HitPowerRange : config.HitPower;
    _tile->Follow(config.YOffset);
}

void TileCharacterView::OnAttackEnded() {
    // While the model is still in an attack area the ring stays, so it doesn't vanish between two
    // attacks.
    if (!Model->IsInAttackArea) OnTileDisable();
}

void TileCharacterView::OnTileDisable() {
    _tile->StopFollowing();
    _tile->Disappear();
    // Ended before the scale is reset, as a running punch would go on writing to it.
    _bounce.Kill();
    _tile->Owner().Transform().SetLocalScale(Vector3::One);
}

void TileCharacterView::TileBounce() {
    const CharacterConfig& config = Model->CharacterConfig();
    // A throttle of its own: the model's was reset by this very hit.
    if (!_bounces.MayRepeat(config.CharacterDamageReceive.EnemyDamageImpactReloadTime)) return;
    // A hit power of 0.5 gives 0.4 on X and Z; Y stays 0, so the ring only swells sideways.
    const float strength = 0.8f * _currentHitPower;
    // The old punch ends first, so that two never work on the same scale.
    _bounce.Kill(true);
    _bounce = Tween::PunchScale(_tile->Owner().Transform(), {strength, 0, strength}, config.Tile.HitDuration)
                  .SetEase(config.Tile.HitCurve);
}

}  // namespace game
