#include "engine/drawing/QuadBatch.h"

namespace engine {

void QuadBatch::SetPlace(const Matrix4&) {}
void QuadBatch::SetClip(const std::optional<Rect>&) {}
void QuadBatch::SetMaterial(const Material*) {}
void QuadBatch::Add(const Texture&, const Rect&, const Rect&, Color) {}
void QuadBatch::Add(const Texture&, const std::array<QuadCorner, 4>&) {}

}  // namespace engine
