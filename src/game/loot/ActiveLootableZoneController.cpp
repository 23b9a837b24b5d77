/*
 * Gathers the bounds of a scene's open lootable zones and tells listeners of each new one. A zone
 * is initialized first, then added a frame later if it is already open, else when it announces its
 * activation. Both ways end in Add.
 */
#include "game/loot/ActiveLootableZoneController.h"

#include "game/loot/LootableZone.h"
#include "game/loot/ResourcesHandler.h"

namespace game {

DEFINE_REFLECTION(ActiveLootableZoneController, NoBase, AS(_lootableZone, "LootableZones"))
REGISTER_TYPE(ActiveLootableZoneController);

void ActiveLootableZoneController::Construct(Optional<ResourcesHandler> resourcesHandler) {
    // Without a handler the controller still works, only unregistered.
    if (resourcesHandler) resourcesHandler->RegisterZoneController(Ref<ActiveLootableZoneController>(this));
}
void ActiveLootableZoneController::FillUnset() {
    if (_lootableZone.empty()) _lootableZone = Owner().GetAllBelow<LootableZone>();
}

void ActiveLootableZoneController::Initialize() {
    for (const Ref<LootableZone>& zone : _lootableZone) {
        zone->Initialize();
        if (zone->IsActive()) {
            AfterFrames(1, Bind(this, [this, zone] {
                            // The zone may be gone by the next frame.
                            if (zone) Add(*zone);
                        }));
        } else {
            zone->OnZoneActivated.Add(Bind<&ActiveLootableZoneController::Add>(this));
        }
    }
}

void ActiveLootableZoneController::Add(LootableZone& zone) {
    // Stored before the event, so that listeners find the new box.
    _activeZoneBounds.push_back(zone.GetBounds());
    OnNewZoneActivated();
}

}  // namespace game
