#pragma once

#include "game/save/RootSaveData.h"

namespace game {

class ILoadingHintService {
public:
    virtual ~ILoadingHintService() = default;
    /// Empty when there are none.
    virtual std::string GetNextHint() = 0;
};

class LoadingHintsConfig final : public Asset {
public:
    std::vector<std::string> Hints;
    REFLECT(LoadingHintsConfig, Hints)
};

struct LoadingHintSaveData : RootSaveData {
    int LastShownHintIndex = -1;
    REFLECT_DERIVED(LoadingHintSaveData, RootSaveData, LastShownHintIndex)
};

/// Goes round the list of hints, one step each time, and remembers its place also from one start of the game to the
/// next.
class LoadingHintService final : public Object, public ILoadingHintService {
public:
    static constexpr std::string_view ConfigKey = "LoadingHintsConfig";
    static constexpr std::string_view SaveKey = "LoadingHintData";

    LoadingHintService(IAssetProvider& assetProvider, ISaveService& saveService)
        : _assetProvider(assetProvider), _saveService(saveService) {}
    std::string GetNextHint() override;

private:
    IAssetProvider& _assetProvider;
    ISaveService& _saveService;
    Ptr<LoadingHintsConfig> _config;
};

class LoadingHintSystemProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
