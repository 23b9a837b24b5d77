/*
 * Plays level-ups through the real interface: experience brings up two cards, a tap selects one,
 * and a button confirms it. The fixture offers the gestures and short ways to the services, and
 * the tests look at the panel, the level and the effect of the perk. Time passes only where a test
 * plays it, so the waits between presses are part of each scenario. The second half is about the
 * road, the window where earlier perks are exchanged for gems, a video or nothing. Two long random
 * runs compare the game with a simple record of what it should hold.
 */
#include "engine/interface/Canvas.h"
#include "game/audio/SoundHandler.h"
#include "game/core/InputEvents.h"
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/progression/CharacterLevelSaveData.h"
#include "game/progression/ExperienceEntity.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/progression/Perk.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/progression/choices/ChoicePanel.h"
#include "game/progression/choices/ChoiceScenario.h"
#include "game/progression/choices/ChoiceService.h"
#include "game/save/ILevelSaveService.h"
#include "game/save/ISaveService.h"
#include "game/ui/level/PerkChoice.h"
#include "game/ui/level/roadmap/LevelsRoadmapController.h"
#include "game/ui/level/roadmap/PerkCard.h"
#include "game/ui/level/roadmap/PerksSection.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "support/Ear.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

// Levels as she meets them, by thumb. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

// Null if the variable isn't set. Then no pictures are drawn or saved.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

class LevelUp : public testing::Test {
protected:
    // The services are fetched at each call, so these short ways still work after ComeBack or
    // BreakDown.
    ICharacterLevelSystem& Levels() { return Player.Get<ICharacterLevelSystem>(); }
    int Gems() { return Player.Get<IHardCurrencyService>().GemsCount(); }
    // What 10 points of tool damage become. A result of 12 means that perks have added 2.
    int CutterDamage() { return Player.Get<PerksBonusProvider>().ModifyToolDamageByPerks(10); }

    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }
    // Says whether both cards came in time. The 0.6 seconds after that let them settle, so that a
    // tap meets them at their final place.
    bool WaitForCards(double atMost = 10) {
        const bool isShown = Player.PlayUntil([] { return FindAll<PerkChoiceCard>().size() == 2; }, atMost);
        Player.Play(0.6);
        return isShown;
    }
    // Presses and releases at the middle of the target with a few frames in between, then gives
    // the interface half a second to answer.
    void Tap(const Component& target) {
        const Vector2 place = RectOf(target)->ScreenPoint();
        TestHand hand = Player.Hand();
        hand.Press(place);
        Player.Play(0.05);
        hand.Release(place);
        Player.Play(0.5);
    }
    /// The first card, or the second one.
    void Choose(size_t card = 0) {
        // A failure here ends this helper but not the test that called it.
        ASSERT_TRUE(WaitForCards());
        std::vector<Ref<PerkChoiceCard>> cards = FindAll<PerkChoiceCard>();
        // Sorted from left to right, because the order in which they are found says nothing about
        // their place.
        std::ranges::sort(cards, {}, [](const auto& each) { return RectOf(*each)->ScreenPoint().X; });
        Tap(*cards[card]);
        // The tap has merely selected the card; this button takes it.
        Player.Press("PerkPanel/Choose");
        Player.Play(0.2);
    }
    // Looks for the row of that level among those that exist and taps one of its cards. A missing
    // row is reported as a failure, and the test goes on.
    void PressOnRoad(int level, size_t card) {
        for (const Ref<PerksSection>& row : FindAll<PerksSection>()) {
            if (row->Level().Level != level) continue;
            return Tap(*row->AllCards()[card]);
        }
        ADD_FAILURE() << "Level " << level << " is out of sight";
    }
    /// With the first perks.
    void ReachLevel(int level) {
        while (Levels().CurrentLevel() < level) {
            // Gives a full target each time, more than is needed if points are left over.
            Levels().AddExperience(Levels().TargetExperience());
            Choose();
        }
    }

    explicit LevelUp(AdvertPlay adverts = AdvertPlay::Reward)
        : Player{{.HasPictures = Pictures != nullptr, .Adverts = adverts}} {}

    Visit Player;
};

// Here an advert stays open until the test presses Watched, so the moment before the reward can be
// checked.
struct LevelUpWithAdverts : LevelUp {
    LevelUpWithAdverts() : LevelUp(AdvertPlay::Show) {}
};

