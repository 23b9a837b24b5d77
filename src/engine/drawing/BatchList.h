#pragma once

#include "engine/drawing/DrawList.h"

namespace engine {

class Shader;
struct ShaderProperty;
struct ShaderValue;

/// Things that go to the graphics card in one call: they differ in their place and their own values only.
struct Batch {
    const DrawItem* Item = nullptr;  // the first of them
    int FirstNumber = 0;             // of the objects' data
    int ObjectCount = 0;
    int FirstVertex = 0;  // of quads
    int VertexCount = 0;
    bool IsMirrored = false;
    /// Values that aren't kept for each object come from its renderer.
    bool HasOwnValues = false;
};

enum class DrawOrder {
    Scene,   // with few changes: solid things by material and mesh, the others from far to near
    AsGiven  // all of them blended
};

/// What a picture shows, in the order in which it is drawn. The list must outlive it.
class BatchList {
public:
    void Build(const DrawList& list, DrawOrder order = DrawOrder::Scene);

    std::span<const Batch> Solid() const { return std::span(_batches).first(_solidCount); }
    std::span<const Batch> Blended() const { return std::span(_batches).subspan(_solidCount); }
    /// For each object three rows of its matrix, then the values that its shader keeps for each object.
    const std::vector<float>& ObjectData() const { return _objectData; }
    const std::vector<DrawVertex>& Vertices() const { return _vertices; }

    /// What holds for a value: the material's block, the renderer's, the material, the global one. Null: the default.
    static const ShaderValue* Find(const ShaderProperty& property, const DrawItem& item);

private:
    struct Entry {
        const DrawItem* Item;
        bool IsMirrored;
        bool HasOwnValues;
    };
    void Sort(const DrawList& list, DrawOrder order);
    void Add(const Entry& entry, const DrawList& list);
    bool Joins(const Entry& entry, const Shader& shader) const;
    void PackValues(const DrawItem& item, const Shader& shader);

    std::vector<Entry> _solid;
    std::vector<Entry> _blended;
    std::vector<Batch> _batches;
    size_t _solidCount = 0;
    std::vector<float> _objectData;
    std::vector<DrawVertex> _vertices;

    const Material* _packed = nullptr;  // the material whose values stand in the next one
    std::vector<float> _materialValues;
};

}  // namespace engine
