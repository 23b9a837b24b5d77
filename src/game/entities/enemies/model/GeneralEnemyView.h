#pragma once

#include "game/entities/enemies/model/BaseEnemyModel.h"

namespace game {

/// One side of an enemy: how it walks, looks around, strikes, falls. It acts on the model's events alone.
class GeneralEnemyView : public Initiable<BaseEnemyModel> {};

}  // namespace game
