// Fifty flights from home to a raid and back. The last ones cost no more work than the first, and what is in use after
// the third stays so: a few kilobytes for each flight at most.
#include "Home.h"
#include "WorkedMs.h"
#include "game/raids/RaidMainInfo.h"
#include "game/raids/RaidSessionController.h"

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <numeric>

namespace game {
namespace {

constexpr int Trips = 50;

double MegabytesInUse() { return static_cast<double>(mallinfo2().uordblks) / 1e6; }

void FlyToAndFro(Home& home, std::string_view raid) {
    auto& raids = ProjectContainer().Resolve<RaidSessionController>();
    raids.LoadRaid(Assets::Load<RaidMainInfo>("Raids/" + std::string(raid)));
    home.Arrive();
    home.Play(3);
    raids.UnloadCurrentRaid();
    home.Arrive();
    home.Play(3);
}

void FlyFiftyTimes(benchmark::State& state) {
    for (auto _ : state) {
        Home home({.HasCrew = true});
        std::vector<double> work;
        double early = 0;
        for (int trip = 0; trip < Trips; ++trip) {
            const double before = WorkedMs();
            FlyToAndFro(home, trip % 2 == 0 ? "Loot/loot_1" : "Defense/td_b1_1");
            work.push_back(WorkedMs() - before);
            if (trip == 3) early = MegabytesInUse();
        }
        const double kept = MegabytesInUse() - early;
        // Other programs only ever slow one down, so that the best of ten counts.
        const double first = *std::min_element(work.begin(), work.begin() + 10);
        const double last = *std::min_element(work.end() - 10, work.end());
        state.counters["first_ms"] = first;
        state.counters["last_ms"] = last;
        state.counters["kept_mb"] = kept;
        state.SetIterationTime(std::accumulate(work.begin(), work.end(), 0.) / Trips / 1000);
        if (last > first * 1.1) state.SkipWithError("GROWS SLOWER");
        if (kept > 1) state.SkipWithError("KEEPS MEMORY");
    }
}
BENCHMARK(FlyFiftyTimes)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
