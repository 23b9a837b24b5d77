/*
 * Translates between languages and their short codes with one table, which also supplies the list
 * of languages on offer. A new row therefore extends all three functions, and its position sets
 * its place in the list.
 */
#include "game/localization/Languages.h"

namespace game {

namespace {

struct LanguageCode {
    GameLanguage Language;
    std::string_view Code;
};
// Both searches take the first match, so each language and each code should stand here once.
constexpr std::array Codes = {LanguageCode{Language::Arabic, "ar"},     LanguageCode{Language::German, "de"},
                              LanguageCode{Language::English, "en"},    LanguageCode{Language::French, "fr"},
                              LanguageCode{Language::Hindi, "hi"},      LanguageCode{Language::Italian, "it"},
                              LanguageCode{Language::Japanese, "jp"},   LanguageCode{Language::Korean, "ko"},
                              LanguageCode{Language::Portuguese, "pt"}, LanguageCode{Language::Russian, "ru"},
                              LanguageCode{Language::Spanish, "sp"},    LanguageCode{Language::Turkish, "tr"},
                              LanguageCode{Language::Chinese, "zh"}};

}  // namespace

std::span<const GameLanguage> OfferedLanguages() {
    // Static, since the returned span only points at the array.
    static constexpr auto languages = [] {
        std::array<GameLanguage, Codes.size()> all{};
        std::ranges::transform(Codes, all.begin(), &LanguageCode::Language);
        return all;
    }();
    return languages;
}

std::string_view CodeOf(GameLanguage language) {
    // Not in the table, so it isn't offered separately. The way back differs: "zh" gives Chinese.
    if (language == Language::ChineseSimplified) return "zh";
    const auto* found = std::ranges::find(Codes, language, &LanguageCode::Language);
    return found == Codes.end() ? "en" : found->Code;
}

GameLanguage LanguageOfCode(std::string_view code) {
    const auto* found = std::ranges::find(Codes, code, &LanguageCode::Code);
    return found == Codes.end() ? Language::English : found->Language;
}

}  // namespace game
