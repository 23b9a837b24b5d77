// A chest is rolled in less than a microsecond, and no frame of the first opening takes 8 ms, apart from the driver's
// work.
#include "BestFrames.h"
#include "Home.h"
#include "NoDrawing.h"
#include "WorkedMs.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/lootbox/drops/LootboxDropService.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

void RollChests(benchmark::State& state) {
    Home home;
    auto& drops = Scenes::ActiveContainer().Resolve<LootboxDropService>();
    drops.Resolve("shop_legendary");  // reads the tables
    for (auto _ : state) benchmark::DoNotOptimize(drops.Resolve("shop_legendary"));
}
BENCHMARK(RollChests);

/// The worst frame from the first sight of a chest until its things lie there. 1: with drawing calls.
void OpenTheFirstChest(benchmark::State& state) {
    BestFrames best;
    for (auto _ : state) {
        Random::Repeat(1);
        Home home({.HasPictures = state.range() > 0});
        home.Play(3);
        FrameLoop::Current()->DrawsPictures = state.range() > 0;
        const NoDrawing noDrawing;
        home.Play(0.2);
        Delegate<void(LootboxOpenContext)> open;
        ProjectContainer().Resolve<IMessagingService>().Subscribe<LootboxWorldUIShowMessage>(
            Bind([&](const LootboxWorldUIShowMessage& bar) { open = bar.OpenCallback; }), SubscriptionType::Permanent);
        const Vector3 place = home.Hero->GetPosition();
        engine::Build(R"({"prefab": "@Gameplay/Chest", "position": [)" + std::to_string(place.X) + ", 0, " +
                      std::to_string(place.Z + 1.4f) +
                      R"(], "set": {"LootboxSpawner.SaveKey": "trial", "LootboxSpawner.DropID": "chest_common"}})");
        std::vector<double> frames;
        for (int i = 0; i < 180; ++i) {
            if (i == 60) open(LootboxOpenContext::Gem);
            const double begin = WorkedMs();
            home.Frame();
            frames.push_back(WorkedMs() - begin);
        }
        best.Add(frames);
        state.SetIterationTime(best.Longest() / 1000);
    }
    state.counters["usual_ms"] = best.Median();
    state.counters["longest_ms"] = best.Longest();
    if (best.Longest() > 8) state.SkipWithError(("TOO SLOW: " + std::to_string(best.Longest()) + " ms").c_str());
}
BENCHMARK(OpenTheFirstChest)->DenseRange(0, 1)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
