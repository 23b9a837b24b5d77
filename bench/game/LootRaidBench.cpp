// A loot raid: 2.5 s from the start button to the first step, in which its ground, things, enemies and crew cost 35 ms
// of work, most of it for the walkable ground. Six enemies against the hero and her crew of five cost less than 1.5 ms
// a frame, and the trunk opens with 20 stacks in 2 ms.
#include "Home.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/IRaidLootExtractionService.h"
#include "game/raids/loot/LootRaidInfo.h"

#include <benchmark/benchmark.h>
#include <ctime>

namespace game {
namespace {

/// Of this thread alone: other programs don't count.
double WorkedMs() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1000 + static_cast<double>(time.tv_nsec) / 1e6;
}

struct Flight {
    double Seconds = 0;     // as she sees them
    double BuildingMs = 0;  // of work in the new scene, before the curtain goes
};

/// To the Dry Wood.
Flight Fly(Home& home) {
    auto& messages = ProjectContainer().Resolve<IMessagingService>();
    bool isReady = false, hasArrived = false;
    const auto watch = New<Object>();
    messages.Subscribe<SceneLoadedMessage>(Bind(watch.Get(), [&] { isReady = true; }), SubscriptionType::Permanent);
    messages.Subscribe<OnFadeHidedMessage>(Bind(watch.Get(), [&] { hasArrived = true; }), SubscriptionType::Permanent);
    ProjectContainer().Resolve<RaidSessionController>().LoadRaid(Assets::Load<LootRaidInfo>("Raids/Loot/loot_1"));
    Flight flight;
    while (!hasArrived) {
        const bool isBuilding = Scenes::ActiveName() == "LootRaid" && !isReady;
        const double before = WorkedMs();
        home.Frame();
        const double worked = WorkedMs() - before;
        if (isBuilding) flight.BuildingMs += worked;
        flight.Seconds += std::max(1. / 60, worked / 1000);
    }
    home.Hero = Find<PlayerCharacterController>();
    return flight;
}

void FlyToLootRaid(benchmark::State& state) {
    Flight best{1000, 1000};
    for (auto _ : state) {
        Home home({.HasCrew = true});
        const Flight flight = Fly(home);
        best.Seconds = std::min(best.Seconds, flight.Seconds);
        best.BuildingMs = std::min(best.BuildingMs, flight.BuildingMs);
        state.SetIterationTime(flight.Seconds);
    }
    state.counters["building_ms"] = best.BuildingMs;
    const std::string figures = std::to_string(best.Seconds) + " s, " + std::to_string(best.BuildingMs) + " ms of work";
    if (best.Seconds > 2.5 || best.BuildingMs > 40) state.SkipWithError(("TOO SLOW: " + figures).c_str());
}
BENCHMARK(FlyToLootRaid)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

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
    auto& trunk = Scenes::ActiveContainer().Resolve<IRaidLootExtractionService>();
    for (auto _ : state) trunk.OpenAsync({.Resources = {{.Data = wood, .Capacity = 400}}}).Forget();
}
BENCHMARK(OpenTrunk)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
