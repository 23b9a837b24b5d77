#include "game/lootbox/world/Lootbox.h"

namespace game {

DEFINE_REFLECTION(Lootbox, NoBase, _lootboxType)
REGISTER_TYPE(Lootbox);

}  // namespace game
