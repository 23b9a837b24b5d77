#include "game/gacha/BoxData.h"

namespace game {

REGISTER_TYPE(BoxData);

}  // namespace game
