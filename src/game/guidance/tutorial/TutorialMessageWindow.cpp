/*
 * Shows a tutorial line in a box that fades and scales in while its text is typed, then keeps
 * pulsing. The handler makes a new box for each message and holds only the current one. Leave
 * plays the reverse and ends with the box destroying itself, and OnDestroy stops whatever still
 * runs.
 */
#include "game/guidance/tutorial/TutorialMessageWindow.h"

#include "game/story/dialogues/DialogueReplicaPlayer.h"

namespace game {

DEFINE_REFLECTION(TutorialMessageWindow, NoBase, _content, _messageText, _fadeDuration, _fadeCurve, _showScalePreset,
                  _hideScalePreset, _textLoopScalePreset)
REGISTER_TYPE(TutorialMessageWindow);

void TutorialMessageWindow::Show(const std::string& message) {
    DialogueReplicaPlayer::KeepFree(RectOf(*_content));
    _messageText->SetText("");
    // Typing lasts half as long again as the pop-up: with a preset of 0.4 seconds it takes 0.6.
    _textTween = Tween::TypeText(_messageText, message, _showScalePreset.AnimationTime * 1.5f)
                     .SetEase(Ease::InOutSine)
                     .SetUnscaled();
    _content->SetAlpha(0);
    _animSequence = FadeAndScale(1, _showScalePreset);
    _loopTextScaleTween = _textLoopScalePreset.CreateTween(_messageText->Owner().Transform());
    _loopTextScaleTween.Play();
}

void TutorialMessageWindow::Leave() {
    // Fading in and folding away drive the same alpha and scale, so the first must end here.
    _animSequence.Kill();
    _animSequence = FadeAndScale(0, _hideScalePreset);
    _animSequence.OnComplete(Bind(this, [this] { Destroy(Owner()); }));
}

void TutorialMessageWindow::OnDestroy() {
    _animSequence.Kill();
    _loopTextScaleTween.Kill();
    _textTween.Kill();
}

// Both tweens start together. The caller has to store the result, since OnDestroy kills only the
// stored sequence.
Sequence TutorialMessageWindow::FadeAndScale(float alpha, const ScalePreset& preset) {
    Sequence both = NewSequence();
    both.Append(Tween::Fade(_content, alpha, _fadeDuration).SetEase(_fadeCurve))
        .Join(preset.CreateTween(_content->Owner().Transform()));
    both.SetUnscaled();
    return both;
}

void MessageTutorialHandler::Show(const std::string& messageText) {
    if (_messageWindow) Destroy(_messageWindow->Owner());
    _messageWindow = _container.Instantiate(*_template)->GetBelow<TutorialMessageWindow>();
    _messageWindow->Show(messageText);
}
void MessageTutorialHandler::Hide() {
    // The handler lets go before the box has folded, so a Show meanwhile opens a new box beside it
    // and doesn't cut it short.
    if (const Ref<TutorialMessageWindow> window = std::exchange(_messageWindow, nullptr)) window->Leave();
}

}  // namespace game
