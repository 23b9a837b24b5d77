/*
 * Narrows the lookup of ColliderResolver to living characters; death is tested at each call, so
 * nobody has to unregister when dying.
 */
#pragma once

#include "game/core/ColliderResolver.h"
#include "game/entities/weapons/IDamageable.h"

namespace game {

class CharacterColliderResolver final : public ColliderResolver<IDamageableCharacter> {
public:
    /// None for a dead one, too.
    Ref<IDamageableCharacter> TryResolve(const Ref<Collider>& collider) const {
        const Ref<IDamageableCharacter> found = ColliderResolver::TryResolve(collider);
        return found && !found->IsDead() ? found : nullptr;
    }
};

}  // namespace game
