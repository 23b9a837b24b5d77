#pragma once

#include "game/ui/hud/InGameUIModel.h"

namespace game {

/// The heads-up display: shown while the player is out in the world. Tells its views what happens there.
class InGameUIController final : public BaseController<InGameUIModel, InGameView> {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }
    /// For others who have something to show on it.
    InGameUIModel& Model() { return model; }

private:
    void OnControllerAwake() override;
    void OnControllerEnable() override;

    Subscriptions _whileItLives;
    IMessagingService* _messagingService = nullptr;

public:
    REFLECT_DERIVED(InGameUIController, ControllerBase)
};

}  // namespace game
