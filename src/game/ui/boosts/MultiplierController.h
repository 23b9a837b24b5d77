#pragma once

#include "game/config/RemoteGameConfigVariant.h"

namespace game {

class IX2BoostService;
class MultiplierView;

/// Double damage for a while. It is offered to who is just doing what it helps with: the first time for nothing, later
/// for a video. While it lasts, a badge counts down in the button's place. Both belong to the display; the countdown
/// goes on without it, and while the game is closed.
class MultiplierController : public Component {
public:
    struct Services : Dependencies {
        ITimerService& Timers;
        IMilestonesService& Milestones;
        ISaveService& Saves;
    };
    void Construct(Services services) { _services.emplace(services); }

    bool IsButtonVisible() const { return _isOffered; }
    bool IsProgressVisible() const { return _boostTimer != nullptr; }
    bool IsAnyMultiplierUiVisible() const { return IsButtonVisible() || IsProgressVisible(); }

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

    DECLARE_REFLECTION(MultiplierController)

protected:
    /// In what one boost differs from the other, besides the functions below.
    struct Terms {
        std::string_view TimerId;
        std::string_view FirstUse;   // a milestone
        std::string_view Placement;  // of the video
        // Its tuning
        int RemoteGameConfigVariant::* MultiplyValue;
        int RemoteGameConfigVariant::* EffectDuration;
        int RemoteGameConfigVariant::* SessionStartDelay;
        int RemoteGameConfigVariant::* RefreshCooldown;
    };
    explicit MultiplierController(const Terms& terms) : _terms(terms) {}

    virtual IX2BoostService& Boost() const = 0;
    virtual Ptr<Sprite> Icon() const = 0;
    virtual int ProlongedByPerks(int seconds) const = 0;
    /// What leads to an offer, and what ends it, with `subscriptions`.
    virtual void FollowDeeds() = 0;
    /// She is doing what it helps with.
    virtual bool IsOfferAllowed() const = 0;

    /// Unless it is too early: for the display, or after the last offer.
    void TryOffer();
    void Offer();
    /// `isPauseRestarted`: the next one comes only after a whole pause.
    void EndOffer(bool isPauseRestarted);
    void ForgetLastOffer() { _lastOffer = Never; }
    void RefreshIcon();

    Subscriptions subscriptions;  // while the display is shown
    bool isOfferKept = false;     // beyond its time

private:
    void Restore();
    void ShowButton();
    void EndOfferAfter(double seconds);
    void HandleOfferTimeout();
    void StartBoost();
    void ShowProgress(const Ptr<ITimer>& timer);
    void HandleBoostEnd();
    void LetTimerGo();
    void SwitchOff();

    const Terms& _terms;
    Ref<MultiplierView> _view;
    std::optional<Services> _services;
    Ptr<ITimer> _boostTimer;  // while the badge is shown
    bool _isOffered = false;
    TimerHandle _offerTimeout;
    // In real seconds. The pause after an offer counts from its end
    static constexpr double Never = -std::numeric_limits<double>::infinity();
    std::optional<double> _firstShown;
    double _lastOffer = Never;
};

}  // namespace game
