// Progress is saved at every hit and every collected unit, and must survive whatever happens.
#include "BenchFolder.h"
#include "engine/data/Files.h"
#include "engine/tasks/Worker.h"
#include "game/save/ISaveService.h"
#include "game/save/ISaveStorage.h"
#include "game/save/SaveTrial.h"
#include "support/TestGame.h"

#include <benchmark/benchmark.h>
#include <thread>

namespace game {
namespace {

// Measures what saving costs: one record of a thousand entries per call, and the longest frame
// while forty records are flushed in the background. Both play a game whose folder is deleted
// afterwards. A third benchmark kills the game again and again through SaveTrial, which gets this
// same executable as its command, with a filter for PlayForTheTrial; that benchmark's body is
// where such a run enters the trial.
struct Lootable {
    uint32_t Id = 0;
    int Health = 0;
    REFLECT(Lootable, Id, Health)
};
struct Repair {
    std::string Id;
    int Progress = 0;
    REFLECT(Repair, Id, Progress)
};
template <class Entry>
struct Record : RootSaveData {
    std::vector<Entry> Entries;
    REFLECT_DERIVED(Record, RootSaveData, Entries)
};

template <class Entry>
Record<Entry> MakeRecord() {
    Record<Entry> record;
    for (int i = 0; i < 1000; ++i) {
        if constexpr (std::is_same_v<Entry, Lootable>) {
            // The ids lie 7919 apart, up to 999 * 7919 = 7,911,081, so they stay distinct and
            // don't overflow.
            record.Entries.push_back({static_cast<uint32_t>(i) * 7919, i % 100});
        } else {
            record.Entries.push_back({"greenhouse/repairable_" + std::to_string(i), i % 100});
        }
    }
    return record;
}

/// The game in a folder of its own.
class Play {
public:
    Play() { Files::UseFolder(BenchFolder()); }
    ~Play() {
        // The game goes before its folder, so that nothing it still does while it is destroyed can
        // meet a folder already deleted.
        _game.reset();
        Files::Delete(Files::DataFolder().parent_path());
    }
    TestGame* operator->() { return &*_game; }

private:
    std::optional<TestGame> _game{std::in_place};
};

template <class Entry>
void SaveThousandEntries(benchmark::State& state) {
    Play game;
    auto& saves = game->Get<ISaveService>();
    auto record = MakeRecord<Entry>();
    for (auto _ : state) saves.Save("Record", record);
}
BENCHMARK(SaveThousandEntries<Lootable>)->Unit(benchmark::kMicrosecond);
BENCHMARK(SaveThousandEntries<Repair>)->Unit(benchmark::kMicrosecond);

/// The longest frame while forty records are written in the background.
void FramesDuringAFlush(benchmark::State& state) {
    Play game;
    auto& saves = game->Get<ISaveService>();
    saves.Initialize();
    auto record = MakeRecord<Repair>();
    double longest = 0;
    for (auto _ : state) {
        for (int i = 0; i < 40; ++i) saves.Save("Record" + std::to_string(i), record);
        // If no flush is running after this long frame, the loop below is skipped and adds nothing
        // to the longest.
        game->Frame(10);
        while (game->Get<ISaveStorage>().IsFlushing()) {
            const auto begin = std::chrono::steady_clock::now();
            game->Frame(0.001);
            longest =
                std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
            // Comes after the measurement, so that the pause isn't counted as part of a frame.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    state.counters["longest_ms"] = longest * 1000;
}
BENCHMARK(FramesDuringAFlush)->Unit(benchmark::kMillisecond)->Iterations(10);

void SurviveKills(benchmark::State& state) {
    SaveTrial trial({"/proc/self/exe", "--benchmark_filter=PlayForTheTrial"});
    for (auto _ : state) {
        try {
            trial.KillOnce();
        } catch (const std::exception& lost) {
            std::fprintf(stderr, "SurviveKills: %s\n", lost.what());
            // Ends the whole process with a failure, so no later benchmark runs once a trial has
            // thrown.
            std::exit(1);
        }
    }
    state.counters["flushes"] = trial.FlushesSoFar();
}
BENCHMARK(SurviveKills)->Unit(benchmark::kMillisecond)->Iterations(500);

void PlayForTheTrial(benchmark::State& state) {
    // When this returns, the empty loop still uses up the one iteration, without which the library
    // reports an error.
    SaveTrial::PlayIfAsked();
    for (auto _ : state) {
    }
}
BENCHMARK(PlayForTheTrial)->Iterations(1);

}  // namespace
}  // namespace game
