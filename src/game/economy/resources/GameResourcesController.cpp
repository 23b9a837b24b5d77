/*
 * Holds a coin count that is read from the record once and saved through its own change event.
 */
#include "game/economy/resources/GameResourcesController.h"

#include "game/economy/resources/ResourceSaveHandler.h"

namespace game {

void GameResourcesController::Initialize() {
    _coins = _record.OldCoins();
    OnResourcesChanged();
    // Save listens only from here on: a SetCoins before Initialize stores nothing, and the loaded
    // count replaces it.
    OnResourcesChanged.Add(Bind<&GameResourcesController::Save>(this));
}

void GameResourcesController::SetCoins(int coins) {
    _coins = coins;
    OnResourcesChanged();
}

void GameResourcesController::Save() {
    _record.SetOldCoins(_coins);
    _record.Save();
}

}  // namespace game
