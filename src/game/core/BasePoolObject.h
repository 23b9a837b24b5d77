#pragma once

#include "game/core/FabricaMethod.h"

// Pools of one template whose sizes designers set: effects, health bars, marks on the ground. For anything else there
// is the engine's Pool.
//
//   class WaypointPoolData final : public BasePoolObjectData<WayPoint> {};  // and REGISTER_TYPE in the .cpp file
//   using WaypointsPoolObject = BasePoolObject<WayPoint>;

namespace game {

/// How many copies, and when.
class PoolObjectData : public Asset {
public:
    int DefaultCount = 0;       // made ahead, one after another
    int ExpandCount = 0;        // made at once when there is none left
    int MaxCount = 0;           // limits what is made ahead; beyond it, growing is told as a warning
    float AsyncSpawnDelay = 0;  // of game time, before each copy that is made ahead

    virtual Ptr<const Component> Template() const = 0;
    DECLARE_REFLECTION(PoolObjectData)
};

template <class T>
class BasePoolObjectData : public PoolObjectData {
public:
    Ptr<T> Spawnable;

    Ptr<const Component> Template() const override { return Spawnable; }
    REFLECT_DERIVED(BasePoolObjectData, PoolObjectData, Spawnable)
};

/// The place in a scene where copies wait. They go with it.
class PoolParent final : public Component {
public:
    REFLECT(PoolParent)
};

namespace detail {

/// All that doesn't hang on the kind of component.
class ComponentPool : public Object {
public:
    /// Copies that wait.
    int Count() const { return static_cast<int>(_parked.size()); }

protected:
    ComponentPool(const PoolObjectData& data, PoolParent& poolParent, Ref<InjectFabricaMethod> injectFabrica);
    Ref<Component> Take();
    void Park(const Ref<Component>& copy);

private:
    Task<> CreateAhead();
    Ref<Component> Create() const;
    void Grow();
    void PutAway(SceneObject& object) const;

    Ptr<const PoolObjectData> _data;
    Ref<PoolParent> _poolParent;
    Ref<InjectFabricaMethod> _injectFabrica;
    std::deque<Ref<Component>> _parked;
    int _generatedCount = 0;
};

}  // namespace detail

/// Hands out copies, the one that has waited longest first. They come inactive, for the caller to place and activate.
template <class T>
class BasePoolObject final : public detail::ComponentPool {
public:
    /// Without a factory the copies get no services.
    BasePoolObject(const BasePoolObjectData<T>& data, PoolParent& poolParent,
                   Ref<InjectFabricaMethod> injectFabrica = {})
        : ComponentPool(data, poolParent, std::move(injectFabrica)) {}

    /// None if there is none left and the pool can't grow; the log says so.
    Ref<T> GetPooledObject() { return Cast<T>(Take()); }
    /// Giving one back twice does no harm.
    void SetPooledObject(const Ref<T>& copy) { Park(copy); }
};

}  // namespace game
