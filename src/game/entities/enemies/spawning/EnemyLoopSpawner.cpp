/*
 * Sends single enemies to points whose VisibilityChecker reports them unseen. Init ties the
 * spawner to the player's trigger and StartLoopSpawn opens the loop; both are needed before
 * anybody comes. While the player is inside, a repeating timer and the points' visibility events
 * lead to TrySpawn, where CanSpawn holds the conditions and a derived class supplies the data. Two
 * waiting times limit the flow, one for each place and one shared by all, and HandleGone frees a
 * place for the next enemy.
 */
#include "game/entities/enemies/spawning/EnemyLoopSpawner.h"

#include "game/config/GameConfig.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/entities/weapons/WeaponConfig.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/publisher/PublisherTuning.h"
#include "game/rendering/visuals/VisibilityChecker.h"

namespace game {

DEFINE_REFLECTION(InvisibleEnemySpawnPoint, NoBase, _spawnPoint, _targetPoint, _visibilityChecker)
DEFINE_REFLECTION(EnemyRequestData, NoBase, EnemyData, IsRangeWeapon)
DEFINE_REFLECTION(SimpleEnemyLoopSpawner, NoBase, _playerTrigger, _points)
DEFINE_REFLECTION(LevelEnemyLoopSpawner, SimpleEnemyLoopSpawner, _requestsByIq, _pause)
REGISTER_TYPE(InvisibleEnemySpawnPoint);

// Points

void InvisibleEnemySpawnPoint::FillUnset() {
    const Ref<Transform> self(Owner().Transform());
    if (!_spawnPoint) _spawnPoint = self;
    if (!_targetPoint) _targetPoint = self;
    if (!_visibilityChecker) _visibilityChecker = Owner().GetBelow<VisibilityChecker>(Inactive::Include);
}
void InvisibleEnemySpawnPoint::OnWake() {
    _visibilityChecker->OnVisibilityChanged.Add(Bind(this, [this] { OnVisibilityChanged(this); }));
}
bool InvisibleEnemySpawnPoint::IsVisible() const { return _visibilityChecker->IsVisible(); }

// Kinds

const EnemyRequestData* RequestsByIqSet::GetEnemyRequestData() {
    if (EnemyDataList.empty()) return nullptr;
    // Three kinds come as 1, 2, 0, 1. The check for an empty list also prevents a division by zero
    // here.
    _currentDataIndex = (_currentDataIndex + 1) % EnemyDataList.size();
    return &EnemyDataList[_currentDataIndex];
}

namespace {

void Arm(EnemyData& data, const EnemyRequestData& request) {
    if (request.IsRangeWeapon) {
        data.SetRangeWeaponData(GameConfig::Instance->Weapon->EnemyRangeWeapon.GetRandomRangeWeapon());
    }
}

}  // namespace

Ptr<EnemyData> LevelEnemyLoopSpawner::GetEnemyData() {
    constexpr int CurrentIQLevel = 1;
    RequestsByIqSet* best = nullptr;
    for (RequestsByIqSet& set : _requestsByIq) {
        // The highest set not above the level wins: of levels 0, 1 and 2 it is 1. It is held by
        // pointer so that the turn advances in the stored set and not in a copy.
        if (set.IQLevel <= CurrentIQLevel && (!best || set.IQLevel > best->IQLevel)) best = &set;
    }
    const EnemyRequestData* request = best ? best->GetEnemyRequestData() : nullptr;
    if (!request || !request->EnemyData) return nullptr;
    Ptr<EnemyData> data = request->EnemyData->Clone();
    Arm(*data, *request);
    return data;
}

void RaidEnemyLoopSpawner::SetRequests(RequestsByIqSet requests, float hpMultiplier, float damageMultiplier) {
    _requestsByIq = std::move(requests);
    _hpMultiplier = hpMultiplier;
    _damageMultiplier = damageMultiplier;
}

Ptr<EnemyData> RaidEnemyLoopSpawner::GetEnemyData() {
    const EnemyRequestData* request = _requestsByIq.GetEnemyRequestData();
    if (!request || !request->EnemyData) return nullptr;
    // The clone keeps the raid's factors out of the data that the request holds for later spawns.
    Ptr<EnemyData> data = request->EnemyData->Clone();
    data->SetRaidMultiplier(_hpMultiplier, _damageMultiplier);
    Arm(*data, *request);
    return data;
}

// Begin and end

void SimpleEnemyLoopSpawner::Init(float spawnDelay, Ref<PlayerSMController> player,
                                  Ref<EnemySpawnService> enemySpawnService) {
    _spawnDelay = spawnDelay;
    _player = std::move(player);
    // Must exist before HandlePlayerEntered below, which checks the places at once.
    _spawner = New<SimpleEnemySpawner>(std::move(enemySpawnService));
    _places.clear();
    for (const Ref<InvisibleEnemySpawnPoint>& point : _points) {
        if (point) _places.push_back({.Point = point});
    }
    if (_places.empty()) return;
    if (!_playerTrigger) return Log::Warning("Player trigger not assigned in SimpleEnemyLoopSpawner");
    _area.Add(_playerTrigger->OnEnter, Bind<&SimpleEnemyLoopSpawner::HandlePlayerEntered>(this));
    _area.Add(_playerTrigger->OnExit, Bind<&SimpleEnemyLoopSpawner::HandlePlayerLeft>(this));
    // The player may already stand inside, and then no entering event would start the checks.
    if (_playerTrigger->IsInside()) HandlePlayerEntered();
}

void SimpleEnemyLoopSpawner::StartLoopSpawn(float delay) {
    const auto start = [this] {
        _isSpawnStarted = true;
        CheckAll();
    };
    delay > 0 ? void(After(delay, Bind(this, start))) : start();
}

void SimpleEnemyLoopSpawner::Dispose() {
    _area.Clear();
    HandlePlayerLeft();
    // Timers still pending find no spawner in CanSpawn and send nobody.
    _spawner = nullptr;
}

// When

void SimpleEnemyLoopSpawner::HandlePlayerEntered() {
    // A second entry would subscribe twice to each point and start another chain of timers.
    if (std::exchange(_isPlayerInTrigger, true)) return;
    for (const Place& place : _places) {
        if (!place.Point) continue;
        _visibility.Add(place.Point->OnVisibilityChanged, Bind<&SimpleEnemyLoopSpawner::HandleVisibilityChanged>(this));
    }
    CheckPeriodically();
}

void SimpleEnemyLoopSpawner::HandlePlayerLeft() {
    _isPlayerInTrigger = false;
    _delayedSpawnCheck.Cancel();
    _visibility.Clear();
}

void SimpleEnemyLoopSpawner::CheckPeriodically() {
    // Arms its own next run, a chain that lasts until HandlePlayerLeft cancels it.
    _delayedSpawnCheck =
        After(_spawnDelay, Bind<&SimpleEnemyLoopSpawner::CheckPeriodically>(this), ClockKind::Unscaled);
    CheckAll();
}

void SimpleEnemyLoopSpawner::CheckAll() {
    // With a pause above 0 one pass sends one enemy at most, so the place that waited longest must
    // come first. Since sorting moves the places, handlers look them up by point or enemy.
    std::ranges::stable_sort(_places, {}, &Place::LastSpawnTime);  // they take turns
    for (Place& place : _places) TrySpawn(place);
}

void SimpleEnemyLoopSpawner::HandleVisibilityChanged(const Ref<InvisibleEnemySpawnPoint>& point) {
    const auto place = std::ranges::find(_places, point, &Place::Point);
    if (place != _places.end()) TrySpawn(*place);
}

float SimpleEnemyLoopSpawner::Pause() const { return PublisherTuning::remoteConfig.Current().DelayBetweenEnemy; }

bool SimpleEnemyLoopSpawner::CanSpawn(const Place& place) const {
    if (!_spawner || !_isSpawnStarted || !_isPlayerInTrigger || !place.Point || place.Enemy) return false;
    if (!place.Point->Owner().IsActive() || place.Point->IsVisible()) return false;
    if (!_player || _player->CurrentState() != PlayerType::Drag) return false;
    const float now = Clock::Time();
    // With a pause of 40 and a delay of 45, a last spawn elsewhere at 100 and one here at 90 allow
    // the next here at 140. The delay counts from the spawn, not from the death.
    return now - _lastGlobalSpawnTime >= Pause() && now - place.LastSpawnTime >= _spawnDelay;
}

// Who

void SimpleEnemyLoopSpawner::TrySpawn(Place& place) {
    if (!CanSpawn(place)) return;
    // Asked only after CanSpawn, because a call can move the turn on to the next kind.
    const Ptr<EnemyData> data = GetEnemyData();
    if (!data) return;
    const Ref<IEnemyDamageable> enemy =
        _spawner->SpawnEnemy({.EnemyData = data, .TargetPoint = place.Point->TargetPoint()}, place.Point->SpawnPoint());
    if (!enemy) return;
    place.Enemy = enemy;
    // A failed spawn leaves both times alone, so the next check may try again.
    place.LastSpawnTime = _lastGlobalSpawnTime = Clock::Time();
    enemy->OnEnemyKilled.Add(Bind<&SimpleEnemyLoopSpawner::HandleGone>(this));
}

/// Killed or put away: its body is used again, perhaps by somebody else.
void SimpleEnemyLoopSpawner::HandleGone(const Ref<IEnemyDamageable>& enemy) {
    const auto place = std::ranges::find(_places, enemy, &Place::Enemy);
    if (place == _places.end()) return;
    place->Enemy = {};
    if (!_spawner || !_isPlayerInTrigger) return;
    // Captures the point, as a sort may have moved the place by then. CanSpawn decides anew, so
    // nobody comes if the player has left or a periodic check has filled the place first.
    After(_spawnDelay, Bind(this, [this, point = place->Point] { HandleVisibilityChanged(point); }));
}

}  // namespace game
