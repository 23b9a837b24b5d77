/*
 * Completes the base controller for the gun. What it needs beyond the base's own services arrives
 * through a second Construct(), and the overrides read it from there.
 */
#pragma once

#include "game/ui/boosts/MultiplierController.h"

namespace game {

class IEquipService;
class IWeaponX2BoostService;
class TowerDefenseRaidSaveHandler;

/// Of the hero's gun, in the waves of defense raids.
class WeaponMultiplierController final : public MultiplierController {
public:
    struct WeaponServices : Dependencies {
        IWeaponX2BoostService& Boost;
        IEquipService& Equipment;
        PerksBonusProvider& Perks;
        IMessagingService& Messages;
        RaidSessionController& Raids;
        TowerDefenseRaidSaveHandler& DefenseSave;
    };
    WeaponMultiplierController();
    // This hides the base's Construct() but doesn't replace it. Both must have been called before
    // the display is enabled, since OnEnable() uses either set and the optionals aren't checked.
    void Construct(WeaponServices services) { _weapon.emplace(services); }

    bool IsWaveInProgress() const;

private:
    IX2BoostService& Boost() const override;
    Ptr<Sprite> Icon() const override;
    int ProlongedByPerks(int seconds) const override;
    void FollowDeeds() override;
    bool IsOfferAllowed() const override { return IsWaveInProgress(); }

    static const Terms GunTerms;
    std::optional<WeaponServices> _weapon;
    DECLARE_REFLECTION(WeaponMultiplierController, MultiplierController)
};

}  // namespace game
