/*
 * Animates a message box by scale and types its text out letter by letter. Appear and Disappear
 * share one scale tween, SetText and CleanText one text tween, and each new start kills the tween
 * before it. Neither animation switches the object on or off: that is left to Activate and
 * Deactivate.
 */
#include "game/ui/hud/TutorialMessanger.h"

#include "game/config/GameConfig.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/toolkit/UIConfig.h"

namespace game {

DEFINE_REFLECTION(TutorialMessanger, NoBase, _messageVisualizer)
REGISTER_TYPE(TutorialMessanger);

void TutorialMessanger::Activate() { Owner().SetActive(true); }
void TutorialMessanger::Deactivate() { Owner().SetActive(false); }

void TutorialMessanger::Appear(const Callback& onComplete) {
    Owner().Transform().SetLocalScale({0, 0, 1});
    // Text left from the last message would otherwise grow with the box.
    CleanText();
    Scale(Vector3::One, onComplete);
}
// Only the height shrinks, so the box folds into a line, while Appear grows it from a point.
void TutorialMessanger::Disappear(const Callback& onComplete) { Scale({1, 0, 1}, onComplete); }
void TutorialMessanger::Scale(Vector3 scale, const Callback& onComplete) {
    const TutorialUIBlock& config = GameConfig::Instance->UI->Tutorial;
    _appearanceTween.Kill();
    _appearanceTween = Tween::Scale(Owner().Transform(), scale, config.AppearanceDuration)
                           .SetEase(config.AppearanceCurve)
                           .OnComplete(onComplete);
}

void TutorialMessanger::SetText(const Ptr<LocalizationTextSetter>& textSetter) {
    const TutorialUIBlock& config = GameConfig::Instance->UI->Tutorial;
    // Killed before the label is read, or the old typing could write over the new text.
    _textTween.Kill();
    // The setter can only write into a label, so the text is put there, read back and blanked
    // before typing.
    textSetter->SetupText(_messageVisualizer);
    const std::string text = _messageVisualizer->Text();
    _messageVisualizer->SetText("");
    _textTween =
        Tween::TypeText(_messageVisualizer, text, config.TextMessangerDuration).SetEase(config.TextMessangerCurve);
}
void TutorialMessanger::CleanText() {
    _textTween.Kill();
    _messageVisualizer->SetText("");
}

}  // namespace game
