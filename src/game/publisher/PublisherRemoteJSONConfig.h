#pragma once

#include "game/publisher/PublisherAdsConfig.h"

namespace game {

/// Switches of the publisher layer itself.
struct PublisherGameInternals {
    bool offline_time_enabled = false;
    bool events_disable_all = false;
    bool events_disable_custom = false;  // those of the game, not the layer's own

    bool rewarded_enabled = true;
    bool interstitial_enabled = true;
    bool banner_enabled = true;
    bool use_banner_version_settings = false;  // the units decide instead

    // What the phone's own analytics hear as well
    bool firebase_ads_events_enabled = true;
    bool firebase_iaps_events_enabled = true;
    bool s2s_adjust_iap_events = true;  // advertisers hear of purchases from the publisher's server, not from here
    REFLECT(PublisherGameInternals, offline_time_enabled, events_disable_all, events_disable_custom, rewarded_enabled,
            interstitial_enabled, banner_enabled, use_banner_version_settings, firebase_ads_events_enabled,
            firebase_iaps_events_enabled, s2s_adjust_iap_events)
};

struct PublisherGameSettings {
    std::string facebook_id;      // starts the social SDK
    int firebase_level_end = -1;  // the level whose end is reported to the analytics, too
    std::string adjust_id;        // starts the attribution
    // What advertisers want to hear of: "7:token" for a level, "gems:token" for a product
    std::vector<std::string> adjust_level_end_tokens;
    std::vector<std::string> adjust_level_up_tokens;
    std::vector<std::string> adjust_iap_tokens;
    REFLECT(PublisherGameSettings, facebook_id, firebase_level_end, adjust_id, adjust_level_end_tokens,
            adjust_level_up_tokens, adjust_iap_tokens)
};

/// The units that give adverts, a kind each; without one there are none.
struct PublisherAdsInternals {
    std::string rewarded_id;
    std::string interstitial_id;
    std::string banner_id;
    bool banner_enabled = true;  // counts with use_banner_version_settings
    REFLECT(PublisherAdsInternals, rewarded_id, interstitial_id, banner_id, banner_enabled)
};

/// Whether there are adverts in one place of the game. Those that aren't listed have them.
struct PublisherAdsPlacements {
    std::string placement;
    std::string status;  // "on", or else off
    std::string type;
    REFLECT(PublisherAdsPlacements, placement, status, type)
};

/// A text in the languages in which it comes; the others are empty.
struct LocalizationData {
    std::string code;
    std::string ar, de, en, fr, hi, it, jp, ko, pt, ru, sp, tr, zh;
    REFLECT(LocalizationData, code, ar, de, en, fr, hi, it, jp, ko, pt, ru, sp, tr, zh)
};

/// A configuration document, but for its member "game_config", which RemoteGameConfig reads. What a document doesn't
/// have, or has as null, leaves the records in force.
struct PublisherRemoteJSONConfig {
    std::optional<PublisherGameSettings> game_settings;
    std::optional<PublisherGameInternals> internals;
    std::optional<PublisherAdsConfig> ad_config;
    std::optional<PublisherAdsInternals> ad_internals;
    std::optional<std::vector<PublisherAdsPlacements>> ads_placements;
    std::optional<std::vector<LocalizationData>> localization;
    std::string version;  // what the publisher calls the program's version
    // These two count only while no server answers.
    bool debug = false;
    bool mediation_debugger = false;
    bool HasGameConfig = false;
    REFLECT(PublisherRemoteJSONConfig, game_settings, internals, ad_config, ad_internals, ads_placements, localization,
            version, debug, mediation_debugger)
};

}  // namespace game
