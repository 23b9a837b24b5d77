#pragma once

#include "game/raids/towerdefense/IWaveZonesController.h"
#include "game/tasks/IWaveProgressSource.h"

namespace game {

class IBuildInteractionLock;
class ITransportHpView;
class IWaveAutoStartView;
class TowerDefenseRaidHandler;
class TowerDefenseRaidTaskProvider;
class WaveStartInformTrigger;
class WaveZone;
class WaveZoneSceneObject;
struct EnemyWave;
struct TowerDefenseZoneConfig;

/// Leads through the waves of a defense raid, zone after zone: the player starts one at its sign, or it starts by
/// itself after a while. While it runs nothing is built. After the last one the outpost can be hurt. A wave in which
/// the game was closed is there again from its start.
class WaveZonesController final : public InstallerComponent, public IWaveZonesController, public IWaveProgressSource {
public:
    struct Services : Dependencies {
        Ref<TowerDefenseRaidHandler> Raid;
        Ref<TowerDefenseRaidTaskProvider> Tasks;
        Ref<IBuildInteractionLock> BuildLock;
        Ref<IMessagingService> Messages;
        Optional<SoundHandler> Sounds;
        Optional<PlayerCharacterController> Player;
    };
    void Construct(Services services);
    void Install(Container& container) override;

    /// Each zone plays the waves that the raid lists at its place.
    void Initialize(std::vector<Ref<WaveZone>> zones);

    int CurrentWaveNumber() const override { return _completedWaveCount + 1; }
    int TotalWaves() const override;
    void OnWaveStartRequested() override;

    // IWaveProgressSource
    int CompletedWaveCount() const override { return _completedWaveCount; }
    int StartedWaveCount() const override;
    bool IsWaveInProgress() const override { return _isWaveInProgress; }
    int CurrentWaveKilledEnemyCount() const override;
    int GetWaveEnemyCount(int waveNumber) const override;
    std::vector<Ref<Transform>> ActiveEnemyTransforms() const override;
    Ref<Transform> CurrentZoneInfoTriggerPoint() const override;
    Ref<ISceneTaskObject> CurrentZoneTaskObject() const override;

    DECLARE_REFLECTION(WaveZonesController)

private:
    const std::vector<TowerDefenseZoneConfig>& Configs() const;
    Ref<WaveZone> CurrentZone() const;
    /// Null when all are over.
    const EnemyWave* CurrentWave() const;

    void RestorePosition();
    void PrepareNextWave();
    bool CanStartCurrentWave() const;
    void RefreshWaveStartTrigger();
    void StartAutoStartCountdownIfNeeded();
    Task<> CountDown(int seconds, CancelToken token);
    void CancelAutoStart();

    void StartCurrentWave();
    void HandleWaveCleared();
    void TrackTransport();
    void RefreshTransportHp();

    Ref<WaveStartInformTrigger> _waveStartTrigger;
    Ref<IWaveAutoStartView> _autoStartView;
    Ref<ITransportHpView> _transportHpView;

    Services _services;
    Ptr<WaveZoneSceneObject> _zoneSceneObject;
    std::vector<Ref<WaveZone>> _zones;
    size_t _currentZoneIndex = 0;
    size_t _currentWaveIndexInZone = 0;
    int _completedWaveCount = 0;
    bool _isWaveInProgress = false;
    CancelSource _autoStart;
    Subscriptions _wave;  // and the transport's health, while one runs
    Subscriptions _firstTask;
    Subscriptions _gates;  // a task that ends may open the next wave
};

}  // namespace game
