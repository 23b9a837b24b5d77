/*
 * Fills a message's labels and pictures and plays its one sequence of fading in, waiting and
 * fading out. A Show with arguments fills the parts first and then calls PlaySequence, which ends
 * the run before it, switches the object on and builds a new sequence. Hide hangs on the kill of
 * that sequence, so it also clears away a run that was cut short.
 */
#include "game/ui/toolkit/informer/UIInformerMessage.h"

#include "engine/interface/layout/LayoutPass.h"

namespace game {

DEFINE_REFLECTION(UIInformerBaseMessage, NoBase, _canvasGroup, _content, _label, _icon, _fadeInDuration, _shownDuration,
                  _fadeOutDuration, _scaleInDuration, _scaleInEase)
REGISTER_TYPE(UIInformerBaseMessage);
DEFINE_REFLECTION(UIInformerConvertMessage, UIInformerBaseMessage, _nameFrom, _nameTo, _iconFrom, _iconTo, _layoutRoot)
REGISTER_TYPE(UIInformerConvertMessage);

void UIInformerBaseMessage::FillUnset() {
    if (!_canvasGroup) _canvasGroup = Owner().Get<CanvasGroup>();
    if (!_content) _content = Owner().Transform();
}

void UIInformerBaseMessage::OnWake() {
    if (!_canvasGroup) throw std::logic_error("UIInformerBaseMessage: _canvasGroup is required.");
    if (!_content) throw std::logic_error("UIInformerBaseMessage: _content is required.");
}

void UIInformerBaseMessage::Show(std::string_view text, const Ptr<Sprite>& icon) {
    Fill(_label, text);
    Fill(_icon, icon);
    PlaySequence();
}

void UIInformerBaseMessage::Fill(const Ref<Label>& label, std::string_view text) {
    if (label) label->SetText(text);
}

void UIInformerBaseMessage::Fill(const Ref<Image>& image, const Ptr<Sprite>& icon) {
    if (!image) return;
    image->SetSprite(icon);
    image->Owner().SetActive(static_cast<bool>(icon));
}

void UIInformerBaseMessage::PlaySequence() {
    // The old sequence must go first: its kill runs Hide, which would switch the object off again
    // if it came after SetActive(true).
    _sequence.Kill();
    Owner().SetActive(true);
    // Under a parent that is off it still isn't active. Then it is switched off again and no
    // sequence starts.
    if (!IsActiveAndEnabled()) return Owner().SetActive(false);
    _canvasGroup->SetAlpha(0);
    Sequence sequence = NewSequence();
    // The unfolding starts with the fade, and the wait after the longer of them: by default 0.25 +
    // 1.2 + 0.2 = 1.65 seconds.
    sequence.Append(Tween::Fade(_canvasGroup, 1, _fadeInDuration))
        .Join(Tween::ScaleY(_content, 1, _scaleInDuration).From(0).SetEase(_scaleInEase))
        .AppendInterval(_shownDuration)
        .Append(Tween::Fade(_canvasGroup, 0, _fadeOutDuration))
        .SetUnscaled()
        .OnKill(Bind<&UIInformerBaseMessage::Hide>(this));
    _sequence = sequence;
}

void UIInformerBaseMessage::Hide() {
    _canvasGroup->SetAlpha(0);
    Owner().SetActive(false);
}

void UIInformerConvertMessage::Show(std::string_view fromName, const Ptr<Sprite>& fromIcon, std::string_view toName,
                                    const Ptr<Sprite>& toIcon) {
    Fill(_nameFrom, fromName);
    Fill(_iconFrom, fromIcon);
    Fill(_nameTo, toName);
    Fill(_iconTo, toIcon);
    PlaySequence();
    if (_layoutRoot) RebuildNow(*_layoutRoot);
}

}  // namespace game
