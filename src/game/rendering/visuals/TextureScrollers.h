#pragma once

#include "engine/drawing/PropertyId.h"
#include "game/rendering/visuals/VisibilityChecker.h"

namespace game {

/// Lets a texture run over its renderer: water, belts, energy. The material keeps its own scale and offset.
class TextureScroller : public RunsWhileVisible {
public:
    void OnWake() override;
    void OnUpdate() override;

protected:
    /// The shader value with scale and offset.
    explicit TextureScroller(PropertyId scaleOffset) : _scaleOffset(scaleOffset) {}

private:
    PropertyId _scaleOffset;
    float _speedX = 0;  // widths of the texture a second
    float _speedY = 0.5f;
    Vector4 _base{1, 1, 0, 0};
    Vector2 _run;

public:
    REFLECT(TextureScroller, _speedX, _speedY)
};

class AnimatedUVs final : public TextureScroller {
public:
    AnimatedUVs() : TextureScroller("_MainTex_ST") {}
    REFLECT_DERIVED(AnimatedUVs, TextureScroller)
};

class UVScroller final : public TextureScroller {
public:
    UVScroller() : TextureScroller("_MainTex_ST") {}
    REFLECT_DERIVED(UVScroller, TextureScroller)
};

class DistortionUVScroller final : public TextureScroller {
public:
    DistortionUVScroller() : TextureScroller("_DistortTex_ST") {}
    REFLECT_DERIVED(DistortionUVScroller, TextureScroller)
};

}  // namespace game
