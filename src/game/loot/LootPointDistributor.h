#pragma once

namespace game {

/// Places on a small ring around a thing, so that those who come to break it together don't stand on one spot. The
/// first one stands on his own side of it, the others evenly around from there.
class LootPointDistributor {
public:
    LootPointDistributor(const Ref<Transform>& center, float radius) : _center(center), _radius(radius) {}

    /// Where one can walk. It moves when others come and go.
    Vector3 GetPosition(const Ref<Transform>& asker);
    void Release(const Ref<Transform>& asker);
    void Clear() { _askers.clear(); }

private:
    Ref<Transform> _center;
    float _radius;
    std::vector<Ref<Transform>> _askers;
};

}  // namespace game
