#pragma once

namespace game {

class AdsSkipButton;
class GemSkipButton;
class SimpleTimerUI;

/// Over a dead unit: who it is, how long it still suffers, and how that can be shortened.
class ReviveSquadUI final : public Component {
public:
    void Construct(ITimerService& timerService) { _timerService = &timerService; }

    /// Can't be seen before Show. Without a timer it offers to revive the unit at once.
    void Initialize(const Ptr<ITimer>& timer, const UnitSquadData& cardData);
    void Show() { Fade(true); }
    void Hide() { Fade(false); }

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _countdown.Clear(); }

    DECLARE_REFLECTION(ReviveSquadUI)

private:
    void Fade(bool isShown);
    void FollowTimer();
    void Tick();
    void Skip();
    void Revive();

    Ref<BaseButton> _reviveButton;
    Ref<SimpleTimerUI> _timerUI;
    Ref<GemSkipButton> _gemSkipButton;
    Ref<AdsSkipButton> _adsSkipButton;
    Ref<Image> _icon;
    Ref<CanvasGroup> _canvasGroup;

    ITimerService* _timerService = nullptr;
    Ptr<ITimer> _reviveTimer;
    std::string _squadID;
    Tween _fadeTween;
    Subscriptions _countdown;
};

}  // namespace game
