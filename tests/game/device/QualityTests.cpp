/*
 * Checks quality from the first guess to the steps made in play. The static graders and the scale
 * formula are tested with plain numbers, the scale applier with the real config on several
 * screens, and the controller in whole visits at a set frame rate. Some visits come back later, to
 * show which decisions outlive a restart.
 */
#include "engine/drawing/Quality.h"
#include "engine/screen/Screen.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/device/quality/GraphicsQualityPredictor.h"
#include "support/Visit.h"

namespace game {
namespace {

TEST(GraphicsQuality, GradesWhatMachinesSayOfThemselves) {
    using Grade = GraphicsQualityPredictor;
    EXPECT_EQ(Grade::EvaluateSystemMemory(3 * 1024 - 1), 0);
    EXPECT_EQ(Grade::EvaluateSystemMemory(4 * 1024), 0.75f);
    struct {
        int Cores, Megahertz;
        float Share;
    } processors[] = {{6, 0, 0.75f}, {4, 2400, 0.5f}, {4, 1799, 0}, {3, 3000, 0}, {8, 2000, 1}, {4, 2500, 1}};
    // Cores and clock both count: three cores get nothing even at 3000, and four get nothing at
    // 1799. A clock of 0 still leaves six cores with 0.75.
    for (const auto& [cores, megahertz, share] : processors) {
        EXPECT_EQ(Grade::EvaluateCpu(cores, megahertz), share) << cores << " cores at " << megahertz;
    }
    // No reported memory still earns a quarter, not zero.
    EXPECT_EQ(Grade::EvaluateGraphicsMemory(0), 0.25f);
    EXPECT_EQ(Grade::EvaluateShaderLevel(45), 1);
}

TEST(GraphicsQuality, DrawsTheSceneSmallerWithinLimits) {
    struct {
        float Scale;
        int MaxLongest;
        Vector2Int Native;
        float Result;
    } cases[] = {
        {0.3f, 0, {2400, 1080}, 480.f / 1080},  // the shortest side keeps its pixels
        {1, 1600, {2400, 1080}, 1600.f / 2400},
        {0.5f, 0, {640, 400}, 1},  // smaller than that to begin with
        {0.8f, 0, {1920, 1080}, 0.8f},
    };
    for (const auto& [scale, maxLongest, native, result] : cases) {
        const ResolutionScalePreset preset{.ResolutionScale = scale, .MaxLongestSidePixels = maxLongest};
        // The last argument is the floor for the shortest side: 0.3 of 1080 would be 324, so the
        // scale rises to 480 / 1080. A longest side of 0 sets no limit, while 1600 cuts 2400 to
        // two thirds.
        EXPECT_FLOAT_EQ(ResolutionScaleApplier::ResolveEffectiveScale(preset, native, 480), result);
    }
}

TEST(GraphicsQuality, DrawsFewerPixelsWithEachStepDownOnAnyScreen) {
    Visit visit;
    const auto config = Assets::Load<AdaptivePerformanceConfig>("Configs/AdaptivePerformanceConfig");
    auto& screen = visit.Get<Screen>();
    // The last one is upright, so its width is the shortest side.
    for (const Vector2Int size : {Vector2Int{1280, 800}, {1920, 1080}, {3440, 1440}, {3840, 2160}, {1080, 2400}}) {
        screen.SetSize(size);
        for (int deviceClass = 0; deviceClass < 4; ++deviceClass) {
            ResolutionScaleApplier applier(*config, deviceClass, screen);
            std::vector<int> widths;
            for (const PresetSettings& preset : config->QualityPresets) {
                applier.ApplyForQualityLevel(preset.QualityLevel);
                widths.push_back(screen.RenderSize().X);
            }
            // Relies on the config listing its presets from the lowest level up. Equal widths
            // pass, since the limits can give two levels the same size.
            EXPECT_TRUE(std::ranges::is_sorted(widths)) << size.X << ": " << testing::PrintToString(widths);
        }
    }
}

/// What the game did by itself in so many seconds of play.
std::vector<int> StepsIn(Visit& visit, double seconds) {
    std::vector<int> steps;
    // Kept in a variable because the same delegate is needed to remove it. It refers to the local
    // list, so it has to be gone before the function returns.
    const Delegate<void(int)> listener = Bind([&](int level) { steps.push_back(level); });
    auto& quality = visit.Get<AdaptivePerformanceController>();
    quality.OnQualityChangeEvent.Add(listener);
    visit.Play(seconds);
    quality.OnQualityChangeEvent.Remove(listener);
    return steps;
}

TEST(AdaptivePerformance, StepsDownOnASlowMachineAndNeverBack) {
    Visit slow({.FramesPerSecond = 20});
    auto& quality = slow.Get<AdaptivePerformanceController>();
    EXPECT_EQ(quality.CurrentQualityLevel(), 2);
    // Frames of 50 ms lead from level 2 to the lowest, where there is nothing left to drop.
    EXPECT_EQ(StepsIn(slow, 30), (std::vector{1, 0}));
    EXPECT_EQ(slow.Get<Quality>().Level(), 0);
    EXPECT_LT(slow.Get<Screen>().RenderSize().X, slow.Get<Screen>().Size().X);

    slow.ComeBack();
    EXPECT_EQ(slow.Get<AdaptivePerformanceController>().CurrentQualityLevel(), 0);
    // The level was saved, so the second session starts at 0 and has no steps to repeat.
    EXPECT_TRUE(StepsIn(slow, 30).empty());
}

TEST(AdaptivePerformance, TriesAgainAfterAWeekWhatWasTooSlow) {
    {
        // The slow visit ends with this block, and the next one starts from the level 0 it left
        // behind.
        Visit busy({.FramesPerSecond = 20});
        EXPECT_EQ(StepsIn(busy, 30), (std::vector{1, 0}));
    }
    Visit fast;
    // The machine is fast now, but the levels found too slow stay closed until the week is over.
    EXPECT_TRUE(StepsIn(fast, 30).empty());
    fast.ComeBack(TimeSpan::FromDays(8));
    // With eight days gone it climbs one level at a time from 0 to the top.
    EXPECT_EQ(StepsIn(fast, 60), (std::vector{1, 2, 3}));
}

TEST(AdaptivePerformance, LeavesAFastMachineAndThePlayersChoiceAlone) {
    Visit fast;
    auto& quality = fast.Get<AdaptivePerformanceController>();
    EXPECT_EQ(StepsIn(fast, 60), std::vector{3});

    quality.SetAutoQuality(false);
    quality.SetQualityLevelSettings(1);
    // A level that doesn't exist is ignored, so the choice of 1 stands, also after the restart.
    quality.SetQualityLevelSettings(7);  // there is none
    EXPECT_TRUE(StepsIn(fast, 30).empty());
    fast.ComeBack();
    EXPECT_EQ(fast.Get<AdaptivePerformanceController>().CurrentQualityLevel(), 1);
    EXPECT_FALSE(fast.Get<AdaptivePerformanceController>().IsAutoQuality());
}

}  // namespace
}  // namespace game
