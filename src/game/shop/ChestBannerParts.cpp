/*
 * Sets the price of a chest's open button and writes the countdown of a guarantee into its label.
 */
#include "game/shop/ChestBannerParts.h"

namespace game {

DEFINE_REFLECTION(BaseOpenChestButton, GemsPayButton, _gemPrice)
REGISTER_TYPE(BaseOpenChestButton);
DEFINE_REFLECTION(BannerGuaranteeText, NoBase, TextFormat, Text, PredicateID)

void BaseOpenChestButton::Initialize(int gemsPriceOverride) {
    SetPlace("lootbox_chest_open");
    // An override of 0 or less leaves _gemPrice in force; 1 is the lowest that replaces it.
    GemsPayButton::Initialize(gemsPriceOverride >= 1 ? gemsPriceOverride : _gemPrice);
}

void BannerGuaranteeText::SetupText(int remainsCount) const {
    Text->SetText(Format(TextFormat, std::max(remainsCount, 1)));
}

}  // namespace game
