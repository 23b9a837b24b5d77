#pragma once

#include "engine/data/Reflect.h"
#include "engine/interface/ElementPart.h"
#include "engine/math/Color.h"

namespace engine {

class Material;
class Painter;

/// Something that an element shows. Switched off it is neither drawn nor hit; without its picture it draws nothing, but
/// still stands in the way of the pointer.
class Graphic : public ElementPart {
public:
    ::engine::Color Color() const { return _color; }
    void SetColor(const ::engine::Color& color);
    float Alpha() const { return _color.A; }
    void SetAlpha(float alpha) { SetColor(_color.WithAlpha(alpha)); }
    /// Laid over the colour by the control that the graphic belongs to, so that both can be changed on their own.
    const ::engine::Color& StateTint() const { return _stateTint; }
    void SetStateTint(const ::engine::Color& tint);
    /// Off for what stands over the world, or the player can't touch what lies behind it.
    bool RaycastTarget() const { return _raycastTarget; }
    void SetRaycastTarget(bool isTarget) { _raycastTarget = isTarget; }

    /// Shared with whoever else was given it; none: the plain picture.
    const Ptr<::engine::Material>& Material() const { return _material; }
    void SetMaterial(Ptr<::engine::Material> material);
    /// A copy of it for this element alone, made on first use; none when there is nothing to copy.
    const Ptr<::engine::Material>& OwnMaterial();

    /// Draws it over the scene, whatever stands in front. All who had the same material share one copy for that.
    void IgnoreDepth();

    /// What the content asks for in a layout.
    virtual float PreferredWidth() const { return 0; }
    virtual float PreferredHeight() const { return 0; }

    /// Called when the canvas makes its picture anew: after MarkForRedraw, and after any other change on the canvas.
    virtual void Draw(Painter& painter) const = 0;

    void Join(ElementParts& parts) override { parts.Graphic = this; }

    DECLARE_REFLECTION(Graphic)

private:
    ::engine::Color _color;
    ::engine::Color _stateTint;
    bool _raycastTarget = true;
    bool _ownsMaterial = false;
    Ptr<::engine::Material> _material;
};

/// Cuts the drawing and the hits of everything below to its rectangle. Clips nest.
class RectClip final : public ElementPart {
public:
    void Join(ElementParts& parts) override { parts.Clip = this; }
    DECLARE_REFLECTION(RectClip)
};

}  // namespace engine