TEST_F(LevelUp, LeadsFromThreeWalkersToAPerkThatIsFelt) {
    Player.Get<ILevelSaveService>().SaveCheckPoint({33, 0, -2});
    // The check point counts from the next start on, so the game is restarted to put her near the
    // walkers.
    Player.ComeBack();
    Player.GiveCutter(2);
    Player.Hero().Model().InitHealth(1000);  // she runs to and fro among them
    EXPECT_EQ(CutterDamage(), 10);
    int gained = 0;
    // Adds up what the orbs bring. Their number may vary, so the checks below go by this sum.
    Levels().OnExperienceAdded.Add(Bind([&gained](int experience) { gained += experience; }));
    const auto isChoosing = [&] { return Player.IsShown("PerkPanel"); };
    for (int i = 0; i < 20 && !isChoosing(); ++i) {
        // Without an orb in sight she runs round four corners: x 35, 39, 35, 39 and z -3, -3, 0,
        // 0. An orb on the ground goes first.
        Vector3 place{i % 2 ? 39.f : 35.f, 0, i % 4 < 2 ? -3.f : 0.f};
        if (const Ref<ExperienceEntity> orb = Find<ExperienceEntity>()) place = orb->Owner().Transform().Position();
        const double soon = Clock::Now(ClockKind::Game) + 2;  // they may stand in the way: then she strikes there
        Player.WalkTo(place, 1.2f, [&] { return isChoosing() || Clock::Now(ClockKind::Game) > soon; });
        Player.PlayUntil(isChoosing, 2);
    }
    ASSERT_TRUE(isChoosing()) << Levels().CurrentExperience();
    // Five orbs are the fewest that reach the 14 points of the first level.
    EXPECT_GE(gained, 15) << "five orbs of 3";

    // Once in her life a hand leads her to the second card.
    ASSERT_TRUE(Player.PlayUntil([&] { return Player.IsShown("PerkCard/TutorialPointer"); }, 2));
    Player.Play(0.5);
    Photograph("level_hand");
    // The pointer hangs below the card it points to, so its parent is the card to tap.
    Tap(*Player.Element("PerkCard/TutorialPointer")->Owner().Parent()->Get<PerkChoiceCard>());
    Player.Play(0.3);
    // After the card the hand moves on to the button that confirms it.
    EXPECT_TRUE(Player.IsShown("PerkPanel/Choose/TutorialPointer"));
    Photograph("level_confirm");
    int confirmed = 0;
    Find<ChoicePanel>()->SelectionConfirmed.Add(Bind([&confirmed](const std::string&) { ++confirmed; }));
    Player.Press("PerkPanel/Choose");
    Player.Play(3);
    // One press confirms once, and three seconds later it is still one.
    EXPECT_EQ(confirmed, 1);
    EXPECT_EQ(Levels().CurrentLevel(), 2);
    // The level takes 14 points and the rest is kept: 15 leave 1, and 18 leave 4.
    EXPECT_EQ(Levels().CurrentExperience(), gained - 14);
    EXPECT_LE(gained, 18);
    EXPECT_EQ(CutterDamage(), 12);
    EXPECT_TRUE(Player.IsShown("Counters"));
    Photograph("level_2");

    Player.ComeBack();
    EXPECT_EQ(Levels().CurrentLevel(), 2);
    EXPECT_EQ(CutterDamage(), 12);

    // Enough for level 3, whatever the first level has left over.
    Levels().AddExperience(34);
    ASSERT_TRUE(WaitForCards());
    Player.Play(1);
    EXPECT_FALSE(Player.IsShown("TutorialPointer"));
    Choose(1);
    EXPECT_EQ(Levels().CurrentLevel(), 3);
}

