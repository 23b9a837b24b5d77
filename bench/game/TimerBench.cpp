// 5,000 running timers may cost 0.1 ms in the frames in which they tick.
#include "NoSaves.h"
#include "game/economy/timers/TimerService.h"
#include "game/publisher/StartupSyncedTimeProvider.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

struct Label : Object {
    void Show(TimeSpan left) { Left = left; }
    TimeSpan Left;
};

/// Each iteration is a frame with a tick; a label follows every n-th timer.
void TickTimers(benchmark::State& state) {
    const auto saves = New<NoSaves>();
    const auto clock = New<StartupSyncedTimeProvider>();
    const auto service = New<TimerService>();
    service->Construct(*saves, *clock);
    service->SetTickInterval(0);
    std::vector<Ptr<Label>> labels;
    for (int i = 0; i < 5000; ++i) {
        const auto timer = service->StartTimer("craft_" + std::to_string(i), TimeSpan::FromHours(1), false, false);
        if (i % state.range(0) != 0) continue;
        labels.push_back(New<Label>());
        timer->OnTick.Add(Bind<&Label::Show>(labels.back().Get()));
    }
    for (auto _ : state) service->OnUpdate();
    service->OnDestroy();
}
BENCHMARK(TickTimers)->Arg(1)->Arg(100)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
