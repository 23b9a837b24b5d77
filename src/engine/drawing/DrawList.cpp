#include "engine/drawing/DrawList.h"

namespace engine {

void DrawList::AddMesh(const Renderer&, const Mesh&, const Matrix4&) {}
void DrawList::AddMeshes(const Renderer&, const Mesh&, std::span<const MeshPlace>) {}
std::span<DrawVertex> DrawList::AddQuads(const Renderer&, int, int) { return {}; }

}  // namespace engine
