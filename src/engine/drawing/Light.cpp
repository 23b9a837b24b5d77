/*
 * Enabled lights stand in one shared list, and Sun searches it anew on each call, so a changed
 * intensity counts at once; among equals the one enabled first wins.
 */
#include "engine/drawing/Light.h"

#include "engine/data/TypeRegistry.h"

namespace engine {

DEFINE_REFLECTION(Light, NoBase, _color, _intensity, _shadowStrength)
REGISTER_TYPE(Light);

namespace {
std::vector<Light*> active;
}

void Light::OnEnable() { active.push_back(this); }
void Light::OnDisable() { std::erase(active, this); }

Ref<Light> Light::Sun() {
    const auto strongest = std::ranges::max_element(active, {}, &Light::Intensity);
    return strongest != active.end() ? Ref<Light>(*strongest) : Ref<Light>();
}

}  // namespace engine
