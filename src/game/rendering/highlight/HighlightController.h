#pragma once

namespace game {

class HighlightTaskConfig;

/// How things glow that tasks point at, and those that are hit.
class IHighlightTaskConfigProvider {
public:
    virtual ~IHighlightTaskConfigProvider() = default;
    virtual const HighlightTaskConfig& Config() const = 0;
};

/// Makes effects ready a few at a time, so that their first glow doesn't hold up a frame.
class IHighlightWarmupService {
public:
    virtual ~IHighlightWarmupService() = default;
    virtual void Enqueue(const Ref<HighlightEffect>& effect) = 0;
};

/// Lets a thing glow. The functions serve whoever keeps the running glow himself: a new one takes its place, at the end
/// of which the effect is switched off.
class HighlightController {
public:
    static void InitConfig(HighlightEffect& effect, const HighlightTaskConfig& config);
    /// Builds what its first glow needs.
    static void WarmupImmediate(HighlightEffect& effect);
    /// Around the thing and over it; it swells `loops` times, there and back.
    static Tween PlayObserveGlow(const Ref<HighlightEffect>& effect, const Tween& current, float targetValue,
                                 float duration, float glowMultiplier, Ease ease, int loops, Color glowColor);
    /// As the configuration says: "look here".
    static Tween PlayObserveGlow(const Ref<HighlightEffect>& effect, const Tween& current,
                                 const HighlightTaskConfig& config);
    /// Only on its surface.
    static Tween PlayInnerGlowFlash(const Ref<HighlightEffect>& effect, const Tween& current, float intensity,
                                    float duration, Ease ease, int loops);

    void Initialize(Ref<HighlightEffect> effect, const HighlightTaskConfig& config);
    void HighlightAction();

private:
    Ref<HighlightEffect> _effect;
    Ptr<const HighlightTaskConfig> _config;
    Tween _highlightTween;
};

}  // namespace game
