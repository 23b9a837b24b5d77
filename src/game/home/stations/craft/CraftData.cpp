/*
 * Registers the recipe assets for reflection, with the fields of CraftData that it covers.
 */
#include "game/home/stations/craft/CraftData.h"

#include "game/localization/LocalizationTextSetter.h"

namespace game {

DEFINE_REFLECTION(CraftData, NoBase, ID, HeaderLocalization, CraftCondition, InteractiveNotificationId)
REGISTER_TYPE(CraftData);
REGISTER_TYPE(CraftRecipeConfig);

}  // namespace game
