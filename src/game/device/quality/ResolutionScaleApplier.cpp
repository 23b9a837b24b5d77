/*
 * Picks a render size for a quality level in two lookups: the device class selects a bundle once,
 * in the constructor, and each quality level then selects a preset within it. The preset's scale
 * is limited by the configured pixel sizes and applied to the window's size.
 */
#include "game/device/quality/ResolutionScaleApplier.h"

namespace game {

namespace {

/// The greatest at or below the wanted value, the first of them; `otherwise` when all are above it.
template <class T>
const T* Closest(const std::vector<T>& list, int T::* value, int wanted, const T* otherwise) {
    const T* best = nullptr;
    for (const T& each : list) {
        if (each.*value <= wanted && (!best || each.*value > best->*value)) best = &each;
    }
    return best ? best : otherwise;
}

}  // namespace

ResolutionScaleApplier::ResolutionScaleApplier(const AdaptivePerformanceConfig& config, int deviceClass, Screen& screen)
    : _minShortestSidePixels(config.MinShortestSidePixels), _screen(screen) {
    const auto& bundles = config.ResolutionBundles;
    // This points into the configuration's own list, so the configuration must outlive this object
    // and the list must not change.
    if (!bundles.empty())
        _activeBundle = Closest(bundles, &ResolutionScaleBundle::DeviceClass, deviceClass, &bundles.front());
}

void ResolutionScaleApplier::ApplyForQualityLevel(int level) {
    if (!_activeBundle || _activeBundle->Presets.empty()) return;
    const auto& presets = _activeBundle->Presets;
    const auto lowest = std::ranges::min_element(presets, {}, &ResolutionScalePreset::QualityLevel);
    // A level below every preset falls back to the lowest one, wherever that stands in the list.
    const auto* preset = Closest(presets, &ResolutionScalePreset::QualityLevel, level, &*lowest);

    // The scale is taken from the window's size and not from the current render size, so repeated
    // calls don't shrink the picture further.
    const Vector2Int native = _screen.Size();
    const float scale = ResolveEffectiveScale(*preset, native, _minShortestSidePixels);
    const Vector2Int size{RoundToInt(scale * static_cast<float>(native.X)),
                          RoundToInt(scale * static_cast<float>(native.Y))};
    if (size == _screen.RenderSize()) return;
    _screen.SetRenderSize(size.X, size.Y);
    Log::Info(Format("[ResolutionScaleApplier] scale={0:0.###} -> {1}x{2} (native {3}x{4})", scale, size.X, size.Y,
                     native.X, native.Y));
}

float ResolutionScaleApplier::ResolveEffectiveScale(const ResolutionScalePreset& preset, Vector2Int native,
                                                    int minShortestSide) {
    const auto longest = static_cast<float>(std::max(native.X, native.Y));
    const auto shortest = static_cast<float>(std::min(native.X, native.Y));
    const auto floor = static_cast<float>(minShortestSide);
    float scale = std::clamp(preset.ResolutionScale, 0.3f, 1.f);
    if (preset.MaxLongestSidePixels > 0)
        scale = std::min(scale, static_cast<float>(preset.MaxLongestSidePixels) / longest);
    // The minimum is applied last and so wins over the preset's scale and its longest side. For
    // 1920x1080 at 0.5 with a minimum of 720, 540 is too small, so the scale becomes 720 / 1080 =
    // 0.667. It never exceeds 1.
    return minShortestSide > 0 && scale * shortest < floor ? std::min(floor / shortest, 1.f) : scale;
}

}  // namespace game
