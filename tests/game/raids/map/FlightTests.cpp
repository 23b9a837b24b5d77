/*
 * Plays the way from the camp over the raid map into a raid and back, and checks fuel, goods,
 * windows and the active scene along it. The fixture holds one running game and, once LookAtMap
 * has been called, the open map over it. Tests prepare progress through the game's services, then
 * press and let time play before they look, since windows, flights and messages need frames to
 * come and go. One test compares raid data with the order of the quests instead, and a long random
 * run checks that map, pause, fog and fuel agree whatever is pressed.
 */
#include "engine/drawing/RenderSettings.h"
#include "engine/interface/Canvas.h"
#include "game/core/InputEvents.h"
#include "game/core/PauseService.h"
#include "game/economy/IMilestonesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/home/stations/IFuelService.h"
#include "game/home/stations/ITransportService.h"
#include "game/loot/IResourceSourceProvider.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/tasks/ITask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskPool.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "support/OpenMap.h"
#include "support/Visit.h"

// From the camp over the raid map to a raid, and home.

namespace game {
namespace {

class Flight : public testing::Test {
protected:
    explicit Flight(VisitOptions options = {.FramesPerSecond = 30}) : Player(std::move(options)) {}

    // Builds the map helper anew, which also opens the map, so a test can call this again after
    // the game was closed or a window led her away.
    void LookAtMap() {
        Map.emplace([this](double seconds) { Player.Play(seconds); });
        Player.Play(1.5);
    }
    void Win(const std::string& raidId) {
        Player.Get<TowerDefenseRaidSaveHandler>().IncrementCompleted(raidId);
        Player.Get<TowerDefenseRaidSaveHandler>().InstantlySave();
    }
    int Fuel() { return Player.Get<IFuelService>().CurrentFuel(); }
    // Waits for the message to come in, reads it, and only then plays on for 3 seconds, so that
    // the next question isn't answered by the old text. No message gives an empty text. Each call
    // moves the game on by 3.3 seconds.
    std::string Said() {
        Player.Play(0.3);
        const std::string text = Player.IsShown("informer/Message")
                                     ? Player.Element("informer/Message")->Owner().GetBelow<Label>()->Text()
                                     : "";
        Player.Play(3);
        return text;
    }
    // The walk of 1.5 along Z comes last because the flags alone wouldn't show that she can really
    // move again.
    void ExpectCamp() {
        EXPECT_FALSE(Player.Get<PauseService>().IsPaused());
        EXPECT_TRUE(RenderSettings::Current().Fog);
        EXPECT_TRUE(HeroControl::IsFree());
        const Vector3 start = Player.Hero().GetPosition();
        Player.WalkTo(start + Vector3{0, 0, 1.5f});
    }

    UISMController& Screens() { return Player.Get<UISMController>(); }
    int Goods() { return Player.CountOf("Wood") + Player.CountOf("Scrap"); }
    /// Whatever lies there gets it.
    void PressSomething(Random& random) {
        // The button only supplies a place: the tap goes through the hand to the middle of its
        // rectangle, so a window lying over it has its effect. Over the map the choice is narrowed
        // first, or taps would be spent on distant raids and on buttons that belong to the camp.
        std::vector<Ref<BaseButton>> buttons = FindAll<BaseButton>();
        // Range leaves out its upper end for whole numbers, as the index further down needs, so
        // this is one chance in four. The number is drawn only while the trunk is open.
        if (Player.IsShown("TrunkWindow/Claim") && random.Range(0, 4) == 0) return Player.Press("TrunkWindow/Claim");
        if (Player.IsShown("RaidMapWindow")) {
            std::erase_if(buttons, [](const auto& button) {
                SceneObject& object = button->Owner();
                const std::string& name = object.Name();
                const bool isFar = object.Parent()->Name() == "Markers" && name != "loot_1" && name != "td_b1_3";
                return isFar || object.Root()->Name() != "RaidMap";
            });
        }
        if (buttons.empty()) return;
        const RectTransform& rect =
            *RectOf(*buttons[static_cast<size_t>(random.Range(0, static_cast<int>(buttons.size())))]);
        const auto corners = rect.WorldCorners();
        // Corners 0 and 2 lie opposite each other, so half their sum is the middle of the button.
        const Vector2 place = ToScreen(rect.Canvas()->CameraInUse(), (corners[0] + corners[2]) / 2);
        Player.Hand().Press(place);
        Player.Play(0.04);
        Player.Hand().Release(place);
    }

