/*
 * Writes a configured text into a label, in the chosen case and with a font for its language.
 * FillUnset takes the label beside the component where none is set, and UpdateText needs one to
 * write to.
 */
#include "game/publisher/PublisherLocalizationText.h"

#include "engine/math/Text.h"
#include "game/localization/LocalizationService.h"
#include "game/publisher/PublisherLocalization.h"

namespace game {

DEFINE_REFLECTION(PublisherLocalizationText, NoBase, _label, _key, _textTransformation)
REGISTER_TYPE(PublisherLocalizationText);

void PublisherLocalizationText::FillUnset() {
    if (!_label) _label = Owner().Get<Label>();
}

void PublisherLocalizationText::UpdateText() {
    if (!_label) return Log::Error("No Text component attached!!", Ref<Object>(this));
    const bool isKnown = !PublisherLocalization::NoLocalizationKey(_key);
    // With an unknown key the label's own text takes the same way, so the change of case applies
    // to it too.
    std::string text = isKnown ? PublisherLocalization::GetLocalizedText(_key) : _label->Text();
    if (_textTransformation == TextTransformation::ToLower) text = Text::Lower(text);
    if (_textTransformation == TextTransformation::ToUpper) text = Text::Upper(text);
    const LocalizationService& letters = *Localization::Instance();
    // The designer's text is taken to be English, whatever the current language.
    const GameLanguage language = isKnown ? PublisherLocalization::CurrentLanguage() : GameLanguage::English;
    LocalizationSetData{text, letters.GetFont(language, letters.GetFontTag(*_label), false)}.Setup(*_label);
}

}  // namespace game
