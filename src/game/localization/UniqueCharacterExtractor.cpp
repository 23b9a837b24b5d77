/*
 * Collects the characters that the texts of each script use and lists them as a report. For each
 * group of languages, the matching default texts and variants go into an ordered map, so a
 * character appears once per group and in the order of its code. The plain lines and those with
 * codes grow side by side and are joined at the end.
 */
#include "game/localization/UniqueCharacterExtractor.h"

#include "engine/math/Text.h"

namespace game {

namespace {

// Letters aren't among them, so even those of ASCII are listed with the scripts that use them.
constexpr std::string_view CommonCharacters = "!\"#$%&'()*+,-./0123456789:;<=>?@[\\]^_`{|}~";

struct CharacterGroup {
    std::string_view Name;
    std::vector<GameLanguage> Languages;
};
const std::vector<CharacterGroup>& Groups() {
    using enum GameLanguage;
    // A text whose language is in none of these groups adds nothing to the report.
    static const std::vector<CharacterGroup> groups{
        {"Latin", {English, French, Spanish, German, Italian, Portuguese, Turkish}},
        {"Cyrillic", {Russian, Ukrainian, Bulgarian}},
        {"Chinese", {Chinese, ChineseSimplified}},
        {"Japanese", {Japanese}},
        {"Korean", {Korean}},
        {"Devanagari", {Hindi}},
        {"Arabic", {Arabic}}};
    return groups;
}

using CharacterSet = std::map<char32_t, std::string>;

// Adds the capital and the small form of each character: "Ab" gives A, B, a and b.
void Add(CharacterSet& set, std::string_view text) {
    for (const std::string& form : {Text::Upper(Text::Compose(text)), Text::Lower(Text::Compose(text))}) {
        for (const auto& [code, bytes] : Characters(form)) {
            // Codes from 0x80 on are looked up as a space, which isn't a common character, so they
            // are kept. Cast directly, U+0421 would shrink to 0x21 and be dropped as a "!".
            if (code > ' ' && !CommonCharacters.contains(static_cast<char>(code < 0x80 ? code : ' ')))
                set[code] = bytes;
        }
    }
}

std::string WithCodes(const CharacterSet& set) {
    std::string line;
    for (const auto& [code, character] : set) {
        char hexadecimal[12];
        // At least four digits: A has the code 65 and becomes "A (U+0041) ".
        std::snprintf(hexadecimal, sizeof hexadecimal, "%04X", static_cast<unsigned>(code));
        line += character + " (U+" + hexadecimal + ") ";
    }
    return line;
}

}  // namespace

std::string UniqueCharacterExtractor::Report(const std::vector<Ptr<LocalizationObject>>& texts) {
    CharacterSet common;
    for (const char c : CommonCharacters) common[static_cast<char32_t>(c)] = c;
    std::string plain, coded;
    for (const CharacterGroup& group : Groups()) {
        CharacterSet characters;
        for (const Ptr<LocalizationObject>& text : texts) {
            const LocalizationVariation& own = text->DefaultVariant;
            if (std::ranges::count(group.Languages, own.Language) > 0) Add(characters, own.TextVariant);
            for (const LocalizationVariation& variant : text->Variants) {
                if (std::ranges::count(group.Languages, variant.Language) > 0) Add(characters, variant.TextVariant);
            }
        }
        const std::string title = std::string(group.Name) + " Characters:\n";
        plain += title;
        for (const auto& [code, character] : characters) plain += character + " ";
        plain += "\n";
        // The common characters are repeated behind each script here, but not in the plain lines.
        coded += title + WithCodes(characters) + WithCodes(common) + "\n";
    }
    return plain + coded + "Common Characters:\n" + WithCodes(common) + "\n";
}

}  // namespace game
