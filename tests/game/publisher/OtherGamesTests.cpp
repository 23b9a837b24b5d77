/*
 * Plays the promotion of other games from start to end: clips in the place of adverts that fail, a
 * strip, full pages and gems for installed games. Most tests write the made-up games to a
 * temporary folder, serve them from a local server, set the configuration before they begin a
 * Visit, then press buttons and look at what is shown. Links go to a script named xdg-open that is
 * found first in PATH and appends them to a file, which LastLink waits for. One test drives the
 * web view player alone, and the last only writes the games out for trials by hand.
 */
#include "engine/audio/AudioListener.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "engine/http/HttpClient.h"
#include "engine/http/LocalServer.h"
#include "engine/http/Url.h"
#include "engine/math/Text.h"
#include "engine/phone/DesktopPhone.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/publisher/MadeUpGames.h"
#include "game/publisher/PublisherDebugOptions.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/promo/CrossPromoManager.h"
#include "game/publisher/promo/PromoFiles.h"
#include "game/publisher/promo/PromoRecords.h"
#include "game/publisher/promo/WebViewPlayer.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/ui/states/QuietMoment.h"
#include "game/ui/toolkit/widgets/SafeArea.h"
#include "support/RemoteBalance.h"
#include "support/ScriptedPhone.h"
#include "support/TestGame.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

using testing::HasSubstr;

// Builds a whole HTTP reply whose length is counted from the body, so "<html>" is sent with
// Content-Length 6. The fixed Last-Modified gives the client a date to send back as
// If-Modified-Since, which the test with the login page in the place of the list relies on.
std::string Answer(std::string_view body, std::string_view status = "200 OK") {
    return Format("HTTP/1.1 {0}\r\nContent-Length: {1}\r\nLast-Modified: Sat, 05 Apr 2031 10:00:00 GMT\r\n\r\n{2}",
                  status, body.size(), body);
}

class OtherGames : public testing::Test {
protected:
    OtherGames() {
        MadeUpGames::Write(Folder / "server");
        // An opener that writes down what it was given.
        const std::filesystem::path opener = Folder / "bin" / "xdg-open";
        // Appends its first argument and a line break to the file "links". The break at the end
        // tells LastLink that the link is there in full.
        Files::Write(opener, "#!/bin/sh\nprintf '%s\\n' \"$1\" >> " + (Folder / "links").string() + "\n");
        std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
        // The folder goes in front of the old PATH, so that this xdg-open is found before the
        // system's while the other programs stay within reach.
        setenv("PATH", (opener.parent_path().string() + ":" + _path).c_str(), 1);
    }
    ~OtherGames() override {
        // The environment belongs to the whole process, so later tests would otherwise look for
        // programs in a deleted folder.
        setenv("PATH", _path.c_str(), 1);
        Files::Delete(Folder);
    }

