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
    for (const Ref<SceneObject>& former : _visualHolder->Children()) {
        former->SetActive(false);
        DestroyAfter(former, Delay);
    }
    if (data && data->ItemPrefab) Instantiate(*data->ItemPrefab, {.Parent = _visualHolder});
}

// Guns

void VFXWeaponView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnShow, Bind(this, [this] { ShowMultiplied(Model->IsMultiply); }));
    subscriptions.Add(Model->OnHide, Bind(this, [this] { ShowMultiplied(false); }));
    subscriptions.Add(Model->OnMultiplyStatusUpdated, Bind(this, [this] {
                          if (Model->IsShowed) ShowMultiplied(Model->IsMultiply);
                      }));
    subscriptions.Add(Model->OnShooted, Bind<&VFXWeaponView::OnShooted>(this));
    subscriptions.Add(Model->OnUpdateRangeWeaponSetup, Bind<&VFXWeaponView::ResetParticlesSetup>(this));
}

void VFXWeaponView::ShowMultiplied(bool isShown) {
    if (!_multiplyFX) return;
    _multiplyFX->Owner().SetActive(isShown);
    if (isShown) _multiplyFX->Play();
}

void VFXWeaponView::ResetParticlesSetup(const Ref<RangeWeaponSetupData>& setup) {
    _muzzleShoot = setup ? setup->MuzzleShoot : nullptr;
    _bullets = setup ? setup->Bullets : nullptr;
}

void VFXWeaponView::OnShooted() {
    if (_muzzleShoot) _muzzleShoot->Play();
    if (_bullets) _bullets->Emit(1);
}

}  // namespace game
