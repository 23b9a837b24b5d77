/*
 * Fills the static settings from up to three documents, each laid over the one before: the
 * built-in file and the cached one in the constructor, the server's in RemoteConfigRoutine. All
 * three go through PutInForce, which reads a document completely before it changes anything. A
 * server document that tunes the game is written to the cache for the next start. As the settings
 * are static, the whole program shares them, and the destructor clears them.
 */
#include "game/publisher/PublisherRemoteConfig.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/device/ApplicationInfo.h"
#include "engine/http/HttpClient.h"
#include "engine/http/Url.h"
#include "engine/tasks/Worker.h"
#include "game/publisher/PublisherConfig.h"
#include "game/publisher/PublisherInfo.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

PublisherGameSettings PublisherRemoteConfig::gameSettings;
PublisherGameInternals PublisherRemoteConfig::gameInternalSettings;
PublisherAdsConfig PublisherRemoteConfig::adsConfig;
PublisherAdsInternals PublisherRemoteConfig::adsInternalSettings;
std::vector<PublisherAdsPlacements> PublisherRemoteConfig::adsPlacmentSettings;
std::vector<LocalizationData> PublisherRemoteConfig::localization;
bool PublisherRemoteConfig::mediation_debugger = false;

namespace {

constexpr int RequestSeconds = 5;

/// The server's first answer: what it knows of the player, and where the document lies.
struct RemoteConfigResponse {
    bool debug = false;
    bool mediation_debugger = false;
    std::string country;
    std::string country_code;
    std::string url;
    REFLECT(RemoteConfigResponse, debug, mediation_debugger, country, country_code, url)
};

}  // namespace

PublisherRemoteConfig::PublisherRemoteConfig(HttpClient& http, const PublisherConfig& config,
                                             const ApplicationInfo& application)
    : _http(http),
      _config(config),
      _application(application),
      _name("GameConfig_" + config.GameId + "_" + application.Version) {
    // Clears what an earlier object may have left in the statics.
    Reset();
    LoadLocalGameConfig(AssetStore::Current().FindFile("project/" + _name));
    // Must be taken between the two loads: PutInForce hands it to RemoteGameConfig::Read with each
    // later document, so the cached and the server's are both read against the built-in values and
    // not against each other.
    _builtIn = PublisherTuning::remoteConfig;
    LoadLocalGameConfig(Files::DataFolder() / _name);
}
PublisherRemoteConfig::~PublisherRemoteConfig() { Reset(); }

void PublisherRemoteConfig::Reset() {
    PublisherTuning::remoteConfig = {};
    gameSettings = {};
    gameInternalSettings = {};
    adsConfig = {};
    adsInternalSettings = {};
    adsPlacmentSettings.clear();
    localization.clear();
    PublisherSdk::debug = mediation_debugger = false;
}

// A missing or empty file is no error and leaves everything as it is. A document that can't be
// read only costs a warning, so the constructor goes on.
void PublisherRemoteConfig::LoadLocalGameConfig(const Files::Path& file) {
    try {
        const std::string document = file.empty() ? "" : Files::Read(file).value_or("");
        if (document.empty()) return;
        const PublisherRemoteJSONConfig used = PutInForce(document);
        // Plain bools, unlike the optional records: a cached document that doesn't name them turns
        // off what the built-in one turned on.
        PublisherSdk::debug = used.debug;
        mediation_debugger = used.mediation_debugger;
    } catch (const std::runtime_error& error) {
        Log::Warning("LoadLocalGameConfig exception: " + file.string() + ": " + error.what());
    }
}

// Both readings come before the first assignment, so one that throws leaves the settings
// untouched. A record is replaced as a whole: if a document has "internals" with only
// events_disable_all, the other switches go back to their defaults, not to the built-in document's
// values.
PublisherRemoteJSONConfig PublisherRemoteConfig::PutInForce(std::string_view document) const {
    auto read = Json::Read<PublisherRemoteJSONConfig>(document, Json::Mode::Remote);
    if (std::optional<RemoteGameConfig> tuning = RemoteGameConfig::Read(document, _builtIn)) {
        PublisherTuning::remoteConfig = std::move(*tuning);
        read.HasGameConfig = true;
    }
    if (read.game_settings) gameSettings = *read.game_settings;
    if (read.internals) gameInternalSettings = *read.internals;
    if (read.ad_config) adsConfig = *read.ad_config;
    if (read.ad_internals) adsInternalSettings = *read.ad_internals;
    if (read.ads_placements) adsPlacmentSettings = *read.ads_placements;
    if (read.localization) localization = *read.localization;
    return read;
}

