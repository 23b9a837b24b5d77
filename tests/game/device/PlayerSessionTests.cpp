/*
 * Checks how play sessions become a predicted time for a weekday, how old sessions lose weight,
 * and how damaged data is repaired. The predictor works directly on the data it is given, so the
 * tests read the results there.
 */
#include "game/device/PlayerSessionPredictor.h"

namespace game {
namespace {

DateTime At(const char* time) { return *DateTime::Parse(time); }

TEST(PlayerSession, LearnsTheUsualTimeOfEachDay) {
    PlayerSessionData data;
    PlayerSessionPredictor predictor(data);
    const DateTime tuesday = At("2031-04-08T08:40:00Z");
    EXPECT_EQ(predictor.GetPredictedFireTime(5, tuesday), At("2031-04-11T18:15:00Z")) << "before anything is known";

    predictor.RecordSession(tuesday);
    // Slots are half hours and Sunday is day 0: 08:40 on a Tuesday gives 8 * 2 + 1 = 17.
    EXPECT_EQ(data.PerDayPeakSlot[2], 17);
    EXPECT_EQ(predictor.GetPredictedFireTime(2, tuesday), At("2031-04-15T08:18:00Z")) << "today never counts";
    EXPECT_EQ(predictor.GetPredictedFireTime(4, tuesday), At("2031-04-10T08:16:00Z")) << "as on other weekdays";

    // A rival must be clearly stronger.
    for (int week = 1; week <= 2; ++week) predictor.RecordSession(tuesday + TimeSpan::FromDays(7 * week + 0.5));
    // Two later Tuesdays at 20:40 outweigh the one at 08:40, and 20 * 2 + 1 = 41.
    EXPECT_EQ(data.PerDayPeakSlot[2], 41);
}

TEST(PlayerSession, LetsOldHabitsFadeAndSurvivesOddClocks) {
    PlayerSessionData data;
    PlayerSessionPredictor predictor(data);
    predictor.RecordSession(At("2031-04-05T00:10:00Z"));
    EXPECT_FLOAT_EQ(data.GlobalHeatmap[0], 2);
    EXPECT_EQ(data.GlobalHeatmap[47], 0) << "nothing wraps around midnight";
    predictor.RecordSession(At("2031-04-09T12:10:00Z"));
    // Weight fades by a tenth a day, parts of days included: after four and a half days 2 has
    // become about 1.24.
    EXPECT_NEAR(data.GlobalHeatmap[0], 2 * std::pow(0.9, 4.5), 1e-4);

    predictor.RecordSession(At("2030-01-01T10:00:00Z"));  // the clock stood in the future until now
    EXPECT_EQ(DateTime(data.LastDecayTicks), At("2030-01-01T10:00:00Z"));

    data.PerDayPeakSlot = {99, -7, 400, 0, 0, 0, 0};
    data.WeekdayHeatmap = {NAN};
    data.LastSessionTicks = -5;
    data.EnsureInitialized();
    EXPECT_EQ(data.PerDayPeakSlot[0], -1);
    EXPECT_EQ(data.WeekdayHeatmap.size(), 48u);
    EXPECT_EQ(data.LastSessionTicks, 0);
}

}  // namespace
}  // namespace game
