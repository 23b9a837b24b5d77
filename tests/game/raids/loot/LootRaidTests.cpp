/*
 * Plays loot raids from the flight out to the return home, through a claim or any of several ways
 * to break off, and compares the store before and after. The fixture keeps one Visit for a whole
 * test, so goods, milestones and the visit count last from flight to flight. A win runs in a fixed
 * order: fly, gather, open the box, await the trunk, claim, expect home. The ground tests make
 * their own Visit, because the raid data they write has to be on disk before it starts.
 */
#include "engine/data/Files.h"
#include "engine/interface/controls/Button.h"
#include "engine/screen/Screen.h"
#include "game/economy/IMilestonesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/squad/SquadService.h"
#include "game/home/stations/ITransportService.h"
#include "game/loot/LootableController.h"
#include "game/loot/StashBoxController.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/raids/loot/RaidTimerHelper.h"
#include "game/raids/loot/SimpleLootRaidChunk.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/save/ISaveService.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "support/Newcomer.h"

// Whole visits to loot raids.

namespace game {
namespace {

class LootRaid : public testing::Test {
protected:
    // A failed ASSERT in here returns from Fly only; the calling test goes on.
    void Fly(std::string_view id = "loot_1") {
        Player.Get<RaidSessionController>().LoadRaid(Assets::Load<LootRaidInfo>("Raids/Loot/" + std::string(id)));
        Player.Arrive();
        ASSERT_EQ(Scenes::ActiveName(), "LootRaid");
    }
    // The scene's name alone isn't enough: the loader must be idle too, or the next step could
    // begin in the middle of loading.
    void ExpectHome() {
        const auto isHome = [this] {
            return Scenes::ActiveName() == "Home" && !Player.Get<AsyncSceneLoader>().IsLoading();
        };
        EXPECT_TRUE(Player.PlayUntil(isHome, 30));
    }
    // Counts loot_1 only, whichever raid Fly was given.
    int Visits() { return Player.Get<ILootRaidService>().CompletedCountById("loot_1"); }
    void Beat(int enemies = 100) {
        // A copy, because beaten enemies leave the registry and could change the list under the
        // loop.
        const std::vector<Ref<IEnemyDamageable>> all = Player.Get<IEnemyRegistry>().Enemies();
        for (const Ref<IEnemyDamageable>& enemy : all) {
            if (enemies-- > 0) enemy->ApplyDamage({.Damage = 9999});
        }
    }
    /// As if she had cut so many trees, at once.
    void Gather(int trees) {
        for (const auto& tree : Player.Standing("DryTree")) {
            // With fewer trees standing than asked for, it cuts what there is and reports nothing.
            if (trees-- > 0) tree->DamageReceive(9999);
        }
    }
    void OpenBox() {
        // She is set down at the box instead of walking there, and then needs about five seconds
        // beside it.
        Player.Hero().SaveRaidPosition({0, 0, 48.5f}, {});
        Player.Play(5.3);
    }
    void CloseLevels() {
        // A panel takes two turns: the first presses a card, the second presses Choose once it is
        // shown. Going on until no panel is left also closes those that follow one another.
        while (Player.IsShown("PerkPanel")) {
            Player.Press(Player.IsShown("PerkPanel/Choose") ? "PerkPanel/Choose" : "PerkCard");
            Player.Play(1);
        }
    }
    /// The trunk's window.
    void AwaitTrunk() {
        // The condition acts as well as looks: each check first closes perk panels, which may open
        // at any time during the wait and would otherwise hold it up.
        ASSERT_TRUE(Player.PlayUntil([this] {
            CloseLevels();
            return Player.IsShown("TrunkWindow/Claim");
        }));
        Player.Play(2.5);
    }

    void SkipLesson() { Player.Get<IMilestonesService>().Reach("extraction.first_extraction_tutorial_done"); }

