#pragma once

#include "game/entities/enemies/spawning/EnemySpawnService.h"

namespace game {

class TowerDefenseRaidInfo;

struct TowerDefensePrewarmResolver {
    /// As many of each kind as a raid can need at once: those who stand there from the start, and the most of any wave.
    static std::vector<EnemyPrewarmRequest> Resolve(const TowerDefenseRaidInfo& raid);
};

}  // namespace game
