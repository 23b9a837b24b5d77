#pragma once

#include "engine/events/Event.h"
#include "game/Engine.h"

#include <string>

namespace game {

/// Plays what people say to each other.
class IDialogueService {
public:
    virtual ~IDialogueService() = default;
    /// With the id of the dialogue, once it was played to its end.
    Event<const std::string&> OnDialoguePlayed;
};

}  // namespace game
