// The home scene's picture at 1280x720, for each quality from the lowest up. Without a graphics card the processor
// draws it: the quality that such a machine begins with may take 33 ms there when nothing else runs.
#include "Home.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/FrameStats.h"
#include "game/device/quality/AdaptivePerformanceController.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

void DrawHome(benchmark::State& state) {
    Home home({.HasPictures = true, .WindowSize = {1280, 720}});
    ProjectContainer().Resolve<AdaptivePerformanceController>().SetQualityLevelSettings(
        static_cast<int>(state.range()));
    for (int i = 0; i < 120; ++i) home.Frame();  // the opening view has given way
    FrameLoop::Current()->DrawsPictures = true;
    for (int i = 0; i < 5; ++i) home.Frame();
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) {
        Drawing::SaveScreenshot(std::filesystem::path(folder) / ("Quality" + std::to_string(state.range()) + ".png"));
    }
    for (auto _ : state) home.Frame();
    state.counters["calls"] = static_cast<double>(FrameStats::Last().DrawCalls);
}
BENCHMARK(DrawHome)->DenseRange(0, 3)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace game
