/*
 * Holds the tunable values of the task glow and the provider that hands them out as one shared
 * object.
 */
#pragma once

#include "engine/drawing/HighlightEffect.h"
#include "game/rendering/highlight/HighlightController.h"

namespace game {

/// The glow of things that tasks point at.
class HighlightTaskConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/HighlightTaskConfig";

    float HighlightValue = 0.5f;  // at its strongest
    // Times the overlay strength gives the glow around: with HighlightValue 0.5 and 2 here it
    // peaks at 1.
    float OuterGlowObserveMultiplier = 1;
    Color OuterGlowObserveColor;
    float GlowWidth = 1;
    ::engine::GlowQuality GlowQuality = ::engine::GlowQuality::Medium;
    GlowBlur GlowBlurMethod = GlowBlur::Gaussian;
    int GlowDownsampling = 2;
    float GlowAnimationSpeed = 0;
    ::engine::GlowVisibility GlowVisibility = ::engine::GlowVisibility::Normal;
    float HighlightDuration = 0.5f;  // of one swell, without the way back
    Ease HighlightCurve = Ease::InOutSine;
    // At 0.5 s each, 4 make two swells in 2 s. An odd number ends at the strongest, from where the
    // glow drops to dark at once.
    int HighlightLoopCount = 4;  // there and back are two

    REFLECT(HighlightTaskConfig, HighlightValue, OuterGlowObserveMultiplier, OuterGlowObserveColor, GlowWidth,
            GlowQuality, GlowBlurMethod, GlowDownsampling, GlowAnimationSpeed, GlowVisibility, HighlightDuration,
            HighlightCurve, HighlightLoopCount)
};

class HighlightTaskConfigProvider final : public Object, public IHighlightTaskConfigProvider {
public:
    explicit HighlightTaskConfigProvider(ISOLoader& loader);
    const HighlightTaskConfig& Config() const override { return *_config; }

private:
    Ptr<HighlightTaskConfig> _config;
};

}  // namespace game
