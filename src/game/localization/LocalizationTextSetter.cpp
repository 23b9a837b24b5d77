/*
 * Writes a localized text, with values inserted, to a label and writes it again when the language
 * changes. SetupText remembers the label, subscribes OnLanguageChange and collects the
 * placeholders; Write turns them into texts, fills the text and then the format, and picks the
 * font. A later change of language goes straight to Write with the label and placeholders already
 * collected.
 */
#include "game/localization/LocalizationTextSetter.h"

#include "game/localization/LocalizationService.h"
#include "game/localization/TextFormat.h"

namespace game {

DEFINE_REFLECTION(FormatObject, NoBase, Index, TextToField, LocalizationObject)
REGISTER_TYPE(FormatObject);
DEFINE_REFLECTION(LocalizationTextSetter, NoBase, LocalizationObject, Format, FormatOverrides)
REGISTER_TYPE(LocalizationTextSetter);
DEFINE_REFLECTION(EmptyLocalizationTextSetter, LocalizationTextSetter, DefaultText)
REGISTER_TYPE(EmptyLocalizationTextSetter);
DEFINE_REFLECTION(LocalizationTextFormatObjects, LocalizationTextSetter, AdditionalFormatObjects)
REGISTER_TYPE(LocalizationTextFormatObjects);
DEFINE_REFLECTION(LocalizationTextFormatToLocalizationText, LocalizationTextSetter, AdditionalFormatObjectsToText)
REGISTER_TYPE(LocalizationTextFormatToLocalizationText);
DEFINE_REFLECTION(SimpleFormatSet, LocalizationTextSetter)
REGISTER_TYPE(SimpleFormatSet);

LocalizationTextData FormatObject::GetString(GameLanguage language) const {
    return LocalizationObject ? LocalizationObject->TryGetLocalization(language)
                              : LocalizationTextData{TextToField, false};
}

const std::string& FormatInForce(const std::string& format, const std::vector<FormatOverride>& overrides) {
    // The first override for the current language wins. The result refers into the arguments, so
    // both must outlive it.
    const auto found =
        std::ranges::find(overrides, Localization::Instance()->CurrentLanguage(), &FormatOverride::Languages);
    return found == overrides.end() ? format : found->Format;
}

std::string LocalizationTextSetter::SimpleText() const {
    return LocalizationObject ? LocalizationObject->TryGetLocalization().Text : EmptyText();
}

void LocalizationTextSetter::SetupText(const Ref<Label>& label, GameLanguage targetLanguage) {
    if (!label) return;
    _label = label;
    // Anew each time: of several setters that share a label, the one that came last writes last.
    Localization::Instance()->SubscribeToLanguageChangeEvent(LocalizationObject ? LocalizationObject->Code() : "", "",
                                                             "", Bind<&LocalizationTextSetter::OnLanguageChange>(this));
    // Kept for later changes of language. Write asks each value for its string anew, so the values
    // follow the language too.
    _inText = PlaceholdersOfText();
    _inFormat = PlaceholdersOfFormat();
    Write(targetLanguage);
}

void LocalizationTextSetter::OnLanguageChange() {
    // Takes nothing from the service's data, as Write looks up the text and its values itself.
    // Once the label is gone the setter unsubscribes; it may do so during a change of language,
    // because SetLanguages walks a copy of the list.
    if (_label) return Write(Language::Unknown);
    Localization::Instance()->UnsubscribeToLanguageChangeEvent(Bind<&LocalizationTextSetter::OnLanguageChange>(this));
}

void LocalizationTextSetter::Write(GameLanguage language) const {
    const LocalizationService& service = *Localization::Instance();
    if (language == Language::Unknown) language = service.CurrentLanguage();
    // A single default text, be it the main one or a value, sets this and decides the font of the
    // whole label.
    bool hasDefaultText = false;
    const auto textOf = [&](const LocalizationTextData& data) {
        hasDefaultText |= data.IsDefault;
        return data.Text;
    };
    const auto textsOf = [&](const Values& values) {
        std::vector<std::string> texts;
        for (const auto& value : values) texts.push_back(value ? textOf(value->GetString(language)) : "");
        return texts;
    };

    std::vector<std::string> shown{LocalizationObject ? textOf(LocalizationObject->TryGetLocalization(language))
                                                      : textOf({EmptyText(), !IsEmptyTextTranslated()})};
    if (LocalizationObject) {
        // Two passes with separate numbering. In the text itself {0} is the first value; in the
        // format {0} is the finished text and the values start at {1}. The text "Level {0}" with
        // the value "7" becomes "Level 7", and the format "{0} {1}" with the value "max" makes it
        // "Level 7 max". A pass that can't be filled leaves the text as it was before.
        if (!_inText.empty()) shown[0] = FillPlaceholders(shown[0], textsOf(_inText)).value_or(shown[0]);
        std::ranges::move(textsOf(_inFormat), std::back_inserter(shown));
        const std::string& format = FormatInForce(Format, FormatOverrides);
        const std::string standard = format.empty() ? StandardFormat(_inFormat.size()) : "";
        shown[0] = FillPlaceholders(format.empty() ? standard : format, shown).value_or(shown[0]);
    }
    // Taken from the font and material that the label has now, before Setup may replace them.
    const std::string_view tag = service.GetFontTag(*_label);
    LocalizationSetData{shown[0], service.GetFont(language, tag, hasDefaultText)}.Setup(*_label);
}

std::string LocalizationTextFormatObjects::StandardFormat(size_t valueCount) const {
    // One place for the text and one for each value: 2 gives "{0} {1} {2}", and 0 gives just
    // "{0}".
    std::string format = "{0}";
    for (size_t i = 1; i <= valueCount; ++i) format += " {" + std::to_string(i) + "}";
    return format;
}

}  // namespace game
