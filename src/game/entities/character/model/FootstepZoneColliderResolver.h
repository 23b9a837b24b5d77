#pragma once

#include "game/core/ColliderResolver.h"

namespace game {

/// Ground that keeps footprints or splashes.
class IFootstepVfxZone {
public:
    virtual ~IFootstepVfxZone() = default;
    /// None: it shows nothing for this foot.
    virtual Ptr<ParticleSystem> GetFootstepVfx(bool isRightLeg) = 0;
};

/// Whoever leaves them. Zones tell it when it walks in and out.
class IFootstepVfxReceiver {
public:
    virtual ~IFootstepVfxReceiver() = default;
    virtual void EnterZone(const Ref<IFootstepVfxZone>& zone) = 0;
    virtual void ExitZone(const Ref<IFootstepVfxZone>& zone) = 0;
};

class FootstepZoneColliderResolver final : public ColliderResolver<IFootstepVfxReceiver> {};

}  // namespace game
