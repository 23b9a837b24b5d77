/*
 * Keeps the scene's presets, the views to light and the two things that decide between presets:
 * the type asked for and the override.
 */
#pragma once

#include "game/rendering/lighting/ILightingService.h"

namespace game {

class LightingService final : public Object, public ILightingService {
public:
    static constexpr std::string_view ConfigKey = "Configs/LightingConfig";

    explicit LightingService(IAssetProvider& assetProvider);

    void Register(DirectionalLightView& view) override;
    void Unregister(DirectionalLightView& view) override;
    void RequestPreset(LightPresetType type) override;
    void ReleasePreset(LightPresetType type) override;
    void ApplyPreset(Ptr<const LightPreset> preset) override;
    Ptr<const LightPreset> GetCurrentPreset() const override;

private:
    void ApplyToAll();
    Ptr<const LightPreset> Find(LightPresetType type) const;

    std::map<LightPresetType, Ptr<const LightPreset>> _presets;
    // Each view stands here once and has to unregister before it is gone, as ApplyToAll calls into
    // every entry.
    std::vector<Ref<DirectionalLightView>> _views;
    LightPresetType _currentType = LightPresetType::Default;
    // Null until ApplyPreset; nothing sets it back, so it lasts as long as the service.
    Ptr<const LightPreset> _runtimeOverride;
};

/// One service for each scene.
class LightingSceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(LightingSceneInstaller)
};

}  // namespace game
