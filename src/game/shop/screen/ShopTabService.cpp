/*
 * Tells whether the shop is unlocked and which tab is active, and raises an event when it unlocks
 * or the tab changes.
 */
#include "game/shop/screen/ShopTabService.h"

#include "game/publisher/PublisherTuning.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

ShopTabService::ShopTabService(ITaskProvider& tasks) : _tasks(tasks), _wasUnlocked(IsUnlocked()) {
    _tasks.OnTaskIndexUpdate.Add(Bind<&ShopTabService::TellUnlocked>(this));
}

bool ShopTabService::IsUnlocked() const {
    // The index has to be greater: with 3 configured, 3 is still locked and 4 unlocks.
    return _tasks.GlobalTaskIndex() > PublisherTuning::remoteConfig.Current().ShopIconShowAfterLevel;
}
void ShopTabService::TellUnlocked() {
    // The old answer is swapped for the new one, so only the step from locked to unlocked raises
    // the event.
    if (!std::exchange(_wasUnlocked, IsUnlocked()) && _wasUnlocked) OnUnlocked.RaiseGuarded();
}

void ShopTabService::SelectTab(ShopTabType tab) {
    if (std::exchange(_activeTab, tab) != tab) OnTabChanged(tab);
}

}  // namespace game
