#pragma once

#include "engine/animation/AnimationSet.h"

// How things that can be broken answer to hits.

namespace game {

struct GeneralLootableBlock {
    float DestroyDelay = 0;
    DECLARE_REFLECTION(GeneralLootableBlock)
};

struct LootableHighlightBlock {
    Color HighlightColor = Color::Clear;
    Color HighlightFailedColor = Color::Clear;  // the tool is too weak; three times as long
    float HighlightIntension = 0;
    AnimationSet HighlightAnimation;
    DECLARE_REFLECTION(LootableHighlightBlock)
};

struct LootableTweenBlock {
    Vector3 HitPunchDirection;  // of the scale
    float HitPunchForce = 0;
    Vector3 HitRotationDirection;
    float HitRotationForce = 0;  // degrees
    float HitDuration = 0;
    Ease HitCurve = Ease::Unset;
    /// Small things swell more than large ones: a thing of the first size by the second multiplier, one of the second
    /// size by the first.
    Vector2 MinMaxSizeAffected;
    Vector2 MinMaxPunchMultiplier;
    // For things that sink when they are used up, instead of breaking.
    float DisappearYOffset = 0;  // height in the world
    float DisappearScale = 0;
    float DisappearDuration = 0;
    Ease DisappearCurve = Ease::Unset;

    /// For the size of the thing's mesh.
    float PunchMultiplier(Vector3 size) const;
    DECLARE_REFLECTION(LootableTweenBlock)
};

/// The message that names the tool it takes.
struct LevelFailedBlock {
    float FadingDuration = 0;
    Ease FadingCurve = Ease::Unset;
    float FailMessageLifeTime = 0;
    float MoveYAnimationOffset = 0;  // from which it comes to its place
    float MoveAnimatioDuration = 0;
    Ease MoveAnimatioEase = Ease::Unset;
    DECLARE_REFLECTION(LevelFailedBlock)
};

class LootableObjectConfig final : public Asset {
public:
    GeneralLootableBlock General;
    LootableHighlightBlock Highlight;
    LootableTweenBlock Tween;
    LevelFailedBlock LevelFailed;
    DECLARE_REFLECTION(LootableObjectConfig)
};

}  // namespace game
