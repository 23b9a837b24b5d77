/*
 * Dresses a turret's model in one material while it is previewed, built or upgraded, and gives it
 * back its own look when it is claimed. RememberLook has to run first, because Wear and
 * RestoreLook go only through the parts it recorded. The preview also switches off the listed
 * components, and Build switches them on again.
 */
#include "game/turrets/TurretPreviewObject.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"

namespace game {

DEFINE_REFLECTION(TurretPreviewObject, NoBase, _isOrientationBlock, _animator, _previewMaterial, _buildingMaterial,
                  _upgradeMaterial, _renderers, _disableOnPreviewMode)
REGISTER_TYPE(TurretPreviewObject);
CALLABLE(TurretPreviewObject, NotifyClaimed);

void TurretPreviewObject::FillUnset() {
    if (!_animator) _animator = Owner().Get<Animator>();
}

// Call it once, while the parts still wear their own materials: it appends, so a later call would
// also record the preview's look as the default.
void TurretPreviewObject::RememberLook() {
    for (const Ref<Renderer>& part : _renderers) {
        if (!part) continue;
        _defaultLook.push_back({part, part->SharedMaterials(), part->CastShadows(), part->ReceiveShadows()});
    }
}

void TurretPreviewObject::SetToLocal(const Ref<Transform>& point) {
    Owner().SetParent(point->Owner(), KeepWorld::No);
    // A model with blocked orientation keeps the local rotation it has; others are turned to match
    // the point.
    if (!_isOrientationBlock) Owner().Transform().SetLocalRotation(Quaternion::Identity);
}

void TurretPreviewObject::SetPreviewOnly() {
    Wear(_previewMaterial, true);
    for (const Ref<Component>& component : _disableOnPreviewMode) component->SetEnabled(false);
}

void TurretPreviewObject::Build(PreviewMode mode) {
    ApplyPreviewMode(mode);
    if (!_animator) return;
    _animator->SetTrigger("Building");
    // A step of no time lets the animator take the trigger now instead of at its next update.
    _animator->Update(0);
}

void TurretPreviewObject::ApplyPreviewMode(PreviewMode mode) {
    Wear(mode == PreviewMode::Upgrade ? _upgradeMaterial : _buildingMaterial, false);
    for (const Ref<Component>& component : _disableOnPreviewMode) component->SetEnabled(true);
}

void TurretPreviewObject::Wear(const Ptr<Material>& material, bool hasShadows) {
    // Without a material the shadows stay as they are, too.
    if (!material) return;
    for (const Look& look : _defaultLook) {
        // Every slot gets the same material: a part with three materials gets it three times, so
        // that no slot is left without one.
        look.Part->SetSharedMaterials(std::vector(look.Materials.size(), material));
        look.Part->SetCastShadows(hasShadows);
        look.Part->SetReceiveShadows(hasShadows);
    }
}

void TurretPreviewObject::Claim() {
    // Without a running animator no clip could report the end of the claim, so it is told at once.
    if (!_animator || !_animator->IsActiveAndEnabled()) return NotifyClaimed();
    _animator->SetTrigger("Claim");
    RestoreLook();
}

void TurretPreviewObject::RestoreLook() {
    for (const Look& look : _defaultLook) {
        look.Part->SetSharedMaterials(look.Materials);
        look.Part->SetCastShadows(look.CastShadows);
        look.Part->SetReceiveShadows(look.ReceiveShadows);
    }
}

bool TurretPreviewObject::CanRotate(Vector3 direction) const {
    // A direction no longer than 0.01 is too short to give a heading.
    return !_isOrientationBlock && direction.SqrLength() > 0.0001f;
}

void TurretPreviewObject::RotateToDirection(Vector3 direction) {
    if (CanRotate(direction)) Owner().Transform().SetRotation(LookRotation(direction));
}

}  // namespace game
