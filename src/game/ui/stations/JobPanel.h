#pragma once

#include "game/ui/panels/ProgressionPanelView.h"

namespace game {

class AdsSkipButton;
class GemSkipButton;

/// A station's job, from its countdown to the claim: open while the player is near, folded to an icon while she is
/// away. It lies beside a ProgressionPanelView and drives it and the skip buttons; with InstantSkips beside it, those
/// too.
class JobPanel final : public Component {
public:
    Event<> OnClaim;
    /// For a video, or for free. Who owns the countdown decides what that takes off; gems are paid here.
    Event<> OnSkip;

    void SetIcon(const Ptr<Sprite>& icon) { Panel().SetResourceIcon(icon); }
    void SetClaimText(const Ptr<LocalizationTextSetter>& text) { Panel().SetClaimText(text); }
    /// The button says how many she gets.
    void SetClaimCount(int count);
    /// The seconds for which a skip is free; the general ones if negative.
    void ShowTimer(const Ptr<ITimer>& timer, int freeSkipSeconds = -1);
    void ShowDone();
    void SetNear(bool isNear);
    bool IsNear() const { return _isNear; }
    /// None while there is nothing to claim, or she is elsewhere.
    Ref<RectTransform> ClaimInReach();
    Vector3 ClaimPosition() { return Panel().ClaimButtonWorldPosition(); }

    void OnWake() override;
    /// Starts folded.
    void OnEnable() override;
    DECLARE_REFLECTION(JobPanel)

private:
    ProgressionPanelView& Panel();
    void Show();
    void ShowSkips();

    Ref<AdsSkipButton> _video;
    Ref<GemSkipButton> _gems;

    Ptr<LocalizationTextSetter> _claimCount;  // follows the language
    Ptr<ITimer> _timer;                       // none once it is done
    int _freeSkipSeconds = -1;
    bool _isNear = false;
    bool _isOpen = false;
    Subscriptions _countdown;
};

}  // namespace game
