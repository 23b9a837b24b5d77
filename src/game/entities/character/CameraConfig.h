#pragma once

#include "game/entities/character/ShakeType.h"

namespace game {

struct GeneralCameraBlock {
    float FOVTransitionDuration = 0;
    Ease FOVTransitionCurve = Ease::Unset;
    DECLARE_REFLECTION(GeneralCameraBlock)
};

struct ShakeInfo {
    ::game::ShakeType ShakeType = ::game::ShakeType::Hit;
    float Intensity = 0;  // of the camera's noise at the start
    float Time = 0;       // until it is still again
    DECLARE_REFLECTION(ShakeInfo)
};

class ShakeConfig {
public:
    std::vector<ShakeInfo> ShakePresets{{ShakeType::Hit, 1, 1},
                                        {ShakeType::FatalHit, 2, 1.5f},
                                        {ShakeType::MeleeAttack, 0.8f, 0.7f},
                                        {ShakeType::HeavyShootAttack, 1.5f, 1.2f},
                                        {ShakeType::MediumShootAttack, 1.2f, 1},
                                        {ShakeType::LightShootAttack, 0.6f, 0.5f}};

    /// The first preset of the kind. Null without one: nothing shakes then, and the log tells it once.
    const ShakeInfo* GetShakeByType(ShakeType type) const;

private:
    mutable uint32_t _toldMissing = 0;  // a bit for each kind
    DECLARE_REFLECTION(ShakeConfig)
};

/// How the point that the camera looks at follows the hero while she stands.
struct StayCameraFollowingConfig {
    float FollowTargetSpeed = 0;
    DECLARE_REFLECTION(StayCameraFollowingConfig)
};

/// The same while she moves. In each frame the point covers a part of its distance to the target: the curve's value at
/// that distance, times the speed, times the frame's length.
struct MoveCameraFollowingConfig {
    float FollowingSpeed = 0;
    float CameraTriggerFocusLerping = 0;  // 0..1, from the hero towards what a focus zone shows
    ::engine::Curve Curve;                // how far behind it is, 0..1, to a part of its speed
    DECLARE_REFLECTION(MoveCameraFollowingConfig)
};

/// The flights that show the player a place and come back.
struct TaskObserveCameraBlock {
    float ObserveDuration = 0;             // at the place
    Vector2 ObserveDurationLimits;         // of one flight
    float ObserveDurationPerDistance = 0;  // s/m
    Ease ObserveCurve = Ease::Unset;
    Curve PathCurve;                  // along a way through several places
    float MoveDistanceThreshold = 0;  // nearer than this counts as there
    float GroupPointPause = 0;
    float MinDurationForSound = 0;  // shorter flights are silent
    DECLARE_REFLECTION(TaskObserveCameraBlock)
};

class CameraConfig final : public Asset {
public:
    GeneralCameraBlock General;
    ShakeConfig ShakeInfo;
    StayCameraFollowingConfig StayCameraConfig;
    MoveCameraFollowingConfig MoveCameraConfig;
    TaskObserveCameraBlock TaskObserveCamera;
    DECLARE_REFLECTION(CameraConfig)
};

}  // namespace game
