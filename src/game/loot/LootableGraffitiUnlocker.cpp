/*
 * Publishes the serialized picture in a GraffitiFoundMessage when the lootable beside it fires
 * OnDestroyed; it listens from OnEnable until OnDisable.
 */
#include "game/loot/LootableGraffitiUnlocker.h"

#include "game/loot/LootableController.h"
#include "game/messaging/IMessagingService.h"

namespace game {

DEFINE_REFLECTION(LootableGraffitiUnlocker, NoBase, _lootable, _picture)
REGISTER_TYPE(LootableGraffitiUnlocker);

void LootableGraffitiUnlocker::FillUnset() {
    // A lootable that was set beforehand is kept.
    if (!_lootable) _lootable = Owner().Get<LootableController>();
}
void LootableGraffitiUnlocker::OnEnable() {
    _breaking.Add(_lootable->OnDestroyed,
                  Bind(this, [this] { _messagingService->Publish(GraffitiFoundMessage{_picture}); }));
}

}  // namespace game
