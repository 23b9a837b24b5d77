#pragma once

// How icons fly. Lengths are those of a canvas 1080 high.

namespace game {

/// A flash over the icon while it pulses.
struct FlickParams {
    float AlphaTarget = 0.8f;
    float Duration = 0.12f;  // in and out
    Ease Curve = Ease::Linear;
    Vector2 PulseMinMax = Vector2::One;
    float PulseDuration = 0;  // 0: no pulse
    Ease PulseCurve = Ease::Linear;
    REFLECT(FlickParams, AlphaTarget, Duration, Curve, PulseMinMax, PulseDuration, PulseCurve)
};

/// Icons scatter over a square, then fly to their target.
struct RadiusSpawnParams {
    float FromScale = 0.5f;
    float ToScale = 1;
    float Radius = 60;  // half a side
    float RadiusDuration = 0.2f;
    Ease RadiusCurve = Ease::OutQuad;
    float MotionDuration = 0.4f;
    Ease MotionCurve = Ease::InQuad;
    float SpinAngleMax = 200;  // degrees, in the scatter; the flight turns it back
    Ease FlyRotationCurve = Ease::OutQuart;

    Vector2 ComputeScatterOffset() const;
    REFLECT(RadiusSpawnParams, FromScale, ToScale, Radius, RadiusDuration, RadiusCurve, MotionDuration, MotionCurve,
            SpinAngleMax, FlyRotationCurve)
};

/// An arc whose middle is lifted, and a pulse at its end. Long ways take longer.
struct PathMotionParams {
    Vector2 OffsetRange{80, 160};
    Vector2 DurationRange{0.3f, 0.8f};
    float DurationPerUnit = 0.003f;
    float StartDelay = 0;
    Ease ArcCurve = Ease::OutQuad;
    float ArrivalScale = 1.2f;
    float ArrivalScaleDuration = 0.12f;
    Ease ArrivalScaleCurve = Ease::OutBack;

    struct Arc {
        Vector2 Middle;
        float Duration = 0;
    };
    Arc ComputeArc(Vector2 from, Vector2 to) const;
    REFLECT(PathMotionParams, OffsetRange, DurationRange, DurationPerUnit, StartDelay, ArcCurve, ArrivalScale,
            ArrivalScaleDuration, ArrivalScaleCurve)
};

/// An icon that leaves the interface and chases something in the scene.
struct PayMotionParams {
    float InitialScale = 1;
    float ScaleInDuration = 0.15f;
    Ease ScaleInCurve = Ease::OutBack;
    float ApproachDuration = 0.25f;
    Ease ApproachCurve = Ease::OutQuad;
    float TrackingSpeed = 1800;  // units a second
    float CompletionDistance = 20;
    float CompleteScale = 0;
    float CompleteScaleDuration = 0.1f;
    Ease CompleteScaleCurve = Ease::InQuad;
};

}  // namespace game
