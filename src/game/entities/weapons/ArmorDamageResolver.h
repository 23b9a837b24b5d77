#pragma once

namespace game {

class IHpScaledStatsResolver;
enum class StatID;

/// What is left of a blow after the hero's armor: her block is taken off, then her resistance in percent.
class ArmorDamageResolver final : public Object {
public:
    ArmorDamageResolver(ICharacterStatsProvider& statsProvider, Optional<IHpScaledStatsResolver> hpScaledStats)
        : _statsProvider(statsProvider), _hpScaledStats(std::move(hpScaledStats)) {}

    /// Never below 0.
    int Resolve(int incomingDamage) const;

private:
    float ValueOf(StatID id) const;

    ICharacterStatsProvider& _statsProvider;
    Ref<IHpScaledStatsResolver> _hpScaledStats;
};

}  // namespace game
