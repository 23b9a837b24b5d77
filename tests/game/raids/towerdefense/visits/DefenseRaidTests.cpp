/*
 * Plays defense raids from the flight out to the flight home with a simulated player, and checks
 * scenes, windows, counts and save data on the way. Fly brings her into a raid; time then passes
 * through Player, in fixed steps or until a condition holds. A raid ends through Win, through
 * CompleteRaid on the handler, by giving up after a fall or by leaving, and ExpectHome checks the
 * landing. Services are mostly fetched anew from Player, since ComeBack and BreakDown end the
 * running game in the middle of a visit.
 */
#include "game/economy/timers/ITimerService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/weapons/DamageVisualizer.h"
#include "game/inventory/IInventoryService.h"
#include "game/loot/IResourceParticleService.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/lootbox/LootboxSpawnerSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/CharacterLevelEvents.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/raids/towerdefense/WaveZonesController.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"
#include "support/Newcomer.h"

// Whole visits to defense raids: what leads through them, and how they end.

namespace game {
namespace {

class DefenseRaid : public testing::Test {
protected:
    // Resolves the id, loads the raid and waits for the arrival before it looks at the scene. A
    // failed ASSERT here leaves only this helper, and the calling test runs on.
    void Fly(std::string_view id = "td_b1_1") {
        Player.Get<RaidSessionController>().LoadRaid(Player.Get<ITowerDefenseRaidInfoResolver>().TryResolve(id));
        Player.Arrive();
        ASSERT_EQ(Scenes::ActiveName(), "DefenseRaid");
        EventHolder<CharacterLevelEvents::OnUpgradeBlock>::CallEvent({});  // levels would stop the game for a choice
    }
    // Waits for the flight only when she isn't home yet, so it fits after a button as well as
    // after a restart that has already brought her there. The Bio Core belongs to the raid: none
    // may come home, however many were found.
    void ExpectHome() {
        if (Scenes::ActiveName() != "Home") Player.Arrive();
        EXPECT_EQ(Scenes::ActiveName(), "Home");
        EXPECT_EQ(Player.CountOf("Bio Core"), 0);
    }
    TowerDefenseRaidSaveHandler& Save() { return Player.Get<TowerDefenseRaidSaveHandler>(); }
    // Two victories end the free revivals: tests that call this meet Revive/Ways with its prices,
    // the others Revive/Free. They also count in GetTotalCompletedCount, so totals start at 2.
    void BeAVeteran() {
        for (int victory = 0; victory < 2; ++victory) Save().IncrementCompleted("td_b1_1");
        Save().InstantlySave();
    }
    void BeatAll() {
        // Goes over a copy, because an enemy that dies may leave the registry while the loop still
        // runs.
        for (const auto& enemy : std::vector(Player.Get<IEnemyRegistry>().Enemies())) {
            enemy->ApplyDamage({.Damage = 10'000'000});
        }
    }
    /// As it is played, but with somebody who strikes all down.
    void Win() {
        // The condition does the work as well: each time it is asked, it strikes all enemies down
        // and asks for the next wave, until the window of the victory is up.
        const bool isWon = Player.PlayUntil(
            [this] {
                BeatAll();
                Player.Get<WaveZonesController>().OnWaveStartRequested();
                ITask* task = Player.Get<ITaskProvider>().CurrentTask();
                // No turret is built here, so the task that waits for one is ended by hand.
                if (task && task->ID() == "td_b1_1_turret") task->Complete(false);
                return Player.IsShown("Won/Buttons/Continue");
            },
            200);
        ASSERT_TRUE(isWon);
        Player.Play(1);  // until she has seen it, her presses are meant for walking
    }
    // Drops loot in the world instead of adding it to her account as Give does. It counts as found
    // in this visit, and it can still be in the air when the call returns; LandAll brings it down.
    void Find(std::string_view resource, int count) {
        Player.Get<IResourceParticleService>().Drop({.Data = Player.Resource(resource), .Capacity = count}, {0, 1, 6});
    }
    // Brings down the ship, not the hero, and leaves a second for the revival window to open.
    void Fall() {
        Player.Get<TowerDefenseRaidHandler>().Transport()->ApplyDamage({.Damage = 10'000'000});
        Player.Play(1);
    }

