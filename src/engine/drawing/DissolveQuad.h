#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Vector4.h"
#include "engine/objects/Component.h"

namespace engine {

class Renderer;

/// Cuts off what lies before its plane, on the side that it faces: things that appear or vanish along a moving edge.
class DissolveQuad final : public Component {
public:
    /// Only these are cut.
    const std::vector<Ref<Renderer>>& Renderers() const { return _renderers; }
    void SetRenderers(std::vector<Ref<Renderer>> renderers) { _renderers = std::move(renderers); }

    /// The plane that cuts a renderer: its normal, and its distance from the origin along it.
    static std::optional<Vector4> PlaneFor(const Renderer& renderer);

    DECLARE_REFLECTION(DissolveQuad)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::vector<Ref<Renderer>> _renderers;
};

}  // namespace engine
