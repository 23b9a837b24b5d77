#pragma once

#include "game/tasks/ISceneTaskObject.h"

namespace game {

class WaveZonesController;

/// Where tasks about waves lead: to the nearest enemy, and between waves to the place where the next one is started.
class WaveZoneSceneObject final : public Object, public ISceneTaskObject {
public:
    WaveZoneSceneObject(const WaveZonesController& waves, Ref<PlayerCharacterController> player)
        : _waves(waves), _player(std::move(player)) {}

    std::string ID() const override { return "WaveZone"; }
    /// Lets the nearest ones flash.
    void Show() override;
    Ref<Transform> GetPathTarget() const override;
    Ref<Transform> GetCameraTarget() const override { return GetPathTarget(); }
    Ref<Transform> GetPointerTarget() const override;

private:
    /// The nearest first.
    std::vector<Ref<Transform>> NearestEnemies(size_t atMost) const;

    const WaveZonesController& _waves;
    Ref<PlayerCharacterController> _player;
};

}  // namespace game
