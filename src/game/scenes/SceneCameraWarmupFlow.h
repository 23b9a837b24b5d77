#pragma once

namespace game {

enum class SceneCameraWarmupResult {
    None,
    Completed,
    SkippedDisabled,
    SkippedNoCamera,
    SkippedNoWarmupPoints,
    Cancelled,
    Failed
};

/// Through which the scene loader waits for the new scene's camera warm-up, if it has one.
class SceneCameraWarmupFlow : public Object {
public:
    void NotifySceneLoadStarted();
    /// Nobody will wait for its warm-up.
    void NotifySceneLoadFailed() { ResetWaitState(); }
    void RegisterWarmup();
    void CompleteWarmup(SceneCameraWarmupResult result);
    /// The stored result when nobody registers within two frames.
    Task<SceneCameraWarmupResult> WaitForWarmupAsync(CancelToken token);

    /// From the start of a load until its wait for the warm-up ends: others hold back work meanwhile.
    bool IsSceneLoadInProgress() const { return _isSceneLoadInProgress; }
    bool IsWarmupRegistered() const { return _isWarmupRegistered; }
    bool IsWarmupCompleted() const { return _isWarmupCompleted; }
    SceneCameraWarmupResult Result() const { return _result; }
    /// -1 when no warm-up has completed in this load.
    float WarmupCompletedRealtime() const { return _warmupCompletedRealtime; }

private:
    void ResetWaitState();

    std::optional<CompletionSource<SceneCameraWarmupResult>> _warmupCompletionSource;
    SceneCameraWarmupResult _result = SceneCameraWarmupResult::None;
    float _warmupCompletedRealtime = -1;
    bool _isSceneLoadInProgress = false;
    bool _isWarmupRegistered = false;
    bool _isWarmupCompleted = false;
};

}  // namespace game
