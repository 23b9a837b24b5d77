/*
 * Keeps heat for each half hour of the day and turns it into the time at which a reminder for a
 * given weekday is due. RecordSession fades the old heat, adds the new session and then lets the
 * stored peaks move. Prediction only reads those peaks, and falls back step by step where there is
 * too little heat. Both work on the caller's PlayerSessionData, whose vectors must have the sizes
 * that EnsureInitialized gives them.
 */
#include "game/device/PlayerSessionPredictor.h"

#include <numeric>

namespace game {

namespace {

constexpr int SlotCount = PlayerSessionData::SlotCount;
constexpr int BootstrapDays = 3;  // in which a session counts double
constexpr float BootstrapWeight = 2;
constexpr float InertiaThreshold = 1.3f;  // by which a rival must beat the peak
// A session of weight 1 adds 0.25 + 0.5 + 1 + 0.5 + 0.25 = 2.5, just enough until it fades.
constexpr float MinDataThreshold = 2.5f;
constexpr double DecayPerDay = 0.9;
constexpr int WeekdayFallbackSlot = 37;  // 18:30
constexpr int WeekendFallbackSlot = 22;  // 11:00

bool IsWeekend(int day) { return day == 0 || day == 6; }
int SlotOf(DateTime time) { return static_cast<int>((time - time.Date()).TotalMinutes()) / 30; }

void AddWithSpread(std::span<float> heat, int centre, float weight) {
    for (int away = -2; away <= 2; ++away) {
        const int slot = centre + away;
        // Halves with each step away: weight 2 gives 2, 1 and 0.5. What falls outside the day is
        // dropped, not carried over midnight.
        if (slot >= 0 && slot < SlotCount) heat[static_cast<size_t>(slot)] += std::ldexp(weight, -std::abs(away));
    }
}

void MovePeak(std::span<const float> heat, int& peak) {
    const auto highest = std::ranges::max_element(heat);
    if (*highest <= 0) return;
    // With 4 at the old peak a rival needs 5.2, so near ties don't move it back and forth.
    if (peak < 0 || *highest >= InertiaThreshold * heat[static_cast<size_t>(peak)])
        peak = static_cast<int>(highest - heat.begin());
}

bool HasEnough(std::span<const float> heat) {
    return std::accumulate(heat.begin(), heat.end(), 0.f) >= MinDataThreshold;
}

}  // namespace

void PlayerSessionData::EnsureInitialized() {
    const auto repair = [](std::vector<float>& heat, size_t size) {
        if (heat.size() != size) heat.assign(size, 0);
        std::ranges::replace_if(heat, [](float value) { return !std::isfinite(value); }, 0.f);
    };
    repair(PerDayHeatmap, static_cast<size_t>(DayCount * SlotCount));
    repair(WeekdayHeatmap, SlotCount);
    repair(WeekendHeatmap, SlotCount);
    repair(GlobalHeatmap, SlotCount);
    if (PerDayPeakSlot.size() != static_cast<size_t>(DayCount)) PerDayPeakSlot.assign(DayCount, -1);
    const auto isNoSlot = [](int slot) { return slot < 0 || slot >= SlotCount; };
    std::ranges::replace_if(PerDayPeakSlot, isNoSlot, -1);
    if (isNoSlot(WeekdayPeakSlot)) WeekdayPeakSlot = -1;
    if (isNoSlot(WeekendPeakSlot)) WeekendPeakSlot = -1;
    for (int64_t* ticks : {&FirstEntryTicks, &LastDecayTicks, &LastSessionTicks}) {
        if (*ticks < 0 || *ticks > DateTime::Max.Ticks()) *ticks = 0;
    }
}

std::span<float> PlayerSessionPredictor::HeatOf(int day) const {
    // Rows of 48 slots: Tuesday is 2 and begins at 96. The span writes through to the saved data,
    // although the method is const.
    return std::span(_data.PerDayHeatmap).subspan(static_cast<size_t>(day * SlotCount), SlotCount);
}

void PlayerSessionPredictor::Add(DateTime time, int slot, float weight) {
    AddWithSpread(HeatOf(time.DayOfWeek()), slot, weight);
    AddWithSpread(IsWeekend(time.DayOfWeek()) ? _data.WeekendHeatmap : _data.WeekdayHeatmap, slot, weight);
}

void PlayerSessionPredictor::RecordSession(DateTime time) {
    const int day = time.DayOfWeek();
    // Whoever set the clock forwards and back again begins anew from here.
    _data.FirstEntryTicks = std::min(_data.FirstEntryTicks, time.Ticks());
    _data.LastDecayTicks = std::min(_data.LastDecayTicks, time.Ticks());
    if (_data.FirstEntryTicks == 0) {
        _data.FirstEntryTicks = _data.LastDecayTicks = time.Ticks();
        // Two assumed times, 11:00 and 13:00 at weekends, 13:00 and 19:00 otherwise. They weigh 1
        // and the real session below 2, so it outweighs them.
        for (const int slot : IsWeekend(day) ? std::array{22, 26} : std::array{26, 38}) Add(time, slot, 1);
    }
    // Dates count, not hours: after a first entry on Monday, Wednesday still weighs double and
    // Thursday doesn't.
    const bool isBootstrap = time.Date() - DateTime(_data.FirstEntryTicks).Date() < TimeSpan::FromDays(BootstrapDays);
    // Comes before the new heat, which would otherwise fade with the old. The first call after the
    // bootstrap also makes up for the days skipped.
    if (!isBootstrap) ApplyDecay(time);

    const float weight = isBootstrap ? BootstrapWeight : 1;
    Add(time, SlotOf(time), weight);
    AddWithSpread(_data.GlobalHeatmap, SlotOf(time), weight);
    MovePeak(HeatOf(day), _data.PerDayPeakSlot[static_cast<size_t>(day)]);
    IsWeekend(day) ? MovePeak(_data.WeekendHeatmap, _data.WeekendPeakSlot)
                   : MovePeak(_data.WeekdayHeatmap, _data.WeekdayPeakSlot);
}

void PlayerSessionPredictor::ApplyDecay(DateTime now) {
    const double days = (now - DateTime(_data.LastDecayTicks)).TotalDays();
    // Under a day LastDecayTicks stays as it is, so the hours add up for a later call; 2 days then
    // give 0.9 * 0.9 = 0.81.
    if (_data.LastDecayTicks == 0 || days < 1) return;
    const auto factor = static_cast<float>(std::pow(DecayPerDay, days));
    for (auto* heat : {&_data.PerDayHeatmap, &_data.WeekdayHeatmap, &_data.WeekendHeatmap, &_data.GlobalHeatmap}) {
        for (float& value : *heat) value *= factor;
    }
    _data.LastDecayTicks = now.Ticks();
}

int PlayerSessionPredictor::ResolvePeakSlot(int day) const {
    const int own = _data.PerDayPeakSlot[static_cast<size_t>(day)];
    // Decay shrinks all slots alike and leaves the peak in place, so the sum of the heat has to
    // tell whether the peak still counts.
    if (own >= 0 && HasEnough(HeatOf(day))) return own;
    const int common = IsWeekend(day) ? _data.WeekendPeakSlot : _data.WeekdayPeakSlot;
    if (common >= 0 && HasEnough(IsWeekend(day) ? _data.WeekendHeatmap : _data.WeekdayHeatmap)) return common;
    return IsWeekend(day) ? WeekendFallbackSlot : WeekdayFallbackSlot;
}

DateTime PlayerSessionPredictor::GetPredictedFireTime(int dayOfWeek, DateTime today) const {
    // From 1 to 7, never 0: Wednesday to Wednesday gives 6 % 7 + 1 = 7, Friday to Monday 2 % 7 + 1
    // = 3. The 6 keeps the remainder from going negative.
    const int ahead = (dayOfWeek - today.DayOfWeek() + 6) % 7 + 1;
    // Wednesday with slot 37 gives 1110 - 10 - 3 = 1097 minutes, which is 18:17.
    const int minutes = ResolvePeakSlot(dayOfWeek) * 30 - 10 - dayOfWeek % 11;
    return today.Date() + TimeSpan::FromDays(ahead) + TimeSpan::FromMinutes(minutes);
}

}  // namespace game
