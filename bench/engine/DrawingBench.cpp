/*
 * Measures the processor's part of a picture: turning the figures, testing visibility, collecting
 * what is in view and building batches from it. The scene is made once before the loop, with every
 * drawn object below one root. Each round goes through the same list and batches twice, first for
 * the shadows and then for the picture itself.
 */
#include "engine/drawing/BatchList.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Visibility.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

/// What the processor does for a picture before the driver gets it: 60 figures of 15 moving parts among 600 props, all
/// in view. It may take 3 ms.
void BM_PictureOfABusyScene(benchmark::State& state) {
    const auto shader =
        Shader::FromText("Paint", "#pragma value Color _Color = 1 1 1 1 each\n#pragma value Float _Blend = 0 each\n");
    const std::array materials{Material::Make(shader), Material::Make(shader), Material::Make(shader)};
    std::vector<Ptr<Mesh>> meshes;
    // The meshes have the same shape but are 40 separate objects, as different models would be.
    for (int i = 0; i < 40; ++i) meshes.push_back(Mesh::Make(BuildSolids({{.Bevel = 0.1f}})));
    const Ref<SceneObject> root = CreateObject("Scene");
    const auto add = [&](const Ref<SceneObject>& parent, int kind, Vector3 place) {
        const Ref<SceneObject> object = CreateObject("Part");
        object->SetParent(parent, KeepWorld::No);
        object->Transform().SetLocalPosition(place);
        const auto renderer = object->Add<MeshRenderer>();
        // The kind picks the mesh modulo 40 and the material modulo 3. That gives 120 different
        // pairs, so among the 600 props each pair occurs five times.
        renderer->SetMesh(meshes[static_cast<size_t>(kind) % meshes.size()]);
        renderer->SetSharedMaterials({materials[static_cast<size_t>(kind) % materials.size()]});
        return object;
    };
    const auto spot = [](int i) {
        // Rows of 40, with x from -20 to 19 and the first row at z = 30. Number 85 stands at x =
        // -15, z = 32.
        return Vector3{static_cast<float>(i % 40 - 20), 0, static_cast<float>(30 + i / 40)};
    };
    for (int i = 0; i < 600; ++i) add(root, i, spot(i));
    std::vector<Ref<SceneObject>> moving;
    for (int figure = 0; figure < 60; ++figure) {
        Ref<SceneObject> part = add(root, 0, spot(figure * 10));
        moving.push_back(part);
        for (int i = 1; i < 15; ++i) {
            // Before part i is added, the figure has i parts in the list, so size - i is the index
            // of its first one. Parts 5 and 10 hang on that first part and the others on the part
            // before them, which makes three chains.
            part = add(i % 5 == 0 ? moving[moving.size() - static_cast<size_t>(i)] : part, i, {0, 0.2f, 0});
            moving.push_back(part);
        }
    }
    const Ref<Camera> camera = CreateObject("Camera")->Add<Camera>();

    DrawList list;
    BatchList batches;
    float angle = 0;
    for (auto _ : state) {
        angle += 1;
        // The angle is new in each round, so all 900 transforms really change.
        for (const Ref<SceneObject>& part : moving) part->Transform().SetLocalRotation(Euler(angle, 0, 0));
        Visibility::Test();
        const ViewVolume volume(camera->Projection() * camera->View());
        for (const bool onlyShadows : {true, false}) {
            list.Begin({});
            Visibility::Collect(volume, LayerMask::All, list, onlyShadows);
            batches.Build(list);
        }
    }
    // The list and the batches still hold the last pass, the one with onlyShadows false, so the
    // counters leave out the shadow pass.
    state.counters["parts"] = static_cast<double>(list.Items().size());
    state.counters["calls"] = static_cast<double>(batches.Solid().size());
    // Props and figures all hang below the root. The camera stands outside it and has to be
    // destroyed on its own.
    DestroyNow(*root);
    DestroyNow(camera->Owner());
}
BENCHMARK(BM_PictureOfABusyScene)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
