/*
 * Runs a panel that is wide or narrow and is either counting down or ready to be claimed.
 * _isExpanded and _isCompleted hold these two states, and the public methods change them and then
 * drive the animators for width, content, progress, buttons and height. The two are independent: a
 * panel may be completed while narrow, and Expand then shows the claim button where it would
 * otherwise show the timer buttons. SetCompleted enters the claim state and ResetBackground leaves
 * it.
 */
#include "game/ui/panels/ProgressionPanelView.h"

#include "engine/interface/Canvas.h"
#include "game/economy/timers/ITimer.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/panels/TimerProgressUI.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/widgets/WorldToCanvasConverter.h"

namespace game {

DEFINE_REFLECTION(ProgressionPanelView, NoBase, _main, _expandedWidth, _collapsedWidth, _collapseAnim, _expandAnim,
                  _background, _defaultSprite, _completedSprite, _collapsedIcon, _isCollapsedIconDisableWhenExpend,
                  _collapsedDefaultSprite, _collapsedCompletedSprite, _expandedContentGroup, _fadeAnim, _progressInfo,
                  _resourceIcon, _timerButtons, _anchorY, _claimButton, _claimText, _claimAppearAnim)
REGISTER_TYPE(ProgressionPanelView);

void ProgressionPanelView::OnWake() {
    if (_claimButton) _claimButton->Subscribe(Bind(this, [this] { OnClaim(); }));
}
void ProgressionPanelView::OnDestroy() {
    // Width and Content make their animators if nothing has used them yet, so neither call needs a
    // check.
    Width().Kill();
    Content().Kill();
    _progressInfo.Kill();
    _timerButtons.Kill();
    _anchorY.Kill();
    _claimTween.Kill();
}

// Made at their first use, since owners may call before the panel wakes.
PanelWidthAnimator& ProgressionPanelView::Width() {
    if (!_width) _width.emplace(_main, _expandedWidth, _collapsedWidth, _collapseAnim, _expandAnim);
    return *_width;
}
PanelContentFader& ProgressionPanelView::Content() {
    if (!_content) _content.emplace(_expandedContentGroup, _fadeAnim);
    return *_content;
}

void ProgressionPanelView::Expand() {
    _isExpanded = true;
    // Without the flag the icon stays on the wide panel too.
    if (_collapsedIcon && _isCollapsedIconDisableWhenExpend) _collapsedIcon->Owner().SetActive(false);
    Content().FadeIn();
    ShowLook();
    Width().Expand();
    // A completed panel goes to the claim height with its button, any other to the active height
    // with the timer buttons.
    if (_isCompleted) {
        _anchorY.SetClaim();
        ShowClaimButton();
    } else {
        _anchorY.SetActive();
        _timerButtons.Expand();
    }
}

void ProgressionPanelView::Collapse(const Callback& onComplete) {
    _isExpanded = false;
    // On a completed panel these buttons are gone already, since SetCompleted hides them at once.
    if (!_isCompleted) _timerButtons.Collapse();
    _anchorY.SetPassive();
    // The claim button and progress are switched off only after the fade, so they vanish with the
    // content and not ahead of it.
    Content().FadeOut(Bind(this, [this] {
        HideClaimButton();
        _progressInfo.Hide();
    }));
    // The icon and the caller's callback wait for the width, not for the fade. The callback is
    // copied, as the reference may not last until then.
    Width().Collapse(Bind(this, [this, onComplete] {
        ShowCollapsedIcon();
        onComplete();
    }));
}

// Width, content and buttons jump, but the height still moves with its own animation. There is no
// callback: the caller can go on right after the call.
void ProgressionPanelView::CollapseImmediate() {
    _isExpanded = false;
    Width().CollapseImmediate();
    Content().HideImmediate();
    _timerButtons.HideImmediate();
    HideClaimButton();
    _progressInfo.Hide();
    _anchorY.SetPassive();
    ShowCollapsedIcon();
}

void ProgressionPanelView::SetTimer(const Ptr<ITimer>& timer) {
    // No timer and a finished one are treated alike: progress and buttons disappear without a
    // motion.
    if (!timer || timer->IsCompleted()) return HideProgressInfo();
    _progressInfo.SetTimer(timer);
    // A timer that replaces a visible one pops only its text; the first one pops the bar as well.
    _progressInfo.IsVisible() ? _progressInfo.PlayTextTweenOnly() : _progressInfo.Show();
    if (!_isCompleted) _timerButtons.Expand();
}
void ProgressionPanelView::HideProgressInfo() {
    _progressInfo.Hide();
    _timerButtons.HideImmediate();
}

void ProgressionPanelView::SetCompleted() {
    // Set before ShowLook, which picks the sprites by it, and it keeps a later SetTimer from
    // bringing the timer buttons back.
    _isCompleted = true;
    ShowLook();
    HideProgressInfo();
    ShowClaimButton();
    // A narrow panel stays at its passive height; Expand takes it to the claim height later.
    _isExpanded ? _anchorY.SetClaim() : _anchorY.SetPassive();
}
// Leaves the claim button as it is; Collapse and CollapseImmediate hide that.
void ProgressionPanelView::ResetBackground() {
    _isCompleted = false;
    ShowLook();
}
void ProgressionPanelView::ShowLook() {
    if (_background) _background->SetSprite(_isCompleted ? _completedSprite : _defaultSprite);
    if (_collapsedIcon) _collapsedIcon->SetSprite(_isCompleted ? _collapsedCompletedSprite : _collapsedDefaultSprite);
}
void ProgressionPanelView::ShowCollapsedIcon() {
    if (_collapsedIcon) _collapsedIcon->Owner().SetActive(true);
}

void ProgressionPanelView::ShowClaimButton() {
    if (!_claimButton) return;
    _claimButton->Activate();
    // A second call starts the pop over from zero instead of adding another tween.
    _claimTween.Kill();
    Transform& button = _claimButton->Owner().Transform();
    button.SetLocalScale(Vector3::Zero);
    _claimTween = _claimAppearAnim.ApplyTo(Tween::Scale(button, 1, _claimAppearAnim.Duration));
}
void ProgressionPanelView::HideClaimButton() {
    _claimTween.Kill();
    if (_claimButton) _claimButton->Deactivate();
}
void ProgressionPanelView::SetClaimText(std::string text) {
    if (_claimText) _claimText->SetText(std::move(text));
}
void ProgressionPanelView::SetClaimText(const Ptr<LocalizationTextSetter>& text) {
    if (_claimText) text->SetupText(_claimText);
}
void ProgressionPanelView::SetResourceIcon(const Ptr<Sprite>& sprite) {
    if (!_resourceIcon) return;
    _resourceIcon->SetSprite(sprite);
    // A null sprite switches the image off, and the next real one switches it on again.
    _resourceIcon->SetEnabled(sprite != nullptr);
}

// Only for a panel that has a claim button. The position below can be asked of any panel: without
// a button it uses the panel itself.
Ref<RectTransform> ProgressionPanelView::ClaimButton() const { return Ref<RectTransform>(RectOf(*_claimButton)); }
Vector3 ProgressionPanelView::ClaimButtonWorldPosition() const {
    return WorldToCanvasConverter::PointBehind(_claimButton ? _claimButton->Owner() : Owner());
}

}  // namespace game
