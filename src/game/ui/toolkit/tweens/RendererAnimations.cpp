/*
 * Animates the width and texture scale of lines, and single colours or numbers of a material. The
 * lines use ValueAnimation as it is. A material's value is found by renderer, index and property
 * name, so MaterialAnimation reads and writes it through Material() each time and keeps the first
 * value it saw in _rest.
 */
#include "engine/animation/lines/LineRenderer.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "game/ui/toolkit/tweens/ValueAnimation.h"

// The tween components of lines and materials. Only content names them.

namespace game {
namespace {

using DOLineRendererTextureScale =
    ValueAnimation<PropertyAccess<LineRenderer, &LineRenderer::TextureScale, &LineRenderer::SetTextureScale>>;
using DOLineRendererWidth = ValueAnimation<PropertyAccess<LineRenderer, &LineRenderer::Width, &LineRenderer::SetWidth>>;
REGISTER_TYPE(DOLineRendererTextureScale);
REGISTER_TYPE(DOLineRendererWidth);

/// One value of a material.
template <class T, auto Getter, auto Setter>
class MaterialAnimation final : public DOAnimation {
public:
    void FillUnset() override {
        if (!_renderer) _renderer = Owner().template Get<Renderer>();
    }
    void ReturnToStart() override {
        // A start value that is set goes before the remembered one. With neither, before the first
        // play, nothing is changed.
        if (_startValue || _rest) SetValue(_startValue ? *_startValue : *_rest);
    }

private:
    /// Its first value: each play leads away from it.
    void Remember() override {
        // Noted once. After a play from 0 to 1 the value rests at 1, and noting that would lose
        // the 0.
        if (!_rest) _rest = (Material().*Getter)(_propertyName);
    }
    Sequence Build() override {
        // Without a start value or a return the next play begins where the last one ended.
        const T start = _startValue.value_or((Material().*Getter)(_propertyName));
        if constexpr (std::is_same_v<T, float>) SetValue(start);  // also while it waits in a sequence
        return Single(Tween::Value(start, _endValue, _duration, Bind<&MaterialAnimation::SetValue>(this)));
    }
    void SetValue(T value) { (Material().*Setter)(_propertyName, value); }
    // The type is written with its namespace because this method's name hides it inside the class.
    engine::Material& Material() const {
        // An index out of range throws; during a play, Play catches that and logs it.
        return *(_isShared ? _renderer->SharedMaterials() : _renderer->OwnMaterials()).at(_materialIndex);
    }

    Ref<Renderer> _renderer;
    bool _isShared = false;  // changes everybody who uses the material
    int _materialIndex = 0;
    std::string _propertyName;
    std::optional<T> _startValue;
    T _endValue{};
    float _duration = 0.3f;
    std::optional<T> _rest;

public:
    REFLECT_DERIVED(MaterialAnimation, DOAnimation, _renderer, AS(_isShared, "SharedMaterial"), _materialIndex,
                    _propertyName, _startValue, _endValue, _duration)
};
using DOMaterialColor = MaterialAnimation<Color, &Material::GetColor, &Material::SetColor>;
using DOMaterialFloat = MaterialAnimation<float, &Material::GetFloat, &Material::SetFloat>;
REGISTER_TYPE(DOMaterialColor);
REGISTER_TYPE(DOMaterialFloat);

}  // namespace
}  // namespace game
