/*
 * Describes the tuning asset for hits on lootables to the reflection system, and works out how
 * strongly a thing of a given size is punched.
 */
#include "game/loot/LootableObjectConfig.h"

namespace game {

DEFINE_REFLECTION(GeneralLootableBlock, NoBase, DestroyDelay)
DEFINE_REFLECTION(LootableHighlightBlock, NoBase, HighlightColor, HighlightFailedColor, HighlightIntension,
                  HighlightAnimation)
DEFINE_REFLECTION(LootableTweenBlock, NoBase, HitPunchDirection, HitPunchForce, HitRotationDirection, HitRotationForce,
                  HitDuration, HitCurve, MinMaxSizeAffected, MinMaxPunchMultiplier, DisappearYOffset, DisappearScale,
                  DisappearDuration, DisappearCurve)
DEFINE_REFLECTION(LevelFailedBlock, NoBase, FadingDuration, FadingCurve, FailMessageLifeTime, MoveYAnimationOffset,
                  MoveAnimatioDuration, MoveAnimatioEase)
DEFINE_REFLECTION(LootableObjectConfig, NoBase, General, Highlight, Tween, LevelFailed)
REGISTER_TYPE(LootableObjectConfig);

float LootableTweenBlock::PunchMultiplier(Vector3 size) const {
    const auto [smallest, largest] = std::pair(MinMaxSizeAffected.X, MinMaxSizeAffected.Y);
    const float mean = (size.X + size.Y + size.Z) / 3;
    // Equal limits would divide by zero; each thing then counts as small and gets the second
    // multiplier.
    const float largeness = smallest == largest ? 0 : (mean - smallest) / (largest - smallest);
    // For sizes 1 to 3 and multipliers 0.5 to 1.5, a mean of 1.5 has largeness 0.25, and Lerp at
    // 0.75 gives 1.25.
    return Lerp(MinMaxPunchMultiplier.X, MinMaxPunchMultiplier.Y, 1 - Clamp01(largeness));
}

}  // namespace game
