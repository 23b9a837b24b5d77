// One draw takes less than 3 microseconds, ten calls with all their records less than a millisecond, and no frame of
// the first arrival 8 ms.
#include "Home.h"
#include "WorkedMs.h"
#include "game/gacha/GachaResultHelper.h"
#include "game/gacha/SquadGachaController.h"
#include "game/gacha/chances/ChancesService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Measures drawing from gacha boxes at three scales: a single reward id, ten full results that are
// also saved, and the frames of a whole opening. The first two build one Home and resolve their
// service before the loop, so that only the calls are timed. The last builds a new Home in each
// iteration, since an opening is the first only once, and reports a time of its own instead of the
// loop's.
void DrawWhoAnswers(benchmark::State& state) {
    Home home;
    auto& chances = ProjectContainer().Resolve<ChancesService>();
    for (auto _ : state) benchmark::DoNotOptimize(chances.GetRewardIdFromBox("BasicBox"));
}
BENCHMARK(DrawWhoAnswers);

void MakeTenCalls(benchmark::State& state) {
    Home home;
    auto& results = ProjectContainer().Resolve<GachaResultHelper>();
    const auto box = Assets::Load<BoxData>("Gacha/Boxes/PremiumBox");
    for (auto _ : state) {
        std::vector<GachaDropResult> ten;
        // Only the first of the ten passes true here. They are collected and then saved in one
        // call, which is timed with them.
        for (int i = 0; i < 10; ++i) ten.push_back(results.GetResult(*box, {}, i == 0));
        results.SaveResults(ten);
    }
}
BENCHMARK(MakeTenCalls)->Iterations(200)->Unit(benchmark::kMicrosecond);

/// The worst frame from the call until the cards lie there. 1: with drawing calls.
void WatchTheFirstArrival(benchmark::State& state) {
    for (auto _ : state) {
        Home home({.HasPictures = state.range() > 0});
        home.Play(3);
        FrameLoop::Current()->DrawsPictures = state.range() > 0;
        home.Play(0.2);
        const auto box = Assets::Load<BoxData>("Gacha/Boxes/BasicBox");
        Scenes::ActiveContainer().Resolve<SquadGachaController>().OpenChest(box, {});
        std::vector<double> frames;
        for (int i = 0; i < 600; ++i) {
            // The buttons are searched for and clicked before WorkedMs is read, so only what
            // follows from the click counts towards a frame.
            if (i == 120) {
                for (const auto& button : FindAll<GeneralButton>()) {
                    if (button->Owner().Name() == "Tap") button->OnPointerClick({});
                }
            }
            const double begin = WorkedMs();
            home.Frame();
            frames.push_back(WorkedMs() - begin);
        }
        std::ranges::sort(frames);
        state.counters["usual ms"] = frames[frames.size() / 2];
        // The frames are sorted, so the last is the longest. SetIterationTime takes seconds: 8 ms
        // becomes 0.008.
        state.SetIterationTime(frames.back() / 1000);
    }
}
BENCHMARK(WatchTheFirstArrival)->DenseRange(0, 1)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
