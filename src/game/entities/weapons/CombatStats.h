#pragma once

namespace game {

class IHpScaledStatsResolver;
enum class StatID;

/// The hero's stats as her fights read them. Any constructor may ask for it; without a hero every stat is missing.
struct CombatStats : Dependencies {
    Optional<ICharacterStatsProvider> Provider = {};
    Optional<IHpScaledStatsResolver> HpScaled = {};

    /// The plain total.
    float Total(StatID id, float missing = 0) const;
    bool Has(StatID id) const;
    /// With the bonuses that depend on her health.
    float Scaled(StatID id, float missing = 0) const;
};

}  // namespace game
