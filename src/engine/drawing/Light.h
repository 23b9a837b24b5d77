#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace engine {

/// The sun: shines along its object's forward axis, everywhere alike. The strongest one that is switched on counts.
class Light final : public Component {
public:
    /// None when it is dark.
    static Ref<Light> Sun();

    ::engine::Color Color() const { return _color; }
    void SetColor(::engine::Color color) { _color = color; }
    float Intensity() const { return _intensity; }
    void SetIntensity(float intensity) { _intensity = intensity; }
    /// 0 none, 1 as dark as the side that the light doesn't reach.
    float ShadowStrength() const { return _shadowStrength; }
    void SetShadowStrength(float strength) { _shadowStrength = strength; }

    DECLARE_REFLECTION(Light)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    ::engine::Color _color;
    float _intensity = 1;
    float _shadowStrength = 1;
};

}  // namespace engine
