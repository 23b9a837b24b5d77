/*
 * Runs a box from the player's arrival to the payout. Entering the trigger starts two timers and
 * two body tweens; leaving cancels the timers and sends the body back, and staying for the whole
 * wait calls Open. Open works once: it marks the box as opened, plays what is seen, heard and
 * felt, and then hands the config's drops to one of two routes. As particles, they are paid by the
 * particle service when they land; as icons, they are stored at once and only the counters wait
 * for the flights.
 */
#include "game/loot/StashBoxController.h"

#include "engine/objects/Pool.h"
#include "game/audio/SoundHandler.h"
#include "game/device/HapticController.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/entities/character/CameraEvents.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/loot/DestructionPieces.h"
#include "game/loot/IResourceParticleService.h"
#include "game/loot/LootableEvents.h"
#include "game/loot/StashBoxProgressView.h"
#include "game/loot/observers/SearchObservers.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"

namespace game {

REGISTER_TYPE(StashBoxConfig);
DEFINE_REFLECTION(StashBoxController, NoBase, _config, _observerById, _isEmitDropResource, _trigger, _boxBody, _lid,
                  _openFX, _emitPoint, _destroyPieces, _waypointPoint, _progressView, _countdownShrinkScale,
                  _openBodyDuration, _openBodyCurve, _resetDuration, _resetCurve, _shakeStrength, _shakeVibrato,
                  _shakeRandomness, _openShakeType, _hapticInterval, _lidFlyHeight, _lidFlyOffset, _lidFlyDuration,
                  _lidFlyYCurve, _lidFlyXZCurve, _lidFlipAngles, _lidFlipCurve)
REGISTER_TYPE(StashBoxController);

namespace {

bool IsAny(const ResourceCapacity& drop) { return drop.Data && drop.Capacity > 0; }

}  // namespace

// Services holds references and can't be assigned, so it is built in place. It has to be there
// before OnStart, which may begin the countdown at once.
void StashBoxController::Construct(Services services) { _services.emplace(std::move(services)); }
void StashBoxController::Initialize(const Ptr<StashBoxConfig>& config) {
    if (config) _config = config;
}

Ref<Transform> StashBoxController::GetTransform() const { return _waypointPoint.Or(Owner().Transform()); }
std::string StashBoxController::ObservableID() const { return _observerById ? _observerById->ID() : ""; }

void StashBoxController::OnStart() {
    _visits.Add(_trigger->OnEnter, Bind<&StashBoxController::BeginCountdown>(this));
    _visits.Add(_trigger->OnExit, Bind<&StashBoxController::CancelCountdown>(this));
    // The player may have entered before the subscription, with no OnEnter left to come.
    if (_trigger->IsInside()) BeginCountdown();
}
void StashBoxController::OnDestroy() {
    _bodyScaleTween.Kill();
    _bodyShakeTween.Kill();
}

void StashBoxController::BeginCountdown() {
    if (_isOpened) return;
    if (_progressView) _progressView->ShowCountdown(CountdownDuration);
    // InQuad starts slowly: with a target of 0.85, half the wait covers a quarter of the 0.15, and
    // the body stands at 0.9625.
    ScaleBody(_countdownShrinkScale, CountdownDuration, Ease::InQuad);
    _bodyShakeTween = Tween::ShakePosition(_boxBody, CountdownDuration, Vector3::One * _shakeStrength, _shakeVibrato,
                                           _shakeRandomness, false);
    _opening = After(CountdownDuration, Bind<&StashBoxController::Open>(this));
    Tick(0);
}

void StashBoxController::CancelCountdown() {
    _opening.Cancel();
    _tick.Cancel();
    if (_progressView) _progressView->HideCountdown();
    _bodyShakeTween.Complete();  // back to its place
    ScaleBody(1, _resetDuration, _resetCurve);
}

void StashBoxController::ScaleBody(float scale, float seconds, EaseFunction ease) {
    // One scale tween at a time, or the shrinking and the reset would pull at the same body.
    _bodyScaleTween.Kill();
    _bodyScaleTween = Tween::Scale(_boxBody, Vector3::One * scale, seconds).SetEase(std::move(ease));
}

// The phone ticks faster and faster.
void StashBoxController::Tick(float elapsed) {
    if (elapsed >= CountdownDuration) return;
    _services->Haptics.PlayLight();
    // With 0.5 and 0.08 the pause is 0.5 at the start and 0.29 at half time. Both have to be above
    // zero: elapsed grows by the pauses alone, and the chain ends by itself only when it reaches
    // the full wait.
    const float interval = Lerp(_hapticInterval.X, _hapticInterval.Y, elapsed / CountdownDuration);
    _tick = After(interval, Bind(this, [this, next = elapsed + interval] { Tick(next); }), ClockKind::Unscaled);
}

void StashBoxController::Open() {
    // Set before the waypoint event, so that a listener asking IsAvailable gets false.
    if (std::exchange(_isOpened, true)) return;
    OnDeactivateAsWaypointTarget(*this);
    _trigger->DisableTrigger();  // ends the wait
    if (_openFX) _openFX->Play();
    const Vector3 place = _emitPoint->Position();
    if (_services->Sounds) _services->Sounds->PlayStashBoxOpen(place);
    _services->Haptics.PlayHeavy();
    EventHolder<CameraEvents::OnShakeAsked>::CallEvent({_openShakeType});
    _services->MessagingService.Publish(StashBoxOpenedMessage{});

    // Comes after the trigger is disabled: should that raise OnExit, CancelCountdown starts a
    // reset, and this later tween replaces it.
    ScaleBody(1, _openBodyDuration, _openBodyCurve);
    ThrowLid();
    if (_destroyPieces) {
        Pool::Take(*_destroyPieces, _boxBody->Position(), _boxBody->Rotation())->VisualizeDestroy(place);
    }
    if (_config) _isEmitDropResource ? DropAsParticles() : DropAsIcons().Forget();
}

void StashBoxController::ThrowLid() {
    // Targets count from where the lid rests. Height has a tween of its own so that it can follow
    // another curve than the sideways flight, whose offset holds X and Z. All four tweens last
    // equally long, so the lid can be hidden when the height is done.
    const Vector3 rest = _lid->LocalPosition();
    Tween::LocalMoveX(_lid, rest.X + _lidFlyOffset.X, _lidFlyDuration).SetEase(_lidFlyXZCurve);
    Tween::LocalMoveZ(_lid, rest.Z + _lidFlyOffset.Y, _lidFlyDuration).SetEase(_lidFlyXZCurve);
    Tween::LocalRotate(_lid, _lidFlipAngles, _lidFlyDuration, RotateMode::AddLocal).SetEase(_lidFlipCurve);
    Tween::LocalMoveY(_lid, rest.Y + _lidFlyHeight, _lidFlyDuration)
        .SetEase(_lidFlyYCurve)
        .OnComplete(Bind(this, [this] { _lid->Owner().SetActive(false); }));
}

void StashBoxController::DropAsParticles() {
    for (const ResourceCapacity& drop : _config->Drops) {
        if (IsAny(drop)) _services->Particles.Drop(drop, _emitPoint->Position());
    }
}

Task<> StashBoxController::DropAsIcons() {
    // The store first: she may leave the raid before the icons have flown.
    const std::vector<ResourceCapacity> drops = _config->Drops;
    for (const ResourceCapacity& drop : drops) {
        if (IsAny(drop)) _services->Resources.AddResourceSilent(drop.Data, drop.Capacity);
    }
    constexpr float Between = 0.1f;  // seconds
    // The waits in this loop are why it walks a copy: Initialize could put another config in place
    // meanwhile.
    for (const ResourceCapacity& drop : drops) {
        if (!IsAny(drop)) continue;
        const auto land = [this, resource = drop.Data] {
            _services->Counters.RefreshCounter(resource, _services->Resources.GetResourceCount(resource));
        };
        if (_services->Flights) {
            _services->Flights->Play(drop.Data->Icon, ResourceCounterType::Resource, _emitPoint->Position(),
                                     drop.Capacity, Bind(this, land));
        } else {
            land();
        }
        co_await Seconds(Between);
    }
}

}  // namespace game
