// What the shop costs: all families of products may start in 2 ms, a frame while the room is made for the first time 8
// ms, and each later opening 5 ms with all that the frame does after it.
#include "Home.h"
#include "game/shop/purchases/IAPRewardMap.h"
#include "game/ui/states/UISMController.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

double Milliseconds(const std::function<void()>& work) {
    const auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}

void StartFamilies(benchmark::State& state) {
    Home home;
    for (auto _ : state) ProjectContainer().Resolve<IAPRewardMap>().Initialize();
}
BENCHMARK(StartFamilies)->Unit(benchmark::kMicrosecond);

void MakeTheShop(benchmark::State& state) {
    for (auto _ : state) {
        Home home;
        home.Play(1);
        Find<UISMController>()->OpenShop();
        double worst = 0;
        for (int i = 0; i < 60; ++i) worst = std::max(worst, Milliseconds([&] { home.Frame(); }));
        state.SetIterationTime(worst / 1000);
    }
}
BENCHMARK(MakeTheShop)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

void OpenTheShopAgain(benchmark::State& state) {
    Home home;
    auto& screens = *Find<UISMController>();
    screens.OpenShop();
    home.Play(2);
    for (auto _ : state) {
        state.PauseTiming();
        screens.CloseShop();
        home.Play(1);
        state.ResumeTiming();
        screens.OpenShop();
        home.Frame();
    }
}
BENCHMARK(OpenTheShopAgain)->Iterations(50)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
