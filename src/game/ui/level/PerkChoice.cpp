/*
 * Fills the perk cards and the panel around them from the level that the scenario carries as its
 * context. A card finds its perk by index and the panel by the option's id, but both ask the same
 * context, so card and preview agree.
 */
#include "game/ui/level/PerkChoice.h"

#include "engine/data/RecordCopier.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/progression/Perk.h"
#include "game/progression/choices/ChoiceScenario.h"
#include "game/ui/level/LevelUpCanvas.h"

namespace game {

DEFINE_REFLECTION(PerkChoiceCard, ChoiceCard, _descriptionText, _valueText, _icon, _hasValueColor, _valueColor)
REGISTER_TYPE(PerkChoiceCard);
DEFINE_REFLECTION(PerkChoicePanel, ChoicePanel, _previewDescriptionText, _levelNumberText, _premiumValueColor)
REGISTER_TYPE(PerkChoicePanel);

namespace {

// Throws std::bad_cast for a context of another kind, so these classes fit only scenarios opened
// with a LevelChoiceContext.
LevelChoiceContext& ContextOf(IChoiceScenario& scenario) {
    return dynamic_cast<LevelChoiceContext&>(scenario.Context());
}

}  // namespace

bool PerkChoiceCard::Show(const ChoiceCardData& data) {
    const Ptr<Perk> perk = ContextOf(*data.Scenario).PerkAt(data.Index);
    // A level with two perks has none for index 2.
    if (!perk) return false;
    perk->GetTextSetter()->SetupText(_descriptionText);
    _valueText->SetText(perk->ValueText(_hasValueColor ? std::optional(_valueColor) : std::nullopt));
    _icon->SetSprite(perk->General()->Icon);
    return true;
}

void PerkChoicePanel::OnPanelShown() {
    _levelNumberText->SetText(std::to_string(ContextOf(*Scenario()).Level.Level));
    _previewDescriptionText->SetText("");
}

void PerkChoicePanel::UpdatePreview(const std::string& optionId) {
    const Ptr<Perk> perk = ContextOf(*Scenario()).PerkAt(ChoiceScenarioAsset::IndexOf(optionId));
    if (!perk) return;
    // A copy, because the format is changed next; the perk's own setter also serves its card,
    // which would then show the value twice.
    _preview = Cast<LocalizationTextSetter>(RecordCopier().CopyRecord(*perk->GetTextSetter()));
    _preview->Format = "{0} " + perk->ValueText(IsPremium(optionId) ? std::optional(_premiumValueColor) : std::nullopt);
    _preview->SetupText(_previewDescriptionText);
}

}  // namespace game
