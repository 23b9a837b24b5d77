#pragma once

namespace game {

/// All levels of the tool, in rising order.
class ToolLevelContainer {
public:
    /// None without such a level: the tool can't be improved any more.
    Ptr<ToolData> TryGetToolBy(int level) const;
    Ptr<ToolData> GetLastLevelData() const;
    const std::vector<Ptr<ToolData>>& Levels() const { return _toolLevelDatas; }

private:
    std::vector<Ptr<ToolData>> _toolLevelDatas;
    DECLARE_REFLECTION(ToolLevelContainer)
};

struct ToolAnimationBlock {
    float BackScale = 0;      // while she carries it on her back
    float SpawnDuration = 0;  // in which it grows into her hand
    Ease SpawnCurve = Ease::Unset;
    DECLARE_REFLECTION(ToolAnimationBlock)
};

/// The sign that hits pay more for a while: it breathes, and its text shakes from time to time.
struct ToolRewardBlock {
    float BreathingScale = 0;
    float BreathingDuration = 0;
    Ease BreathingCurve = Ease::Unset;
    float ShakeDelay = 0;
    float ShakeDuration = 0;
    float ShakeStrength = 0;  // degrees
    DECLARE_REFLECTION(ToolRewardBlock)
};

class ToolConfig final : public Asset {
public:
    ::game::ToolLevelContainer ToolLevelContainer;
    ToolAnimationBlock Animation;
    ToolRewardBlock ToolReward;
    DECLARE_REFLECTION(ToolConfig)
};

}  // namespace game
