/*
 * Two gates at which a scene load can wait. The first opens when registered content reports that
 * it is ready, or when nobody registers in time; the second opens when its count of holds falls to
 * zero, or at a time limit. Until NotifySceneLoadStarted has been called, the first gate ignores
 * registrations and lets waiters straight through.
 */
#include "game/scenes/SceneLoadingGates.h"

namespace game {

void SceneContentReadyGate::NotifySceneLoadStarted() {
    _readyCompletionSource.reset();
    _isSceneLoadInProgress = true;
    _isRegistered = false;
    _isReady = false;
}

void SceneContentReadyGate::Register() {
    if (!_isSceneLoadInProgress || _isRegistered || _isReady) return;
    _isRegistered = true;
    _readyCompletionSource.emplace();
}

void SceneContentReadyGate::MarkReady() {
    if (!_isSceneLoadInProgress || _isReady) return;
    _isReady = true;
    if (_readyCompletionSource) _readyCompletionSource->Complete();
}

Task<> SceneContentReadyGate::WaitForReadyAsync(CancelToken token) {
    if (!_isSceneLoadInProgress) co_return;
    // Marking the gate ready after a cancellation also completes the source, which frees other
    // content waiting in WaitForContentReadyAsync.
    if (!co_await AwaitReadinessAsync(token).Quiet()) MarkReady();
}

Task<> SceneContentReadyGate::WaitForContentReadyAsync(CancelToken token) {
    if (_isReady || !_isSceneLoadInProgress) co_return;
    co_await AwaitReadinessAsync(token);
}

Task<> SceneContentReadyGate::AwaitReadinessAsync(CancelToken token) {
    constexpr int RegistrationWaitFrames = 3;
    for (int i = 0; i < RegistrationWaitFrames && !_isRegistered; ++i) {
        // Content may report that it is ready without ever registering; there is no source to wait
        // for then.
        if (_isReady) co_return;
        co_await At(FramePoint::End).With(token);
    }
    if (_isRegistered && !_isReady && _readyCompletionSource) co_await _readyCompletionSource->Result().With(token);
}

Task<> SceneCurtainHoldGate::WaitForReleaseAsync(CancelToken token) {
    constexpr float ReleaseTimeoutSeconds = 15;
    if (_holdCount == 0) co_return;
    const float end = Clock::UnscaledTime() + ReleaseTimeoutSeconds;
    co_await Until([this, end] { return _holdCount == 0 || Clock::UnscaledTime() >= end; }).With(token).Quiet();
    if (_holdCount > 0) {
        Log::Error(Format("[SceneCurtainHoldGate] Release timed out after {0}s — forcing curtain hide.",
                          ReleaseTimeoutSeconds));
    }
    // Holds left over after the timeout are dropped, so they don't delay the next wait. A Release
    // that comes late does no harm, as the count stops at zero.
    _holdCount = 0;
}

}  // namespace game
