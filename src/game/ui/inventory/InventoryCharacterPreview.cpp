/*
 * Renders a live character through her own camera into a texture on an interface image. The stage
 * is built once, by Prepare or else by the first OnEnable, and after that merely switched on and
 * off with the component. While it is enabled, a weapon change puts a new gun into her hand and
 * equipment events play a punch on her; OnDisable ends both. Construct must come first, because
 * Build and HoldGun use its pointers unchecked.
 */
#include "game/ui/inventory/InventoryCharacterPreview.h"

#include "engine/drawing/RenderTexture.h"
#include "game/entities/character/views/CharacterAnimatorInfo.h"
#include "game/entities/character/views/CharacterVisual.h"
#include "game/entities/weapons/RangeWeaponSetupData.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/inventory/IEquipService.h"
#include "game/inventory/InventoryEvents.h"

namespace game {

DEFINE_REFLECTION(InventoryCharacterPreview, NoBase, _stage, _previewImage, _resolutionScale, _rotationSensitivity,
                  _initialRotation, _punchPreset)
REGISTER_TYPE(InventoryCharacterPreview);

void InventoryCharacterPreview::Construct(Container& container, IEquipService& equipService) {
    _container = &container;
    _equipService = &equipService;
}

void InventoryCharacterPreview::Prepare() {
    if (_standing) return;
    Build();
    // Left off until OnEnable, so that building ahead doesn't also keep her stage running.
    _standing->SetActive(false);
}

void InventoryCharacterPreview::OnEnable() {
    if (!_standing) Build();
    _character->SetLocalEulerAngles(_initialRotation);
    _standing->SetActive(true);
    // Weapon changes aren't heard while disabled, so the gun is brought up to date here. The stage
    // has to be active by now: HoldGun searches it without Inactive::Include.
    HoldGun();
    _subscriptions.Add(_equipService->OnWeaponChanged, Bind<&InventoryCharacterPreview::HoldGun>(this));
    using Items = InventoryEvents::Items;
    _subscriptions.Hear<Items::OnEquipped>(Bind<&InventoryCharacterPreview::Start>(this));
    _subscriptions.Hear<Items::OnUnequipped>(Bind(this, [this](const Items::OnUnequipped& event) {
        // Taking something off as part of a swap plays no punch.
        if (!event.IsSwapped) Start();
    }));
    _subscriptions.Hear<Items::OnEquipGroup>(Bind<&InventoryCharacterPreview::Start>(this));
}

void InventoryCharacterPreview::OnDisable() {
    _subscriptions.Clear();
    _punch.Kill(true);
    if (_standing) _standing->SetActive(false);
}

void InventoryCharacterPreview::Build() {
    _standing = _container->Instantiate(*_stage);
    _character = _standing->FindBelow("Figure", Inactive::Include)->Transform();
    // A scale of 0.5 gives 128 + 896 * 0.5 = 576 pixels for each side.
    const int size = RoundToInt(Lerp(128, 1024, _resolutionScale));
    const Ptr<RenderTexture> picture = RenderTexture::Make({.Width = size, .Height = size, .Name = "Juno"});
    _standing->GetBelow<Camera>(Inactive::Include)->SetTarget(picture);
    _previewImage->SetTexture(picture);
}

void InventoryCharacterPreview::HoldGun() {
    // The old gun goes before the early returns below, so that being unarmed leaves her hand
    // empty.
    if (_gun) Destroy(_gun);
    _gun = nullptr;
    const Ref<CharacterVisual> look = _standing->GetBelow<CharacterVisual>();
    if (!look) return;  // the game is being closed
    const Ptr<WeaponData> gun = _equipService->GetEquippedWeapon();
    const bool isArmed = gun && gun->SetupData;
    constexpr int Arms = CharacterAnimatorInfo::Layers::Attack;
    const Ref<Animator> body = _standing->GetBelow<Animator>();
    body->SetLayerWeight(Arms, isArmed ? 1 : 0);
    if (!isArmed) return;
    body->SetTrigger(CharacterAnimatorInfo::Keys::RangeAttackEnter);
    const Ref<Transform> hand = gun->IsTwoHanded() ? look->RangeBigWeaponHoldPoint : look->RangeSmallWeaponHoldPoint;
    _gun = Ref(Instantiate(*gun->SetupData, {.Parent = Ref(hand->Owner())})->Owner());
}

void InventoryCharacterPreview::OnDrag(const PointerEvent& event) {
    // Ten pixels to the right at 0.5 degrees per pixel turn her by -5 degrees. World space keeps
    // the axis upright even if _initialRotation tilts her.
    _character->Rotate({0, -event.Delta.X * _rotationSensitivity, 0}, Space::World);
}

void InventoryCharacterPreview::Start() {
    _punch.Kill(true);
    _punch = _punchPreset.CreateTween(*_character);
    _punch.Play();
}

}  // namespace game
