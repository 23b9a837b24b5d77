#pragma once

namespace game {

/// When the player is asked for stars, and what becomes of them.
struct RateUsRemoteData {
    float CloseButtonDelay = 3;  // seconds
    int MinimalRate = 5;         // from so many stars on the store hears of it
    int ShowRatePopUpTaskId = 10;
    float ShowRatePopUpDelay = 7;  // after that task
    REFLECT(RateUsRemoteData, CloseButtonDelay, MinimalRate, ShowRatePopUpTaskId, ShowRatePopUpDelay)

    /// As the publisher wants it, once that is known.
    static Task<RateUsRemoteData> LoadAsync(RateUsRemoteData local);
};

}  // namespace game
