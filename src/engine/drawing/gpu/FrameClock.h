#pragma once

#include "engine/drawing/gpu/GpuResource.h"

namespace engine {

/// Measures frames without waiting for the graphics card: its times are those of some frames ago.
class FrameClock final : public GpuResource {
public:
    FrameClock();
    ~FrameClock();

    void Begin();
    void End();
    float GpuMs() const { return _gpuMs; }
    /// Work of this thread since the last call.
    static float TakeCpuMs();

private:
    std::array<uint32_t, 4> _queries{};
    uint64_t _frame = 0;
    bool _hasClock = false;
    float _gpuMs = 0;
};

}  // namespace engine
