// Blows are what players do most, and a scene is full of things that take them.
#include "BenchFolder.h"
#include "engine/data/Files.h"
#include "game/loot/LootableColliderResolver.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableSaveService.h"
#include "game/raids/SceneLootables.h"
#include "support/TestGame.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// A game with a given number of pines and the real save service, which works in the scratch
// folder.
class Forest {
public:
    explicit Forest(int count) {
        // Must come before the game is made, so that its services find the right folder from the
        // start.
        Files::UseFolder(BenchFolder());
        _game.emplace([](Container& container) {
            container.Bind<ILootableSaveService>().To<LootableSaveService>().Single();
            container.Bind<ISceneLootables>().To<SceneLootables>().Single();
            container.Bind<LootableColliderResolver>().ToSelf().Single();
        });
        _game->UseContent();
        std::string pines;
        for (int i = 0; i < count; ++i)
            pines += R"({ "prefab": "@Props/Plants/Pine" })" + std::string(i + 1 < count ? "," : "");
        Trees = _game->Build(R"({ "children": [)" + pines + "] }")->GetAllBelow<LootableController>();
        // Ids count from 1, so that each pine has its own and none has 0.
        for (size_t i = 0; i < Trees.size(); ++i) Trees[i]->SetID(static_cast<uint32_t>(i) + 1);
        _game->Frame();
    }
    ~Forest() {
        // The game goes before its folder, or its services could still write there after the
        // deletion.
        _game.reset();
        Files::Delete(Files::DataFolder().parent_path());
    }
    TestGame* operator->() { return &*_game; }

    std::vector<Ref<LootableController>> Trees;

private:
    // Optional, so that the constructor can choose the folder before the game begins and the
    // destructor can end it before the folder is deleted.
    std::optional<TestGame> _game;
};

void InitializeThousandThings(benchmark::State& state) {
    Forest forest(1000);
    for (auto _ : state) {
        for (const Ref<LootableController>& tree : forest.Trees) {
            // Taken back each time, so that every round finds the trees as not yet initialized.
            tree->Model().IsInited = false;
            tree->InitializeFromQueue();
        }
    }
}
BENCHMARK(InitializeThousandThings)->Unit(benchmark::kMillisecond);

// The run with one thing gives the price of the bare game; the difference to the other, divided by
// 999, is what a thing costs per frame.
void FrameWithThousandThings(benchmark::State& state) {
    Forest forest(static_cast<int>(state.range()));
    for (auto _ : state) forest->Frame();
}
BENCHMARK(FrameWithThousandThings)->Arg(1)->Arg(1000)->Unit(benchmark::kMicrosecond);

void BlowAfterFiveHundredBrokenThings(benchmark::State& state) {
    Forest forest(1);
    auto& saves = forest->Get<ILootableSaveService>();
    // Ids 100 to 599 are 500 records, none of which meets the tree's own id 1.
    for (uint32_t id = 100; id < 600; ++id) saves.Save(id, 0);
    LootableController& tree = *forest.Trees.front();
    tree.InitializeFromQueue();
    for (auto _ : state) {
        // Filled up before each blow; otherwise the health would run down and later iterations
        // would no longer hit a standing tree.
        tree.Model().CurrentHealth = 50;
        tree.DamageReceive(10);
    }
}
BENCHMARK(BlowAfterFiveHundredBrokenThings)->Unit(benchmark::kMicrosecond);

void FrameWithUnitsInTheAir(benchmark::State& state) {
    Forest forest(1);
    const auto units = Instantiate(*Assets::Load<ParticleSystem>("Effects/ResourceUnit"));
    units->Emit(static_cast<int>(state.range()));
    // A million such frames make one second of play, so the units hardly move between the first
    // and the last.
    for (auto _ : state) forest->Frame(1e-6);  // they never land
}
BENCHMARK(FrameWithUnitsInTheAir)->Arg(1)->Arg(300)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
