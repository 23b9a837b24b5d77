/*
 * Replaces the renderers below an object with one child that draws them all. Parts are gathered by
 * material, each group is merged into one part, and those parts become one mesh. The sources are
 * only switched off and remembered in _sources, so Release can switch them on again and destroy
 * the child. The master and the start component do no merging themselves, but call this on others
 * or on their own object.
 */
#include "game/rendering/combine/SimpleMeshCombine.h"

#include "engine/drawing/CombineMeshes.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/SkinnedRenderer.h"

namespace game {

REGISTER_TYPE(SimpleMeshCombine);
REGISTER_TYPE(SimpleMeshCombineMaster);
REGISTER_TYPE(MeshCombineOnStart);

namespace {

constexpr int MostVertices = 65536;

/// All that is drawn with one material.
struct Group {
    Ptr<Material> DrawnWith;
    PropertyBlock Block;
    std::vector<MeshPart> Parts;
};

Group& GroupOf(std::vector<Group>& groups, const MeshRenderer& renderer, int part) {
    const Ptr<Material>& material = renderer.SharedMaterials()[static_cast<size_t>(part)];
    const auto known = std::ranges::find(groups, material, &Group::DrawnWith);
    if (known != groups.end()) return *known;
    // The first renderer with a material gives the group its property block. Later ones with the
    // same material join it, and their own blocks are not used.
    return groups.emplace_back(material, renderer.Block(part));
}

}  // namespace

void SimpleMeshCombine::Combine(bool takesBlocks) {
    // First, or the sources of an earlier merge would still be switched off and be skipped below,
    // and the old merged child would be gathered as a source.
    Release();
    const Matrix4 toHere = Owner().Transform().WorldToLocal();
    std::vector<Group> groups;
    for (const Ref<MeshRenderer>& renderer : Owner().GetAllBelow<MeshRenderer>()) {
        if (!renderer->Enabled() || Cast<SkinnedRenderer>(renderer)) continue;
        const Ptr<Mesh>& mesh = renderer->Mesh();
        if (!mesh) {
            Log::Warning("SimpleMeshCombine : " + renderer->Owner().Name() + " has no mesh, and is left out", *this);
            continue;
        }
        // A part without a material, or a material without a part, is left out: 3 parts with 2
        // materials give 2.
        const int count = std::min(mesh->PartCount(), static_cast<int>(renderer->SharedMaterials().size()));
        for (int part = 0; part < count; ++part) {
            // From the source's space through the world into this object's, where the merged child
            // will sit without an offset.
            GroupOf(groups, *renderer, part)
                .Parts.push_back({mesh, part, toHere * renderer->Owner().Transform().LocalToWorld()});
        }
        _sources.push_back(renderer);
    }
    if (_sources.empty()) return;

    std::vector<MeshPart> merged;
    std::vector<Ptr<Material>> materials;
    for (const Group& group : groups) {
        merged.push_back({.Mesh = engine::CombineMeshes(group.Parts, true, true)});
        materials.push_back(group.DrawnWith);
    }
    // The groups stay separate parts here, so part i, material i and groups[i] belong together.
    // Ten renderers that share two materials end as one mesh with two parts.
    const Ptr<Mesh> mesh = engine::CombineMeshes(merged, false, false);
    _vertexCount = static_cast<int>(mesh->Data().Positions.size());
    // Only a warning: the merged mesh is used all the same.
    if (_vertexCount > MostVertices)
        Log::Warning(Format("Vertex Count: {0} - Vertex Count too high, please divide mesh combine into more groups. "
                            "Max {1} for each mesh",
                            _vertexCount, MostVertices),
                     *this);

    _combined = CreateObject("_Combined Mesh [" + Owner().Name() + "]");
    _combined->SetParent(Ref<SceneObject>(&Owner()), KeepWorld::No);
    _combined->SetLayer(Owner().Layer());
    const Ref<MeshRenderer> renderer = _combined->Add<MeshRenderer>();
    renderer->SetMesh(mesh);
    renderer->SetSharedMaterials(std::move(materials));
    for (size_t i = 0; takesBlocks && i < groups.size(); ++i) {
        renderer->SetBlock(groups[i].Block, static_cast<int>(i));
    }
    EnableRenderers(false);
}

void SimpleMeshCombine::Release() {
    // Must come before the list is cleared, or the sources would stay hidden.
    EnableRenderers(true);
    _sources.clear();
    if (_combined) DestroyNow(*_combined);
    _combined = {};
}

void SimpleMeshCombine::EnableRenderers(bool areEnabled) {
    for (const Ref<MeshRenderer>& source : _sources) {
        // A source may have been destroyed since the merge.
        if (source) source->SetEnabled(areEnabled);
    }
}

void SimpleMeshCombine::SetShowingCombined(bool isShowing) {
    if (!_combined) return;
    // Swaps the two ways of drawing without building the mesh again.
    EnableRenderers(!isShowing);
    _combined->SetActive(isShowing);
}

void SimpleMeshCombineMaster::CombineAll(bool combine, const Combiners& combiners) {
    for (const Ref<SimpleMeshCombine>& each : combiners) {
        // Those already in the wanted state are passed over, so calling this twice builds nothing
        // twice.
        if (each && each->IsCombined() != combine) combine ? each->CombineMeshes() : each->Release();
    }
}

void SimpleMeshCombineMaster::CombineWithPropertyBlockAll(bool combine, const Combiners& combiners) {
    for (const Ref<SimpleMeshCombine>& each : combiners) {
        // Builds anew even what is combined already, so one that was merged without blocks gets
        // them.
        if (each) combine ? each->CombineMeshesWithPropertyBlock() : each->Release();
    }
}

void MeshCombineOnStart::OnStart() {
    const Ref<SimpleMeshCombine> combine = Owner().Get<SimpleMeshCombine>();
    if (!combine) {
        return Log::Error("[MeshCombineOnStart] Missing required components on '" + Owner().Name() + "'.", *this);
    }
    combine->CombineMeshes();
}

}  // namespace game
