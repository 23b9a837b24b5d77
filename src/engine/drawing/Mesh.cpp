/*
 * Turns solids, a ground plan or given triangles into checked mesh data, with everything derived
 * from it. All data enters through SetData, which fills in missing normals and parts, finds the
 * bounds and drops the old GPU copy; OnGpu makes a new one on demand. OnLoaded builds the base
 * mesh first, since blend shapes are stored as differences from it, corner by corner.
 */
#include "engine/drawing/Mesh.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/gpu/GpuMesh.h"
#include "engine/log/Log.h"

namespace engine {

DEFINE_REFLECTION(Mesh, NoBase, _solids, AS(_shapes, "BlendShapes"), _ground)
REGISTER_TYPE(Mesh);

namespace {

// Each cross product is as long as twice its triangle's area, so adding them up before normalizing
// gives large triangles more weight at shared corners. Corners without any area around them point
// up, which avoids a division by zero.
std::vector<Vector3> FindNormals(const MeshData& data) {
    std::vector<Vector3> normals(data.Positions.size());
    for (size_t i = 0; i + 2 < data.Indices.size(); i += 3) {
        const Vector3 a = data.Positions[data.Indices[i]];
        const Vector3 across = Cross(data.Positions[data.Indices[i + 1]] - a, data.Positions[data.Indices[i + 2]] - a);
        for (size_t corner = i; corner < i + 3; ++corner) normals[data.Indices[corner]] += across;
    }
    for (Vector3& normal : normals) {
        const float length = normal.Length();
        normal = length > 0 ? normal / length : Vector3::Up;
    }
    return normals;
}

std::vector<Vector3> Difference(const std::vector<Vector3>& to, const std::vector<Vector3>& from) {
    std::vector<Vector3> difference(from.size());
    for (size_t i = 0; i < from.size(); ++i) difference[i] = to[i] - from[i];
    return difference;
}

// Optional lists are either empty or as long as the positions, and each index must name an
// existing corner. Parts are tested for negative numbers before the sum is taken as size_t, where
// a negative one would turn into a huge value.
bool IsSound(const MeshData& data) {
    const size_t count = data.Positions.size();
    const auto fits = [&](size_t size) { return size == 0 || size == count; };
    if (!fits(data.Normals.size()) || !fits(data.Colors.size()) || !fits(data.Uvs.size())) return false;
    for (const uint32_t index : data.Indices) {
        if (index >= count) return false;
    }
    return std::ranges::all_of(data.Parts, [&](const MeshData::Part& part) {
        return part.FirstIndex >= 0 && part.IndexCount >= 0 &&
               part.FirstIndex + static_cast<size_t>(part.IndexCount) <= data.Indices.size();
    });
}

}  // namespace

Mesh::Mesh() = default;
// Defined here, where GpuMesh is complete, because the unique_ptr has to delete it.
Mesh::~Mesh() = default;

Ptr<Mesh> Mesh::Make(MeshData data) {
    auto mesh = New<Mesh>();
    mesh->SetData(std::move(data));
    return mesh;
}

// Refused data leaves the previous mesh, its bounds and its version untouched.
void Mesh::SetData(MeshData data) {
    if (!IsSound(data)) {
        Log::Error("A mesh with parts that don't fit together was refused", Ref<Object>(this));
        return;
    }
    if (data.Normals.empty()) data.Normals = FindNormals(data);
    if (data.Parts.empty()) data.Parts.push_back({0, static_cast<int>(data.Indices.size())});
    _data = std::move(data);
    _bounds = {};
    if (!_data.Positions.empty()) {
        // Starts from a real corner, so that the box doesn't take in a point outside the mesh.
        _bounds = {_data.Positions.front(), Vector3::Zero};
        for (const Vector3 position : _data.Positions) _bounds.Encapsulate(position);
    }
    _gpu.reset();
    ++_version;
}

void Mesh::SetSolids(std::vector<Solid> solids, std::vector<BlendShape> shapes) {
    _solids = std::move(solids);
    _shapes = std::move(shapes);
    OnLoaded();
}

void Mesh::OnLoaded() {
    // Flat triangles are kept as soon as there are blend shapes: a solid may be flat in one set of
    // measures and not in the other, and dropping its triangles in one build only would make the
    // corners differ.
    const FlatTriangles flat = _shapes.empty() ? FlatTriangles::Drop : FlatTriangles::Keep;
    SetData(_ground ? BuildGround(*_ground) : BuildSolids(_solids, flat));
    _shapeData.clear();
    for (const BlendShape& shape : _shapes) {
        const MeshData other = BuildSolids(shape.Solids, flat);
        if (other.Positions.size() != _data.Positions.size()) {
            Log::Error("Blend shape \"" + shape.Name + "\" of mesh \"" + std::string(Name()) +
                       "\" needs the same solids as the mesh, in other measures");
            // Zero offsets hold the place of the failed shape, so that the indices from
            // BlendShapeIndex still fit _shapeData.
            _shapeData.push_back(
                {std::vector<Vector3>(_data.Positions.size()), std::vector<Vector3>(_data.Positions.size())});
            continue;
        }
        _shapeData.push_back({Difference(other.Positions, _data.Positions), Difference(other.Normals, _data.Normals)});
    }
}

int Mesh::BlendShapeIndex(std::string_view name) const {
    for (int i = 0; i < BlendShapeCount(); ++i) {
        if (_shapes[i].Name == name) return i;
    }
    return -1;
}

GpuMesh* Mesh::OnGpu() const {
    return MakeOnce(_gpu, [&] { return std::make_unique<GpuMesh>(_data); });
}

}  // namespace engine
