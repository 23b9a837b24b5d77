#pragma once

#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/VirtualCamera.h"
#include "game/scenes/SceneCameraWarmupFlow.h"

namespace game {

/// Draws a new scene from a row of viewpoints while the curtain is up, so that the first frames the player sees don't
/// stall on first-time work.
class SceneCameraWarmup : public Component {
public:
    bool EnableWarmup() const { return _enableWarmup; }
    SceneCameraWarmupResult LastResult() const { return _lastResult; }
    Task<SceneCameraWarmupResult> WarmupAsync(CancelToken token);

    void OnWake() override { ResolveReferences(); }

private:
    void ResolveReferences();
    bool HasActiveBrain() const { return _cameraBrain && _cameraBrain->IsActiveAndEnabled(); }
    std::vector<Ref<Transform>> PresentPoints() const;
    Task<SceneCameraWarmupResult> Visit(CancelToken token);
    Task<> VisitWithVirtualCamera(std::vector<Ref<Transform>> points, CancelToken token);
    Task<> VisitWithMainCamera(std::vector<Ref<Transform>> points, CancelToken token);
    Task<> WaitRenderFramesAsync(CancelToken token);
    void PlaceVirtualCamera(const WorldPose& pose);
    void ForceBrainUpdate() const;
    /// Where the camera is left: at the intro's start if there is one.
    WorldPose EndPose(const WorldPose& saved) const;

    bool _enableWarmup = true;
    int _framesPerPoint = 1;
    std::vector<Ref<Transform>> _warmupPoints;
    Optional<Transform> _introStartPoint;
    Optional<Camera> _mainCamera;
    Optional<CameraBrain> _cameraBrain;
    Ref<VirtualCamera> _warmupVirtualCamera;
    bool _useSoloCameraDuringWarmup = true;
    int _warmupCameraPriority = 1000;
    SceneCameraWarmupResult _lastResult = SceneCameraWarmupResult::None;

public:
    REFLECT(SceneCameraWarmup, _enableWarmup, _framesPerPoint, _warmupPoints, _introStartPoint, _mainCamera,
            _cameraBrain, _warmupVirtualCamera, _useSoloCameraDuringWarmup, _warmupCameraPriority)
};

/// Runs the warm-up beside it once when the scene starts, and tells the loader how it went.
class SceneCameraWarmupRunner : public Component {
public:
    void Construct(SceneCameraWarmupFlow& flow) { _flow = Ref<SceneCameraWarmupFlow>(&flow); }
    /// A run that is under way is shared; a finished one isn't repeated.
    Task<SceneCameraWarmupResult> RunAsync(CancelToken token);
    SceneCameraWarmupResult LastResult() const { return _lastResult; }

    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    Task<SceneCameraWarmupResult> Run(CancelToken token);

    bool _runOnStart = true;
    float _startDelaySeconds = 0;
    int _waitFramesBeforeWarmup = 1;
    Optional<SceneCameraWarmup> _cameraWarmup;
    Ref<SceneCameraWarmupFlow> _flow;
    std::optional<Task<SceneCameraWarmupResult>> _run;
    CancelSource _runCancellation;
    SceneCameraWarmupResult _lastResult = SceneCameraWarmupResult::None;
    bool _isAwaited = false;  // the loader waits for it
    bool _wasDisabledDuringRun = false;

public:
    REFLECT(SceneCameraWarmupRunner, _runOnStart, _startDelaySeconds, _waitFramesBeforeWarmup, _cameraWarmup)
};

}  // namespace game
