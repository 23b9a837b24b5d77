#include "engine/data/JsonValue.h"
#include "engine/data/Prefs.h"
#include "engine/math/Format.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkPing.h"
#include "game/publisher/PellmarkPlatformManager.h"
#include "game/publisher/PellmarkRemoteConfig.h"
#include "game/publisher/QuorvelHandler.h"
#include "support/ScriptedPhone.h"
#include "support/TestGame.h"
#include "support/Visit.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::MatchesRegex;

class PublisherEvents : public testing::Test {
protected:
    PublisherEvents() { Pellmark::initialized = true; }
    ~PublisherEvents() override {
        Pellmark::initialized = false;
        PellmarkRemoteConfig::gameInternalSettings = {};
        PellmarkRemoteConfig::gameSettings = {};
    }

    /// What was sent since the last call: "name level/stage context frame rates".
    std::vector<std::string> Take() {
        std::vector<std::string> told;
        for (const auto& [name, json, frameRates] : std::exchange(Bridge->Events, {})) {
            const JsonDocument event(json);
            const auto number = [&](std::string_view member) { return *event.Root().Find(member)->ToInteger(); };
            const std::string context(event.Root().Find("context")->ToText());
            told.push_back(Format("{0} {1}/{2} {3}{4}", name, number("level"), number("stage"), context, frameRates));
        }
        return told;
    }

    Ptr<ScriptedPhoneBridge> Bridge = New<ScriptedPhoneBridge>();
    TestGame Game{[this](Container& container) {
        container.Bind<IPhoneBridge>().Instance(*Bridge);
        container.Bind<PellmarkPlatformManager>().ToSelf().Single();
        container.Bind<PellmarkPing>().ToSelf().Single();
    }};
};

TEST_F(PublisherEvents, CarryTheLevelThatThePlayerIsIn) {
    PellmarkRemoteConfig::gameSettings.firebase_level_end = 7;
    QuorvelHandler::StartTaskEvent(7, "first");
    QuorvelHandler::StartWave(0, 2);
    QuorvelHandler::LevelUp(3, 12);
    QuorvelHandler::SoftIncome(5, 20, "a \"chest\"");
    QuorvelHandler::CompleteTaskEvent(7, "first");
    QuorvelHandler::TransportUpgrade(2, "engine", 3, 5);
    QuorvelHandler::TransportBreakthrough(4);
    EXPECT_THAT(
        Take(),
        ElementsAre("level_start 7/0 first", "start_wave 7/0 territory 1 wave 3", "level_up 7/0 level - 3, perk - 12",
                    R"(soft_income 7/0 {"amount":5,"total":20,"place":"a \"chest\""})", "level_complete 7/0 first",
                    "transport_upgrade 7/0 lvl:2 engine:3/5", "transport_breakthrough 7/0 lvl:3->4"));
    EXPECT_THAT(Bridge->Calls, testing::Contains("LevelEnd 7"));
}

TEST_F(PublisherEvents, AreSentOnlyWhereThePublisherWantsThem) {
    PellmarkRemoteConfig::gameInternalSettings.events_disable_custom = true;
    QuorvelHandler::DeadEvent();
    Pellmark::LevelFail(1, "");
    EXPECT_THAT(Take(), ElementsAre("level_fail 1/0 "));
    PellmarkRemoteConfig::gameInternalSettings = {.events_disable_all = true};
    Pellmark::LevelFail(1, "");
    PellmarkRemoteConfig::gameInternalSettings = {};
    Pellmark::SendEvent("", "nameless");
    Pellmark::initialized = false;
    QuorvelHandler::DeadEvent();
    EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(PublisherEvents, CutLongContextsBetweenCharacters) {
    const auto cut = [](const std::string& text) { return PellmarkPlatformManager::TruncateContextIfNeeded(text, 4); };
    const std::string suffix = " [Max context length 4 chars reached]";
    EXPECT_EQ(cut("öäüß"), "öäüß");
    EXPECT_EQ(cut("öäüßx"), "öäüß" + suffix);
    EXPECT_EQ(cut("abc😀"), "abc" + suffix) << "it counts as two";
}

TEST_F(PublisherEvents, PingWithTheFrameRatesOfEachLevel) {
    Game.Get<PellmarkPing>().PingRoutine().Forget();
    Game.Step(2.5f);
    QuorvelHandler::StartTaskEvent(3, "");
    Game.Step(1);
    EXPECT_THAT(Take(), ElementsAre("level_start 3/0 ", MatchesRegex(R"(ping 0/0 \[(59|60),(59|60)\])")));
    Game.Step(20);
    EXPECT_THAT(Take(), ElementsAre(MatchesRegex(R"(ping 3/0 \[(59|60),.*)")));
    EXPECT_EQ(Prefs::GetInt("pellmark_play_time"), 23);
}

TEST(PublisherReports, TellOfTheStartAndOfHerFall) {
    std::vector<std::string> events;
    Log::SetLowestLevel(LogLevel::Debug);
    const Delegate<void(const LogLine&)> listener = Bind([&](const LogLine& line) {
        if (line.Text.starts_with("Event ")) events.push_back(line.Text.substr(6, line.Text.find(' ', 6) - 6));
    });
    Log::OnLine.Add(listener);
    {
        Visit visit;
        EXPECT_THAT(events, ElementsAre("app_start", "app_store", "fcm_token", "game_start"));
        visit.Play(21);
        EXPECT_THAT(events, testing::Contains("ping").Times(1));
        visit.Hero().SimulateDamage(100000);
        EXPECT_TRUE(visit.PlayUntil([&] { return events.back() == "character_death"; }));
    }
    Log::OnLine.Remove(listener);
    Log::SetLowestLevel(LogLevel::Info);
}

}  // namespace
}  // namespace game
