/*
 * Starts the hero in Motion and brings her back there when somebody else has finished moving her,
 * so both ways pass through the same Enter().
 */
#pragma once

#include "game/entities/character/states/StateSwitcherCharacterView.h"

namespace game {

class IEntityCombatConfig;

class PlayerStateSwitcherCharacterView final : public StateSwitcherCharacterView {
public:
    void Construct(IEntityCombatConfig& entityCombatConfig, Optional<SoundHandler> soundHandler);

    DECLARE_REFLECTION(PlayerStateSwitcherCharacterView, StateSwitcherCharacterView)

protected:
    void AddStates() override;
    void OnInit() override { SetState(CharacterState::Motion); }
    void OnProceedToCompleted() override { SetState(CharacterState::Motion); }

private:
    // Null until Construct(); AddStates() doesn't check it.
    IEntityCombatConfig* _entityCombatConfig = nullptr;
    Ref<SoundHandler> _soundHandler;
};

}  // namespace game
