#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/inventory/InventoryItem.h"
#include "game/raids/towerdefense/IFirstSpawnEnemies.h"

namespace game {

class BioCoreService;
class PlayerTransport;
class RaidSquadUnitsManager;
class ReviveEnemyKillerService;
class StaticEnemyBase;
class TdRaidLootTracker;
class TowerDefenseRaidSaveHandler;
class TowerDefenseRaidInfo;
class TowerDefenseRaidTaskProvider;
class TurretBuildSpotSaveHandler;
enum class RaidFall;

/// A visit to a defense raid: who takes part in it, and how far it is. One for each scene.
class TowerDefenseRaidHandler final : public Object, public IFirstSpawnEnemies {
public:
    struct Services : Dependencies {
        Ref<TowerDefenseRaidSaveHandler> Save;
        Ref<RaidSessionController> Session;
        Ref<TurretBuildSpotSaveHandler> BuildSpots;
        Ref<TowerDefenseRaidTaskProvider> Tasks;
        Ref<TdRaidLootTracker> Loot;
        Ref<BioCoreService> BioCores;
        Ref<IResourcesService> Resources;
        Ref<RaidSquadUnitsManager> Squad;
        Ref<ReviveEnemyKillerService> EnemyKiller;
        Ref<IMessagingService> Messages;
    };
    explicit TowerDefenseRaidHandler(Services services) : _services(std::move(services)) {}

    /// Goes on with the visit in which the game was closed, or begins a new one.
    void Initialize();
    /// None in a scene that was opened without a defense raid.
    const Ptr<TowerDefenseRaidInfo>& RaidInfo() const { return _raidInfo; }

    // A visit ends once, by one of these

    bool IsOver() const { return _isOver; }
    /// Its last step is done: she is paid. What she found counts as hers.
    void CompleteRaid();
    Event<> OnCompleted;
    void LeaveAfterComplete();
    /// She flies home before the end, without what she found.
    void AbandonRaid();
    /// She gives up after a fall, and keeps it.
    void ResetSession();
    /// It can't be played, or not to its end.
    void CallOff();

    // What it brought

    const TdRaidLootTracker& Loot() const { return *_services.Loot; }
    /// After the victory: what she found and what she was paid.
    const std::vector<ResourceCapacity>& RaidResultResources() const { return _resultResources; }
    const InventoryItems& RaidResultItems() const { return _resultItems; }
    bool CanDoubleResultResources() const { return !_isResultDoubled && !_resultResources.empty(); }
    void DoubleResultResources();

    // After a fall

    /// It is asked for again when the game was closed meanwhile.
    void RememberFall(RaidFall fall);
    RaidFall UnansweredFall() const;
    /// The ship is whole, the crew stands, and nobody is near them.
    void ReviveSession();
    void KillEnemiesAround(Vector3 place);

    // Waves, of all zones together
    int CurrentWaveIndex() const;  // how many are over
    int StartedWaveCount() const;
    int TotalWaves() const;
    void MarkWaveStarted(int waveNumber);
    void AdvanceWave();

    // Those who take part. Whoever builds the ground tells them.
    void RegisterTransport(const Ref<PlayerTransport>& transport);
    const Ref<PlayerTransport>& Transport() const { return _playerTransport; }
    void RegisterFinalEnemyBase(const Ref<StaticEnemyBase>& outpost);
    Ref<Transform> FinalEnemyBaseTransform() const;
    /// It can be hurt from now on, also when it comes only later.
    void ActivateFinalEnemyBase();
    void RegisterCutsceneFocusPoints(std::vector<Ref<Transform>> points) { _cutsceneFocusPoints = std::move(points); }
    const std::vector<Ref<Transform>>& CutsceneFocusPoints() const { return _cutsceneFocusPoints; }

    // Those who stand there from the start. Whoever was beaten doesn't come back in the same visit.
    bool IsFirstSpawnEnemyKilled(int spawnIndex) const;
    void RegisterFirstSpawnEnemy(const Ref<IEnemyDamageable>& enemy, int spawnIndex);
    /// Nobody else comes. Until then all are counted that the raid names.
    void CloseFirstSpawn() { _isFirstSpawnClosed = true; }
    int GetFirstSpawnEnemyTotalCount() const override;
    int GetKilledFirstSpawnEnemyCount() const override;
    const std::vector<Ref<IEnemyDamageable>>& GetActiveFirstSpawnEnemies() const override {
        return _activeFirstSpawnEnemies;
    }

private:
    void EndSession();
    void HandleFirstSpawnEnemyKilled(const Ref<IEnemyDamageable>& enemy, int spawnIndex);

    Services _services;
    Ptr<TowerDefenseRaidInfo> _raidInfo;
    Ref<PlayerTransport> _playerTransport;
    Ref<StaticEnemyBase> _outpost;
    bool _isOutpostActivationPending = false;
    std::vector<Ref<Transform>> _cutsceneFocusPoints;
    std::vector<Ref<IEnemyDamageable>> _activeFirstSpawnEnemies;
    bool _isFirstSpawnClosed = false;
    bool _isOver = false;
    std::vector<ResourceCapacity> _resultResources;
    InventoryItems _resultItems;
    bool _isResultDoubled = false;
};

}  // namespace game
