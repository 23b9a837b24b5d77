#include "engine/drawing/gpu/GpuResource.h"

#include "engine/screen/Window.h"

namespace engine {

namespace {
/// Window ids are never used twice. 0: none.
uint32_t PresentWindow() {
    const Window* window = Window::Current();
    return window ? static_cast<uint32_t>(window->InstanceId()) : 0;
}
}  // namespace

GpuResource::GpuResource() : _window(PresentWindow()) {}
bool GpuResource::CanExist() { return PresentWindow() != 0; }
bool GpuResource::IsValid() const { return _window != 0 && _window == PresentWindow(); }

}  // namespace engine
