/*
 * Turns batches into OpenGL draw calls. Load uploads the per-object numbers and the quad vertices
 * of a list, and must come before Draw. Draw walks the batches, sets up the program through Use
 * where the material, picture or own values call for it, and passes the batch to DrawMeshes or
 * DrawQuads. Meshes are drawn instanced and read the per-object numbers from a buffer, while quads
 * get them as constant attributes straight from the loaded list.
 */
#include "engine/drawing/gpu/BatchPainter.h"

#include "engine/drawing/FrameStats.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/gpu/GpuMesh.h"
#include "engine/drawing/gpu/GpuState.h"
#include "engine/drawing/gpu/VertexLayout.h"

#include <epoxy/gl.h>

namespace engine {

namespace {

const PropertyId MainTexture("_MainTex");

// Gives the buffer new storage each time, so draws issued before keep the data they were given. An
// index buffer is attached to the vertex array that is bound at that moment.
void Fill(uint32_t kind, uint32_t buffer, const void* data, size_t size) {
    glBindBuffer(kind, buffer);
    glBufferData(kind, static_cast<GLsizeiptr>(size), data, GL_STREAM_DRAW);
}

// With a buffer bound, OpenGL takes a byte offset in the form of a pointer.
const void* At(size_t offset) { return reinterpret_cast<const void*>(offset); }

}  // namespace

BatchPainter::BatchPainter() {
    glGenBuffers(1, &_objects);
    glGenBuffers(1, &_vertices);
    glGenBuffers(1, &_quadIndices);
    glGenVertexArrays(1, &_quadLayout);
}

BatchPainter::~BatchPainter() {
    if (!IsValid()) return;
    glDeleteBuffers(1, &_objects);
    glDeleteBuffers(1, &_vertices);
    glDeleteBuffers(1, &_quadIndices);
    glDeleteVertexArrays(1, &_quadLayout);
}

void BatchPainter::Load(const BatchList& list) {
    _list = &list;
    Fill(GL_ARRAY_BUFFER, _objects, list.ObjectData().data(), list.ObjectData().size() * sizeof(float));
    Fill(GL_ARRAY_BUFFER, _vertices, list.Vertices().data(), list.Vertices().size() * sizeof(DrawVertex));
    // Sized for the vertices of the whole list, so that no single batch needs more indices than
    // there are.
    NeedQuads(static_cast<int>(list.Vertices().size() / 4));
}

// The indices follow the same pattern for every quad, so they are rebuilt only when a list
// outgrows them, with half as many again to spare: 100 quads make room for 150, or 900 indices.
// Quad 2 gets 8, 9, 10, 8, 10, 11.
void BatchPainter::NeedQuads(int count) {
    if (count <= _quadCapacity) return;
    _quadCapacity = count * 3 / 2;
    std::vector<uint32_t> indices;
    indices.reserve(static_cast<size_t>(_quadCapacity) * 6);
    for (uint32_t quad = 0; quad < static_cast<uint32_t>(_quadCapacity); ++quad) {
        for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(quad * 4 + corner);
    }
    glBindVertexArray(_quadLayout);  // which the indices belong to
    Fill(GL_ELEMENT_ARRAY_BUFFER, _quadIndices, indices.data(), indices.size() * sizeof(uint32_t));
    glBindVertexArray(0);
}

void BatchPainter::Draw(std::span<const Batch> batches, DrawPass pass, FrameStats* stats,
                        const std::function<void(const GpuProgram&)>& setValues) {
    const Batch* last = nullptr;
    const GpuProgram* program = nullptr;
    for (const Batch& batch : batches) {
        const Shader& shader = *batch.Item->Material->Shader();
        if (pass == DrawPass::Shadow && !shader.CastsShadows()) continue;
        // A batch with its own values shares with neither neighbour: they have to be set for it,
        // and replaced for the next one.
        const bool isSame = last && last->Item->Material == batch.Item->Material &&
                            last->Item->Picture == batch.Item->Picture && !last->HasOwnValues && !batch.HasOwnValues;
        if (!isSame) {
            program = Use(*batch.Item, pass);
            if (program && setValues) setValues(*program);
            if (stats) ++stats->MaterialChanges;
        }
        // Set even when there is no program, so that further batches of the same kind are skipped
        // without another attempt.
        last = &batch;
        if (!program) continue;
        GpuState::SetSides(shader.IsTwoSided(), batch.IsMirrored);
        batch.Item->Mesh ? DrawMeshes(batch, shader.ObjectVectors()) : DrawQuads(batch, shader.ObjectVectors());
        if (!stats) continue;
        ++stats->DrawCalls;
        if (batch.ObjectCount > 1) ++stats->Batches;
        // Three indices make a triangle: 5 objects with 36 indices count 60. Four vertices make a
        // quad of two triangles, so 40 vertices count 20.
        stats->Triangles += batch.Item->Mesh ? int64_t{batch.ObjectCount} *
                                                   batch.Item->Mesh->Data().Parts[batch.Item->Part].IndexCount / 3
                                             : batch.VertexCount / 2;
    }
    glBindVertexArray(0);
}

const GpuProgram* BatchPainter::Use(const DrawItem& item, DrawPass pass) {
    const Shader* shader = item.Material->Shader().Get();
    const GpuProgram* program = shader ? shader->Programs().Get(pass, item.Material->Variant()) : nullptr;
    const uint32_t picture = item.Picture ? item.Picture->OnGpu() : 0;
    // An item whose picture isn't on the card is left out altogether, not drawn with another
    // picture.
    if (!program || (item.Picture && !picture)) return nullptr;
    program->Use();
    for (const ShaderProperty& property : shader->Properties()) {
        // These reach the shader as vertex attributes, in DrawMeshes and DrawQuads.
        if (property.IsPerObject()) continue;
        const ShaderValue* value = BatchList::Find(property, item);
        // A property without a value gets its default, or it would keep what the previous material
        // left in the program.
        program->Set(property.Id, value ? *value : ShaderValue{property.Kind, property.Default, {}, {}});
    }
    // After the loop, so that the item's picture wins over the material's own.
    if (picture) program->SetTexture(MainTexture, picture);
    // Other passes keep the blending and depth state that is already set.
    if (pass == DrawPass::Picture) {
        GpuState::SetBlending(shader->Blending());
        GpuState::SetDepth(!item.Material->IgnoreDepth(), shader->WritesDepth());
    }
    return program;
}

// An object takes `count` rows of four floats, one after another, which makes the stride.
// FirstNumber counts floats: 32 means that the batch starts at byte 128.
void BatchPainter::DrawMeshes(const Batch& batch, int vectors) {
    const MeshData::Part& part = batch.Item->Mesh->Data().Parts[batch.Item->Part];
    glBindVertexArray(batch.Item->Mesh->OnGpu()->Layout());
    glBindBuffer(GL_ARRAY_BUFFER, _objects);
    const uint32_t count = MatrixRows + static_cast<uint32_t>(vectors);
    const size_t start = static_cast<size_t>(batch.FirstNumber) * sizeof(float);
    for (uint32_t i = 0; i < count; ++i) {
        glEnableVertexAttribArray(ObjectPlace + i);
        glVertexAttribPointer(ObjectPlace + i, 4, GL_FLOAT, false, static_cast<GLsizei>(count * sizeof(Vector4)),
                              At(start + i * sizeof(Vector4)));
        // Moves on once per object instead of once per vertex.
        glVertexAttribDivisor(ObjectPlace + i, 1);
    }
    // Another shader may have had more.
    for (uint32_t i = count; i < MatrixRows + MaxObjectValues; ++i) glDisableVertexAttribArray(ObjectPlace + i);
    glDrawElementsInstanced(GL_TRIANGLES, part.IndexCount, GL_UNSIGNED_INT,
                            At(static_cast<size_t>(part.FirstIndex) * sizeof(uint32_t)), batch.ObjectCount);
}

void BatchPainter::DrawQuads(const Batch& batch, int vectors) {
    glBindVertexArray(_quadLayout);
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    // The shared indices start at vertex 0, so the attributes are shifted to the batch's first
    // vertex instead.
    const size_t start = static_cast<size_t>(batch.FirstVertex) * sizeof(DrawVertex);
    const auto describe = [&](VertexPlace place, int count, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, GL_FLOAT, false, sizeof(DrawVertex), At(start + offset));
    };
    describe(PositionPlace, 3, offsetof(DrawVertex, Position));
    describe(UvPlace, 2, offsetof(DrawVertex, Uv));
    describe(ColorPlace, 4, offsetof(DrawVertex, Tint));
    // Quads carry no normal. As this array isn't enabled in _quadLayout, all corners read the
    // constant, which points up.
    glVertexAttrib4f(NormalPlace, 0, 1, 0, 0);
    // One set of numbers serves the whole batch. They are constants too, so nothing has to be
    // repeated for each corner.
    const float* values = _list->ObjectData().data() + batch.FirstNumber;
    for (uint32_t i = 0; i < MatrixRows + static_cast<uint32_t>(vectors); ++i) {
        glVertexAttrib4fv(ObjectPlace + i, values + i * 4);
    }
    // Four vertices need six indices: 40 vertices draw 60.
    glDrawElements(GL_TRIANGLES, batch.VertexCount / 4 * 6, GL_UNSIGNED_INT, nullptr);
}

}  // namespace engine
