#pragma once

#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// Opens the settings; the game waits behind them.
class GameSettingsButton final : public BaseButton {
public:
    void Construct(UISMController& screens, IMessagingService& messages);
    REFLECT_DERIVED(GameSettingsButton, BaseButton)

protected:
    void PressAction() override;

private:
    UISMController* _screens = nullptr;
    IMessagingService* _messages = nullptr;
};

}  // namespace game
