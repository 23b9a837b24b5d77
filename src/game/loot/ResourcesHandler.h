#pragma once

#include "game/loot/ResourceSourceRegistry.h"

namespace game {

/// Knows where resources are to be had, in one scene. Their sources report here when they begin.
class ResourcesHandler final : public Object {
public:
    /// Opens the parts of the map that the player has earned.
    void Initialize();

    template <class TSource>
    void Add(const Ref<TSource>& source) {
        _registry.Add(source);
    }
    void Add(std::string id, const Ref<IObserveable>& observer) { _registry.Add(std::move(id), observer); }
    void RegisterZoneController(const Ref<ActiveLootableZoneController>& zones) {
        _registry.RegisterZoneController(zones);
    }
    const ResourceSourceRegistry& Registry() const { return _registry; }

private:
    ResourceSourceRegistry _registry;
};

}  // namespace game
