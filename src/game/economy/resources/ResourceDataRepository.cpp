/*
 * Loads the catalogue and answers lookups from it. If the load yields nothing, the list is empty
 * and each lookup gives none.
 */
#include "game/economy/resources/ResourceDataRepository.h"

#include "game/assets/SOLoader.h"

namespace game {

void ResourceDataRepository::Initialize() {
    _config = _soLoader.Load<ResourcesDataConfig>(ResourcesDataConfig::ConfigKey);
    _resources = _config ? _config->Resources : std::vector<Ptr<ResourceData>>();
    // Cleans the repository's own copy of the list; the one in the config keeps its empty entries.
    std::erase(_resources, nullptr);
}

Ptr<ResourceData> ResourceDataRepository::TryGetResource(int id) const {
    return _config ? _config->TryGetResourceBy(id) : nullptr;
}

Ptr<ResourceData> ResourceDataRepository::GetResource(int id) const {
    Ptr<ResourceData> resource = TryGetResource(id);
    if (!resource) Log::Error(Format("[ResourceDataRepository] ResourceData not found for ID: {0}", id));
    return resource;
}

}  // namespace game
