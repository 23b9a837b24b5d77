/*
 * Plays the entrance of the inform panel in two steps. ResetAnimationSetup stops running tweens,
 * moves and hides the arrow, and takes the text out of the label; OnShow then brings both back.
 * The label must hold its final text before the reset, since that is what gets typed later.
 */
#include "game/ui/inform/InformPanelAnimation.h"

#include "game/config/GameConfig.h"
#include "game/ui/toolkit/UITweensConfig.h"
#include "game/ui/toolkit/tweens/ScrambledText.h"

namespace game {

DEFINE_REFLECTION(InformPanelAnimation, NoBase, _arrow, _textAnimationSet)
REGISTER_TYPE(InformPanelAnimation);

// The resting place is read once, before a reset moves the arrow; reading it later could make the
// offset add up.
void InformPanelAnimation::OnWake() { _startArrowPosition = RectOf(*_arrow)->AnchoredPosition(); }
void InformPanelAnimation::OnDestroy() {
    _arrowMove.Kill();
    _arrowFade.Kill();
    _textTween.Kill();
}

void InformPanelAnimation::ResetAnimationSetup(const Ref<Label>& description) {
    // Called for its kills alone, so that no old tween writes to the arrow or label after the
    // reset.
    OnDestroy();
    const float offset = GameConfig::Instance->UITweens->InformTriggerAnimationBlock.ArrowHeightOffset;
    // With an offset of 40 the arrow starts 40 units below its resting place.
    RectOf(*_arrow)->SetAnchoredPosition(_startArrowPosition - Vector2{0, offset});
    Color hidden = Color::White;
    hidden.A = 0;
    _arrow->SetColor(hidden);
    _description = description;
    // Without a description the stored text is emptied, and OnShow skips the typing.
    _textToAnimate = description ? description->Text() : "";
    if (description) description->SetText("");
}

void InformPanelAnimation::OnShow() {
    const InformTriggerAnimationBlock& config = GameConfig::Instance->UITweens->InformTriggerAnimationBlock;
    _arrowMove =
        Tween::AnchoredMove(Ref<RectTransform>(RectOf(*_arrow)), _startArrowPosition, config.ArrowAnimationDuration)
            .SetEase(config.ArrowAnimationMoveEase);
    _arrowFade = Tween::Fade(_arrow, 1, config.ArrowAnimationDuration).SetEase(config.ArrowAnimationFadeEase);
    if (_description) _textTween = TypeScrambled(_description, _textToAnimate, _textAnimationSet);
}

}  // namespace game
