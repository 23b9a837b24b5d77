/*
 * Swaps what stands on a build spot: a preview switches the turret off, and ClearPreview brings it
 * back. A claim runs from ClaimPreview through the preview's OnClaimed to FinishClaim, which
 * clears the preview and then calls back. OnEnable leads to FinishClaim too, so a claim that was
 * cut short still ends. SpawnTurret has to come before SetUpgrades, which does nothing without a
 * turret.
 */
#include "game/turrets/buildspots/TurretBuildSpotTurretHandler.h"

#include "game/core/AIHandler.h"
#include "game/turrets/BaseTurretController.h"
#include "game/turrets/BaseTurretData.h"

namespace game {

DEFINE_REFLECTION(TurretBuildSpotTurretHandler, NoBase, _turretParent, _buildSpotIndicator, _body, _spawnEffect,
                  _upgradeEffect)
REGISTER_TYPE(TurretBuildSpotTurretHandler);

void TurretBuildSpotTurretHandler::ShowBuildSpotIndicator(bool isShown) {
    if (_buildSpotIndicator) _buildSpotIndicator->SetActive(isShown);
}

// Preview

void TurretBuildSpotTurretHandler::SpawnPreview(const BaseTurretData& turret, TurretPreviewObject::PreviewMode mode) {
    // Comes before the check, so that a kind without a preview doesn't leave the last one
    // standing.
    ClearPreview();
    if (!turret.PreviewTurret) return;
    const Transform& place = _turretParent->Transform();
    _previewInstance =
        _container->Instantiate(*turret.PreviewTurret, {_turretParent, place.Position(), place.Rotation()});
    _previewInstance->SetToLocal(_turretParent->Transform());
    _previewInstance->SetPreviewOnly();
    _previewMode = mode;
    ShowBuildSpotIndicator(false);
    if (_spawnEffect) _spawnEffect->Play();
    // Has to follow ClearPreview, which has just switched the turret on.
    if (_spawnedTurret) _spawnedTurret->Owner().SetActive(false);
}

void TurretBuildSpotTurretHandler::TakeRoom() {
    // Building and spawning both come here; once the body is on, the rescan isn't repeated.
    if (!_body || _body->Owner().IsActiveSelf()) return;
    // On before the rescan, so that the body can count in it.
    _body->Owner().SetActive(true);
    AIHandler::Rescan(_body->WorldBounds());
}

void TurretBuildSpotTurretHandler::ActivateBuildingAnimation() {
    TakeRoom();
    if (!_previewInstance) return;
    _previewMode == TurretPreviewObject::PreviewMode::Upgrade ? _previewInstance->SetUpgradeMode()
                                                              : _previewInstance->SetBuildingMode();
}

void TurretBuildSpotTurretHandler::ClearPreview() {
    // The member is emptied first, so HasPreview is false from here on. What goes is the preview's
    // whole scene object, not just the component.
    if (const Ref<TurretPreviewObject> preview = std::exchange(_previewInstance, {})) {
        Destroy(Ref<Object>(&preview->Owner()));
    }
    if (_spawnedTurret) _spawnedTurret->Owner().SetActive(true);
}

void TurretBuildSpotTurretHandler::ClaimPreview(Delegate<void()> onDone) {
    _onClaimed = std::move(onDone);
    if (!_previewInstance) return FinishClaim();
    if (_upgradeEffect) _upgradeEffect->Play();
    // Added before Claim, so that a preview that is done within that call is still heard.
    _previewInstance->OnClaimed.Add(Bind<&TurretBuildSpotTurretHandler::FinishClaim>(this));
    _previewInstance->Claim();
}

void TurretBuildSpotTurretHandler::FinishClaim() {
    // Taken out of the member before it is called, so it runs once, whether OnClaimed or OnEnable
    // comes first, and may itself begin another claim. With none waiting, the return below keeps
    // OnEnable from clearing a preview that is still being built.
    const Delegate<void()> onDone = std::exchange(_onClaimed, {});
    if (!onDone) return;
    ClearPreview();
    onDone();
}

// Turret

void TurretBuildSpotTurretHandler::SpawnTurret(const BaseTurretData& turret) {
    if (_spawnedTurret || !turret.Prefab) return;
    TakeRoom();
    const Transform& place = _turretParent->Transform();
    _spawnedTurret = _container->Instantiate(*turret.Prefab, {_turretParent, place.Position(), place.Rotation()});
}

void TurretBuildSpotTurretHandler::SetUpgrades(const std::vector<const TurretUpgradeOption*>& upgrades) {
    if (!_spawnedTurret) return;
    const Ref<IStatModifySource> source(*this);
    // This handler is the source of all that it applies, so only its own modifiers go. Two
    // upgrades and then a list of three leave three, not five.
    _spawnedTurret->Stats().RemoveModifiers(source);
    for (const TurretUpgradeOption* upgrade : upgrades) upgrade->ApplyTo(_spawnedTurret->Stats(), source);
}

}  // namespace game
