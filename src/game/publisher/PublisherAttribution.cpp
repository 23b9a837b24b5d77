/*
 * Asks the attribution service where the install came from, keeps the answer and tells the
 * publisher. Init lets one run begin; Run waits for the SDK, starts the service and, after a
 * pause, has the answer sent to HandleAttribution. A network that isn't the known source goes on
 * to SendAttributionToPublisher, which keeps it through Store, sends it as an event and adjusts
 * the advert times to the campaign. Store writes both the static info and the preferences, so the
 * two must be changed together.
 */
#include "game/publisher/PublisherAttribution.h"

#include "engine/data/DataError.h"
#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "game/publisher/PublisherInfo.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSavedSettings.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

namespace {

constexpr double SecondsUntilItIsKnown = 5;

/// What the social network says of its own adverts.
struct FbInstallReferrerData {
    std::string fb_install_referrer_publisher_platform;
    std::string fb_install_referrer_campaign_group_name;
    std::string fb_install_referrer_adgroup_name;
    REFLECT(FbInstallReferrerData, fb_install_referrer_publisher_platform, fb_install_referrer_campaign_group_name,
            fb_install_referrer_adgroup_name)
};

// Gives nothing for an empty or unreadable text, so that the caller falls back on the
// attribution's own fields; a bad referrer is logged and doesn't end the run.
std::optional<FbInstallReferrerData> ReadReferrer(const std::string& text) {
    if (text.empty()) return std::nullopt;
    try {
        return Json::Read<FbInstallReferrerData>(text, Json::Mode::Remote);
    } catch (const DataError& error) {
        Log::Warning(std::string("[Attribution] The install referrer can't be read: ") + error.what());
        return std::nullopt;
    }
}

std::string RawData(const Attribution& attribution) {
    // A cost that isn't known is sent as 0, just like one of 0.
    return JsonObject()
        .Add("adid", PublisherSdk::info.externalDeviceId)
        .Add("network", attribution.Network)
        .Add("adgroup", attribution.AdGroup)
        .Add("campaign", attribution.Campaign)
        .Add("creative", attribution.Creative)
        .Add("clickLabel", attribution.ClickLabel)
        .Add("trackerName", attribution.TrackerName)
        .Add("trackerToken", attribution.TrackerToken)
        .Add("costType", attribution.CostType)
        .Add("costAmount", attribution.CostAmount.value_or(0))
        .Add("costCurrency", attribution.CostCurrency)
        .Add("fbInstallReferrer", attribution.InstallReferrer)
        .Add("tryCount", 0)
        .Text();
}

/// Goes along with every later event, and is known again at the next start.
void Store(const std::string& source, const std::string& campaign, const std::string& creative,
           const Attribution& attribution) {
    PublisherInfo& info = PublisherSdk::info;
    PublisherTuning::source = source;
    info.campaign = campaign;
    info.creative = creative;
    info.tracker = attribution.TrackerToken;
    info.sourceAppId = attribution.AdGroup;
    // PellmarkStartup reads this key at the next start.
    Prefs::Set("pellmark_source", source);
    Prefs::Set("pellmark_campaign", info.campaign);
    Prefs::Set("pellmark_creative", info.creative);
    Prefs::Set("pellmark_tracker", info.tracker);
    Prefs::Set("pellmark_externalDeviceId", info.externalDeviceId);
    Prefs::Set("pellmark_sourceAppId", info.sourceAppId);
    PublisherSavedSettings::Save();
}

}  // namespace

void PublisherAttribution::Init() {
    // Until the account and the consent are there _hasBegun stays false, so a later call can still
    // succeed.
    if (_hasBegun || PublisherRemoteConfig::gameSettings.adjust_id.empty() || Prefs::GetInt("GDPRConsent") != 1) return;
    _hasBegun = true;
    Run().Forget();
}

Task<> PublisherAttribution::Run() {
    if (!PublisherSdk::initialized) co_await Until([] { return PublisherSdk::initialized; });
    const std::string& account = PublisherRemoteConfig::gameSettings.adjust_id;
    _attribution.SetParameter("app_version", PublisherSdk::info.gameVersion);
    PublisherSdk::SendOwnEvent("attribution_start", account);
    _attribution.Start(
        {.AppToken = account, .DeviceId = PublisherSdk::info.deviceId, .WantsCosts = true, .SendsInBackground = true});
    // The id comes whenever the service has it; RawData sends what has arrived by then.
    _attribution.AskId(Bind(this, [](const std::string& id) {
        if (id.empty()) return Log::Info("[Attribution] The device has no id there");
        PublisherSdk::info.externalDeviceId = id;
    }));
    co_await Seconds(SecondsUntilItIsKnown, ClockKind::Unscaled);
    _attribution.AskAttribution(Bind<&PublisherAttribution::HandleAttribution>(this));
}

void PublisherAttribution::HandleAttribution(const std::optional<Attribution>& attribution) {
    if (!attribution) return Log::Error("[Attribution] Nobody knows where this install came from");
    Log::Info("[Attribution] " + attribution->Network);
    // With the stored source equal to the network nothing is saved or sent again.
    if (attribution->Network != PublisherTuning::source) SendAttributionToPublisher(*attribution);
}

void PublisherAttribution::SendAttributionToPublisher(const Attribution& attribution) {
    if (const auto referrer = ReadReferrer(attribution.InstallReferrer)) {
        const std::string& platform = referrer->fb_install_referrer_publisher_platform;
        // The platform serves as source, so "instagram" is kept as it is and "unknown" becomes
        // "fb_unknown"; campaign and creative are taken from the group names.
        Store(platform == "unknown" ? "fb_unknown" : platform, referrer->fb_install_referrer_campaign_group_name,
              referrer->fb_install_referrer_adgroup_name, attribution);
    } else {
        Store(attribution.Network, attribution.Campaign, attribution.Creative, attribution);
    }
    PublisherSdk::SendOwnEvent("conversion_data", RawData(attribution));
    // Has to come before the status is sent: if a keyword with settings fits the campaign the
    // status is that keyword, else it stays what it was.
    PublisherRemoteConfig::adsConfig.UpdateCampaignTimeSettings(attribution.Campaign);
    PublisherSdk::SendOwnEvent("ads_timing_config", PublisherRemoteConfig::adsConfig.Status());
}

}  // namespace game
