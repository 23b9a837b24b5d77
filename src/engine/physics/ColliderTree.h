#pragma once

#include "engine/math/Bounds.h"

namespace engine::detail {

struct ColliderEntry;

/// Finds the colliders of a place without looking at all of them.
class ColliderTree {
public:
    enum class Kind { All, Triggers };

    ColliderTree();
    ~ColliderTree();

    /// Adds the entry, or takes over where its box is now.
    void Place(ColliderEntry& entry);
    void Remove(ColliderEntry& entry);
    /// A little work that keeps searches short; once a step.
    void Tidy();

    /// Those whose boxes meet the box or the ray, in no order that means anything. Valid until the next call.
    const std::vector<ColliderEntry*>& In(const Bounds& box, Kind kind = Kind::All);
    const std::vector<ColliderEntry*>& Along(Vector3 origin, Vector3 direction, float length);

private:
    template <class Test>
    const std::vector<ColliderEntry*>& Find(const Test& test, Kind kind = Kind::All);

    struct Tree;
    std::unique_ptr<Tree> _tree;
    std::vector<ColliderEntry*> _found;
};

}  // namespace engine::detail
