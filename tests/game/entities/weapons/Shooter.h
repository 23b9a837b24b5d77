/*
 * Stands in for the hero in tests of weapons: it passes stat calls on to a registry filled from
 * her real data, so the content must be loaded before one is created.
 */
#pragma once

#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/economy/stats/StatsRegistry.h"
#include "game/entities/weapons/CombatStats.h"

namespace game {

/// The hero's stats with what one gun gives her.
struct Shooter final : Object, ICharacterStatsProvider {
    Ref<Stat> GetStat(StatID id) override { return Stats->GetStat(id); }
    const std::vector<Ptr<Stat>>& GetAllStats() override { return Stats->GetAllStats(); }
    void RemoveModifiers(const Ref<IStatModifySource>& source) override { Stats->RemoveModifiers(source); }
    CombatStats Combat() {
        return {.Provider = Optional<ICharacterStatsProvider>(Ref<ICharacterStatsProvider>(*this))};
    }
    // Adds to the stat, so calls stack, and a negative value takes an earlier one back.
    void Set(StatID id, float value) { GetStat(id)->AddModifier(StatModifierType::FlatBonus, value, {}); }

    Ptr<StatsRegistry> Stats = New<StatsRegistry>(Assets::Load<StatsDataScriptable>("Characters/HeroStats")->Data);
};

}  // namespace game
