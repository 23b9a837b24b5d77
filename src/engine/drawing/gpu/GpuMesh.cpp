/*
 * Uploads a mesh once, with the attributes of a corner side by side in one buffer and the indices
 * in another. The vertex array remembers both, so a draw only has to bind Layout().
 */
#include "engine/drawing/gpu/GpuMesh.h"

#include "engine/drawing/Mesh.h"
#include "engine/drawing/gpu/VertexLayout.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

struct Corner {
    Vector3 Position;
    int8_t Normal[4];
    PackedColor Color;
    Vector2 Uv;
};

// Positions set the number of corners, and Normals must be as long. Colors and Uvs may be empty,
// which gives white and zero; otherwise they need an entry for each corner too.
std::vector<Corner> Interleave(const MeshData& data) {
    std::vector<Corner> corners(data.Positions.size());
    for (size_t i = 0; i < corners.size(); ++i) {
        // Packs -1 to 1 into a byte: 1 becomes 127 and 0.5 becomes 64. Parts outside that range
        // don't fit.
        const auto part = [](float value) { return static_cast<int8_t>(std::lround(value * 127)); };
        const Vector3 normal = data.Normals[i];
        corners[i] = {data.Positions[i],
                      {part(normal.X), part(normal.Y), part(normal.Z), 0},
                      Pack(data.Colors.empty() ? Color::White : data.Colors[i]),
                      data.Uvs.empty() ? Vector2::Zero : data.Uvs[i]};
    }
    return corners;
}

}  // namespace

GpuMesh::GpuMesh(const MeshData& data) {
    const std::vector<Corner> corners = Interleave(data);
    glGenVertexArrays(1, &_layout);
    glBindVertexArray(_layout);
    glGenBuffers(1, &_vertices);
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(Corner)), corners.data(),
                 GL_STATIC_DRAW);
    glGenBuffers(1, &_indices);
    // This binding is stored in the bound vertex array, so _layout must be bound by now.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(data.Indices.size() * sizeof(uint32_t)),
                 data.Indices.data(), GL_STATIC_DRAW);

    // With `isShare` whole numbers arrive as fractions: a normal's 127 reads as 1, and so does a
    // colour's 255.
    const auto describe = [](VertexPlace place, int count, GLenum type, bool isShare, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, type, isShare, sizeof(Corner), reinterpret_cast<const void*>(offset));
    };
    describe(PositionPlace, 3, GL_FLOAT, false, offsetof(Corner, Position));
    describe(NormalPlace, 4, GL_BYTE, true, offsetof(Corner, Normal));
    describe(ColorPlace, 4, GL_UNSIGNED_BYTE, true, offsetof(Corner, Color));
    describe(UvPlace, 2, GL_FLOAT, false, offsetof(Corner, Uv));
    // Unbound so that an index buffer bound later doesn't replace this one.
    glBindVertexArray(0);
}

GpuMesh::~GpuMesh() {
    if (!IsValid()) return;
    glDeleteVertexArrays(1, &_layout);
    glDeleteBuffers(1, &_vertices);
    glDeleteBuffers(1, &_indices);
}

}  // namespace engine
