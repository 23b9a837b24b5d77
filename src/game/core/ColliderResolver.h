#pragma once

namespace game {

/// Finds what a collider belongs to, for a whole scene.
template <class T>
class ColliderResolver : public Object {
public:
    /// The last registration of a collider counts. What is missing is ignored.
    void Register(const Ref<T>& owner, const Ref<Collider>& collider) {
        if (owner && collider) _owners[collider.TargetId()] = owner;
    }
    void Unregister(const Ref<Collider>& collider) { _owners.erase(collider.TargetId()); }
    /// None for colliders of anything else.
    Ref<T> TryResolve(const Ref<Collider>& collider) const {
        const auto found = _owners.find(collider.TargetId());
        return found == _owners.end() ? nullptr : found->second;
    }

private:
    std::unordered_map<int32_t, Ref<T>> _owners;  // by the collider's instance id
};

}  // namespace game
