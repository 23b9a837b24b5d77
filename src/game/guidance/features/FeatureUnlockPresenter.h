#pragma once

#include "game/guidance/features/IFeatureUnlockPresenter.h"

namespace game {

class FeatureUnlockData;
class FeatureUnlockRegistry;
class FeatureUnlockWindow;
class SceneCameraWarmupFlow;

/// Hears of new features in `content/Data/`, and gives each a window when its turn comes.
class FeatureUnlockPresenter final : public Object, public IFeatureUnlockPresenter {
public:
    FeatureUnlockPresenter(IAssetProvider& assetProvider, FeatureUnlockRegistry& registry,
                           IMessagingService& messagingService, SceneCameraWarmupFlow& sceneWarmupFlow);
    void Initialize();

    bool IsWindowOpen() const override { return static_cast<bool>(_window); }
    bool IsUnlockInProgress() const override { return _isProcessing || !_pendingUnlocks.empty(); }

private:
    void Enqueue(const Ptr<FeatureUnlockData>& data);
    Task<> ShowPending();
    /// The display was there for some frames, and no scene is being loaded.
    Task<> UntilReady();

    IAssetProvider& _assetProvider;
    FeatureUnlockRegistry& _registry;
    IMessagingService& _messagingService;
    SceneCameraWarmupFlow& _sceneWarmupFlow;
    std::deque<Ptr<FeatureUnlockData>> _pendingUnlocks;
    std::set<std::string> _announced;  // in this run
    Ref<FeatureUnlockWindow> _window;
    bool _isInGameStateActive = false;
    bool _isProcessing = false;
};

}  // namespace game
