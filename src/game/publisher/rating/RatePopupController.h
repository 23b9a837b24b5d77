#pragma once

namespace game {

/// The window with the stars: each player sees it once.
struct RatePopupController {
    static bool IsRatePopupShown();
    static void ShowRatePopup();
    /// Also to who has seen it.
    static void DebugShowRatePopup();
};

}  // namespace game
