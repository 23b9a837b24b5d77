/*
 * Draws a mesh deformed by the weights of its blend shapes. WorldBounds and Draw both go through
 * Posed, which hands out the plain mesh while the weights are 0 and otherwise a cached copy that
 * Bake fills. The copy is made anew when the weights or the mesh's version differ from those it
 * was made with.
 */
#include "engine/drawing/SkinnedRenderer.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Mesh.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

DEFINE_REFLECTION(SkinnedRenderer, MeshRenderer, _blendShapes, _updateOffscreen)
REGISTER_TYPE(SkinnedRenderer);

float SkinnedRenderer::BlendShape(int shape) const {
    return shape >= 0 && shape < static_cast<int>(_blendShapes.size()) ? _blendShapes[static_cast<size_t>(shape)] : 0;
}

void SkinnedRenderer::SetBlendShape(int shape, float percent) {
    if (shape < 0 || !_mesh || shape >= _mesh->BlendShapeCount()) return;
    // The list grows just as far as the highest shape that was set, with 0 for those skipped;
    // BlendShape answers 0 beyond its end.
    if (shape >= static_cast<int>(_blendShapes.size())) _blendShapes.resize(static_cast<size_t>(shape) + 1);
    _blendShapes[static_cast<size_t>(shape)] = percent;
}

void SkinnedRenderer::Bake(::engine::Mesh& target) const {
    // Without a mesh the target is left as it was.
    if (!_mesh) return;
    MeshData data = _mesh->Data();
    for (int shape = 0; shape < _mesh->BlendShapeCount(); ++shape) {
        // At 50 percent an offset of 0.2 moves a corner by 0.1. The shapes add up.
        const float share = BlendShape(shape) / 100;
        if (share == 0) continue;
        const std::vector<Vector3>& offsets = _mesh->ShapeOffsets(shape);
        const std::vector<Vector3>& turns = _mesh->ShapeNormalOffsets(shape);
        for (size_t i = 0; i < data.Positions.size(); ++i) {
            data.Positions[i] += offsets[i] * share;
            data.Normals[i] += turns[i] * share;
        }
    }
    // The added offsets change the length of the normals, so it is brought back to 1 once, after
    // the last shape.
    for (Vector3& normal : data.Normals) normal = normal.Normalized();
    target.SetData(std::move(data));
}

const ::engine::Mesh* SkinnedRenderer::Posed() const {
    const auto isFlat = [](float percent) { return percent == 0; };
    if (!_mesh || std::ranges::all_of(_blendShapes, isFlat)) return _mesh.Get();
    if (!_posed || _posedAs != _blendShapes || _posedVersion != _mesh->Version()) {
        if (!_posed) _posed = New<::engine::Mesh>();
        Bake(*_posed);
        _posedAs = _blendShapes;
        _posedVersion = _mesh->Version();
    }
    return _posed.Get();
}

Bounds SkinnedRenderer::WorldBounds() const {
    const ::engine::Mesh* mesh = Posed();
    return ToWorld(mesh ? mesh->LocalBounds() : Bounds{});
}

void SkinnedRenderer::Draw(DrawList& list) const {
    if (const ::engine::Mesh* mesh = Posed()) list.AddMesh(*this, *mesh, Owner().Transform().LocalToWorld());
}

}  // namespace engine
