/*
 * Fills one perk line from the values handed to InitSkill, and pulses when its button is pressed;
 * it keeps no perk and follows no changes, so the caller must call InitSkill again whenever the
 * level or the perk differs.
 */
#include "game/ui/squad/PerkInfoSetter.h"

#include "game/localization/LocalizationTextSetter.h"
#include "game/progression/Perk.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(PerkInfoSetter, NoBase, _button, _clickPreset, _levelLabel, _levelText, _mainLabel, _valueLabel,
                  _locked, _unlockedInfo, _extraInfo, _extraIcon)
REGISTER_TYPE(PerkInfoSetter);

void PerkInfoSetter::OnWake() {
    _button->Subscribe(Bind(this, [this] { _pulser.Pulse(_clickPreset); }));
}

void PerkInfoSetter::InitSkill(int level, const Perk& perk, bool isOpened) {
    _levelText->SetMoreToLocalizationTextFormat(std::to_string(level));
    _levelText->SetupText(_levelLabel);
    if (const auto text = perk.GetTextSetter()) text->SetupText(_mainLabel);
    _valueLabel->SetText(perk.ValueText());
    // Only a ResourcePerk has its icon read; for other perks _extraInfo is hidden and the sprite
    // stays as it was.
    const bool isForResource = dynamic_cast<const ResourcePerk*>(&perk) != nullptr;
    _extraInfo->SetActive(isForResource);
    if (isForResource) _extraIcon->SetSprite(perk.General()->Icon);
    _locked->SetActive(!isOpened);
    _unlockedInfo->SetActive(isOpened);
}

}  // namespace game
