#pragma once

#include "game/ui/panels/ProgressionAnimators.h"
#include "game/ui/toolkit/widgets/PanelTransitions.h"

namespace game {

/// The panel over a station that shows a job with its countdown, and lets the player claim what came out. It knows
/// nothing of the job: its owner places it (WorldToCanvasConverter), tells it what to show, and listens to OnClaim.
///
///     idle:     HideClaimButton, ResetBackground, Collapse
///     running:  HideClaimButton, ResetBackground, Expand while the player is near, SetTimer
///     done:     SetCompleted, Expand while the player is near
///
/// The prefab UI/Panels/TimerPanel has the skip buttons too, as "TimerButtons/Video" and "TimerButtons/Gems".
class ProgressionPanelView final : public Component {
public:
    Event<> OnClaim;

    void Expand();
    /// To its icon. Calls back at the end, unless the panel opens again before.
    void Collapse(const Callback& onComplete = {});
    void CollapseImmediate();

    /// None, or one that is over: no progress is shown.
    void SetTimer(const Ptr<ITimer>& timer);
    void ShowProgressInfo() { _progressInfo.Show(); }
    void HideProgressInfo();

    void SetCompleted();
    /// Not completed any more. A claim button that is shown stays.
    void ResetBackground();
    void ShowClaimButton();
    void HideClaimButton();
    void SetClaimText(std::string text);
    void SetClaimText(const Ptr<LocalizationTextSetter>& text);
    /// Of what the job makes.
    void SetResourceIcon(const Ptr<Sprite>& sprite);

    Ref<RectTransform> ClaimButton() const;
    /// From where rewards fly: a point of the scene behind the claim button.
    Vector3 ClaimButtonWorldPosition() const;

    void OnWake() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(ProgressionPanelView)

private:
    PanelWidthAnimator& Width();
    PanelContentFader& Content();
    void ShowLook();
    void ShowCollapsedIcon();

    Ref<RectTransform> _main;  // whose width changes
    float _expandedWidth = 0;
    float _collapsedWidth = 0;
    AnimationSet _collapseAnim;
    AnimationSet _expandAnim;

    Ref<Image> _background;
    Ptr<Sprite> _defaultSprite;
    Ptr<Sprite> _completedSprite;
    Ref<Image> _collapsedIcon;
    bool _isCollapsedIconDisableWhenExpend = true;
    Ptr<Sprite> _collapsedDefaultSprite;
    Ptr<Sprite> _collapsedCompletedSprite;

    Ref<CanvasGroup> _expandedContentGroup;
    AnimationSet _fadeAnim;
    ProgressInfoAnimator _progressInfo;
    Ref<Image> _resourceIcon;
    TimerButtonsAnimator _timerButtons;
    AnchorYAnimator _anchorY;
    Ref<BaseButton> _claimButton;
    Ref<Label> _claimText;
    AnimationSet _claimAppearAnim;

    std::optional<PanelWidthAnimator> _width;
    std::optional<PanelContentFader> _content;
    Tween _claimTween;
    bool _isCompleted = false;
    bool _isExpanded = false;
};

}  // namespace game
