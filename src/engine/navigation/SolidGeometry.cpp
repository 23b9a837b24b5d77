#include "engine/navigation/SolidGeometry.h"

#include <cmath>
#include <numbers>

namespace engine::detail {

void SolidGeometry::AddBox(const Matrix4& toWorld, Vector3 center, Vector3 size) {
    const size_t firstVertex = _vertices.size();
    const size_t firstIndex = _indices.size();
    for (int corner = 0; corner < 8; ++corner) {
        const Vector3 side{corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f};
        _vertices.push_back(toWorld.Point(center + side * size));
    }
    constexpr int Faces[6][4] = {{0, 2, 3, 1}, {5, 7, 6, 4}, {4, 6, 2, 0}, {1, 3, 7, 5}, {2, 6, 7, 3}, {4, 0, 1, 5}};
    for (const auto& [a, b, c, d] : Faces) {
        for (const int corner : {a, b, c, a, c, d}) _indices.push_back(static_cast<int>(firstVertex) + corner);
    }
    Finish(firstVertex, firstIndex, true);
}

void SolidGeometry::AddCapsule(Vector3 end, Vector3 otherEnd, float radius) {
    constexpr int Sides = 12;
    constexpr int RingsOfHalf = 3;
    constexpr int Rings = 2 * RingsOfHalf;
    const size_t firstVertex = _vertices.size();
    const size_t firstIndex = _indices.size();
    const Vector3 way = otherEnd - end;
    const Quaternion turn = LookRotation(way == Vector3::Zero ? Vector3::Up : way);

    for (int ring = 0; ring < Rings; ++ring) {
        const bool isFar = ring >= RingsOfHalf;
        // The flat ends lie a little inside the round ones; an obstacle needs no more.
        constexpr float Latitudes[Rings] = {-75, -40, 0, 0, 40, 75};
        const float latitude = Latitudes[ring] * DegreesToRadians;
        for (int side = 0; side < Sides; ++side) {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(side) / Sides;
            const Vector3 direction{std::cos(angle) * std::cos(latitude), std::sin(angle) * std::cos(latitude),
                                    std::sin(latitude)};
            _vertices.push_back((isFar ? otherEnd : end) + turn * direction * radius);
        }
    }
    const auto vertex = [&](int ring, int side) { return static_cast<int>(firstVertex) + ring * Sides + side % Sides; };
    for (int side = 0; side < Sides; ++side) {
        for (int ring = 0; ring + 1 < Rings; ++ring) {
            for (const int index : {vertex(ring, side), vertex(ring + 1, side), vertex(ring + 1, side + 1),
                                    vertex(ring, side), vertex(ring + 1, side + 1), vertex(ring, side + 1)}) {
                _indices.push_back(index);
            }
        }
        if (side < 2) continue;
        for (const int ring : {0, Rings - 1}) {
            for (const int index : {vertex(ring, 0), vertex(ring, side - 1), vertex(ring, side)})
                _indices.push_back(index);
        }
    }
    Finish(firstVertex, firstIndex, true);
}

void SolidGeometry::AddMesh(const Matrix4& toWorld, std::span<const Vector3> vertices, std::span<const int> indices,
                            bool isConvex) {
    const size_t firstVertex = _vertices.size();
    const size_t firstIndex = _indices.size();
    for (const Vector3 vertex : vertices) _vertices.push_back(toWorld.Point(vertex));
    for (const int index : indices) _indices.push_back(static_cast<int>(firstVertex) + index);

    const Vector3 right = toWorld.Direction(Vector3::Right);
    const bool isMirrored = Dot(Cross(toWorld.Direction(Vector3::Up), toWorld.Direction(Vector3::Forward)), right) < 0;
    if (isMirrored) {
        for (size_t i = firstIndex; i + 2 < _indices.size(); i += 3) std::swap(_indices[i + 1], _indices[i + 2]);
    }
    Finish(firstVertex, firstIndex, isConvex);
}

void SolidGeometry::Finish(size_t firstVertex, size_t firstIndex, bool isFilled) {
    if (firstIndex == _indices.size()) {
        _vertices.resize(firstVertex);
        return;
    }
    Vector3 min = _vertices[firstVertex];
    Vector3 max = min;
    for (size_t i = firstVertex; i < _vertices.size(); ++i) {
        const Vector3 v = _vertices[i];
        min = {std::min(min.X, v.X), std::min(min.Y, v.Y), std::min(min.Z, v.Z)};
        max = {std::max(max.X, v.X), std::max(max.Y, v.Y), std::max(max.Z, v.Z)};
    }
    _shapes.push_back({.Box = Bounds::Between(min, max),
                       .FirstIndex = static_cast<int>(firstIndex),
                       .IndexCount = static_cast<int>(_indices.size() - firstIndex),
                       .IsFilled = isFilled});
}

}  // namespace engine::detail
