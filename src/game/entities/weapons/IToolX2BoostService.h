#pragma once

#include "engine/events/Event.h"
#include "game/Engine.h"

namespace game {

/// For a while the hero's tool hits twice as hard.
class IToolX2BoostService {
public:
    virtual ~IToolX2BoostService() = default;

    Event<> OnBoostStarted;
    Event<> OnBoostCompleted;
    virtual bool IsBoostActive() const = 0;
};

}  // namespace game
