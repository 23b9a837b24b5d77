#pragma once

#include "game/core/StateSwitcherView.h"
#include "game/entities/character/model/CharacterView.h"
#include "game/entities/character/states/BaseCharacterState.h"

namespace game {

/// Decides what a character is doing. Nobody is held back: whoever switches a dead character brings it back to life.
class StateSwitcherCharacterView : public StateSwitcherView<CharacterView, BaseCharacterState, CharacterState> {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }

    void SetState(CharacterState match) override;
    void OnSubscribeEvents() override;

    DECLARE_REFLECTION(StateSwitcherCharacterView)

protected:
    /// The controller has started the character.
    virtual void OnInit() = 0;
    virtual void OnProceedToCompleted() = 0;

private:
    void OnWeaponEventStart();
    void OnWeaponEventOver();

    bool _isDebug = false;
    IMessagingService* _messagingService = nullptr;
};

}  // namespace game
