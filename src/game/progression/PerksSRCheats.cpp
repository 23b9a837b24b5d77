/*
 * Hands each developer command straight on to the perk bonus provider, which holds both the log
 * switch and the debug percentages, so a new TargetPerk or BonusPercentage changes nothing until
 * ApplyBonusToTarget is called.
 */
#include "game/progression/PerksSRCheats.h"

#include "game/progression/PerksBonusProvider.h"

namespace game {

PROPERTY(PerksSRCheats, DebugLogEnabled, SetDebugLogEnabled);
CALLABLE(PerksSRCheats, ApplyBonusToTarget, AddToolDamage1000, AddGunDamage1000, ResetDebugBonuses, LogActivePerks);

bool PerksSRCheats::DebugLogEnabled() const { return _provider.IsDebugLogEnabled; }
void PerksSRCheats::SetDebugLogEnabled(bool isEnabled) { _provider.IsDebugLogEnabled = isEnabled; }

// Reads both fields at the moment of the call; left at their defaults they give ToolDamage 1000,
// the same as AddToolDamage1000.
void PerksSRCheats::ApplyBonusToTarget() { _provider.AddDebugPercentageBonus(TargetPerk, BonusPercentage); }
void PerksSRCheats::AddToolDamage1000() {
    _provider.AddDebugPercentageBonus(PerkType::ToolDamage, QuickBonusPercentage);
}
void PerksSRCheats::AddGunDamage1000() { _provider.AddDebugPercentageBonus(PerkType::GunDamage, QuickBonusPercentage); }
void PerksSRCheats::ResetDebugBonuses() { _provider.ResetDebugBonuses(); }
void PerksSRCheats::LogActivePerks() { _provider.DebugActivePerks(); }

}  // namespace game
