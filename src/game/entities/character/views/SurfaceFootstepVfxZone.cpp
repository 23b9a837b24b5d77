/*
 * Tells the walker behind a collider that it has entered or left this zone, and hands out the
 * particles for either foot; without a resolver or a resolved walker, nothing happens.
 */
#include "game/entities/character/views/SurfaceFootstepVfxZone.h"

namespace game {

DEFINE_REFLECTION(SurfaceFootstepVfxZone, NoBase, _leftFootVfx, _rightFootVfx)
REGISTER_TYPE(SurfaceFootstepVfxZone);

void SurfaceFootstepVfxZone::OnTriggerEnter(Collider& other) {
    const auto walker = _zoneResolver ? _zoneResolver->TryResolve(Ref<Collider>(&other)) : nullptr;
    if (walker) walker->EnterZone(Ref<IFootstepVfxZone>(this));
}

void SurfaceFootstepVfxZone::OnTriggerExit(Collider& other) {
    const auto walker = _zoneResolver ? _zoneResolver->TryResolve(Ref<Collider>(&other)) : nullptr;
    if (walker) walker->ExitZone(Ref<IFootstepVfxZone>(this));
}

}  // namespace game
