/*
 * Registers the panel data and its fields for reflection, under the names they have in code.
 */
#include "game/interaction/inform/InformTriggerData.h"

#include "game/localization/LocalizationTextSetter.h"

namespace game {

DEFINE_REFLECTION(InformTriggerData, NoBase, MainSprite, Header, Description, InformType, IsButtonEnabled,
                  IsButtonInteractive, ButtonText)
REGISTER_TYPE(InformTriggerData);

}  // namespace game
