/*
 * Turns the active cameras into the window's picture, or into a texture of the same size. Frames
 * and pictures taken in between share one painter, made at first need, and the same order: cameras
 * with a texture, then those without, then the overlay quads. A frame is also timed, leaves its
 * numbers in one shared record and ends by presenting the window, while a taken picture is read
 * back from its target. Where no painter can be had, nothing is drawn.
 */
#include "engine/drawing/Drawing.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/ImageFiles.h"
#include "engine/drawing/QuadBatch.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/drawing/gpu/FrameClock.h"
#include "engine/drawing/gpu/ScenePainter.h"
#include "engine/log/Log.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"

#include <epoxy/gl.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace engine {

Event<const Camera&, QuadBatch&> Drawing::OnDrawInScene;
Event<QuadBatch&> Drawing::OnDrawOverlay;

namespace {

FrameStats lastFrame;

ScenePainter* Painter() {
    static std::unique_ptr<ScenePainter> painter;
    return MakeOnce(painter, [] { return std::make_unique<ScenePainter>(); });
}

int64_t BytesInUse() {
#if __has_feature(address_sanitizer)
    return static_cast<int64_t>(__sanitizer_get_current_allocated_bytes());
#else
    return 0;
#endif
}

void DrawCameras(ScenePainter& painter, bool withTexture, const GpuTarget* screen) {
    for (const Camera* camera : Camera::Active()) {
        // The negations make a pointer and a flag comparable: with withTexture true, a camera
        // passes only if its Target() is set.
        if (!camera->IsDoomed() && !camera->Target() == !withTexture) painter.Draw(*camera, screen);
    }
}

/// The window's whole picture, into it or into a target of its size.
void DrawScreen(ScenePainter& painter, const GpuTarget* screen) {
    const Vector2Int size = Screen::Current() ? Screen::Current()->Size() : Vector2Int{1920, 1080};
    // Null stands for the window itself. The lambda runs again before the overlay, because the
    // cameras may leave another area in use.
    const auto useWhole = [&] { screen ? screen->Use() : GpuTarget::UseWindow(size); };
    useWhole();
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    DrawCameras(painter, false, screen);
    QuadBatch overlay;
    Drawing::OnDrawOverlay.RaiseGuarded(overlay);
    useWhole();  // a covered scene is drawn into a corner
    painter.DrawOverlay(overlay.List(), size);
}

}  // namespace

const FrameStats& FrameStats::Last() { return lastFrame; }

void Drawing::DrawFrame() {
    ScenePainter* painter = Painter();
    if (!painter) return;
    static std::unique_ptr<FrameClock> clock;
    MakeOnce(clock, [] { return std::make_unique<FrameClock>(); });

    clock->Begin();
    // Emptied before the first camera, so that numbers from earlier drawing don't run into this
    // frame.
    painter->Stats = {};
    DrawCameras(*painter, true, nullptr);
    DrawScreen(*painter, nullptr);
    painter->EndFrame();
    clock->End();

    lastFrame = painter->Stats;
    static int64_t bytesBefore = 0;
    const int64_t bytes = BytesInUse();
    // The exchange stores the new count and hands back the old one: from 500 to 700 bytes reads
    // 200, from 700 to 600 reads 0. The first frame counts from 0, so it shows all that is in use
    // by then.
    lastFrame.AllocatedBytes = std::max<int64_t>(bytes - std::exchange(bytesBefore, bytes), 0);
    lastFrame.CpuMs = FrameClock::TakeCpuMs();
    lastFrame.GpuMs = clock->GpuMs();
    Window::Current()->Present();
}

void Camera::RenderNow() {
    // A camera without a target is left to DrawFrame; the painter isn't even asked for.
    ScenePainter* painter = _target ? Painter() : nullptr;
    if (painter) painter->Draw(*this, nullptr);
}

void DrawThrough(const Texture& source, RenderTexture& target, Material& material) {
    ScenePainter* painter = Painter();
    const GpuTarget* goal = target.Target();
    if (painter && goal) painter->DrawThrough(source, *goal, material);
}

Ptr<Texture> Drawing::TakePicture() {
    ScenePainter* painter = Painter();
    if (!painter) return {};
    const Vector2Int size = Screen::Current()->Size();
    // Lives only for this call, so its pixels have to be read before the return.
    const GpuTarget target({.Width = size.X, .Height = size.Y});
    DrawCameras(*painter, true, nullptr);  // interface elements show what these see
    DrawScreen(*painter, &target);
    return Texture::Make({.Width = size.X, .Height = size.Y}, target.Read());
}

bool Drawing::SaveScreenshot(const std::filesystem::path& file) {
    const Ptr<Texture> picture = TakePicture();
    if (picture) return WritePng(file, picture->Width(), picture->Height(), picture->ReadPixels());
    Log::Error("There is no picture to save: nothing is drawn without a window");
    return false;
}

}  // namespace engine
