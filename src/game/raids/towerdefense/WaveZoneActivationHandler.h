#pragma once

namespace game {

/// A wave may have to wait until the player has done something else.
struct WaveTaskGate {
    Ptr<TaskData> UnlockAfterTask;  // none: it doesn't
    DECLARE_REFLECTION(WaveTaskGate)
};

class WaveZoneActivationHandler final : public Object {
public:
    /// Waves of the zone, from 0. The caller of a closed one is called once as soon as it opens, if nobody has asked
    /// for another wave by then.
    bool IsWaveStartAvailable(ITaskProvider& taskProvider, int waveIndex, const Delegate<void()>& onAvailable);

    DECLARE_REFLECTION(WaveZoneActivationHandler)

private:
    void HandleGateTaskCompleted();

    std::vector<WaveTaskGate> _waveTaskGates;  // the first wave's first
    std::string _awaitedTaskId;
    Delegate<void()> _onAvailable;
};

}  // namespace game
