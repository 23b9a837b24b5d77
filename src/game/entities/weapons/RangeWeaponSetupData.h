#pragma once

namespace game {

class AimPoint;

/// The root of a gun's own object, a copy of which hangs below whoever's weapon it is.
class RangeWeaponSetupData final : public Component {
public:
    Ref<AimPoint> FirePoint;
    Ref<ParticleSystem> MuzzleShoot;
    Ref<ParticleSystem> Bullets;  // throws out one case a shot
    DECLARE_REFLECTION(RangeWeaponSetupData)
};

}  // namespace game
