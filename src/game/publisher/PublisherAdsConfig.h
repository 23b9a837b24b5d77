#pragma once

#include "engine/data/OrderedMap.h"

namespace game {

/// What a group of players has of its own; the rest stays as it is for everybody.
struct AdsTimeSettings {
    std::optional<int> after_first_start;
    std::optional<int> after_start;
    std::optional<int> after_rewarded;
    std::optional<int> between_interstitial;
    REFLECT(AdsTimeSettings, after_first_start, after_start, after_rewarded, between_interstitial)
};

struct AdsTimeTier : AdsTimeSettings {
    std::string id;
    std::vector<std::string> countries;
    std::vector<std::string> sources;
    REFLECT_DERIVED(AdsTimeTier, AdsTimeSettings, id, countries, sources)
};
struct AdsCampaignSettings : AdsTimeSettings {
    std::optional<bool> disabel_interstitial;
    std::optional<bool> disabel_banner;
    REFLECT_DERIVED(AdsCampaignSettings, AdsTimeSettings, disabel_interstitial, disabel_banner)
};

struct AdsAdditionalSettings {
    std::vector<AdsTimeTier> countries;
    std::vector<AdsTimeTier> sources;
    std::vector<OrderedMap<std::string, std::vector<AdsCampaignSettings>>> campaigns;  // by a part of their names
    REFLECT(AdsAdditionalSettings, countries, sources, campaigns)
};

/// How often adverts may interrupt the player, in seconds.
class PublisherAdsConfig {
public:
    int after_first_start = 0;  // until the first one of an install; 0: as after every start
    int after_start = 30;
    int after_rewarded = 45;
    int between_interstitial = 35;
    std::vector<int> between_interstitial_array;  // after the first one, the second ...; then as above
    int banner_init_after_level = 0;              // no banner before it; 0: from the start
    bool disabel_interstitial = false;
    bool disabel_banner = false;
    AdsAdditionalSettings additional_time_settings;

    /// The first tier that lists the player's country replaces what it has of its own. Letter case doesn't count.
    void UpdateCountryTimeSettings(std::string_view country);
    void UpdateSourceTimeSettings(std::string_view source);
    /// Here all that fit count, the last one most.
    void UpdateCampaignTimeSettings(std::string_view campaignName);
    /// The tier that was applied last.
    const std::string& Status() const { return _status; }

private:
    void ApplyTier(const std::vector<AdsTimeTier>& tiers, std::vector<std::string> AdsTimeTier::* members,
                   std::string_view player);
    void Apply(const AdsTimeSettings& settings, const std::string& name);

    std::string _status = "default";

public:
    REFLECT(PublisherAdsConfig, after_first_start, after_start, after_rewarded, between_interstitial,
            between_interstitial_array, banner_init_after_level, disabel_interstitial, disabel_banner,
            additional_time_settings)
};

}  // namespace game
