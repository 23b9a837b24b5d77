#pragma once

namespace game {

/// Stands on a spot in the turret's place: the turret itself while the player chooses, a ghost while it is built or
/// upgraded, and at last, when she claims it, the real thing that pops up. It lies beside its animator, whose clip
/// tells the end.
class TurretPreviewObject final : public Component {
public:
    enum class PreviewMode { Building = 0, Upgrade = 1 };

    /// It may be removed, and the turret shown.
    Event<> OnClaimed;

    /// Below the point, with its own local pose.
    void SetToLocal(const Ref<Transform>& point);
    /// Only the model, without what belongs to building.
    void SetPreviewOnly();
    void SetBuildingMode() { Build(PreviewMode::Building); }
    void SetUpgradeMode() { Build(PreviewMode::Upgrade); }
    /// The look alone.
    void ApplyPreviewMode(PreviewMode mode);
    /// OnClaimed comes inside the call if there is nothing to play.
    void Claim();
    void NotifyClaimed() { OnClaimed(); }

    /// Some models don't turn.
    bool CanRotate(Vector3 direction) const;
    void RotateToDirection(Vector3 direction);

    void OnWake() override { RememberLook(); }
    void FillUnset() override;
    DECLARE_REFLECTION(TurretPreviewObject)

private:
    struct Look {
        Ref<Renderer> Part;
        std::vector<Ptr<Material>> Materials;
        bool CastShadows;
        bool ReceiveShadows;
    };
    void RememberLook();
    void Build(PreviewMode mode);
    /// None: it stays as it looks.
    void Wear(const Ptr<Material>& material, bool hasShadows);
    void RestoreLook();

    bool _isOrientationBlock = false;
    Ref<Animator> _animator;
    Ptr<Material> _previewMaterial;
    Ptr<Material> _buildingMaterial;
    Ptr<Material> _upgradeMaterial;
    std::vector<Ref<Renderer>> _renderers;
    std::vector<Ref<Component>> _disableOnPreviewMode;
    std::vector<Look> _defaultLook;
};

}  // namespace game
