/*
 * Builds one mesh out of chosen parts of others. Append copies the corners and triangles of one
 * part at a time to the end of the shared arrays, moved by its matrix, and CombineMeshes notes the
 * ranges if the parts are to stay apart.
 */
#include "engine/drawing/CombineMeshes.h"

#include "engine/drawing/Mesh.h"

namespace engine {

namespace {

/// Turns normals rightly under uneven scales, and leaves those of mirrored shapes facing outwards.
struct NormalMatrix {
    explicit NormalMatrix(const Matrix4& m) {
        const auto row = [&](int i) { return Vector3{m.At(i, 0), m.At(i, 1), m.At(i, 2)}; };
        // Cross products of the rows give the inverse transpose times the determinant, without a
        // division. Under a scale of (2, 1, 1) the normal (1, 1, 0) becomes (1, 2, 0) before it is
        // shortened, leaning away from the stretched axis.
        X = Cross(row(1), row(2));
        Y = Cross(row(2), row(0));
        Z = Cross(row(0), row(1));
        IsMirrored = Dot(row(0), X) < 0;
    }
    Vector3 Apply(Vector3 normal) const {
        const Vector3 turned{Dot(X, normal), Dot(Y, normal), Dot(Z, normal)};
        // The products carry the sign of the determinant, so a mirrored matrix needs a negative
        // length to turn the normal back. A result of zero length leaves the normal as it was.
        const float length = turned.Length() * (IsMirrored ? -1.0f : 1.0f);
        return length != 0 ? turned / length : normal;
    }
    Vector3 X, Y, Z;
    bool IsMirrored;
};

/// Adds the corners that the part uses, and its triangles.
void Append(MeshData& all, const MeshData& from, const MeshData::Part& part, const Matrix4& matrix) {
    constexpr uint32_t Unused = std::numeric_limits<uint32_t>::max();
    const NormalMatrix normals(matrix);
    // The new place of each old corner. One that several triangles of the part share is copied
    // once; separate parts don't share corners.
    std::vector<uint32_t> places(from.Positions.size(), Unused);
    const size_t start = all.Indices.size();
    for (int i = 0; i < part.IndexCount; ++i) {
        const uint32_t corner = from.Indices[static_cast<size_t>(part.FirstIndex + i)];
        if (places[corner] == Unused) {
            places[corner] = static_cast<uint32_t>(all.Positions.size());
            all.Positions.push_back(matrix.Point(from.Positions[corner]));
            // Each corner needs a normal in the source, whereas missing colours become white and
            // missing texture coordinates zero.
            all.Normals.push_back(normals.Apply(from.Normals[corner]));
            all.Colors.push_back(from.Colors.empty() ? Color::White : from.Colors[corner]);
            all.Uvs.push_back(from.Uvs.empty() ? Vector2::Zero : from.Uvs[corner]);
        }
        all.Indices.push_back(places[corner]);
    }
    if (!normals.IsMirrored) return;
    // Mirroring reverses the winding, so 0, 1, 2 becomes 0, 2, 1. It begins at this part's first
    // index to leave earlier ones alone.
    for (size_t i = start; i + 2 < all.Indices.size(); i += 3) std::swap(all.Indices[i + 1], all.Indices[i + 2]);
}

}  // namespace

Ptr<Mesh> CombineMeshes(const std::vector<MeshPart>& parts, bool merge, bool applyMatrices) {
    MeshData all;
    for (const MeshPart& part : parts) {
        if (!part.Mesh || part.SubMesh < 0 || part.SubMesh >= part.Mesh->PartCount()) continue;
        const MeshData& from = part.Mesh->Data();
        const int first = static_cast<int>(all.Indices.size());
        Append(all, from, from.Parts[static_cast<size_t>(part.SubMesh)],
               applyMatrices ? part.Matrix : Matrix4::Identity);
        // With 6 indices before it, a part of 36 is noted as {6, 36}. What was skipped gets no
        // entry, so later parts move up in number.
        if (!merge) all.Parts.push_back({first, static_cast<int>(all.Indices.size()) - first});
    }
    return Mesh::Make(std::move(all));
}

}  // namespace engine
