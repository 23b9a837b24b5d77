/*
 * Keeps one saved entry for each improved turret kind and turns the sum of their power into one
 * flat bonus on the UnitPower stat. Reads hand out copies; a write goes into the record, saves it
 * and applies the bonus again, so that stat and record move together. Timers are not in the
 * record: the timer service holds them under an id made from the kind.
 */
#include "game/turrets/buildspots/GlobalTurretUpgradeService.h"

#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/economy/timers/ITimerService.h"

namespace game {

void GlobalTurretUpgradeService::Initialize() {
    _record->Version = GlobalTurretUpgradeSaveData().Version;
    // A broken record may name no kind, or one twice: the last counts.
    std::vector<GlobalTurretUpgradeEntry>& entries = _record->Entries;
    // The empty name counts as known from the start, so nameless entries go too. Turned round, the
    // last of two namesakes comes first and is kept: A1, B1, A2 becomes A2, B1, A1, loses A1 and
    // ends as B1, A2.
    std::set<std::string> known{""};
    std::ranges::reverse(entries);
    std::erase_if(entries, [&](const auto& entry) { return !known.insert(entry.TurretId).second; });
    std::ranges::reverse(entries);
    ApplyPower();
}

GlobalTurretUpgradeInfo GlobalTurretUpgradeService::GetOrCreate(std::string_view turretId) {
    const auto known = std::ranges::find(_record->Entries, turretId, &GlobalTurretUpgradeEntry::TurretId);
    return known == _record->Entries.end() ? GlobalTurretUpgradeInfo{} : known->Info;
}

void GlobalTurretUpgradeService::SaveState(std::string_view turretId, const GlobalTurretUpgradeInfo& info) {
    const auto known = std::ranges::find(_record->Entries, turretId, &GlobalTurretUpgradeEntry::TurretId);
    if (known == _record->Entries.end()) {
        _record->Entries.push_back({std::string(turretId), info});
    } else {
        known->Info = info;
    }
    _record.Save();
    ApplyPower();
}

int GlobalTurretUpgradeService::GetAccumulatedPower() const {
    int power = 0;
    for (const GlobalTurretUpgradeEntry& entry : _record->Entries) power += entry.Info.Power;
    return power;
}

void GlobalTurretUpgradeService::ApplyPower() {
    const Ref<Stat> power = _stats.GetStat(StatID::UnitPower);
    if (!power) return;
    // The old bonus goes first, or they would add up: a power of 10 that rises to 15 would count
    // as 25.
    power->RemoveModifiers(Ref<IStatModifySource>(*this));
    power->AddModifier(StatModifierType::BaseFlatBonus, static_cast<float>(GetAccumulatedPower()),
                       Ref<IStatModifySource>(*this));
}

Ptr<ITimer> GlobalTurretUpgradeService::StartOrGetTimer(std::string_view turretId, TimeSpan duration) {
    const Ptr<ITimer> known = TryGetTimer(turretId);
    return known ? known : _timers.StartTimer(GlobalTurretUpgradeTimerId(turretId), duration);
}
Ptr<ITimer> GlobalTurretUpgradeService::TryGetTimer(std::string_view turretId) const {
    return _timers.TryGetTimer(GlobalTurretUpgradeTimerId(turretId));
}
void GlobalTurretUpgradeService::RemoveTimer(std::string_view turretId) {
    if (const Ptr<ITimer> timer = TryGetTimer(turretId)) _timers.RemoveTimer(timer);
}

}  // namespace game
