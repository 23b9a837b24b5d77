/*
 * Registers the defense raid's data type with reflection and adds up how many waves its zones hold
 * together.
 */
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"

#include "game/localization/LocalizationTextSetter.h"

namespace game {

DEFINE_REFLECTION(TowerDefenseRaidInfo, RaidMainInfo, RaidTaskPool, IntroVideoId, LockTask, LockMessage, Difficulty,
                  ZoneConfigs, FirstSpawnEnemyData, CompletionRewards)
REGISTER_TYPE(TowerDefenseRaidInfo);

// Zones with 3, 2 and 4 waves give 9, and a raid without zones gives 0.
int TowerDefenseRaidInfo::TotalWaves() const {
    size_t sum = 0;
    for (const TowerDefenseZoneConfig& zone : ZoneConfigs) sum += zone.Waves.size();
    return static_cast<int>(sum);
}

}  // namespace game
