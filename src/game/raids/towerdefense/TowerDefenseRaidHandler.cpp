#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"

#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/buildspots/TurretBuildSpotSaveHandler.h"
#include "game/raids/loot/PlayerTransport.h"
#include "game/raids/loot/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenceRaidSaveHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"

namespace game {

void TowerDefenseRaidHandler::Initialize() {
    _raidInfo = Cast<TowerDefenseRaidInfo>(_services.Session->CurrentRaidInfo());
    if (!_raidInfo) return Log::Error("[TowerDefenseRaidHandler] CurrentRaidInfo is not TowerDefenseRaidInfo.");
    TowerDefenceRaidSaveHandler& save = *_services.Save;
    if (save.IsActiveSessionFor(_raidInfo->RaidId)) return;
    _services.BuildSpots->RemoveTimers(save.Data().TurretBuildSpots);
    save.StartSession(_raidInfo->RaidId);
    save.InstantlySave();
}

void TowerDefenseRaidHandler::ForgetSession() {
    _services.BuildSpots->RemoveTimers(_services.Save->Data().TurretBuildSpots);
    _services.Save->ClearSession();
    _services.Save->InstantlySave();
}

// Waves

int TowerDefenseRaidHandler::CurrentWaveIndex() const { return _services.Save->Data().CurrentWaveIndex; }
int TowerDefenseRaidHandler::StartedWaveCount() const { return _services.Save->Data().StartedWaveCount; }
int TowerDefenseRaidHandler::TotalWaves() const { return _raidInfo ? _raidInfo->TotalWaves() : 0; }

void TowerDefenseRaidHandler::MarkWaveStarted(int waveNumber) {
    if (_services.Save->TryMarkWaveStarted(waveNumber)) _services.Save->Save();
}

void TowerDefenseRaidHandler::AdvanceWave() {
    ++_services.Save->Data().CurrentWaveIndex;
    _services.Save->Save();
}

// Transport and outpost

void TowerDefenseRaidHandler::RegisterTransport(const Ref<PlayerTransport>& transport) {
    _playerTransport = transport;
    transport->OnDead.Add(
        Bind(this, [this] { _services.Messages->Publish(TowerDefenseRaidEvents::OnTDTransportDead()); }));
}

void TowerDefenseRaidHandler::RegisterFinalEnemyBase(const Ref<StaticEnemyBase>& outpost) {
    _outpost = outpost;
    OnFinalEnemyBaseRegistered(outpost->GetTransform());
    if (std::exchange(_isOutpostActivationPending, false)) outpost->Activate();
}

void TowerDefenseRaidHandler::ActivateFinalEnemyBase() {
    _isOutpostActivationPending = !_outpost;
    if (_outpost) _outpost->Activate();
}

// The first enemies

bool TowerDefenseRaidHandler::IsFirstSpawnEnemyKilled(int spawnIndex) const {
    return _services.Save->IsFirstSpawnEnemyKilled(spawnIndex);
}

int TowerDefenseRaidHandler::GetFirstSpawnEnemyTotalCount() const {
    return _raidInfo ? static_cast<int>(_raidInfo->FirstSpawnEnemyData.size()) : 0;
}

int TowerDefenseRaidHandler::GetKilledFirstSpawnEnemyCount() const {
    int count = 0;
    for (int i = 0; i < GetFirstSpawnEnemyTotalCount(); ++i) count += IsFirstSpawnEnemyKilled(i);
    return count;
}

void TowerDefenseRaidHandler::RegisterFirstSpawnEnemy(const Ref<IEnemyDamageable>& enemy, int spawnIndex) {
    _activeFirstSpawnEnemies.push_back(enemy);
    enemy->OnEnemyKilled.Add(Bind(this, [this, spawnIndex](const Ref<IEnemyDamageable>& killed) {
        HandleFirstSpawnEnemyKilled(killed, spawnIndex);
    }));
}

void TowerDefenseRaidHandler::HandleFirstSpawnEnemyKilled(const Ref<IEnemyDamageable>& enemy, int spawnIndex) {
    std::erase(_activeFirstSpawnEnemies, enemy);
    if (!_services.Save->TryMarkFirstSpawnEnemyKilled(spawnIndex)) return;
    _services.Save->Save();
    OnFirstSpawnEnemyKilled(GetKilledFirstSpawnEnemyCount());
}

}  // namespace game
