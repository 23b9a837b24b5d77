/*
 * Covers two kinds of reminders against a scripted phone: the weekly greetings read from a table,
 * and those that tell when an order is done. Building a controller is what plans the week, while
 * orders are scheduled and cleared one by one as they change. Time is set through ClockControl, so
 * fire times can be compared exactly. The tuning, the initialized flag and the time zone are
 * shared by the whole process, and the fixture puts them back. The last test goes through a real
 * Visit, from the craft event to the phone and to the logged source of a session.
 */
#include "engine/data/Prefs.h"
#include "engine/device/Device.h"
#include "engine/phone/DesktopNotifications.h"
#include "engine/time/ClockControl.h"
#include "game/device/IAppStatusService.h"
#include "game/home/stations/CraftEvent.h"
#include "game/publisher/PublisherDebugOptions.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"
#include "game/publisher/notifications/InteractiveNotificationsController.h"
#include "game/publisher/notifications/NotificationsController.h"
#include "support/RemoteBalance.h"
#include "support/ScriptedPhone.h"
#include "support/TestGame.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

using engine::detail::ClockControl;
using testing::HasSubstr;

// The text has to be a time that parses, because the result is dereferenced at once.
DateTime At(const char* time) { return *DateTime::Parse(time); }

/// By the clock of New York, where summer time begins on 9 March 2031.
class Reminders : public testing::Test {
protected:
    Reminders() {
        // Five hours behind UTC in winter and four in summer, changing on the second Sunday in
        // March and the first in November.
        setenv("TZ", "EST5EDT,M3.2.0,M11.1.0", 1);
        PublisherSdk::initialized = true;
    }
    ~Reminders() override {
        PublisherSdk::initialized = false;
        PublisherTuning::remoteConfig = {};
        _zone ? setenv("TZ", _zone->c_str(), 1) : unsetenv("TZ");
    }
    // The controller is dropped again at once, since its constructor does the planning and the
    // result stays with the phone.
    void PlanWeek() { New<NotificationsController>(*Phone, *_device, nullptr); }
    std::string Plan() {
        std::string plan;
        for (const Notification& each : Phone->Planned) {
            // Cuts month, day, hour and minute out of the local time: 2031-03-10T10:00:00 becomes
            // 03-10T10:00.
            plan += std::to_string(each.Id) + " " + each.FireTime.ToLocal().ToText().substr(5, 11) + "\n";
        }
        return plan;
    }

    TestGame Game;
    Ptr<ScriptedNotifications> Phone = New<ScriptedNotifications>();
    Ptr<Device> _device = New<Device>();

private:
    // Initialised before the constructor's body sets TZ, so it holds the zone from before the
    // test. It is a copy because the pointer from getenv may not survive setenv.
    std::optional<std::string> _zone = std::getenv("TZ") ? std::optional<std::string>(std::getenv("TZ")) : std::nullopt;
};

TEST_F(Reminders, GreetHerByTheClockOnTheWall) {
    ClockControl::SetDate(At("2031-03-05T16:00:00Z"));  // Wednesday, 11:00
    PlanWeek();
    // Ids 1 to 7 run from Monday to Sunday. Wednesday's ten o'clock has passed at 11:00, so id 3
    // moves to the 12th. The greetings after the change to summer time still come at ten by the
    // wall clock.
    EXPECT_EQ(
        Plan(),
        "1 03-10T10:00\n2 03-11T10:00\n3 03-12T10:00\n4 03-06T10:00\n5 03-07T12:00\n6 03-08T10:00\n7 03-09T10:00\n");
    ClockControl::SetDate(At("2031-03-12T13:00:00Z"));  // Wednesday, 9:00
    PlanWeek();
    EXPECT_THAT(Plan(), HasSubstr("3 03-12T10:00")) << "today";
    // Seven again and not fourteen, because planning anew replaces the former plan.
    EXPECT_EQ(Phone->Planned.size(), 7u);
}

