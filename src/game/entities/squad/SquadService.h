#pragma once

#include "engine/events/Event.h"
#include "game/Engine.h"

namespace game {

/// The player calls the crew to fight beside the hero, for a while.
class SquadCallHelper : public Object {
public:
    Event<> OnSquadCalledEvent;
    Event<> OnSquadReleaseEvent;
};

/// The crew: who belongs to it, and what became of them.
class SquadService : public Object {
public:
    SquadCallHelper CallHelper;
};

}  // namespace game
