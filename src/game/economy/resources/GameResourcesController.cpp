#include "game/economy/resources/GameResourcesController.h"

#include "game/economy/resources/ResourceSaveHandler.h"
#include "game/save/ISaveService.h"

namespace game {

void GameResourcesController::Initialize() {
    _coins = _saveService.Load<ResourcesSaveData>(ResourcesSaveData::SaveKey).Coins;
    OnResourcesChanged();
    OnResourcesChanged.Add(Bind<&GameResourcesController::Save>(this));
}

void GameResourcesController::SetCoins(int coins) {
    _coins = coins;
    OnResourcesChanged();
}

// The record is the resource store's; only the coins are ours.
void GameResourcesController::Save() {
    auto data = _saveService.Load<ResourcesSaveData>(ResourcesSaveData::SaveKey);
    data.Coins = _coins;
    _saveService.Save(ResourcesSaveData::SaveKey, data);
}

}  // namespace game
