#pragma once

#include "game/ui/toolkit/animation/AnimationPresets.h"

namespace game {

class SimpleAnimationLoopHelper;

/// Hangs over what a task is about, and moves while it is shown.
class ArrowPointer final : public Component {
public:
    /// Keeps over the head of whoever has this point on the chest; none to stay.
    void Follow(Ref<Transform> point) { _followed = std::move(point); }

    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;

private:
    Ref<SimpleAnimationLoopHelper> _loopMover;
    Ref<Transform> _followed;
    DECLARE_REFLECTION(ArrowPointer)
};

/// The arrow, and how the thing below it pulses.
class ArrowTaskConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/ArrowTaskConfig";

    Ptr<ArrowPointer> Arrow;
    Vector3 ArrowWorldRotation;  // degrees
    bool HighlightPulseEnabled = true;
    float HighlightPulseScale = 1.2f;  // of its ordinary size
    // Seconds
    float HighlightPulseInDuration = 0.15f;
    float HighlightPulseOutDuration = 0.25f;
    float HighlightPulseLoopDelay = 1;
    Ease HighlightPulseInEase = Ease::OutQuad;
    Ease HighlightPulseOutEase = Ease::InOutQuad;
    bool HighlightShakeEnabled = false;  // with each pulse
    ShakePreset HighlightShake;

    DECLARE_REFLECTION(ArrowTaskConfig)
};

class IArrowTaskConfigProvider {
public:
    virtual ~IArrowTaskConfigProvider() = default;
    virtual const ArrowTaskConfig& Config() const = 0;
};

class ArrowTaskConfigProvider final : public Object, public IArrowTaskConfigProvider {
public:
    explicit ArrowTaskConfigProvider(ISOLoader& loader);
    const ArrowTaskConfig& Config() const override { return *_config; }

private:
    Ptr<ArrowTaskConfig> _config;
};

}  // namespace game
