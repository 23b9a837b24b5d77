#pragma once

namespace game {

class RewardedResourcePileView;

class RewardedResourcePileConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/RewardedResourcePileConfig";

    Ptr<RewardedResourcePileView> PilePrefab;
    Ptr<SceneObject> CollectVfxPrefab;
    DECLARE_REFLECTION(RewardedResourcePileConfig)
};

/// As the publisher tunes it. Times are seconds of play.
struct RewardedResourcePileRemoteData {
    bool IsEnabled = true;
    int MinTaskIndex = 10;  // not before the player has come that far
    float InitialDelay = 30;
    float ActiveDuration = 60;
    float SpawnDelay = 120;
    float AmountMultiplier = 1;
    int AmountStep = 5;  // amounts are multiples of this

    int CalculatePileAmount(int baseAmount) const;
    REFLECT(RewardedResourcePileRemoteData, IsEnabled, MinTaskIndex, InitialDelay, ActiveDuration, SpawnDelay,
            AmountMultiplier, AmountStep)
};

}  // namespace game
