#pragma once

#include "engine/drawing/gpu/GpuTarget.h"

namespace engine {

/// Targets that pictures need in between, kept for the next one.
class TargetPool {
    struct Entry {
        std::unique_ptr<GpuTarget> Target;
        bool IsLent = false;
        int IdleFrames = 0;
    };
    struct GiveBack {
        void operator()(GpuTarget*) const { Place->IsLent = false; }
        Entry* Place = nullptr;
    };

public:
    using Loan = std::unique_ptr<GpuTarget, GiveBack>;

    Loan Take(const TargetSettings& settings);
    /// Frees what wasn't used for a while.
    void EndFrame();

private:
    std::vector<std::unique_ptr<Entry>> _entries;
};

}  // namespace engine