    std::string Serve(const std::string& request) const {
        // Skips the five characters of "GET /" and reads up to the next space: "GET /games.json
        // HTTP/1.1" gives "games.json".
        const std::string path = request.substr(5, request.find(' ', 5) - 5);
        const std::string name = *Url::ValueOf("?name=" + path, "name");  // decoded
        const std::optional<std::string> file = Files::Read(Folder / "server" / name);
        return file ? Answer(*file) : Answer("", "404 Not Found");
    }
    /// What the browser was told to open, once it comes.
    std::string LastLink(Visit& visit) const {
        // Each round plays a sixtieth of a second and sleeps ten milliseconds, so 2000 rounds wait
        // at least twenty seconds of real time before giving up with an empty string. The link
        // keeps its line break, which is why the expected texts end in one. Deleting the file
        // makes the next call wait for a new link instead of finding the old one.
        const auto links = Folder / "links";
        const auto isWritten = [&] { return Files::Read(links).value_or("").ends_with('\n'); };
        for (int i = 0; i < 2000 && !isWritten(); ++i) {  // the browser begins in real time
            visit.Play(1.0 / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        const std::string link = Files::Read(links).value_or("");
        Files::Delete(links);
        return link;
    }
    // A page that stops the clock and the sound has to give both back, whichever way it ends.
    static void ExpectSoundAndTime() {
        EXPECT_EQ(Clock::TimeScale(), 1);
        EXPECT_EQ(AudioListener::Loudness(), 1);
    }

    // The process id keeps test runs at the same time out of each other's folders.
    const std::filesystem::path Folder =
        std::filesystem::temp_directory_path() / ("other-games-" + std::to_string(getpid()));

private:
    // Read before the constructor's body changes PATH, since members are initialized first.
    const std::string _path = std::getenv("PATH");
};

TEST_F(OtherGames, StandInForAVideoThatDidNotLoad) {
    const LocalServer server([this](const std::string& request) { return Serve(request); });
    BeginWithConfiguration(MadeUpGames::Configuration(server.Url("")));
    Visit visit({.Adverts = AdvertPlay::Fail});
    ASSERT_TRUE(visit.PlayUntil([] { return PublisherLink::IsRewardAvailable("craft"); }));
    std::string told;
    // Adds one sign for each answer, so "+" at the end means exactly one answer, and a good one. A
    // visit to the store must not answer yet; only the exit does.
    PublisherLink::ShowReward("craft", Bind([&](bool isSeen) { told += isSeen ? "+" : "-"; }));
    // The stopped clock is the sign that the clip has taken over the screen.
    ASSERT_TRUE(visit.PlayUntil([] { return Clock::TimeScale() == 0; }));
    EXPECT_EQ(AudioListener::Loudness(), 0);
    visit.Press("PromoPage/Store");
    EXPECT_THAT(LastLink(visit), testing::MatchesRegex("https://example.com/.*_video_fullscreen\n"));
    EXPECT_EQ(told, "");
    visit.Press("PromoPage/Exit");
    visit.Play(0.1);
    EXPECT_EQ(told, "+");
    ExpectSoundAndTime();

    visit.Play(62);
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("PromoStrip/Store"); }));
    // Looks once a second rather than once at the end, so that a strip which gives up its room for
    // a moment is noticed.
    for (int second = 0; second < 40; ++second) {  // while the networks are asked again
        EXPECT_GT(SafeArea::AnchorMin.Y, 0) << "the display lies under it";
        visit.Play(1);
    }
    visit.Press("PromoStrip/Exit");
    visit.Play(0.1);
    EXPECT_FALSE(visit.IsShown("PromoStrip/Store"));
}

TEST_F(OtherGames, LetTheCampGoOnBehindTheLateOne) {
    // No server is started here: the late game comes from the content written to the folder.
    BeginWithConfiguration(MadeUpGames::Configuration("http://127.0.0.1:1"));
    Visit visit({.Content = MadeUpGames::WriteContent(Folder)});
    // An ASSERT in a lambda leaves only the lambda, so after a failure here the test is marked as
    // failed but goes on.
    const auto show = [&] {
        visit.Get<PublisherDebugOptions>().ShowLateGame();
        visit.Play(1);
        ASSERT_TRUE(visit.CanPress("CrossPromoUI/Close"));
    };
    show();
    visit.Press("SettingsButton");
    visit.Play(1);
    visit.Press("Settings/Exit");  // it has made room for what she opens
    visit.Play(1);
    show();
    // Changes the scene while the page is still open. A page that counted as open afterwards would
    // keep the quiet moment from coming.
    visit.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    visit.Arrive();
    EXPECT_TRUE(visit.PlayUntil([] { return QuietMoment::IsNow(); })) << "she has left it behind";
    show();
    // This page lets the camp go on, unlike the one after the landing, which stops the clock.
    EXPECT_EQ(Clock::TimeScale(), 1);
    visit.Press("CrossPromoUI/Talk");
    EXPECT_EQ(LastLink(visit), "https://example.com/talk\n");
    // Talk has left the page open, so this button can still be pressed; PlayNow is the one that
    // closes it.
    visit.Press("CrossPromoUI/PlayNow");
    EXPECT_THAT(LastLink(visit), HasSubstr("&adj_creative=post"));
    visit.Play(1);
    EXPECT_FALSE(visit.IsShown("CrossPromoUI/Close"));
    ExpectSoundAndTime();
}

