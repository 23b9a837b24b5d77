#pragma once

// The types of the physics library, for source files of this folder only. It counts rotations as we do, and nothing in
// it depends on the handedness of the axes, so values go over as they are.

#include "engine/math/Quaternion.h"
#include "engine/physics/TriangleMesh.h"

#include <BulletCollision/CollisionDispatch/btInternalEdgeUtility.h>
#include <btBulletDynamicsCommon.h>

namespace engine::detail {

inline btVector3 ToBullet(Vector3 v) { return {v.X, v.Y, v.Z}; }
inline Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline btQuaternion ToBullet(const Quaternion& q) {
    const Quaternion unit = q.Normalized();
    return {unit.X, unit.Y, unit.Z, unit.W};
}
inline Quaternion FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }
inline btTransform ToBullet(Vector3 position, const Quaternion& rotation) {
    return btTransform(ToBullet(rotation), ToBullet(position));
}

struct TriangleMesh::Tree {
    std::vector<Vector3> Positions;
    std::vector<uint32_t> Indices;
    std::unique_ptr<btTriangleIndexVertexArray> Triangles;
    std::unique_ptr<btBvhTriangleMeshShape> Shape;  // null without triangles
    btTriangleInfoMap Edges;                        // lets bodies slide over the seams
};

}  // namespace engine::detail
