/*
 * Volumes join a shared list when enabled and leave it when disabled. The last one enabled is in
 * use, and disabling it hands over to the one before.
 */
#include "engine/drawing/PostVolume.h"

#include "engine/data/TypeRegistry.h"

namespace engine {

DEFINE_REFLECTION(PostVolume, NoBase, _effects)
REGISTER_TYPE(PostVolume);
REGISTER_TYPE(PostLayer);
REGISTER_TYPE(AmbientOcclusion);
REGISTER_TYPE(Bloom);
REGISTER_TYPE(Vignette);

namespace {
std::vector<PostVolume*> active;
}

void PostVolume::OnEnable() { active.push_back(this); }
void PostVolume::OnDisable() { std::erase(active, this); }
Ref<PostVolume> PostVolume::InUse() { return active.empty() ? Ref<PostVolume>() : Ref<PostVolume>(active.back()); }

}  // namespace engine
