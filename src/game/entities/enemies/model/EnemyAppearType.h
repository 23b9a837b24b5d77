#pragma once

namespace game {

/// Where an enemy comes out.
enum class EnemyAppearType { Wall = 0, Floor = 1 };
REFLECT_ENUM(EnemyAppearType, Wall, Floor);

}  // namespace game
