#pragma once

namespace game {

/// What the map's markers are called.
struct RaidMapLabels {
    /// A defense raid's number, counted over all lands: "20" for td_b2_5. Empty for raids that aren't counted.
    static std::string LevelOf(std::string_view raidId);
    /// A loot raid's name in capitals. Of one that is counted, "Old Town - 3", the last word: "TOWN - 3".
    static std::string CaptionOf(std::string_view raidName);
};

}  // namespace game
