#pragma once

#include "game/guidance/features/IFeatureUnlockPresenter.h"
#include "game/save/SavedRecord.h"

namespace game {

class FeatureUnlockData;
class FeatureUnlockRegistry;
class FeatureUnlockWindow;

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
                           IMessagingService& messagingService, ISaveService& saveService, IDialogueService& talks);
    void Initialize();

    bool IsWindowOpen() const override { return static_cast<bool>(_window); }
    bool IsUnlockInProgress() const override { return _isProcessing || !_pendingUnlocks.empty(); }

private:
    void Enqueue(const Ptr<FeatureUnlockData>& data);
    Task<> ShowPending();
    /// That moment has passed, it was quiet for some frames, and nobody talks.
    Task<> UntilReady(float moment);

    IAssetProvider& _assetProvider;
    FeatureUnlockRegistry& _registry;
    IMessagingService& _messagingService;
    SavedRecord<FeatureUnlockSaveData> _record;
    IDialogueService& _talks;
    std::deque<Ptr<FeatureUnlockData>> _pendingUnlocks;
    std::set<std::string> _announced;  // in this run
    Ref<FeatureUnlockWindow> _window;
    bool _isProcessing = false;
};

}  // namespace game
