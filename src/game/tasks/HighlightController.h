#pragma once

#include "engine/animation/Tween.h"
#include "game/Engine.h"

namespace engine {
class HighlightEffect;
}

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

struct HighlightController {
    static void InitConfig(HighlightEffect& /*effect*/, const HighlightTaskConfig& /*config*/) {}
    /// In place of the current one. The glow swells `loops` times, there and back, and then the effect is switched off.
    static Tween PlayInnerGlowFlash(const Ref<HighlightEffect>& effect, const Tween& current, float intensity,
                                    float duration, Ease ease, int loops);
};

}  // namespace game
