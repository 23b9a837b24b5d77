#pragma once

namespace game {

enum class StatID;

/// Bonuses of the hero's stats that depend on her health.
class IHpScaledStatsResolver {
public:
    virtual ~IHpScaledStatsResolver() = default;
    /// The value with its bonuses.
    virtual float Resolve(StatID stat, float value) const = 0;
};

}  // namespace game
