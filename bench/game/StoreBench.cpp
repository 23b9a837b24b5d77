// What is collected comes one by one, and each is saved: that may cost 2 µs.
#include "game/economy/resources/IResourcesService.h"
#include "support/EconomyGame.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

void CollectOneByOne(benchmark::State& state) {
    EconomyGame game;
    auto& store = game.Get<IResourcesService>();
    for (int id = 1; id <= 40; ++id) store.AddResourceSilent(id, 5);
    for (auto _ : state) store.AddResource(1, 1);
}
BENCHMARK(CollectOneByOne)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
