// What the raid map costs in a frame while the thumb turns the planet: rules, markers and lines with their canvas may
// take 0.2 ms more than the same game with the map switched off. What it allocates is for the pointer, and for markers
// that come or go. Its picture may cost no more than that of the camp (DrawHome).
#include "Allocations.h"
#include "BestFrames.h"
#include "Home.h"
#include "NoDrawing.h"
#include "WorkedMs.h"
#include "engine/drawing/FrameStats.h"
#include "engine/screen/Screen.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "support/OpenMap.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

void WinHalf() {
    auto& save = ProjectContainer().Resolve<TowerDefenseRaidSaveHandler>();
    for (int i = 1; i <= 15; ++i) save.IncrementCompleted("td_b1_" + std::to_string(i));
    for (int i = 1; i <= 7; ++i) save.IncrementCompleted("td_b2_" + std::to_string(i));
}

/// 0: the game stands still, but the map is switched off. 1: the planet turns.
void TurnPlanet(benchmark::State& state) {
    Home home;
    WinHalf();
    OpenMap map([&](double seconds) { home.Play(seconds); });
    home.Play(3);
    RaidMapPlanetRotationController& planet = map.Planet();
    if (state.range() == 0) planet.Owner().Root()->SetActive(false);
    planet.BeginDrag();
    int frame = 0;
    const int64_t before = Allocations();
    for (auto _ : state) {
        if (state.range() == 1) planet.Drag({0, frame++ / 60 % 2 == 0 ? 8.f : -8.f});
        home.Frame();
    }
    state.counters["allocations"] =
        static_cast<double>(Allocations() - before) / static_cast<double>(state.iterations());
}
BENCHMARK(TurnPlanet)->DenseRange(0, 1)->Iterations(3000)->Unit(benchmark::kMicrosecond);

/// The longest frame from the press until she can steer: 10 ms at most. 0: at her very first look, 1: at later ones.
/// The second argument says whether there are pictures, apart from the driver's work.
void OpenRaidMap(benchmark::State& state) {
    const bool isLater = state.range(0) == 1, hasPictures = state.range(1) == 1;
    BestFrames best;
    for (auto _ : state) {
        Random::Repeat(1);
        Home home({.HasPictures = hasPictures});
        ProjectContainer().Resolve<RaidMapSaveHandler>().SetFirstVisitCompleted();
        if (isLater) {
            ProjectContainer().Resolve<RaidMapSaveHandler>().SetFutureButtonUnlocked();
            home.ComeBack();
        }
        const NoDrawing noDrawing;
        FrameLoop::Current()->DrawsPictures = hasPictures;
        home.Play(1);
        Scenes::ActiveContainer().Resolve<IRaidMapService>().OpenAsync().Forget();
        std::vector<double> frames;
        for (int frame = 0; frame < 40; ++frame) {
            const double begin = WorkedMs();
            home.Frame();
            frames.push_back(WorkedMs() - begin);
        }
        best.Add(frames);
        state.SetIterationTime(best.Longest() / 1000);
    }
    state.counters["longest_ms"] = best.Longest();
    if (best.Longest() > 10) state.SkipWithError(("TOO SLOW: " + std::to_string(best.Longest()) + " ms").c_str());
}
BENCHMARK(OpenRaidMap)->ArgsProduct({{0, 1}, {0, 1}})->Iterations(4)->UseManualTime()->Unit(benchmark::kMillisecond);

/// For each quality from the lowest up.
void DrawPlanet(benchmark::State& state) {
    Home home({.HasPictures = true, .WindowSize = {1280, 720}});
    ProjectContainer().Resolve<AdaptivePerformanceController>().SetQualityLevelSettings(
        static_cast<int>(state.range()));
    WinHalf();
    OpenMap map([&](double seconds) { home.Play(seconds); });
    home.Play(3);
    FrameLoop::Current()->DrawsPictures = true;
    for (int i = 0; i < 5; ++i) home.Frame();
    for (auto _ : state) home.Frame();
    state.counters["calls"] = static_cast<double>(FrameStats::Last().DrawCalls);
}
BENCHMARK(DrawPlanet)->DenseRange(0, 3)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace game
