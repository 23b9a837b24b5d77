/*
 * Moves a weapon between hand and back by making it a child of a point on its owner's figure. The
 * model's events all lead to Place, which asks the derived view for the point: the melee view
 * looks only at hand or back, the gun view also at whether the gun takes two hands.
 */
#include "game/entities/weapons/views/PositionWeaponViews.h"

#include "game/config/GameConfig.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/weapons/WeaponData.h"

namespace game {

REGISTER_TYPE(PositionerMeleeWeaponView);
REGISTER_TYPE(PositionRangeWeaponView);

void PositionWeaponView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnPutToHand, Bind(this, [this] { Place(true); }));
    subscriptions.Add(Model->OnPutToBack, Bind(this, [this] { Place(false); }));
    subscriptions.Add(Model->OnPointsChanged, Bind(this, [this] { PlaceAnew(); }));
}

void PositionWeaponView::Place(bool isInHand) {
    // Kept even if there is no point yet, so that PlaceAnew picks the right place once the points
    // have changed.
    _isInHand = isInHand;
    const Ref<Transform> point = Point(isInHand);
    if (!point) return;
    Owner().SetParent(Ref<SceneObject>(point->Owner()), KeepWorld::No);
    Transform& transform = Owner().Transform();
    // Local values count from the parent, so they are reset after SetParent.
    transform.SetLocalPosition({});
    transform.SetLocalRotation(Quaternion::Identity);
    transform.SetLocalScale(Vector3::One * (isInHand ? 1 : GameConfig::Instance->Character->CharacterCombat.BackScale));
}

Ref<Transform> PositionerMeleeWeaponView::Point(bool isInHand) const {
    return isInHand ? Model->Points.Hand : Model->Points.Back;
}

void PositionRangeWeaponView::OnSubscribeEvents() {
    // Without the base's subscriptions a gun would no longer move between hand and back.
    PositionWeaponView::OnSubscribeEvents();
    // A long gun hangs elsewhere than a pistol.
    subscriptions.Add(Model->OnUpdateRangeWeaponSetup, Bind(this, [this] { PlaceAnew(); }));
}

Ref<Transform> PositionRangeWeaponView::Point(bool isInHand) const {
    const WeaponPoints& points = Model->Points;
    // Without gun data the weapon counts as one-handed.
    const bool isTwoHanded = Model->RangeWeaponData && Model->RangeWeaponData->IsTwoHanded();
    if (isInHand) return isTwoHanded ? points.BigHand : points.SmallHand;
    return isTwoHanded ? points.TwoHandBack : points.OneHandBack;
}

}  // namespace game
