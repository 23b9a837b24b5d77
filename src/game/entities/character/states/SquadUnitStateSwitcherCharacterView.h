#pragma once

#include "game/entities/character/states/StateSwitcherCharacterView.h"

namespace game {

class SquadUnitStateSwitcherCharacterView final : public StateSwitcherCharacterView {
public:
    void Construct(ITimerService& timerService, Optional<SoundHandler> soundHandler);

    DECLARE_REFLECTION(SquadUnitStateSwitcherCharacterView, StateSwitcherCharacterView)

protected:
    void AddStates() override;
    void OnInit() override;
    void OnProceedToCompleted() override { SetState(CharacterState::WaitForCall); }

private:
    ITimerService* _timerService = nullptr;
    Ref<SoundHandler> _soundHandler;
};

}  // namespace game
