/*
 * Turns the settings of an effect into the parameters of one material, which is made on first use
 * and written again only when a setting has changed or been loaded. The shadow only stores its
 * colour and offset and asks for a redraw when they differ.
 */
#include "engine/interface/graphics/Effects.h"

#include "engine/assets/Assets.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Shader.h"
#include "engine/math/Numbers.h"

namespace engine {

DEFINE_REFLECTION(GraphicEffect, NoBase, _tone, _toneIntensity, _color, _colorIntensity, _samplingIntensity,
                  _transitionRate)
REGISTER_TYPE(GraphicEffect);
PROPERTY(GraphicEffect, TransitionRate, SetTransitionRate);
DEFINE_REFLECTION(ShadowEffect, NoBase, _color, _offset)
REGISTER_TYPE(ShadowEffect);

const Ptr<Material>& GraphicEffect::MaterialInUse() {
    static const PropertyId grey("_Desaturation");
    static const PropertyId flash("_FlashColor");
    static const PropertyId blur("_BlurSize");
    if (!_material) {
        const auto shader = Assets::Load<Shader>("Shaders/InterfaceEffect");
        if (shader) _material = Material::Make(shader);
    }
    // The flag is cleared only once there is a material, so settings made before that are not
    // lost.
    if (_material && std::exchange(_isStale, false)) {
        const float rate = Clamp01(_transitionRate);
        _material->SetFloat(grey, _tone == ::engine::Tone::Grey ? Clamp01(_toneIntensity) : 0);
        // The factor 4r(1 - r) is 0 at both ends and 1 in the middle; a rate of 0.25 gives 0.75.
        _material->SetColor(flash, _color.WithAlpha(_color.A * Clamp01(_colorIntensity) * 4 * rate * (1 - rate)));
        _material->SetFloat(blur, Clamp01(_samplingIntensity));
    }
    return _material;
}

void ShadowEffect::SetColor(const ::engine::Color& color) {
    if (_color == color) return;
    _color = color;
    MarkForRedraw();
}

void ShadowEffect::SetOffset(Vector2 offset) {
    if (_offset == offset) return;
    _offset = offset;
    MarkForRedraw();
}

}  // namespace engine
