/*
 * Starts whole games against a small local web server and checks what they take from it: timer
 * lengths, the weapon factor, the quality level, the publisher's flags and the time. A start asks
 * /configs where the document lies, then fetches that document, and /info tells the time.
 * Publisher writes the server's address into the content folder, so it has to be built before the
 * Visit that reads it, and being declared first it also outlives that Visit. ComeBack starts the
 * same player's game again, so the tests change the server, the files or the prefs in between and
 * look at what has lasted.
 */
#include "engine/data/Files.h"
#include "engine/data/Prefs.h"
#include "engine/http/LocalServer.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/publisher/PublisherInfo.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherSdk.h"
#include "game/ui/settings/ISettingsRemoteProvider.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

#include <mutex>

namespace game {
namespace {

std::string Page(const std::string& body) {
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

/// The publisher's servers, and the game's content with their address.
class Publisher {
public:
    Publisher() {
        // The game finds the token in the environment and AnswerTo looks for the same word in the
        // header, so the two have to change together.
        setenv("CINDERHOLD_PUBLISHER_TOKEN", "secret", 1);
        Files::Write(Content / "Configs/PublisherConfig.json",
                     R"({"type": "PublisherConfig", "GameId": "game", "ConfigServer": ")" + Server->Url("") +
                         R"(", "Server": ")" + Server->Url("") + "\"}");
    }
    ~Publisher() {
        unsetenv("CINDERHOLD_PUBLISHER_TOKEN");
        Files::Delete(Content);
    }
    void Close() { Server.reset(); }
    /// From now on it still says where the document lies, and then gives one of these for each request, in the end
    /// nothing but silence.
    void GoMad(std::vector<std::string> answers) {
        const std::scoped_lock lock(_mutex);
        _isMad = true;
        _answers = {answers.begin(), answers.end()};
    }

    // Lies beside the data folder and not in it, which is why the destructor has to delete it
    // separately.
    const Files::Path Content = Files::DataFolder().string() + "-content";
    const Files::Path Cache = Files::DataFolder() / "GameConfig_game_1.0.0";

private:
    std::string AnswerTo(const std::string& request) {
        const std::scoped_lock lock(_mutex);
        // Requests to /configs still get their normal answer here, so the odd ones fall to
        // whatever is asked after them, in order of arrival and regardless of path.
        if (_isMad && !request.starts_with("GET /configs")) {
            if (_answers.empty()) return "";
            const std::string answer = _answers.front();
            _answers.pop_front();
            return answer;
        }
        const bool isKnown = request.contains("Authorization: Bearer secret\r\n");
        // A request for the document that carries the token is met with silence, so tuning arrives
        // only if the game leaves the token out here. For that reason this check stands before the
        // 401 for requests without a token.
        if (request.starts_with("GET /document ")) {
            return isKnown ? "" : Page(R"({"version": "spring", "game_config": {"DefaultConfig": {"Config": {
                "TimersMultiplier": 0.1, "WeaponMultiplyValue": 5,
                "GraphicsQuality": {"QualityThresholds": [101, 102, 103]}}}}})");
        }
        if (!isKnown) return "HTTP/1.1 401 Unauthorized\r\nContent-Length: 0\r\n\r\n";
        if (request.starts_with("GET /info ")) return Page(R"({"ts_int": 4102444800, "other": 1})");
        if (!request.starts_with("GET /configs/version/game/1.0.0?request_id=")) return "";
        return Page(R"({"debug": true, "country": "Iceland", "url": ")" + Server->Url("/document") + "\"}");
    }

    std::mutex _mutex;
    bool _isMad = false;
    std::deque<std::string> _answers;
    // Declared last, so that the lock and the answers exist before the first request comes and are
    // destroyed only after the server.
    std::unique_ptr<LocalServer> Server =
        std::make_unique<LocalServer>([this](const std::string& request) { return AnswerTo(request); });
};

// Ten minutes are 600 seconds, so the result shows the multiplier in force: 60 for 0.1, 300 for
// 0.5 and 600 for no tuning.
double SecondsOfATenMinuteTimer(Visit& visit) {
    return visit.Get<ITimerService>().StartTimer("any", TimeSpan::FromMinutes(10), true)->Time().TotalSeconds();
}

