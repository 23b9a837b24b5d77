#pragma once

#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/buttons/PriceLook.h"

// How players shorten a countdown. The time for which a skip is free is given in seconds: 0 for never, a negative
// number for the general one of the remote configuration.

namespace game {

/// What an advert takes off a countdown. The button only shows it: who owns it calls SkipTimer at the press, and tells
/// it anew how much time is left. What is sold for an advert has an AdsButton.
class AdsSkipButton final : public BaseButton {
public:
    enum class Mode {
        None = 0,
        Limited = 1,         // a part
        Free = 2,            // all, without an advert
        FreeGemVariant = 3,  // the same in another look
        Ad = 4               // all
    };
    struct ModeBundle {
        AdsSkipButton::Mode Mode = AdsSkipButton::Mode::None;
        Ref<SceneObject> Root;  // shown in this mode only
        DECLARE_REFLECTION(ModeBundle)
    };

    void Initialize(int timeLeftSeconds, int freeSkipThresholdSeconds = -1);
    Mode CurrentMode() const { return _currentMode; }

    DECLARE_REFLECTION(AdsSkipButton, BaseButton)

private:
    Mode ChooseMode(int timeLeftSeconds, int freeSkipThresholdSeconds) const;

    std::vector<ModeBundle> _modeBundles;
    Ref<Label> _timeText;  // of the limited mode
    Mode _currentMode = Mode::None;
};

/// Ends a countdown for gems. It follows the countdown, pays and completes it by itself, and hides once the end is
/// free. While it is switched off it forgets its countdown.
class GemSkipButton : public BaseButton {
public:
    void Construct(ITimerService& timerService, IHardCurrencyService& hardCurrencyService);

    void ActivateAndInitialize(const Ptr<ITimer>& timer, int freeSkipThresholdSeconds = -1);
    bool IsActive() const;
    /// So many gems a minute, and one for a minute that has begun.
    static int PriceOf(TimeSpan timeLeft);

    void OnDestroy() override { DropTimer(); }
    DECLARE_REFLECTION(GemSkipButton, BaseButton)

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    virtual void OnDisableTimer() { DropTimer(); }

private:
    void Follow(TimeSpan timeLeft);
    void Buy();
    void DropTimer();
    bool IsFree(const ITimer& timer) const;

    Ref<Label> _gemCountText;
    PriceLook _look;
    Ptr<ITimer> _timer;
    int _freeSkipThresholdSeconds = -1;
    ITimerService* _timerService = nullptr;
    IHardCurrencyService* _hardCurrencyService = nullptr;
};

/// Keeps its countdown while it is switched off, for panels that fold it away.
class OneTimeInitGemSkipButton final : public GemSkipButton {
    void OnDisableTimer() override {}
    REFLECT_DERIVED(OneTimeInitGemSkipButton, GemSkipButton)
};

}  // namespace game
