/*
 * Makes the camera's tuning known to reflection, block by block up to the CameraConfig asset, and
 * looks up shakes by their kind.
 */
#include "game/entities/character/CameraConfig.h"

namespace game {

DEFINE_REFLECTION(GeneralCameraBlock, NoBase, FOVTransitionDuration, FOVTransitionCurve)
DEFINE_REFLECTION(ShakeInfo, NoBase, ShakeType, Intensity, Time)
DEFINE_REFLECTION(ShakeConfig, NoBase, ShakePresets)
DEFINE_REFLECTION(StayCameraFollowingConfig, NoBase, FollowTargetSpeed)
DEFINE_REFLECTION(MoveCameraFollowingConfig, NoBase, FollowingSpeed, CameraTriggerFocusLerping, Curve)
DEFINE_REFLECTION(TaskObserveCameraBlock, NoBase, ObserveDuration, ObserveDurationLimits, ObserveDurationPerDistance,
                  ObserveCurve, PathCurve, MoveDistanceThreshold, GroupPointPause, MinDurationForSound)
DEFINE_REFLECTION(CameraConfig, NoBase, General, ShakeInfo, StayCameraConfig, MoveCameraConfig, TaskObserveCamera)
REGISTER_TYPE(CameraConfig);

const ShakeInfo* ShakeConfig::GetShakeByType(ShakeType type) const {
    const auto preset = std::ranges::find(ShakePresets, type, &ShakeInfo::ShakeType);
    // Points into ShakePresets, so it holds only until that vector changes.
    if (preset != ShakePresets.end()) return &*preset;
    // One bit per kind, FailHit being 6 and so 64. The mask has room for 32 kinds; a value beyond
    // that would make the shift undefined.
    const uint32_t bit = uint32_t{1} << static_cast<int>(type);
    if (!(_toldMissing & bit)) Log::Error("There is no camera shake for " + std::string(NameOf(type)));
    _toldMissing |= bit;
    return nullptr;
}

}  // namespace game
