/*
 * Turns the name of a system locale into one of the engine's languages. The name is cut down to
 * its language code, which is looked up in a fixed table; Chinese is settled before that, by
 * region.
 */
#include "engine/device/Language.h"

namespace engine {

namespace {

struct Entry {
    std::string_view Code;
    engine::Language Language;
};

using enum Language;
constexpr std::array entries = std::to_array<Entry>({
    {"af", Afrikaans}, {"ar", Arabic},     {"be", Belarusian}, {"bg", Bulgarian}, {"bs", SerboCroatian},
    {"ca", Catalan},   {"cs", Czech},      {"da", Danish},     {"de", German},    {"el", Greek},
    {"en", English},   {"es", Spanish},    {"et", Estonian},   {"eu", Basque},    {"fi", Finnish},
    {"fo", Faroese},   {"fr", French},     {"he", Hebrew},     {"hi", Hindi},     {"hr", SerboCroatian},
    {"hu", Hungarian}, {"id", Indonesian}, {"is", Icelandic},  {"it", Italian},   {"iw", Hebrew},
    {"ja", Japanese},  {"ko", Korean},     {"lt", Lithuanian}, {"lv", Latvian},   {"nb", Norwegian},
    {"nl", Dutch},     {"nn", Norwegian},  {"no", Norwegian},  {"pl", Polish},    {"pt", Portuguese},
    {"ro", Romanian},  {"ru", Russian},    {"sk", Slovak},     {"sl", Slovenian}, {"sr", SerboCroatian},
    {"sv", Swedish},   {"th", Thai},       {"tr", Turkish},    {"uk", Ukrainian}, {"vi", Vietnamese},
});

}  // namespace

Language LanguageOfLocale(std::string_view locale) {
    // Drops the encoding and the variant: "de_DE.UTF-8" and "de_DE@euro" both become "de_DE".
    // Without either mark the whole name stays.
    locale = locale.substr(0, locale.find_first_of(".@"));
    if (locale.empty() || locale == "C" || locale == "POSIX") return English;
    const std::string_view code = locale.substr(0, locale.find('_'));
    // Here the region matters, so the longer name is compared: "zh_TW" gives the traditional
    // script, "zh_CN" and a bare "zh" the simplified one.
    if (code == "zh") {
        const bool isTraditional = locale == "zh_TW" || locale == "zh_HK" || locale == "zh_MO";
        return isTraditional ? ChineseTraditional : ChineseSimplified;
    }
    // Codes must match exactly, in lower case; one that isn't listed gives Unknown, not English.
    const auto found = std::ranges::find(entries, code, &Entry::Code);
    return found == entries.end() ? Unknown : found->Language;
}

}  // namespace engine
