#pragma once

#include "game/entities/enemies/EnemyData.h"

// Enemies that are sent one after the other, as designers write them.

namespace game {

struct EnemyBundle {
    int Count = 0;
    Ptr<EnemyData> Data;
    float DelayPerUnit = 0;  // seconds after each of them
    REFLECT(EnemyBundle, Count, Data, DelayPerUnit)
};

struct EnemySpawnGroup {
    std::vector<EnemyBundle> Bundles;
    float DelayAfter = 0;
    REFLECT(EnemySpawnGroup, Bundles, DelayAfter)
};

struct EnemyWave {
    std::vector<EnemySpawnGroup> Groups;
    float AutoStartDelay = 0;  // 0: it waits for the player
    REFLECT(EnemyWave, Groups, AutoStartDelay)
};

}  // namespace game
