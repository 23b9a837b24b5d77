#pragma once

namespace game {

class EnemyData;

/// The record of an enemy's kind as the enemy reads it: shared with others of its kind, so nobody changes it there.
using IEnemyData = const EnemyData;

}  // namespace game
