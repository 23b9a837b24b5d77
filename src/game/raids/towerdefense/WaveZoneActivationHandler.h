#pragma once

namespace game {

/// A wave may have to wait until the player has done something else.
struct WaveTaskGate {
    Ptr<TaskData> UnlockAfterTask;  // none: it doesn't
    DECLARE_REFLECTION(WaveTaskGate)
};

class WaveZoneActivationHandler final : public Object {
public:
    /// Waves of the zone, from 0. The end of any task may change it.
    bool IsWaveStartAvailable(const ITaskProvider& taskProvider, int waveIndex) const;

    DECLARE_REFLECTION(WaveZoneActivationHandler)

private:
    std::vector<WaveTaskGate> _waveTaskGates;  // the first wave's first
};

}  // namespace game
