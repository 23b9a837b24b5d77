#pragma once

namespace engine {

/// Of the last finished frame. What isn't measured reads 0: the allocated bytes outside debug builds, the time of the
/// graphics card where it has no clock, and everything without a window. Shadow maps aren't counted.
struct FrameStats {
    int Batches = 0;    // calls that drew several things at once
    int DrawCalls = 0;  // all calls to the graphics card
    int MaterialChanges = 0;
    int64_t Triangles = 0;
    int64_t AllocatedBytes = 0;  // more than before it; known to debug builds
    float CpuMs = 0;             // work of the main thread, without its waits
    float GpuMs = 0;

    static const FrameStats& Last();
};

}  // namespace engine
