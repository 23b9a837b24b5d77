/*
 * Collects what one picture is made of: items for mesh parts and runs of quads, and one shared
 * array for the corners of all quads. Begin has to come first, as it empties both and sets the
 * viewer from which distances are measured. Items refer to their corners by index, since the array
 * may move as it grows.
 */
#include "engine/drawing/DrawList.h"

#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"

namespace engine {

// Takes the matrix from the viewer to the world, the opposite direction of a view matrix.
void DrawList::Begin(const Matrix4& viewer) {
    ViewPosition = viewer.Point(Vector3::Zero);
    ViewRight = viewer.Direction(Vector3::Right);
    ViewUp = viewer.Direction(Vector3::Up);
    ViewForward = viewer.Direction(Vector3::Forward);
    _items.clear();
    _vertices.clear();
}

void DrawList::Add(const Renderer& renderer, const Mesh& mesh, const Matrix4& localToWorld, Color tint) {
    // Depth along the view, not the straight distance: a centre 3 to the right and 10 ahead gives
    // 10. All parts of the mesh share it.
    const float distance = Dot(localToWorld.Point(mesh.LocalBounds().Center) - ViewPosition, ViewForward);
    for (int part = 0; part < mesh.PartCount(); ++part) {
        const Material* material = renderer.MaterialInUse(part);
        if (!material || mesh.Data().Parts[part].IndexCount == 0) continue;
        DrawItem& item = _items.emplace_back();
        item.Renderer = &renderer;
        item.Material = material;
        item.Mesh = &mesh;
        item.Part = part;
        item.Distance = distance;
        item.Tint = tint;
        item.LocalToWorld = localToWorld;
    }
}

void DrawList::AddMesh(const Renderer& renderer, const Mesh& mesh, const Matrix4& localToWorld) {
    Add(renderer, mesh, localToWorld, Color::White);
}

void DrawList::AddMeshes(const Renderer& renderer, const Mesh& mesh, std::span<const MeshPlace> places) {
    for (const MeshPlace& place : places) Add(renderer, mesh, place.LocalToWorld, place.Tint);
}

// Adds one item for the whole group, so its quads are sorted against other things together, by the
// centre of the renderer's bounds, and keep their own order.
std::span<DrawVertex> DrawList::AddQuads(const Renderer& renderer, int count, const QuadLook& look) {
    const Material* material = look.Material ? look.Material : renderer.MaterialInUse(0);
    if (!material || count <= 0) return {};
    DrawItem& item = _items.emplace_back();
    item.Renderer = &renderer;
    item.Material = material;
    item.Picture = look.Picture;
    item.FirstVertex = static_cast<int>(_vertices.size());
    item.VertexCount = count * 4;
    item.SortingOrder = look.SortingOrder;
    item.Distance = Dot(renderer.WorldBounds().Center - ViewPosition, ViewForward);
    // After 8 corners, three quads begin at 8 and take 12 more. Growing may move the array, which
    // ends the use of spans given out earlier.
    _vertices.resize(_vertices.size() + static_cast<size_t>(item.VertexCount));
    return std::span(_vertices).subspan(static_cast<size_t>(item.FirstVertex));
}

std::span<DrawVertex> DrawList::AddQuad(const Material& material, const Texture& picture) {
    // Only the last item is looked at, so the order of drawing stays as given. A mesh item has no
    // picture and so can't match.
    const bool joins = !_items.empty() && _items.back().Material == &material && _items.back().Picture == &picture;
    if (!joins) {
        DrawItem& item = _items.emplace_back();
        item.Material = &material;
        item.Picture = &picture;
        item.FirstVertex = static_cast<int>(_vertices.size());
    }
    // The last item's corners are at the end of the array, so four more continue its run without a
    // gap.
    _items.back().VertexCount += 4;
    _vertices.resize(_vertices.size() + 4);
    return std::span(_vertices).last(4);
}

}  // namespace engine
