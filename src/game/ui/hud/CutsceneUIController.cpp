#include "game/ui/hud/CutsceneUIController.h"

#include "game/config/GameConfig.h"
#include "game/ui/toolkit/UIConfig.h"

namespace game {

DEFINE_REFLECTION(CinematicCutsceneView, NoBase, _upper, _down)
REGISTER_TYPE(CutsceneUIController);
REGISTER_TYPE(CinematicCutsceneView);

void CinematicCutsceneView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnCinematicModeEnter, Bind(this, [this] { Slide(0, {}); }));
    subscriptions.Add(Model->OnCinematicModeExit, Bind(this, [this](const Callback& onComplete) {
                          Slide(GameConfig::Instance->UI->Cutscene.CinematicOffset, onComplete);
                      }));
}

/// The next scene begins without them, even if this one was left in the middle.
void CinematicCutsceneView::OnUnsubscribeEvents() {
    _motion.Kill();
    const float offset = GameConfig::Instance->UI->Cutscene.CinematicOffset;
    _upper->SetAnchoredPosition({_upper->AnchoredPosition().X, offset});
    _down->SetAnchoredPosition({_down->AnchoredPosition().X, -offset});
}

void CinematicCutsceneView::Slide(float offset, const Callback& onEnd) {
    const CutsceneUIBlock& config = GameConfig::Instance->UI->Cutscene;
    const auto move = [&config](const Ref<RectTransform>& bar, float y) {
        return Tween::AnchoredMoveY(bar, y, config.CinematicModeDuration).SetEase(config.CinematicModeCurve);
    };
    _motion.Kill();
    _motion = NewSequence();
    _motion.Append(move(_upper, offset)).Join(move(_down, -offset));
    // Whoever waits for the end must hear it, also when the bars turn round before.
    _motion.OnKill(Bind(this, [this, onEnd] {
        if (!IsDoomed()) onEnd();
    }));
}

}  // namespace game
