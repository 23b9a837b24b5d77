/*
 * Keeps collider entries in two of Bullet's bounding volume trees, one for solids and one for
 * triggers, and searches them by box or ray. Place stores the tree's leaf in the entry, and later
 * moves and removals go through that leaf. Both searches hand a test to Find, which walks down the
 * trees and collects into one shared list, so a new search overwrites the last result.
 */
#include "engine/physics/ColliderTree.h"

#include "engine/physics/Bullet.h"
#include "engine/physics/ColliderWorld.h"

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

namespace engine::detail {

struct ColliderTree::Tree {
    btDbvt Solids;
    btDbvt Triggers;  // apart, since most who move only ask for them
    std::vector<const btDbvtNode*> Open;

    // Goes by the tree the entry stands in, not by the one it should be in.
    btDbvt& Of(const ColliderEntry& entry) { return entry.IsInTriggerTree ? Triggers : Solids; }
};

ColliderTree::ColliderTree() : _tree(std::make_unique<Tree>()) {}
// Defined here because the pointer can delete a Tree only where the type is complete.
ColliderTree::~ColliderTree() = default;

void ColliderTree::Place(ColliderEntry& entry) {
    // A little room to move, so that small steps don't change the tree.
    constexpr float Room = 0.3f;
    btDbvtVolume volume = btDbvtVolume::FromMM(ToBullet(entry.Box.Min()), ToBullet(entry.Box.Max()));
    // Must run before the flag changes, or the leaf would be looked for in the wrong tree. It
    // clears InTree, so the entry is inserted anew below.
    if (entry.IsInTriggerTree != entry.IsTrigger) Remove(entry);
    entry.IsInTriggerTree = entry.IsTrigger;
    if (entry.InTree) {
        // Does nothing while the leaf's volume still holds the box. Otherwise the leaf gets the
        // box plus the room: 0 to 1 is stored as -0.3 to 1.3, and a further step of 0.2 costs
        // nothing.
        _tree->Of(entry).update(static_cast<btDbvtNode*>(entry.InTree), volume, Room);
    } else {
        entry.InTree = _tree->Of(entry).insert(volume, &entry);
    }
}

void ColliderTree::Remove(ColliderEntry& entry) {
    if (!entry.InTree) return;
    _tree->Of(entry).remove(static_cast<btDbvtNode*>(entry.InTree));
    entry.InTree = nullptr;
}

void ColliderTree::Tidy() {
    _tree->Solids.optimizeIncremental(4);
    _tree->Triggers.optimizeIncremental(4);
}

template <class Test>
const std::vector<ColliderEntry*>& ColliderTree::Find(const Test& test, Kind kind) {
    _found.clear();
    std::vector<const btDbvtNode*>& open = _tree->Open;
    open.clear();
    if (_tree->Triggers.m_root) open.push_back(_tree->Triggers.m_root);
    if (_tree->Solids.m_root && kind == Kind::All) open.push_back(_tree->Solids.m_root);
    while (!open.empty()) {
        const btDbvtNode* node = open.back();
        open.pop_back();
        if (!test(FromBullet(node->volume.Mins()), FromBullet(node->volume.Maxs()))) continue;
        // Volumes in the tree may include that room, so a leaf counts only if the entry's own box
        // passes the test too.
        if (node->isinternal()) {
            open.push_back(node->childs[0]);
            open.push_back(node->childs[1]);
        } else if (auto* entry = static_cast<ColliderEntry*>(node->data); test(entry->Box.Min(), entry->Box.Max())) {
            _found.push_back(entry);
        }
    }
    return _found;
}

const std::vector<ColliderEntry*>& ColliderTree::In(const Bounds& box, Kind kind) {
    const Vector3 low = box.Min(), high = box.Max();
    const auto meets = [&](Vector3 min, Vector3 max) {
        // Boxes that merely share a face meet as well.
        return min.X <= high.X && max.X >= low.X && min.Y <= high.Y && max.Y >= low.Y && min.Z <= high.Z &&
               max.Z >= low.Z;
    };
    return Find(meets, kind);
}

const std::vector<ColliderEntry*>& ColliderTree::Along(Vector3 origin, Vector3 direction, float length) {
    // Doubles: the middle of a long ray would lose what a thin box is made of.
    struct Vector {
        double X, Y, Z;
    };
    const double reach = length / 2.0;
    const Vector half{direction.X * reach, direction.Y * reach, direction.Z * reach};
    const Vector middle{origin.X + half.X, origin.Y + half.Y, origin.Z + half.Z};
    const Vector size{std::abs(half.X), std::abs(half.Y), std::abs(half.Z)};
    // Looks for an axis that separates the ray's segment from the box: first the three world axes,
    // then their cross products with the ray. For a segment from (0,0,0) to (10,10,0) and a box
    // around (8,2,0) with half sizes of 1, the world axes find no gap, but the last line compares
    // 30 with 10 and rules it out.
    return Find([&](Vector3 min, Vector3 max) {
        const Vector3 center = (min + max) / 2, box = (max - min) / 2;
        const Vector way{center.X - middle.X, center.Y - middle.Y, center.Z - middle.Z};
        return std::abs(way.X) <= box.X + size.X && std::abs(way.Y) <= box.Y + size.Y &&
               std::abs(way.Z) <= box.Z + size.Z &&
               std::abs(way.Y * half.Z - way.Z * half.Y) <= box.Y * size.Z + box.Z * size.Y &&
               std::abs(way.Z * half.X - way.X * half.Z) <= box.Z * size.X + box.X * size.Z &&
               std::abs(way.X * half.Y - way.Y * half.X) <= box.X * size.Y + box.Y * size.X;
    });
}

}  // namespace engine::detail
