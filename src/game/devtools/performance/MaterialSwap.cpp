/*
 * Gathers the materials that use one shader and gives them all another shader on request.
 */
#include "game/devtools/performance/MaterialSwap.h"

#include "engine/drawing/MeshRenderer.h"

namespace game {

void MaterialSwap::Collect() {
    // If nothing was found, the next call searches again.
    if (!_materials.empty()) return;
    for (const Ref<MeshRenderer>& renderer : FindAll<MeshRenderer>(Inactive::Include)) {
        for (const Ptr<Material>& material : renderer->SharedMaterials()) {
            if (!material || material->Shader() != _shader) continue;
            const auto isKnown = [&](const Ref<Material>& known) { return known.Get() == material.Get(); };
            // Renderers may share a material, which is kept just once.
            if (std::ranges::none_of(_materials, isKnown)) _materials.emplace_back(material);
        }
    }
}

void MaterialSwap::DrawWith(const Ptr<Shader>& shader) {
    for (const Ref<Material>& material : _materials) {
        if (material) material->SetShader(shader);
    }
}

}  // namespace game