TEST_F(LevelUp, ComesBackWhenTheGameIsClosedOverItsCards) {
    // The two levels take 14 and at most 34 points, 48 together. The rest isn't enough to matter
    // here.
    Levels().AddExperience(60);  // enough for two levels
    ASSERT_TRUE(WaitForCards());
    Player.ComeBack();
    // No card was confirmed, so the level hasn't risen. The points are kept, and so the cards come
    // back.
    EXPECT_EQ(Levels().CurrentLevel(), 1);
    for (int level = 2; level <= 3; ++level) {
        // The first wait covers the start of the game. The second is short, since nothing should
        // lie between the two levels.
        EXPECT_TRUE(WaitForCards(level == 2 ? 10 : 0.5)) << "the second level's cards follow at once";
        Choose();
        EXPECT_EQ(Levels().CurrentLevel(), level);
    }
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.IsShown("Counters"); }));
}

TEST_F(LevelUp, ShowsWhatAQuickThumbChose) {
    Levels().AddExperience(14);
    ASSERT_TRUE(Player.PlayUntil([&] { return Player.IsShown("PerkCard"); }));
    Player.Play(0.1);  // it still comes
    // Pressed while the card is still moving in. The selection must not be lost when that movement
    // ends.
    Player.Press("PerkCard");
    Player.Play(1);
    // A selected card is a tenth larger than the other.
    EXPECT_NEAR(Player.Element("PerkCard")->LocalScale().X, 1.1f, 0.01f);
}

TEST_F(LevelUp, TakesTheThumbOffAndGivesItBack) {
    const Vector2 thumb{500, 300};
    TestHand hand = Player.Hand();
    hand.Press(thumb);
    Player.Play(0.1);
    // Holds the thumb 200 away from where it was set down, so she is walking when the cards come.
    hand.Move(thumb + Vector2{0, 200});
    Player.Play(0.5);
    Levels().AddExperience(14);
    ASSERT_TRUE(WaitForCards());
    const Vector3 place = Player.Hero().GetPosition();
    // The thumb is lifted while the cards cover the game. If that were missed, she would walk on
    // after the choice.
    hand.Release(thumb);
    Choose();
    Player.Play(1);
    EXPECT_LT(Distance(Player.Hero().GetPosition(), place), 0.6f) << "nobody steers";
    // A new thumb steers her again.
    Player.WalkTo(place + Vector3{0, 0, -3});

    // Keys that are held all the time go on.
    Player.Hand().PressKey(SDLK_d);
    Player.Play(0.3);
    Levels().AddExperience(34);
    ASSERT_TRUE(WaitForCards());
    // Measured while the cards are open. The key was pressed before them and isn't released, so
    // she has to move on afterwards without a new press.
    const float before = Player.Hero().GetPosition().X;
    Choose();
    Player.Play(0.7);
    EXPECT_GT(Player.Hero().GetPosition().X, before + 0.5f);
}

TEST_F(LevelUp, WaitsUntilSheCouldSteer) {
    // Takes the control from the player as a scene of the game would.
    HeroControl control("a cutscene");
    control.Take();
    Levels().AddExperience(14);
    Player.Play(2);
    EXPECT_FALSE(Player.IsShown("PerkPanel"));
    // Time goes on while the cards wait; stopping it would hold up the scene they are waiting for.
    EXPECT_GT(Clock::TimeScale(), 0);
    control.Release();
    Choose();
    EXPECT_EQ(Levels().CurrentLevel(), 2);

    Player.Hero().ApplyDamage({.Damage = 10000});
    Levels().AddExperience(34);
    EXPECT_FALSE(Player.PlayUntil([&] { return Player.IsShown("PerkPanel"); }, 0.5)) << "she lies on the ground";
    // Waits up to 10 seconds, enough for her to get up, and then the level comes after all.
    Choose();
    EXPECT_EQ(Levels().CurrentLevel(), 3);
    EXPECT_FALSE(Player.Hero().IsDead());
    Player.WalkTo(Player.Hero().GetPosition() + Vector3{0, 0, -2});
}

TEST_F(LevelUp, WaitsForTheEndOfAFight) {
    Player.Get<ILevelSaveService>().SaveCheckPoint({33, 0, -2});
    Player.ComeBack();
    Player.Hero().Model().InitHealth(1000);
    const auto isFighting = [&] { return Player.Hero().IsInAttackArea(); };
    // The walk breaks off as soon as she is in the area of the fight.
    Player.WalkTo({36, 0, -2}, 1.2f, isFighting);
    ASSERT_TRUE(Player.PlayUntil(isFighting));
    Levels().AddExperience(14);
    // The points suffice at once, yet four seconds of fighting bring no cards.
    EXPECT_FALSE(Player.PlayUntil([&] { return Player.IsShown("PerkPanel"); }, 4));
    // A copy of the list, so the loop doesn't depend on what the registry does as they die.
    const std::vector<Ref<IEnemyDamageable>> enemies = Player.Get<IEnemyRegistry>().Enemies();
    for (const Ref<IEnemyDamageable>& enemy : enemies) enemy->ApplyDamage({.Damage = 10000});
    Choose();
    EXPECT_EQ(Levels().CurrentLevel(), 2);
}

