/*
 * Shows the icon and level of the hero's tool, and swells when a better one comes. Subscribing
 * reads the current level, and an upgrade made while the view was away is played then; later ones
 * come through the model. Failed hits shake the icon, and a tap sends the camera to the workshop.
 * OnInitializing must run first, as it makes the pulser that the other reactions use.
 */
#include "game/ui/hud/ToolVisualizerInGameView.h"

#include "engine/animation/EffectTweener.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/ISceneTaskObject.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/objects/StationTaskObjects.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(ToolVisualizerInGameView, NoBase, _content, _toolIcon, _lvlCounter, _failedHit, _clickButton,
                  _pulseAnimation, _scalingValue, _scalingDuration, _scalingCurve)
REGISTER_TYPE(ToolVisualizerInGameView);

void ToolVisualizerInGameView::Construct(IMessagingService& messages, Optional<IToolProgressService> toolProgress,
                                         Optional<ITaskObjectsRegistry> registry) {
    _messages = &messages;
    _toolProgress = toolProgress;
    _registry = registry;
}

void ToolVisualizerInGameView::OnInitializing() {
    _pulser = PulseAnimator(_pulseAnimation);
    _clickButton->Subscribe(Bind<&ToolVisualizerInGameView::Tap>(this));
}

void ToolVisualizerInGameView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnToolUpgraded, Bind<&ToolVisualizerInGameView::ShowUpgrade>(this));
    subscriptions.Hear<LootableFailedHitMessage>(*_messages, Bind<&ToolVisualizerInGameView::ShowFailedHit>(this));
    const int level = _toolProgress ? _toolProgress->Level() : 0;
    const Ptr<ToolData> tool = GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(level);
    // At level 0 the badge stays hidden, even if the config has a tool for it.
    _content->SetActive(tool && level > 0);
    if (!tool) return;
    // 0 means that nothing was shown yet, so the first look sets the badge quietly. With level 2
    // shown and 3 found now, the upgrade is played.
    const bool isSharper = _shownLevel > 0 && level > _shownLevel;  // since the display went
    isSharper ? ShowUpgrade(tool) : Set(*tool);
}

void ToolVisualizerInGameView::Set(const ToolData& tool) {
    _shownLevel = tool.Level;
    _toolIcon->SetSprite(tool.Icon);
    _lvlCounter->SetText(std::to_string(tool.Level));
}

/// The new picture appears while the badge is largest.
void ToolVisualizerInGameView::ShowUpgrade(const Ptr<ToolData>& tool) {
    // Two swells would pull at the same scale, so the earlier one goes first.
    _swell.Kill(true);
    // The badge is hidden until there is a tool, so the first one has to bring it up here.
    if (!_content->IsActiveSelf()) {
        _content->SetActive(true);
        _pulser.Pulse();
    }
    Transform& badge = _content->Transform();
    _swell = NewSequence();
    _swell.Append(Tween::Scale(badge, _scalingValue, _scalingDuration).SetEase(_scalingCurve))
        .AppendCallback(Bind(this, [this, tool] { Set(*tool); }))
        .Append(Tween::Scale(badge, 1, _scalingDuration).SetEase(_scalingCurve));
}

void ToolVisualizerInGameView::ShowFailedHit() {
    _failedHit->Restart();
    _shake.Kill(true);
    // Turns the icon, while the swell scales the content around it, so both can run at once.
    _shake = Tween::ShakeRotation(_toolIcon->Owner().Transform(), 0.4f, {0, 0, 25}, 12);
    _pulser.Pulse();
}

void ToolVisualizerInGameView::Tap() {
    // Answers the tap even when there is no workshop to go to.
    _pulser.Pulse();
    const auto workshop = _registry ? _registry->TryGetObject<ToolWorkshopTaskObject>(ToolWorkshopTaskObject::Id)
                                    : Ref<ToolWorkshopTaskObject>();
    if (!workshop) return;
    EventHolder<CameraEvents::OnShowAsked>::CallEvent(
        {.Places = {workshop->GetCameraTarget()}, .CanWait = false, .WhenThere = Bind([workshop] {
                                                                        // Asked again, because this runs only once the
                                                                        // camera has arrived, and the workshop may be gone
                                                                        // by then.
                                                                        if (workshop) workshop->Show();
                                                                    })});
}

}  // namespace game
