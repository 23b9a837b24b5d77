// A chest is rolled in less than a microsecond, and no frame of the first opening takes 8 ms. Without a graphics card
// the processor draws: there each frame takes most of that already, and the first blurred picture behind a window more.
#include "Home.h"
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
    for (auto _ : state) {
        Home home({.HasPictures = state.range() > 0});
        home.Play(3);
        FrameLoop::Current()->DrawsPictures = state.range() > 0;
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
        std::ranges::sort(frames);
        state.counters["usual ms"] = frames[frames.size() / 2];
        state.SetIterationTime(frames.back() / 1000);
    }
}
BENCHMARK(OpenTheFirstChest)->DenseRange(0, 1)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
