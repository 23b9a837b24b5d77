/*
 * Looks up texts by key in the remote configuration and fills values into them. Setup chooses the
 * language that all lookups share; until it is called, that is English. A text that is empty in
 * the current language is looked for in English, and only then counts as missing.
 */
#include "game/publisher/PublisherLocalization.h"

#include "engine/math/Text.h"
#include "game/publisher/PublisherRemoteConfig.h"

namespace game {

namespace {

constexpr size_t MostValues = 5;
GameLanguage currentLanguage = GameLanguage::English;

/// Configurations have one Chinese for all.
std::string_view CodeInConfiguration(GameLanguage language) {
    return language == GameLanguage::ChineseTraditional ? "zh" : CodeOf(language);
}

/// Of several texts with one key the last one counts.
std::string Find(std::string_view key, std::string_view languageCode) {
    const auto& texts = PublisherRemoteConfig::localization;
    const auto found = std::ranges::find(texts.rbegin(), texts.rend(), key, &LocalizationData::code);
    if (found == texts.rend()) return {};
    std::string text;
    // Languages are fields of LocalizationData named by their codes, so the right one is found by
    // name. A code without a field leaves the text empty, which counts as missing. The cast needs
    // such fields to be strings.
    LocalizationData::Describe().ForEachField(&*found, [&](const Field& field, const void* value) {
        if (field.Name == languageCode) text = *static_cast<const std::string*>(value);
    });
    return text;
}

std::string FindInLanguage(std::string_view key) {
    std::string text = Find(key, CodeInConfiguration(currentLanguage));
    return text.empty() ? Find(key, "en") : text;
}

}  // namespace

void PublisherLocalization::Setup(GameLanguage language) {
    // Any language but English whose code comes out as "en" counts as unsupported.
    const bool isSupported = language == GameLanguage::English || CodeInConfiguration(language) != "en";
    if (!isSupported && language != GameLanguage::Unknown) {
        Log::Warning("Lanugage: " + std::string(NameOf(language)) + " is not supported! Changing to English!");
    }
    currentLanguage = isSupported ? language : GameLanguage::English;
}
GameLanguage PublisherLocalization::CurrentLanguage() { return currentLanguage; }

bool PublisherLocalization::NoLocalizationKey(std::string_view key) { return FindInLanguage(key).empty(); }

std::string PublisherLocalization::GetLocalizedText(std::string_view key, std::span<const std::string> values) {
    std::string text = FindInLanguage(key);
    if (text.empty()) return "NOT FOUND[" + std::string(key) + "]";
    // Runs through all five places whatever the number of values: "{1} of {2}" with the single
    // value "3" becomes "3 of ". A {6} would stay as it is.
    for (size_t i = 0; i < MostValues; ++i) {
        text = Text::ReplaceAll(text, "{" + std::to_string(i + 1) + "}", i < values.size() ? values[i] : "");
    }
    // Configurations write breaks and tabs as a backslash and a letter. They are turned last, so
    // those within values are turned too.
    return Text::ReplaceAll(Text::ReplaceAll(text, "\\n", "\n"), "\\t", "\t");
}

}  // namespace game
