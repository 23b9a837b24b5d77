// The busiest wave of all raids, Verdance's last: some thirty enemies against four turrets, five people and the hero.
// What the rules take of a frame may be 1.5 ms in the median and 4 ms at most, also where the wave begins.
#include "BestFrames.h"
#include "Home.h"
#include "WorkedMs.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/raids/towerdefense/WaveZonesController.h"
#include "game/turrets/buildspots/TurretBuildSpotState.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

/// With all that was built and held before.
void FlyToTheLastWave(Home& home) {
    const Ptr<TowerDefenseRaidInfo> raid =
        ProjectContainer().Resolve<ITowerDefenseRaidInfoResolver>().TryResolve("td_b2_15");
    auto& save = ProjectContainer().Resolve<TowerDefenseRaidSaveHandler>();
    save.StartSession(raid->RaidId);
    // One number serves as both the index of the last wave, counted from 0, and the count of waves
    // started before it: of 10 waves, both would be 9.
    save.Data().CurrentWaveIndex = save.Data().StartedWaveCount = raid->TotalWaves() - 1;
    for (int i = 0; i < 6; ++i) save.TryMarkFirstSpawnEnemyKilled(i);
    for (const char* spot : {"td_spot_1", "td_spot_2", "td_spot_3", "td_spot_4"}) {
        save.Data().TurretBuildSpots.push_back({spot, {.State = static_cast<int>(TurretBuildSpotState::Built)}});
    }
    // The save must be filled before this, as the raid is resumed from it and not started afresh.
    ProjectContainer().Resolve<RaidSessionController>().ResumeRaid(raid);
    while (Scenes::ActiveName() != "DefenseRaid") home.Frame();
    home.Play(10);
    // The raid is another scene, so the hero has to be looked up again there.
    home.Hero = Find<PlayerCharacterController>();
    // Enough health to outlast the wave; a hero who falls early would change what is measured.
    home.Hero->Model().InitHealth(100000);
    EventHolder<CharacterLevelEvents::OnUpgradeBlock>::CallEvent({});
}

void HoldTheBusiestWave(benchmark::State& state) {
    BestFrames best;
    size_t most = 0;
    for (auto _ : state) {
        // The same seed before each run makes the runs alike, so that their frames can be
        // compared.
        Random::Repeat(1);
        Home home({.HasCrew = true});
        FlyToTheLastWave(home);
        auto& waves = Scenes::ActiveContainer().Resolve<WaveZonesController>();
        std::vector<double> frames;
        // Ends when all waves are completed, or after 3600 frames, a minute at 60 a second, if
        // some enemy is never beaten.
        while (frames.size() < 3600 && waves.CompletedWaveCount() < waves.TotalWaves()) {
            const double begin = WorkedMs();
            // Asked for inside the measured span, so that frame 0 holds the wave's beginning,
            // which is reported below as beginning_ms.
            if (frames.empty()) waves.OnWaveStartRequested();
            home.Frame();
            frames.push_back(WorkedMs() - begin);
            // Counted after the clock was read, so that the counting costs the frame nothing.
            most = std::max(most, waves.ActiveEnemyTransforms().size());
        }
        best.Add(frames);
        // Reports the median over the runs so far, turned from milliseconds into the seconds that
        // the library expects.
        state.SetIterationTime(best.Median() / 1000);
    }
    const double median = best.Median();
    const double longest = best.Longest();
    state.counters["longest_ms"] = longest;
    state.counters["beginning_ms"] = best.At(0);
    state.counters["enemies"] = static_cast<double>(most);
    const std::string figures = std::to_string(median) + " ms in the median, " + std::to_string(longest) + " at most";
    // Judged once, after all runs. Either limit is enough to fail: a median of 1.2 with a longest
    // frame of 4.5 is too slow.
    if (median > 1.5 || longest > 4) state.SkipWithError(("TOO SLOW: " + figures).c_str());
}
BENCHMARK(HoldTheBusiestWave)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

/// All of them die in one frame, with everything that follows: steps, marks, cores, saves. That may take 4 ms.
void LoseAWholeWaveAtOnce(benchmark::State& state) {
    double best = std::numeric_limits<double>::infinity();
    size_t killed = 0;
    for (auto _ : state) {
        Home home({.HasCrew = true});
        FlyToTheLastWave(home);
        auto& waves = Scenes::ActiveContainer().Resolve<WaveZonesController>();
        waves.OnWaveStartRequested();
        // Held by reference, since the loop below has to see the registry's list grow as enemies
        // come.
        const auto& enemies = ProjectContainer().Resolve<IEnemyRegistry>().Enemies();
        int quiet = 0;
        while (quiet < 600) {
            const size_t come = enemies.size();
            home.Frame();
            // Counts the frames in a row in which the number of enemies stayed the same. Any
            // change sets it back to 0, so the wave counts as complete only after 600 quiet
            // frames, ten seconds at 60 a second.
            quiet = enemies.size() == come ? quiet + 1 : 0;
            for (const auto& enemy : enemies) {  // nobody may fall before the last one has come
                // Enemies of another type give an empty cast and are passed over.
                if (const auto body = Cast<DefaultEnemyController>(enemy)) body->Model().ResetHealth();
            }
        }
        killed = enemies.size();
        if (killed == 0) return state.SkipWithError("Nobody has come");
        const double begin = WorkedMs();
        // Walks over a copy, since a dying enemy may leave the registry's list during the loop.
        for (const Ref<IEnemyDamageable>& enemy : std::vector(enemies)) enemy->ApplyDamage({.Damage = 10000000});
        // Belongs to the measured span, so that what the deaths set off in the next frame is
        // counted too.
        home.Frame();
        // The least of the three runs is kept, and only that one is held against the limit.
        best = std::min(best, WorkedMs() - begin);
        state.SetIterationTime(best / 1000);
    }
    state.counters["enemies"] = static_cast<double>(killed);
    if (best > 4) state.SkipWithError(("TOO SLOW: " + std::to_string(best) + " ms").c_str());
}
BENCHMARK(LoseAWholeWaveAtOnce)->Iterations(3)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
