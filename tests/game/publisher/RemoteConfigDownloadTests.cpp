/*
 * Lets the game fetch its tuning from a local server and checks what it takes, what it keeps and
 * whom it tells its token. The fixture saves an earlier document with a multiplier of 0.5 and the
 * id "kept", so old values can be told from new ones. Start sets the two answers, for the address
 * and for the document, builds a new PublisherRemoteConfig and runs frames until its routine is
 * done. The results are read from static members of PublisherTuning and PublisherRemoteConfig. The
 * last test stands apart and reads the document that comes with the game.
 */
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "engine/device/ApplicationInfo.h"
#include "engine/http/HttpClient.h"
#include "engine/http/LocalServer.h"
#include "engine/tasks/Worker.h"
#include "game/publisher/PublisherConfig.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherTuning.h"
#include "support/TestGame.h"

#include <atomic>
#include <chrono>
#include <mutex>
#include <thread>

namespace game {
namespace {

// With missing above zero the header promises more bytes than follow, as when a connection breaks
// off.
std::string Page(const std::string& body, size_t missing = 0) {
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size() + missing) + "\r\n\r\n" + body;
}
// Leaves the outermost brace open, so that a test can add further sections and has to close it
// itself. Used alone it is a document cut short.
std::string Tuning(const std::string& multiplier) {
    return R"({"game_config": {"DefaultConfig": {"Config": {"TimersMultiplier": )" + multiplier + "}}}";
}

/// The second start of a game that was tuned at its first one. Each answer is told by its path.
class RemoteConfigDownload : public testing::Test {
protected:
    RemoteConfigDownload() {
        setenv("CINDERHOLD_PUBLISHER_TOKEN", "secret", 1);
        Config->GameId = "game";
        Config->ConfigServer = Server.Url("");
        // The file's name is made of the game's id and the version, here "game" and "1", and has
        // to match what the download looks for.
        Files::Write(Cache, Tuning("0.5") + R"(, "ad_internals": {"rewarded_id": "kept"}})");
    }
    ~RemoteConfigDownload() override { unsetenv("CINDERHOLD_PUBLISHER_TOKEN"); }

    std::string Answer(const std::string& request) {
        // The server may answer while the test changes the answers, so both sides take the lock.
        const std::scoped_lock lock(Mutex);
        if (request.contains("secret")) ++KnowsToken;
        return request.starts_with("GET /configs") ? First : Second;
    }
    void Start(const std::string& first, const std::string& second) {
        {
            const std::scoped_lock lock(Mutex);
            First = first;
            Second = second;
        }
        const auto http = New<HttpClient>();
        // Lets go of the former one before the next is built, so that two are not alive at once.
        Remote = nullptr;
        Remote = New<PublisherRemoteConfig>(*http, *Config, Application);
        const Task<> routine = Remote->RemoteConfigRoutine();
        // The routine moves on only with the game's frames. The limit turns one that hangs into a
        // failed check and not an endless test.
        const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(15);
        while (!routine.IsDone() && std::chrono::steady_clock::now() < limit) {
            Game.Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(routine.IsDone());
    }
    float Multiplier() { return PublisherTuning::remoteConfig.Current().TimersMultiplier; }

    const Files::Path Cache = Files::DataFolder() / "GameConfig_game_1";
    const ApplicationInfo Application{.Version = "1"};
    std::mutex Mutex;
    std::string First, Second;
    int KnowsToken = 0;
    // Comes after the lock, the answers and the counter that Answer uses, so it starts when they
    // exist and stops before they go.
    LocalServer Server{[this](const std::string& request) { return Answer(request); }};
    TestGame Game;
    Ptr<PublisherConfig> Config = New<PublisherConfig>();
    Ptr<PublisherRemoteConfig> Remote;
};

TEST_F(RemoteConfigDownload, KeepsWhatIsInForceWhateverTheServerSays) {
    const std::string good = Page(R"({"url": ")" + Server.Url("/document") + "\"}");
    // The first six fail at the address: a wrong type, a file URL, broken or empty JSON and a
    // server error. The other five get a good address, but then silence, a body ten bytes short, a
    // missing brace, a list in place of an object or a number for the tuning. In each case all of
    // the saved values have to remain.
    const struct {
        std::string First, Second;
    } cases[] = {{Page("{\"url\": 5}"), ""},
                 {Page("{\"url\": \"file:///etc/passwd\"}"), ""},
                 {Page("{\"url\""), ""},
                 {Page("null"), ""},
                 {Page(""), ""},
                 {"HTTP/1.1 500 Broken\r\nContent-Length: 0\r\n\r\n", ""},
                 {good, ""},  // and not another word
                 {good, Page(Tuning("0.1") + "}", 10)},
                 {good, Page(Tuning("0.1"))},
                 {good, Page("[1, 2]")},
                 {good, Page(R"({"game_config": 7})")}};
    for (const auto& [first, second] : cases) {
        SCOPED_TRACE(first + second);
        Start(first, second);
        EXPECT_EQ(Multiplier(), 0.5f);
        EXPECT_EQ(PublisherRemoteConfig::adsInternalSettings.rewarded_id, "kept");
    }
}

TEST_F(RemoteConfigDownload, TakesWhatFitsOutOfADocument) {
    // Each section is judged by itself. The multiplier of 0.1 is taken although ad_internals is
    // null, a flag is given as text, one localization entry is a number and game_settings is no
    // object.
    Start(Page(R"({"url": ")" + Server.Url("/document") + "\"}"),
          Page(Tuning("0.1") + R"(, "ad_internals": null, "internals": {"events_disable_all": "no"},
               "localization": [{"code": "greeting", "en": "Hi"}, 5], "game_settings": 3})"));
    EXPECT_EQ(Multiplier(), 0.1f);
    EXPECT_EQ(PublisherRemoteConfig::adsInternalSettings.rewarded_id, "kept");
    EXPECT_FALSE(PublisherRemoteConfig::gameInternalSettings.events_disable_all);
    EXPECT_EQ(PublisherRemoteConfig::localization.front().en, "Hi");
}

