/*
 * Holds the camera at each warm-up point for some frames, then brings it to the intro's start
 * point or back to its old pose. SceneCameraWarmup does the visits, with a virtual camera if a
 * brain is active, else with the main camera itself. SceneCameraWarmupRunner decides when: it
 * registers with the flow in OnEnable, runs once, from OnStart or RunAsync, and reports the result
 * through CompleteWarmup, for which the scene loader waits. A cancel or an error during the visits
 * becomes a result and not an exception for the caller.
 */
#include "game/scenes/SceneCameraWarmup.h"

namespace game {

REGISTER_TYPE(SceneCameraWarmup);
REGISTER_TYPE(SceneCameraWarmupRunner);

namespace {

void Place(Transform& transform, const WorldPose& pose) {
    transform.SetPosition(pose.Position);
    transform.SetRotation(pose.Rotation);
}

}  // namespace

void SceneCameraWarmup::ResolveReferences() {
    // The brain's own output camera comes before the general main one.
    if (!_mainCamera && _cameraBrain) _mainCamera = _cameraBrain->OutputCamera();
    if (!_mainCamera) _mainCamera = Camera::Main();
    if (!_cameraBrain && _mainCamera) _cameraBrain = _mainCamera->Owner().Get<CameraBrain>();
}

std::vector<Ref<Transform>> SceneCameraWarmup::PresentPoints() const {
    std::vector<Ref<Transform>> points = _warmupPoints;
    std::erase_if(points, [](const Ref<Transform>& point) { return !point; });
    return points;
}

WorldPose SceneCameraWarmup::EndPose(const WorldPose& saved) const {
    return _introStartPoint ? _introStartPoint->KeepPose() : saved;
}

Task<SceneCameraWarmupResult> SceneCameraWarmup::WarmupAsync(CancelToken token) {
    _lastResult = SceneCameraWarmupResult::None;
    try {
        _lastResult = co_await Visit(token);
    } catch (const Canceled&) {
        _lastResult = SceneCameraWarmupResult::Cancelled;
    } catch (const std::exception& exception) {
        Log::Exception(exception, Ref<Object>(this));
        _lastResult = SceneCameraWarmupResult::Failed;
    }
    co_return _lastResult;
}

Task<SceneCameraWarmupResult> SceneCameraWarmup::Visit(CancelToken token) {
    if (!_enableWarmup) co_return SceneCameraWarmupResult::SkippedDisabled;
    ResolveReferences();
    const std::vector<Ref<Transform>> points = PresentPoints();
    if (points.empty()) co_return SceneCameraWarmupResult::SkippedNoWarmupPoints;
    // A brain would overwrite whatever the main camera is given.
    if (!_mainCamera || (HasActiveBrain() && !_warmupVirtualCamera)) co_return SceneCameraWarmupResult::SkippedNoCamera;
    if (HasActiveBrain()) {
        co_await VisitWithVirtualCamera(points, token);
    } else {
        co_await VisitWithMainCamera(points, token);
    }
    co_return SceneCameraWarmupResult::Completed;
}

void SceneCameraWarmup::ForceBrainUpdate() const {
    if (_cameraBrain && _cameraBrain->UpdateMethod() == CameraUpdate::Manual) _cameraBrain->ManualUpdate();
}

Task<> SceneCameraWarmup::WaitRenderFramesAsync(CancelToken token) {
    // A brain that updates or blends in steps is awaited by steps, so that the waits keep pace
    // with its updates.
    const bool isInSteps = HasActiveBrain() && (_cameraBrain->UpdateMethod() == CameraUpdate::Step ||
                                                _cameraBrain->BlendUpdateMethod() == CameraUpdate::Step);
    // At least one wait, even for 0 or less. With 2 frames and 3 points a visit takes 8 waits: 6
    // at the points and 2 at the end pose.
    for (int i = 0; i < std::max(1, _framesPerPoint); ++i) {
        ForceBrainUpdate();
        co_await At(isInSteps ? FramePoint::Step : FramePoint::End).With(token);
    }
}

void SceneCameraWarmup::PlaceVirtualCamera(const WorldPose& pose) {
    // Drops the state from the last pose, so that the camera jumps to the new one and doesn't
    // glide there.
    _warmupVirtualCamera->InvalidatePreviousState();
    Place(_warmupVirtualCamera->Owner().Transform(), pose);
    ForceBrainUpdate();
}

Task<> SceneCameraWarmup::VisitWithVirtualCamera(std::vector<Ref<Transform>> points, CancelToken token) {
    const WorldPose saved = _warmupVirtualCamera->Owner().Transform().KeepPose();
    const int priority = _warmupVirtualCamera->Priority();
    const Ref<VirtualCamera> solo = CameraBrain::Solo;
    // Runs at the normal end as well as on a cancel or an exception. The camera may be gone by
    // then, so it is checked first.
    const Finally restore([&] {
        if (!_warmupVirtualCamera) return;
        PlaceVirtualCamera(EndPose(saved));
        if (_useSoloCameraDuringWarmup) CameraBrain::Solo = solo ? solo : Ref<VirtualCamera>();
        _warmupVirtualCamera->SetPriority(priority);
        ForceBrainUpdate();
    });
    _warmupVirtualCamera->SetPriority(std::max(0, _warmupCameraPriority));
    if (_useSoloCameraDuringWarmup) CameraBrain::Solo = _warmupVirtualCamera;
    for (const Ref<Transform>& point : points) {
        PlaceVirtualCamera(point->KeepPose());
        co_await WaitRenderFramesAsync(token);
    }
    // The end pose gets its frames too, while this camera still has the warm-up priority.
    PlaceVirtualCamera(EndPose(saved));
    co_await WaitRenderFramesAsync(token);
}

Task<> SceneCameraWarmup::VisitWithMainCamera(std::vector<Ref<Transform>> points, CancelToken token) {
    const WorldPose saved = _mainCamera->Owner().Transform().KeepPose();
    const Finally restore([&] {
        if (_mainCamera) Place(_mainCamera->Owner().Transform(), EndPose(saved));
    });
    for (const Ref<Transform>& point : points) {
        Place(_mainCamera->Owner().Transform(), point->KeepPose());
        co_await WaitRenderFramesAsync(token);
    }
    Place(_mainCamera->Owner().Transform(), EndPose(saved));
    co_await WaitRenderFramesAsync(token);
}

// The runner

void SceneCameraWarmupRunner::OnEnable() {
    if (!_cameraWarmup) _cameraWarmup = Owner().Get<SceneCameraWarmup>();
    // Only who is sure to start registers, or the loader would wait for ever.
    if (!_runOnStart || _run || !_flow || !_cameraWarmup || !_cameraWarmup->EnableWarmup()) return;
    _flow->RegisterWarmup();
    // Lets OnDisable tell a runner that registered but never started from one that owes the flow
    // nothing.
    _isAwaited = true;
}

void SceneCameraWarmupRunner::OnStart() {
    if (_runOnStart && !_run) RunAsync(DestroyToken()).Forget();
}

void SceneCameraWarmupRunner::OnDisable() {
    // One that never ran says nothing: by now the next scene may be loading, with a warm-up of its own.
    if (_run ? _run->IsDone() : !_isAwaited) return;
    // Set before the cancel, so that Run finds it however soon the cancel wakes it.
    _wasDisabledDuringRun = true;
    _lastResult = SceneCameraWarmupResult::SkippedDisabled;
    _runCancellation.Cancel();
    // Reported from here, so that the flow needn't wait for Run, which may not even have begun.
    if (_flow) _flow->CompleteWarmup(_lastResult);
}

Task<SceneCameraWarmupResult> SceneCameraWarmupRunner::RunAsync(CancelToken token) {
    // Runs once: later calls get the same task, finished or not, and their token has no effect.
    if (!_run) {
        _runCancellation = CancelSource({token});
        _wasDisabledDuringRun = false;
        _run = Run(_runCancellation.Token());
    }
    return *_run;
}

Task<SceneCameraWarmupResult> SceneCameraWarmupRunner::Run(CancelToken token) {
    if (!_cameraWarmup) {
        Log::Error("Scene camera warmup runner requires a SceneCameraWarmup reference.", Ref<Object>(this));
        _lastResult = SceneCameraWarmupResult::Failed;
    } else {
        try {
            if (_startDelaySeconds > 0) co_await Seconds(_startDelaySeconds, ClockKind::Unscaled).With(token);
            for (int i = 0; i < _waitFramesBeforeWarmup; ++i) co_await At(FramePoint::End).With(token);
            _lastResult = co_await _cameraWarmup->WarmupAsync(token);
        } catch (const Canceled&) {
            _lastResult = SceneCameraWarmupResult::Cancelled;
        }
        // A cancel from OnDisable comes back as Cancelled; the flow was already told
        // SkippedDisabled, and both reports must agree.
        if (_wasDisabledDuringRun) _lastResult = SceneCameraWarmupResult::SkippedDisabled;
    }
    // Told even after a failure, or a registered warm-up would keep the loader waiting until its
    // limit.
    if (_flow) _flow->CompleteWarmup(_lastResult);
    co_return _lastResult;
}

}  // namespace game
