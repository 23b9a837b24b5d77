/*
 * Works out an enemy's health and shots from its own record, the remote multipliers and the raid
 * modifiers. WithRemote makes a copy on which a cell of remote data replaces single values, so the
 * shared record stays as it is. Health is computed anew at each call, but the shot values are
 * cached in _rangeStats: RangeStats fills them on first use, SetRaidMultiplier empties them and
 * SetRangeWeaponData replaces them.
 */
#include "game/entities/enemies/EnemyData.h"

#include "game/config/GameConfig.h"
#include "game/config/RemoteGameConfig.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyRemoteData.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

DEFINE_REFLECTION(EnemyData, NoBase, Id, Prefab, Icon, Resources, XP, Offset, Health, ChangeMaxHpByIq, IsBoss,
                  SeeksHero, AimHeight, HpEachIqByLevel, Damage, ChangeDamageByIq, DamageEachIqByLevel, RotationSpeed,
                  MaxSpeed, RunningPossibility, MaxSpeedOverrideValue, FenceClimbOffset, FenceClimbDuration,
                  IsRangeWeapon, RangeWeaponData, MeleeWeaponData, MeleeWeaponRadius, MaxPushVelocity)
REGISTER_TYPE(EnemyData);

int EnemyData::GetMaxHp() const {
    const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
    const float bonus =
        ChangeMaxHpByIq ? static_cast<float>(HpEachIqByLevel) * remote.EnemyHpEachIqByLevelMultiplier : 1;
    const float multiplier = IsBoss ? remote.EnemyBossHpMultiplier : remote.EnemyHpMultiplier;
    // Rounded once, at the end. Health 100 with HpEachIqByLevel 10, a level multiplier of 1.5 and
    // a boss multiplier of 2 gives (100 + 15) * 2 = 230 before the raid and global modifiers.
    const int hp =
        RoundToInt((static_cast<float>(Health) + bonus) * multiplier * _raidHpModifier * _extraGlobalHpModifier);
    if (_isRuntime && PublisherSdk::debug) {
        Log::Info(
            Format("[EnemyHP][Runtime] Id={0} baseHealth={1} addValue={2} isBoss={3} extraMultiplier={4} "
                   "raidHpModifier={5} extraGlobalHpModifier={6} => finalHp={7}",
                   Id, Health, bonus, IsBoss, multiplier, _raidHpModifier, _extraGlobalHpModifier, hp));
    }
    return hp;
}

int EnemyData::GetMeleeDamage() const { return Damage; }

Ptr<EnemyData> EnemyData::Clone() const { return ::engine::Clone(*this); }

Ptr<EnemyData> EnemyData::WithRemote(const EnemyRemoteCell& cell) const {
    const Ptr<EnemyData> copy = Clone();
    copy->_isRuntime = true;
    // These modifiers aren't in the reflected list above, so they are handed on by name.
    copy->_extraGlobalHpModifier = _extraGlobalHpModifier;
    copy->_raidHpModifier = _raidHpModifier;
    copy->_raidDamageModifier = _raidDamageModifier;
    if (IsRangeWeapon) copy->_rangeStats = RangeStats();
    const auto override = [](auto& value, auto remote, bool counts) {
        if (counts) value = remote;
    };
    override(copy->XP, cell.XP, cell.XP > 0);
    override(copy->Health, cell.Health, cell.Health > 0);
    override(copy->Damage, cell.Damage, cell.Damage > 0);
    override(copy->MaxSpeed, cell.MaxSpeed, cell.MaxSpeed > 0);
    override(copy->RotationSpeed, cell.RotationSpeed, cell.RotationSpeed > 0);
    // Zero is a real value here, so only a negative one keeps the record's own; for the other
    // fields zero does that too.
    override(copy->RunningPossibility, cell.RunningPossibility, cell.RunningPossibility >= 0);
    override(copy->MaxSpeedOverrideValue, cell.MaxSpeedOverrideValue, cell.MaxSpeedOverrideValue > 0);
    return copy;
}

void EnemyData::SetRaidMultiplier(float hp, float damage) {
    _raidHpModifier = hp;
    _raidDamageModifier = damage;
    _rangeStats = {};  // shots depend on it
}

void EnemyData::SetRangeWeaponData(Ptr<WeaponData> rangeWeapon) {
    if (!rangeWeapon) return;  // there was none to choose: it fights as its record says
    RangeWeaponData = std::move(rangeWeapon);
    IsRangeWeapon = true;
    MaxSpeed = GameConfig::Instance->Enemy->Motion.AttackSpeed.X;
    // Worked out at once, since RangeStats would keep a former gun's values as long as they aren't
    // zero.
    _rangeStats = CalculateRangeWeaponStats();
}

// Shots

const EnemyData::RangeWeaponStats& EnemyData::RangeStats() const {
    // Zero means not worked out yet, as each calculated result has at least 1 damage.
    if (_rangeStats.DamagePerShot == 0 && RangeWeaponData) _rangeStats = CalculateRangeWeaponStats();
    return _rangeStats;
}

EnemyData::RangeWeaponStats EnemyData::CalculateRangeWeaponStats() const {
    const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
    const float bonus =
        ChangeDamageByIq ? static_cast<float>(DamageEachIqByLevel) * remote.EnemyRangeDamageEachIqByLevelMultiplier : 0;
    const float multiplier = IsBoss ? remote.EnemyBossDamageMultiplier : remote.EnemyRangeDamageMultiplier;
    const int damagePerSecond = RoundToInt(_raidDamageModifier * (multiplier * (static_cast<float>(Damage) + bonus)));
    // FireRate is the pause between shots in seconds, so the largest one belongs to the slowest
    // gun.
    const float slowest = RangeWeaponData->MaxFireRate;
    if (slowest <= 0) return {.FireRate = 1, .DamagePerShot = std::max(1, damagePerSecond)};  // a gun without limits
    if (damagePerSecond < 1) return {.FireRate = slowest, .DamagePerShot = 1};
    return FindRangeWeaponStats(damagePerSecond);
}

EnemyData::RangeWeaponStats EnemyData::FindRangeWeaponStats(int damagePerSecond) const {
    const float step = RangeWeaponData->RangeWeaponFireRateStep > 0 ? RangeWeaponData->RangeWeaponFireRateStep : 0.01f;
    // Stands if MinFireRate is above MaxFireRate and the loop never runs.
    RangeWeaponStats best{.FireRate = RangeWeaponData->MaxFireRate, .DamagePerShot = 1};
    float leastError = std::numeric_limits<float>::max();
    float pause = RangeWeaponData->MinFireRate;
    // The margin keeps the longest pause in when the added steps overshoot it by a rounding error.
    while (pause <= RangeWeaponData->MaxFireRate + 0.0001f) {
        const float wanted = pause * static_cast<float>(damagePerSecond);
        for (const int rounded : {FloorToInt(wanted), RoundToInt(wanted), CeilToInt(wanted)}) {
            const int damage = std::max(1, rounded);
            const float error = std::abs(static_cast<float>(damage) / pause - static_cast<float>(damagePerSecond));
            // Of equally good ones the weakest shot, so the quickest gun.
            const bool isBetter = error < leastError;
            if (!isBetter && !(Approximately(error, leastError) && damage < best.DamagePerShot)) continue;
            best = {.FireRate = pause, .DamagePerShot = damage};
            leastError = error;
        }
        const float next = pause + step;
        if (next <= pause) break;  // too small a step to count
        pause = next;
    }
    best.FireRate = static_cast<float>(RoundToInt(best.FireRate * 100)) / 100;
    return best;
}

}  // namespace game
