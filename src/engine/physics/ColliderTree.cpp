#include "engine/physics/ColliderTree.h"

#include "engine/physics/Bullet.h"
#include "engine/physics/ColliderWorld.h"

#include <BulletCollision/BroadphaseCollision/btDbvt.h>
#include <cmath>

namespace engine::detail {

struct ColliderTree::Tree {
    btDbvt Boxes;
    std::vector<const btDbvtNode*> Open;
};

ColliderTree::ColliderTree() : _tree(std::make_unique<Tree>()) {}
ColliderTree::~ColliderTree() = default;

void ColliderTree::Place(ColliderEntry& entry) {
    // A little room to move, so that small steps don't change the tree.
    constexpr float Room = 0.1f;
    btDbvtVolume volume = btDbvtVolume::FromMM(ToBullet(entry.Box.Min()), ToBullet(entry.Box.Max()));
    if (entry.InTree) {
        _tree->Boxes.update(static_cast<btDbvtNode*>(entry.InTree), volume, Room);
    } else {
        entry.InTree = _tree->Boxes.insert(volume, &entry);
    }
}

void ColliderTree::Remove(ColliderEntry& entry) {
    if (!entry.InTree) return;
    _tree->Boxes.remove(static_cast<btDbvtNode*>(entry.InTree));
    entry.InTree = nullptr;
}

template <class Test>
const std::vector<ColliderEntry*>& ColliderTree::Find(const Test& test) {
    _found.clear();
    std::vector<const btDbvtNode*>& open = _tree->Open;
    open.clear();
    if (_tree->Boxes.m_root) open.push_back(_tree->Boxes.m_root);
    while (!open.empty()) {
        const btDbvtNode* node = open.back();
        open.pop_back();
        if (!test(FromBullet(node->volume.Center()), FromBullet(node->volume.Extents()))) continue;
        if (node->isinternal()) {
            open.push_back(node->childs[0]);
            open.push_back(node->childs[1]);
        } else if (auto* entry = static_cast<ColliderEntry*>(node->data); test(entry->Box.Center, entry->Box.Extents)) {
            _found.push_back(entry);
        }
    }
    return _found;
}

const std::vector<ColliderEntry*>& ColliderTree::In(const Bounds& box) {
    return Find([&](Vector3 center, Vector3 extents) {
        const Vector3 way = center - box.Center, room = extents + box.Extents;
        return std::abs(way.X) <= room.X && std::abs(way.Y) <= room.Y && std::abs(way.Z) <= room.Z;
    });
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
    return Find([&](Vector3 center, Vector3 box) {
        const Vector way{center.X - middle.X, center.Y - middle.Y, center.Z - middle.Z};
        return std::abs(way.X) <= box.X + size.X && std::abs(way.Y) <= box.Y + size.Y &&
               std::abs(way.Z) <= box.Z + size.Z &&
               std::abs(way.Y * half.Z - way.Z * half.Y) <= box.Y * size.Z + box.Z * size.Y &&
               std::abs(way.Z * half.X - way.X * half.Z) <= box.Z * size.X + box.X * size.Z &&
               std::abs(way.X * half.Y - way.Y * half.X) <= box.X * size.Y + box.Y * size.X;
    });
}

}  // namespace engine::detail
