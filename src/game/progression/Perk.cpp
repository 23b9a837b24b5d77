/*
 * Registers the perk types and builds the texts that tell players what a perk gives. The amount
 * and the perk's subject are written into a copy of the description that perks of one kind share,
 * and the copy is kept until either of them changes.
 */
#include "game/progression/Perk.h"

#include "engine/data/RecordCopier.h"
#include "game/economy/resources/ResourceData.h"
#include "game/home/stations/craft/CraftData.h"
#include "game/localization/LocalizationTextSetter.h"

namespace game {

DEFINE_REFLECTION(GeneralPerk, NoBase, PerkType, Icon, LocalizationDescription)
REGISTER_TYPE(GeneralPerk);
DEFINE_REFLECTION(Perk, NoBase, _generalPerk, AS(_id, "ID"), _isPositiveAffect, _bonus, _bonusValue, _bonusPercentage)
REGISTER_TYPE(Perk);
DEFINE_REFLECTION(ResourcePerk, Perk, _resource)
REGISTER_TYPE(ResourcePerk);
DEFINE_REFLECTION(CraftSpeed, Perk, _craftData)
REGISTER_TYPE(CraftSpeed);

std::string ResourcePerk::Subject() const { return _resource ? _resource->ShownName() : ""; }

// A view into the recipe's own ID, so copy it to keep it longer than the recipe.
std::string_view CraftSpeed::CraftId() const { return _craftData ? std::string_view(_craftData->ID) : ""; }
std::string CraftSpeed::Subject() const {
    const Ptr<ResourceData> product = _craftData ? _craftData->CraftSwapRequest().ResourceOut.Data : nullptr;
    return product ? product->ShownName() : "";
}

std::string Perk::ValueText(std::optional<Color> color) const {
    const char* sign = _isPositiveAffect ? "+" : "-";
    const std::string text =
        _bonus == Bonus::Percentage ? Format("{0}{1}%", sign, _bonusPercentage) : Format("{0}{1}", sign, _bonusValue);
    if (!color) return text;
    // Turns 0 to 1 into 0 to 255: 0.5 becomes 128, written as 80. Parts above 1 would need more
    // than two digits. Alpha is left out.
    const auto byte = [](float part) { return static_cast<int>(std::lround(part * 255)); };
    return Format("<color=#{0:X2}{1:X2}{2:X2}>{3}</color>", byte(color->R), byte(color->G), byte(color->B), text);
}

Ptr<LocalizationTextFormatToLocalizationText> Perk::GetTextSetter(std::optional<Color> color) const {
    const std::string value = ValueText(color), subject = Subject();
    // The value includes the colour tag, so asking for another colour makes a new copy in place of
    // the kept one.
    if (_text && subject + value == _textValue) return _text;
    if (!_generalPerk || !_generalPerk->LocalizationDescription) return nullptr;
    // The subject and value are written into the text itself; without the copy, they would end up
    // in the description of every perk of this kind.
    _text = Cast<LocalizationTextFormatToLocalizationText>(
        RecordCopier().CopyRecord(*_generalPerk->LocalizationDescription));
    _textValue = subject + value;
    _text->SetMoreToLocalizationTextFormat(subject, value);
    return _text;
}

}  // namespace game
