#pragma once

namespace engine {

/// Something in the memory of the graphics card. It may outlive the window it was made for; it is worthless then, and
/// must be made again.
class GpuResource {
public:
    GpuResource(const GpuResource&) = delete;
    GpuResource& operator=(const GpuResource&) = delete;

    /// There is a window to draw in.
    static bool CanExist();
    bool IsValid() const;

protected:
    GpuResource();
    ~GpuResource() = default;

private:
    uint32_t _window;
};

/// Makes it, or makes it again, when there is a window; null without one.
template <class Resource, class Make>
Resource* MakeOnce(std::unique_ptr<Resource>& resource, const Make& make) {
    if (resource && !resource->IsValid()) resource.reset();
    if (!resource && GpuResource::CanExist()) resource = make();
    return resource.get();
}

}  // namespace engine
