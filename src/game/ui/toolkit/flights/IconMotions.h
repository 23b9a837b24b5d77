#pragma once

#include "game/ui/toolkit/flights/FlightPoint.h"
#include "game/ui/toolkit/flights/IUIIconMotionService.h"
#include "game/ui/toolkit/flights/MotionParams.h"

// The ways that icons take. A delay comes before the icon moves; until then it waits at its start. All run in real
// time, but WorldRadiusMotion and UIToWorldTargetMotion, which stand still in a paused game.

namespace game {

/// Scatters, then flies to the target: the shape that several motions share.
struct BurstMotion : IIconMotion {
    BurstMotion(const FlightPoint& from, const FlightPoint& to, float delay, const RadiusSpawnParams& params)
        : From(from), To(to), Delay(delay), Params(params) {}
    void Execute(IconMotionController& icon) const override;

    FlightPoint From;
    FlightPoint To;
    float Delay;
    RadiusSpawnParams Params;

protected:
    bool _isCard = false;
    bool _isGameTime = false;
};

struct WorldRadiusMotion final : BurstMotion {
    WorldRadiusMotion(const FlightPoint& from, const FlightPoint& to, float delay, const RadiusSpawnParams& params)
        : BurstMotion(from, to, delay, params) {
        _isGameTime = true;
    }
};
struct CanvasRadiusMotion final : BurstMotion {
    using BurstMotion::BurstMotion;
};
struct GemRadiusMotion final : BurstMotion {
    using BurstMotion::BurstMotion;
};
/// With the look of a card.
struct CardRadiusMotion final : BurstMotion {
    CardRadiusMotion(const FlightPoint& from, const FlightPoint& to, float delay, const RadiusSpawnParams& params)
        : BurstMotion(from, to, delay, params) {
        _isCard = true;
    }
};

/// A burst that spins, and arrives at the counter's size.
struct WorldPositionToUICounterMotion final : IIconMotion {
    WorldPositionToUICounterMotion(const FlightPoint& from, const FlightPoint& counter, Vector2 startSize,
                                   Vector2 endSize, float delay, const RadiusSpawnParams& params)
        : From(from), Counter(counter), StartSize(startSize), EndSize(endSize), Delay(delay), Params(params) {}
    void Execute(IconMotionController& icon) const override;

    FlightPoint From;
    FlightPoint Counter;
    Vector2 StartSize;
    Vector2 EndSize;
    float Delay;
    RadiusSpawnParams Params;
};

struct ArcToCounterMotion final : IIconMotion {
    ArcToCounterMotion(const FlightPoint& from, const FlightPoint& counter) : From(from), Counter(counter) {}
    void Execute(IconMotionController& icon) const override;

    FlightPoint From;
    FlightPoint Counter;
    Vector2 StartSize{80, 80};
    Vector2 EndSize{80, 80};
    float Delay = 0;
    float MotionDuration = 0.35f;
    Ease MotionCurve = Ease::OutQuad;
    float ArcAmplitude = 30;
    float SpawnScale = 0.7f;
};

struct CounterScatterToWorldMotion final : IIconMotion {
    CounterScatterToWorldMotion(const FlightPoint& counter, const FlightPoint& target)
        : Counter(counter), Target(target) {}
    void Execute(IconMotionController& icon) const override;

    FlightPoint Counter;
    FlightPoint Target;
    Vector2 StartSize{80, 80};
    float Delay = 0;
    float ScatterRadius = 40;
    float ScatterDuration = 0.15f;
    Ease ScatterCurve = Ease::OutQuad;
    float MotionDuration = 0.35f;
    Ease MotionCurve = Ease::OutQuad;
    float SpawnScale = 0.7f;
};

/// Scatters at once, then arcs to its counter and pulses there.
struct ConvertedPickupMotion final : IIconMotion {
    ConvertedPickupMotion(const FlightPoint& from, const FlightPoint& target, const RadiusSpawnParams& radius,
                          const PathMotionParams& path)
        : From(from), Target(target), Radius(radius), Path(path) {}
    void Execute(IconMotionController& icon) const override;

    FlightPoint From;
    FlightPoint Target;
    RadiusSpawnParams Radius;
    PathMotionParams Path;
};

/// Flashes, then arcs to its counter.
struct FlickToUIMotion final : IIconMotion {
    FlickToUIMotion(const FlightPoint& from, const FlightPoint& target, const PathMotionParams& path,
                    const FlickParams& flick = {}, Vector2 startSize = {}, Vector2 endSize = {})
        : From(from), Target(target), Path(path), Flick(flick), StartSize(startSize), EndSize(endSize) {}
    void Execute(IconMotionController& icon) const override;

    FlightPoint From;
    FlightPoint Target;
    PathMotionParams Path;
    FlickParams Flick;
    Vector2 StartSize;  // (0, 0): 80 each
    Vector2 EndSize;
};

/// Grows at its start, then chases an object. Lands where it is if that is destroyed.
struct UIToWorldTargetMotion final : IIconMotion {
    UIToWorldTargetMotion(const FlightPoint& from, const Ref<Transform>& target, const PayMotionParams& params)
        : From(from), Target(target), Params(params) {}
    void Execute(IconMotionController& icon) const override;

    FlightPoint From;
    Ref<Transform> Target;
    PayMotionParams Params;
};

}  // namespace game
