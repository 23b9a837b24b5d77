/*
 * Goes through the mesh renderers of a figure, inactive ones too, and swaps each material that has
 * _LightInfluence for a tinted clone of the polish.
 */
#include "game/gacha/stage/GachaUnitLook.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Shader.h"

namespace game {

void GachaUnitLook::Apply(SceneObject& figure, const Material& polish, Color rim) {
    std::map<const Material*, Ptr<Material>> polished;  // figures share few
    for (const Ref<MeshRenderer>& part : figure.GetAllBelow<MeshRenderer>(Inactive::Include)) {
        std::vector<Ptr<Material>> materials = part->SharedMaterials();
        for (Ptr<Material>& material : materials) {
            if (!material || !material->Has("_LightInfluence")) continue;
            // One clone per source material, so parts that shared a material before still share
            // one afterwards.
            Ptr<Material>& copy = polished[material.Get()];
            if (!copy) {
                copy = Clone(polish);
                copy->SetColor("_FresnelColor", rim);
                copy->SetColor("_BaseColor", material->GetColor("_Color"));
                if (const Ptr<Texture> picture = material->GetTexture("_MainTex"))
                    copy->SetTexture("_BaseMap", picture);
            }
            // Changes the entry in this part's list only; the source material stays untouched for
            // whoever else draws with it.
            material = copy;
        }
        part->SetSharedMaterials(std::move(materials));
    }
}

}  // namespace game
