#pragma once

namespace game {

/// Notices when nothing happens any more to the enemies of a wave: nobody comes, is hurt, or begins or ends to bite the
/// transport.
class WaveStuckGuardService final : public Object {
public:
    /// A new one of the wave.
    void Follow(const Ref<IEnemyDamageable>& enemy);
    /// Calls for help after each quiet time of this length, in seconds; 0 for never.
    void StartGuard(float timeoutSeconds, Delegate<void()> recover);
    void StopGuard() { _watch.Cancel(); }

private:
    void ReportActivity();
    Task<> Watch(float timeoutSeconds, Delegate<void()> recover, CancelToken token);

    float _lastActivity = 0;  // game time
    CancelSource _watch;
};

}  // namespace game
