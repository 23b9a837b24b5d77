// What the heads-up display costs: a fight's 100 resource messages in one frame may take 0.2 ms, a frame in which
// nothing changes 0.02 ms, and so may 20 closed timer panels with running jobs.
#include "Home.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/timers/BaseTimer.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/weapons/RangeWeapon.h"
#include "game/loot/LootableEvents.h"
#include "game/publisher/StartupSyncedTimeProvider.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/WaveZonesController.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/ui/boosts/ToolMultiplierController.h"
#include "game/ui/hud/HudInstaller.h"
#include "game/ui/panels/ProgressionPanelView.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Only the publishing is timed. The messages go straight to the bus, so the store keeps the
// amounts it was given at the start.
void CountAFight(benchmark::State& state) {
    Home home;
    auto& store = ProjectContainer().Resolve<IResourcesService>();
    for (int id = 1; id <= 9; ++id) store.AddResource(id, 5);
    home.Play(1);
    auto& bus = ProjectContainer().Resolve<IMessagingService>();
    int count = 0;
    for (auto _ : state) {
        // The ids run from 1 to 9 and the values from 5 to 1003. As the count goes up with each
        // message, a resource hardly ever gets the same value twice running: id 1 first gets 6,
        // then 15, so no message can be passed over as unchanged.
        for (int i = 0; i < 100; ++i) bus.Publish(ResourceValueUpdatedMessage{1 + i % 9, 5 + ++count % 999});
        // An untimed frame after each hundred keeps work that waits for the next frame from piling
        // up over the iterations.
        state.PauseTiming();
        home.Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(CountAFight)->Unit(benchmark::kMicrosecond);

/// 0: at home without a display. 1: with it. 2: with 20 closed timer panels beside it.
void IdleFrame(benchmark::State& state) {
    Home home;
    // Switched off rather than left out, so that all three cases run the same scene.
    Find<HudInstaller>()->Owner().SetActive(state.range(0) > 0);
    // The page is built in each case, even if it stays empty, so case 2 differs from case 1 by its
    // panels and jobs alone.
    const auto page =
        engine::Build(R"({ "name": "Page", "rect": { "at": "Fill" }, "components": [{ "type": "Canvas" }] })");
    const auto clock = New<StartupSyncedTimeProvider>();
    std::vector<Ptr<BaseTimer>> jobs;
    for (int i = 0; i < (state.range(0) > 1 ? 20 : 0); ++i) {
        const auto panel =
            Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("UI/Panels/TimerPanel"), {.Parent = page});
        const DateTime now = clock->UtcNow();
        // The measured 3000 frames are 50 s of play, far less than the hour a job lasts.
        jobs.push_back(New<BaseTimer>(*clock, "job", now, now + TimeSpan::FromHours(1), now + TimeSpan::FromHours(1)));
        panel->Get<ProgressionPanelView>()->SetTimer(jobs.back());
        // Closed only after it has its timer, since a closed panel with a running job is what is
        // to be measured.
        panel->Get<ProgressionPanelView>()->CollapseImmediate();
    }
    // Two seconds of play let the opening work of display and panels pass before the clock runs.
    home.Play(2);
    for (auto _ : state) {
        // Nothing else here drives the jobs, so they are ticked by hand, as part of the measured
        // time.
        for (const auto& job : jobs) job->Tick(clock->UtcNow());
        home.Frame();
    }
}
BENCHMARK(IdleFrame)->DenseRange(0, 2)->Iterations(3000)->Unit(benchmark::kMicrosecond);

/// What each blow (0), and each shot in a defense raid (1), costs more since double damage is offered: 0.5 µs.
void OfferBoost(benchmark::State& state) {
    Home home;
    // Progress is written first and the game then reopened, so that its services start with this
    // task and tool level.
    ProjectContainer().Resolve<TaskSaveHandler>().SaveTask("TaskPool_Home", "task_tool_3", false);
    ProjectContainer().Resolve<IToolProgressService>().SetLevel(3);
    home.ComeBack();
    // Taken after ComeBack, as a reference from before would belong to the program that has ended.
    auto& bus = ProjectContainer().Resolve<IMessagingService>();
    if (state.range() == 1) {
        ProjectContainer().Resolve<RaidSessionController>().LoadRaid(
            ProjectContainer().Resolve<ITowerDefenseRaidInfoResolver>().TryResolve("td_b1_2"));
        while (Scenes::ActiveName() != "DefenseRaid") home.Frame();
        // Ten seconds in the raid before its first wave is asked for.
        home.Play(10);
        Scenes::ActiveContainer().Resolve<WaveZonesController>().OnWaveStartRequested();
    }
    // Without this check the loop would time a bus on which the controller doesn't listen, and the
    // figure would look splendid.
    if (!Find<ToolMultiplierController>()) return state.SkipWithError("Nobody offers anything");
    for (auto _ : state) {
        state.range() == 0 ? bus.Publish(LootableEvents::OnPlayerToolHit{})
                           : bus.Publish(RangeWeapon::OnPlayerRangeAttackEnter{});
    }
}
BENCHMARK(OfferBoost)->Arg(0)->Arg(1)->Unit(benchmark::kNanosecond);

}  // namespace
}  // namespace game
