#pragma once

#include "game/entities/enemies/spawning/EnemyWave.h"
#include "game/raids/RaidMainInfo.h"

namespace game {

enum class TowerDefenseRaidDifficulty { Easy = 0, Medium = 1, Hard = 2 };
REFLECT_ENUM(TowerDefenseRaidDifficulty, Easy, Medium, Hard);

struct TowerDefenseZoneConfig {
    std::vector<EnemyWave> Waves;
    REFLECT(TowerDefenseZoneConfig, Waves)
};

/// The transport is attacked in waves, and turrets hold them. Power, price and difficulty count as
/// ITowerDefenseRaidRemoteContainer gives them.
class TowerDefenseRaidInfo final : public RaidMainInfo {
public:
    std::string RaidTaskPool;  // key of its chain of tasks, whose end is the raid's
    std::string IntroVideoId;
    std::string LockTask;  // id of a task that must be done before; empty for none
    Ptr<LocalizationTextSetter> LockMessage;
    TowerDefenseRaidDifficulty Difficulty = TowerDefenseRaidDifficulty::Easy;
    std::vector<TowerDefenseZoneConfig> ZoneConfigs;  // in the order in which they open
    std::vector<Ptr<EnemyData>> FirstSpawnEnemyData;  // who stands there from the start, by place
    std::vector<ResourceCapacity> CompletionRewards;

    ::game::RaidType RaidType() const override { return RaidType::TowerDefense; }
    int TotalWaves() const;
    DECLARE_REFLECTION(TowerDefenseRaidInfo, RaidMainInfo)
};

}  // namespace game
