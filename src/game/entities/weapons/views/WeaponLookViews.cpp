/*
 * Changes what is seen of a weapon when its model sends events. The melee view shows, hides and
 * replaces what hangs under its holder. The gun view plays the particles of the current setup at
 * each shot, and keeps a glow that RefreshGlow works out afresh from the model's state, whichever
 * event called it.
 */
#include "game/entities/weapons/views/WeaponLookViews.h"

#include "game/entities/tools/ToolData.h"
#include "game/entities/weapons/RangeWeaponSetupData.h"

namespace game {

DEFINE_REFLECTION(VisibilityWeaponView, WeaponView, _visualHolder)
REGISTER_TYPE(VisibilityWeaponView);
DEFINE_REFLECTION(VFXWeaponView, WeaponView, _multiplyFX)
REGISTER_TYPE(VFXWeaponView);

// Melee weapons

void VisibilityWeaponView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnShow, Bind(this, [this] { _visualHolder->SetActive(true); }));
    subscriptions.Add(Model->OnHide, Bind(this, [this] { _visualHolder->SetActive(false); }));
    subscriptions.Add(Model->OnUpdateMeleeWeaponData, Bind<&VisibilityWeaponView::OnUpdateMeleeWeaponMesh>(this));
}

void VisibilityWeaponView::OnUpdateMeleeWeaponMesh(const Ptr<ToolData>& data) {
    constexpr float Delay = 0.15f;  // seconds
    // The old look is hidden at once because it is destroyed only 0.15 seconds later; otherwise
    // both would be seen for that time.
    for (const Ref<SceneObject>& former : _visualHolder->Children()) {
        former->SetActive(false);
        DestroyAfter(former, Delay);
    }
    // Without data or a prefab the holder just loses its old look.
    if (data && data->ItemPrefab) Instantiate(*data->ItemPrefab, {.Parent = _visualHolder});
}

// Guns

void VFXWeaponView::OnSubscribeEvents() {
    for (Event<>* change : {&Model->OnShow, &Model->OnHide, &Model->OnMultiplyStatusUpdated}) {
        subscriptions.Add(*change, Bind<&VFXWeaponView::RefreshGlow>(this));
    }
    subscriptions.Add(Model->OnShooted, Bind<&VFXWeaponView::OnShooted>(this));
    subscriptions.Add(Model->OnUpdateRangeWeaponSetup, Bind<&VFXWeaponView::ResetParticlesSetup>(this));
}

void VFXWeaponView::RefreshGlow() {
    if (!_multiplyFX) return;
    // All three are needed, so the glow goes out as soon as the weapon is hidden, even while the
    // multiplier lasts.
    const bool isShown = Model->IsShowed && Model->IsMultiply && Model->RangeWeaponData;
    _multiplyFX->Owner().SetActive(isShown);
    if (isShown) _multiplyFX->Play();
}

void VFXWeaponView::ResetParticlesSetup(const Ref<RangeWeaponSetupData>& setup) {
    // A null setup clears both, so that a later shot doesn't play the former gun's particles.
    _muzzleShoot = setup ? setup->MuzzleShoot : nullptr;
    _bullets = setup ? setup->Bullets : nullptr;
    // The glow also depends on the gun data, so it is worked out again with the new setup.
    RefreshGlow();
}

void VFXWeaponView::OnShooted() {
    if (_muzzleShoot) _muzzleShoot->Play();
    if (_bullets) _bullets->Emit(1);
}

}  // namespace game
