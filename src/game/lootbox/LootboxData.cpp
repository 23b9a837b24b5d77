/*
 * Registers the chest's look as a reflected asset and asks localization for its name by type.
 */
#include "game/lootbox/LootboxData.h"

#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(LootboxData, NoBase, Type, Icon, Name, RarityColor, Context)
REGISTER_TYPE(LootboxData);

std::string LootboxData::ShownName() const { return Localization::Text("chest." + std::string(NameOf(Type)), Name); }

}  // namespace game
