#pragma once

#include "game/save/RootSaveData.h"

namespace game {

/// When the player usually begins to play, as heat over the half hours of a day. Times are local.
struct PlayerSessionData : RootSaveData {
    static constexpr std::string_view SaveKey = "player_session_predictor";
    static constexpr int SlotCount = 48;
    static constexpr int DayCount = 7;  // from Sunday on

    PlayerSessionData() { EnsureInitialized(); }
    /// Repairs what a damaged file may hold.
    void EnsureInitialized();

    // 0: never
    int64_t FirstEntryTicks = 0;
    int64_t LastDecayTicks = 0;
    int64_t LastSessionTicks = 0;
    std::vector<float> PerDayHeatmap;
    std::vector<float> WeekdayHeatmap;
    std::vector<float> WeekendHeatmap;
    std::vector<float> GlobalHeatmap;
    // The half hour with the most heat; -1: none yet.
    std::vector<int> PerDayPeakSlot;
    int WeekdayPeakSlot = -1;
    int WeekendPeakSlot = -1;
    REFLECT_DERIVED(PlayerSessionData, RootSaveData, FirstEntryTicks, LastDecayTicks, LastSessionTicks, PerDayHeatmap,
                    WeekdayHeatmap, WeekendHeatmap, GlobalHeatmap, PerDayPeakSlot, WeekdayPeakSlot, WeekendPeakSlot)
};

/// Learns from the first start of each day; what is old fades by a tenth a day.
class PlayerSessionPredictor {
public:
    explicit PlayerSessionPredictor(PlayerSessionData& data) : _data(data) {}

    void RecordSession(DateTime time);
    /// Shortly before the usual time, on the next such day after today.
    DateTime GetPredictedFireTime(int dayOfWeek, DateTime today) const;

private:
    void Add(DateTime time, int slot, float weight);
    void ApplyDecay(DateTime now);
    int ResolvePeakSlot(int day) const;
    std::span<float> HeatOf(int day) const;

    PlayerSessionData& _data;
};

}  // namespace game
