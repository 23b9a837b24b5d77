#pragma once

#include "engine/objects/Component.h"
#include "game/Engine.h"

namespace game {

/// The raid that runs, if any.
class RaidSessionController : public Component {
public:
    virtual bool IsOnRaid() const { return false; }
    /// Those remember what was broken, for the next visit.
    virtual bool IsOnTowerDefenseRaid() const { return false; }
};

}  // namespace game
