#include "engine/animation/Tweens.h"
#include "engine/time/ClockControl.h"

#include <benchmark/benchmark.h>

namespace engine {

/// A frame's worth of steps for so many tweens that move objects. 2,000 have to fit into 0.3 ms.
static void RunTweens(benchmark::State& state) {
    std::vector<Ptr<SceneObject>> objects;
    for (int i = 0; i < state.range(0); ++i) {
        objects.push_back(New<SceneObject>("Mover"));
        Tween::LocalMove(objects.back()->Transform(), {1, 2, 3}, 0.3f).SetLoops(-1, LoopType::Yoyo);
    }
    for ([[maybe_unused]] const auto frame : state) {
        detail::ClockControl::BeginFrame(1.0 / 60);
        Tweens::Advance(TweenPhase::Normal);
    }
    Tweens::Reset();
}
BENCHMARK(RunTweens)->Arg(2000)->Unit(benchmark::kMicrosecond);

/// What views do all the time: a new tween in the place of the last one.
static void ReplaceTween(benchmark::State& state) {
    const auto object = New<SceneObject>("Icon");
    Tween scale;
    for ([[maybe_unused]] const auto turn : state) {
        scale.Kill();
        scale = Tween::Scale(object->Transform(), 1.2f, 0.3f).SetEase(Ease::OutBack);
        Tweens::Advance(TweenPhase::Normal);
    }
    Tweens::Reset();
}
BENCHMARK(ReplaceTween);

}  // namespace engine
