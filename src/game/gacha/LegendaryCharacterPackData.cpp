/*
 * Registers the reflected fields of the legendary pack and of its known drop, so a field added in
 * the header must be named here too.
 */
#include "game/gacha/LegendaryCharacterPackData.h"

#include "game/entities/squad/UnitSquadData.h"

namespace game {

DEFINE_REFLECTION(PredefineGachaDrop, NoBase, Character, Count, Coins, BonusCharacter, BonusCount)
REGISTER_TYPE(PredefineGachaDrop);
DEFINE_REFLECTION(LegendaryCharacterPackData, NoBase, PackOrder, PropositionProduct, PropositionProductConsumable,
                  GemReward, CoinReward, PredefineDrop, Background, PackImage, NameLocalization)
REGISTER_TYPE(LegendaryCharacterPackData);

}  // namespace game
