/*
 * Asks the attribution service where the install came from and passes a new answer on to the
 * publisher's events, the preferences and the advert timing. Init starts the one run; Run waits
 * for the publisher's SDK, starts the service, asks for the device's id and, after a pause, for
 * the attribution. HandleAttribution goes on only when the network differs from the source known
 * so far. The shared state lies in Pellmark::info and PellmarkManager::source, which Store writes
 * together with the preferences.
 */
#include "game/publisher/PellmarkAttribution.h"

#include "engine/data/DataError.h"
#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkInfo.h"
#include "game/publisher/PellmarkManager.h"
#include "game/publisher/PellmarkRemoteConfig.h"
#include "game/publisher/PellmarkSavedSettings.h"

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

// Gives nothing for an absent or unreadable referrer; the caller then falls back on the
// attribution's own campaign and creative.
std::optional<FbInstallReferrerData> ReadReferrer(const std::string& text) {
    if (text.empty()) return std::nullopt;
    try {
        return Json::Read<FbInstallReferrerData>(text, Json::Mode::Remote);
    } catch (const DataError& error) {
        Log::Warning(std::string("[Attribution] The install referrer can't be read: ") + error.what());
        return std::nullopt;
    }
}

// The answer as it came, not the values that Store chose. A missing cost is sent as 0, and adid is
// whatever AskId has brought by then.
std::string RawData(const Attribution& attribution) {
    return JsonObject()
        .Add("adid", Pellmark::info.externalDeviceId)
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
    PellmarkInfo& info = Pellmark::info;
    PellmarkManager::source = source;
    info.campaign = campaign;
    info.creative = creative;
    info.tracker = attribution.TrackerToken;
    info.sourceAppId = attribution.AdGroup;
    Prefs::Set("pellmark_source", source);
    Prefs::Set("pellmark_campaign", info.campaign);
    Prefs::Set("pellmark_creative", info.creative);
    Prefs::Set("pellmark_tracker", info.tracker);
    Prefs::Set("pellmark_externalDeviceId", info.externalDeviceId);
    Prefs::Set("pellmark_sourceAppId", info.sourceAppId);
    PellmarkSavedSettings::Save();
}

}  // namespace

void PellmarkAttribution::Init() {
    // _hasBegun is set only after these checks, so a call that came before the account id or the
    // consent can be repeated, while a second run is ruled out.
    if (_hasBegun || PellmarkRemoteConfig::gameSettings.adjust_id.empty() || Prefs::GetInt("GDPRConsent") != 1) return;
    _hasBegun = true;
    Run().Forget();
}

Task<> PellmarkAttribution::Run() {
    if (!Pellmark::initialized) co_await Until([] { return Pellmark::initialized; });
    const std::string& account = PellmarkRemoteConfig::gameSettings.adjust_id;
    _attribution.SetParameter("app_version", Pellmark::info.gameVersion);
    Pellmark::SendOwnEvent("attribution_start", account);
    _attribution.Start(
        {.AppToken = account, .DeviceId = Pellmark::info.deviceId, .WantsCosts = true, .SendsInBackground = true});
    // An empty id leaves the one that Pellmark::info already has.
    _attribution.AskId(Bind(this, [](const std::string& id) {
        if (id.empty()) return Log::Info("[Attribution] The device has no id there");
        Pellmark::info.externalDeviceId = id;
    }));
    co_await Seconds(SecondsUntilItIsKnown, ClockKind::Unscaled);
    _attribution.AskAttribution(Bind<&PellmarkAttribution::HandleAttribution>(this));
}

void PellmarkAttribution::HandleAttribution(const std::optional<Attribution>& attribution) {
    if (!attribution) return Log::Error("[Attribution] Nobody knows where this install came from");
    Log::Info("[Attribution] " + attribution->Network);
    if (attribution->Network != PellmarkManager::source) SendAttributionToPellmark(*attribution);
}

// The social network's own referrer wins over the general answer when it can be read. Store comes
// first, so that the conversion event already goes out with the new source, and the timing is
// updated before its status is reported.
void PellmarkAttribution::SendAttributionToPellmark(const Attribution& attribution) {
    if (const auto referrer = ReadReferrer(attribution.InstallReferrer)) {
        const std::string& platform = referrer->fb_install_referrer_publisher_platform;
        // A bare "unknown" would not tell whose it is, so it becomes "fb_unknown"; other platform
        // names stay as they are.
        Store(platform == "unknown" ? "fb_unknown" : platform, referrer->fb_install_referrer_campaign_group_name,
              referrer->fb_install_referrer_adgroup_name, attribution);
    } else {
        Store(attribution.Network, attribution.Campaign, attribution.Creative, attribution);
    }
    Pellmark::SendOwnEvent("conversion_data", RawData(attribution));
    PellmarkRemoteConfig::adsConfig.UpdateCampaignTimeSettings(attribution.Campaign);
    Pellmark::SendOwnEvent("ads_timing_config", PellmarkRemoteConfig::adsConfig.Status());
}

}  // namespace game
