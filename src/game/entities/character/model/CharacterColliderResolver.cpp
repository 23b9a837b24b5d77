/*
 * Maps colliders to the characters behind them, so that whoever touches a collider can find whom
 * it belongs to.
 */
#include "game/entities/character/model/CharacterColliderResolver.h"

#include "engine/physics/Collider.h"

namespace game {

void CharacterColliderResolver::Register(const Ref<IDamagableCharacter>& character, const Ref<Collider>& collider) {
    if (character && collider) _characters[collider->InstanceId()] = character;
}

void CharacterColliderResolver::Unregister(const Ref<Collider>& collider) { _characters.erase(collider.TargetId()); }

Ref<IDamagableCharacter> CharacterColliderResolver::TryResolve(const Ref<Collider>& collider) const {
    const auto found = _characters.find(collider.TargetId());
    // The dead stay in the map and are only skipped here, so one that revives resolves again
    // without registering.
    if (found == _characters.end() || !found->second || found->second->IsDead()) return {};
    return found->second;
}

}  // namespace game