TEST_F(OtherGames, ComeAfterHerLandingAndNotOnceShePaidForNone) {
    const LocalServer server([this](const std::string& request) { return Serve(request); });
    // Sets the members that both cases share and leaves the timing to the caller, so each case
    // differs only in when the page may come.
    const auto begin = [&](CrossPromoData data) {
        data.enabled = true;
        data.endpoint = server.Url("");
        data.itemsConfigUrl = "games.json";
        BeginWithConfiguration(
            JsonObject().Add("game_config", JsonObject().Add("CrossPromoData", Json::Write(data))).Text());
    };
    begin({.showAfterGameStart = true});
    {
        // The block ends the first visit before the configuration is replaced for the second.
        Visit visit({.HasFilms = true});
        visit.Play(2);
        EXPECT_EQ(AudioListener::Loudness(), 1) << "the film is silent";
        ASSERT_TRUE(visit.PlayUntil([&] { return visit.CanPress("CrossPromoUI/Close"); }, 60));
        visit.Play(2);
        EXPECT_EQ(Clock::TimeScale(), 0) << "the camp goes on behind it";
        EXPECT_FALSE(visit.IsShown("CrossPromoUI/Reward")) << "nobody would ever see that she has it";
    }
    // NoAds comes two seconds after the task begins, short of the delay of three. The five seconds
    // that follow would be enough for the page if the purchase didn't hold it back.
    begin({.delayBeforeShow = 3});
    Visit visit;
    visit.Play(2);
    PublisherLink::StartTaskEvent(1, "");
    visit.Play(2);
    PublisherLink::NoAds();
    visit.Play(5);
    EXPECT_FALSE(visit.IsShown("CrossPromoUI/Close"));
}

// A network's login page, say, in the place of a film.
TEST_F(OtherGames, FetchAnewWhatCannotBeShown) {
    bool isLoggedIn = false;
    // Only addresses with "_video" get the login page, so the list and the pictures arrive as
    // usual and just the films are spoilt.
    const LocalServer server([&](const std::string& request) {
        return request.contains("_video") && !isLoggedIn ? Answer("<html>") : Serve(request);
    });
    BeginWithConfiguration(MadeUpGames::Configuration(server.Url("")));
    Visit visit({.Adverts = AdvertPlay::Fail});
    // Waits for an offer, accepts it and tells whether a page came. It uses EXPECT because ASSERT
    // cannot be used in a function that returns a value.
    const auto watch = [&] {
        EXPECT_TRUE(visit.PlayUntil([] { return PublisherLink::IsRewardAvailable("craft"); }));
        PublisherLink::ShowReward("craft", {});
        visit.Play(1);
        return visit.IsShown("PromoPage/Exit");
    };
    EXPECT_FALSE(watch());
    isLoggedIn = true;
    // A login page may have been kept for each of the three games, so each gets one try to be
    // fetched anew. The first film that shows ends the test.
    for (size_t game = 0; game < std::size(MadeUpGames::Packages); ++game) {  // each had that page
        if (watch()) return;
    }
    ADD_FAILURE() << "there is never anything to see";
}

TEST_F(OtherGames, AreBackAfterALoginPageInThePlaceOfTheirList) {
    bool isLoggedIn = true;
    const LocalServer server([&](const std::string& request) {
        if (!isLoggedIn) return std::string("HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\n<html>");
        // Says "not modified" to whoever sends a date. That helps only a client that still has the
        // good list: had the login page replaced it, the games would not be back at the end.
        return request.contains("If-Modified-Since") ? Answer("", "304 Not Modified") : Serve(request);
    });
    BeginWithConfiguration(MadeUpGames::Configuration(server.Url("")));
    Visit visit;
    // Plays until a game is on offer. Where false is expected, it plays on until PlayUntil gives
    // up.
    const auto areThere = [&] {
        return visit.PlayUntil([&] { return !visit.Get<CrossPromoManager>().CurrentPackage().empty(); });
    };
    EXPECT_TRUE(areThere());
    isLoggedIn = false;
    visit.ComeBack();
    EXPECT_FALSE(areThere());
    isLoggedIn = true;
    visit.ComeBack();
    EXPECT_TRUE(areThere());
}

