/*
 * Looks up a spot's turrets, option ids and upgrade prices, with a fixed answer for what lies
 * outside the lists.
 */
#include "game/turrets/buildspots/TurretBuildSpotConfig.h"

#include "game/progression/choices/ChoiceScenario.h"
#include "game/turrets/BaseTurretData.h"

namespace game {

DEFINE_REFLECTION(TurretBuildSpotConfig, NoBase, BuildCondition, ChoiceScenario, Options, _upgradeConditions)
REGISTER_TYPE(TurretBuildSpotConfig);

Ptr<BaseTurretData> TurretBuildSpotConfig::GetOption(int index) const {
    return index >= 0 && index < static_cast<int>(Options.size()) ? Options[static_cast<size_t>(index)] : nullptr;
}

// Counts the scenario's options, not the turrets in Options, so callers still have to check the
// index against their own list.
int TurretBuildSpotConfig::ResolveOptionIndex(std::string_view optionId) const {
    if (!ChoiceScenario) return -1;
    for (size_t i = 0; i < ChoiceScenario->Options.size(); ++i) {
        if (ChoiceScenario->OptionId(i) == optionId) return static_cast<int>(i);
    }
    return -1;
}

const LevelCost& TurretBuildSpotConfig::GetUpgradeCondition(int upgradeLevel) const {
    // Without prices of their own, upgrades cost what building does. With three prices, level 1
    // takes the second and level 7 the third.
    if (_upgradeConditions.empty()) return BuildCondition;
    const int last = static_cast<int>(_upgradeConditions.size()) - 1;
    return _upgradeConditions[static_cast<size_t>(std::clamp(upgradeLevel, 0, last))];
}

}  // namespace game
