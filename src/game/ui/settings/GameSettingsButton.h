#pragma once

#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// Opens the settings; the game waits behind them.
class GameSettingsButton final : public BaseButton {
public:
    void Construct(UISMController& screens, IMessagingService& messages);
    REFLECT_DERIVED(GameSettingsButton, BaseButton)

protected:
    void OnSubscribe() override { _shownAt = Clock::Now(ClockKind::Unscaled); }
    void PressAction() override;

private:
    double _shownAt = 0;
    UISMController* _screens = nullptr;
    IMessagingService* _messages = nullptr;
};

}  // namespace game
