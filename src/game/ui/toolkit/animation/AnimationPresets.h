#pragma once

#include "game/ui/toolkit/animation/ChangableValues.h"

// What designers set of the small animations of the interface. A preset builds a tween for a target, and the caller
// plays it: all come back paused, but single punches and shakes, which begin by themselves. Ranges are drawn anew for
// each tween that is built.

namespace game {

/// The course of a single change.
struct TweenPreset {
    bool SetUpdate = false;  // runs in real time, also while the game is paused
    ChangableFloat DelayTime;
    ChangableFloat AnimationTime = 0.3f;
    ChangableCurve AnimationCurve;
    REFLECT(TweenPreset, SetUpdate, DelayTime, AnimationTime, AnimationCurve)
};

struct FadePreset : TweenPreset {
    float StartAlpha = 0;  // set by whoever plays it
    float TargetAlpha = 0;
    bool InteractiveDisabledOnStart = true;  // a group isn't interactable until its delay is over

    Tween CreateTween(Graphic& target, Callback onEnd = {}) const;
    /// During the delay the group also lets hits through.
    Tween CreateTween(CanvasGroup& target, Callback onEnd = {}) const;
    /// Changes the opacity alone.
    Tween CreateFade(CanvasGroup& target) const;
    REFLECT_DERIVED(FadePreset, TweenPreset, StartAlpha, TargetAlpha, InteractiveDisabledOnStart)
};

enum class AnimateType {
    ToValue = 0,   // from its rest away by the offset
    FromValue = 1  // from there to its rest
};
REFLECT_ENUM(AnimateType, ToValue, FromValue);
/// Who puts the target to its start: whoever plays the tween, or the tween itself.
enum class SetStartValuesType { OnAnimationStart = 0, OnDelayEnd = 1 };
REFLECT_ENUM(SetStartValuesType, OnAnimationStart, OnDelayEnd);

/// Between the target's rest, which the caller reads before the first play, and a place beside it.
struct OffsetPreset : TweenPreset {
    Vector3 Offset;
    SetStartValuesType SetStartValues = SetStartValuesType::OnAnimationStart;
    ::game::AnimateType AnimateType = ::game::AnimateType::FromValue;
    bool IsResetValuesOnCompleted = true;  // back to its rest at the end

    Vector3 StartFrom(Vector3 rest) const {
        return AnimateType == ::game::AnimateType::FromValue ? rest + Offset : rest;
    }
    Vector3 EndFrom(Vector3 rest) const { return AnimateType == ::game::AnimateType::FromValue ? rest : rest + Offset; }
    REFLECT_DERIVED(OffsetPreset, TweenPreset, Offset, SetStartValues, AnimateType, IsResetValuesOnCompleted)
};

enum class MoveType { Local = 0, World = 1, Anchored = 2 };
REFLECT_ENUM(MoveType, Local, World, Anchored);

struct MovePreset : OffsetPreset {
    ::game::MoveType MoveType = ::game::MoveType::Local;

    /// Where the target is, in the space of the move.
    Vector3 Read(const Transform& target) const;
    void Write(Transform& target, Vector3 position) const;
    /// None for an anchored move of something that isn't an element of the interface.
    Tween CreateTween(Transform& target, Vector3 rest, Callback onEnd = {}) const;
    REFLECT_DERIVED(MovePreset, OffsetPreset, MoveType)
};

enum class RotateSpace { Local = 0, World = 1 };
REFLECT_ENUM(RotateSpace, Local, World);

/// Euler angles in degrees, the shortest way.
struct RotatePreset : OffsetPreset {
    ::game::RotateSpace RotateSpace = ::game::RotateSpace::World;

    Vector3 Read(const Transform& target) const;
    void Write(Transform& target, Vector3 rotation) const;
    Tween CreateTween(Transform& target, Vector3 rest, Callback onEnd = {}) const;
    REFLECT_DERIVED(RotatePreset, OffsetPreset, RotateSpace)
};

struct ScalePreset : TweenPreset {
    Vector3 StartScale;  // written at once, when the tween is built
    Vector3 TargetScale;
    Optional<engine::LayoutElement> LayoutElement;  // if set, it grows and shrinks in width with the target

    Tween CreateTween(Transform& target, Callback onEnd = {}) const;
    DECLARE_REFLECTION(ScalePreset, TweenPreset)
};

struct ShakeSettings {
    Vector3 Strength = Vector3::One;
    int Vibrato = 10;
    ChangableFloat Delay;
    ChangableFloat Duration = 0.3f;
    ChangableCurve Curve;
    REFLECT(ShakeSettings, Strength, Vibrato, Delay, Duration, Curve)
};
struct PunchSettings : ShakeSettings {
    ChangableFloat Elasticity = 1;  // how far it swings to the other side
    REFLECT_DERIVED(PunchSettings, ShakeSettings, Elasticity)
};

/// Swings scale, rotation and position, or some of them, side by side. They end where they began.
template <class Settings>
struct SwingPreset {
    bool SetUpdate = false;
    bool IsScaleEnabled = false;
    Settings ScaleSettings;
    bool IsRotationEnabled = false;
    Settings RotationSettings;
    bool IsPositionEnabled = false;
    Settings PositionSettings;

    Tween CreateTween(Transform& target, Callback onEnd = {}) const;
    REFLECT(SwingPreset, SetUpdate, IsScaleEnabled, ScaleSettings, IsRotationEnabled, RotationSettings,
            IsPositionEnabled, PositionSettings)
};
using PunchPreset = SwingPreset<PunchSettings>;
using ShakePreset = SwingPreset<ShakeSettings>;

/// The same again and again, with a pause after each round. The preset's own delay comes once, before the first.
template <class Preset>
struct LoopPreset : Preset {
    int LoopCount = -1;  // endless
    ::engine::LoopType LoopType = ::engine::LoopType::Restart;
    ChangableFloat DelayBetweenLoop;
    REFLECT_DERIVED(LoopPreset, Preset, LoopCount, LoopType, DelayBetweenLoop)
};

/// To the target opacity and back to the start in each round, at whose end the caller is told.
struct LoopFadePreset : LoopPreset<FadePreset> {
    Tween CreateTween(Graphic& target, Callback onRound = {}) const;
    Tween CreateTween(CanvasGroup& target, Callback onRound = {}) const;
};
struct LoopMovePreset : LoopPreset<MovePreset> {
    Tween CreateTween(Transform& target, Vector3 rest, Callback onEnd = {}) const;
};
struct LoopRotatePreset : LoopPreset<RotatePreset> {
    Tween CreateTween(Transform& target, Vector3 rest, Callback onEnd = {}) const;
};
struct LoopScalePreset : LoopPreset<ScalePreset> {
    Tween CreateTween(Transform& target, Callback onEnd = {}) const;
};
struct LoopPunchPreset : LoopPreset<PunchPreset> {
    Tween CreateTween(Transform& target, Callback onEnd = {}) const;
};
struct LoopShakePreset : LoopPreset<ShakePreset> {
    Tween CreateTween(Transform& target, Callback onEnd = {}) const;
};

}  // namespace game
