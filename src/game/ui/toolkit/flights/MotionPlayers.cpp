/*
 * Sends icons to and from the resource counters, with sounds and a callback for their landing. A
 * player asks the registry for the counter, runs onComplete at once if there is nothing to fly,
 * and otherwise hands FlyInTurn a function that makes the motion of one icon for a given delay.
 * FlyInTurn starts the flights and counts their landings. The flick, which has one icon, goes
 * straight to the icon service instead. Where a flight ends at a fallback counter, its tween is
 * passed to EnableFallback.
 */
#include "game/ui/toolkit/flights/MotionPlayers.h"

#include "game/audio/SoundHandler.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/ui/toolkit/flights/IconMotions.h"
#include "game/ui/toolkit/flights/MotionConfigs.h"

namespace game {
namespace {

constexpr auto GemSound = [](SoundHandler& sounds) { sounds.GemSound(); };

/// A sound for each landing.
template <class Play>
Callback Sound(const FlightServices& services, Play play) {
    // Captures the handler and play by value, as the callback may run after Play has returned.
    // Without a handler the landing is silent.
    return Bind([sounds = services.Sounds, play] {
        if (sounds) play(*sounds);
    });
}

/// Sends one icon after the other. The tween that comes back completes when all have landed, after the callback.
template <class MakeMotion>
Tween FlyInTurn(const FlightServices& services, const Ptr<Sprite>& icon, int count, float spawnDelay,
                MakeMotion motionAfter, Callback onEach, Callback onComplete) {
    // Nothing is put into this sequence: it stays paused until the last landing completes it by
    // hand.
    const Tween allLanded = NewSequence();
    allLanded.Pause();
    // One countdown for all flights: with 3 icons, left goes 2, 1, 0 and onComplete runs on the
    // third landing. This needs the copies of onLanded to share the same left. A count of 0 would
    // start nothing and so never get here, which is why the players turn back below 1 and why
    // MaxCount has to be at least 1.
    const Callback onLanded = Bind([left = count, allLanded, onEach, onComplete]() mutable {
        onEach();
        if (--left > 0) return;
        onComplete();
        allLanded.Complete();
    });
    for (int i = 0; i < count; ++i) {
        // With a spawnDelay of 0.05 the icons wait 0, 0.05, 0.1 and so on. If the icon service
        // skips the flights, the landings come inside this loop and the tween is already complete
        // when it is returned.
        services.Icons.Play(icon, motionAfter(static_cast<float>(i) * spawnDelay), onLanded);
    }
    return allLanded;
}

// Only measures time, apart from the game's time scale; there is nothing to call at its end.
Tween RealTimeDelay(float seconds) { return DelayedCall(seconds, {}).SetUnscaled(); }

}  // namespace

void ToUICounterMotionPlayer::Play(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from,
                                   int count, Callback onComplete) {
    const CounterTarget target = _services.Counters.GetActiveCounter(counter);
    // onComplete runs even if nothing flies, so a caller may wait for it.
    if (count < 1 || target.IsNowhere()) return onComplete();
    // May capture by reference, since FlyInTurn calls it only in its loop, before Play returns.
    const auto motion = [&](float delay) {
        return WorldPositionToUICounterMotion(from, target, _config.StartIconSize, target.IconSize, delay,
                                              _config.Radius);
    };
    const Tween flight = FlyInTurn(_services, icon, std::min(count, _config.MaxCount), _config.SpawnDelay, motion,
                                   Sound(_services, GemSound), onComplete);
    if (target.IsFallback) _services.Counters.EnableFallback(flight);
}

Tween ToUICounterMotionPlayer::PlayWithTween(const Ptr<Sprite>& icon, ResourceCounterType counter,
                                             const FlightPoint& from, int count, Callback onComplete) {
    Play(icon, counter, from, count, std::move(onComplete));
    // Worked out from the config, not from the flights: by default 15 icons are capped at 10, so 9
    // follow the first, and 0.2 + 0.4 + 9 * 0.05 gives 1.05 seconds. The lower bound of 1 keeps
    // the followers from going below 0.
    const int followers = std::clamp(count, 1, _config.MaxCount) - 1;
    return RealTimeDelay(_config.FirstIconArrivalDelay() + _config.SpawnDelay * static_cast<float>(followers));
}

float ArcMotionPlayer::FirstIconArrivalDelay() const { return _config.FirstIconArrivalDelay(); }
float ArcMotionPlayer::GetTotalDelay(int count) const {
    // With the default values one icon takes 0.35 seconds, and 10 or more take 0.35 + 9 * 0.04 =
    // 0.71. std::clamp needs MaxCount to be 1 or more.
    return _config.MotionDuration + _config.SpawnDelay * static_cast<float>(std::clamp(count, 1, _config.MaxCount) - 1);
}

void ArcMotionPlayer::Play(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from, int count,
                           Callback onComplete) {
    const CounterTarget target = _services.Counters.GetActiveCounter(counter);
    if (count < 1 || target.IsNowhere()) return onComplete();
    const auto motion = [&](float delay) {
        ArcToCounterMotion arc = _config.Arc(from, target, delay);
        // Arc leaves the icon at its starting size; at a counter it has to end as large as the
        // counter's own icon.
        arc.EndSize = target.IconSize;
        return arc;
    };
    const auto land = [counter](SoundHandler& sounds) {
        counter == ResourceCounterType::Resource ? sounds.PlayResourceCollect() : sounds.GemSound();
    };
    const Tween flight = FlyInTurn(_services, icon, std::min(count, _config.MaxCount), _config.SpawnDelay, motion,
                                   Sound(_services, land), onComplete);
    if (target.IsFallback) _services.Counters.EnableFallback(flight);
}

Tween ArcMotionPlayer::PlayWithTween(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from,
                                     int count, Callback onComplete) {
    // onComplete still comes from the last landing; the tween below runs on its own clock.
    Play(icon, counter, from, count, std::move(onComplete));
    return RealTimeDelay(GetTotalDelay(count));
}

// A RectTransform picks this overload and its arc, a FlightPoint the one below with its scatter. A
// caller who converts the rect first gets the other flight.
void ArcMotionPlayer::Play(const Ptr<ResourceData>& resource, ResourceCounterType counter, const RectTransform& target,
                           int count, Callback onComplete) {
    const CounterTarget start = _services.Counters.GetActiveCounter(counter);
    if (count < 1 || start.IsNowhere()) return onComplete();
    const FlightPoint end = target;
    FlyInTurn(
        _services, resource->Icon, std::min(count, _config.MaxCount), _config.SpawnDelay,
        [&](float delay) { return _config.Arc(start, end, delay); }, Sound(_services, GemSound), onComplete);
}

void ArcMotionPlayer::Play(const Ptr<ResourceData>& resource, ResourceCounterType counter, const FlightPoint& target,
                           int count, Callback onComplete) {
    const CounterTarget start = _services.Counters.GetActiveCounter(counter);
    if (count < 1 || start.IsNowhere()) return onComplete();
    const auto motion = [&](float delay) {
        // Takes the scatter settings in place of ArcAmplitude, which has no part in this flight.
        CounterScatterToWorldMotion way(start, target);
        way.StartSize = _config.StartIconSize;
        way.Delay = delay;
        way.ScatterRadius = _config.ScatterRadius;
        way.ScatterDuration = _config.ScatterDuration;
        way.ScatterCurve = _config.ScatterCurve;
        way.MotionDuration = _config.MotionDuration;
        way.MotionCurve = _config.MotionCurve;
        way.SpawnScale = _config.SpawnScale;
        return way;
    };
    FlyInTurn(_services, resource->Icon, std::min(count, _config.MaxCount), _config.SpawnDelay, motion,
              Sound(_services, GemSound), onComplete);
}

void RadiusToWorldMotionPlayer::Play(const Ptr<ResourceData>& resource, const FlightPoint& target, int count,
                                     Callback onComplete) {
    const CounterTarget start = _services.Counters.GetActiveCounter(ResourceCounterType::Resource);
    // A fallback counter turns the call back here: no icon leaves it, and onComplete runs at once.
    if (count < 1 || start.IsFallback) return onComplete();
    // Goes in as onComplete, not as onEach, so the sound comes once, with the last icon.
    const auto arrive = [sounds = _services.Sounds, resource, onComplete] {
        if (sounds && resource->InteractSound) sounds->PlayResource(resource->InteractSound);
        onComplete();
    };
    // The scatter time serves as the spawn delay: at 0.2 the third icon sets off after 0.4
    // seconds.
    FlyInTurn(
        _services, resource->Icon, std::min(count, _config.MaxCount), _config.Radius.RadiusDuration,
        [&](float delay) { return CanvasRadiusMotion(start, target, delay, _config.Radius); }, {}, Bind(arrive));
}

void ConvertedPickupMotionPlayer::Play(const Ptr<ResourceData>& resource, const FlightPoint& from,
                                       ResourceCounterType counter, int count, Callback onComplete) {
    const CounterTarget target = _services.Counters.GetActiveCounter(counter);
    if (count < 1 || target.IsNowhere()) return onComplete();
    if (_services.Sounds) _services.Sounds->PlayResourceLandTick();
    // Takes the material out now, so the landing doesn't need the resource.
    const auto land = [material = resource->CollectMaterial](SoundHandler& sounds) {
        sounds.PlayResourceCollect(material);
    };
    // With a spawn delay of 0 and a motion that ignores its argument, no icon waits for another.
    const Tween flight = FlyInTurn(
        _services, resource->Icon, std::min(count, _config.MaxCount), 0,
        [&](float) { return ConvertedPickupMotion(from, target, _config.Radius, _config.Path); },
        Sound(_services, land), onComplete);
    if (target.IsFallback) _services.Counters.EnableFallback(flight);
}

void FlickToUIMotionPlayer::Play(const Ptr<ResourceData>& resource, const FlightPoint& from, Callback onComplete,
                                 std::optional<int> countSnapshot) {
    const auto arrive = [this, resource, onComplete, countSnapshot] {
        // Without a snapshot the count is the one at landing, not at the start. The refresh
        // service is told before the sound plays and before the caller hears of it.
        _refresh.NotifyPickedUp(resource, 1, countSnapshot.value_or(_resources.GetResourceCount(resource)));
        if (_services.Sounds) _services.Sounds->PlayResourceCollect(resource->CollectMaterial);
        onComplete();
    };
    if (_services.Sounds) _services.Sounds->PlayResourceLandTick();
    const CounterTarget target = _services.Counters.GetActiveCounter(ResourceCounterType::Resource);
    // With no counter to fly to, the pickup is still reported: arrive runs at once.
    if (target.IsNowhere()) return arrive();
    const FlickToUIMotion motion(from, target, _config.Path, _config.Flick, _config.StartIconSize, target.IconSize);
    // The icon service completes this tween just before it calls arrive, while FlyInTurn completes
    // its own after onComplete.
    const Tween flight = _services.Icons.Play(resource->Icon, motion, Bind(this, arrive));
    if (target.IsFallback) _services.Counters.EnableFallback(flight);
}

}  // namespace game
