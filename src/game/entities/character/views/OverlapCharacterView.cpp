#include "game/entities/character/views/OverlapCharacterView.h"

#include "engine/data/TypeRegistry.h"

namespace game {

DEFINE_REFLECTION(OverlapCharacterView, NoBase)
REGISTER_TYPE(OverlapCharacterView);

}  // namespace game