    void KnowTrunk() { Player.Get<IMilestonesService>().Reach("extraction.first_extraction_tutorial_done"); }

    Visit Player;
    std::optional<OpenMap> Map;
};

// Fuel is taken on arrival and not at the start: it is still 100 right after the press and 90 once
// the raid is there. The win then has to show on the map she returns to, and only after the
// curtain is up.
TEST_F(Flight, IsPaidWhenSheIsThereAndEndsAtTheOpenMap) {
    Player.Get<IRaidMapService>().SetFutureButtonUnlocked();
    LookAtMap();
    Player.Press("td_b1_1");
    Player.Play(1);
    EXPECT_EQ(Player.TextOf("RaidPanel/Power").find('/'), std::string::npos) << "it asks for none";
    EXPECT_FALSE(Player.IsShown("RaidPanel/Ship")) << "nor for a better ship";
    Player.Press("RaidPanel/Start");
    EXPECT_EQ(Fuel(), 100);
    Player.Arrive();
    EXPECT_EQ(Scenes::ActiveName(), "DefenseRaid");
    EXPECT_EQ(Fuel(), 90);

    Player.Get<TowerDefenseRaidHandler>().CompleteRaid();
    Player.Get<TowerDefenseRaidHandler>().LeaveAfterComplete();
    Player.Arrive();
    EXPECT_TRUE(Player.IsShown("RaidMapWindow")) << "the curtain rises on it";
    // Asks what the point displays, not how the raid really stands. The two may differ for a
    // while, because the map keeps an opening back until she can watch it.
    const auto looksOpen = [](std::string_view raidId) {
        return std::ranges::any_of(FindAll<RaidMapRaidPoint>(), [&](const Ref<RaidMapRaidPoint>& point) {
            return point->RaidId() == raidId && point->DisplayedState() == RaidMapRaidState::Opened;
        });
    };
    EXPECT_FALSE(looksOpen("td_b1_2")) << "not behind the curtain";
    Player.Play(2);
    EXPECT_TRUE(looksOpen("td_b1_2") && looksOpen("loot_1"));
    EXPECT_TRUE(Player.IsShown("CloseMap/TutorialPointer"));
    Player.Press("CloseMap");
    Player.Play(0.5);
    ExpectCamp();
}

// The raid fails in two ways, first without a scene and then without its ground. The loaded data
// is changed in place and std::exchange keeps the old value, which must be put back before the
// next attempt. Fuel is read once at the end and so covers both attempts.
TEST_F(Flight, CostsNothingWhenTheRaidCantBeOpened) {
    const Ptr<RaidMainInfo> field = Assets::Load<RaidMainInfo>("Raids/Defense/td_b1_1");
    const Ptr<SceneData> scene = std::exchange(field->SceneData, {});
    Player.ExpectError("has no scene that can be opened");
    LookAtMap();
    Player.Press("td_b1_1");
    Player.Play(1);
    Player.Press("RaidPanel/Start");
    Player.Play(2);
    EXPECT_TRUE(Player.IsShown("RaidMapWindow"));
    field->SceneData = scene;

    const std::string ground = std::exchange(field->RaidChunksDataPath, "Raids/Grounds/nowhere");
    Player.ExpectError("no ground 'Raids/Grounds/nowhere'");
    Player.Press("td_b1_1");
    Player.Play(1);
    Player.Press("RaidPanel/Start");
    Player.Arrive();
    // The first wait covers the flight out, the second the way back home after the ground wasn't
    // found.
    Player.Arrive();
    field->RaidChunksDataPath = ground;
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    EXPECT_EQ(Fuel(), 100);
}

TEST_F(Flight, TellsWhatIsMissing) {
    Win("td_b1_1");
    for (int raid = 2; raid <= 15; ++raid) Win("td_b1_" + std::to_string(raid));
    LookAtMap();
    // Goes through the registry and not through a press, so the raid needn't be in sight for its
    // panel to come up.
    const auto ask = [&](const std::string& raidId) {
        Player.Get<IRaidMapRaidPointRegistry>().TryFocusRaid(raidId);
        Player.Play(1);
    };
    ask("td_b2_1");
    EXPECT_FALSE(Player.IsShown("RaidPanel/Start"));
    EXPECT_EQ(Player.TextOf("RaidPanel/Note/Text"), "Repair the portal first");
    Player.Press("RaidPanel/Note");
    Player.Play(2);
    EXPECT_FALSE(Player.IsShown("RaidMapWindow")) << "there is her quest";
    LookAtMap();
    ask("td_b1_1");
    EXPECT_FALSE(Player.IsShown("RaidPanel/Start")) << "she has won there";

    // Only her own power is named here, so the way to the squad is offered and the one to the ship
    // isn't. The next raids turn this round and ask for the ship.
    ask("loot_2");
    Player.Press("RaidPanel/Start");
    EXPECT_EQ(Said(), "Need more power");
    EXPECT_FALSE(Player.IsShown("Ways/Ship"));
    Player.Press("Ways/Squad");
    Player.Play(1);
    EXPECT_TRUE(Player.IsShown("Squad"));
    EXPECT_FALSE(Player.IsShown("RaidMapWindow"));
    Player.Press("CloseSquad");
    Player.Play(1);

    Player.Get<ITransportService>().SetFutureButtonUnlocked();
    Map->Open();
    Player.Play(1);
    ask("loot_3");
    Player.Press("RaidPanel/Start");
    Player.Play(0.5);
    Player.Press("Ways/Ship");
    Player.Play(1);
    EXPECT_TRUE(Player.IsShown("TransportWindow")) << "the raid asks for a better ship";
    Player.Press("TransportWindow/Close");
    Player.Play(1);

    Map->Open();
    Player.Play(1);
    const Ptr<RaidMainInfo> wood = Assets::Load<RaidMainInfo>("Raids/Loot/loot_1");
    // Level 2 is asked for just during this check, to get a raid for which her power is enough and
    // the ship alone falls short.
    const int shipLevel = std::exchange(wood->TransportLevelRequired, 2);
    ask("loot_1");
    Player.Press("RaidPanel/Start");
    EXPECT_EQ(Said(), "Raise the Magpie to level 2") << "she herself is strong enough";
    EXPECT_TRUE(Player.IsShown("Ways/Ship"));
    wood->TransportLevelRequired = shipLevel;
    Map->Close();

    // Leaves exactly 5, however much there was. A flight to loot_1 costs more: the claim in the
    // next test takes 12, from 100 down to 88.
    Player.Get<IFuelService>().TryConsumeFuel(Fuel() - 5);
    Map->Open();
    Player.Play(1);
    ask("loot_1");
    Player.Press("RaidPanel/Start");
    EXPECT_EQ(Said(), "Not enough fuel");
    EXPECT_EQ(Fuel(), 5);
    // Fuel is still too low here, yet she is told about the visits, so those are looked at first.
    // She has made none of the two that are needed.
    Player.Press("AutoLoot/Send");
    EXPECT_EQ(Said(), "2 more until she flies alone");
}

// Two finished visits let the ship fly alone. Sending it costs nothing yet: when the game is
// closed with the trunk open, she still has 100 fuel and no wood. Only the claim after the second
// sending takes the fuel and stores the goods.
TEST_F(Flight, OfTheShipAloneIsPaidWithTheClaim) {
    Win("td_b1_1");
    KnowTrunk();
    for (int visit = 0; visit < 2; ++visit) Player.Get<ILootRaidService>().MarkRaidCompleted("loot_1");
    const auto send = [&] {
        LookAtMap();
        Player.Press("loot_1");
        Player.Play(1);
        Player.Press("AutoLoot/Send");
        Player.Play(3);
        EXPECT_TRUE(Player.IsShown("TrunkWindow/Claim"));
    };
    send();
    Player.ComeBack();
    EXPECT_EQ(Fuel(), 100) << "closed while she chose: nothing is lost";
    EXPECT_EQ(Player.CountOf("Wood"), 0);
    send();
    Player.Give("Gems", 100);
    Player.Press("TrunkWindow/Slot5/Unlock");
    Player.Play(0.5);
    int hauls = 0;
    // Counts how often a haul is stored. It is read right after the claim and again 4 seconds
    // later, so goods that were stored a second time on the way would be noticed.
    Player.Get<IMessagingService>().Subscribe<LootRaidAutoClaimedMessage>(Bind([&] { ++hauls; }),
                                                                          SubscriptionType::Disposable);
    Player.Press("TrunkWindow/Claim");
    Player.Play(0.1);
    EXPECT_EQ(Fuel(), 88);
    EXPECT_EQ(Player.CountOf("Wood") + Player.CountOf("Scrap"), 80);
    EXPECT_EQ(hauls, 1) << "all is stored together";
    Player.Play(4);
    // Compares the offer with all the coins she has, which works because they come from this one
    // haul.
    EXPECT_EQ(Player.TextOf("RaidPanel/Cell3/Count"), "x" + std::to_string(Player.CountOf("Coins"))) << "as promised";
    EXPECT_FALSE(Player.IsShown("RaidPanel/Slot5/Locked")) << "she has bought it";
    EXPECT_EQ(hauls, 1);
    // Still the two from the beginning: a flight of the ship alone doesn't count as a visit.
    EXPECT_EQ(Player.Get<ILootRaidService>().CompletedCountById("loot_1"), 2);
    Player.Press("CloseMap");
    Player.Play(0.5);
    ExpectCamp();
}

// The quest wants two hauls, so it must still be open before the second claim and be done after
// it. The hand has to point at the button before each flight, stay away while the trunk is open,
// and not come back once the quest is finished.
TEST_F(Flight, OfTheShipAloneIsShownByTheHandOfItsQuest) {
    Win("td_b1_1");
    Win("td_b1_2");
    KnowTrunk();
    for (int visit = 0; visit < 2; ++visit) Player.Get<ILootRaidService>().MarkRaidCompleted("loot_2");
    const Ptr<ITask> quest = Assets::Load<TaskData>("TaskData/task_auto_loot")->CreateTask(Scenes::ActiveContainer());
    quest->Start();
    LookAtMap();
    Player.Press("loot_2");
    Player.Play(1.5);
    for (int haul = 0; haul < 2; ++haul) {
        EXPECT_TRUE(Player.IsShown("Send/TutorialPointer"));
        Player.Press("AutoLoot/Send");
        Player.Play(3);
        EXPECT_FALSE(Player.IsShown("Send/TutorialPointer")) << "she chooses what comes along";
        EXPECT_FALSE(quest->IsCompleted());
        Player.Press("TrunkWindow/Claim");
        Player.Play(4);
    }
    EXPECT_TRUE(quest->IsCompleted());
    EXPECT_FALSE(Player.IsShown("Send/TutorialPointer"));
}

// The panel is first opened for a raid that shows no start button, and the hand is asked for after
// that panel was closed. It must still find the button when the next raid brings it back.
TEST_F(Flight, IsShownByTheHandAfterALookAtARaidThatIsClosed) {
    Win("td_b1_1");
    LookAtMap();
    Player.Press("td_b1_1");
    Player.Play(1);
    EXPECT_FALSE(Player.IsShown("RaidPanel/Start")) << "she has won there";
    Player.Press("RaidPanel/Close");
    Player.Play(1);
    Player.Get<ITutorialProvider>().ShowTutorial("raid_map_start_button_tutorial", true);
    Player.Press("loot_1");
    Player.Play(1);
    EXPECT_TRUE(Player.IsShown("Start/TutorialPointer"));
}

TEST_F(Flight, IsAskedForByQuestsAndResources) {
    Win("td_b1_1");
    auto& messages = Player.Get<IMessagingService>();
    Player.Get<RaidMapSaveHandler>().SetFirstVisitCompleted();
    // Gives the raid whose panel is up, or an empty text for none. Even then the map may have
    // turned to a raid, so the place on the screen has to be checked apart from this.
    const auto shown = [&](const OpenRaidForResourceMessage& request) {
        messages.Publish(request);
        Player.Play(2);
        return Player.Get<IRaidMapTutorialFlowService>().ShownRaidId();
    };
    EXPECT_EQ(shown({"loot_1", {}}), "");
    EXPECT_FALSE(Player.IsShown("RaidMapWindow")) << "there is no map yet";
    Player.Get<IRaidMapService>().SetFutureButtonUnlocked();
    EXPECT_EQ(shown({"loot_12", {"loot_12", "loot_4", "loot_8"}}), "");
    // The point {960, 540} is the middle of a screen of 1920 by 1080. The raid named first in the
    // request is loot_12, so the order of the list doesn't decide. As loot_4 is still locked, it
    // is brought into view without a panel.
    EXPECT_LT(Distance(Player.PlaceOf("loot_4"), Vector2{960, 540}), 300) << "the first of them that will open";
    EXPECT_EQ(shown({"loot_1", {}}), "loot_1");
    // With td_b1_1 won, td_b1_2 is open and gets the panel, although loot_7 is the one asked for
    // and stands first in the list.
    EXPECT_EQ(shown({"loot_7", {"loot_7", "td_b1_2"}}), "td_b1_2") << "the best one is locked";
    EXPECT_EQ(shown({"loot_7", {"loot_7"}}), "") << "she is shown where it is";
    EXPECT_EQ(shown({"", {}}), "");
}

/// Else her signs lead round in a circle: the ship needs panels, and the raid that has them asks for a better ship.
TEST_F(Flight, BringsWhatABetterShipIsMadeOf) {
    auto& ship = Player.Get<ITransportService>();
    for (const auto part :
         {TransportUpgradeCategory::FuelCapacity, TransportUpgradeCategory::Engine, TransportUpgradeCategory::Trunk}) {
        for (int step = 0; step < 3; ++step) ship.ApplyPaidCategoryUpgrade(part);
    }
    // Three paid steps in each of the three parts come before this. It is asserted because the
    // checks on the ship below mean nothing if the breakthrough was refused.
    ASSERT_TRUE(ship.ApplyPaidBreakthrough()) << "so far her quests have led her";
    ship.SetFutureButtonUnlocked();
    Player.Get<IRaidMapService>().SetFutureButtonUnlocked();
    for (int raid = 1; raid <= 15; ++raid) Win("td_b1_" + std::to_string(raid));
    for (const char* land : {"td_b2_", "td_b3_"}) {
        for (int raid = 1; raid <= 15; ++raid) Win(land + std::to_string(raid));
        LookAtMap();
        Map->Close();
        for (const char* raw : {"Wood", "Scrap", "Power Cell"}) {
            const auto raids = Player.Get<IResourceSourceProvider>().GetRaidIdsByAmount(Player.Resource(raw)->ID);
            // The first raid of the provider's list is the one asked for, and the whole list goes
            // along as the choice. The request has to bring up the map by itself, so the map is
            // closed before the first one and after each.
            Player.Get<IMessagingService>().Publish(OpenRaidForResourceMessage{raids.front(), raids});
            Player.Play(2);
            Player.Press("RaidPanel/Start");
            Player.Play(0.5);
            EXPECT_TRUE(Player.IsShown("Ways/Squad")) << "she herself is too weak";
            EXPECT_FALSE(Player.IsShown("Ways/Ship")) << Player.Get<IRaidMapTutorialFlowService>().ShownRaidId();
            // Closed from the top down: the advice lies over the raid's panel, and that lies over
            // the map.
            Player.Press("GetPower/Panel/Close");
            Player.Play(0.5);
            Player.Press("RaidPanel/Close");
            Player.Play(0.5);
            Map->Close();
        }
    }
}

/// What is won before its quest asks for it would pass unpaid. A quest that joins the chain just before such a one
/// takes over its lock.
TEST(QuestRaids, WaitForTheQuestBeforeTheirs) {
    Visit visit;
    const Ptr<TaskPool> quests = Assets::Load<TaskPool>("Tasks/HomePool");
    for (const auto& [raidId, quest] : {std::pair("td_b1_2", "task_second_defense"),
                                        {"td_b1_3", "task_third_defense"},
                                        {"td_b1_4", "task_fourth_defense"},
                                        {"td_b1_5", "task_fifth_defense"}}) {
        const auto raid = Assets::Load<TowerDefenseRaidInfo>(std::string("Raids/Defense/") + raidId);
        // The lock is the quest just before the one that asks for the raid: if task_second_defense
        // stood at index 7, td_b1_2 would wait for the quest at index 6. A quest named here can't
        // be the first of the pool, since it needs one before it.
        EXPECT_EQ(raid->LockTask, quests->GetTaskData(quests->GetTaskIndex(quest) - 1)->Id()) << raidId;
    }
}

/// A child with the map: presses on everything, at any moment, and the game is closed in between.
TEST_F(Flight, LeavesNobodyBehindWhateverIsPressed) {
    Win("td_b1_1");
    KnowTrunk();
    for (int visit = 0; visit < 2; ++visit) Player.Get<ILootRaidService>().MarkRaidCompleted("loot_1");
    Player.Get<IRaidMapService>().SetFutureButtonUnlocked();
    Player.ComeBack();
    // The seed is fixed, so that a failing step comes up again in the next run.
    Random random(11);
    int flights = 0, claims = 0;
    // Ends with the first failure, since the following steps would start from a state that is
    // already wrong.
    for (int step = 0; step < 200 && !HasFailure(); ++step) {
        SCOPED_TRACE(step);
        const int fuel = Fuel(), goods = Goods();
        // In the camp there is nothing for this test to press, so the map is opened again. In any
        // other state the step goes on from wherever the last one stopped.
        if (Screens().CurrentState() == UIType::InGame) Player.Get<IRaidMapService>().OpenAsync().Forget();
        PressSomething(random);
        Player.Play(random.Range(0.f, 1.2f));
        // One step in twelve closes the game, by ComeBack or BreakDown with equal chance. The
        // random wait before it lets this happen in the middle of a movement.
        if (random.Range(0, 12) == 0) random.Range(0, 2) == 0 ? Player.ComeBack() : Player.BreakDown();
        const bool isAway = Scenes::ActiveName() != "Home";
        // Fuel may fall for two reasons only: she is on her way to a raid, or a claim has brought
        // goods in the same step.
        if (Fuel() < fuel) EXPECT_TRUE(isAway || Goods() > goods) << "fuel for nothing";
        claims += Goods() > goods;
        if (isAway) {
            ++flights;
            // A flight that is still loading is brought to its end before the raid is unloaded,
            // and the second wait takes her home. Fuel is added so that later flights aren't
            // refused for want of it.
            if (Player.Get<AsyncSceneLoader>().IsLoading()) Player.Arrive();
            Player.Get<RaidSessionController>().UnloadCurrentRaid();
            Player.Arrive();
            Player.Get<IFuelService>().AddFuel(100);
        }
        const bool isOnMap = Screens().CurrentState() == UIType::RaidMap;
        // Window, fog and screen state must tell the same story after each step, also when the
        // step ended in a restart or a flight.
        EXPECT_EQ(Player.IsShown("RaidMapWindow"), isOnMap);
        EXPECT_EQ(RenderSettings::Current().Fog, !isOnMap);
        if (isOnMap) EXPECT_TRUE(Player.Get<PauseService>().IsPaused());
    }
    // Shows that the presses led to real flights and claims. Without this the checks in the loop
    // could pass because nothing had happened.
    EXPECT_GT(flights, 0);
    EXPECT_GT(claims, 0);
}

}  // namespace
}  // namespace game
