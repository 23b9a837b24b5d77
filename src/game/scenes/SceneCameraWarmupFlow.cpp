/*
 * Passes the outcome of a scene's camera warm-up to whoever loads the scene.
 * NotifySceneLoadStarted opens a load, the warm-up registers and later completes, and
 * WaitForWarmupAsync returns the stored result and closes the load. Outside an open load,
 * registering and completing do nothing, so a late call can't change the result of a load that is
 * over.
 */
#include "game/scenes/SceneCameraWarmupFlow.h"

namespace game {

void SceneCameraWarmupFlow::NotifySceneLoadStarted() {
    ResetWaitState();
    _result = SceneCameraWarmupResult::None;
    _warmupCompletedRealtime = -1;
    _isWarmupCompleted = false;
    _isSceneLoadInProgress = true;
}

void SceneCameraWarmupFlow::RegisterWarmup() {
    if (!_isSceneLoadInProgress || _isWarmupRegistered || _isWarmupCompleted) return;
    _isWarmupRegistered = true;
    _warmupCompletionSource.emplace();
}

void SceneCameraWarmupFlow::CompleteWarmup(SceneCameraWarmupResult result) {
    if (!_isSceneLoadInProgress || _isWarmupCompleted) return;
    _isWarmupCompleted = true;
    // None stands for "nothing reported yet", so a finished warm-up is never stored as None.
    _result = result == SceneCameraWarmupResult::None ? SceneCameraWarmupResult::Completed : result;
    _warmupCompletedRealtime = Clock::RealTime();
    if (_warmupCompletionSource) _warmupCompletionSource->Complete(_result);
}

Task<SceneCameraWarmupResult> SceneCameraWarmupFlow::WaitForWarmupAsync(CancelToken token) {
    if (!_isSceneLoadInProgress) co_return _result;
    // Closes the load on every way out of the wait; the result and the completed flag stay
    // readable until the next load starts.
    const Finally over([this] { ResetWaitState(); });

    constexpr int RegistrationWaitFrames = 2;
    bool isCancelled = false;
    // Ends early only for a registration. A warm-up that completes without registering doesn't
    // shorten the wait, but its result is still returned.
    for (int i = 0; i < RegistrationWaitFrames && !_isWarmupRegistered && !isCancelled; ++i) {
        isCancelled = !co_await At(FramePoint::End).With(token).Quiet();
    }
    if (!isCancelled && _isWarmupRegistered && !_isWarmupCompleted && _warmupCompletionSource) {
        isCancelled = !co_await _warmupCompletionSource->Result().With(token).Quiet();
    }
    // Takes effect only if no result has come in yet; after that, a late CompleteWarmup can't
    // replace Cancelled.
    if (isCancelled) CompleteWarmup(SceneCameraWarmupResult::Cancelled);
    co_return _result;
}

void SceneCameraWarmupFlow::ResetWaitState() {
    _warmupCompletionSource.reset();
    _isSceneLoadInProgress = false;
    _isWarmupRegistered = false;
}

}  // namespace game
