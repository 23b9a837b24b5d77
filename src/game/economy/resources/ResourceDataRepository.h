/*
 * Declares the access to the resource catalogue, which stays empty until Initialize has loaded it.
 */
#pragma once

#include "game/economy/resources/IResourceDataRepository.h"

namespace game {

class ResourceDataRepository final : public Object, public IResourceDataRepository {
public:
    explicit ResourceDataRepository(ISOLoader& soLoader) : _soLoader(soLoader) {}

    void Initialize() override;
    const std::vector<Ptr<ResourceData>>& Resources() const override { return _resources; }
    Ptr<ResourceData> TryGetResource(int id) const override;
    Ptr<ResourceData> GetResource(int id) const override;
    float MinEnergyCountAdvShow() const override { return _config ? _config->MinEnergyCountAdvShow : 0; }

private:
    ISOLoader& _soLoader;
    Ptr<ResourcesDataConfig> _config;
    // A copy of the config's list without empty entries. Resources() hands out a reference to it,
    // so another Initialize would invalidate iterators that callers hold.
    std::vector<Ptr<ResourceData>> _resources;
};

}  // namespace game