// Mixes gains, exchanges, resets, restarts and breakdowns, and keeps its own record of points and
// perks beside the game. After each step both must agree.
TEST_F(LevelUp, KeepsEveryPointAndPerkWhateverHappens) {
    // A fixed seed repeats the same steps in each run.
    Random random(11);
    int experience = 0;
    std::vector<Ptr<Perk>> chosen;  // of level 2 and on
    // Index 0 stands for level 2, the first that has perks.
    const auto offered = [&](size_t index) { return Levels().GetVirtualLevel(static_cast<int>(index) + 2)->Perks; };
    for (int step = 0; step < 40; ++step) {
        SCOPED_TRACE(step);
        // 0 to 4 gain points, 5 to 7 exchange a perk if there is one, 8 restarts and 9 breaks
        // down.
        const int what = random.Range(0, 10);
        if (what < 5) {
            const int gain = random.Range(1, 90);
            Levels().AddExperience(gain);
            experience += gain;
            // One gain can be enough for several levels. The target is taken off before the card
            // is chosen, because the choice moves it on to the next level: 60 points leave 46
            // after the first.
            for (auto next = offered(chosen.size()); Levels().TargetExperience() <= experience;) {
                const auto card = static_cast<size_t>(random.Range(0, 2));
                experience -= Levels().TargetExperience();
                Choose(card);
                chosen.push_back(next[card]);
                next = offered(chosen.size());
            }
        } else if (what < 8 && !chosen.empty()) {
            const auto place = static_cast<size_t>(random.Range(0, static_cast<int>(chosen.size())));
            // Resets all perks but chooses just one anew. The others must go on counting as
            // selected.
            if (what == 7) Levels().ResetSkills();
            chosen[place] = offered(place)[static_cast<size_t>(random.Range(0, 2))];
            Levels().SwitchSkills(*Levels().GetVirtualLevel(static_cast<int>(place) + 2), chosen[place]);
        } else {
            if (what == 8) Player.ComeBack();
            if (what == 9) Player.Play(11), Player.BreakDown();  // by then all is on the disk
            for (size_t i = 0; i < chosen.size(); ++i) {         // the same perks, loaded anew
                const std::vector<Ptr<Perk>> perks = offered(i);
                // The perks are new objects after a restart, so they are found again by their id.
                // Comparing the old pointers would fail.
                chosen[i] = *std::ranges::find(perks, chosen[i]->ID(), &Perk::ID);
            }
        }
        ASSERT_EQ(Levels().CurrentLevel(), static_cast<int>(chosen.size()) + 1);
        ASSERT_EQ(Levels().CurrentExperience(), experience);
        ASSERT_EQ(Levels().AllSelectedPerks(), (std::vector<Ptr<const Perk>>(chosen.begin(), chosen.end())));
        // The shares are added and not multiplied: two perks of 20 % turn 100 into 140, not 144.
        float cutter = 0;
        for (const Ptr<Perk>& perk : chosen) {
            if (perk->PerkType() == PerkType::ToolDamage) cutter += perk->BonusPercentage();
        }
        ASSERT_EQ(Player.Get<PerksBonusProvider>().ModifyToolDamageByPerks(100), 100 + static_cast<int>(cutter));
    }
    // Makes sure that the dice have led through several levels.
    EXPECT_GT(chosen.size(), 5U);
}

