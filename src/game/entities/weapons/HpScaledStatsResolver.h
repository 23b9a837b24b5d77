/*
 * Describes bonuses that change with health, and the resolver that applies them. An entry names
 * the stat that gives the bonus, the stat that receives it, a range of health and the end of that
 * range where the bonus is largest. The resolver asks for the bonus stat and the health whenever
 * an entry applies, so it has nothing to refresh when they change.
 */
#pragma once

#include "game/assets/ConfigRepository.h"
#include "game/economy/stats/StatID.h"
#include "game/entities/weapons/IHpScaledStatsResolver.h"

namespace game {

class ICharacterHpPercentProvider;

// Outside its range a bonus stays as it was at the nearer end: PeaksAtLowHp gives all of it below
// HpMin and none above HpMax.
enum class BerserkInterpolationMode { PeaksAtFullHp, PeaksAtLowHp };
REFLECT_ENUM(BerserkInterpolationMode, PeaksAtFullHp, PeaksAtLowHp);

/// One stat raises another by so many percent of it, growing between two levels of health (0..1).
struct BerserkStatEntry {
    StatID StatsBonusValue = StatID::None;
    StatID StatsToControl = StatID::None;
    // Must be less than HpMax, or the entry gives nothing.
    float HpMin = 0;
    float HpMax = 0;
    BerserkInterpolationMode Mode = BerserkInterpolationMode::PeaksAtFullHp;
    REFLECT(BerserkStatEntry, StatsBonusValue, StatsToControl, HpMin, HpMax, Mode)
};

class HpScaledStatsConfig final : public Asset {
public:
    static constexpr std::string_view Key = "HpScaledStatsConfig";
    std::vector<BerserkStatEntry> Entries;
    REFLECT(HpScaledStatsConfig, Entries)
};

class HpScaledStatsResolver final : public Object, public IHpScaledStatsResolver {
public:
    HpScaledStatsResolver(ICharacterStatsProvider& stats, Optional<ConfigRepository<HpScaledStatsConfig>> config,
                          ICharacterHpPercentProvider& hpPercent)
        : _stats(stats), _config(std::move(config)), _hpPercent(hpPercent) {}
    float Resolve(StatID stat, float value) const override;

private:
    float Bonus(const BerserkStatEntry& entry) const;

    ICharacterStatsProvider& _stats;
    // May be unset; then Resolve returns each value as it came.
    Ref<ConfigRepository<HpScaledStatsConfig>> _config;
    ICharacterHpPercentProvider& _hpPercent;
};

}  // namespace game
