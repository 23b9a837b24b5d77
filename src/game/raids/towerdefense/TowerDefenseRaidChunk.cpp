/*
 * Names the chunk's fields for reflection, the private squad points among them, and registers its
 * type; the chunk has no other logic here.
 */
#include "game/raids/towerdefense/TowerDefenseRaidChunk.h"

#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/raids/RaidEnvironmentConfig.h"
#include "game/raids/towerdefense/WaveZone.h"

namespace game {

DEFINE_REFLECTION(TowerDefenseRaidChunk, NoBase, PlayerSpawnPoints, _squadSpawnPoints, WaveZones, MainPath,
                  AlternativePaths, Outpost, FirstEnemySpawnPoints, CutsceneFocusPoints, Collider, Environment)
REGISTER_TYPE(TowerDefenseRaidChunk);

}  // namespace game
