#pragma once

namespace game {

class ICharacterLevelSystem;

/// Drops orbs that bring experience when they are collected.
class IExperienceSpawner {
public:
    virtual ~IExperienceSpawner() = default;
    virtual void SpawnAt(Vector3 position, int experience, ICharacterLevelSystem& levels) = 0;
};

}  // namespace game
