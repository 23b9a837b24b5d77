/*
 * Lists the fields of a repair's data for reflection and gives a new one its default texts.
 */
#include "game/home/repairs/RepairableData.h"

#include "game/localization/LocalizationTextSetter.h"

namespace game {

DEFINE_REFLECTION(RepairableData, NoBase, ID, HeaderText, ButtonText, CompleteButtonText, Icon, BaseRepaired, Resources,
                  IsTimeNeed, TimeToRepair, IsStaticRvAndGem, StaticGemPrice)
REGISTER_TYPE(RepairableData);

// Each text gets a setter from the start, so data made at run time has no null texts.
RepairableData::RepairableData()
    : HeaderText(New<EmptyLocalizationTextSetter>()),
      ButtonText(New<EmptyLocalizationTextSetter>("FIX")),
      CompleteButtonText(New<EmptyLocalizationTextSetter>("ASSEMBLE")) {}

}  // namespace game
