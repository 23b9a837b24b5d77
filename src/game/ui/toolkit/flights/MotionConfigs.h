#pragma once

#include "game/ui/toolkit/flights/MotionParams.h"

// What designers set for each kind of flight. Services ask for these by type.

namespace game {

class FlightPoint;
struct ArcToCounterMotion;

/// For those who start their own flights: workshops, tool upgrades, cards.
class RoundSpawnSettingsConfig final : public Asset {
public:
    int MaxRoundSpawnCount = 10;
    float RoundSpawnDelay = 0.05f;  // from one icon to the next
    RadiusSpawnParams Radius;
    REFLECT(RoundSpawnSettingsConfig, MaxRoundSpawnCount, RoundSpawnDelay, Radius)
};

class ToUICounterMotionConfig final : public Asset {
public:
    RadiusSpawnParams Radius;
    float SpawnDelay = 0.05f;
    int MaxCount = 10;
    Vector2 StartIconSize{100, 100};

    float FirstIconArrivalDelay() const { return Radius.RadiusDuration + Radius.MotionDuration; }
    REFLECT(ToUICounterMotionConfig, Radius, SpawnDelay, MaxCount, StartIconSize)
};

class ArcToCounterMotionConfig final : public Asset {
public:
    float MotionDuration = 0.35f;
    Ease MotionCurve = Ease::OutQuad;
    float ArcAmplitude = 30;  // to either side; 0: a straight way
    float SpawnDelay = 0.04f;
    int MaxCount = 10;
    Vector2 StartIconSize{80, 80};
    float SpawnScale = 0.7f;
    // Around a counter that icons leave.
    float ScatterRadius = 40;
    float ScatterDuration = 0.15f;
    Ease ScatterCurve = Ease::OutQuad;

    float FirstIconArrivalDelay() const { return MotionDuration; }
    /// The way of one icon, which keeps its size.
    ArcToCounterMotion Arc(const FlightPoint& from, const FlightPoint& to, float delay) const;
    REFLECT(ArcToCounterMotionConfig, MotionDuration, MotionCurve, ArcAmplitude, SpawnDelay, MaxCount, StartIconSize,
            SpawnScale, ScatterRadius, ScatterDuration, ScatterCurve)
};

class FlickToUIMotionConfig final : public Asset {
public:
    PathMotionParams Path{.StartDelay = 0.15f};
    FlickParams Flick{
        .Duration = 0.25f, .PulseMinMax = {0.8f, 1.1f}, .PulseDuration = 0.15f, .PulseCurve = Ease::OutBack};
    Vector2 StartIconSize{80, 80};
    REFLECT(FlickToUIMotionConfig, Path, Flick, StartIconSize)
};

class RadiusToWorldMotionConfig final : public Asset {
public:
    RadiusSpawnParams Radius;  // the next icon starts when one has scattered
    int MaxCount = 10;
    REFLECT(RadiusToWorldMotionConfig, Radius, MaxCount)
};

class ConvertedPickupMotionConfig final : public Asset {
public:
    RadiusSpawnParams Radius;
    PathMotionParams Path;
    int MaxCount = 10;
    REFLECT(ConvertedPickupMotionConfig, Radius, Path, MaxCount)
};

}  // namespace game
