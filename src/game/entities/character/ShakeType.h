#pragma once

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
