#pragma once

namespace game {

/// The guns that enemies may carry.
struct EnemyRangeWeapon {
    std::vector<Ptr<WeaponData>> RangeWeapon;

    /// None when there are none.
    Ptr<WeaponData> GetRandomRangeWeapon() const;
    DECLARE_REFLECTION(EnemyRangeWeapon)
};

class WeaponConfig final : public Asset {
public:
    ::game::EnemyRangeWeapon EnemyRangeWeapon;
    DECLARE_REFLECTION(WeaponConfig)
};

}  // namespace game
