// What the hints of stations add to a frame: 30 places that the camera looks for may take 0.02 ms, a strip of 8 turning
// gears 0.05 ms.
#include "engine/interface/Canvas.h"
#include "game/guidance/TestTurretStand.h"
#include "game/guidance/worldhints/WorldTimerHints.h"
#include "game/ui/toolkit/FlightWorld.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

/// 0: the strips without any places. 1: with 30 of them. 2: 8 of them work.
void IdleHints(benchmark::State& state) {
    FlightWorld world({1920, 1080}, [](Container& container) { container.Bind<WorldTimerHints>().ToSelf().Single(); });
    world.Game.Build(
        R"({ "rect": { "at": "Fill" }, "components": [{ "type": "Canvas" }, { "type": "InGameUIController" }],
                          "children": [{ "prefab": "@UI/Hints/Buildings" }, { "prefab": "@UI/Hints/Strip" }] })");
    if (state.range(0) > 0) {
        world.Game.Build(R"({ "position": [0, 10, -10], "rotation": [45, 0, 0],
                              "components": [{ "type": "TimerHintZoneCameraDetector", "Layers": ["HintZone"] }] })");
    }
    for (int i = 0; i < (state.range(0) > 0 ? 30 : 0); ++i) {
        const Ref<SceneObject> stand = world.Game.Build(R"({
            "components": [{ "type": "TestTurretStand", "Icon": "@UI/Toolkit/Dot" }],
            "children": [{ "layer": "HintZone", "components": [
                { "type": "BoxCollider", "IsTrigger": true, "Size": [12, 2, 12] }, { "type": "WorldTimerHintZone" }] }] })");
        stand->Transform().SetPosition({static_cast<float>(i % 6 - 3) * 8, 0, static_cast<float>(i / 6) * 8});
        world.Game.Frame();
        if (state.range(0) > 1 && i < 8) stand->Get<TestTurretStand>()->Improve(TimeSpan::FromHours(1));
    }
    world.Game.Step(2);
    const std::vector<Ref<Canvas>> canvases = FindAll<Canvas>();
    for (auto _ : state) {
        world.Game.Frame();
        for (const Ref<Canvas>& canvas : canvases) canvas->Picture();  // drawn anew after a change
    }
}
BENCHMARK(IdleHints)->DenseRange(0, 2)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
