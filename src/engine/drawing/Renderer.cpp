/*
 * Holds what renderers have in common: their materials, value blocks and world bounds. Enabling
 * and disabling enters them in Visibility and takes them out. Own materials, once made, replace
 * the shared ones for drawing until new shared ones are set.
 */
#include "engine/drawing/Renderer.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Visibility.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

DEFINE_REFLECTION(Renderer, NoBase, _materials, _forcedOff, _castShadows, _receiveShadows)

Renderer::Renderer() = default;
Renderer::~Renderer() = default;

void Renderer::OnEnable() { Visibility::Add(*this); }
void Renderer::OnDisable() { Visibility::Remove(*this); }

void Renderer::SetSharedMaterials(std::vector<Ptr<Material>> materials) {
    _materials = std::move(materials);
    _ownMaterials.clear();
}

std::vector<Ptr<Material>> Renderer::OwnMaterials() {
    if (_ownMaterials.empty()) {
        for (const Ptr<Material>& shared : _materials) {
            // An empty slot stays empty, so that indices match those of the shared materials.
            _ownMaterials.push_back(shared ? Clone(*shared) : Ptr<Material>());
        }
    }
    // The list is a copy, but its pointers lead to the renderer's own materials, so changes to
    // those show.
    return _ownMaterials;
}

const Material* Renderer::MaterialInUse(int index) const {
    const std::vector<Ptr<Material>>& materials = _ownMaterials.empty() ? _materials : _ownMaterials;
    return index >= 0 && index < static_cast<int>(materials.size()) ? materials[index].Get() : nullptr;
}

const PropertyBlock* Renderer::FindBlock(int material) const {
    // Place 0 is the renderer's own block (-1), place 1 that of material 0. Anything below -1
    // becomes a huge number and is found out of range.
    const size_t place = static_cast<size_t>(material + 1);
    return place < _blocks.size() && !_blocks[place].IsEmpty() ? &_blocks[place] : nullptr;
}

PropertyBlock Renderer::Block(int material) const {
    const PropertyBlock* block = FindBlock(material);
    return block ? *block : PropertyBlock();
}

void Renderer::SetBlock(const PropertyBlock& block, int material) {
    if (material < -1) return;
    const size_t place = static_cast<size_t>(material + 1);
    if (place >= _blocks.size()) {
        // An empty block needs no room, but one for an existing place is stored and thereby
        // removes the old values.
        if (block.IsEmpty()) return;
        // Growing may move the blocks, so pointers from FindBlock don't outlast it.
        _blocks.resize(place + 1);
    }
    _blocks[place] = block;
}

Bounds Renderer::ToWorld(const Bounds& local) const {
    const Matrix4& matrix = Owner().Transform().LocalToWorld();
    const Vector3 extents = local.Extents;
    // Absolute values keep negative parts of a rotation from shrinking the box. Extents of 1 and 1
    // turned by 45 degrees in their plane reach 0.71 + 0.71 = 1.41 along both axes.
    const auto reach = [&](int row) {
        return std::abs(matrix.At(row, 0)) * extents.X + std::abs(matrix.At(row, 1)) * extents.Y +
               std::abs(matrix.At(row, 2)) * extents.Z;
    };
    return {matrix.Point(local.Center), {reach(0), reach(1), reach(2)}};
}

}  // namespace engine
