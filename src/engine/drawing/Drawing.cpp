#include "engine/drawing/Drawing.h"

namespace engine {

Event<const Camera&, QuadBatch&> Drawing::OnDrawInScene;
Event<QuadBatch&> Drawing::OnDrawOverlay;

void Drawing::DrawFrame() {}
bool Drawing::SaveScreenshot(const std::filesystem::path&) { return false; }

}  // namespace engine
