#pragma once

namespace game {

/// How machines are classed, tuned from afar. Empty lists leave the game's own values.
class IAdaptivePerformanceRemoteProvider {
public:
    virtual ~IAdaptivePerformanceRemoteProvider() = default;
    /// Three scores, ascending.
    virtual std::vector<int> QualityThresholds() const = 0;
    /// Of memory, processor, graphics interface, graphics memory and shader level.
    virtual std::vector<int> QualityWeights() const = 0;
};

}  // namespace game
