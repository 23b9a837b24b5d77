/*
 * Holds the colour, tint and material that graphics have in common, and asks for a redraw when one
 * of them changes. A material is shared until OwnMaterial clones it for one graphic, while
 * IgnoreDepth swaps it for a copy shared through a table.
 */
#include "engine/interface/graphics/Graphic.h"

#include "engine/assets/Assets.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Shader.h"

namespace engine {

DEFINE_REFLECTION(Graphic, NoBase, _color, _raycastTarget, _material)
DEFINE_REFLECTION(RectClip, NoBase)
REGISTER_TYPE(RectClip);
PROPERTY(Graphic, Color, SetColor);
PROPERTY(Graphic, Alpha, SetAlpha);

namespace {

/// Copies that ignore the depth, by the id of their source; 0 stands for none.
Ptr<Material> OverTheScene(const Ptr<Material>& source) {
    struct Copy {
        Ref<Material> Source;
        Ptr<Material> Own;
    };
    static std::map<int32_t, Copy> copies;
    // Drops the copies whose source is gone. Entry 0 has no source from the start, so it must be
    // spared.
    std::erase_if(copies, [](const auto& entry) { return entry.first != 0 && !entry.second.Source; });
    Copy& copy = copies[source ? source->InstanceId() : 0];
    if (!copy.Own) {
        copy = {source, source ? Clone(*source) : Material::Make(Assets::Load<Shader>("Shaders/Interface"))};
        copy.Own->SetIgnoreDepth(true);
    }
    return copy.Own;
}

}  // namespace

void Graphic::IgnoreDepth() {
    // A material that ignores the depth already is kept, so a second call doesn't copy the copy.
    if (!_material || !_material->IgnoreDepth()) SetMaterial(OverTheScene(_material));
}

void Graphic::SetColor(const ::engine::Color& color) {
    if (_color == color) return;
    _color = color;
    MarkForRedraw();
}

void Graphic::SetStateTint(const ::engine::Color& tint) {
    if (_stateTint == tint) return;
    _stateTint = tint;
    MarkForRedraw();
}

void Graphic::SetMaterial(Ptr<::engine::Material> material) {
    // Cleared even when the material stays the same: whoever passed it in may share it, so
    // OwnMaterial has to clone again.
    _ownsMaterial = false;
    if (_material == material) return;
    _material = std::move(material);
    MarkForRedraw();
}

const Ptr<Material>& Graphic::OwnMaterial() {
    if (_material && !_ownsMaterial) {
        SetMaterial(Clone(*_material));
        // Set after SetMaterial, which clears it.
        _ownsMaterial = true;
    }
    return _material;
}

}  // namespace engine
