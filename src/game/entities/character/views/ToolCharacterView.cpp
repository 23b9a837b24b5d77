#include "game/entities/character/views/ToolCharacterView.h"

#include "engine/data/TypeRegistry.h"

namespace game {

DEFINE_REFLECTION(ToolCharacterView, NoBase)
REGISTER_TYPE(ToolCharacterView);

}  // namespace game
