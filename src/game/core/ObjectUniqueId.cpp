/*
 * Gives an object a fresh ID on request; loading reports an empty one but doesn't fill it.
 */
#include "game/core/ObjectUniqueId.h"

#include "engine/data/Ids.h"

namespace game {

void ObjectUniqueId::ResetId() { ID = NewId(); }
void ObjectUniqueId::OnLoaded() const {
    if (ID.empty()) Log::Error("An object with saved state has an empty ID in its content");
}

}  // namespace game
