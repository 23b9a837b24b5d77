#pragma once

#include "game/core/ColliderResolver.h"
#include "game/loot/LootableController.h"

namespace game {

class LootableColliderResolver final : public ColliderResolver<LootableController> {
public:
    /// None too for things that are broken, or closed at present.
    Ref<LootableController> TryResolve(const Ref<Collider>& collider) const {
        const Ref<LootableController> found = ColliderResolver::TryResolve(collider);
        return found && found->IsAvailable() ? found : nullptr;
    }
};

}  // namespace game
