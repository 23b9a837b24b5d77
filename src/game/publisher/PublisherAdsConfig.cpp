/*
 * Lays the settings of a player's group over those for everybody. Country and source go through
 * ApplyTier, where the first match ends the search; campaigns are gone through to the end. Apply
 * copies only the fields that are given and keeps the group's name as status, so a later call
 * overrides an earlier one field by field.
 */
#include "game/publisher/PublisherAdsConfig.h"

#include "engine/math/Text.h"

namespace game {

namespace {

template <class T>
void Replace(T& value, const std::optional<T>& given) {
    if (given) value = *given;
}

}  // namespace

void PublisherAdsConfig::UpdateCountryTimeSettings(std::string_view country) {
    ApplyTier(additional_time_settings.countries, &AdsTimeTier::countries, country);
}
void PublisherAdsConfig::UpdateSourceTimeSettings(std::string_view source) {
    ApplyTier(additional_time_settings.sources, &AdsTimeTier::sources, source);
}

void PublisherAdsConfig::UpdateCampaignTimeSettings(std::string_view campaignName) {
    if (campaignName.empty()) return;
    for (const auto& campaign : additional_time_settings.campaigns) {
        for (const auto& [keyword, entries] : campaign) {
            // The keyword may stand anywhere in the name: "summer" fits "US_Summer_02".
            if (!Text::ContainsIgnoreCase(campaignName, keyword)) continue;
            for (const AdsCampaignSettings& settings : entries) {
                Apply(settings, keyword);
                Replace(disabel_interstitial, settings.disabel_interstitial);
                Replace(disabel_banner, settings.disabel_banner);
            }
        }
    }
}

void PublisherAdsConfig::ApplyTier(const std::vector<AdsTimeTier>& tiers,
                                   std::vector<std::string> AdsTimeTier::* members, std::string_view player) {
    if (player.empty()) return;
    const auto tier = std::ranges::find_if(tiers, [&](const AdsTimeTier& candidate) {
        return std::ranges::find(candidate.*members, Text::Lower(player), &Text::Lower) != (candidate.*members).end();
    });
    // Fields that this tier leaves out keep their old values; a later tier with the same country
    // isn't asked for them.
    if (tier != tiers.end()) Apply(*tier, tier->id);
}

void PublisherAdsConfig::Apply(const AdsTimeSettings& settings, const std::string& name) {
    Replace(after_first_start, settings.after_first_start);
    Replace(after_start, settings.after_start);
    Replace(after_rewarded, settings.after_rewarded);
    Replace(between_interstitial, settings.between_interstitial);
    _status = name;
}

}  // namespace game
