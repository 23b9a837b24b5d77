#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// Knows all resources that there are.
class IResourceDataRepository {
public:
    virtual ~IResourceDataRepository() = default;
    /// Loads the catalogue. Nothing is known before.
    virtual void Initialize() = 0;
    /// In the order in which they are listed to people.
    virtual const std::vector<Ptr<ResourceData>>& Resources() const = 0;
    /// None for an id that isn't in the catalogue.
    virtual Ptr<ResourceData> TryGetResource(int id) const = 0;
    /// The same with an error line: for ids that must be known.
    virtual Ptr<ResourceData> GetResource(int id) const = 0;
    virtual float MinEnergyCountAdvShow() const = 0;
};

}  // namespace game
