#pragma once

namespace game {

struct InterstitialMilestones {
    /// The player has settled in: from now on an advert may interrupt her.
    static constexpr std::string_view FIRST_INTERSTITIAL_UNLOCKED = "ads.first_interstitial_unlocked";
};

}  // namespace game
