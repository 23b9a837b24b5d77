// A loot raid: its ground, things, enemies and crew are built in 30 ms of work behind the curtain, a fight of six against
// the hero and her crew of five costs 1.5 ms a frame, and the trunk opens with 20 stacks in 2 ms.
#include "Home.h"
#include "engine/time/Stopwatch.h"
#include "game/base/stations/IToolProgressService.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/raids/loot/IRaidLootExtractionService.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/raids/loot/RaidSessionController.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

/// Flies to the Dry Wood. Gives the milliseconds of the longest frames behind the curtain.
double Fly(Home& home) {
    auto& messages = ProjectContainer().Resolve<IMessagingService>();
    bool isChanged = false, hasArrived = false;
    const auto watch = New<Object>();
    messages.Subscribe<SceneLoadedMessage>(Bind(watch.Get(), [&] { isChanged = true; }), SubscriptionType::Permanent);
    messages.Subscribe<OnFadeHidedMessage>(Bind(watch.Get(), [&] { hasArrived = true; }), SubscriptionType::Permanent);
    ProjectContainer().Resolve<RaidSessionController>().LoadRaid(Assets::Load<LootRaidInfo>("Raids/Loot/loot_1"));
    double building = 0;
    while (!hasArrived) {
        Stopwatch frame;
        frame.Start();
        const bool isBuilding = Scenes::ActiveName() == "LootRaid" && !isChanged;
        home.Frame();
        if (isBuilding) building += frame.Elapsed().TotalMilliseconds();
    }
    home.Hero = Find<PlayerCharacterController>();
    return building;
}

void BuildLootRaid(benchmark::State& state) {
    for (auto _ : state) {
        Home home({.HasCrew = true});
        const double building = Fly(home);
        state.SetIterationTime(building / 1000);
        if (building > 30) state.SkipWithError(("TOO SLOW: " + std::to_string(building) + " ms").c_str());
    }
}
BENCHMARK(BuildLootRaid)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

void FightInLootRaid(benchmark::State& state) {
    Home home({.HasCrew = true});
    Scenes::ActiveContainer().Resolve<IToolProgressService>().SetLevel(1);
    Fly(home);
    home.Hero->SetTo({-6, 0, 18});
    home.Play(1);
    for (auto _ : state) home.Frame();
}
BENCHMARK(FightInLootRaid)->Iterations(300)->Unit(benchmark::kMicrosecond);

void OpenTrunk(benchmark::State& state) {
    Home home;
    Fly(home);
    const Ptr<ResourceData> wood = ProjectContainer().Resolve<IResourceDataRepository>().Resources().front();
    for (auto _ : state) {
        Scenes::ActiveContainer()
            .Resolve<IRaidLootExtractionService>()
            .OpenAsync({.Resources = {{.Data = wood, .Capacity = 400}}})
            .Forget();
    }
}
BENCHMARK(OpenTrunk)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
