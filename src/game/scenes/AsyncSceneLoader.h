#pragma once

#include "engine/scene/Scenes.h"
#include "engine/time/Stopwatch.h"
#include "game/scenes/ISceneCurtain.h"
#include "game/scenes/SceneCameraWarmupFlow.h"
#include "game/scenes/SceneLoadingGates.h"

namespace game {

class VideoPlayerProjectProxy;

/// Replaces the scene behind the loading curtain: the one way in which the game changes scenes. A load that is asked
/// for while another runs waits for its end. A scene that can't be loaded leaves the old one running.
class AsyncSceneLoader : public Object {
public:
    AsyncSceneLoader(ISceneCurtain& sceneFaderController, IMessagingService& messaging,
                     SceneCameraWarmupFlow& sceneCameraWarmupFlow, SceneContentReadyGate& sceneContentReadyGate,
                     SceneCurtainHoldGate& sceneCurtainHoldGate, Optional<VideoPlayerProjectProxy> films)
        : _sceneFaderController(sceneFaderController),
          _messaging(messaging),
          _sceneCameraWarmupFlow(sceneCameraWarmupFlow),
          _sceneContentReadyGate(sceneContentReadyGate),
          _sceneCurtainHoldGate(sceneCurtainHoldGate),
          _films(std::move(films)) {}

    /// False when the old scene stays.
    Task<bool> LoadLevelScene(std::string name, CancelToken token = {});
    bool IsLoading() const { return _isLoading; }

private:
    Task<> PrepareSceneLoad(CancelToken token);
    Task<> LoadScene(std::string name, CancelToken token);
    Task<> AwaitGates(CancelToken token);
    Task<> AwaitGateAsync(Task<> gate, Stopwatch sinceStart, std::string phase);
    Task<> WaitCameraWarmupAsync(CancelToken token);
    void RecordPhase(std::string_view phase);
    void AppendPhase(std::string_view phase, int64_t elapsedMs);
    void FlushPhaseReport(const std::string& name);

    ISceneCurtain& _sceneFaderController;
    IMessagingService& _messaging;
    SceneCameraWarmupFlow& _sceneCameraWarmupFlow;
    SceneContentReadyGate& _sceneContentReadyGate;
    SceneCurtainHoldGate& _sceneCurtainHoldGate;
    Ref<VideoPlayerProjectProxy> _films;
    std::string _phaseReport;
    Stopwatch _totalStopwatch;
    Stopwatch _phaseStopwatch;
    bool _isLoading = false;
};

}  // namespace game
