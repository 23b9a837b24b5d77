/*
 * Holds what the tool badge must remember between its events: the level last shown, the running
 * animations and the services it asks. The level outlives unsubscribing, which is how the next
 * subscribing can tell an upgrade.
 */
#pragma once

#include "game/rendering/PulseAnimator.h"
#include "game/ui/hud/InGameUIModel.h"

namespace game {

/// The badge with the cutter that the hero has. A tap shows where it is made better.
class ToolVisualizerInGameView final : public InGameView {
public:
    void Construct(IMessagingService& messages, Optional<IToolProgressService> toolProgress,
                   Optional<ITaskObjectsRegistry> registry);

    void OnInitializing() override;
    void OnSubscribeEvents() override;
    // A swell mustn't run on while the view is away.
    void OnUnsubscribeEvents() override { _swell.Kill(true); }

private:
    void Set(const ToolData& tool);
    void ShowUpgrade(const Ptr<ToolData>& tool);
    void ShowFailedHit();
    void Tap();

    Ref<SceneObject> _content;
    Ref<Image> _toolIcon;
    Ref<Label> _lvlCounter;
    Ref<EffectTweener> _failedHit;
    Ref<BaseButton> _clickButton;
    PulseAnimPreset _pulseAnimation;
    float _scalingValue = 1.3f;
    float _scalingDuration = 0.2f;
    Ease _scalingCurve = Ease::OutQuad;

    // Written only by Set, together with the icon and the label; 0 until then.
    int _shownLevel = 0;
    Sequence _swell;
    Tween _shake;
    // Made from _pulseAnimation in OnInitializing, so a preset changed later has to be handed over
    // anew.
    PulseAnimator _pulser;
    IMessagingService* _messages = nullptr;
    Ref<IToolProgressService> _toolProgress;
    Ref<ITaskObjectsRegistry> _registry;

public:
    DECLARE_REFLECTION(ToolVisualizerInGameView)
};

}  // namespace game
