#pragma once

#include "engine/events/Event.h"
#include "game/Engine.h"

namespace game {

/// Plays cutscenes.
class CutsceneManager : public Object {
public:
    /// With true when one begins, with false when it ends.
    Event<bool> OnCutsceneActivate;
};

}  // namespace game
