// What the squad panel costs with its 20 cards: 2.7 ms to open, 7 us to follow a changed card, and 1 us while it is
// closed.
#include "Home.h"
#include "game/entities/squad/SquadEvents.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

/// With all that the frame does after it: layout, and the interface's picture.
void OpenSquadPanel(benchmark::State& state) {
    Home home;
    auto& messages = Scenes::ActiveContainer().Resolve<IMessagingService>();
    for (auto _ : state) {
        messages.Publish(AskSquadPanelOpen{});
        home.Frame();
        state.PauseTiming();
        messages.Publish(AskSquadPanelClose{});
        for (int frame = 0; frame < 30; ++frame) home.Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenSquadPanel)->Iterations(100)->Unit(benchmark::kMicrosecond);

/// 0: while the panel is closed. 1: while it is open.
void ChangeCard(benchmark::State& state) {
    Home home;
    auto& squad = Scenes::ActiveContainer().Resolve<SquadService>();
    squad.AddCardToUnit("stellaria_1", 1);
    if (state.range(0) == 1) Scenes::ActiveContainer().Resolve<IMessagingService>().Publish(AskSquadPanelOpen{});
    for (int frame = 0; frame < 60; ++frame) home.Frame();
    for (auto _ : state) squad.OnUnitCardDataChanged("stellaria_1");
}
BENCHMARK(ChangeCard)->Arg(0)->Arg(1)->Iterations(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
