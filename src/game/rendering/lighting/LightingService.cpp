/*
 * Picks one preset for the scene and hands it to the registered views. The constructor takes the
 * presets from the config into a map; after that a request, a matching release or an override
 * changes what is asked for and pushes the result of GetCurrentPreset to the views at once. A view
 * that registers later gets the same result straight away.
 */
#include "game/rendering/lighting/LightingService.h"

#include "game/assets/IAssetProvider.h"
#include "game/rendering/lighting/DirectionalLightView.h"

namespace game {

DEFINE_REFLECTION(LightPreset, NoBase, Rotation, Color, Intensity, ShadowStrength, TransitionDuration,
                  HasColorAnimation, AnimColorA, AnimColorB, AnimDuration, AnimCurve, AnimLoopType)
DEFINE_REFLECTION(LightPresetEntry, NoBase, Type, Preset)
DEFINE_REFLECTION(LightingConfig, NoBase, _presets)
REGISTER_TYPE(LightPreset);
REGISTER_TYPE(LightingConfig);
REGISTER_TYPE(LightingSceneInstaller);

LightingService::LightingService(IAssetProvider& assetProvider) {
    const auto load = assetProvider.Load<LightingConfig>(ConfigKey);
    const Ptr<LightingConfig> config = load->Result();
    if (!config) {
        Log::Error("[LightingService] Config not found at key: " + std::string(ConfigKey));
        return;
    }
    for (const LightPresetEntry& entry : config->Presets()) {
        // Entries without a preset are left out, so Find treats them as absent; of two with the
        // same type the later one holds.
        if (entry.Preset) _presets[entry.Type] = entry.Preset;
    }
    assetProvider.Release(*load);  // the presets are held here
}

Ptr<const LightPreset> LightingService::Find(LightPresetType type) const {
    const auto found = _presets.find(type);
    return found == _presets.end() ? nullptr : found->second;
}

Ptr<const LightPreset> LightingService::GetCurrentPreset() const {
    // Default isn't looked up here, or it would win over the override. A Room without an entry
    // also falls through, to the override and then to Default.
    const Ptr<const LightPreset> asked = _currentType == LightPresetType::Default ? nullptr : Find(_currentType);
    if (asked) return asked;
    return _runtimeOverride ? _runtimeOverride : Find(LightPresetType::Default);
}

void LightingService::Register(DirectionalLightView& view) {
    // A second call for the same view must not start its blend again.
    if (std::ranges::find(_views, Ref(view)) != _views.end()) return;
    _views.emplace_back(view);
    view.ApplyPreset(GetCurrentPreset());
}
void LightingService::Unregister(DirectionalLightView& view) { std::erase(_views, Ref(view)); }

void LightingService::RequestPreset(LightPresetType type) {
    _currentType = type;
    ApplyToAll();
}
void LightingService::ReleasePreset(LightPresetType type) {
    if (type == _currentType) RequestPreset(LightPresetType::Default);
}
void LightingService::ApplyPreset(Ptr<const LightPreset> preset) {
    if (!preset) return;
    _runtimeOverride = std::move(preset);
    ApplyToAll();
}

void LightingService::ApplyToAll() {
    const Ptr<const LightPreset> preset = GetCurrentPreset();
    for (const Ref<DirectionalLightView>& view : _views) view->ApplyPreset(preset);
}

void LightingSceneInstaller::Install(Container& container) {
    container.Bind<ILightingService>().To<LightingService>().Single();
}

}  // namespace game
