#pragma once

namespace game {

/// What an enemy is doing. The ones with Zone are for those that guard a place.
enum class EnemyState {
    None,
    Idle,
    CharacterFollow,
    CharacterAttack,
    CharacterRangeAttack,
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
};
REFLECT_ENUM(EnemyState, None, Idle, CharacterFollow, CharacterAttack, CharacterRangeAttack, Appear, SpawnAppear,
             TargetFollow, TargetAttack, Await, Death, GameOver, PathFollow, AppearZone, WaveAwait, MotionToFence,
             ClimbFence, MotionToZone, IdleZone);

/// It strikes, shoots or bites, at whomever.
constexpr bool IsAttack(EnemyState state) {
    return state == EnemyState::CharacterAttack || state == EnemyState::CharacterRangeAttack ||
           state == EnemyState::TargetAttack;
}

}  // namespace game