Task<> PublisherRemoteConfig::RemoteConfigRoutine() {
    if (_config.ConfigServer.empty()) co_return;
    // The token goes along with this request only; the second address comes from the answer and is
    // asked without it.
    const std::string answer = co_await GetRemoteConfig(BuildRemoteConfigUrl(), true);
    if (answer.empty()) co_return Log::Error("Problem with getting 1st remote config.");
    try {
        const auto response = Json::Read<RemoteConfigResponse>(answer, Json::Mode::Remote);
        const std::string document = co_await GetRemoteConfig(response.url, false);
        if (document.empty()) {
            co_return Log::Error("Problem with getting 2nd remote config from URL: " + response.url);
        }
        const PublisherRemoteJSONConfig used = PutInForce(document);
        // For both flags the server's answer outranks the document. It is applied only now, so a
        // broken document leaves debug, country and version as they were.
        PublisherSdk::debug = response.debug;
        mediation_debugger = response.mediation_debugger;
        PublisherSdk::info.country = response.country;
        PublisherSdk::info.countryCode = response.country_code;
        // These must follow PutInForce, which may just have replaced adsConfig.
        adsConfig.UpdateCountryTimeSettings(response.country);
        adsConfig.UpdateSourceTimeSettings(PublisherTuning::source);
        // From here on events carry this version as app_ver; the cache's name keeps to
        // _application.Version.
        if (!used.version.empty()) PublisherSdk::info.gameVersion = used.version;
        // One that doesn't tune the game must not take the place of one that did.
        if (used.HasGameConfig) EmbedConfig((Files::DataFolder() / _name).string(), document).Forget();
    } catch (const DataError& error) {
        Log::Error(std::string("[REMOTECONFIG] An answer can't be read: ") + error.what());
    }
}

std::string PublisherRemoteConfig::BuildRemoteConfigUrl() const {
    const PublisherInfo& info = PublisherSdk::info;
    const std::pair<std::string_view, std::string> query[] = {
        {"request_id", std::to_string(Random::Shared().Range(100'000'000, 900'000'000))},
        {"device_idfa", info.deviceIDFA},
        {"device_id", info.deviceId},
        {"bundle_id", info.bundleId},
        {"init_app_ver", info.firstGameInstallAppVersion},
        {"init_ts", std::to_string(info.firstGameInstallTime)},
        {"install_store", info.installStore}};
    std::string url = _config.ConfigServer + "/configs/version/" + _config.GameId + "/" + _application.Version;
    char separator = '?';
    // The exchange gives '?' before the first pair and '&' before each later one.
    for (const auto& [name, value] : query) {
        url += std::exchange(separator, '&') + std::string(name) + "=" + Url::Encode(value);
    }
    return url;
}

Task<std::string> PublisherRemoteConfig::GetRemoteConfig(std::string url, bool useAuth) {
    HttpRequest request{.Url = url, .TimeoutSeconds = RequestSeconds};
    if (useAuth) request.Headers.push_back({"Authorization", "Bearer " + PublisherConfig::AppToken()});
    const HttpResponse response = co_await _http.Send(std::move(request));
    if (response.Result == HttpResult::Success) co_return response.Text();
    Log::Warning("Error while fetching remote config from " + url + ": " + response.Error);
    co_return std::string();
}

// Its caller doesn't wait for it, so it takes its own copies of both texts and logs what the
// writing throws.
Task<> PublisherRemoteConfig::EmbedConfig(std::string file, std::string document) {
    try {
        co_await Worker::Run([file, document] { Files::Write(file, document); });
    } catch (const std::exception& error) {
        Log::Error(std::string("Save exception: ") + error.what());
    }
}

}  // namespace game
