/*
 * Checks which events reach the phone bridge, with which level and context, and when they are held
 * back. The fixture binds the publisher's services to scripted ones; tests call PublisherLink or
 * PublisherSdk, step the game's clock and compare what Take returns. Take empties the list, so
 * each check covers only what came since the one before. The last test plays a real visit instead
 * and reads the events from the log.
 */
#include "engine/data/JsonValue.h"
#include "engine/data/Prefs.h"
#include "engine/http/HttpClient.h"
#include "engine/tasks/Worker.h"
#include "engine/time/ClockControl.h"
#include "game/device/IAppStatusService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/publisher/PublisherConfig.h"
#include "game/publisher/PublisherDebug.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherOfflineManager.h"
#include "game/publisher/PublisherPing.h"
#include "game/publisher/PublisherPlatformManager.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherServerManager.h"
#include "support/ScriptedPhone.h"
#include "support/TestGame.h"
#include "support/Visit.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::MatchesRegex;

class PublisherEvents : public testing::Test {
protected:
    // Without this flag events are dropped, as one of the tests below checks.
    PublisherEvents() { PublisherSdk::initialized = true; }
    ~PublisherEvents() override {
        PublisherSdk::initialized = false;
        PublisherRemoteConfig::gameInternalSettings = {};
        PublisherRemoteConfig::gameSettings = {};
    }

    /// What was sent since the last call: "name level/stage context frame rates".
    std::vector<std::string> Take() {
        std::vector<std::string> told;
        // Level 7, stage 0 and the context "first" become "level_start 7/0 first"; the frame rates
        // follow the context without a space. Level and stage are read without a check, so an
        // event must have both.
        for (const auto& [name, json, frameRates] : std::exchange(Bridge->Events, {})) {
            const JsonDocument event(json);
            const auto number = [&](std::string_view member) { return *event.Root().Find(member)->ToInteger(); };
            const std::string context(event.Root().Find("context")->ToText());
            told.push_back(Format("{0} {1}/{2} {3}{4}", name, number("level"), number("stage"), context, frameRates));
        }
        return told;
    }

    // The objects that the bindings dereference are declared before Game, so they exist when it is
    // built.
    Ptr<ScriptedPhoneBridge> Bridge = New<ScriptedPhoneBridge>();
    Ptr<ScriptedAttribution> Advertisers = New<ScriptedAttribution>();
    Ptr<PublisherConfig> Config = New<PublisherConfig>();
    TestGame Game{[this](Container& container) {
        container.Bind<IPhoneBridge>().Instance(*Bridge);
        container.Bind<IAttribution>().Instance(*Advertisers);
        container.Bind<PublisherPlatformManager>().ToSelf().Single();
        container.Bind<PublisherPing>().ToSelf().Single();
        // Eager because no test asks for it, yet it has to be there when exceptions are logged.
        container.Bind<PublisherDebug>().ToSelf().Eager();
        container.Bind<HttpClient>().ToSelf().Single();
        container.Bind<PublisherConfig>().Instance(*Config);
        container.Bind<PublisherServerManager>().ToSelf().Single();
        container.Bind<PublisherOfflineManager>().ToSelf().Single();
    }};
};

