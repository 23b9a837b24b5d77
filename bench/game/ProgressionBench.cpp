// What every hit and every object of an opening scene asks about the player's progress.
#include "../GameContent.h"
#include "NoSaves.h"
#include "game/core/ICheatService.h"
#include "game/progression/CharacterLevelSettings.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/tasks/TaskSaveHandler.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Does nothing; it is here because PerksBonusProvider needs a cheat service to be made.
struct NoCheats final : Object, ICheatService {
    void Initialize() override {}
    void RegisterDebugObject(const Ref<Object>&, const std::string&) override {}
    void UnregisterDebugObject(const Ref<Object>&) override {}
};

/// 100,000 may take 2 ms with 60 perks at work.
void AskForPerks(benchmark::State& state) {
    const GameContent content;
    // Declared before the provider, which is given a reference to it, and so destroyed after it.
    const auto cheats = New<NoCheats>();
    const auto provider = New<PerksBonusProvider>(*cheats);
    const auto settings = Assets::Load<CharacterLevelSystemSettings>(CharacterLevelSystemSettings::ConfigKey);
    PerksBonusProvider::Perks perks;
    for (const CharacterLevel& level : settings->CharacterLevels()) {
        for (const auto& perk : level.Perks) {
            // Takes perks in the order of the levels and stops at 60. With fewer in the settings,
            // the run goes on with those there are.
            if (perks.size() < 60) perks.push_back(perk);
        }
    }
    provider->InitializePerkBonuses(perks);
    for (auto _ : state) {
        for (int damage = 0; damage < 100'000; ++damage) {
            // The damage differs from call to call, and the result is marked as used, so the
            // compiler can't drop the loop.
            benchmark::DoNotOptimize(provider->ModifyToolDamageByPerks(damage));
        }
    }
}
BENCHMARK(AskForPerks)->Unit(benchmark::kMillisecond);

/// 1,000 may take 0.05 ms at the end of the whole chain.
void AskForCompletedTasks(benchmark::State& state) {
    const auto saves = New<NoSaves>();
    const auto progress = New<TaskSaveHandler>(*saves);
    std::vector<std::string> ids;
    // Made before the clock runs, so that building strings isn't counted.
    for (int i = 0; i < 100; ++i) ids.push_back("task_of_the_chain_" + std::to_string(i));
    for (const std::string& id : ids) progress->SaveTask("Home", id, false);
    for (auto _ : state) {
        // Goes round the 100 ids ten times. Each of them was saved above, so the figure is for ids
        // that are known, not for misses.
        for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(progress->IsTaskCompleted(ids[i % ids.size()]));
    }
}
BENCHMARK(AskForCompletedTasks)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
