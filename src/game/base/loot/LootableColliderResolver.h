/*
 * Finds the LootableController that a collider belongs to, for tools that sweep.
 */
#pragma once

#include "game/base/loot/LootableController.h"
#include "game/core/ColliderResolver.h"

namespace game {

class LootableColliderResolver final : public ColliderResolver<LootableController> {};

}  // namespace game
