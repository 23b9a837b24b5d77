/*
 * Finds or replaces the text that one localization object has for a language. The default variant
 * is kept apart from the list of the others, so both methods check it first and search the list
 * only after it.
 */
#include "game/localization/LocalizationObject.h"

#include "game/localization/LocalizationService.h"

namespace game {

LocalizationTextData LocalizationObject::TryGetLocalization(GameLanguage language, bool getDefault) const {
    const LocalizationService& service = *Localization::Instance();
    if (language == Language::Unknown) language = service.CurrentLanguage();
    const LocalizationTextData standard{DefaultVariant.TextVariant, true};
    if (language == DefaultVariant.Language) return standard;
    // Without letters for the language even an existing translation gives way to the default text.
    // With getDefault false this check is skipped and the translation itself comes back.
    if (getDefault && !service.CanDraw(language)) return standard;
    const auto found = std::ranges::find(Variants, language, &LocalizationVariation::Language);
    if (found != Variants.end()) return {found->TextVariant, false};
    return getDefault ? standard : LocalizationTextData();
}

void LocalizationObject::Replace(GameLanguage language, const std::string& text) {
    if (language == DefaultVariant.Language) {
        DefaultVariant.TextVariant = text;
        return;
    }
    const auto found = std::ranges::find(Variants, language, &LocalizationVariation::Language);
    if (found != Variants.end()) found->TextVariant = text;
}

}  // namespace game
