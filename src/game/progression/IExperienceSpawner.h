#pragma once

#include "engine/math/Vector3.h"
#include "game/Engine.h"

namespace game {

/// Drops orbs that bring experience when they are collected.
class IExperienceSpawner {
public:
    virtual ~IExperienceSpawner() = default;
    virtual void SpawnAt(Vector3 position, int experience) = 0;
};

}  // namespace game
