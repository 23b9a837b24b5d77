// No frame may take more than 8 ms while the journal opens for the first time, all calls for its pictures included:
// with GALLIUM_NOOP=true the driver draws none of them.
#include "Home.h"
#include "WorkedMs.h"
#include "game/story/journal/IPlotJournalService.h"
#include "game/ui/UIEvents.h"
#include "game/ui/journal/JournalUI.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

/// Her longest frame until the first chapter has unfolded. "first" is that of the first time.
void OpenJournal(benchmark::State& state) {
    Home home({.HasPictures = true});
    home.Play(3);
    FrameLoop::Current()->DrawsPictures = true;
    home.Play(0.2);
    double first = 0;
    for (auto _ : state) {
        // As after any other window: the memory for what is seen of the world behind them is there.
        EventHolder<UIEvents::FullscreenStateEnter>::CallEvent({});
        EventHolder<UIEvents::FullscreenStateExit>::CallEvent({});
        double longest = 0;
        for (int frame = 0; frame < 60; ++frame) {
            const double before = WorkedMs();
            if (frame == 0) ProjectContainer().Resolve<IPlotJournalService>().ShowUI();
            home.Frame();
            longest = std::max(longest, WorkedMs() - before);
        }
        if (first == 0) first = longest;
        state.SetIterationTime(longest / 1000);
        Find<JournalUI>()->Hide();
        home.Play(0.7);
    }
    state.counters["first"] = first;
}
BENCHMARK(OpenJournal)->Iterations(5)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
