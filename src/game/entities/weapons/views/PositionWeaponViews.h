#pragma once

#include "game/entities/weapons/WeaponController.h"

namespace game {

/// Hangs a weapon on its owner's figure: on the back until it is taken in the hand.
class PositionWeaponView : public WeaponView {
public:
    void OnInitializing() override { Place(false); }
    void OnSubscribeEvents() override;
    REFLECT_DERIVED(PositionWeaponView, WeaponView)

protected:
    virtual Ref<Transform> Point(bool isInHand) const = 0;
    /// After something about its places has changed.
    void PlaceAnew() { Place(_isInHand); }

private:
    void Place(bool isInHand);
    bool _isInHand = false;
};

class PositionerMeleeWeaponView final : public PositionWeaponView {
public:
    REFLECT_DERIVED(PositionerMeleeWeaponView, PositionWeaponView)

protected:
    Ref<Transform> Point(bool isInHand) const override;
};

class PositionRangeWeaponView final : public PositionWeaponView {
public:
    void OnSubscribeEvents() override;
    REFLECT_DERIVED(PositionRangeWeaponView, PositionWeaponView)

protected:
    Ref<Transform> Point(bool isInHand) const override;
};

}  // namespace game
