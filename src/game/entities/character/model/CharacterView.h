#pragma once

#include "game/core/Subscriptions.h"
#include "game/entities/character/model/CharacterModel.h"

namespace game {

/// One side of a character: how it moves, looks, aims. Listed at its controller, it acts on the model's events alone.
class CharacterView : public Initiable<CharacterModel> {
public:
    void OnUnsubscribeEvents() override { subscriptions.Clear(); }

protected:
    /// Filled in OnSubscribeEvents.
    Subscriptions subscriptions;
};

}  // namespace game