TEST_F(RemoteConfigDownload, KeepsTheGamesTuningWhereADocumentHasNone) {
    const std::string kept = Files::Read(Cache).value();
    Start(Page(R"({"url": ")" + Server.Url("/document") + "\"}"),
          Page(R"({"game_config": null, "ad_internals": {"rewarded_id": "new"}})"));
    EXPECT_EQ(Multiplier(), 0.5f);
    EXPECT_EQ(PublisherRemoteConfig::adsInternalSettings.rewarded_id, "new");
    // Waits for work in the background. Without it the file could look unchanged merely because a
    // write hadn't happened yet.
    Worker::Drain();
    // The advert id is taken for this run, but a document without tuning must not replace the
    // saved one, which has it.
    EXPECT_EQ(Files::Read(Cache), kept) << "for a start without a server";
}

TEST_F(RemoteConfigDownload, TimesAdvertsByWhereThePlayerIsAndCameFrom) {
    PublisherTuning::source = "Friends";
    // The country "is" matches "IS" whatever the case, and "north" is the first entry to name it,
    // so "late" with its 2 is passed over. The source is applied afterwards: its 70 replaces the
    // 80 for after_rewarded, while after_start stays at 90 because the source doesn't give it.
    Start(Page(R"({"country": "is", "url": ")" + Server.Url("/document") + "\"}"),
          Page(Tuning("0.1") + R"(, "ad_config": {"after_start": 20, "additional_time_settings": {
               "countries": [{"id": "south", "countries": ["PT"], "after_start": 1},
                             {"id": "north", "countries": ["NO", "IS"], "after_start": 90, "after_rewarded": 80},
                             {"id": "late", "countries": ["IS"], "after_start": 2}],
               "sources": [{"id": "known", "sources": ["friends"], "after_rewarded": 70}],
               "campaigns": [{}, {"spring": [{"after_start": 50}, {"disabel_banner": true}], "other": [{}]}]}}})"));
    PublisherAdsConfig& timing = PublisherRemoteConfig::adsConfig;
    EXPECT_EQ(timing.after_start, 90);
    EXPECT_EQ(timing.after_rewarded, 70);
    // The document doesn't give this value, so it is the built-in one.
    EXPECT_EQ(timing.between_interstitial, 35);
    EXPECT_EQ(timing.Status(), "known");
    // The campaign's name only has to contain "spring" in any case. Both of its entries are
    // applied, one for the time and one for the banner.
    timing.UpdateCampaignTimeSettings("2026_SPRING_sale");
    EXPECT_EQ(timing.after_start, 50);
    EXPECT_TRUE(timing.disabel_banner);
    EXPECT_EQ(timing.Status(), "spring");
    // The source is static and would otherwise reach the tests that follow.
    PublisherTuning::source.clear();
}

TEST_F(RemoteConfigDownload, TellsTheTokenToTheConfiguredServerAlone) {
    std::atomic<bool> isAsked = false;
    std::atomic<bool> isTold = false;
    LocalServer other([&](const std::string& request) {
        isAsked = true;
        if (request.contains("secret")) isTold = true;
        return Page("{}");
    });
    std::string address = other.Url("/elsewhere");
    // The same machine under another name, so the redirect leads to a different host as well as a
    // different port.
    address.replace(address.find("127.0.0.1"), 9, "localhost");
    Start("HTTP/1.1 302 Found\r\nLocation: " + address + "\r\nContent-Length: 0\r\n\r\n", "");
    EXPECT_EQ(KnowsToken, 1);
    // Makes sure the redirect was followed, since a server that nobody asked could not have been
    // told the token either.
    EXPECT_TRUE(isAsked);
    EXPECT_FALSE(isTold);
}

// The strict reading below throws for unknown names, so a new section in the built-in document
// needs a member here too.
struct BuiltIn {
    RemoteGameConfig game_config;
    PublisherAdsInternals ad_internals;
    std::vector<LocalizationData> localization;
    REFLECT(BuiltIn, game_config, ad_internals, localization)
};

TEST(BuiltInConfiguration, IsThereForThisVersion) {
    const std::string settings = Files::Read("content/project/Settings.json").value();
    const std::string config = Files::Read("content/Configs/PublisherConfig.json").value();
    const std::string version(JsonDocument(settings).Root().Find("Version")->ToText());
    const std::string game(JsonDocument(config).Root().Find("GameId")->ToText());
    // The name carries the game's id and version, so raising Version in the settings without
    // renaming the document fails here.
    const auto document = Files::Read("content/project/GameConfig_" + game + "_" + version);
    ASSERT_TRUE(document) << "Rename the last version's";
    const auto read = Json::Read<BuiltIn>(*document, Json::Mode::Content);  // throws for a mistyped name
    EXPECT_TRUE(read.game_config.Current().IsLocalizationEnabled);
    EXPECT_FALSE(read.ad_internals.rewarded_id.empty());
}

}  // namespace
}  // namespace game
