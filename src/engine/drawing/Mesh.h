#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"
#include "engine/drawing/GroundPlan.h"
#include "engine/drawing/Solid.h"
#include "engine/math/Bounds.h"

namespace engine {

class GpuMesh;

/// Triangles with a place for each of a mesh's materials. Their corners run clockwise seen from the front, so that
/// Cross(b - a, c - a) points outwards.
struct MeshData {
    struct Part {
        int FirstIndex = 0;
        int IndexCount = 0;
    };
    std::vector<Vector3> Positions;
    std::vector<Vector3> Normals;  // as many as positions; found from the triangles when empty
    std::vector<Color> Colors;     // as many as positions; white when empty
    std::vector<Vector2> Uvs;      // as many as positions; zero when empty
    std::vector<uint32_t> Indices;
    std::vector<Part> Parts;  // one for each material; one for everything when empty
};

/// The same solids in other measures: a renderer blends towards it.
struct BlendShape {
    std::string Name;
    std::vector<Solid> Solids;
    REFLECT(BlendShape, Name, Solids)
};

/// A shape to draw. In files it is a list of simple solids, or a piece of ground.
class Mesh final : public Asset {
public:
    Mesh();
    ~Mesh() override;
    static Ptr<Mesh> Make(MeshData data);

    const MeshData& Data() const { return _data; }
    void SetData(MeshData data);
    /// Builds it anew from these.
    void SetSolids(std::vector<Solid> solids, std::vector<BlendShape> shapes = {});
    const Bounds& LocalBounds() const { return _bounds; }
    int PartCount() const { return static_cast<int>(_data.Parts.size()); }

    int BlendShapeCount() const { return static_cast<int>(_shapes.size()); }
    /// -1 for an unknown name.
    int BlendShapeIndex(std::string_view name) const;
    /// Where the shape moves each corner, and how it turns the normals.
    const std::vector<Vector3>& ShapeOffsets(int shape) const { return _shapeData[shape].Offsets; }
    const std::vector<Vector3>& ShapeNormalOffsets(int shape) const { return _shapeData[shape].NormalOffsets; }

    /// Null when it can't be drawn.
    GpuMesh* OnGpu() const;
    /// Rises with every change of the data.
    uint32_t Version() const { return _version; }

    void OnLoaded() override;

    DECLARE_REFLECTION(Mesh)

private:
    struct ShapeData {
        std::vector<Vector3> Offsets;
        std::vector<Vector3> NormalOffsets;
    };

    std::vector<Solid> _solids;
    std::vector<BlendShape> _shapes;
    std::optional<GroundPlan> _ground;
    MeshData _data;
    std::vector<ShapeData> _shapeData;
    Bounds _bounds;
    uint32_t _version = 0;
    mutable std::unique_ptr<GpuMesh> _gpu;
};

}  // namespace engine
