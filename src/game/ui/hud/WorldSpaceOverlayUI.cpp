/*
 * Makes graphics ignore depth, including inactive ones, which may be switched on later without
 * another Refresh.
 */
#include "game/ui/hud/WorldSpaceOverlayUI.h"

namespace game {

REGISTER_TYPE(WorldSpaceOverlayUI);

void WorldSpaceOverlayUI::Refresh(const SceneObject& spawnedRoot) {
    for (const Ref<Graphic>& graphic : spawnedRoot.GetAllBelow<Graphic>(Inactive::Include)) graphic->IgnoreDepth();
}

}  // namespace game
