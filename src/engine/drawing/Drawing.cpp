#include "engine/drawing/Drawing.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/ImageFiles.h"
#include "engine/drawing/QuadBatch.h"
#include "engine/drawing/gpu/ScenePainter.h"
#include "engine/log/Log.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"

#include <epoxy/gl.h>

namespace engine {

Event<const Camera&, QuadBatch&> Drawing::OnDrawInScene;
Event<QuadBatch&> Drawing::OnDrawOverlay;

namespace {

FrameStats last;

ScenePainter* Painter() {
    static std::unique_ptr<ScenePainter> painter;
    return MakeOnce(painter, [] { return std::make_unique<ScenePainter>(); });
}

/// The window's whole picture, into it or into a target of its size.
void DrawScreen(ScenePainter& painter, const GpuTarget* screen) {
    const Vector2Int size = Screen::Current() ? Screen::Current()->Size() : Vector2Int{1920, 1080};
    screen ? screen->Use() : GpuTarget::UseWindow(size);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    for (const Camera* camera : Camera::Active()) {
        if (!camera->Target()) painter.Draw(*camera, screen);
    }
    QuadBatch overlay;
    Drawing::OnDrawOverlay(overlay);
    painter.DrawOverlay(overlay.List(), size);
}

}  // namespace

const FrameStats& FrameStats::Last() { return last; }

void Drawing::DrawFrame() {
    ScenePainter* painter = Painter();
    if (!painter) return;
    painter->Stats = {};
    for (const Camera* camera : Camera::Active()) {
        if (camera->Target()) painter->Draw(*camera, nullptr);
    }
    DrawScreen(*painter, nullptr);
    last = painter->Stats;
    Window::Current()->Present();
}

bool Drawing::SaveScreenshot(const std::filesystem::path& file) {
    ScenePainter* painter = Painter();
    if (!painter) {
        Log::Error("There is no picture to save: nothing is drawn without a window");
        return false;
    }
    const Vector2Int size = Screen::Current()->Size();
    const GpuTarget target({.Width = size.X, .Height = size.Y});
    DrawScreen(*painter, &target);
    return WritePng(file, size.X, size.Y, target.Read());
}

}  // namespace engine
