/*
 * Picks the next loading hint by stepping a saved index round a list that is loaded on first use.
 */
#include "game/ui/toolkit/curtain/LoadingHintService.h"

#include "game/assets/IAssetProvider.h"
#include "game/save/ISaveService.h"

namespace game {

REGISTER_TYPE(LoadingHintsConfig);

std::string LoadingHintService::GetNextHint() {
    if (!_config) _config = _assetProvider.Load<LoadingHintsConfig>(ConfigKey)->Result();
    if (!_config || _config->Hints.empty()) return {};
    auto data = _saveService.Load<LoadingHintSaveData>(SaveKey);
    const int count = static_cast<int>(_config->Hints.size());
    // From the initial -1 with 5 hints: 4, then 5, then 0. Wrapping first also keeps + 1 from
    // overflowing.
    data.LastShownHintIndex = Wrap(Wrap(data.LastShownHintIndex, count) + 1, count);  // the save may hold any number
    _saveService.Save(SaveKey, data);
    return _config->Hints[data.LastShownHintIndex];
}

void LoadingHintSystemProjectInstaller::Install(Container& container) {
    container.Bind<ILoadingHintService>().To<LoadingHintService>().Single();
}

}  // namespace game
