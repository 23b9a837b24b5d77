#pragma once

#include "engine/drawing/gpu/GpuResource.h"

namespace engine {

/// Lets something show only while enough of it lies behind other things. The graphics card counts, and its answer is
/// that of some frames ago, so that nobody waits for it.
class CoverMeter final : public GpuResource {
public:
    CoverMeter();
    ~CoverMeter();

    /// Without a count of late: then it is counted once before anything is drawn.
    bool IsOutdated() const;
    /// Counts what is drawn until then, unless an answer is still to come.
    void BeginPart(bool isHidden);
    void EndPart(bool isHidden);
    /// Takes the last answer. `enough` is the share that must be covered.
    void Read(float enough);
    /// From 0 to 1.
    float Strength() const { return _strength; }

private:
    std::array<uint32_t, 2> _queries{};  // what is seen, what is hidden
    bool _isWaiting = false;
    bool _isCovered = false;
    float _strength = 0;
    float _lastCount = -1;
    float _lastRead = -1;
};

}  // namespace engine
