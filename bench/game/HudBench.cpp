// What the heads-up display costs: a fight's 100 resource messages in one frame may take 0.2 ms, a frame in which
// nothing changes 0.02 ms, and so may 20 closed timer panels with running jobs.
#include "game/core/StartupSyncedTimeProvider.h"
#include "game/economy/resources/IRecentResourcePickupRegistry.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/timers/BaseTimer.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/panels/ProgressionPanelView.h"
#include "game/ui/toolkit/FlightWorld.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

/// The display with nine kinds of materials.
struct Display {
    Display() {
        World.Game.Get<IRecentResourcePickupRegistry>().Initialize();
        World.Game.Build(R"({ "prefab": "@UI/Hud" })");
        for (int id = 1; id <= 9; ++id) World.Store.AddResource(id, 5);
        World.Game.Step(1);
    }
    FlightWorld World;
};

void CountAFight(benchmark::State& state) {
    Display display;
    auto& bus = display.World.Game.Get<IMessagingService>();
    int count = 0;
    for (auto _ : state) {
        for (int i = 0; i < 100; ++i) bus.Publish(ResourceValueUpdatedMessage{1 + i % 9, 5 + ++count % 999});
        state.PauseTiming();
        display.World.Game.Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(CountAFight)->Unit(benchmark::kMicrosecond);

/// 0: the same world without a display. 1: with it. 2: with 20 closed timer panels beside it.
void IdleFrame(benchmark::State& state) {
    FlightWorld world;
    if (state.range(0) > 0) world.Game.Build(R"({ "prefab": "@UI/Hud" })");
    const auto page =
        world.Game.Build(R"({ "name": "Page", "rect": { "at": "Fill" }, "components": [{ "type": "Canvas" }] })");
    const auto clock = New<StartupSyncedTimeProvider>();
    std::vector<Ptr<BaseTimer>> jobs;
    for (int i = 0; i < (state.range(0) > 1 ? 20 : 0); ++i) {
        const auto panel = Instantiate(*Assets::Load<SceneObject>("UI/Panels/TimerPanel"), {.Parent = page});
        const DateTime now = clock->UtcNow();
        jobs.push_back(New<BaseTimer>(*clock, "job", now, now + TimeSpan::FromHours(1), now + TimeSpan::FromHours(1)));
        panel->Get<ProgressionPanelView>()->SetTimer(jobs.back());
        panel->Get<ProgressionPanelView>()->CollapseImmediate();
    }
    world.Game.Step(2);
    for (auto _ : state) {
        for (const auto& job : jobs) job->Tick(clock->UtcNow());
        world.Game.Frame();
    }
}
BENCHMARK(IdleFrame)->DenseRange(0, 2)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
