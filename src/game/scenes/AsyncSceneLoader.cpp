/*
 * Takes the game from one scene to another behind the curtain. LoadLevelScene leads: it resets the
 * gates, has PrepareSceneLoad close the curtain, LoadScene swap the scenes and AwaitGates wait for
 * the new one, then publishes SceneLoadedMessage, waits for the curtain hold and hides the
 * curtain. LoadScene reports trouble by throwing, which LoadLevelScene turns into a log line and a
 * false result. Along the way the phases gather in _phaseReport, which is logged after the curtain
 * was told to hide.
 */
#include "game/scenes/AsyncSceneLoader.h"

#include "engine/scene/Application.h"
#include "game/core/BootProfiler.h"
#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/story/video/VideoPlayerProjectProxy.h"

namespace game {

namespace {

constexpr float LongestWaitForGates = 15;

/// The bar runs ahead of the engine at first, waits for it at 80 %, and hurries to the end when all is there.
float NextShownProgress(float shown, float loaded, bool isDone, float seconds) {
    // Moving at most rate times seconds, the first 0.8 takes 2 s at 0.4 per second, and a finished
    // load then needs about 0.17 s more. While loaded is below 0.8, the last case can step back a
    // little; the curtain only ever raises its percentage, so that isn't seen.
    if (shown < 0.8f && !isDone) return MoveTowards(shown, 0.8f, 0.4f * seconds);
    if (isDone) return MoveTowards(shown, 0.99f, 1.1f * seconds);
    return MoveTowards(shown, loaded, 0.2f * seconds);
}

}  // namespace

Task<bool> AsyncSceneLoader::LoadLevelScene(std::string name, CancelToken token) {
    if (_isLoading) co_await Until([this] { return !_isLoading; }).With(token);
    if (!Scenes::Exists(name)) {
        Log::Error("Error while loading scene " + name + ": there is no such scene");
        co_return false;
    }
    _isLoading = true;
    // Each way out frees the loader, else the loads that wait above would never start.
    const Finally over([this] { _isLoading = false; });
    _phaseReport.clear();
    _totalStopwatch.Restart();
    _sceneCameraWarmupFlow.NotifySceneLoadStarted();
    _sceneContentReadyGate.NotifySceneLoadStarted();
    _sceneCurtainHoldGate.Reset();

    TalkPause talk("the curtain");
    talk.Take();
    // Whatever fails on the way, the curtain goes up again and the player can act.
    bool isLoaded = false;
    try {
        co_await PrepareSceneLoad(token);
        co_await LoadScene(name, token);
        isLoaded = true;
    } catch (const Canceled&) {
        Log::Warning("Scene load cancelled: " + name);
    } catch (const std::exception& exception) {
        Log::Error("Error while loading scene " + name + ": " + exception.what());
    }
    if (!isLoaded) {
        // The old scene stays, so the gates aren't awaited and no SceneLoadedMessage goes out.
        _sceneCameraWarmupFlow.NotifySceneLoadFailed();
    } else {
        try {
            co_await AwaitGates(token);
        } catch (const Canceled&) {
            Log::Warning("Scene load cancelled: " + name);
        }
        // A try of its own: a wait cancelled above leaves isLoaded true, and SceneLoadedMessage
        // must still go out for the new scene.
        try {
            _messaging.Publish(SceneLoadedMessage{});
            co_await _sceneCurtainHoldGate.WaitForReleaseAsync(token);
        } catch (const Canceled&) {
            Log::Warning("Scene load cancelled: " + name);
        } catch (const std::exception& exception) {
            Log::Exception(exception);
        }
        RecordPhase("curtain hold released");
    }
    if (Application::IsQuitting()) co_return isLoaded;  // the curtain is gone as well
    // The fade isn't awaited: play begins in the callback, so the caller may have its result
    // before that.
    _sceneFaderController.Hide(Bind(this, [this] {
        // Whoever shows a film there says when it can be played.
        if (!_films || !_films->IsPlaying()) Application::BeginPlay();
        _messaging.Publish(OnFadeHidedMessage{});
    }));
    FlushPhaseReport(name);
    co_return isLoaded;
}

Task<> AsyncSceneLoader::PrepareSceneLoad(CancelToken token) {
    _phaseStopwatch.Restart();
    _sceneFaderController.Show();
    if (!_sceneFaderController.Shown()) {
        co_await Until([this] { return _sceneFaderController.Shown(); }).With(token);
    }
    RecordPhase("curtain fade shown");
}

Task<> AsyncSceneLoader::LoadScene(std::string name, CancelToken token) {
    const Ptr<SceneLoad> load = Scenes::LoadAsync(name);
    if (!load) throw std::runtime_error("the engine refused it");
    bool isActivated = false;
    for (float shown = 0; shown < 0.99f;) {
        // Once the engine changes the scene, the rest has to follow.
        if (token.IsCanceled() && load->Cancel()) token.ThrowIfCanceled();
        if (load->Failed()) throw std::runtime_error("the scene has faults");
        // A progress of 0.45 counts as 0.5, and 0.9 or more as 1.
        const float loaded = Clamp01(load->Progress() / 0.9f);
        shown = NextShownProgress(shown, loaded, load->IsDone(), Clock::UnscaledDelta());
        _sceneFaderController.SetLoadPercent(RoundToInt(shown * 100));
        if (!isActivated && loaded >= 0.85f) {
            RecordPhase("async load done, activation allowed");
            co_await At(FramePoint::End);  // so that nothing happens in the old scene any more
            _messaging.Publish(SceneUnloadingMessage{});
            load->Activate();
            isActivated = true;
        }
        co_await NextFrame();
    }
    // The bar can reach 0.99 on loaded alone, before the engine is done. No token here, since the
    // scene is already being changed.
    if (!load->IsDone()) co_await Until([load] { return load->IsDone() || load->Failed(); });
    if (load->Failed()) throw std::runtime_error("the scene has faults");
    RecordPhase("activation (objects created and enabled, scene container built)");
    co_await At(FramePoint::End);
    co_await Assets::UnloadUnused();
    RecordPhase("assets of the old scene freed");
}

Task<> AsyncSceneLoader::AwaitGates(CancelToken token) {
    Stopwatch sinceStart;
    sinceStart.Start();
    // Whoever forgets to report must not keep the player behind the curtain.
    CancelSource limit({token});
    // Linked to the caller's token, so a cancel and the time limit both end the waits.
    limit.CancelAfter(LongestWaitForGates);
    // Both waits run side by side and are timed from the same start: 300 ms and 500 ms in the
    // report mean 500 ms of waiting, not 800.
    co_await WhenAll(
        AwaitGateAsync(_sceneContentReadyGate.WaitForReadyAsync(limit.Token()), sinceStart, "content ready gate"),
        AwaitGateAsync(WaitCameraWarmupAsync(limit.Token()), sinceStart, "camera warmup"));
    if (limit.IsCanceled() && !token.IsCanceled()) {
        Log::Error(Format("The scene wasn't ready after {0} s: the curtain goes up nevertheless", LongestWaitForGates));
    }
    // The gates had their own stopwatch; without this the curtain hold would be charged with their
    // time.
    _phaseStopwatch.Restart();
}

Task<> AsyncSceneLoader::AwaitGateAsync(Task<> gate, Stopwatch sinceStart, std::string phase) {
    co_await gate;
    AppendPhase(phase, sinceStart.Elapsed().TotalMilliseconds());
}

Task<> AsyncSceneLoader::WaitCameraWarmupAsync(CancelToken token) {
    co_await _sceneCameraWarmupFlow.WaitForWarmupAsync(token);
}

// Measures from the previous call or restart, so phases recorded one after another don't overlap.
void AsyncSceneLoader::RecordPhase(std::string_view phase) {
    AppendPhase(phase, _phaseStopwatch.Elapsed().TotalMilliseconds());
    _phaseStopwatch.Restart();
}

void AsyncSceneLoader::AppendPhase(std::string_view phase, int64_t elapsedMs) {
    _phaseReport += Format("{0}: {1} ms (t={2:F2} s)\n", phase, elapsedMs, BootTimelineMarkers::SecondsSinceStartup());
}

void AsyncSceneLoader::FlushPhaseReport(const std::string& name) {
    _totalStopwatch.Stop();
    BootProfilerLog::Info([&] {
        return Format("Scene load [{0}] completed in {1} ms\n{2}", name, _totalStopwatch.Elapsed().TotalMilliseconds(),
                      _phaseReport);
    });
}

}  // namespace game
