#pragma once

#include "game/entities/character/model/CharacterView.h"
#include "game/entities/character/model/FootstepZoneColliderResolver.h"

namespace game {

class MotionCharacterView;

/// Leaves footprints where the ground keeps them, one at a time.
class FootstepVfxCharacterView final : public CharacterView, public IFootstepVfxReceiver {
public:
    void Construct(Optional<FootstepZoneColliderResolver> zoneResolver) { _zoneResolver = zoneResolver; }

    void EnterZone(const Ref<IFootstepVfxZone>& zone) override { _zones.push_back(zone); }
    void ExitZone(const Ref<IFootstepVfxZone>& zone) override;

    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    void FillUnset() override;
    DECLARE_REFLECTION(FootstepVfxCharacterView)

private:
    void HandleStep();

    Ref<Transform> _leftFootPoint;
    Ref<Transform> _rightFootPoint;
    Ref<Collider> _bodyCollider;  // by which zones know it
    Ref<MotionCharacterView> _motion;
    float _leftFootRotationYOffset = 0;
    float _rightFootRotationYOffset = 0;
    float _spawnDelayAtMaxSpeed = 0.1f;  // from the clip's step to the foot on the ground

    Ref<FootstepZoneColliderResolver> _zoneResolver;
    std::vector<Ref<IFootstepVfxZone>> _zones;  // that she stands in: of a pond in a meadow, the pond counts
    TimerHandle _spawn;
};

}  // namespace game