TEST_F(PublisherEvents, CarryTheLevelThatThePlayerIsIn) {
    // "7", "x:y" and "7:a:b" are not pairs of a level and a token, so "7:end" is the first that
    // counts, and "7:second" after it is not used. For the level-up, "7:" has an empty token and
    // "7:up" isn't tracked either: "Track end" stays the only call.
    PublisherRemoteConfig::gameSettings = {.firebase_level_end = 7,
                                           .adjust_level_end_tokens = {"7", "x:y", "7:a:b", "7:end", "7:second"},
                                           .adjust_level_up_tokens = {"7:", "7:up"}};
    // Sets the level that later events carry, even after the task is complete. LevelUp(3, 12)
    // therefore still says 7 and has its own numbers in the context.
    PublisherLink::StartTaskEvent(7, "first");
    // Territory and wave are counted from 0 here and from 1 in the event: 0 and 2 become
    // "territory 1 wave 3".
    PublisherLink::StartWave(0, 2);
    PublisherLink::LevelUp(3, 12);
    // The quotes in the place must be escaped, since the context is itself JSON.
    PublisherLink::SoftIncome(5, 20, "a \"chest\"");
    PublisherLink::CompleteTaskEvent(7, "first");
    PublisherSdk::LevelUp(7, "");
    PublisherLink::TransportUpgrade(2, "engine", 3, 5);
    // Takes the level that was reached, so 4 is told as "3->4".
    PublisherLink::TransportBreakthrough(4);
    EXPECT_THAT(
        Take(),
        ElementsAre("level_start 7/0 first", "start_wave 7/0 territory 1 wave 3", "level_up 7/0 level - 3, perk - 12",
                    R"(soft_income 7/0 {"amount":5,"total":20,"place":"a \"chest\""})", "level_complete 7/0 first",
                    R"(adjust_level_end 7/0 {"level":7,"token":"end"})", "level_up 7/0 ",
                    "transport_upgrade 7/0 lvl:2 engine:3/5", "transport_breakthrough 7/0 lvl:3->4"));
    EXPECT_THAT(Bridge->Calls, testing::Contains("LevelEnd 7"));
    EXPECT_THAT(Advertisers->Calls, ElementsAre("Track end"));
}

