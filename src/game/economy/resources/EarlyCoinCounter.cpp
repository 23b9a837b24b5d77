/*
 * Keeps a coin count in step with the save record: SetCoins raises the event, and the event saves.
 */
#include "game/economy/resources/EarlyCoinCounter.h"

#include "game/economy/resources/ResourceSaveHandler.h"

namespace game {

void EarlyCoinCounter::Initialize() {
    _coins = _record.OldCoins();
    OnResourcesChanged();
    // Added after the first raise, so that loading doesn't write back what was just read.
    OnResourcesChanged.Add(Bind<&EarlyCoinCounter::Save>(this));
}

void EarlyCoinCounter::SetCoins(int coins) {
    _coins = coins;
    OnResourcesChanged();
}

void EarlyCoinCounter::Save() {
    _record.SetOldCoins(_coins);
    _record.Save();
}

}  // namespace game
