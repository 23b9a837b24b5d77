#pragma once

#include "engine/objects/Object.h"
#include "game/Engine.h"

#include <optional>

namespace game {

/// What the player did in the defense raid that she is in.
class TowerDefenceRaidSaveHandler : public Object {
public:
    /// As a thing to break was left; none if it wasn't touched.
    virtual std::optional<int> TryGetRaidLootable(uint32_t /*id*/) const { return {}; }
    /// Stored by Save.
    virtual void SaveRaidLootable(uint32_t /*id*/, int /*health*/) {}
    virtual void Save() {}
};

}  // namespace game
