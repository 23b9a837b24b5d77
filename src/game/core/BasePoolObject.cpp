/*
 * Keeps copies of a template switched off under a parent object and lends them out, the longest
 * parked first. Some are made ahead, one after each delay; Take makes more when none is left, and
 * Park accepts them back.
 */
#include "game/core/BasePoolObject.h"

namespace game {

DEFINE_REFLECTION(PoolObjectData, NoBase, DefaultCount, ExpandCount, MaxCount, AsyncSpawnDelay)
REGISTER_TYPE(PoolParent);

namespace detail {

namespace {

// A copy marked for destruction counts as gone, even while its reference still holds.
bool IsThere(const Ref<Component>& copy) { return copy && !copy->IsDoomed(); }

}  // namespace

ComponentPool::ComponentPool(const PoolObjectData& data, PoolParent& poolParent, Ref<InjectFabricaMethod> injectFabrica)
    : _data(data), _poolParent(poolParent), _injectFabrica(std::move(injectFabrica)) {
    CreateAhead().Forget();
}

Task<> ComponentPool::CreateAhead() {
    // With a default of 10 and a maximum of 6, 6 are made ahead. Copies from Grow raise the same
    // count, so this loop may end sooner.
    const int amount = std::min(_data->DefaultCount, _data->MaxCount);
    while (_generatedCount < amount) {
        co_await Seconds(_data->AsyncSpawnDelay);
        if (!_poolParent) co_return;  // its scene has gone
        ++_generatedCount;
        Park(Create());
    }
}

Ref<Component> ComponentPool::Create() const {
    const Component& source = *_data->Template();
    return _injectFabrica ? _injectFabrica->GetObject(source) : FabricaMethod().GetObject(source);
}

void ComponentPool::Grow() {
    if (!_poolParent) return;
    if (_data->ExpandCount + _generatedCount >= _data->MaxCount) {
        Log::Warning("Pool is empty! Max count already spawned!", _poolParent);
    }
    for (int i = 0; i < _data->ExpandCount; ++i) {
        ++_generatedCount;
        Park(Create());
    }
}

Ref<Component> ComponentPool::Take() {
    while (!_parked.empty() && !IsThere(_parked.front())) _parked.pop_front();
    if (_parked.empty()) Grow();
    // Still empty if the parent has gone or ExpandCount is 0. Callers have to expect an empty
    // reference.
    if (_parked.empty()) {
        Log::Error("Pool expand failure!", _poolParent);
        return {};
    }
    // It leaves here switched off; placing it and switching it on is up to the caller.
    const Ref<Component> copy = _parked.front();
    _parked.pop_front();
    PutAway(copy->Owner());  // an animation may have gone on after its return
    return copy;
}

void ComponentPool::Park(const Ref<Component>& copy) {
    // A copy given back twice is parked once, or two callers would get the same one.
    if (!IsThere(copy) || !_poolParent || std::ranges::find(_parked, copy) != _parked.end()) return;
    _parked.push_back(copy);  // first, since some give themselves back when they are switched off
    PutAway(copy->Owner());
}

void ComponentPool::PutAway(SceneObject& object) const {
    object.SetParent(Ref<SceneObject>(&_poolParent->Owner()), KeepWorld::No);
    object.Transform().SetLocalPosition(Vector3::Zero);
    object.Transform().SetLocalRotation(Quaternion::Identity);
    object.Transform().SetLocalScale(Vector3::One);
    object.SetActive(false);
}

}  // namespace detail
}  // namespace game
