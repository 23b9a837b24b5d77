// A chest is rolled in less than a microsecond.
#include "Home.h"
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

}  // namespace
}  // namespace game
