#pragma once

#include "game/core/ColliderResolver.h"
#include "game/entities/weapons/IDamagable.h"

namespace game {

class CharacterColliderResolver final : public ColliderResolver<IDamagableCharacter> {
public:
    /// None for a dead one, too.
    Ref<IDamagableCharacter> TryResolve(const Ref<Collider>& collider) const {
        const Ref<IDamagableCharacter> found = ColliderResolver::TryResolve(collider);
        return found && !found->IsDead() ? found : nullptr;
    }
};

}  // namespace game
