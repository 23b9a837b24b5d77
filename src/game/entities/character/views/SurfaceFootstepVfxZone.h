#pragma once

#include "game/entities/character/model/FootstepZoneColliderResolver.h"

namespace game {

/// Beside a trigger collider over sand, snow or water: feet leave its particles there.
class SurfaceFootstepVfxZone final : public Component, public IFootstepVfxZone {
public:
    void Construct(Optional<FootstepZoneColliderResolver> zoneResolver) { _zoneResolver = zoneResolver; }

    Ptr<ParticleSystem> GetFootstepVfx(bool isRightLeg) override { return isRightLeg ? _rightFootVfx : _leftFootVfx; }
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    DECLARE_REFLECTION(SurfaceFootstepVfxZone)

private:
    Ptr<ParticleSystem> _leftFootVfx;
    Ptr<ParticleSystem> _rightFootVfx;
    Ref<FootstepZoneColliderResolver> _zoneResolver;
};

}  // namespace game
