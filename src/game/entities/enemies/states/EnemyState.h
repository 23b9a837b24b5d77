#pragma once

#include "engine/data/Enum.h"
#include "game/Engine.h"

namespace game {

/// What an enemy is doing. Those that guard a place have states of their own, the ones with Zone.
enum class EnemyState {
    None,
    Idle,
    CharacterFollow,
    CharacterAttack,
    Appear,
    SpawnAppear,
    TargetFollow,
    TargetAttack,
    Await,
    Death,
    GameOver,
    PathFollow,
    AppearZone,
    WaveAwait,
    MotionToFence,
    ClimbFence,
    MotionToZone,
    IdleZone,
    CharacterFollowZone,
    CharacterAttackZone,
    CharacterRangeAttackZone,
};
REFLECT_ENUM(EnemyState, None, Idle, CharacterFollow, CharacterAttack, Appear, SpawnAppear, TargetFollow, TargetAttack,
             Await, Death, GameOver, PathFollow, AppearZone, WaveAwait, MotionToFence, ClimbFence, MotionToZone,
             IdleZone, CharacterFollowZone, CharacterAttackZone, CharacterRangeAttackZone);

}  // namespace game
