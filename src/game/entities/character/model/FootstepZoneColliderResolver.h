#pragma once

#include "engine/objects/Object.h"
#include "game/Engine.h"

#include <unordered_map>

namespace engine {
class Collider;
class ParticleSystem;
}  // namespace engine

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

/// Finds the walker behind a collider, for a whole scene.
class FootstepZoneColliderResolver final : public Object {
public:
    void Register(const Ref<IFootstepVfxReceiver>& receiver, const Ref<Collider>& collider) {
        _receivers[collider.TargetId()] = receiver;
    }
    void Unregister(const Ref<Collider>& collider) { _receivers.erase(collider.TargetId()); }
    Ref<IFootstepVfxReceiver> TryResolve(const Ref<Collider>& collider) const {
        const auto found = _receivers.find(collider.TargetId());
        return found == _receivers.end() ? nullptr : found->second;
    }

private:
    std::unordered_map<int32_t, Ref<IFootstepVfxReceiver>> _receivers;  // by the collider's instance id
};

}  // namespace game
