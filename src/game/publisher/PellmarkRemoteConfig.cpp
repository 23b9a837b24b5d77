/*
 * Puts the publisher's configuration in force from up to three documents, each over the one
 * before: the built-in file, the one saved by an earlier start and the server's. The constructor
 * loads the first two, so there are settings before the server answers; RemoteConfigRoutine then
 * asks the server where the document lies and fetches it. PutInForce spreads a document over the
 * static records that other publisher code reads. A document that can't be fetched or read is
 * logged and leaves the records as they were.
 */
#include "game/publisher/PellmarkRemoteConfig.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/device/ApplicationInfo.h"
#include "engine/http/HttpClient.h"
#include "engine/http/Url.h"
#include "engine/tasks/Worker.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkConfig.h"
#include "game/publisher/PellmarkInfo.h"
#include "game/publisher/PellmarkManager.h"

namespace game {

// The records in force. They are replaced while the game runs, so a reference into them can show
// other values after a wait.
PellmarkGameSettings PellmarkRemoteConfig::gameSettings;
PellmarkGameInternals PellmarkRemoteConfig::gameInternalSettings;
PellmarkAdsConfig PellmarkRemoteConfig::adsConfig;
PellmarkAdsInternals PellmarkRemoteConfig::adsInternalSettings;
std::vector<PellmarkAdsPlacments> PellmarkRemoteConfig::adsPlacmentSettings;
std::vector<LocalizationData> PellmarkRemoteConfig::localization;
bool PellmarkRemoteConfig::mediation_debugger = false;

namespace {

// Holds for each of the two requests, so both together can take about 10 seconds.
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

// The order matters: Reset clears what an earlier instance left, and _builtIn is copied before the
// saved file can change the tuning. The name holds the version, as in "GameConfig_g1_1.2", so
// another version doesn't pick up this one's saved file.
PellmarkRemoteConfig::PellmarkRemoteConfig(HttpClient& http, const PellmarkConfig& config,
                                           const ApplicationInfo& application)
    : _http(http),
      _config(config),
      _application(application),
      _name("GameConfig_" + config.GameId + "_" + application.Version) {
    Reset();
    LoadLocalGameConfig(AssetStore::Current().FindFile("project/" + _name));
    _builtIn = PellmarkManager::remoteConfig;
    LoadLocalGameConfig(Files::DataFolder() / _name);
}
// The records are static and would otherwise outlive this object.
PellmarkRemoteConfig::~PellmarkRemoteConfig() { Reset(); }

void PellmarkRemoteConfig::Reset() {
    PellmarkManager::remoteConfig = {};
    gameSettings = {};
    gameInternalSettings = {};
    adsConfig = {};
    adsInternalSettings = {};
    adsPlacmentSettings.clear();
    localization.clear();
    Pellmark::debug = mediation_debugger = false;
}

void PellmarkRemoteConfig::LoadLocalGameConfig(const Files::Path& file) {
    try {
        const std::string document = file.empty() ? "" : Files::Read(file).value_or("");
        if (document.empty()) return;
        const PellmarkRemoteJSONConfig used = PutInForce(document);
        Pellmark::debug = used.debug;
        mediation_debugger = used.mediation_debugger;
    } catch (const std::runtime_error& error) {
        Log::Warning("LoadLocalGameConfig exception: " + file.string() + ": " + error.what());
    }
}

// Both reads come before the first assignment, so a document that throws changes nothing. The
// tuning is read against _builtIn, not against the one in force, so that values of an earlier
// document don't linger in it. A record that the document has replaces the old one whole.
PellmarkRemoteJSONConfig PellmarkRemoteConfig::PutInForce(std::string_view document) const {
    auto read = Json::Read<PellmarkRemoteJSONConfig>(document, Json::Mode::Remote);
    if (std::optional<RemoteGameConfig> tuning = RemoteGameConfig::Read(document, _builtIn)) {
        PellmarkManager::remoteConfig = std::move(*tuning);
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

Task<> PellmarkRemoteConfig::RemoteConfigRoutine() {
    if (_config.ConfigServer.empty()) co_return;
    const std::string answer = co_await GetRemoteConfig(BuildRemoteConfigUrl(), true);
    if (answer.empty()) co_return Log::Error("Problem with getting 1st remote config.");
    try {
        const auto response = Json::Read<RemoteConfigResponse>(answer, Json::Mode::Remote);
        const std::string document = co_await GetRemoteConfig(response.url, false);
        if (document.empty()) {
            co_return Log::Error("Problem with getting 2nd remote config from URL: " + response.url);
        }
        const PellmarkRemoteJSONConfig used = PutInForce(document);
        // The first answer's flags win over those in the document.
        Pellmark::debug = response.debug;
        mediation_debugger = response.mediation_debugger;
        Pellmark::info.country = response.country;
        Pellmark::info.countryCode = response.country_code;
        // The new document may have replaced adsConfig, so the timing for country and source is
        // applied only after it.
        adsConfig.UpdateCountryTimeSettings(response.country);
        adsConfig.UpdateSourceTimeSettings(PellmarkManager::source);
        if (!used.version.empty()) Pellmark::info.gameVersion = used.version;
        // One that doesn't tune the game must not take the place of one that did.
        if (used.HasGameConfig) EmbedConfig((Files::DataFolder() / _name).string(), document).Forget();
    } catch (const DataError& error) {
        Log::Error(std::string("[REMOTECONFIG] An answer can't be read: ") + error.what());
    }
}

std::string PellmarkRemoteConfig::BuildRemoteConfigUrl() const {
    const PellmarkInfo& info = Pellmark::info;
    const std::pair<std::string_view, std::string> query[] = {
        {"request_id", std::to_string(Random::Shared().Range(100'000'000, 900'000'000))},
        {"device_idfa", info.deviceIDFA},
        {"device_id", info.deviceId},
        {"bundle_id", info.bundleId},
        {"init_app_ver", info.firstGameInstallAppVersion},
        {"init_ts", std::to_string(info.firstGameInstallTime)},
        {"install_store", info.installStore}};
    // Only the values below are encoded. The first pair gets "?" and the later ones "&", as in
    // "?request_id=123456789&device_idfa=...".
    std::string url = _config.ConfigServer + "/configs/version/" + _config.GameId + "/" + _application.Version;
    char separator = '?';
    for (const auto& [name, value] : query) {
        url += std::exchange(separator, '&') + std::string(name) + "=" + Url::Encode(value);
    }
    return url;
}

// Returns an empty text on failure, which the callers test for. The token goes along only to the
// configured server, not to the address that its answer names.
Task<std::string> PellmarkRemoteConfig::GetRemoteConfig(std::string url, bool useAuth) {
    HttpRequest request{.Url = url, .TimeoutSeconds = RequestSeconds};
    if (useAuth) request.Headers.push_back({"Authorization", "Bearer " + PellmarkConfig::AppToken()});
    const HttpResponse response = co_await _http.Send(std::move(request));
    if (response.Result == HttpResult::Success) co_return response.Text();
    Log::Warning("Error while fetching remote config from " + url + ": " + response.Error);
    co_return std::string();
}

// Nobody awaits it, so it catches its own failures, and it takes copies because it can outlive the
// caller's variables. Writing on a worker keeps the game from waiting for the disk.
Task<> PellmarkRemoteConfig::EmbedConfig(std::string file, std::string document) {
    try {
        co_await Worker::Run([file, document] { Files::Write(file, document); });
    } catch (const std::exception& error) {
        Log::Error(std::string("Save exception: ") + error.what());
    }
}

}  // namespace game
