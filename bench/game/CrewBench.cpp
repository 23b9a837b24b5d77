// What five units of the crew cost a frame at home: 0.1 ms while they run with the hero, 0.2 ms while they choose among
// the trees and cut them. Each is compared with the same frames without a crew.
#include "Home.h"
#include "game/entities/tools/IToolProgressService.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

/// 0: alone. 1: with five people.
void RunRoundTheYard(benchmark::State& state) {
    Home home({.HasCrew = state.range(0) == 1});
    int frame = 0;
    const auto run = [&] {
        const float angle = static_cast<float>(frame++) / 2;
        const Vector3 way = RotateAboutUp(Vector3::Forward, angle);
        home.Hero->CharacterInput({way.X, way.Z, 0}, 1);
        home.Frame();
    };
    for (int i = 0; i < 300; ++i) run();
    for (auto _ : state) run();
}
BENCHMARK(RunRoundTheYard)->Arg(0)->Arg(1)->Iterations(2000)->Unit(benchmark::kMicrosecond);

void CutTrees(benchmark::State& state) {
    Home home({.HasCrew = state.range(0) == 1});
    Scenes::ActiveContainer().Resolve<IToolProgressService>().SetLevel(1);
    home.Hero->SetTo({-19.4f, 0, 7.4f});
    for (int i = 0; i < 120; ++i) home.Frame();
    for (auto _ : state) home.Frame();
}
BENCHMARK(CutTrees)->Arg(0)->Arg(1)->Iterations(600)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
