#pragma once

#include "engine/data/Enum.h"
#include "game/Engine.h"

namespace game {

/// What shakes the camera. How much is in CameraConfig.
enum class ShakeType {
    Hit,
    FatalHit,
    MeleeAttack,
    HeavyShootAttack,
    MediumShootAttack,
    LightShootAttack,
    FailHit,
    SquadCall,
    EnemyAttack,
    ExtremeShake
};
REFLECT_ENUM(ShakeType, Hit, FatalHit, MeleeAttack, HeavyShootAttack, MediumShootAttack, LightShootAttack, FailHit,
             SquadCall, EnemyAttack, ExtremeShake);

}  // namespace game
