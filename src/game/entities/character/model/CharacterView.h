#pragma once

#include "game/entities/character/model/CharacterModel.h"

namespace game {

/// One side of a character: how it moves, looks, aims. It acts on the model's events alone.
class CharacterView : public Initiable<CharacterModel> {};

}  // namespace game