TEST_F(PublisherEvents, AreSentOnlyWhereThePublisherWantsThem) {
    // Stops the game's own events, such as the death, but not the level events; events_disable_all
    // below stops those too.
    PublisherRemoteConfig::gameInternalSettings.events_disable_custom = true;
    PublisherLink::DeadEvent();
    PublisherSdk::LevelFail(1, "");
    EXPECT_THAT(Take(), ElementsAre("level_fail 1/0 "));
    PublisherRemoteConfig::gameInternalSettings = {.events_disable_all = true};
    PublisherSdk::LevelFail(1, "");
    // Settings are back to normal here, so only the empty name can hold back the next event, and
    // after it only the flag.
    PublisherRemoteConfig::gameInternalSettings = {};
    PublisherSdk::SendEvent("", "nameless");
    PublisherSdk::initialized = false;
    PublisherLink::DeadEvent();
    EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(PublisherEvents, CutLongContextsBetweenCharacters) {
    const auto cut = [](const std::string& text) { return PublisherPlatformManager::TruncateContextIfNeeded(text, 4); };
    const std::string suffix = " [Max context length 4 chars reached]";
    // Eight bytes in UTF-8 but four characters, so the limit of 4 isn't passed.
    EXPECT_EQ(cut("öäüß"), "öäüß");
    EXPECT_EQ(cut("öäüßx"), "öäüß" + suffix);
    // The emoji takes two UTF-16 units, which makes five in all. A cut after four would split it,
    // so the whole character goes.
    EXPECT_EQ(cut("abc😀"), "abc" + suffix) << "it counts as two";
}

TEST_F(PublisherEvents, PingWithTheFrameRatesOfEachLevel) {
    Game.Get<PublisherPing>().PingRoutine().Forget();
    Game.Step(2.5f);
    PublisherLink::StartTaskEvent(3, "");
    Game.Step(1);
    // The new level sends off the ping of the old one, still with level 0 and one frame rate for
    // each of its two full seconds. It follows the level's start in the list.
    EXPECT_THAT(Take(), ElementsAre("level_start 3/0 ", MatchesRegex(R"(ping 0/0 \[(59|60),(59|60)\])")));
    Game.Step(20);
    EXPECT_THAT(Take(), ElementsAre(MatchesRegex(R"(ping 3/0 \[(59|60),.*)")));
    // 2.5, 1 and 20 seconds make 23.5, kept as whole seconds.
    EXPECT_EQ(Prefs::GetInt("pellmark_play_time"), 23);
}

TEST_F(PublisherEvents, ReportEachExceptionOnceAndNotTooOften) {
    Log::Exception(std::runtime_error("first"));
    Log::Exception(std::runtime_error("first"));
    // After four seconds nothing has gone out yet. Two seconds later all of them are there in the
    // order of their reports, with "first" only once.
    Game.Step(4);
    PublisherSdk::LogException("second", "its stack");
    EXPECT_THAT(Take(), IsEmpty());
    Game.Step(2);
    // With an object given as the context, the name of its type is sent in the place of the stack.
    Log::Exception(std::runtime_error("third"), Config);
    EXPECT_THAT(Take(), ElementsAre(HasSubstr("first"), HasSubstr(R"("second","stackTrace":"its stack"})"),
                                    HasSubstr(R"(third","stackTrace":"PublisherConfig"})")));
    Game.Step(6);
    // After six quiet seconds an exception goes out without a further step. With a message this
    // long the stack trace is left empty.
    PublisherSdk::LogException(std::string(9500, 'x'), "its stack");
    EXPECT_THAT(Take(), ElementsAre(HasSubstr(R"(xx","stackTrace":""})")));
}

TEST_F(PublisherEvents, TellHowLongTheServerWasOutOfReach) {
    Config->Server = "http://publisher";
    bool isReachable = false;
    // Answers for every address: an error while the server is out of reach, otherwise a short JSON
    // text as bytes.
    HttpClient::Instead = [&](const HttpRequest&) {
        HttpResponse answer{.Result = HttpResult::ConnectionError};
        if (isReachable) {
            constexpr std::string_view Text = R"({"ts_int": 5})";
            const auto* bytes = reinterpret_cast<const std::byte*>(Text.data());
            answer = {.Result = HttpResult::Success, .Status = 200, .Body = {bytes, bytes + Text.size()}};
        }
        return answer;
    };
    // Goes without the server for that long, then gives the game two seconds to notice that it is
    // back.
    const auto stayAway = [&](float seconds) {
        isReachable = false;
        Game.Step(seconds);
        isReachable = true;
        Game.Step(2);
    };
    Game.Get<PublisherOfflineManager>().OfflineTimePingRoutine().Forget();
    stayAway(5);
    Game.Step(1000);
    stayAway(5);
    EXPECT_THAT(Take(), IsEmpty()) << "two short gaps aren't a long one";
    isReachable = false;
    Game.Step(23);
    // Lets background work finish first, so that the reload doesn't run ahead of it.
    Worker::Drain();
    Prefs::Reload();  // a crash forgets what isn't on the disk
    stayAway(2);
    // The long gap must have been saved while it lasted: after the reload only two more seconds
    // pass without the server, and gaps of five were not worth an event.
    EXPECT_THAT(Take(), ElementsAre(MatchesRegex("offline_time 0/0 2[0-2]")));
    // The hook is static and refers to this test's variables, so it must not outlive them.
    HttpClient::Instead = nullptr;
}

TEST(PublisherReports, TellOfTheStartAndOfHerFall) {
    std::vector<std::string> events;
    Log::SetLowestLevel(LogLevel::Debug);
    const Delegate<void(const LogLine&)> listener = Bind([&](const LogLine& line) {
        // Takes the word after "Event ": in "Event ping 0/0" it runs from character 6 to the next
        // space and gives "ping".
        if (line.Text.starts_with("Event ")) events.push_back(line.Text.substr(6, line.Text.find(' ', 6) - 6));
    });
    Log::OnLine.Add(listener);
    {
        Visit visit;
        EXPECT_THAT(events, testing::IsSupersetOf({"app_start", "app_store", "fcm_token", "ads_timing_config",
                                                   "session_source", "game_start"}));
        visit.Play(21);
        EXPECT_THAT(events, testing::Contains("ping").Times(1));
        visit.Hero().SimulateDamage(100000);
        EXPECT_TRUE(visit.PlayUntil([&] { return events.back() == "character_death"; }));

        auto& status = visit.Get<IAppStatusService>();
        // The limit of a session lies at two minutes: 119 seconds away continue the old one, 120
        // begin another with a second app_start. The date moves between losing and regaining
        // focus, so that the jump counts as time away.
        for (const auto& [secondsAway, sessions] : {std::pair(119, 1), std::pair(120, 2)}) {
            status.OnUnfocus();
            engine::detail::ClockControl::SetDate(DateTime::UtcNow() + TimeSpan::FromSeconds(secondsAway));
            status.OnFocus();
            EXPECT_THAT(events, testing::Contains("app_start").Times(sessions)) << secondsAway;
        }
    }
    // The listener writes to a local list and has to go before that does. The visit has ended by
    // now, so its last lines were still heard.
    Log::OnLine.Remove(listener);
    Log::SetLowestLevel(LogLevel::Info);
}

}  // namespace
}  // namespace game
