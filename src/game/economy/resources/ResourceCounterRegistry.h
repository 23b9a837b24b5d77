/*
 * Connects counters on the screen with the flights that look for them. A marker enters its
 * rectangle in the registry when it is enabled and takes it out when it is disabled, and the
 * registry answers queries from what is entered at that moment.
 */
#pragma once

#include "game/economy/resources/IResourceCounterRegistry.h"

namespace game {

class IFlyTargetFallbackProvider;

class ResourceCounterRegistry final : public Object, public IResourceCounterRegistry {
public:
    explicit ResourceCounterRegistry(Optional<IFlyTargetFallbackProvider> fallback) : _fallback(std::move(fallback)) {}

    CounterTarget GetActiveCounter(ResourceCounterType type) const override;
    void EnableFallback(Tween animationTween) override;

    void Register(ResourceCounterType type, const Ref<Transform>& counter, Vector2 iconSize);
    void Unregister(ResourceCounterType type, const Ref<Transform>& counter);

private:
    struct Counter {
        Ref<Transform> Place;
        Vector2 IconSize;
    };
    void RemoveFallbackTween(const Tween& tween);

    // A list for each type lets an older counter take over again: after A and B registered, B is
    // the target, and once B is gone it is A.
    std::map<ResourceCounterType, std::vector<Counter>> _stacks;  // the latest last
    Ref<IFlyTargetFallbackProvider> _fallback;
    // Flights to the fallback that are still under way; empty means that it is idle.
    std::set<Tween> _fallbackTweens;
};

/// On a counter: while it is shown, icons of its kind fly to it.
class ResourceCounterMarker final : public Component {
public:
    // Has to come before OnEnable, which goes through _registry.
    void Construct(ResourceCounterRegistry& registry) { _registry = &registry; }
    void FillUnset() override;
    void OnEnable() override { _registry->Register(_type, _iconRect, _iconSize); }
    // The entry is found by type and rectangle, so neither may change while the marker is enabled.
    void OnDisable() override { _registry->Unregister(_type, _iconRect); }

private:
    ResourceCounterType _type = ResourceCounterType::Resource;
    Ref<Transform> _iconRect;
    Vector2 _iconSize{64, 64};
    ResourceCounterRegistry* _registry = nullptr;

    DECLARE_REFLECTION(ResourceCounterMarker)
};

}  // namespace game
