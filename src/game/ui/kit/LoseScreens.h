#pragma once

#include "game/ui/kit/Screens.h"

namespace game {

class UILevelScore;

/// After a level.
class BaseEndScreenUI : public AnimatedPanelsScreenUI {
    REFLECT_DERIVED(BaseEndScreenUI, AnimatedPanelsScreenUI)
};

/// The level is lost, and can be tried again.
class LoseUI : public BaseEndScreenUI {
public:
    void Init() override;
    void Show() override;
    void Hide() override;
    virtual void OnRestartButtonClicked();
    DECLARE_REFLECTION(LoseUI, BaseEndScreenUI)

protected:
    Ref<BaseButton> _restartButton;
};

/// Offers something for a video first. Whoever shows the video tells by OnRewardedAdShown.
class BaseRewardLoseUI : public LoseUI {
public:
    void Init() override;
    void Show() override;
    void Hide() override;
    virtual void OnNoThanksButtonClicked() { OnRestartButtonClicked(); }
    virtual void OnRewardedAdShown();
    virtual void OnRewardButtonClicked() = 0;
    DECLARE_REFLECTION(BaseRewardLoseUI, LoseUI)

private:
    Ref<BaseButton> _rewardButton;
    Ref<BaseButton> _noThanksButton;
    float _noThanksButtonShowDelay = 4;
    TimerHandle _noThanks;
};

/// 100 coins, and twice as many more for the video.
class GetX3RewardLoseUI final : public BaseRewardLoseUI {
public:
    void Show() override;
    void OnRewardedAdShown() override;
    void OnRewardButtonClicked() override;
    DECLARE_REFLECTION(GetX3RewardLoseUI, BaseRewardLoseUI)

private:
    void PayOut(float score);

    Ref<UILevelScore> _score;
    float _scoreAnimationDelay = 1;
};

/// Counts down the seconds in which she can still come back.
class ReviveTimerUI final : public Component {
public:
    void StartTimer();
    void StopTimer();
    DECLARE_REFLECTION(ReviveTimerUI)

private:
    Routine CountDown();

    Ref<Image> _timerBar;
    Ref<Label> _timerText;
    float _reviveSeconds = 10;
    RoutineHandle _timerRoutine;
    Tween _emptying;
    Tween _shake;
};

class ReviveLoseUI final : public BaseRewardLoseUI {
public:
    void Show() override;
    void OnNoThanksButtonClicked() override;
    void OnRewardedAdShown() override;
    void OnRewardButtonClicked() override;
    DECLARE_REFLECTION(ReviveLoseUI, BaseRewardLoseUI)

private:
    Ref<ReviveTimerUI> _reviveTimerUI;
};

}  // namespace game
