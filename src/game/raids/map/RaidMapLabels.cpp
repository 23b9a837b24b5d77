/*
 * Turns raid ids and names into the short texts of the map's markers.
 */
#include "game/raids/map/RaidMapLabels.h"

#include "engine/math/Parse.h"
#include "engine/math/Text.h"
#include "game/localization/LocalizationService.h"

namespace game {

namespace {

std::string Capitals(std::string_view text) {
    const auto texts = Localization::Instance();
    // A Turkish i keeps its dot as a capital, so it is replaced before Upper sees it.
    const bool keepsDots = texts && texts->CurrentLanguage() == GameLanguage::Turkish;
    return Text::Upper(keepsDots ? Text::ReplaceAll(text, "i", "İ") : std::string(text));
}

}  // namespace

std::string RaidMapLabels::LevelOf(std::string_view raidId) {
    constexpr int RaidsPerLand = 15;
    int land = 0;
    int level = 0;
    for (const std::string& part : Text::Split(raidId, "_")) {
        const std::string_view word = part;
        if (word.starts_with('b') || word.starts_with('B')) {
            land = ParseInt(word.substr(1)).value_or(land);
        } else {
            level = ParseInt(word).value_or(level);
        }
    }
    // td_b3_1 has land 3 and level 1, which gives (3 - 1) * 15 + 1 = 31. If either number wasn't
    // found, it is still 0 and the label stays empty.
    return land > 0 && level > 0 ? std::to_string((land - 1) * RaidsPerLand + level) : "";
}

std::string RaidMapLabels::CaptionOf(std::string_view raidName) {
    const size_t dash = raidName.rfind('-');
    if (dash == std::string_view::npos) return Capitals(raidName);
    const std::string name = Text::Trim(raidName.substr(0, dash));
    // The name had to be trimmed, else the space ahead of the dash would be found and the word be
    // empty. For a single word rfind gives npos, and npos + 1 is 0, so the whole name is taken.
    return Capitals(name.substr(name.rfind(' ') + 1)) + " - " + Text::Trim(raidName.substr(dash + 1));
}

}  // namespace game
