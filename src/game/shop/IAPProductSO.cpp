#include "game/shop/IAPProductSO.h"

namespace game {
REGISTER_TYPE(IAPProductSO);
}  // namespace game
