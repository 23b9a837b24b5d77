/*
 * Registers the config's type; the family's logic is in its header.
 */
#include "game/shop/purchases/FixedPurchases.h"

namespace game {

REGISTER_TYPE(FixedPurchasesConfig);

}  // namespace game
