/*
 * Maps the device's language to the code that the parsers look for in the reminder tables. The
 * codes must equal those in the tables, so "ua", "jp" and "sp" can't be exchanged for the ISO
 * codes uk, ja and es.
 */
#include "game/publisher/notifications/NotificationNaming.h"

namespace game {

std::string_view NotificationNaming::LanguageCode(Language language) {
    switch (language) {
        case Language::Ukrainian:
            return "ua";
        case Language::Arabic:
            return "ar";
        case Language::German:
            return "de";
        case Language::French:
            return "fr";
        case Language::Italian:
            return "it";
        case Language::Japanese:
            return "jp";
        case Language::Korean:
            return "ko";
        case Language::Portuguese:
            return "pt";
        case Language::Spanish:
            return "sp";
        case Language::Turkish:
            return "tr";
        // All three share one set of texts.
        case Language::Chinese:
        case Language::ChineseSimplified:
        case Language::ChineseTraditional:
            return "zh";
        case Language::Hindi:
            return "hi";
        case Language::Polish:
            return "pl";
        // Also the language that both parsers fall back to.
        default:
            return "en";
    }
}

}  // namespace game