// Shown, looked at, installed or not, while the game ends in all ways: each gives its gems once.
TEST_F(OtherGames, GiveTheirGemsOnce) {
    const LocalServer server([this](const std::string& request) { return Serve(request); });
    BeginWithConfiguration(MadeUpGames::Configuration(server.Url("")));
    Visit visit;
    // A fixed seed gives the same turns in each run, so a failure can be repeated; the turn is
    // printed with it.
    Random dice(73);
    int level = 0;
    std::set<std::string> looked, installed;
    for (int turn = 0; turn < 40; ++turn) {
        PublisherLink::StartTaskEvent(++level, "");
        visit.Play(dice.Range(0.1f, 4.f));
        // Asked for anew each turn, so that no reference is kept across BreakDown and ComeBack
        // below.
        auto& games = visit.Get<CrossPromoManager>();
        // Noted before the press, so that the game she looked at is the one written down, even if
        // another takes its place.
        const std::string package = games.CurrentPackage();
        if (visit.IsShown("CrossPromoUI/PlayNow") && dice.Range(0, 2) == 0) {
            visit.Press("CrossPromoUI/PlayNow");
            looked.insert(package);
            visit.Play(0.1);
        }
        if (looked.contains(package) && dice.Range(0, 2) == 0) {
            DesktopPhoneBridge::Install(package);
            installed.insert(package);
            // Now and then the return is handled at once; otherwise the gems stay due until a
            // later one.
            if (dice.Range(0, 2) == 0) games.HandleReturn();
        }
        if (dice.Range(0, 3) == 0 && visit.IsShown("CrossPromoUI/Close")) visit.Press("CrossPromoUI/Close");
        if (dice.Range(0, 8) == 0) visit.BreakDown();
        if (dice.Range(0, 8) == 0) visit.ComeBack();
        // An upper bound only, since gems may still be due: with two games installed she may have
        // 0, 20 or 40, but never more. The set counts a game once even if it is installed again.
        ASSERT_LE(visit.CountOf("Gems"), MadeUpGames::Gems * std::ssize(installed)) << turn;
    }
    if (visit.IsShown("CrossPromoUI/Close")) visit.Press("CrossPromoUI/Close");
    // One more return settles what is still due, so the count must now be exact: three games at 20
    // gems make 60.
    visit.ComeBack();
    visit.Play(5);
    EXPECT_EQ(visit.CountOf("Gems"), MadeUpGames::Gems * std::ssize(installed));
    // Makes sure that the dice led to all three games; with none installed the check above would
    // hold for zero gems.
    EXPECT_EQ(installed.size(), 3u);
    ExpectSoundAndTime();
    EXPECT_FALSE(visit.IsShown("CrossPromoUI/Close")) << "she has seen them all";
}

