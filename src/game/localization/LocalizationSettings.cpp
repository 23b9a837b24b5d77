/*
 * Puts a text with its font on a label, finds texts by their code and merges remote ones into the
 * table. OnLoaded supplies an empty table and font settings where none were given; Find, Setup and
 * the service use them without checking for null.
 */
#include "game/localization/LocalizationSettings.h"

#include "engine/drawing/Material.h"
#include "engine/interface/Font.h"
#include "game/localization/TextFormat.h"

namespace game {

DEFINE_REFLECTION(LocalizationLanguageSettings, NoBase, Language, LanguageName, LanguageFlagSprite)
DEFINE_REFLECTION(LocalizationSettings, NoBase, LanguageSettings, Table, FontSettings, IsNeedUseDefaultFont)
REGISTER_TYPE(LocalizationSettings);

void LocalizationSetData::Setup(Label& label, std::string_view format) const {
    // A label in the same font keeps its own material, unless there is one for the font.
    if (FontData && (label.Font() != FontData->Font || FontData->Material)) {
        label.SetFont(FontData->Font);
        label.SetFontMaterial(FontData->Material);
    }
    // Only {0} has a value here. If the format can't be filled, the bare text is shown.
    label.SetText(FillPlaceholders(format, {&Text, 1}).value_or(Text));
}

void LocalizationSettings::OnLoaded() {
    if (!Table) Table = New<LocalizationTable>();
    if (!FontSettings) FontSettings = New<::game::FontSettings>();
}

Ptr<LocalizationObject> LocalizationSettings::Find(std::string_view code) const {
    const auto found = std::ranges::find(Table->Texts, code, &LocalizationObject::Code);
    return found == Table->Texts.end() ? nullptr : *found;
}

void LocalizationSettings::Setup(const std::vector<LocalizationRemoteEntry>& entries) {
    for (const LocalizationRemoteEntry& entry : entries) {
        Ptr<LocalizationObject> text = Find(entry.Code);
        // A new text has just its default variant, and Replace ignores languages that a text
        // lacks. An entry with English and one other language thus leaves only the English text.
        if (!text) Table->Texts.push_back(text = New<LocalizationObject>(entry.Code));
        for (const auto& [code, remoteText] : entry.TextsByCode) {
            if (!remoteText.empty()) text->Replace(LanguageOfCode(code), remoteText);
        }
    }
}

}  // namespace game
