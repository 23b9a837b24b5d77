#pragma once

namespace game {

class IBuildSpotProgressionOwner;

/// Shows a timer over everybody who has something under way, and lets it be claimed there.
class IBuildSpotProgressionSpawner {
public:
    virtual ~IBuildSpotProgressionSpawner() = default;
    /// Once for each time the owner is switched on. What is under way already is shown at once.
    virtual void Register(IBuildSpotProgressionOwner& owner) = 0;
    virtual void Unregister(IBuildSpotProgressionOwner& owner) = 0;
};

}  // namespace game
