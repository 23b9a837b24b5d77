// Fitting the picture to the machine: a measured frame may cost 1 µs and allocates nothing, combining 100 props 1 ms.
#include "engine/device/Device.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quality.h"
#include "engine/screen/Screen.h"
#include "game/core/Ticks.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/rendering/combine/SimpleMeshCombine.h"
#include "support/TestGame.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Measures two independent jobs: how the adaptive performance controller handles a tick, and how
// 100 small meshes below one group are combined. For the first, ticks are published by hand
// without running a frame around them. For the second, the timer stops while the combined result
// is released, so that only the combining counts. Both prepare their objects before the loop.
void MeasureAFrame(benchmark::State& state) {
    TestGame game([](Container& container) {
        container.Bind<Quality>().ToSelf().Single();
        container.Bind<Screen>().ToSelf().Single();
    });
    game.UseContent();
    const auto quality = game.Build(R"({ "components": [
        { "type": "AdaptivePerformanceController", "Config": "@Configs/AdaptivePerformanceConfig" }] })");
    // Recording is on before the first tick, so all passes measure the controller in this mode.
    quality->Get<AdaptivePerformanceController>()->SetRecording(true);
    auto& messages = game.Get<IMessagingService>();
    for (auto _ : state) messages.Publish(TickData{1.f / 60, 1.f / 60});
}
BENCHMARK(MeasureAFrame)->Unit(benchmark::kNanosecond);

/// A ribbon of 200 triangles.
Ptr<Mesh> Prop() {
    MeshData data;
    for (uint32_t i = 0; i < 202; ++i) {
        data.Positions.push_back({static_cast<float>(i), static_cast<float>(i % 2), 0});
        // Triangle i uses the points i, i + 1 and i + 2, so 200 triangles need 202 points: the
        // last, i = 199, ends at index 201.
        if (i < 200) data.Indices.insert(data.Indices.end(), {i, i + 1, i + 2});
    }
    return Mesh::Make(std::move(data));
}

void CombineHundredProps(benchmark::State& state) {
    TestGame game;
    const auto group = game.Spawn<SimpleMeshCombine>("Group");
    const Ptr<Mesh> prop = Prop();
    const Ptr<Material> materials[] = {Material::Make(nullptr), Material::Make(nullptr)};
    for (size_t i = 0; i < 100; ++i) {
        const auto renderer = game.Spawn<MeshRenderer>("Prop");
        renderer->Owner().SetParent(Ref<SceneObject>(&group->Owner()), KeepWorld::No);
        renderer->SetMesh(prop);
        // The materials alternate, 50 props each, so the group holds two materials although all
        // props share one mesh.
        renderer->SetSharedMaterials({materials[i % 2]});
    }
    for (auto _ : state) {
        group->CombineMeshes();
        state.PauseTiming();
        group->Release();
        state.ResumeTiming();
    }
}
BENCHMARK(CombineHundredProps)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
