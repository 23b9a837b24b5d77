#pragma once

#include "game/progression/PerkType.h"

namespace game {

/// Perks that developers give themselves, until the game ends or they take them back.
class PerksSRCheats final : public Object {
public:
    explicit PerksSRCheats(PerksBonusProvider& provider) : _provider(provider) {}

    bool DebugLogEnabled() const;
    void SetDebugLogEnabled(bool isEnabled);
    ::game::PerkType TargetPerk = ::game::PerkType::ToolDamage;
    float BonusPercentage = QuickBonusPercentage;

    void ApplyBonusToTarget();
    void AddToolDamage1000();
    void AddGunDamage1000();
    void ResetDebugBonuses();
    void LogActivePerks();

    REFLECT(PerksSRCheats, TargetPerk, BonusPercentage)

private:
    static constexpr float QuickBonusPercentage = 1000;
    PerksBonusProvider& _provider;
};

}  // namespace game
