#pragma once

#include "game/entities/weapons/IDamagable.h"

#include <unordered_map>

namespace engine {
class Collider;
}

namespace game {

/// Finds the character behind a collider, for a whole scene.
class CharacterColliderResolver final : public Object {
public:
    void Register(const Ref<IDamagableCharacter>& character, const Ref<Collider>& collider);
    void Unregister(const Ref<Collider>& collider);
    /// None for a dead one.
    Ref<IDamagableCharacter> TryResolve(const Ref<Collider>& collider) const;

private:
    std::unordered_map<int32_t, Ref<IDamagableCharacter>> _characters;  // by the collider's instance id
};

}  // namespace game
