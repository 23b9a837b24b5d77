#pragma once

#include "game/guidance/Hand.h"

namespace game {

class ILootRaidService;
class IRaidMapTutorialFlowService;

/// During her first hauls, when the map has opened by itself after a raid, a hand shows for a while how to close it.
class RaidMapCloseButtonPointerHintHelper final : public Component {
public:
    struct Services : Dependencies {
        Ref<ITutorialProvider> Tutorials;
        Ref<IRaidMapTutorialFlowService> Lessons;
        Ref<ILootRaidService> Hauls;
    };
    void Construct(Services services);

    void TryTriggerNotificationForCurrentOpen();

    void OnDisable() override;
    DECLARE_REFLECTION(RaidMapCloseButtonPointerHintHelper)

private:
    // Seconds
    float _delay = 0.5f;
    float _duration = 4;

    Services _services;
    std::optional<Hand> _hand;
    TimerHandle _end;
};

}  // namespace game
