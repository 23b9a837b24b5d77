/*
 * Offers the gun's boost at a ranged attack of the player during a wave of a defense raid. The
 * base does the timing and the display, while this class supplies the icon, the perks' bonus, the
 * terms and the events. IsWaveInProgress() reads the raid's saved progress and decides whether an
 * offer is allowed, and the tool's controller asks it too.
 */
#include "game/ui/boosts/WeaponMultiplierController.h"

#include "game/entities/weapons/IX2BoostService.h"
#include "game/entities/weapons/RangeWeapon.h"
#include "game/inventory/IEquipService.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"

namespace game {

DEFINE_REFLECTION(WeaponMultiplierController, MultiplierController)
REGISTER_TYPE(WeaponMultiplierController);

// The base keeps a reference and no copy, so this must outlive the controllers, as a static does.
const MultiplierController::Terms WeaponMultiplierController::GunTerms{
    .TimerId = "WeaponMultiplyTimer",
    .FirstUse = MultiplierMilestones::WeaponFirstUsed,
    .Placement = "rew_weapon_multiplier",
    .MultiplyValue = &RemoteGameConfigVariant::WeaponMultiplyValue,
    .EffectDuration = &RemoteGameConfigVariant::WeaponMultiplyEffectDuration,
    .SessionStartDelay = &RemoteGameConfigVariant::WeaponMultiplierSessionStartDelay,
    .RefreshCooldown = &RemoteGameConfigVariant::WeaponMultiplierRefreshCooldown,
};

WeaponMultiplierController::WeaponMultiplierController() : MultiplierController(GunTerms) {}

IX2BoostService& WeaponMultiplierController::Boost() const { return _weapon->Boost; }
int WeaponMultiplierController::ProlongedByPerks(int seconds) const {
    return _weapon->Perks.ModifyGunBoostTimeByPerks(seconds);
}
Ptr<Sprite> WeaponMultiplierController::Icon() const { return _weapon->Equipment.GetEquippedWeaponIcon(); }

bool WeaponMultiplierController::IsWaveInProgress() const {
    // This comes first because the raid's info is dereferenced below.
    if (!_weapon->Raids.IsOnTowerDefenseRaid()) return false;
    TowerDefenseRaidSaveHandler& save = _weapon->DefenseSave;
    // The saved session must belong to this very raid. With wave index 2 and 3 waves started one
    // is in progress; with index 3 none is.
    return save.IsActiveSessionFor(_weapon->Raids.CurrentRaidInfo()->RaidId) &&
           save.Data().CurrentWaveIndex < save.Data().StartedWaveCount;
}

void WeaponMultiplierController::FollowDeeds() {
    IMessagingService& messages = _weapon->Messages;
    // The end of a wave doesn't lengthen the pause. With an offer at 100, a wave's end at 130 and
    // a pause of 60, the next may come at 160 and not at 190.
    const auto end = Bind(this, [this] { EndOffer(false); });
    subscriptions.Add(_weapon->Equipment.OnWeaponChanged, Bind<&WeaponMultiplierController::RefreshIcon>(this));
    subscriptions.Hear<RangeWeapon::OnPlayerRangeAttackEnter>(messages,
                                                              Bind<&WeaponMultiplierController::TryOffer>(this));
    subscriptions.Hear<TDWaveCompletedBroadcast>(messages, end);
    subscriptions.Hear<TowerDefenseRaidEvents::OnTDTransportDead>(messages, end);
}

}  // namespace game