    Visit Player{VisitOptions{.FramesPerSecond = 30}};
};

TEST_F(LootRaid, IsPlayedThreeTimesByWhoeverFollowsItsSigns) {
    Player.GiveCutter(2);
    auto& squad = Player.Get<SquadService>();
    squad.UnlockSelector(0);
    squad.BuySelector(0);
    squad.AddCardToUnit("stellaria_1", 1);
    squad.EquipUnit("stellaria_1");
    for (int visit = 0; visit < 3; ++visit) {
        SCOPED_TRACE(visit);
        const int wood = Player.CountOf("Wood"), coins = Player.CountOf("Coins");
        Fly();
        const Vector3 start = Player.Hero().GetPosition();
        // Static, so that it outlives the turn of the loop and holds the previous visit's start.
        // The first visit has nothing to compare with and skips the check.
        static Vector3 before;
        if (visit > 0) EXPECT_GT(Distance(start, before), 5) << "another place each time";
        before = start;
        const auto newcomer = New<Newcomer>(Player);
        double lost = 0;
        while (!Player.IsShown("TrunkWindow/Claim")) {
            // Any act sets the count back to 0, so only ten idle seconds in a row fail the test,
            // not ten in total.
            lost = newcomer->Act() ? 0 : lost + 0.25;
            Player.Play(0.25);
            ASSERT_LT(lost, 10) << "nothing tells her what to do";
            ASSERT_GT(Player.Get<RaidTimerHelper>().Remaining(), 60) << "she has time enough";
        }
        Player.Play(2.5);
        while (Player.IsShown("TutorialPointer")) newcomer->Act();
        // Claim can't be pressed while the lesson's hand is pointing, hence the loop before it
        // that follows the hand to its end.
        Player.Press("TrunkWindow/Claim");
        ExpectHome();
        EXPECT_EQ(Visits(), visit + 1);
        EXPECT_LE(Player.CountOf("Wood"), wood + 80) << "the trunk has four places of 20";
        // 60 more means at least three of the four places went to wood.
        if (visit < 2) EXPECT_GE(Player.CountOf("Wood"), wood + 60);
        EXPECT_GT(Player.CountOf("Coins"), coins);
    }
}

TEST(LootRaidGround, MaySendOthersOnceItsGuardsAreBeaten) {
    std::string ground = *Files::Read("content/Raids/Places/LootPlan.json");
    // Inserts right behind the first match of the text. The marker must stand in the file exactly
    // as written here, spaces included.
    const auto addBehind = [&](std::string_view place, std::string_view what) {
        ground.insert(ground.find(place) + place.size(), what);
    };
    // #area and #straggler are the ids of the two children that the next call adds, so neither
    // insertion works without the other.
    addBehind(R"("type": "SimpleLootRaidChunk",)",
              R"("LoopSpawner": { "PlayerTrigger": "#area", "Points": ["#straggler"] },)");
    addBehind(R"("children": [)", R"(
        { "prefab": "@Enemies/Nests/Straggler", "id": "straggler", "position": [0, 0, 52] },
        { "id": "area", "layer": "Trigger", "position": [0, 1, 25], "components": [
            { "type": "BoxCollider", "IsTrigger": true, "Size": [40, 4, 60] }, { "type": "PlayerInteractionTrigger" }]},)");
    // Has to be written before the Visit below is made, as that is given this folder as its
    // content.
    Files::Write(Files::DataFolder() / "raid/Raids/Places/LootPlan.json", ground);
    Visit visit({.FramesPerSecond = 30, .Content = Files::DataFolder() / "raid"});
    visit.Get<RaidSessionController>().LoadRaid(Assets::Load<LootRaidInfo>("Raids/Loot/loot_1"));
    visit.Arrive();
    // Returns a copy each time, so the loop below can strike enemies while the registry loses
    // them.
    const auto enemies = [&] { return std::vector(visit.Get<IEnemyRegistry>().Enemies()); };
    for (const auto& enemy : enemies()) enemy->ApplyDamage({.Damage = 9999});
    visit.Play(2);
    EXPECT_TRUE(enemies().empty());
    const Vector3 start = visit.Hero().GetPosition();
    // Walks 9 ahead on even turns and back to the start on odd ones, which keeps her moving about
    // in the trigger. It stops as soon as an enemy appears, or after 20 walks.
    for (int i = 0; i < 20 && enemies().empty(); ++i) visit.WalkTo(start + Vector3::Forward * (i % 2 ? 0 : 9));
    EXPECT_EQ(enemies().size(), 1u);
}

/// It ends when she has what is asked for and the box is open: there lies all the rest.
TEST_F(LootRaid, IsWorthAtLeastWhatTheShipBringsAlone) {
    // A resource that isn't listed counts as 0, which lets the check below tell targets from the
    // rest.
    const auto countIn = [](const std::vector<ResourceCapacity>& goods, const Ptr<ResourceData>& resource) {
        const auto found = std::ranges::find(goods, resource, &ResourceCapacity::Data);
        return found == goods.end() ? 0 : found->Capacity;
    };
    for (const Ptr<LootRaidInfo>& raid : Assets::LoadAll<LootRaidInfo>("Raids/Loot")) {
        // Each raid in the folder needs a ground with a StashBoxConfig, for it is read without
        // asking whether it is there.
        const auto ground = Assets::Load<SimpleLootRaidChunkConfig>(raid->RaidChunksDataPath);
        for (const ResourceCapacity& alone : raid->Resources) {
            // A target is judged by the amount asked for, anything else by what the box drops. If
            // the ship brings 30 alone, a target of 40 passes whatever the box holds, while a
            // resource that is no target needs 30 in the box.
            const int asked = countIn(raid->TargetResources, alone.Data);
            EXPECT_GE(asked > 0 ? asked : countIn(ground->StashBoxConfig->Drops, alone.Data), alone.Capacity)
                << raid->RaidId << " " << alone.Data->Name;
        }
    }
}

TEST_F(LootRaid, GivesWhatTheTrunkHoldsAndAPlaceMoreForGems) {
    Player.Give("Wood", 7);
    // The fifth place costs 100 and leaves 230. The sixth is pressed after the claim, and the
    // count must still be 230 then.
    Player.Give("Gems", 330);
    Fly();
    Player.Play(1);
    Gather(5);
    for (const auto& wing : Player.Standing("CrashedWing")) wing->DamageReceive(9999);
    OpenBox();
    AwaitTrunk();
    EXPECT_TRUE(Player.IsShown("TutorialPointer")) << "the first time a hand shows how to choose";
    const Ref<Button> claim = Player.Element("TrunkWindow/Claim")->Owner().Get<Button>();
    EXPECT_FALSE(claim->Interactable()) << "it would look ready, but the hand lets her press nothing else";
    // The lesson wants this order: empty a place, then load a stack into it. Only after that does
    // the hand go away and Claim become free.
    Player.Press("Slot1/Remove");
    Player.Play(1);
    EXPECT_TRUE(Player.IsShown("Slot1/Empty"));
    Player.Press("Cargo/Loot");  // the first stack: wood
    Player.Play(1);
    EXPECT_FALSE(Player.IsShown("TutorialPointer"));
    EXPECT_TRUE(claim->Interactable());
    Player.Press("Slot5/Unlock");
    Player.Play(1);
    EXPECT_EQ(Player.CountOf("Gems"), 230);
    EXPECT_EQ(Player.Get<ITransportService>().GetTrunkCapacity(), 5);

    Player.Press("TrunkWindow/Claim");
    // A second press must not pay out again; that would show in the sum of 87 below.
    Player.Press("TrunkWindow/Claim");
    Player.Press("Slot6/Unlock");  // too late for this haul
    Player.Play(0.1);
    EXPECT_EQ(Player.CountOf("Gems"), 230);
    // Read 0.1 s after the claim and compared again after the breakdown, so goods that were not
    // yet saved, or were handed out twice on the return, would both be noticed. The fifth place
    // was bought but adds nothing: 7 + 4 * 20 = 87.
    const int wood = Player.CountOf("Wood"), scrap = Player.CountOf("Scrap");
    EXPECT_EQ(wood + scrap, 7 + 80) << "four places are filled, and the store has them at once";
    Player.BreakDown();
    ExpectHome();
    EXPECT_EQ(Player.CountOf("Wood"), wood);
    EXPECT_EQ(Player.CountOf("Scrap"), scrap);
    EXPECT_EQ(Visits(), 1);
    EXPECT_EQ(Player.Get<ITransportService>().GetTrunkCapacity(), 5);
}

TEST_F(LootRaid, IsWonInTheMomentInWhichAllIsDone) {
    SkipLesson();
    Fly();
    Gather(3);
    Player.Hero().SaveRaidPosition({0, 0, 48.5f}, {});
    // Stops a little short of the 5.3 s in OpenBox, so that PlayUntil catches the very moment the
    // raid is done and the goal is pressed right then.
    Player.Play(4.9);
    ASSERT_TRUE(Player.PlayUntil([this] { return Player.Get<RaidTimerHelper>().IsDone(); }));
    Player.Press("RaidGoal");
    Player.Play(0.3);
    EXPECT_FALSE(Player.IsShown("leaveWindow")) << "nothing stays behind";
    // A deadly blow after the win must not take it back: the trunk still has to open and the visit
    // has to count.
    Player.Hero().ApplyDamage({.Damage = 9999});
    AwaitTrunk();
    // The shapes go from upright 9:16 through nearly square to lying 4:3. The last size stays in
    // force for the claim that follows.
    for (const Vector2Int size : {Vector2Int{720, 1280}, {900, 1200}, {1000, 1010}, {960, 1080}, {1280, 960}}) {
        Player.Get<Screen>().SetSize(size);
        Player.Play(0.1);
        EXPECT_TRUE(Player.CanPress("TrunkWindow/Claim")) << size.X << "x" << size.Y << ": the only way out";
    }
    Player.Press("TrunkWindow/Claim");
    ExpectHome();
    EXPECT_EQ(Visits(), 1);
}

/// A list with a question is where people stop for the night.
TEST_F(LootRaid, BringsHomeWhatTheTrunkTakesWhenTheGameIsClosedBeforeSheHasChosen) {
    SkipLesson();
    for (int visit = 0; visit < 3; ++visit) {
        SCOPED_TRACE(visit);
        const int wood = Player.CountOf("Wood"), scrap = Player.CountOf("Scrap");
        Fly();
        Beat();
        Gather(5);
        OpenBox();
        ASSERT_TRUE(Player.PlayUntil([this] { return Player.Get<RaidTimerHelper>().IsDone(); }));
        // The first visit breaks off as soon as the raid is done, without waiting for the window.
        // The second and third wait for it and then end by ComeBack and by BreakDown.
        if (visit > 0) AwaitTrunk();
        visit == 1 ? Player.ComeBack() : Player.BreakDown();
        ExpectHome();
        // Nobody has pressed Claim, yet four places of 20 arrive. At least one of them must be
        // wood, as the next check asks.
        EXPECT_EQ(Player.CountOf("Wood") + Player.CountOf("Scrap"), wood + scrap + 80);
        EXPECT_GE(Player.CountOf("Wood"), wood + 20) << "what this raid is for comes along";
        EXPECT_EQ(Visits(), visit + 1);
    }
}

TEST_F(LootRaid, KeepsNoCargoOfWhoeverLeavesBeforeItIsWon) {
    for (int victory = 0; victory < 2; ++victory)
        Player.Get<TowerDefenseRaidSaveHandler>().IncrementCompleted("td_b1_1");
    Player.Give("Wood", 7);
    Fly();
    Player.Play(1);
    Gather(2);
    Player.Play(1);
    EXPECT_TRUE(Player.IsShown("RaidExit"));
    Player.Press("RaidExit");
    Player.Play(0.5);
    // Taken with the leave window already open; after three more seconds of play it has to be
    // exactly the same.
    const float left = Player.Get<RaidTimerHelper>().Remaining();
    Player.Play(3);
    EXPECT_EQ(Player.Get<RaidTimerHelper>().Remaining(), left) << "the clock waits";
    EXPECT_TRUE(Player.IsShown("leaveWindow/Cell1")) << "what would stay behind";
    Player.Hand().PressKey(SDLK_ESCAPE);  // as good as "Stay"
    Player.Play(1);
    Player.Hand().ReleaseKey(SDLK_ESCAPE);
    EXPECT_FALSE(Player.IsShown("leaveWindow"));

    ASSERT_TRUE(Player.PlayUntil([this] { return Player.IsShown("timeoutWindow/Leave"); }, 320));
    Player.Play(1);
    Player.Press("timeoutWindow/More");
    ASSERT_TRUE(Player.PlayUntil([this] { return !Player.IsShown("timeoutWindow"); }, 60));
    // Holds the added time between two bounds: more than 100 must be left now, and the window must
    // be back within 130.
    EXPECT_GT(Player.Get<RaidTimerHelper>().Remaining(), 100);
    ASSERT_TRUE(Player.PlayUntil([this] { return Player.IsShown("timeoutWindow/Leave"); }, 130));
    // Pressed in the moment the window appears, this must have no effect. The same press a second
    // later counts.
    Player.Press("timeoutWindow/Leave");
    Player.Play(1);
    ASSERT_TRUE(Player.IsShown("timeoutWindow/Leave")) << "that press was meant for walking";
    Player.Press("timeoutWindow/Leave");
    ExpectHome();
    EXPECT_EQ(Player.CountOf("Wood"), 7);
    EXPECT_EQ(Visits(), 0);
}

TEST_F(LootRaid, EndsWithoutLossOrGainHoweverItEnds) {
    // A fixed seed gives the same draws in each run, so a failing round can be repeated.
    Random random(11);
    SkipLesson();
    Player.Give("Wood", 7);
    int wins = 0;
    for (int round = 0; round < 10; ++round) {
        SCOPED_TRACE(round);
        const int wood = Player.CountOf("Wood"), scrap = Player.CountOf("Scrap"), coins = Player.CountOf("Coins");
        // Saves the counts just read, so that a breakdown later in the round has them to fall back
        // on.
        Player.Get<ISaveService>().ForceSave();
        int claimed = 0;
        Fly();
        Player.Play(random.Range(0.f, 2.f));
        Beat(random.Range(0, 3));
        Gather(random.Range(0, 5));
        Player.Play(random.Range(0.f, 3.f));
        CloseLevels();
        // Ten rounds reach each of the five endings twice: rounds 0 and 5 win, 1 and 6 come back,
        // 2 and 7 break down, 3 and 8 fall, 4 and 9 leave.
        const int end = round % 5;
        if (end == 0) {  // she wins, and the power fails at any moment of the claim
            Beat();
            Gather(5);
            OpenBox();
            AwaitTrunk();
            Player.Press("TrunkWindow/Claim");
            Player.Play(0.1);
            // What the store gained within 0.1 s of the claim. The breakdown comes up to a second
            // later, and home must show this same gain, no more and no less.
            claimed = Player.CountOf("Wood") + Player.CountOf("Scrap") - wood - scrap;
            EXPECT_GT(claimed, 0);
            ++wins;
            Player.Play(random.Range(0.f, 1.f));
            Player.BreakDown();
        } else if (end == 4) {  // leaves while all is in the air
            Gather(5);
            Player.Play(random.Range(0.f, 0.3f));
            Player.Get<RaidSessionController>().UnloadCurrentRaid();
            // Trees cut after the raid was given up must not add anything to the store, though the
            // scene may still be there for a while.
            Gather(5);
            Player.Play(random.Range(0.f, 0.6f));
            Gather(5);
        } else if (end == 1) {
            Player.ComeBack();
        } else if (end == 2) {
            Player.BreakDown();
        } else {  // she falls, and gives up
            Player.Hero().ApplyDamage({.Damage = 9999});
            Player.Play(0.1);
            const float left = Player.Get<RaidTimerHelper>().Remaining();
            ASSERT_TRUE(Player.PlayUntil([this] { return Player.IsShown("Revive/NoThanks"); }));
            EXPECT_EQ(Player.Get<RaidTimerHelper>().Remaining(), left) << "the clock waits for her answer";
            Player.Play(0.5);
            Player.Press("Revive/NoThanks");
            Player.Play(0.5);
            Player.Press("GiveUp/Confirm");
        }
        ExpectHome();
        // claimed stays 0 for all endings but the win, so there wood and scrap must add up to what
        // they were. Coins are allowed to grow.
        EXPECT_EQ(Player.CountOf("Wood") + Player.CountOf("Scrap"), wood + scrap + claimed);
        EXPECT_GE(Player.CountOf("Coins"), coins);
        EXPECT_EQ(Visits(), wins);
    }
}

TEST(LootRaidGround, MayLackAnythingButItself) {
    const std::filesystem::path content = Files::DataFolder() / "content";
    // Nothing but a floor: its top is at height 0 (-0.5 + 1 / 2) and it reaches from -6 to 56 in
    // depth, so the walk to {3, 0, 9} stays on it.
    Files::Write(content / "Raids/Places/Bare.json", R"({
        "id": "ground", "layer": "Ground",
        "components": [{ "type": "BoxCollider", "Center": [0, -0.5, 25], "Size": [40, 1, 62] },
                       { "type": "SimpleLootRaidChunk", "Collider": "#ground" }] })");
    // Names a chunk and one kind of tree but no stash box; such a raid must still load and be left
    // again.
    Files::Write(content / "Raids/Grounds/loot_1.json", R"({
        "type": "SimpleLootRaidChunkConfig", "Chunk": "@Raids/Places/Bare",
        "RaidLootableResources": ["@Lootables/raid_tree"] })");
    // Without a Chunk there is no ground at all, which is the case the error below is about.
    Files::Write(content / "Raids/Grounds/loot_2.json", R"({ "type": "SimpleLootRaidChunkConfig" })");
    Visit player({.Content = content});
    const auto fly = [&](std::string_view id) {
        player.Get<RaidSessionController>().LoadRaid(Assets::Load<LootRaidInfo>("Raids/Loot/" + std::string(id)));
        player.Arrive();
    };
    fly("loot_1");
    EXPECT_EQ(Scenes::ActiveName(), "LootRaid");
    player.WalkTo({3, 0, 9}, 0.5f);
    player.Get<RaidSessionController>().UnloadCurrentRaid();
    player.Arrive();

    // Announced before the flight, as the error comes up while flying.
    player.ExpectError("The raid loot_2 has no ground");
    fly("loot_2");
    // The refused flight may already have ended at home within fly; only otherwise is there
    // another arrival to wait for.
    if (Scenes::ActiveName() != "Home") player.Arrive();
    EXPECT_EQ(Scenes::ActiveName(), "Home") << "there is nothing to stand on";
}

}  // namespace
}  // namespace game