TEST_F(Reminders, MakeTheBestOfABrokenTable) {
    ClockControl::SetDate(At("2031-03-05T16:00:00Z"));
    // Only the last row can be used: the others have an hour of 25, too few columns, nothing at
    // all or no English text. It has no day but an interval of 0:2:30, which makes 13:30 out of
    // 11:00. Its id 5 is its place below the header with the empty line counted.
    PublisherTuning::remoteConfig.NotificationData =
        "day;firetime;interval;de_title;de_body;en_title;en_body\n"
        "monday;25:00;;A;B;C;D\n"
        "monday;10:00\n"
        "\n"
        "monday;10:00;;A;B\n"
        ";;0:2:30;;;Later;Text\n";
    PlanWeek();
    EXPECT_EQ(Plan(), "5 03-05T13:30\n");
    EXPECT_EQ(Phone->Planned[0].Title, "Later");
    // A table without rows still leaves one reminder, with id 0 at noon of the next day. Switching
    // notifications off below removes even that.
    PublisherTuning::remoteConfig.NotificationData = "nothing";
    PlanWeek();
    EXPECT_EQ(Plan(), "0 03-06T12:00\n") << "and the former ones have gone";
    PublisherTuning::remoteConfig.NotificationEnabled = false;
    PlanWeek();
    EXPECT_EQ(Plan(), "");
}

TEST_F(Reminders, KnowTheirTypesInEveryVersion) {
    // The numbers are fixed here so that a type has the same id in each build. A change to the
    // hash would make it a stranger to reminders planned earlier.
    EXPECT_EQ(InteractiveNotificationCSVParser::GenerateUniqueId(""), 371857150);
    EXPECT_EQ(InteractiveNotificationCSVParser::GenerateUniqueId("abc"), 1099313834);
    // The quoted semicolon belongs to the text and the extra column is ignored. A has no German
    // row, so its English one serves, and the first of the two wins. B isn't found in English
    // because German is no substitute, and C has no texts to show.
    const InteractiveNotificationCSVParser table("A;en;One;\"Two; three\";x\nA;en;Second;No\nB;de;Nur;Deutsch\nC;en\n");
    EXPECT_EQ(table.Find("A", "de")->Text, "Two; three");
    EXPECT_FALSE(table.Find("B", "en"));
    EXPECT_FALSE(table.Find("C", "en"));
}

// A day of orders, skips, kills and restarts: at most four reminders, and what they say is true.
TEST_F(Reminders, AreTrueWhateverHappens) {
    // The fixed seed repeats the same day on each run, so the turn printed on failure can be
    // reached again.
    Random dice(72);
    const char* types[] = {"CraftPlastic",     "CraftMetal",  "CraftGlass",
                           "CraftMotherboard", "ToolUpgrade", "Repair_Dropship"};
    // What is true, kept apart from the controller: each open order and the time it will be done.
    std::map<std::string, DateTime> orders;
    auto game = New<InteractiveNotificationsController>(*Phone, *_device);
    const auto remind = [&](const std::string& type) {
        // The type has to be in orders already, as operator[] would otherwise add it with an empty
        // time.
        const double left = (orders[type] - DateTime::UtcNow()).TotalSeconds();
        left > 0 ? game->ScheduleNotification(type, static_cast<int>(left)) : game->TryClearNotification(type);
        if (left <= 0) orders.erase(type);
    };
    // As the stations do when the camp is there again.
    const auto comeBack = [&] {
        game = New<InteractiveNotificationsController>(*Phone, *_device);
        // Walks the types and not the map, because remind erases finished orders from the map.
        for (const char* type : types) {
            if (orders.contains(type)) remind(type);
        }
    };
    size_t most = 0;
    for (int turn = 0; turn < 2000; ++turn) {
        ClockControl::SetDate(DateTime::UtcNow() + TimeSpan::FromSeconds(dice.Range(1, 90)));
        for (const char* type : types) {
            // Finished orders are cleared before anything else happens in this turn, as the check
            // at its end accepts reminders for open orders only.
            if (orders.contains(type) && orders[type] <= DateTime::UtcNow()) remind(type);
        }
        const std::string type = types[dice.Range(0, 6)];
        switch (dice.Range(0, 10)) {
            case 0:  // she has gone home
                // Saving first keeps what the controller stored. In the next case Reload drops
                // whatever wasn't saved, and the reminders must be right all the same.
                Prefs::Save();
                comeBack();
                break;
            case 1:  // the power fails
                Prefs::Reload();
                comeBack();
                break;
            case 2:
            case 3:  // a video
                if (!orders.contains(type)) break;
                // A video shortens the order by 900 seconds, which may put its end into the past.
                // Then remind clears the reminder and forgets the order.
                orders[type] = orders[type] - TimeSpan::FromSeconds(900);
                remind(type);
                break;
            default:
                if (orders.contains(type)) break;
                orders[type] = DateTime::UtcNow() + TimeSpan::FromSeconds(dice.Range(20, 7200));
                remind(type);
        }
        most = std::max(most, Phone->Planned.size());
        ASSERT_LE(Phone->Planned.size(), 4u) << turn;
        for (const Notification& planned : Phone->Planned) {
            // The type follows the first space in the data, as in "interactive_notification
            // CraftPlastic".
            const std::string order = planned.Data.substr(planned.Data.find(' ') + 1);
            ASSERT_TRUE(orders.contains(order)) << turn << " " << order;
            // remind cuts the time left down to whole seconds, so a reminder may come almost one
            // second early.
            ASSERT_NEAR((planned.FireTime - orders[order]).TotalSeconds(), 0, 1.1) << turn << " " << order;
        }
    }
    // Shows that the limit was really reached and the check for at most four had something to hold
    // back.
    EXPECT_EQ(most, 4u);
}

