#pragma once

#include "game/economy/stats/Stat.h"
#include "game/turrets/TurretPreviewObject.h"

namespace game {

class BaseTurretController;
struct TurretUpgradeOption;

/// What stands on a build spot: its mark, a preview, or the turret. While a preview is there the turret is away, and
/// fights no one.
class TurretBuildSpotTurretHandler final : public Component, public IStatModifySource {
public:
    void Construct(Container& container) { _container = &container; }

    /// None before it was claimed.
    const Ref<BaseTurretController>& Turret() const { return _spawnedTurret; }

    void ShowBuildSpotIndicator(bool isShown);

    bool HasPreview() const { return static_cast<bool>(_previewInstance); }
    /// In place of another one. A kind without a preview shows none.
    void SpawnPreview(const BaseTurretData& turret, TurretPreviewObject::PreviewMode mode);
    /// From now on it is being built.
    void ActivateBuildingAnimation();
    void ClearPreview();
    /// The preview turns into the real thing, with sparks. Calls when that is over, and in any case: at once if there
    /// is nothing to see, and when the spot comes back if it was switched off meanwhile.
    void ClaimPreview(Delegate<void()> onDone);

    /// Once.
    void SpawnTurret(const BaseTurretData& turret);
    /// All that it has by now; what it had before goes.
    void SetUpgrades(const std::vector<const TurretUpgradeOption*>& upgrades);

    void OnEnable() override { FinishClaim(); }
    DECLARE_REFLECTION(TurretBuildSpotTurretHandler)

private:
    void FinishClaim();
    /// Whoever stands there steps off.
    void TakeRoom();

    Ref<SceneObject> _turretParent;
    Ref<SceneObject> _buildSpotIndicator;
    Optional<Collider> _body;  // as wide as a turret, from the first moment of building
    Ref<ParticleSystem> _spawnEffect;
    Ref<ParticleSystem> _upgradeEffect;

    Container* _container = nullptr;
    Ref<BaseTurretController> _spawnedTurret;
    Ref<TurretPreviewObject> _previewInstance;
    TurretPreviewObject::PreviewMode _previewMode{};
    Delegate<void()> _onClaimed;
};

}  // namespace game
