#pragma once

#include "game/entities/character/states/BaseCharacterState.h"
#include "game/entities/squad/SquadEvents.h"

namespace game {

/// Lies and suffers until its time is over or the player shortens it. The time goes on while the game is closed: who
/// was dead then lies down again when the scene begins.
class DeadSquadCharacterState final : public BaseCharacterState {
public:
    DeadSquadCharacterState(CharacterModel& model, IStateSwitcher<CharacterState>& switcher,
                            Ref<SoundHandler> soundHandler);
    void Enter() override;
    void Exit() override;

private:
    void Die();
    void LieBesideHero();
    void LieDown();
    void Revive();
    void OnRestore();
    void StandUp();
    void OnReviveClick(const NPCEvents::SquadUnit::OnReviveClick& click);

    Ref<SquadUnitCharacterController> _character;
    Ref<SoundHandler> _soundHandler;
    Ptr<ITimer> _deathTimer;
    TimerHandle _lyingDown;
    bool _wasDeadBefore = false;  // when the scene began
};

}  // namespace game
