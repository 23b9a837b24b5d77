// A player who collects for months: 2,000 things. One change and the best for all places may cost 0.5 ms each, merging
// everything 10 ms.
#include "Home.h"
#include "game/inventory/IInventoryMergeService.h"
#include "game/inventory/IInventoryService.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Times the inventory with 2,000 common things added: adding and removing one, equipping one after
// another, asking whether auto-equip is available, and merging everything. Each benchmark builds
// its own wardrobe before its loop. Adding is paired with removing, and merging is followed by a
// refill, so that the number of things stays the same from pass to pass.
constexpr int Things = 2000;
constexpr InventoryRarity Plain{InventoryRarityType::Common};

// Home is built first, then the two references are resolved, and only then the constructor's body
// runs, although they are declared below it. The body relies on this order.
struct FullWardrobe : Home {
    FullWardrobe() {
        Inventory.UnlockFeature(true);
        Inventory.UnlockCategory(InventoryCategory::Attachments);
        Inventory.AddRandomItems(Things, Plain);
    }
    IInventoryService& Inventory = Scenes::ActiveContainer().Resolve<IInventoryService>();
    IInventoryMergeService& Merges = Scenes::ActiveContainer().Resolve<IInventoryMergeService>();
};

void AddAndRemove(benchmark::State& state) {
    FullWardrobe home;
    for (auto _ : state) home.Inventory.RemoveItem(home.Inventory.AddRandomItem(Plain));
}
BENCHMARK(AddAndRemove)->Unit(benchmark::kMicrosecond);

void PutOn(benchmark::State& state) {
    FullWardrobe home;
    const InventoryItems all = home.Inventory.GetAllItems();
    size_t next = 0;
    // The list is taken once, and the index starts again from the front after its end.
    for (auto _ : state) home.Inventory.EquipItem(all[next++ % all.size()]);
}
BENCHMARK(PutOn)->Unit(benchmark::kMicrosecond);

void FindTheBest(benchmark::State& state) {
    FullWardrobe home;
    for (auto _ : state) benchmark::DoNotOptimize(home.Inventory.IsAutoEquipAvailable());
}
BENCHMARK(FindTheBest)->Unit(benchmark::kMicrosecond);

void MergeEverything(benchmark::State& state) {
    FullWardrobe home;
    for (auto _ : state) {
        home.Merges.AutoMergeItems();
        state.PauseTiming();
        // If 700 things remain, 1,300 are added, with the timer stopped. What merging has made
        // stays, so later passes start from another mix.
        const int gone = Things - static_cast<int>(home.Inventory.GetAllItems().size());
        home.Inventory.AddRandomItems(gone, Plain);
        state.ResumeTiming();
    }
}
BENCHMARK(MergeEverything)->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
}  // namespace game
