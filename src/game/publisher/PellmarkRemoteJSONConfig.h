#pragma once

#include "game/publisher/PellmarkAdsConfig.h"

namespace game {

/// Switches of the publisher layer itself.
struct PellmarkGameInternals {
    bool offline_time_enabled = false;
    bool events_disable_all = false;
    bool events_disable_custom = false;  // those of the game, not the layer's own
    REFLECT(PellmarkGameInternals, offline_time_enabled, events_disable_all, events_disable_custom)
};

struct PellmarkGameSettings {
    std::string facebook_id;      // starts the social SDK
    int firebase_level_end = -1;  // the level whose end is reported to the analytics, too
    // Levels that advertisers want to hear of: "7:token"
    std::vector<std::string> adjust_level_end_tokens;
    std::vector<std::string> adjust_level_up_tokens;
    REFLECT(PellmarkGameSettings, facebook_id, firebase_level_end, adjust_level_end_tokens, adjust_level_up_tokens)
};

/// The units that give adverts, a kind each; without one there are none.
struct PellmarkAdsInternals {
    std::string rewarded_id;
    std::string interstitial_id;
    std::string banner_id;
    REFLECT(PellmarkAdsInternals, rewarded_id, interstitial_id, banner_id)
};

/// A text in the languages in which it comes; the others are empty.
struct LocalizationData {
    std::string code;
    std::string ar, de, en, fr, hi, it, jp, ko, pt, ru, sp, tr, zh;
    REFLECT(LocalizationData, code, ar, de, en, fr, hi, it, jp, ko, pt, ru, sp, tr, zh)
};

/// A configuration document, but for its member "game_config", which RemoteGameConfig reads. What a document doesn't
/// have, or has as null, leaves the records in force.
struct PellmarkRemoteJSONConfig {
    std::optional<PellmarkGameSettings> game_settings;
    std::optional<PellmarkGameInternals> internals;
    std::optional<PellmarkAdsConfig> ad_config;
    std::optional<PellmarkAdsInternals> ad_internals;
    std::optional<std::vector<LocalizationData>> localization;
    std::string version;  // what the publisher calls the program's version
    bool debug = false;   // counts only while no server answers
    bool HasGameConfig = false;
    REFLECT(PellmarkRemoteJSONConfig, game_settings, internals, ad_config, ad_internals, localization, version, debug)
};

}  // namespace game
