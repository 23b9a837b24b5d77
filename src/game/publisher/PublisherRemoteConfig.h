#pragma once

#include "game/config/RemoteGameConfig.h"
#include "game/publisher/PublisherRemoteJSONConfig.h"

namespace game {

class PublisherConfig;

/// How the publisher tunes the game from afar. There is always a document in force: the one that is built in, over it
/// the one that came last or, once the server has answered, its new one. PublisherTuning::remoteConfig holds what
/// concerns the game, the rest stands here.
class PublisherRemoteConfig final : public Object {
public:
    static PublisherGameSettings gameSettings;
    static PublisherGameInternals gameInternalSettings;
    static PublisherAdsConfig adsConfig;
    static PublisherAdsInternals adsInternalSettings;
    static std::vector<PublisherAdsPlacements> adsPlacmentSettings;
    static std::vector<LocalizationData> localization;
    static bool mediation_debugger;  // shows the advert networks' own tool at the start

    PublisherRemoteConfig(HttpClient& http, const PublisherConfig& config, const ApplicationInfo& application);
    ~PublisherRemoteConfig() override;

    /// Never throws: what can't be had leaves in force what is there. Each of the two requests takes at most 5 s.
    Task<> RemoteConfigRoutine();

private:
    void LoadLocalGameConfig(const std::filesystem::path& file);
    /// Throws DataError on a broken document, and then changes nothing.
    PublisherRemoteJSONConfig PutInForce(std::string_view document) const;
    static void Reset();

    std::string BuildRemoteConfigUrl() const;
    /// Empty, with a line in the log, without an answer.
    Task<std::string> GetRemoteConfig(std::string url, bool useAuth);
    static Task<> EmbedConfig(std::string file, std::string document);

    HttpClient& _http;
    const PublisherConfig& _config;
    const ApplicationInfo& _application;
    const std::string _name;  // of the built-in document and of the cached one
    RemoteGameConfig _builtIn;
};

}  // namespace game