TEST_F(LevelUp, KeepsOrbsOnTheGroundWhileAWindowStopsTheGame) {
    // Six steps away, so that she doesn't pick up the orb before the window opens.
    const Vector3 place = Player.Hero().GetPosition() + Vector3{-6, 0, 0};
    Levels().SpawnExperience(3, place);
    Player.Play(2);
    Player.Press("LevelBar");
    // The window stops the game, so these 95 seconds must not count towards the orb's time on the
    // ground.
    Player.Play(95);
    EXPECT_TRUE(Find<ExperienceEntity>()->Owner().IsActive());
    Player.Press("LevelsRoadmap/Exit");
    Player.Play(1);
    Player.WalkTo(Find<ExperienceEntity>()->Owner().Transform().Position(), 0.5f);
    EXPECT_TRUE(Player.PlayUntil([&] { return Levels().CurrentExperience() == 3; }));
}

TEST(ExperienceOrb, IsHeardOnlyByWhoGetsIt) {
    Ear ear;
    // The ear hears one sixtieth of a second after each frame. It is declared before the visit,
    // whose frames refer to it.
    Visit visit({.AfterFrame = [&] { ear.Listen(1 / 60.0); }});
    const auto drop = [&](Vector3 fromHer) {
        const auto orb = Build(R"({"prefab": "@Effects/ExperienceOrb",
                                   "set": {"ExperienceEntity.LifeCycleDurationAfterDrop": 0.5}})");
        orb->Transform().SetPosition(visit.Hero().GetPosition() + fromHer);
        orb->Get<ExperienceEntity>()->InitializeAndDrop(1, visit.Get<ICharacterLevelSystem>(),
                                                        visit.Get<SoundHandler>());
        // Four times the 0.5 seconds set above, so the orb has come to its end before the ear is
        // asked.
        visit.Play(2);
    };
    // This case comes first, because the ear remembers what it has heard.
    drop({40, 0, 0});  // a turret has beaten somebody there
    EXPECT_FALSE(ear.HasHeard("Sounds/Pickups/Experience1"));
    drop({1, 0, 0});
    EXPECT_TRUE(ear.HasHeard("Sounds/Pickups/Experience1"));
}

// Shows the level-up choice with a context that holds no level, which makes it fail. The exception
// is caught here, as a forgotten task has nobody else to tell.
Task<> ShowWithoutALevel(IChoiceService& choices, bool& hasFailed) {
    try {
        co_await choices.ShowAsync(Assets::Load<ChoiceScenarioAsset>("Choices/LevelUp"), New<ChoiceContext>());
    } catch (const std::exception&) {
        hasFailed = true;
    }
}

TEST_F(LevelUp, LeavesNothingOnTheScreenWhenItsCardsFail) {
    bool hasFailed = false;
    ShowWithoutALevel(Player.Get<IChoiceService>(), hasFailed).Forget();
    Player.Play(1);
    EXPECT_TRUE(hasFailed);
    // The button can be reached again, so no half-open panel lies over the screen.
    Player.Press("Settings");
}

TEST_F(LevelUpWithAdverts, MayHaveACardThatCostsAVideo) {
    ReachLevel(2);  // the first card of her life would be free
    const auto choice = Assets::Load<ChoiceScenarioAsset>("Choices/LevelUp");
    // The loaded asset is the one the game uses too, so the change takes effect there. The usual
    // option is kept and put back at the end for the tests that follow.
    const ChoiceOptionAsset usual = std::exchange(
        choice->Options[1],
        {.Card = Assets::Load<ChoiceCard>("UI/Level/PremiumPerkCard"), .Payment = New<RewardedAdPayment>()});
    Levels().AddExperience(34);
    EXPECT_TRUE(WaitForCards());
    Player.Press("PremiumPerkCard");
    Player.Play(0.4);
    Photograph("level_premium");
    // The button follows the selected card: one that costs a video offers Watch in place of
    // Choose.
    EXPECT_FALSE(Player.IsShown("PerkPanel/Choose"));
    Player.Press("PerkPanel/Watch");
    Player.Play(0.5);
    // The advert is open but not watched yet, so nothing has been given.
    EXPECT_EQ(Levels().CurrentLevel(), 2);
    Player.Press("AdvertCard/Watched");
    EXPECT_TRUE(Player.PlayUntil([&] { return Levels().CurrentLevel() == 3; }));
    choice->Options[1] = usual;
}

// ---- The road

