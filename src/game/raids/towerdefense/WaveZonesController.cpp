/*
 * Leads the raid from wave to wave through its zones. A zone index and a wave index within that
 * zone say where it is; Initialize works them out from the saved progress, and HandleWaveCleared
 * moves them on. Between waves the trigger and the countdown offer the next one, and both lead to
 * StartCurrentWave, which listens to the zone until the wave is cleared. When no wave is left, the
 * final enemy base is activated. Construct has to come before Initialize, which uses the services.
 */
#include "game/raids/towerdefense/WaveZonesController.h"

#include "game/audio/SoundHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/AdvertEvents.h"
#include "game/raids/IRaidHud.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidTaskProvider.h"
#include "game/raids/towerdefense/WaveStartInformTrigger.h"
#include "game/raids/towerdefense/WaveZone.h"
#include "game/raids/towerdefense/WaveZoneSceneObject.h"
#include "game/turrets/buildspots/IBuildInteractionLock.h"

namespace game {

DEFINE_REFLECTION(WaveZonesController, NoBase, _waveStartTrigger, _autoStartView, _transportHpView)
REGISTER_TYPE(WaveZonesController);

void WaveZonesController::Install(Container& container) {
    container.Bind<WaveZonesController, IWaveZonesController, IWaveProgressSource>().Instance(*this);
}

void WaveZonesController::Construct(Services services) {
    _services = std::move(services);
    _zoneSceneObject = New<WaveZoneSceneObject>(*this, _services.Player);
}

// Where it is

const std::vector<TowerDefenseZoneConfig>& WaveZonesController::Configs() const {
    // Static, since a reference to it is returned.
    static const std::vector<TowerDefenseZoneConfig> none;
    return _services.Raid->RaidInfo() ? _services.Raid->RaidInfo()->ZoneConfigs : none;
}

Ref<WaveZone> WaveZonesController::CurrentZone() const {
    return _currentZoneIndex < _zones.size() ? _zones[_currentZoneIndex] : nullptr;
}

// Null when the zones, their configs or the zone's waves are used up; callers take that as nothing
// left to start here. Otherwise it points into the raid's config and isn't a copy.
const EnemyWave* WaveZonesController::CurrentWave() const {
    if (!CurrentZone() || _currentZoneIndex >= Configs().size()) return nullptr;
    const std::vector<EnemyWave>& waves = Configs()[_currentZoneIndex].Waves;
    return _currentWaveIndexInZone < waves.size() ? &waves[_currentWaveIndexInZone] : nullptr;
}

int WaveZonesController::TotalWaves() const { return _services.Raid->TotalWaves(); }
int WaveZonesController::StartedWaveCount() const { return _services.Raid->StartedWaveCount(); }
int WaveZonesController::CurrentWaveKilledEnemyCount() const {
    // The zone keeps the count of its last wave, so between waves 0 is given instead.
    return _isWaveInProgress && CurrentZone() ? CurrentZone()->KilledCount() : 0;
}

// Numbers run from 1 through all zones: with zones of 3 and 2 waves, number 4 is the first wave of
// the second. A number below 1 or past the end gives 0.
int WaveZonesController::GetWaveEnemyCount(int waveNumber) const {
    for (const TowerDefenseZoneConfig& zone : Configs()) {
        for (const EnemyWave& wave : zone.Waves) {
            if (--waveNumber == 0) return WaveZone::CountEnemies(wave);
        }
    }
    return 0;
}

std::vector<Ref<Transform>> WaveZonesController::ActiveEnemyTransforms() const {
    std::vector<Ref<Transform>> transforms;
    if (!CurrentZone()) return transforms;
    for (const Ref<IEnemyDamageable>& enemy : CurrentZone()->ActiveEnemies()) {
        if (enemy) transforms.push_back(enemy->GetTransform());
    }
    return transforms;
}

Ref<Transform> WaveZonesController::CurrentZoneInfoTriggerPoint() const {
    return CurrentZone() ? CurrentZone()->InfoTriggerPoint() : nullptr;
}
Ref<ISceneTaskObject> WaveZonesController::CurrentZoneTaskObject() const { return _zoneSceneObject; }

// Between waves

void WaveZonesController::Initialize(std::vector<Ref<WaveZone>> zones) {
    _zones = std::move(zones);
    _transportHpView->Hide();
    _autoStartView->OnStartNowPressed.Add(Bind<&WaveZonesController::StartCurrentWave>(this));
    // Any finished task may open the gate of the waiting wave. A trigger already there is left
    // alone, or its growing in would start over.
    _gates.Add(_services.Tasks->OnTaskComplete, Bind(this, [this] {
                   if (!_waveStartTrigger->Owner().IsActiveSelf()) RefreshWaveStartTrigger();
               }));
    // Needed once: until a step is done the countdown refuses to start, and this catches up on it.
    // If a wave is running then, PrepareNextWave does so after it.
    _firstTask.Add(_services.Tasks->OnTaskComplete, Bind(this, [this] {
                       _firstTask.Clear();
                       if (!_isWaveInProgress) StartAutoStartCountdownIfNeeded();
                   }));
    RestorePosition();
    PrepareNextWave();
}

// With zones of 3 and 2 waves and a saved index of 4, the first zone takes 3 and is opened, and
// the 1 left means the second wave of the second zone. An index of 5 opens both and leaves no
// current zone.
void WaveZonesController::RestorePosition() {
    _completedWaveCount = std::max(_services.Raid->CurrentWaveIndex(), 0);
    auto rest = static_cast<size_t>(_completedWaveCount);
    for (; CurrentZone() && _currentZoneIndex < Configs().size(); ++_currentZoneIndex) {
        const size_t waves = Configs()[_currentZoneIndex].Waves.size();
        if (rest < waves) break;
        rest -= waves;
        CurrentZone()->OpenZone();
    }
    _currentWaveIndexInZone = rest;
}

void WaveZonesController::PrepareNextWave() {
    // Also reached straight from Initialize, when the saved progress has all waves behind it.
    if (!CurrentWave()) {
        _waveStartTrigger->Hide();
        CancelAutoStart();
        return _services.Raid->ActivateFinalEnemyBase();
    }
    const Transform& point = *CurrentZone()->InfoTriggerPoint();
    _waveStartTrigger->Owner().Transform().SetPosition(point.Position());
    _waveStartTrigger->Owner().Transform().SetRotation(point.Rotation());
    RefreshWaveStartTrigger();
    StartAutoStartCountdownIfNeeded();
}

bool WaveZonesController::CanStartCurrentWave() const {
    // A current wave implies a current zone, so the zone can be used after this test.
    return !_isWaveInProgress && CurrentWave() &&
           CurrentZone()->IsWaveStartAvailable(*_services.Tasks, static_cast<int>(_currentWaveIndexInZone));
}

void WaveZonesController::RefreshWaveStartTrigger() {
    CanStartCurrentWave() ? _waveStartTrigger->Show() : _waveStartTrigger->Hide();
}

void WaveZonesController::StartAutoStartCountdownIfNeeded() {
    // Comes before the tests, so that a repeated call never leaves two countdowns running.
    CancelAutoStart();
    const EnemyWave* wave = CurrentWave();
    const bool hasDoneAnything = _services.Tasks->CompletedStepCount() > 0;
    if (!hasDoneAnything || !wave || wave->AutoStartDelay <= 0) return;
    // Rounded up to whole seconds: a delay of 12.3 counts down from 13, after the pause at the
    // start of CountDown.
    CountDown(static_cast<int>(std::ceil(wave->AutoStartDelay)), _autoStart.Renew()).Forget();
}

Task<> WaveZonesController::CountDown(int seconds, CancelToken token) {
    constexpr float Breath = 5;
    co_await Seconds(Breath).With(token);
    _services.Messages->Publish(TDWaveAnnouncedBroadcast());
    _autoStartView->SetWaveNumber(CurrentWaveNumber(), TotalWaves());
    for (int remaining = seconds; remaining > 0; --remaining) {
        _autoStartView->ShowCountdown(static_cast<float>(remaining), static_cast<float>(seconds));
        co_await Seconds(1).With(token);
    }
    // This cancels the coroutine's own token, which does no harm as the last step: nothing is
    // awaited after it.
    StartCurrentWave();
}

void WaveZonesController::CancelAutoStart() {
    _autoStart.Cancel();
    _autoStartView->Hide();
}

// A wave

void WaveZonesController::OnWaveStartRequested() {
    if (CanStartCurrentWave()) StartCurrentWave();
}

void WaveZonesController::StartCurrentWave() {
    const EnemyWave* wave = CurrentWave();
    // The countdown, its button and the trigger can each ask; whoever comes second finds the wave
    // running.
    if (_isWaveInProgress || !wave) return;
    CancelAutoStart();
    _isWaveInProgress = true;
    _waveStartTrigger->Hide();
    // Captured by value below, so that progress is reported under the number with which the wave
    // began.
    const int number = CurrentWaveNumber();
    const Ref<WaveZone> zone = CurrentZone();
    _wave.Add(zone->OnWaveCleared, Bind<&WaveZonesController::HandleWaveCleared>(this));
    _wave.Add(zone->OnWaveProgressChanged,
              Bind(this, [this, number](int killed, int all) { OnWaveProgressChanged(number, killed, all); }));
    _services.Raid->MarkWaveStarted(number);
    OnWaveStarted(number);
    if (_services.Sounds) _services.Sounds->PlayWaveStart();
    TrackTransport();
    _services.BuildLock->Lock();
    // Only after the subscriptions above, since it reports a progress of 0 at once.
    zone->StartWave(*wave);
    _services.Messages->Publish(TDWaveStartedBroadcast());
}

// These subscriptions join those of the zone in _wave, so HandleWaveCleared drops them together.
void WaveZonesController::TrackTransport() {
    const Ref<PlayerTransport>& transport = _services.Raid->Transport();
    const auto refresh = Bind<&WaveZonesController::RefreshTransportHp>(this);
    _wave.Add(transport->OnDamageReceived, refresh);
    _wave.Add(transport->OnDead, refresh);
    _wave.Add(transport->OnRevived, refresh);
    _transportHpView->BindTarget(transport->GetTransform());
    // The events tell only of changes, so the first value is set here.
    RefreshTransportHp();
}

void WaveZonesController::RefreshTransportHp() {
    const Ref<PlayerTransport>& transport = _services.Raid->Transport();
    _transportHpView->SetTransportHp(transport->CurrentHp(), transport->MaxHp());
}

void WaveZonesController::HandleWaveCleared() {
    // Without this, the next wave would add its handlers to the old ones, and its end would be
    // counted twice in the same zone.
    _wave.Clear();
    _transportHpView->Hide();
    _isWaveInProgress = false;
    _services.BuildLock->Unlock();
    ++_currentWaveIndexInZone;
    ++_completedWaveCount;
    OnWaveCleared(_completedWaveCount);
    _services.Raid->AdvanceWave();
    _services.Messages->Publish(TDWaveCompletedBroadcast());
    EventHolder<AdvertEvents::AskInterstitial>::CallEvent({"int_after_wave_cleared"});
    // After the last of 3 waves the index is 3 and finds none. The zone must be opened before its
    // index moves on, as CurrentZone would then be the next one or null.
    if (!CurrentWave()) {
        CurrentZone()->OpenZone();
        ++_currentZoneIndex;
        _currentWaveIndexInZone = 0;
    }
    PrepareNextWave();
}

}  // namespace game
