#pragma once

#include "game/economy/LevelCost.h"

namespace game {

class ChoiceScenarioAsset;

/// What spots of one design offer, and what it costs.
class TurretBuildSpotConfig final : public Asset {
public:
    LevelCost BuildCondition;
    /// The window in which she chooses: its options stand in the order of the turrets, or of an upgrade's options.
    Ptr<ChoiceScenarioAsset> ChoiceScenario;
    std::vector<Ptr<BaseTurretData>> Options;

    /// None outside the list.
    Ptr<BaseTurretData> GetOption(int index) const;
    /// The place of the scenario's option with this id; -1 when it has none.
    int ResolveOptionIndex(std::string_view optionId) const;
    /// After the last one it stays as it is.
    const LevelCost& GetUpgradeCondition(int upgradeLevel) const;

    DECLARE_REFLECTION(TurretBuildSpotConfig)

private:
    std::vector<LevelCost> _upgradeConditions;
};

/// The option that costs a video starts higher.
struct TurretBuildSpotBonusLevelRule {
    static constexpr int RvOptionIndex = 1;
    static constexpr int RvBonusLevel = 2;
    static constexpr int GetBonusLevel(int optionIndex) { return optionIndex == RvOptionIndex ? RvBonusLevel : 0; }
};

}  // namespace game