TEST_F(LevelUpWithAdverts, IsShownOnTheRoadWhereSheChangesHerMind) {
    ReachLevel(3);
    EXPECT_EQ(CutterDamage(), 12);  // of level 3
    // Two payments of 30 follow, which leaves her too few for a third.
    Player.Get<IHardCurrencyService>().AddGems(80, "test", 0);
    const int gems = Gems();
    Player.Play(3);
    Player.Press("LevelBar");
    Player.Play(0.5);
    // The road stops the game while it is open.
    EXPECT_EQ(Clock::TimeScale(), 0);
    Photograph("road");

    // She would rather have had the cutter at level 2.
    PressOnRoad(2, 1);
    Player.Play(0.5);
    Photograph("road_exchange");
    Player.Press("SwitchSkillsWindow/Exit");
    Player.Play(0.5);
    // Leaving the window costs nothing and changes nothing.
    EXPECT_EQ(Gems(), gems);
    PressOnRoad(2, 1);
    Player.Play(0.5);
    Player.Press("SwitchSkillsWindow/Ways/Gems");
    Player.Play(0.5);
    EXPECT_EQ(Gems(), gems - 30);
    // The cutter perks of levels 2 and 3 add up: 10 + 2 + 2.
    EXPECT_EQ(CutterDamage(), 14);
    EXPECT_FALSE(Player.IsShown("SwitchSkillsWindow"));

    // And all anew: half the price for each level, and then free.
    Player.Press("LevelsRoadmap/Reset");
    Player.Play(0.5);
    Photograph("road_reset");
    Player.Press("ResetSkillsWindow/Gems");
    Player.Play(0.5);
    // Two levels at 15 each make 30, on top of the 30 for the exchange.
    EXPECT_EQ(Gems(), gems - 60);
    EXPECT_EQ(CutterDamage(), 14) << "the old ones work until then";
    // There is nothing more to reset until the open levels have been chosen again.
    EXPECT_FALSE(Player.IsShown("LevelsRoadmap/Reset"));
    Photograph("road_anew");
    Player.Press("LevelsRoadmap/Exit");
    Player.Play(1);
    EXPECT_GT(Clock::TimeScale(), 0);
    Photograph("road_reminder");
    Player.Press("LevelBar");
    Player.Play(0.5);
    // Takes the perk without the cutter at both levels. A tap is enough now: no window asks for a
    // price.
    PressOnRoad(2, 0);
    PressOnRoad(3, 1);
    Player.Play(0.5);
    EXPECT_EQ(CutterDamage(), 10);
    EXPECT_EQ(Gems(), gems - 60);
    EXPECT_TRUE(Player.IsShown("LevelsRoadmap/Reset"));

    // With too few gems she is offered some, and nothing changes without them.
    PressOnRoad(3, 0);
    Player.Play(0.5);
    Player.Press("SwitchSkillsWindow/Ways/Gems");
    Player.Play(1);
    EXPECT_EQ(Gems(), gems - 60);
    EXPECT_EQ(CutterDamage(), 10);
    Photograph("road_gems");
    // Closing the offer leads back to the exchange window, which is still open for the other way
    // to pay.
    Player.Press("CloseOffer");
    Player.Play(0.5);
    Player.Press("SwitchSkillsWindow/Ways/Video");
    Player.Play(0.5);
    Player.Press("AdvertCard/Watched");
    EXPECT_TRUE(Player.PlayUntil([&] { return CutterDamage() == 12; })) << "she may watch a video instead";
    Player.Press("LevelsRoadmap/Exit");
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.IsShown("Counters"); }));
}

TEST_F(LevelUp, MayBeChosenAnewWhenItsPerkIsNoMore) {
    // A stored game at level 6 whose last perk has an id that is no longer offered.
    CharacterLevelSaveData stored;
    stored.CurrentLevel = 6;
    for (int level = 2; level < 6; ++level)
        stored.LevelPerkSaveBundles.push_back({.Level = level, .PerkID = level * 10});
    stored.LevelPerkSaveBundles.push_back({.Level = 6, .PerkID = 61});  // once a gem after an advert
    Player.Get<ISaveService>().Save(CharacterLevelSaveData::SaveKey, stored);
    Player.ComeBack();
    // Measured with the four perks that still count, to compare with the choice below.
    const int damage = CutterDamage();
    Player.Press("LevelBar");
    Player.Play(0.5);
    // A single tap does it, as for a perk that was reset.
    PressOnRoad(6, 1);
    EXPECT_EQ(Levels().PerkBy(6)->PerkID, 62) << "for nothing";
    EXPECT_GT(CutterDamage(), damage);
}

