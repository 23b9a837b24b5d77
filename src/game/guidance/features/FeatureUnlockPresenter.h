#pragma once

#include "game/guidance/features/IFeatureUnlockPresenter.h"
#include "game/save/SavedRecord.h"

namespace game {

class FeatureUnlockData;
class FeatureUnlockRegistry;
class FeatureUnlockWindow;
class IOfferService;
class SceneCameraWarmupFlow;

/// The new features whose window she hasn't seen.
struct FeatureUnlockSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "FeatureUnlockData";
    std::vector<std::string> Pending;
    REFLECT_DERIVED(FeatureUnlockSaveData, RootSaveData, Pending)
};

/// Hears of new features in `content/Data/`, and gives each a window when its turn comes, if need be at the next start.
class FeatureUnlockPresenter final : public Object, public IFeatureUnlockPresenter {
public:
    FeatureUnlockPresenter(IAssetProvider& assetProvider, FeatureUnlockRegistry& registry,
                           IMessagingService& messagingService, SceneCameraWarmupFlow& sceneWarmupFlow,
                           ISaveService& saveService, IOfferService& offers, IDialogueService& talks);
    void Initialize();

    bool IsWindowOpen() const override { return static_cast<bool>(_window); }
    bool IsUnlockInProgress() const override { return _isProcessing || !_pendingUnlocks.empty(); }

private:
    void Enqueue(const Ptr<FeatureUnlockData>& data);
    Task<> ShowPending();
    /// That moment has passed, the display was there for some frames without an offer, nobody talks, and no scene is
    /// being loaded.
    Task<> UntilReady(float moment);

    IAssetProvider& _assetProvider;
    FeatureUnlockRegistry& _registry;
    IMessagingService& _messagingService;
    SceneCameraWarmupFlow& _sceneWarmupFlow;
    SavedRecord<FeatureUnlockSaveData> _record;
    IOfferService& _offers;
    IDialogueService& _talks;
    std::deque<Ptr<FeatureUnlockData>> _pendingUnlocks;
    std::set<std::string> _announced;  // in this run
    Ref<FeatureUnlockWindow> _window;
    bool _isInGameStateActive = false;
    bool _isProcessing = false;
};

}  // namespace game
