/*
 * Registers the tool's configuration for reflection and looks up its levels, by number or from the
 * end of the list.
 */
#include "game/entities/tools/ToolConfig.h"

#include "game/entities/tools/ToolData.h"
#include "game/loot/LootableData.h"

namespace game {

DEFINE_REFLECTION(ToolLevelContainer, NoBase, _toolLevelDatas)
DEFINE_REFLECTION(ToolAnimationBlock, NoBase, BackScale, SpawnDuration, SpawnCurve)
DEFINE_REFLECTION(ToolRewardBlock, NoBase, BreathingScale, BreathingDuration, BreathingCurve, ShakeDelay, ShakeDuration,
                  ShakeStrength)
DEFINE_REFLECTION(ToolConfig, NoBase, ToolLevelContainer, Animation, ToolReward)
REGISTER_TYPE(ToolConfig);

// Entries are compared one by one, so gaps in the numbers do no harm, but none of the entries may
// be null.
Ptr<ToolData> ToolLevelContainer::TryGetToolBy(int level) const {
    const auto found =
        std::ranges::find_if(_toolLevelDatas, [level](const Ptr<ToolData>& tool) { return tool->Level == level; });
    return found == _toolLevelDatas.end() ? nullptr : *found;
}

// Takes the end of the list without comparing numbers, so it is the best level only while the list
// rises.
Ptr<ToolData> ToolLevelContainer::GetLastLevelData() const {
    if (_toolLevelDatas.empty()) throw std::out_of_range("The tool has no levels");
    return _toolLevelDatas.back();
}

}  // namespace game