/// Whatever is pressed: where a video costs nothing no change does, and the cards show what she has.
TEST_F(LevelUp, KeepsTheRoadAndTheGemsTrue) {
    constexpr int Reached = 5;
    // Level 1 has none, so four perks can change.
    constexpr int Perks = Reached - 1;
    ReachLevel(Reached);
    // Plenty of gems, so a price that was wrongly asked would be paid and seen in the count.
    Player.Get<IHardCurrencyService>().AddGems(2000, "test", 0);
    Player.Play(3);
    Random random(37);
    std::map<std::string, int> changes;
    // Ends at the first failure, since the steps after it would only repeat it.
    for (int step = 0; step < 300 && !HasFailure(); ++step) {
        SCOPED_TRACE(step);
        // A press may have closed the road, and then it is opened again.
        if (Player.Get<UISMController>().CurrentState() == UIType::InGame) {
            Player.Play(0.3);
            Player.Press("LevelBar");
            Player.Play(0.3);
        }
        std::map<int, LevelPerkEntry> before;
        // Copies of the entries, taken before the press to compare with those after it.
        for (int level = 2; level <= Reached; ++level) before[level] = *Levels().PerkBy(level);
        const int gems = Gems();
        auto buttons = Find<LevelsRoadmapController>()->Owner().GetAllBelow<BaseButton>();
        // Buttons that are hidden or switched off can't be pressed by a thumb.
        std::erase_if(buttons, [](const auto& button) { return !button->IsActiveAndEnabled(); });
        const RectTransform& button = *RectOf(*buttons[random.Range(0, static_cast<int>(buttons.size()))]);
        const std::array<Vector3, 4> corners = button.WorldCorners();
        // The middle lies halfway between two opposite corners and is turned into a point on the
        // screen by the camera of that canvas.
        const Vector2 place = ToScreen(button.Canvas()->CameraInUse(), (corners[0] + corners[2]) / 2);
        TestHand hand = Player.Hand();
        hand.Press(place);
        Player.Play(0.05);
        hand.Release(place);
        // Sometimes so short that the next press meets a window that is still opening or closing.
        Player.Play(random.Range(0.05f, 0.4f));

        // Sorts the difference for each level: newly reset, chosen anew after a reset, or
        // exchanged directly for another perk.
        int reset = 0, anew = 0, exchanged = 0;
        for (const auto& [level, former] : before) {
            const LevelPerkEntry now = *Levels().PerkBy(level);
            reset += now.IsPerkReseted && !former.IsPerkReseted;
            anew += former.IsPerkReseted && !now.IsPerkReseted;
            exchanged += !former.IsPerkReseted && now.PerkID != former.PerkID;
        }
        // A reset takes all four perks or none.
        if (reset > 0) EXPECT_EQ(reset, Perks);
        // One press makes one change at most. A reset of four levels counts as one here.
        EXPECT_LE((reset > 0) + anew + exchanged, 1);
        EXPECT_EQ(Gems(), gems);
        changes["reset"] += reset > 0, changes["anew"] += anew, changes["exchanged"] += exchanged;
        for (const Ref<PerksSection>& row : FindAll<PerksSection>()) {
            // Rows above the level she has reached have no stored perk to compare with.
            if (!row->Owner().IsActive() || row->Level().Level > Reached) continue;
            const LevelPerkEntry saved = *Levels().PerkBy(row->Level().Level);
            for (const Ref<PerkCard>& card : row->AllCards()) {
                const bool isHers = card->ShownPerk()->ID() == saved.PerkID;
                // After a reset both cards of a level are open. Otherwise hers is selected and the
                // other one blocked.
                EXPECT_EQ(card->Mode(), saved.IsPerkReseted ? PerkCardMode::Reseted
                                        : isHers            ? PerkCardMode::Selected
                                                            : PerkCardMode::Blocked);
            }
        }
    }
    // Each kind of change must have happened at least once, or the run would have proved nothing
    // about it.
    for (const auto& [name, count] : changes) EXPECT_GT(count, 0) << name;
}

}  // namespace
}  // namespace game
