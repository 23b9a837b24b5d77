#pragma once

namespace game {

/// Numbers of fights that characters and enemies share.
class IEntityCombatConfig {
public:
    virtual ~IEntityCombatConfig() = default;
    virtual void Initialize() = 0;
    /// From the hero's fall to the defeat, in seconds.
    virtual float DeadDelay() const = 0;
    /// How far characters and enemies look for each other.
    virtual float EndOverlapAttackRadius() const = 0;
};

}  // namespace game
