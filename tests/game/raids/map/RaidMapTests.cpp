/*
 * Tests the raid map itself: how the planet turns under the thumb, how a tap finds a raid, when a
 * raid opens before her eyes, and how the map answers quests, requests and interruptions. A small
 * helper starts a game with some raids already won, opens the map and swipes over it; a recording
 * panel takes the place of the real one where only the chosen raid matters. Time moves only when a
 * test plays it, so each press or change is followed by enough frames for the map to settle, or by
 * deliberately few to catch it in between. Labels and the planet's corridor are checked at the end
 * without a running game.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/screen/Screen.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/guidance/ITutorialRegistry.h"
#include "game/localization/LocalizationService.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/RaidMainInfo.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/map/IRaidPanel.h"
#include "game/raids/map/RaidMapLabels.h"
#include "game/raids/map/markers/RaidMapCompletedConnectionsHelper.h"
#include "game/raids/map/markers/RaidMapPointMarkerView.h"
#include "game/raids/map/markers/RaidMapRaidMarkerController.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/ITaskProviderUpdater.h"
#include "game/tasks/TaskData.h"
#include "support/OpenMap.h"
#include "support/Visit.h"

namespace game {
namespace {

// Counts through the lands, 15 raids to each: 15 gives td_b1_15 and 16 gives td_b2_1. Numbers
// start at 1.
std::string DefenseRaid(int number) {
    return "td_b" + std::to_string((number - 1) / 15 + 1) + "_" + std::to_string((number - 1) % 15 + 1);
}
void Win(Visit& visit, const std::string& raidId) {
    auto& save = visit.Get<TowerDefenseRaidSaveHandler>();
    save.IncrementCompleted(raidId);
    save.InstantlySave();
}

/// A player with the map before her.
struct Looking {
    explicit Looking(VisitOptions options = {}, int won = 0)
        : Player(options), FramesPerSecond(options.FramesPerSecond) {
        // Stored before the map is built, so it comes up with these wins in place. With 45 all
        // three lands are won.
        for (int i = 1; i <= won; ++i) Win(Player, DefenseRaid(i));
        Map.emplace([this](double seconds) { Player.Play(seconds); });
        Player.Play(1);
    }
    /// In shares of the screen's height, from its middle.
    void Swipe(Vector2 from, Vector2 to, double seconds = 0.3) {
        const Vector2 size(Screen::Current()->Size());
        // Both directions are measured by the height, so a swipe has the same shape on a wide and
        // on a narrow screen. On 1920 by 1080 the share {0.05, 0.4} becomes the place (1014, 972).
        const auto place = [&](Vector2 share) { return size / 2 + share * size.Y; };
        TestHand hand = Player.Hand();
        hand.Press(place(from));
        Player.Play(1.0 / FramesPerSecond);
        // The swipe takes the same time at any frame rate: 0.3 seconds are 9 moves at 30 a second
        // and 43 at 144, rounded from 43.2.
        const int frames = static_cast<int>(std::lround(seconds * FramesPerSecond));
        for (int i = 1; i <= frames; ++i) {
            hand.Move(place(Lerp(from, to, static_cast<float>(i) / static_cast<float>(frames))));
            Player.Play(1.0 / FramesPerSecond);
        }
        hand.Release(place(to));
        // The planet gets time to run out before anyone measures it.
        Player.Play(1.5);
    }
    Quaternion Turn() { return Find<RaidMapElementsController>()->Owner().Parent()->Transform().Rotation(); }

    Visit Player;
    int FramesPerSecond;
    std::optional<OpenMap> Map;
};

// The same swipes are made at different frame rates and on screens of 16:9, 4:3 and 21:9. The
// first machine sets the two turns to compare with, one at the far end and one back at the start,
// and the others must come within 1 of them.
TEST(RaidMap, TurnsUnderTheThumbAlikeOnEveryMachine) {
    const auto machineOf = [](int width, int height, int framesPerSecond) {
        return VisitOptions{.Size = {width, height}, .FramesPerSecond = framesPerSecond};
    };
    std::optional<Quaternion> ice;
    std::optional<Quaternion> home;
    for (const VisitOptions& machine :
         {machineOf(1920, 1080, 30), machineOf(1920, 1080, 144), machineOf(1280, 960, 60), machineOf(2520, 1080, 60)}) {
        SCOPED_TRACE(testing::Message() << machine.Size.X << " wide, " << machine.FramesPerSecond << " a second");
        Looking looking(machine, 45);
        Localization::Instance()->SetLanguages(GameLanguage::German);
        for (int i = 0; i < 3; ++i) looking.Swipe({0.05f, 0.4f}, {0.05f, -0.4f});
        EXPECT_TRUE(looking.Player.IsShown("td_b3_3/Body"));
        for (int i = 0; i < 2; ++i) looking.Swipe({0.4f, 0.1f}, {-0.4f, 0.1f});
        if (!ice) ice = looking.Turn();
        EXPECT_LT(Angle(looking.Turn(), *ice), 1);
        looking.Player.Press("td_b3_15");
        looking.Player.Play(1);
        // The press has opened a panel over the map, which has to go before the thumb can swipe
        // there again.
        looking.Map->Part<RaidMapRaidMarkerController>().HidePanels();
        for (int i = 0; i < 5; ++i) looking.Swipe({0.05f, -0.4f}, {0.05f, 0.4f});
        EXPECT_TRUE(looking.Player.IsShown("td_b1_1/Body"));
        if (!home) home = looking.Turn();
        EXPECT_LT(Angle(looking.Turn(), *home), 1);
    }
}

// Remembers which raid it was asked to show and keeps the function that reports its closing. An
// empty Shown means that no panel is up. Calling Close plays the part of her closing it, while
// Hide only clears the name.
struct Panel final : Object, IRaidPanel {
    std::string Shown;
    Delegate<void()> Close;
    void Show(const Ptr<RaidMainInfo>& raid, bool, Delegate<void(const ResourceCapacity&)>,
              Delegate<void()> close) override {
        Shown = raid->RaidId;
        Close = close;
    }
    void Hide() override { Shown = ""; }
};

TEST(RaidMap, FindsEachRaidAndFliesToIt) {
    Looking looking({.Size = {1280, 960}, .FramesPerSecond = 30}, 45);
    const auto panel = New<Panel>();
    // The same panel serves in both places, so it catches defense raids and loot raids alike.
    looking.Map->Part<RaidMapRaidMarkerController>().SetPanels(Ref<IRaidPanel>(*panel), Ref<IRaidPanel>(*panel));
    const auto points = FindAll<RaidMapRaidPoint>();
    // The 45 defense raids are won, 15 in each of three lands, and 12 more points make up the 57.
    EXPECT_EQ(points.size(), 57u);
    EXPECT_EQ(looking.Map->Registry().CompletedPointCount(), 45);
    for (const Ref<RaidMapRaidPoint>& point : points) {
        const std::string id = point->RaidId();
        SCOPED_TRACE(id);
        looking.Map->Planet().CenterOnPoint(point->UiAnchor(), false);
        looking.Player.Play(0.8);
        const Vector2 middle = Vector2(Screen::Current()->Size()) / 2;
        EXPECT_LT(Distance(looking.Player.PlaceOf(id + "/Body"), middle), 12);
        looking.Player.Press(id);
        EXPECT_EQ(panel->Shown, id);
        // Tells the markers that the panel was closed, as the real one would, before the planet is
        // dragged again.
        panel->Close();
        looking.Player.Play(0.4);
        // The next drag takes it up where it is.
        looking.Map->Planet().BeginDrag();
        looking.Map->Planet().Drag({1, 0});
        looking.Player.Play(0.4);
        EXPECT_LT(Distance(looking.Player.PlaceOf(id + "/Body"), middle), 14);
        looking.Map->Planet().EndDrag(false);
    }
}

// The way of the thumb decides: 15 pixels still count as a tap and open the panel, 60 turn the
// planet and open nothing. Then a drag is held while something breaks in on it.
TEST(RaidMap, ASlipOfTheThumbIsATapAndWhatInterruptsADragEndsIt) {
    Looking looking;
    Visit& player = looking.Player;
    const auto panel = New<Panel>();
    auto& markers = looking.Map->Part<RaidMapRaidMarkerController>();
    markers.SetPanels(Ref<IRaidPanel>(*panel), {});
    const auto slip = [&](Vector2 way) {
        const Vector2 place = player.PlaceOf("td_b1_1/Body");
        player.Hand().Press(place);
        player.Play(0.05);
        player.Hand().Move(place + way);
        player.Play(0.05);
        player.Hand().Release(place + way);
        player.Play(0.05);
    };
    slip({15, 0});
    EXPECT_EQ(panel->Shown, "td_b1_1");
    // Clears the recorded name, so that the empty text after the next slip proves that nothing was
    // shown again.
    panel->Hide();
    markers.HidePanels();
    const Quaternion before = looking.Turn();
    slip({60, 0});
    player.Play(1);
    EXPECT_EQ(panel->Shown, "") << "it was a drag";
    EXPECT_GT(Angle(looking.Turn(), before), 1);

    // Whatever happens in the middle of a drag, nothing jumps, and the planet doesn't hang on the thumb.
    Screen& screen = player.Get<Screen>();
    const Vector2Int size = screen.Size();
    const std::pair<const char*, std::function<void()>> interruptions[] = {
        {"the window loses the focus",
         [&] {
             // The loss of focus is made by hand and given straight to the input, so no real
             // window has to lose it.
             SDL_Event event{.type = SDL_WINDOWEVENT};
             event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
             player.Get<Input>().Take(event);
         }},
        {"the window gets smaller", [&] { screen.SetSize({1280, 960}); }},
        {"another language", [] { Localization::Instance()->SetLanguages(GameLanguage::German); }},
        {"the map closes and opens",
         [&] {
             looking.Map->Close();
             looking.Map->Open();
         }},
    };
    for (const auto& [name, interrupt] : interruptions) {
        SCOPED_TRACE(name);
        looking.Map->Planet().SnapToRest();
        const Vector2 place = Vector2(screen.Size()) * 0.4f;
        player.Hand().Press(place);
        player.Play(0.05);
        player.Hand().Move(place + Vector2{0, 40});
        player.Play(0.5);
        const Quaternion held = looking.Turn();
        interrupt();
        player.Play(0.5);
        // The drag is only 40 pixels long. Reopening the map snaps the planet back to rest, so the
        // limit of 4 leaves room for losing that short way, but not for a jump.
        EXPECT_LT(Angle(looking.Turn(), held), 4);
        // Worked out again from the present size, because one of the interruptions makes the
        // screen smaller while the thumb is down.
        player.Hand().Release(Vector2(screen.Size()) * 0.4f);
        player.Play(1);
        EXPECT_FALSE(looking.Map->Planet().IsDragging());
        EXPECT_LT(Angle(looking.Turn(), held), 4);
        // Gives the next interruption the screen it started with.
        screen.SetSize(size);
        player.Play(0.1);
    }
}

// With three raids won the present one is td_b1_4. She scrolls away and presses a locked raid: a
// message comes instead of the panel, and the planet goes back to where it lay before the swipe.
TEST(RaidMap, ALockedRaidLeadsBackToThePresentOne) {
    Looking looking({}, 3);
    const auto panel = New<Panel>();
    looking.Map->Part<RaidMapRaidMarkerController>().SetPanels(Ref<IRaidPanel>(*panel), {});
    const Quaternion rest = looking.Turn();
    looking.Swipe({0, 0.3f}, {0, -0.1f});
    EXPECT_TRUE(looking.Map->Planet().IsScrolledUp());
    looking.Player.Press("td_b1_11");
    looking.Player.Play(0.5);
    EXPECT_TRUE(looking.Player.IsShown("informer/Message"));
    looking.Player.Play(2);
    EXPECT_EQ(panel->Shown, "");
    EXPECT_LT(Angle(looking.Turn(), rest), 1);
    EXPECT_FALSE(looking.Map->Registry().TryFocusRaid("td_b9_1")) << "a raid of an older version";
}

/// Raids won one after the other, while the map is looked at or not, and the game is closed in between.
TEST(RaidMap, EachRaidOpensBeforeHerEyesOnceAndNoneTooEarly) {
    std::map<std::string, int> openings;
    std::map<std::string, RaidMapRaidState> seen;
    std::set<std::string> won;
    // Runs after each frame and compares what each point displays with the frame before. This way
    // an opening is counted at the moment it happens, even one that is over before the test looks.
    const auto watch = [&] {
        const auto points = FindAll<RaidMapRaidPoint>();
        // Without a map there is nothing to compare with. After a restart the points are met as
        // new, so their states don't count as changes.
        if (points.empty()) seen.clear();
        for (const Ref<RaidMapRaidPoint>& point : points) {
            const RaidMapRaidState now = point->DisplayedState();
            // A raid met for the first time is entered with its present state, so the exchange
            // below finds no change and no opening is counted.
            const auto [before, isFirst] = seen.try_emplace(point->RaidId(), now);
            if (std::exchange(before->second, now) == now || now != RaidMapRaidState::Opened) continue;
            ++openings[point->RaidId()];
            const auto marker = Find<RaidMapRaidMarkerController>()->Owner().FindBelow(point->RaidId());
            EXPECT_TRUE(marker->Get<RaidMapPointMarkerView>()->IsVisible()) << point->RaidId() << " opened unseen";
        }
        for (const Ref<RaidMapRaidPoint>& from : points) {
            // A raid may look open only if each raid with a line to it is won. One line from a
            // raid that isn't won is enough to fail.
            for (const RaidMapConnector& way : from->Connectors()) {
                if (way.ToRaid->DisplayedState() != RaidMapRaidState::Locked) {
                    EXPECT_TRUE(won.contains(from->RaidId())) << way.ToRaid->RaidId() << " is open too early";
                }
            }
        }
    };
    // The watcher reaches into the three containers above, which therefore have to exist before
    // the visit and outlive it.
    Visit visit({.FramesPerSecond = 30, .AfterFrame = watch});
    Random chance(5);
    std::optional<OpenMap> map;
    const auto look = [&] {
        map.emplace([&](double seconds) { visit.Play(seconds); });
        visit.Play(2);
    };
    look();
    for (int number = 1; number <= 24; ++number) {
        // Before each win there are three equally likely cases: the game is closed and started
        // again, the map is only closed and reopened, or it simply stays open. The second draw is
        // one in two of the remaining two thirds.
        if (chance.Range(0, 3) == 0) {
            map->Close();
            chance.Range(0, 2) == 0 ? visit.ComeBack() : visit.BreakDown();
            look();
        } else if (chance.Range(0, 2) == 0) {
            map->Close();
            map->Open();
            visit.Play(2);
        }
        Win(visit, DefenseRaid(number));
        // No frame is played between the win and this entry, so the watcher can't see the raid won
        // without finding it in the set.
        won.insert(DefenseRaid(number));
    }
    map->Close();
    map->Open();
    visit.Play(1);
    // A raid opens only while it can be seen, so the planet is led past the won stretch and waits
    // at each stop. Openings still held back get their chance here.
    for (const char* place : {"td_b1_2", "td_b1_8", "td_b1_14", "td_b2_3", "td_b2_8"}) {
        map->Planet().CenterOnPoint(map->Point(place).UiAnchor(), false);
        visit.Play(2);
    }
    for (const Ref<RaidMapRaidPoint>& point : FindAll<RaidMapRaidPoint>()) {
        const bool isNew = point->DisplayedState() == RaidMapRaidState::Opened;
        // After the tour nothing may be pending: what is displayed is how things stand. A raid
        // that is open now must have opened exactly once, and no other more than once; a raid
        // never counted reads as 0.
        EXPECT_EQ(point->DisplayedState(), point->CurrentState()) << point->RaidId();
        EXPECT_LE(openings[point->RaidId()], 1) << point->RaidId();
        if (isNew) EXPECT_EQ(openings[point->RaidId()], 1) << point->RaidId();
    }
}

TEST(RaidMap, TheRaidOfThePresentQuestCallsHer) {
    Looking looking({.Size = {720, 1280}, .FramesPerSecond = 30}, 1);
    const std::filesystem::path folder = Files::DataFolder() / "quest";
    // One quest for a raid she can reach after her single win and one for a raid that is still
    // locked. They are written as files so that they load by name like the game's own quests.
    for (const std::string raidId : {"loot_1", "loot_4"}) {
        Files::Write(folder / ("About_" + raidId + ".json"),
                     R"({ "type": "LootRaidStartTaskData", "Id": "fly", "RaidId": ")" + raidId + "\" }");
    }
    AssetStore::Current().AddRoot(folder);
    ITaskProvider& quests = looking.Player.Get<ITaskProviderUpdater>().Current();
    // The short play comes first, because the map needs frames to take up the change of quest
    // before its targets are counted.
    const auto targets = [&] {
        looking.Player.Play(0.1);
        return looking.Player.Get<ITutorialRegistry>().Get("raid_map_point_tutorial").size();
    };
    EXPECT_EQ(targets(), 0u);
    for (const auto& [raidId, called] : {std::pair("loot_1", "loot_1"), {"loot_4", "td_b1_2"}}) {
        SCOPED_TRACE(raidId);  // who can't fly there yet is called to what she must win first
        const Ptr<ITask> quest =
            Assets::Load<TaskData>(std::string("About_") + raidId)->CreateTask(Scenes::ActiveContainer());
        quests.OnTaskStart(*quest, true);  // without its hint
        EXPECT_EQ(targets(), 1u);
        EXPECT_TRUE(looking.Player.IsShown(std::string(called) + "/Attention"));
        EXPECT_TRUE(looking.Player.CanPress(called)) << "also on an upright screen";
        looking.Player.Get<ITutorialProvider>().ShowTutorial("raid_map_point_tutorial", true);
        // Three long swipes carry the raid out of sight. The hand then moves to the return button,
        // and goes back to the raid once that was pressed.
        for (int i = 0; i < 3; ++i) looking.Swipe({0, 0.4f}, {0, -0.4f});
        EXPECT_TRUE(looking.Player.IsShown("Return/TutorialPointer")) << "she has turned it away";
        looking.Player.Press("Return");
        looking.Player.Play(2);
        EXPECT_TRUE(looking.Player.IsShown(std::string(called) + "/TutorialPointer"));
        // Completed within the round, because the next one starts another quest with the same Id.
        quests.OnTaskComplete(*quest, false);
        EXPECT_EQ(targets(), 0u);
        EXPECT_FALSE(looking.Player.IsShown("Attention"));
    }
}

// The request is made twice. At first the planet still has to turn before the raid can be seen;
// the second time it already lies before her. The leap has to be visible in both cases, so it
// can't simply start with the request.
TEST(RaidMap, ALockedRaidThatSheAskedForLeapsUpWhenItIsInSight) {
    Looking looking({.FramesPerSecond = 60}, 1);
    for (const char* where : {"behind the horizon", "before her"}) {
        looking.Map->Registry().TryFocusRaid("loot_7");
        float largest = 0;
        for (int frame = 0; frame < 240; ++frame) {
            looking.Player.Play(1.0 / 60);
            // Only frames in which the raid is shown count, so a leap that runs its course behind
            // the horizon leaves the largest size at 0 and fails.
            if (!looking.Player.IsShown("loot_7/Body")) continue;
            largest = std::max(largest, looking.Player.Element("loot_7/Body")->LocalScale().X);
        }
        EXPECT_GT(largest, 1.3f) << where;
    }
}

// The map is opened by a request and has to stand at the raid as soon as it counts as open. A
// planet that went on turning would carry the next raid away from under her thumb, so td_b1_8 may
// move by less than 10 pixels in the second that follows.
TEST(RaidMap, ComesWithTheRaidThatSheAskedForAndStandsStillUnderHerThumb) {
    Looking looking({.Size = {1280, 720}, .FramesPerSecond = 60}, 7);
    Visit& player = looking.Player;
    looking.Map->Close();
    player.Get<IRaidMapService>().SetFutureButtonUnlocked();
    player.Get<IMessagingService>().Publish(OpenRaidForResourceMessage{"td_b1_10", {}});
    // Plays no longer than needed, so that the place is measured at the very moment the map is
    // open. The test ends here if that takes more than 2 seconds.
    ASSERT_TRUE(player.PlayUntil([&] { return player.Get<IRaidMapService>().IsOpen(); }, 2));
    const Vector2 middle = Vector2(Screen::Current()->Size()) / 2;
    EXPECT_LT(Distance(player.PlaceOf("td_b1_10/Body"), middle), 30);
    const Vector2 next = player.PlaceOf("td_b1_8/Body");
    player.Play(1);
    EXPECT_LT(Distance(player.PlaceOf("td_b1_8/Body"), next), 10);
    player.Press("td_b1_8");
    player.Play(1);
    EXPECT_TRUE(player.IsShown("RaidPanel"));
}

// Two quick taps: one comes 0.15 seconds after the map was called and must do nothing, the other
// hits a raid that is open already but still looks locked. That one has to bring the panel, so a
// tap goes by how the raid stands and not by its picture.
TEST(RaidMap, AnswersAQuickThumbAsThingsStand) {
    Looking looking({.FramesPerSecond = 60});
    Visit& player = looking.Player;
    const auto tap = [&](std::string_view raidId) {
        const Vector2 place = player.PlaceOf(std::string(raidId) + "/Body");
        player.Hand().Press(place);
        player.Play(0.05);
        player.Hand().Release(place);
        player.Play(0.5);
    };
    looking.Map->Close();
    Win(player, "td_b1_1");
    player.Get<IRaidMapService>().OpenAsync().Forget();
    player.Play(0.15);
    tap("td_b1_1");
    EXPECT_FALSE(player.IsShown("RaidPanel")) << "the map isn't there yet";
    const RaidMapRaidPoint& next = looking.Map->Point("td_b1_2");
    // If the raid had already changed its look, the tap below would prove nothing, so the test
    // stops here in that case.
    ASSERT_EQ(next.DisplayedState(), RaidMapRaidState::Locked) << "it opens before her eyes";
    tap("td_b1_2");
    EXPECT_TRUE(player.IsShown("RaidPanel"));
}

TEST(RaidMap, IsLeftStepByStepAndNothingStaysOverTheCamp) {
    Looking looking({.FramesPerSecond = 30}, 5);
    Visit& player = looking.Player;
    const auto escape = [&] {
        // The key stays down for 0.1 seconds, about three frames, and the second after its release
        // lets the window go.
        player.Hand().PressKey(SDLK_ESCAPE);
        player.Play(0.1);
        player.Hand().ReleaseKey(SDLK_ESCAPE);
        player.Play(1);
    };
    const auto askForPower = [&] {
        player.Press("td_b1_6");
        player.Play(1);
        player.Press("RaidPanel/Start");
        player.Play(1);
        EXPECT_TRUE(player.IsShown("GetPower/Panel"));
    };
    askForPower();
    // In the order in which they lie over each other. One press of the key may close just the
    // topmost, so each must still be there when its turn comes.
    for (const char* top : {"GetPower/Panel", "RaidPanel", "RaidMapWindow"}) {
        ASSERT_TRUE(player.IsShown(top));
        escape();
        EXPECT_FALSE(player.IsShown(top));
    }
    looking.Map->Open();
    player.Play(1);
    askForPower();
    // Leaves the map directly while two windows are still open over it. They have to go along with
    // it.
    player.Press("CloseMap");
    player.Play(1);
    EXPECT_FALSE(player.IsShown("GetPower/Panel")) << "the game runs on behind it";
}

/// What designers and older versions may leave behind.
TEST(RaidMap, LivesWithPlacesThatDontFit) {
    Looking looking({.FramesPerSecond = 30}, 2);
    IRaidMapRaidPointRegistry& registry = looking.Map->Registry();
    const auto place = [&](std::string_view id) { return Ref<SceneObject>(looking.Map->Point(id).Owner()); };
    // One that goes while it opens, and another that goes while the camera is there.
    Win(looking.Player, "td_b1_3");
    looking.Map->Close();
    looking.Map->Open();
    looking.Player.Play(0.2);
    // The point is gone while the openings are running. The one after it must not get stuck, so
    // td_b1_4 still has to open.
    Destroy(place("loot_3"));
    looking.Player.Play(1);
    EXPECT_EQ(looking.Map->Point("td_b1_4").DisplayedState(), RaidMapRaidState::Opened);
    EXPECT_TRUE(registry.TryFocusRaid("td_b1_4"));
    // Destroyed just after the camera was sent to it. The registry must forget it, and the planet
    // must not stay bound to a place that is gone, which the swipe below shows.
    Destroy(place("td_b1_4"));
    looking.Player.Play(1);
    EXPECT_FALSE(registry.TryFocusRaid("td_b1_4"));
    // Fits the 45 defense raids less td_b1_4; the lost loot_3 makes no difference to this number.
    EXPECT_EQ(registry.TotalPointCount(), 44);
    looking.Swipe({0, 0.2f}, {0, -0.1f});
    EXPECT_TRUE(looking.Map->Planet().IsScrolledUp()) << "the thumb turns the planet again";

    // Lines that lead in a circle.
    std::vector<RaidMapConnection> circle;
    const auto points = FindAll<RaidMapRaidPoint>();
    // Three lines, from point 0 to 1, from 1 to 2 and from 2 back to 0. There is no end to reach,
    // so this part passes by coming back from the frames played below.
    for (size_t i = 0; i < 3; ++i) circle.push_back({points[i], points[(i + 1) % 3], {}, {}, false});
    looking.Map->Part<RaidMapCompletedConnectionsHelper>().SetConnections(circle);
    looking.Player.Play(0.5);
}

TEST(RaidMap, CallsRaidsByNumberAndName) {
    // The level counts on through the lands, 15 to each: land 2 with raid 5 gives 15 + 5 = 20.
    // Capitals and a word in between make no difference. Loot raids, land 0 and an empty id have
    // no level.
    const std::pair<const char*, const char*> levels[] = {{"td_b2_5", "20"}, {"B1_1", "1"}, {"b2_boss_4", "19"},
                                                          {"loot_3", ""},    {"b0_4", ""},  {"", ""}};
    for (const auto& [id, level] : levels) EXPECT_EQ(RaidMapLabels::LevelOf(id), level) << id;
    // The last word of the name is kept, in capitals, and a number after the hyphen gets a space
    // on both sides: "Old Town - 3" loses "Old". A name without a number stays a single word.
    const std::pair<const char*, const char*> captions[] = {
        {"Old Town - 3", "TOWN - 3"}, {"Forest-2", "FOREST - 2"}, {"swamp", "SWAMP"}, {"", ""}};
    for (const auto& [name, caption] : captions) EXPECT_EQ(RaidMapLabels::CaptionOf(name), caption) << name;
}

TEST(RaidMap, TheCorridorIsNarrowBelowAndWideAtTheTop) {
    const RaidMapCorridorConfig corridor;
    // Each row gives the angles asked for and those allowed. Upwards they stay between -40 and 0.
    // Sideways 4 is the limit at -10 and still at -23, and 70 at -40. Halfway between those, at
    // -31.5, an even growth would give 37; the expected 50.67 is 4 + 66 × 0.707, so the corridor
    // widens quickly at first and then more slowly.
    const float cases[][4] = {{50, -40, 50, -40}, {80, -40, 70, -40},          {-80, -40, -70, -40},
                              {10, -10, 4, -10},  {10, -23, 4, -23},           {0, 5, 0, 0},
                              {0, -50, 0, -40},   {60, -31.5f, 50.67f, -31.5f}};
    for (const auto& [across, up, nearAcross, nearUp] : cases) {
        const RaidMapPlanetAngles allowed = corridor.Clamp(0, {across, up});
        EXPECT_NEAR(allowed.Horizontal, nearAcross, 0.1f) << across << ", " << up;
        EXPECT_NEAR(allowed.Vertical, nearUp, 0.1f) << across << ", " << up;
    }
}

}  // namespace
}  // namespace game