TEST(PublisherStart, TunesTheGameFromAfarAndRemembersItWithoutAServer) {
    Publisher publisher;
    Visit visit({.Content = publisher.Content});
    EXPECT_NEAR(SecondsOfATenMinuteTimer(visit), 60, 1);
    EXPECT_TRUE(PublisherSdk::debug);
    EXPECT_EQ(PublisherSdk::info.country, "Iceland");
    EXPECT_EQ(visit.Get<ISettingsRemoteProvider>().AppVersion(), "spring");
    EXPECT_EQ(visit.Get<AdaptivePerformanceController>().CurrentQualityLevel(), 0) << "no machine has 101 points";
    const PublisherInfo first = PublisherSdk::info;
    PublisherLink::NoAds();

    // The timers stay at a tenth because the document was saved, while debug came with the answer
    // from /configs and falls back to false without it.
    publisher.Close();
    visit.ExpectError("Problem with getting 1st remote config.");
    visit.ComeBack();
    EXPECT_NEAR(SecondsOfATenMinuteTimer(visit), 60, 1);
    EXPECT_FALSE(PublisherSdk::debug);

    // With half a document the timers return to 600 seconds. The prefs go as well, so the device
    // id and the purchase have to come from yet another place.
    Files::Write(publisher.Cache, R"({"game_config": {"DefaultCon)");
    Prefs::DeleteAll();
    visit.ComeBack();
    EXPECT_NEAR(SecondsOfATenMinuteTimer(visit), 600, 1);
    EXPECT_EQ(PublisherSdk::info.deviceId, first.deviceId);
    EXPECT_TRUE(PublisherSdk::IsNoAds()) << "the second file remembers what she paid for";
}

TEST(PublisherStart, BoostsByTheFactorOfTheDay) {
    Publisher publisher;
    Visit visit({.Content = publisher.Content});
    visit.Get<IWeaponX2BoostService>().PurchasePermanent();
    // With the saved document gone, the factor has to come from the server again: 10 flat damage
    // times 5 is 50.
    Files::Delete(publisher.Cache);
    visit.ComeBack();
    const Ref<Stat> damage = visit.Get<ICharacterStatsProvider>().GetStat(StatID::AttackDamage);
    const std::array ten{StatModifierData{StatID::AttackDamage, StatModifierType::FlatBonus, 10}};
    EXPECT_EQ(damage->PreviewFloatValue(ten, StatID::AttackDamage), 50);
}

TEST(PublisherStart, LetsTimersRunOnTheServersTime) {
    Publisher publisher;
    Visit visit({.Content = publisher.Content});
    // Without the third argument the timer isn't shortened, since a tenth of ten hours could not
    // pass the check for more than nine. The server names the same second at both starts, so the
    // eleven hours on the device don't count.
    visit.Get<ITimerService>().StartTimer("craft", TimeSpan::FromHours(10));
    visit.ComeBack(TimeSpan::FromHours(11));  // by the device's clock alone
    EXPECT_GT(visit.Get<ITimerService>().TryGetTimer("craft")->Time().TotalHours(), 9);
}

TEST(PublisherStart, BringsHerHomeWhateverTheServerDoes) {
    Publisher publisher;
    Visit visit({.Content = publisher.Content});
    // Each request uses up one answer, so a redirect that is followed to /info takes the next in
    // line. The 60 seconds expected below come from the document saved during the first visit.
    publisher.GoMad({Page("[null"), "HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\n{\"game_config\": ",
                     "no web server at all", "HTTP/1.1 302 Found\r\nLocation: /info\r\nContent-Length: 0\r\n\r\n",
                     Page("[null"), "HTTP/1.1 503 Busy\r\nContent-Length: 0\r\n\r\n", Page(R"({"ts_int": "soon"})")});
    visit.ExpectError("remote config");
    visit.ComeBack();
    EXPECT_NEAR(SecondsOfATenMinuteTimer(visit), 60, 1);
}  // she leaves in the middle of a request

TEST(PublisherStart, AsksNobodyWithoutAnAddress) {
    Visit visit;
    EXPECT_TRUE(PublisherSdk::initialized);
    EXPECT_EQ(PublisherSdk::info.gameStartCount, 1);

    Prefs::Set("pellmark_source", "friends");
    // The source in the prefs selects this bundle, and 600 seconds times 0.5 are 300. The document
    // says nothing of DefaultConfig, which therefore has to keep its built-in values.
    BeginWithConfiguration(R"({"game_config": {"ConfigBundles": [
        {"Sources": ["friends"], "Config": {"TimersMultiplier": 0.5}}]}})");
    visit.ComeBack();
    EXPECT_EQ(PublisherSdk::info.gameStartCount, 2);
    EXPECT_NEAR(SecondsOfATenMinuteTimer(visit), 300, 1) << "she plays what is tuned for where she came from";
    EXPECT_TRUE(PublisherTuning::remoteConfig.DefaultConfig.Config->IsLocalizationEnabled) << "as it is built in";
}

}  // namespace
}  // namespace game