// Whatever the server does, she plays on, and nothing is written outside the cache.
TEST_F(OtherGames, DoNoHarm) {
    std::string many = R"({"items": [)";
    constexpr std::string_view Item = R"({"androidPackageName": "p@", "androidClickUrl": "file:///etc/passwd",
        "video": "../../data/planted", "icon": "/tmp/planted-@", "logo": "a?b#c d",
        "videos": ["../planted", "x%2F..%2Fy"], "banners": ["page.html"]})";
    // Puts the number in the place of each "@": item 7 has the package "p7" and the icon
    // "/tmp/planted-7". Commas go before all items but the first.
    for (int i = 0; i < 10000; ++i) many += (i ? "," : "") + Text::ReplaceAll(Item, "@", std::to_string(i));
    many += "]}";
    // Whole replies as they go over the wire, from a list with paths that lead out of the folder
    // to no reply at all. One sends four bytes of the 100000 it promises, another promises far
    // more than could be held.
    const std::string answers[] = {Answer(many),
                                   Answer("<html>", "404 Not Found"),
                                   Answer("<html><script>alert(1)</script></html>"),
                                   Answer("", "304 Not Modified"),
                                   Answer("{\"items\": 5}"),
                                   "HTTP/1.1 200 OK\r\nContent-Length: 100000\r\n\r\nhalf",
                                   "HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\n\r\n",
                                   "HTTP/1.1 200 OK\r\nContent-Length: 99999999999\r\n\r\n",
                                   "nonsense",
                                   ""};
    for (size_t first = 0; first < std::size(answers); ++first) {
        SCOPED_TRACE(first);
        // Each round begins with another reply and takes the rest in turn: round 8 sends number 8,
        // then 9, 0 and 1. So each of them is once the first thing that the game hears. The
        // counter is atomic because the server may answer on another thread.
        std::atomic<size_t> next = first;
        const LocalServer server([&](const std::string&) { return answers[next++ % std::size(answers)]; });
        BeginWithConfiguration(MadeUpGames::Configuration(server.Url("")));
        Visit visit({.Adverts = AdvertPlay::Fail});
        PublisherLink::StartTaskEvent(static_cast<int>(first) + 1, "");
        visit.Play(3);
        const Vector3 before = visit.Hero().GetPosition();
        visit.WalkTo(before + Vector3{0, 0, 1.5f}, 0.5f);
        // The paths in the list climb one or two folders, so the file is looked for in the data
        // folder, beside it and in a cache folder next to it.
        for (const char* planted : {"planted", "../planted", "../cache/planted"}) {
            EXPECT_FALSE(Files::Exists(Files::DataFolder() / planted)) << planted;
        }
        EXPECT_FALSE(Files::Exists("/tmp/planted-0"));
        ExpectSoundAndTime();
    }
}

// On a phone the publisher's own pages are shown.
TEST(WebViews, HearTheirPageUntilItIsClosed) {
    const TestGame game;
    const auto http = New<HttpClient>();
    const auto files = New<PromoFiles>(*http, "crosspromo_ads", "key");
    const auto view = New<ScriptedWebView>();
    const auto player = New<WebViewPlayer>(*view, *files, "", 0.1f);
    std::string told;
    player->OnStarted.Add(Bind([&] { told += "started "; }));
    player->OnClosed.Add(Bind([&] { told += "closed "; }));
    player->OnClicked.Add(Bind([&](const std::string& message) { told += message + " "; }));
    // Comes before Open and must leave no trace in what is told.
    view->OnMessage("nobody listens yet");
    player->Open("/crosspromo_ads/page.html?banner=a%26b");
    view->OnPageStarted();
    view->OnPageLoaded();
    // The first message is passed on as a click and the first exit closes the page. The second
    // exit and the message after it must be ignored, so there is one "closed" and one Close.
    for (const char* message : {"form?msg=open_store_banner", "form?msg=exit", "form?msg=exit", "too late"}) {
        view->OnMessage(message);
    }
    EXPECT_EQ(told, "started form?msg=open_store_banner closed ");
    ASSERT_EQ(view->Calls.size(), 3u);
    // The path becomes a file address and its query stays encoded, with "%26" as it was. The dot
    // before "banner" matches the question mark, which a pattern would read as a sign of its own.
    EXPECT_THAT(view->Calls[0], testing::MatchesRegex("Open file:///.*/crosspromo_ads/page.html.banner=a%26b"));
    EXPECT_EQ(view->Calls[1], "Run toggleSoundButton.click()");
    EXPECT_EQ(view->Calls[2], "Close");
}

// OTHER_GAMES=folder leaves everything there, for trials by hand: docs/publisher.md tells how.
TEST(MadeUpGamesTool, GoToAFolder) {
    const char* folder = std::getenv("OTHER_GAMES");
    // Skipping returns from the test, so the null folder never reaches Write.
    if (!folder) GTEST_SKIP() << "only with OTHER_GAMES=folder";
    MadeUpGames::Write(folder);
    // The addresses point to port 8000 of this machine, so the folder has to be served there for
    // the trial.
    Files::Write(std::string(folder) + "/configuration.json", MadeUpGames::Configuration("http://127.0.0.1:8000"));
}

}  // namespace
}  // namespace game
