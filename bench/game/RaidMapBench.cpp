// What the raid map costs in a frame while the thumb turns the planet: rules, markers and lines with their canvas may
// take 0.2 ms more than the same game with the map switched off. Its picture may cost no more than that of the camp
// (DrawHome).
#include "Home.h"
#include "engine/drawing/FrameStats.h"
#include "engine/screen/Screen.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/raids/towerdefense/TowerDefenceRaidSaveHandler.h"
#include "support/OpenMap.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace game {
namespace {

void WinHalf() {
    auto& save = ProjectContainer().Resolve<TowerDefenceRaidSaveHandler>();
    for (int i = 1; i <= 15; ++i) save.IncrementCompleted("td_b1_" + std::to_string(i));
    for (int i = 1; i <= 7; ++i) save.IncrementCompleted("td_b2_" + std::to_string(i));
}

/// 0: the map is off. 1: the planet turns.
void TurnPlanet(benchmark::State& state) {
    Home home;
    WinHalf();
    OpenMap map([&](double seconds) { home.Play(seconds); });
    home.Play(3);
    if (state.range() == 0) map.Close();
    RaidMapPlanetRotationController& planet = map.Planet();
    planet.BeginDrag();
    int frame = 0;
    for (auto _ : state) {
        planet.Drag({0, frame++ / 60 % 2 == 0 ? 8.f : -8.f});
        home.Frame();
    }
}
BENCHMARK(TurnPlanet)->DenseRange(0, 1)->Iterations(3000)->Unit(benchmark::kMicrosecond);

/// The longest frame from the press until she can steer: 10 ms at most. 0: at her very first look, 1: at later ones.
void OpenRaidMap(benchmark::State& state) {
    for (auto _ : state) {
        Home home;
        ProjectContainer().Resolve<RaidMapSaveHandler>().SetFirstVisitCompleted();
        if (state.range() == 1) {
            ProjectContainer().Resolve<RaidMapSaveHandler>().SetFutureButtonUnlocked();
            home.ComeBack();
        }
        home.Play(1);
        Scenes::ActiveContainer().Resolve<IRaidMapService>().OpenAsync().Forget();
        double longest = 0;
        for (int frame = 0; frame < 40; ++frame) {
            const auto begin = std::chrono::steady_clock::now();
            home.Frame();
            const std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - begin;
            longest = std::max(longest, seconds.count());
        }
        state.SetIterationTime(longest);
    }
}
BENCHMARK(OpenRaidMap)->DenseRange(0, 1)->Iterations(4)->UseManualTime()->Unit(benchmark::kMillisecond);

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
