#pragma once

namespace game {

class IInteractionPlateService;
class WaveZone;

/// Marks each enemy of a defense raid who is out of the picture, at its edge. Whoever bites the transport is told
/// apart.
class TowerDefenseEnemyOffScreenIndicatorHandler final : public Object {
public:
    explicit TowerDefenseEnemyOffScreenIndicatorHandler(Optional<IInteractionPlateService> plates)
        : _plates(std::move(plates)) {}

    /// Those who stand there already, and all whom the zones send from now on.
    void Initialize(const std::vector<Ref<WaveZone>>& waveZones, const std::vector<Ref<IEnemyDamageable>>& enemies);

private:
    void TrackEnemy(const Ref<IEnemyDamageable>& enemy);
    void RefreshIndicator(const Ref<IEnemyDamageable>& enemy);
    void UntrackEnemy(const Ref<IEnemyDamageable>& enemy);

    Ref<IInteractionPlateService> _plates;
};

}  // namespace game
