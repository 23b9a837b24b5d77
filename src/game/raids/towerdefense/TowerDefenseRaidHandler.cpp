/*
 * Runs a visit from its start or resumption to one of four endings, with its progress kept in the
 * save rather than in this object. Initialize picks up or opens the session and hands the steps to
 * the task provider, whose events lead back to CompleteRaid or CallOff. The endings share _isOver,
 * so the first one wins and the others do nothing. The scene's transport, outpost and first
 * enemies register themselves as they appear, in whatever order.
 */
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/entities/squad/units/SquadUnitsManagers.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherLink.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/BioCoreService.h"
#include "game/raids/towerdefense/ReviveEnemyKillerService.h"
#include "game/raids/towerdefense/TdRaidLootTracker.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidTaskProvider.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"

namespace game {

void TowerDefenseRaidHandler::Initialize() {
    _raidInfo = Cast<TowerDefenseRaidInfo>(_services.Session->CurrentRaidInfo());
    // Leaves before anything is subscribed or saved; TotalWaves then answers 0.
    if (!_raidInfo) return Log::Error("[TowerDefenseRaidHandler] CurrentRaidInfo is not TowerDefenseRaidInfo.");
    TowerDefenseRaidSaveHandler& save = *_services.Save;
    if (!save.IsActiveSessionFor(_raidInfo->RaidId)) {
        // Reads the build spots of the earlier visit, so it has to come before StartSession.
        _services.BuildSpots->RemoveTimers(save.Data().TurretBuildSpots);
        save.StartSession(_raidInfo->RaidId);
        // Emptied before the bonus is added: the other way round, the bonus would be wiped out
        // too, and without it leftovers would add to the bonus.
        _services.BioCores->Reset();
        _services.BioCores->ApplyStartValueBonus();
        _services.Squad->RestBeforeVisit();
        save.InstantlySave();
    }
    _services.Loot->StartTracking();
    // Both are heard before Initialize is called, so an end reported during that call isn't
    // missed.
    _services.Tasks->OnAllTasksCompleted.Add(Bind<&TowerDefenseRaidHandler::CompleteRaid>(this));
    _services.Tasks->OnStuck.Add(Bind<&TowerDefenseRaidHandler::CallOff>(this));
    _services.Tasks->Initialize(*_raidInfo);
}

// The end

void TowerDefenseRaidHandler::EndSession() {
    _services.Tasks->Stop();
    _services.Loot->StopTracking();
    _services.BioCores->Reset();
    // Needs the visit's build spots, and therefore comes before ClearSession.
    _services.BuildSpots->EndVisit(_services.Save->Data().TurretBuildSpots);
    _services.Save->ClearSession();
    _services.Save->InstantlySave();
}

void TowerDefenseRaidHandler::CompleteRaid() {
    // Sets the mark and returns if it was set already, so a second call can't pay again.
    if (std::exchange(_isOver, true)) return;
    // Copied now, because EndSession clears the record from which both lists are made. The result
    // screen can go on using the copies.
    _resultResources = _services.Loot->CollectedResources();
    _resultItems = _services.Loot->CollectedItems();
    // Paid before anything is written: a kill in between would take it away.
    for (const ResourceCapacity& reward : _raidInfo->CompletionRewards) {
        if (!reward.Data || reward.Capacity <= 0) continue;
        _services.Resources->AddResource(reward.Data, reward.Capacity);
        // Pay is merged with what was found: 30 found and 50 paid give one entry of 80.
        const auto found = std::ranges::find(_resultResources, reward.Data, &ResourceCapacity::Data);
        if (found == _resultResources.end()) {
            _resultResources.push_back(reward);
        } else {
            found->Capacity += reward.Capacity;
        }
    }
    _services.Save->IncrementCompleted(_raidInfo->RaidId);
    PublisherLink::RaidCompleted(_raidInfo->RaidId);
    EndSession();
    OnCompleted();
}

void TowerDefenseRaidHandler::DoubleResultResources() {
    // Before the victory the result is empty, so there is nothing to double; afterwards it works
    // once.
    if (!CanDoubleResultResources()) return;
    _isResultDoubled = true;
    for (ResourceCapacity& result : _resultResources) {
        // Adds the same amount once more and then raises the shown figure: with 80 in the result,
        // 80 are added and 160 shown.
        _services.Resources->AddResource(result.Data, result.Capacity);
        result.Capacity *= 2;
    }
    _services.Save->InstantlySave();
}

void TowerDefenseRaidHandler::AbandonRaid() {
    if (std::exchange(_isOver, true)) return;
    // Has to precede EndSession, as it takes things back by the record that is cleared there.
    _services.Loot->LeaveBehind();
    EndSession();
    _services.Session->UnloadCurrentRaid();
}

void TowerDefenseRaidHandler::ResetSession() {
    if (std::exchange(_isOver, true)) return;
    // No LeaveBehind here, unlike in AbandonRaid: the loot stays with her.
    EndSession();
    _services.Session->UnloadCurrentRaid();
}

void TowerDefenseRaidHandler::CallOff() {
    if (std::exchange(_isOver, true)) return;
    EndSession();
    _services.Session->CallOff();
}

void TowerDefenseRaidHandler::LeaveAfterComplete() { _services.Session->UnloadCurrentRaid(); }

// After a fall

void TowerDefenseRaidHandler::RememberFall(RaidFall fall) {
    // After the end the session is cleared, and a fall written now would land in the save without
    // a visit.
    if (_isOver) return;
    _services.Save->Data().Fall = fall;
    _services.Save->InstantlySave();
}
RaidFall TowerDefenseRaidHandler::UnansweredFall() const { return _services.Save->Data().Fall; }

void TowerDefenseRaidHandler::ReviveSession() {
    // Raised before RememberFall, whose instant save then stores the count together with the
    // answered fall.
    ++_services.Save->Data().RevivalCount;
    RememberFall(RaidFall::None);
    _services.Squad->ReviveAllDeadUnits();
    // Without a transport only the squad is revived, as there is no place around which to clear
    // enemies.
    if (!_playerTransport) return;
    _playerTransport->ReviveAction();
    KillEnemiesAround(_playerTransport->GetPosition());
}
void TowerDefenseRaidHandler::KillEnemiesAround(Vector3 place) { _services.EnemyKiller->KillEnemiesInRadius(place); }

// Waves

int TowerDefenseRaidHandler::CurrentWaveIndex() const { return _services.Save->Data().CurrentWaveIndex; }
int TowerDefenseRaidHandler::StartedWaveCount() const { return _services.Save->Data().StartedWaveCount; }
int TowerDefenseRaidHandler::TotalWaves() const { return _raidInfo ? _raidInfo->TotalWaves() : 0; }

void TowerDefenseRaidHandler::MarkWaveStarted(int waveNumber) {
    // Saves only when the mark is new, so repeated calls for the same wave cost no write.
    if (_services.Save->TryMarkWaveStarted(waveNumber)) _services.Save->Save();
}

void TowerDefenseRaidHandler::AdvanceWave() {
    ++_services.Save->Data().CurrentWaveIndex;
    _services.Save->InstantlySave();
}

// Transport and outpost

void TowerDefenseRaidHandler::RegisterTransport(const Ref<PlayerTransport>& transport) {
    _playerTransport = transport;
    transport->OnDead.Add(
        Bind(this, [this] { _services.Messages->Publish(TowerDefenseRaidEvents::OnTDTransportDead()); }));
}

void TowerDefenseRaidHandler::RegisterFinalEnemyBase(const Ref<StaticEnemyBase>& outpost) {
    _outpost = outpost;
    // Makes up for an activation that was asked for before the outpost was there, and clears the
    // request so that it counts once.
    if (std::exchange(_isOutpostActivationPending, false)) outpost->Activate();
}

Ref<Transform> TowerDefenseRaidHandler::FinalEnemyBaseTransform() const {
    return _outpost ? _outpost->GetTransform() : nullptr;
}

void TowerDefenseRaidHandler::ActivateFinalEnemyBase() {
    // Remembers the request only while the outpost is missing; RegisterFinalEnemyBase carries it
    // out later.
    _isOutpostActivationPending = !_outpost;
    if (_outpost) _outpost->Activate();
}

// The first enemies

bool TowerDefenseRaidHandler::IsFirstSpawnEnemyKilled(int spawnIndex) const {
    return _services.Save->IsFirstSpawnEnemyKilled(spawnIndex);
}

int TowerDefenseRaidHandler::GetFirstSpawnEnemyTotalCount() const {
    // On a slow machine the curtain goes up before they come, also when she comes back to those who are left.
    if (_raidInfo && !_isFirstSpawnClosed) return static_cast<int>(_raidInfo->FirstSpawnEnemyData.size());
    // A kill moves an enemy from one number to the other, so the total holds: 2 killed and 3
    // active make 5, then 3 and 2.
    return GetKilledFirstSpawnEnemyCount() + static_cast<int>(_activeFirstSpawnEnemies.size());
}

int TowerDefenseRaidHandler::GetKilledFirstSpawnEnemyCount() const {
    return static_cast<int>(_services.Save->Data().KilledFirstEnemySpawnIndices.size());
}

void TowerDefenseRaidHandler::RegisterFirstSpawnEnemy(const Ref<IEnemyDamageable>& enemy, int spawnIndex) {
    _activeFirstSpawnEnemies.push_back(enemy);
    // The place is captured along with the handler, since the save knows the beaten by their spawn
    // index and not by the enemy object.
    enemy->OnEnemyKilled.Add(Bind(this, [this, spawnIndex](const Ref<IEnemyDamageable>& killed) {
        HandleFirstSpawnEnemyKilled(killed, spawnIndex);
    }));
}

void TowerDefenseRaidHandler::HandleFirstSpawnEnemyKilled(const Ref<IEnemyDamageable>& enemy, int spawnIndex) {
    // Removed before the event goes out, so that listeners no longer find the enemy among the
    // active ones.
    std::erase(_activeFirstSpawnEnemies, enemy);
    // A place that is marked already is neither counted nor announced a second time.
    if (!_services.Save->TryMarkFirstSpawnEnemyKilled(spawnIndex)) return;
    _services.Save->Save();
    OnFirstSpawnEnemyKilled(GetKilledFirstSpawnEnemyCount());
}

}  // namespace game