TEST(ReminderPlay, TellsWhenHerOrderIsDone) {
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"TimeSkip": 900}}}})");
    Visit visit;
    auto& phone = visit.Get<DesktopNotifications>();
    const auto planned = [&]() -> std::optional<double> {
        const auto found = std::ranges::find(phone.Planned(), "The panels are pressed", &Notification::Title);
        if (found == phone.Planned().end()) return std::nullopt;
        return (found->FireTime - DateTime::UtcNow()).TotalSeconds();
    };
    visit.Give("Wood", 2000);
    visit.WalkTo({-9.4f, 0, 5.2f}, 0.6f);
    visit.Play(0.5);
    EventHolder<CraftEvent::OnResourcesSwapApply>::CallEvent({500, "CraftPlastic"});
    const std::optional<double> whole = planned();
    ASSERT_TRUE(whole);
    // More than one skip of 900 seconds has to be left, or the first skip below would already end
    // the order.
    EXPECT_GT(*whole, 900);

    std::vector<std::string> sources;
    // The session events are logged below the usual level, so the listener would not hear them
    // without this.
    Log::SetLowestLevel(LogLevel::Debug);
    const Delegate<void(const LogLine&)> listener = Bind([&](const LogLine& line) {
        const size_t context = line.Text.find("context\":\"");
        if (line.Text.starts_with("Event session_source")) {
            // The 10 is the length of the searched text context":", so the cut begins at the value
            // and ends before its closing quote.
            sources.push_back(line.Text.substr(context + 10, line.Text.find('"', context + 10) - context - 10));
        }
    });
    Log::OnLine.Add(listener);
    visit.Get<PublisherDebugOptions>().OpenThroughReminder();
    auto& status = visit.Get<IAppStatusService>();
    for (const int secondsAway : {299, 300}) {
        status.OnUnfocus();
        ClockControl::SetDate(DateTime::UtcNow() + TimeSpan::FromSeconds(secondsAway));
        status.OnFocus();
    }
    // The log outlives this test and the listener refers to the local sources, so it has to be
    // taken off before they go.
    Log::OnLine.Remove(listener);
    Log::SetLowestLevel(LogLevel::Info);
    EXPECT_THAT(sources, testing::ElementsAre("interactive_notification CraftPlastic", "icon"));

    EventHolder<CraftEvent::OnTimerSkip>::CallEvent({"CraftPlastic"});
    visit.Play(0.2);
    // The clock was moved on by 599 seconds in between, yet only the 900 of the skip are missing.
    // The reminder follows what the craft has left and not the time spent away.
    EXPECT_NEAR(planned().value_or(0), *whole - 900, 2);
    EventHolder<CraftEvent::OnTimerSkip>::CallEvent({"CraftPlastic"});
    visit.Play(0.2);
    EXPECT_FALSE(planned()) << "she knows";
}

}  // namespace
}  // namespace game
