#pragma once

#include "engine/data/Enum.h"
#include "engine/data/Reflect.h"
#include "engine/interface/ElementPart.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace engine {

class Material;

enum class Tone : uint8_t { None, Grey };
REFLECT_ENUM(Tone, None, Grey)

/// Changes how the graphic beside it looks: grey for what can't be used, a flash for what just happened. Its enabled
/// flag switches it.
class GraphicEffect final : public ElementPart {
public:
    ::engine::Tone Tone() const { return _tone; }
    void SetTone(::engine::Tone tone) { Set(_tone, tone); }
    /// 0..1, how much of the picture takes the tone.
    float ToneIntensity() const { return _toneIntensity; }
    void SetToneIntensity(float intensity) { Set(_toneIntensity, intensity); }
    ::engine::Color Color() const { return _color; }
    void SetColor(const ::engine::Color& color) { Set(_color, color); }
    /// 0..1, how much of the colour lies over the picture at the height of a transition.
    float ColorIntensity() const { return _colorIntensity; }
    void SetColorIntensity(float intensity) { Set(_colorIntensity, intensity); }
    /// 0..1, from sharp to blurred.
    float SamplingIntensity() const { return _samplingIntensity; }
    void SetSamplingIntensity(float intensity) { Set(_samplingIntensity, intensity); }
    /// The colour comes and goes while this runs from 0 to 1; at both ends there is none.
    float TransitionRate() const { return _transitionRate; }
    void SetTransitionRate(float rate) { Set(_transitionRate, rate); }

    /// What the graphic is drawn with instead of its own material; none when its shader is missing.
    const Ptr<Material>& MaterialInUse();

    void Join(ElementParts& parts) override { parts.Effect = this; }
    void OnLoaded() override { _isStale = true; }

    DECLARE_REFLECTION(GraphicEffect)

private:
    template <class T>
    void Set(T& field, const T& value) {
        if (field == value) return;
        field = value;
        _isStale = true;
        MarkForRedraw();
    }

    ::engine::Tone _tone = ::engine::Tone::None;
    float _toneIntensity = 1;
    ::engine::Color _color;
    float _colorIntensity = 0;
    float _samplingIntensity = 0;
    float _transitionRate = 0;
    Ptr<Material> _material;
    bool _isStale = true;
};

/// The graphic beside it once more, behind it and in one colour.
class ShadowEffect final : public ElementPart {
public:
    ::engine::Color Color() const { return _color; }
    void SetColor(const ::engine::Color& color);
    Vector2 Offset() const { return _offset; }
    void SetOffset(Vector2 offset);

    void Join(ElementParts& parts) override { parts.Shadow = this; }

    DECLARE_REFLECTION(ShadowEffect)

private:
    ::engine::Color _color{0, 0, 0, 0.5f};
    Vector2 _offset{2, -2};
};

}  // namespace engine