    // A frame lasts about 0.033 s here, so the shortest wait in these tests, 0.05 s, is hardly
    // more than one frame.
    Visit Player{VisitOptions{.FramesPerSecond = 30}};
};

// Lets a Newcomer act every quarter of a second until the raid is won, and closes the game now and
// then. Two things must hold: she is never long without something to do, and after a restart she
// stands at the same task as before.
TEST_F(DefenseRaid, IsWonByWhoeverFollowsItsSignsAlsoWhenTheGameIsClosedInBetween) {
    IInventoryService& inventory = Player.Get<IInventoryService>();
    const Ptr<IInventoryItem> pistol = inventory.CreateItem("pistol_1", {InventoryRarityType::Common});
    inventory.AddItem(pistol);
    inventory.EquipItem(pistol);
    Player.Get<SquadService>().AddCardToUnit("stellaria_1", 3);
    Player.Get<SquadService>().EquipUnit("stellaria_1");
    const int quests = Player.Get<TaskSaveHandler>().GlobalTaskIndex();
    Fly();
    // The fixed seed closes the game at the same moments in each run, so a failure can be
    // repeated.
    Random random(3);
    auto newcomer = New<Newcomer>(Player);
    double lost = 0, untilClosed = random.Range(20.f, 60.f);
    while (!Player.IsShown("Won/Buttons/Continue")) {
        // Counts the seconds in a row in which she found nothing to do; one successful act sets it
        // back to 0. After 80 idle steps of 0.25 s it reaches 20, and the test fails.
        lost = newcomer->Act() ? 0 : lost + 0.25;
        Player.Play(0.25);
        ITask* task = Player.Get<ITaskProvider>().CurrentTask();
        ASSERT_LT(lost, 20) << "nothing tells her what to do: " << (task ? task->ID() : "no task");
        const bool isBetweenSteps = task && Save().IsTaskCompleted(task->ID());  // the next one begins in a moment
        // The countdown stands left of the ||, so it runs on in every step. If it ends while the
        // current task is already completed, closing is put off until another one has begun;
        // otherwise the comparison after the restart would meet the next task.
        if ((untilClosed -= 0.25) > 0 || isBetweenSteps) continue;
        untilClosed = random.Range(40.f, 90.f);
        // Copied as text before the restart, as the task itself needn't outlive the session.
        const std::string step = task ? task->ID() : "";
        Player.ComeBack();
        Player.Play(1);
        // A new one, because the old one was made for the session that has just been closed.
        newcomer = New<Newcomer>(Player);
        if (ITask* now = Player.Get<ITaskProvider>().CurrentTask()) EXPECT_EQ(now->ID(), step);
    }
    // The whole raid moves the global index on by exactly seven tasks, restarts included: none is
    // counted twice or skipped.
    EXPECT_EQ(Player.Get<TaskSaveHandler>().GlobalTaskIndex(), quests + 7);
}

// While the camera shows the way, the hero must neither walk nor be hurt, even with a thumb on the
// screen. The same press has to work as soon as the camera is back.
TEST_F(DefenseRaid, HurtsNobodyWhoIsShownWhereItLeads) {
    Fly();
    const int health = Player.Hero().Model().CurrentHealth;
    const auto looksAway = [&] { return Player.Get<CameraSMController>().IsCurrentStateTaskObserve(); };
    ASSERT_TRUE(Player.PlayUntil(looksAway));
    const Vector2 thumb{500, 300};
    Player.Hand().Press(thumb);
    Player.Play(0.1);
    Player.Hand().Move(thumb + Vector2{0, 150});  // impatient: on to the enemies, who stand 12 m ahead
    const Vector3 start = Player.Hero().GetPosition();
    ASSERT_TRUE(Player.PlayUntil([&] { return !looksAway(); }));
    // Less than half a metre is allowed while the camera is away; one second after its return it
    // must be more than 2, without a new press.
    EXPECT_LT(Distance(Player.Hero().GetPosition(), start), 0.5f);
    EXPECT_EQ(Player.Hero().Model().CurrentHealth, health);
    Player.Play(1);
    EXPECT_GT(Distance(Player.Hero().GetPosition(), start), 2) << "now she has the game, and the thumb is still there";
    Player.Hand().Release(thumb + Vector2{0, 150});
}

TEST_F(DefenseRaid, KeepsAWonWaveWhenThePowerFailsSoonAfter) {
    Fly("td_b1_2");
    // Fetches the controller at each call, so after BreakDown it asks the new session and the
    // count can only come from what was saved.
    const auto wonWaves = [&] { return Player.Get<WaveZonesController>().CompletedWaveCount(); };
    ASSERT_TRUE(Player.PlayUntil(
        [&] {
            BeatAll();
            // Asks for a wave only as long as none is won; otherwise a second one could begin
            // before the count is read.
            if (wonWaves() == 0) Player.Get<WaveZonesController>().OnWaveStartRequested();
            return wonWaves() == 1;
        },
        60));
    // One second is all the game gets to save the won wave.
    Player.Play(1);
    Player.BreakDown();
    EXPECT_EQ(wonWaves(), 1);
}

TEST_F(DefenseRaid, ShowsInAFewSecondsFromWhereEnemiesWillCome) {
    Fly();
    const auto looksAway = [&] { return Player.Get<CameraSMController>().IsCurrentStateTaskObserve(); };
    const auto camera = [] { return Camera::Main()->Owner().Transform().Position(); };
    ASSERT_TRUE(Player.PlayUntil(looksAway));
    std::vector<Vector3> flight;
    // Notes the camera's place each time the condition is asked, so an index in the flight stands
    // for a moment in time.
    const auto watch = [&] {
        flight.push_back(camera());
        return !looksAway();
    };
    EXPECT_TRUE(Player.PlayUntil(watch, 4)) << "she came to play";
    // The camera keeps this distance from what it follows. Taken from its places in the flight, it
    // leaves the point on the ground that was shown.
    const Vector3 fromHero = camera() - Player.Hero().GetPosition();  // it is back with her
    // Gives the index of the first moment at which the place was shown within 3 m, or the length
    // of the flight if it never was.
    const auto timeAt = [&](Vector3 place) {
        const auto isThere = [&](Vector3 at) { return HorizontalDistance(at - fromHero, place) < 3; };
        return std::ranges::find_if(flight, isThere) - flight.begin();
    };
    const auto firstBurrow = timeAt({-22, 0, 42}), secondBurrow = timeAt({22, 0, 46}), heart = timeAt({0, 0, 60});
    // These three comparisons also prove that each place was seen: a missing one would get the
    // length of the flight as its time, and that is less than nothing that follows.
    EXPECT_LT(firstBurrow, secondBurrow);
    EXPECT_LT(secondBurrow, heart);
    EXPECT_LT(heart, std::ssize(flight)) << "it wasn't shown";
}

TEST_F(DefenseRaid, ShowsTheBurrowFirstThatAttacksFirst) {
    std::vector<Vector3> shown;
    // Declared after the vector that its handler writes to. Locals go in reverse order, so the
    // subscription is destroyed first.
    Subscriptions sights;
    sights.Hear<CameraEvents::OnShowAsked>(Bind([&](const CameraEvents::OnShowAsked& sight) {
        for (const Ref<Transform>& place : sight.Places) shown.push_back(place->Position());
    }));
    // Flies only after subscribing, so that the first sight of the raid isn't missed.
    Fly("td_b1_4");  // it begins with the other one
    Player.Play(12);
    BeatAll();
    WaveZonesController& waves = Player.Get<WaveZonesController>();
    // Asks for the wave again and again, since the first request may come too early, until enemies
    // are there to compare with.
    ASSERT_TRUE(Player.PlayUntil([&] {
        waves.OnWaveStartRequested();
        return !waves.ActiveEnemyTransforms().empty();
    }));
    ASSERT_FALSE(shown.empty());
    // The first place of the first sight must lie within 4 m of the first enemy of the wave.
    EXPECT_LT(HorizontalDistance(shown.front(), waves.ActiveEnemyTransforms().front()->Position()), 4);
}

TEST_F(DefenseRaid, StandsAsItWasUntilSheFliesHome) {
    BeAVeteran();
    Fly();
    const auto spot = FindAll<TurretBuildSpotController>().front();
    constexpr auto built = TurretBuildSpotState::Built;
    // Only the save is written, but the spot in the scene is asked below: its state has to follow
    // the save, and CompleteRaid mustn't clear the entry while she is still there.
    Save().Data().TurretBuildSpots = {{.Id = spot->SpotId(), .Info = {.State = static_cast<int>(built)}}};
    Player.Get<TowerDefenseRaidHandler>().CompleteRaid();
    EXPECT_EQ(spot->CurrentState(), built);
    // In a raid that isn't won this button opens LeaveWindow, as the random visits below rely on.
    Player.Press("RaidExit");
    Player.Play(0.5);
    EXPECT_FALSE(Player.IsShown("LeaveWindow")) << "nothing stays behind any more";
}

// A victory must be paid and counted once, whether she presses Continue, leaves twice or loses
// power. Only the video pays the reward a second time.
TEST_F(DefenseRaid, PaysOnceAndTwiceForAVideo) {
    Fly();
    Win();
    EXPECT_EQ(Player.CountOf("Coins"), 120);
    EXPECT_EQ(Player.CountOf("Power Cell"), 1);
    EXPECT_EQ(Player.CountOf("Basic Shard"), 1);
    Player.Press("Won/Buttons/Double");
    Player.Play(1);
    // The video adds the 120 coins once more. The Power Cell is doubled too, as the 2 at home
    // shows.
    EXPECT_EQ(Player.CountOf("Coins"), 240);
    EXPECT_FALSE(Player.IsShown("Won/Buttons/Double"));
    Player.Press("Won/Buttons/Continue");
    // Leaves again after Continue has done so; the count of victories must stay at 1.
    Player.Get<TowerDefenseRaidHandler>().LeaveAfterComplete();
    ExpectHome();
    EXPECT_EQ(Save().GetCompletedCount("td_b1_1"), 1);
    EXPECT_EQ(Player.CountOf("Power Cell"), 2);

    Player.CloseNews();
    Fly("td_b1_2");
    Win();
    Player.BreakDown();  // before she has seen what it brought
    ExpectHome();
    // She never pressed Continue in the second raid, yet its 130 coins are there: the reward must
    // be saved by the time its window is up.
    EXPECT_EQ(Player.CountOf("Coins"), 240 + 130);
    EXPECT_EQ(Save().GetCompletedCount("td_b1_2"), 1);
}

// A victory takes the place of the revival window, both while it is open and while a revival is
// under way.
TEST_F(DefenseRaid, IsWonAlsoWhenSheFallsInTheSameMoment) {
    Fly();
    Fall();
    EXPECT_TRUE(Player.IsShown("Revive/Free"));
    Player.Get<TowerDefenseRaidHandler>().CompleteRaid();
    ASSERT_TRUE(Player.PlayUntil([this] { return Player.IsShown("Won/Buttons/Continue"); }));
    EXPECT_FALSE(Player.IsShown("Revive"));
    // A hero who is struck after the victory changes nothing: Continue still works, and one
    // victory is counted.
    Player.Hero().ApplyDamage({.Damage = 99999});
    Player.Play(3);
    Player.Press("Won/Buttons/Continue");
    ExpectHome();
    EXPECT_EQ(Save().GetTotalCompletedCount(), 1);

    Fly();
    Fall();
    // One victory lies behind her now and the revival is still free; it takes the two of
    // BeAVeteran to end that.
    Player.Press("Revive/Free");
    Player.Play(0.1);  // it gets dark
    Player.Get<TowerDefenseRaidHandler>().CompleteRaid();
    EXPECT_TRUE(Player.PlayUntil([this] { return Player.IsShown("Won/Buttons/Continue"); }));
}

// Without victories each fall is free, and giving up isn't offered. Hero and ship go down
// together, and one press must bring both back.
TEST_F(DefenseRaid, LetsHerGetUpForNothingAsLongAsSheLearns) {
    Fly();
    for (int fall = 0; fall < 2; ++fall) {
        Player.Hero().ApplyDamage({.Damage = 99999});
        Fall();
        Player.Play(3);
        EXPECT_TRUE(Player.IsShown("Revive/ShipDown"));
        EXPECT_FALSE(Player.IsShown("Revive/NoThanks"));
        Player.Press("Revive/Free");
        Player.Play(4);
        EXPECT_FALSE(Player.IsShown("Revive"));
        EXPECT_FALSE(Player.Hero().IsDead());
        const auto& ship = Player.Get<TowerDefenseRaidHandler>().Transport();
        EXPECT_EQ(ship->CurrentHp(), ship->MaxHp());
    }
    // The test strikes no enemy, so it is the revival that has to clear those around the ship.
    EXPECT_TRUE(Player.Get<TowerDefenseRaidHandler>().GetActiveFirstSpawnEnemies().empty()) << "all were near the ship";
}

// Goes through three falls: the first paid with the video, the second with gems, the third too
// dear. In the last two the game is also closed while the window is open.
TEST_F(DefenseRaid, AsksMoreForEachFallAndLetsHerGiveUp) {
    BeAVeteran();
    Player.Give("Gems", 95);
    Fly();
    Find("Coins", 5);
    Fall();
    Player.Press("Revive/Ways/Video");
    ASSERT_TRUE(Player.PlayUntil([this] { return !Player.IsShown("Revive"); }, 60));
    Player.Play(2);
    for (const char* fallen : {"Revive/HeroDown", "Revive/ShipDown"}) {  // the third time she can't pay
        fallen == std::string("Revive/ShipDown") ? Fall() : Player.Hero().ApplyDamage({.Damage = 99999});
        Player.Play(0.5);
        Player.ComeBack();
        EXPECT_TRUE(Player.PlayUntil([&] { return Player.IsShown(fallen); })) << "to close the game is no way out";
        // The text has to fit the one who fell, also after the restart: it speaks of repair
        // exactly when the ship is down.
        const bool isForShip = Player.TextOf("Revive/Info").starts_with("Repair her");
        EXPECT_EQ(isForShip, Player.IsShown("Revive/ShipDown"));
        EXPECT_TRUE(FindAll<DamageVisualizer>().empty()) << "nobody has struck again";
        Player.Play(0.5);
        // The video was used up at the first fall, so this press must leave the window open and
        // its price stays faded.
        Player.Press("Revive/Ways/Video");
        Player.Play(1);
        EXPECT_TRUE(Player.IsShown("Revive")) << "there is one video a raid";
        EXPECT_LT(Player.Element("Revive/Ways/Video/Price")->Owner().Get<Label>()->Color().A, 0.5f) << "as she sees";
        Player.Press("Revive/Ways/Gems");
        Player.Play(0.05);
        if (Player.IsShown("Revive")) {  // once more while it closes
            // Presses by position while the window is on its way out; the gems counted below show
            // that this isn't paid again.
            const Vector2 place = Player.PlaceOf("Revive/Ways/Gems");
            Player.Hand().Press(place);
            Player.Hand().Release(place);
        }
        Player.Play(2);
        // Holds in both rounds. The first takes 60 of 95 and leaves 35; in the second 35 isn't
        // enough, so nothing is taken and the offer for gems opens, which is closed after the
        // loop.
        EXPECT_EQ(Player.CountOf("Gems"), 95 - 60);
    }
    Player.Press("CloseOffer");
    Player.Play(0.5);
    Player.Press("Revive/NoThanks");
    Player.Play(0.5);
    Player.Press("GiveUp/Confirm");
    ExpectHome();
    // Giving up after a fall keeps what she found, unlike leaving through RaidExit.
    EXPECT_EQ(Player.CountOf("Coins"), 5);
    EXPECT_FALSE(Save().HasActiveSession());
}

/// What belongs to her, told plainly.
struct Belongings {
    // Coins and Items already include what this visit brought. The found counts tell how much of
    // it that is, so it can be taken off when she leaves early or added again for the video.
    int Coins = 0;
    int Items = 0;
    int Victories = 0;
    // Of this visit
    int FoundCoins = 0;
    int FoundItems = 0;
};

// Plays 16 random visits and keeps its own account of what she should have. Leaving early costs
// what the visit brought, giving up after a fall doesn't, and a victory adds the reward. The fixed
// seed repeats the same visits, and the trace names the one that failed.
TEST_F(DefenseRaid, LeavesHerWithWhatIsHersHoweverItEnds) {
    BeAVeteran();
    Random random(17);
    Belongings hers{.Items = static_cast<int>(Player.Get<IInventoryService>().GetAllItems().size()), .Victories = 2};
    const std::vector<std::string> raids{"td_b1_1", "td_b1_2", "td_b1_3"};
    const auto expectHers = [&] {
        EXPECT_EQ(Player.CountOf("Coins"), hers.Coins);
        EXPECT_EQ(Player.Get<IInventoryService>().GetAllItems().size(), static_cast<size_t>(hers.Items));
        EXPECT_EQ(Save().GetTotalCompletedCount(), hers.Victories);
    };
    // Loot in the air isn't hers yet, so it has to land before the counts are compared in the
    // middle of a visit.
    const auto land = [&] { Player.Get<IResourceParticleService>().LandAll(); };

    for (int visit = 0; visit < 16; ++visit) {
        SCOPED_TRACE(visit);
        // The upper bound is left out for whole numbers: 0, 1 and 2 choose among three raids, as 0
        // to 5 choose among the six cases below.
        const std::string raid = raids[static_cast<size_t>(random.Range(0, 3))];
        Fly(raid);
        const std::string chest = "chest of " + raid;
        const std::string timer = "TurretBuildSpot_TD_" + raid + "_td_spot_1";
        hers.FoundCoins = hers.FoundItems = 0;
        // The chest may be open since an earlier visit. Leaving early has to bring back this
        // state, not simply close it.
        const bool wasOpen = Player.Get<LootboxSpawnerSaveHandler>().IsCollected(chest);
        for (int steps = random.Range(2, 7); steps > 0; --steps) {
            switch (random.Range(0, 6)) {
                case 0: {  // enemies and things give
                    const int coins = random.Range(1, 30);
                    Find("Coins", coins);
                    Find("Bio Core", 2);
                    hers.Coins += coins, hers.FoundCoins += coins;
                    break;
                }
                case 1: {  // the raid's chest
                    if (Player.Get<LootboxSpawnerSaveHandler>().IsCollected(chest)) break;
                    const auto item = Player.Get<IInventoryService>().AddRandomItem({InventoryRarityType::Common});
                    Player.Give("Coins", 50);
                    // The lines above only hand things over. This message marks them as loot of
                    // the raid, so that leaving can take them back and the video can double the
                    // coins.
                    Player.Get<IMessagingService>().Publish(WorldLootboxLootGrantedMessage{
                        .Resources = {{.Data = Player.Resource("Coins"), .ResourceCount = 50}},
                        .ItemUniqueIds = {item->UniqueID()}});
                    Player.Get<LootboxSpawnerSaveHandler>().MarkCollected(chest);
                    hers.Coins += 50, hers.FoundCoins += 50;
                    ++hers.Items, ++hers.FoundItems;
                    break;
                }
                case 2:  // bought, and no loot
                    Player.Give("Coins", 10);
                    // Left out of FoundCoins: leaving early doesn't take it, and the video doesn't
                    // double it.
                    hers.Coins += 10;
                    break;
                case 3:  // a turret that isn't finished
                    Save().Data().TurretBuildSpots = {{.Id = "td_spot_1"}};
                    // Ten minutes outlast the visit by far, so the timer would still run at home
                    // if the end of the raid didn't stop it.
                    Player.Get<ITimerService>().StartTimer(timer, TimeSpan::FromSeconds(600));
                    break;
                case 4:
                    land();
                    // Compares before closing. That the restart keeps the account, and knows what
                    // was found before it, shows at the end of the visit.
                    expectHers();
                    Player.ComeBack();
                    break;
                case 5:
                    Player.Give("Gems", 30);
                    Fall();
                    // Takes the first way that is shown, gems before the video. If she can't pay,
                    // the window stays open for the following steps and is dealt with after the
                    // loop.
                    for (const char* way : {"Revive/Ways/Gems", "Revive/Ways/Video"}) {
                        if (!Player.IsShown(way)) continue;
                        Player.Press(way);
                        break;
                    }
                    Player.Play(2);
                    if (Player.IsShown("CloseOffer")) Player.Press("CloseOffer");  // gems, when it has become too dear
                    break;
            }
            Player.Play(random.Range(0.f, 0.5f));
        }
        if (Player.IsShown("Revive")) {  // it has become too dear
            Player.Press("Revive/NoThanks");
            Player.Play(0.5);
            Player.Press("GiveUp/Confirm");
        } else if (random.Range(0, 2) == 0) {
            Player.Press("RaidExit");
            Player.Play(0.5);
            Player.Press("LeaveWindow/Leave");
            // Takes off only what this visit brought; purchases and earlier loot stay.
            hers.Coins -= hers.FoundCoins, hers.Items -= hers.FoundItems;
            EXPECT_EQ(Player.Get<LootboxSpawnerSaveHandler>().IsCollected(chest), wasOpen);
        } else {
            // Read while the raid is still running. The first reward is taken to be the coins.
            const int reward = Player.Get<TowerDefenseRaidHandler>().RaidInfo()->CompletionRewards.front().Capacity;
            Player.Get<TowerDefenseRaidHandler>().CompleteRaid();
            // The second call must change nothing: one reward and one victory are expected.
            Player.Get<TowerDefenseRaidHandler>().CompleteRaid();
            ASSERT_TRUE(Player.PlayUntil([this] { return Player.IsShown("Won/Buttons/Continue"); }));
            Player.Play(1);
            hers.Coins += reward, ++hers.Victories;
            if (random.Range(0, 2) == 0) {
                Player.Press("Won/Buttons/Double");
                Player.Play(1);
                // The video doubles reward and found coins together. With a reward of 120 and 20
                // found, she has 20, then 140 after the victory, then 280.
                hers.Coins += reward + hers.FoundCoins;
            }
            if (random.Range(0, 3) == 0) Player.Get<TowerDefenseRaidHandler>().AbandonRaid();  // too late
            Player.Press("Won/Buttons/Continue");
        }
        ExpectHome();
        expectHers();
        // However the visit ended, neither the turret's timer nor the session may be left over.
        EXPECT_FALSE(Player.Get<ITimerService>().TryGetTimer(timer));
        EXPECT_FALSE(Save().HasActiveSession());
    }
}

}  // namespace
}  // namespace game
