/*
 * Puts the text for a key into a label, in the chosen letter case and with the font for the
 * language.
 */
#include "game/publisher/PellmarkLocalizationText.h"

#include "engine/math/Text.h"
#include "game/localization/LocalizationService.h"
#include "game/publisher/PellmarkLocalization.h"

namespace game {

DEFINE_REFLECTION(PellmarkLocalizationText, NoBase, _label, _key, _textTransformation)
REGISTER_TYPE(PellmarkLocalizationText);

void PellmarkLocalizationText::FillUnset() {
    // A label that is already set stays; only a missing one is taken from the owner.
    if (!_label) _label = Owner().Get<Label>();
}

void PellmarkLocalizationText::UpdateText() {
    if (!_label) return Log::Error("No Text component attached!!", Ref<Object>(this));
    const bool isKnown = !PellmarkLocalization::NoLocalizationKey(_key);
    // Without a known key the label keeps its own words, which still get the letter case and the
    // English font.
    std::string text = isKnown ? PellmarkLocalization::GetLocalizedText(_key) : _label->Text();
    if (_textTransformation == TextTransformation::ToLower) text = Text::Lower(text);
    if (_textTransformation == TextTransformation::ToUpper) text = Text::Upper(text);
    const LocalizationService& letters = *Localization::Instance();
    const PellmarkLanguages language = isKnown ? PellmarkLocalization::CurrentLanguage() : PellmarkLanguages::English;
    LocalizationSetData{text, letters.GetFont(language, letters.GetFontTag(*_label), false)}.Setup(*_label);
}

}  // namespace game
