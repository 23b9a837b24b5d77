#pragma once

namespace game {

/// Scene content that needs time before it may be seen registers while the scene is made, and says when it is ready; it
/// also says so when it is destroyed. Content that doesn't register within three frames isn't waited for.
class SceneContentReadyGate : public Object {
public:
    void NotifySceneLoadStarted();
    void Register();
    void MarkReady();
    /// The loader's wait: a cancellation counts as ready.
    Task<> WaitForReadyAsync(CancelToken token);
    /// For other content; a cancellation reaches the caller.
    Task<> WaitForContentReadyAsync(CancelToken token);

private:
    Task<> AwaitReadinessAsync(CancelToken token);

    std::optional<CompletionSource<>> _readyCompletionSource;
    bool _isSceneLoadInProgress = false;
    bool _isRegistered = false;
    bool _isReady = false;
};

/// Keeps the curtain up after the scene was announced, for content that isn't fit to be seen yet. Whoever holds it must
/// do so at the latest in its handler of SceneLoadedMessage.
class SceneCurtainHoldGate : public Object {
public:
    void Hold() { ++_holdCount; }
    void Release() { _holdCount = std::max(_holdCount - 1, 0); }
    void Reset() { _holdCount = 0; }
    /// Ends with the last release, or after 15 s of real time: a held game is usually paused.
    Task<> WaitForReleaseAsync(CancelToken token);

private:
    int _holdCount = 0;
};

}  // namespace game
