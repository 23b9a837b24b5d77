#pragma once

#include "game/shop/OfferType.h"

namespace game {

/// What all offers have in common in this run: who holds them back, and when the last one came.
class OfferSystemGeneralData final : public Object {
public:
    static constexpr std::string_view InGameUI = "InGameUI";  // she doesn't see the display
    static constexpr std::string_view Loading = "Loading";
    static constexpr std::string_view Tutorial = "Tutorial";
    static constexpr std::string_view Wave = "Wave";

    void AddBlockerKeyWord(std::string_view key) {
        if (_blockers.emplace(key).second) OnBlockersChanged();
    }
    void RemoveBlockerKeyWord(std::string_view key) {
        if (_blockers.erase(std::string(key)) > 0) OnBlockersChanged();
    }
    bool IsNotBlocked() const { return _blockers.empty(); }
    /// Those that are open wait until a mask or the curtain has gone.
    bool ArePutAside() const { return _blockers.contains(Loading) || _blockers.contains(Tutorial); }
    Event<> OnBlockersChanged;

    void WriteLastShowedOffer() { _previousShowedOfferTime = Clock::Now(ClockKind::Game); }
    /// So many seconds of play have passed since then, or none has come yet.
    bool IsTimePassed(float cooldown) const {
        return cooldown <= 0 || !_previousShowedOfferTime ||
               Clock::Now(ClockKind::Game) - *_previousShowedOfferTime > cooldown;
    }

    /// Of timed packs, in this run.
    std::set<OfferType> TappedIcons;

private:
    std::set<std::string, std::less<>> _blockers{std::string(InGameUI)};  // until the display is shown first
    std::optional<double> _previousShowedOfferTime;
};

}  // namespace game
