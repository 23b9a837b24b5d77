#pragma once

#include "game/loot/LootableColliderResolver.h"

namespace game {

class OverlapCharacterView;

/// Finds the nearest thing that the hero's tool can break, or else the one that is too hard for it.
class PlayerLootOverlapHandler final : public Object {
public:
    PlayerLootOverlapHandler(OverlapCharacterView& view, Ref<CharacterModel> model, LootableColliderResolver& resolver)
        : _view(&view), _model(std::move(model)), _resolver(&resolver) {}

    void OnOverlapLoot();
    void OverlapLootImmediately();

private:
    Ref<OverlapCharacterView> _view;
    Ref<CharacterModel> _model;
    Ref<LootableColliderResolver> _resolver;
    std::array<Ref<Collider>, 30> _colliders;
    double _lastCheck = -1e9;
};

}  // namespace game
