/*
 * Declares the state switcher for squad units, which adds their states and takes an optional sound
 * handler for the dead state.
 */
#pragma once

#include "game/entities/character/states/StateSwitcherCharacterView.h"

namespace game {

class SquadUnitStateSwitcherCharacterView final : public StateSwitcherCharacterView {
public:
    void Construct(Optional<SoundHandler> soundHandler) { _soundHandler = soundHandler; }

    DECLARE_REFLECTION(SquadUnitStateSwitcherCharacterView, StateSwitcherCharacterView)

protected:
    void AddStates() override;
    void OnInit() override;
    // Having arrived, the unit waits until it is called.
    void OnProceedToCompleted() override { SetState(CharacterState::WaitForCall); }

private:
    Ref<SoundHandler> _soundHandler;
};

}  // namespace game
