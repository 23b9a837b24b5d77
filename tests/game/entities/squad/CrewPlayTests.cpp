/*
 * Plays the crew in the home and in a raid: units are equipped through SquadService, the hero is
 * moved, and the tests read the units' states, targets, places and health. The fixtures own the
 * Visit, and those for frame rates and raids only change how it begins. Watch is passed to the
 * waits and adds up what an eye would notice, such as jumps, stutters and people left behind.
 * SquadStandoff, which works out where gunners stand, is also tested by its numbers alone.
 */
#include "engine/animation/AnimationClip.h"
#include "engine/navigation/Navigation.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/states/SquadStandoff.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"
#include "game/entities/character/views/AnimationSquadUnitCharacterView.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/enemies/EggStaticEnemy.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/squad/units/ReviveSquadUI.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"
#include "game/entities/squad/units/SquadUnitTeleportHelper.h"
#include "game/entities/squad/units/SquadUnitsManagers.h"
#include "game/home/repairs/FixableEvents.h"
#include "game/home/repairs/RepairableController.h"
#include "game/loot/LootableController.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenseRaidChunk.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfoResolver.h"
#include "game/save/ILevelSaveService.h"
#include "support/Meet.h"

// The crew as a player has it: it runs with her, helps her, fights beside her, falls and gets up again.
// CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

using Unit = SquadUnitCharacterController;
using Units = std::vector<Ref<Unit>>;

// RunsAndStandsWithoutTrembling expects five starts, one for each of these, so a change to the
// list changes that number too.
const std::initializer_list<std::string_view> FivePeople{"stellaria_1", "pip_2", "brock_3", "moss_4", "tinker_5"};

class CrewPlay : public testing::Test {
protected:
    // The options go through WithPictures before the Visit is made, since whether it has pictures
    // is settled when it is built.
    explicit CrewPlay(VisitOptions options = {}) : Player(WithPictures(std::move(options))) {}

    SquadService& Squad() { return Player.Get<SquadService>(); }
    /// As if she had called them and taken them along.
    void Equip(const std::initializer_list<std::string_view>& ids) {
        // The index of the next selector. UnlockSelector and BuySelector must get the same one, so
        // it is raised only in the second call: the first id uses 0, the second 1. A further call
        // of Equip would begin at 0 again.
        int place = 0;
        for (const std::string_view id : ids) {
            Squad().UnlockSelector(place);
            Squad().BuySelector(place++);
            Squad().AddCardToUnit(id, 1);
            Squad().EquipUnit(id);
        }
    }
    // Gives a null Ref when nobody has the id, which is how a test sees that a unit has been taken
    // out. It looks through the scene at each call, so it stays right after ComeBack. It hides the
    // free Find, for which fixtures have to write game::Find.
    static Ref<Unit> Find(std::string_view id) {
        const Units units = FindAll<Unit>();
        const auto unit = std::ranges::find(units, id, [](const Ref<Unit>& each) { return each->UnitId(); });
        return unit == units.end() ? Ref<Unit>() : *unit;
    }
    float DistanceToHero(const Ref<Unit>& unit) { return Distance(unit->GetPosition(), Player.Hero().GetPosition()); }
    static CharacterState StateOf(const Ref<Unit>& unit) { return unit->StateSwitcher()->CurrentState(); }
    // Gathered anew at each call. The yard test takes an empty list as the end of the fight.
    static std::vector<Ref<DefaultEnemyController>> Walkers() {
        std::vector<Ref<DefaultEnemyController>> walkers;
        for (const Ref<EnemyGroupSpawner>& group : FindAll<EnemyGroupSpawner>()) {
            if (group->SpawnerID() != "yard_walkers") continue;
            for (const auto& enemy : group->Enemies()) walkers.push_back(Cast<DefaultEnemyController>(enemy));
        }
        return walkers;
    }
    /// The gate is still shut: her last checkpoint lies behind it, and so do they.
    void BeginBehindGate(Vector3 place) {
        Player.Get<ILevelSaveService>().SaveCheckPoint(place);
        Player.ComeBack();
        // Raised before each use, so the units stand at -0.3, 0.4, 1.1 and so on beside her, 0.7 m
        // apart and 1.5 m behind, and not in one heap.
        float aside = -1;
        for (const Ref<Unit>& unit : FindAll<Unit>()) unit->SetTo(place + Vector3{aside += 0.7f, 0, -1.5f});
    }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    Visit Player;

private:
    // Overrides HasPictures whatever the caller gave; the other options pass through unchanged.
    static VisitOptions WithPictures(VisitOptions options) {
        options.HasPictures = Pictures != nullptr;
        return options;
    }
};

/// Looks at everybody in each frame.
class Watch {
public:
    explicit Watch(Visit& player) : _player(player) {}

    /// For Visit's waits: it never ends them.
    bool operator()() {
        // A second call in the same frame changes nothing, so a wait may ask as often as it likes.
        // After a gap, say from frame 100 to 150, the units' records are dropped: what they did
        // meanwhile would otherwise look like one great jump. The totals are kept.
        const int frame = Clock::FrameCount();
        const int last = std::exchange(_frame, frame);
        if (last == frame) return false;
        if (last + 1 != frame) _seen.clear();  // it has looked away
        for (const Ref<Unit>& unit : FindAll<Unit>()) Look(*unit);
        return false;
    }
    /// Seconds for which somebody was more than 14 m away.
    double LongestAway = 0;
    /// Of the hero's places that somebody left or came to while she could see it.
    int Appearances = 0;
    // Changes from standing to moving, added up over the whole crew. A unit that is already moving
    // when first seen counts as one start.
    int Starts = 0;
    float LongestWay = 0;  // of anybody, in metres

private:
    // What is remembered of one unit from frame to frame. NearTime is the last time it was within
    // 14 m of the hero.
    struct Seen {
        Vector3 Place;
        double NearTime = 0;
        bool IsMoving = false;
        float Way = 0;
    };

    void Look(Unit& unit) {
        const Vector3 place = unit.GetPosition();
        const double now = Clock::Now(ClockKind::Game);
        // The new record is used only for a unit not seen before. It has the present place and
        // time, so the first look adds no way, no jump and no time away.
        const auto [entry, isNew] = _seen.try_emplace(std::string(unit.UnitId()), Seen{place, now});
        Seen& seen = entry->second;
        const Vector3 former = std::exchange(seen.Place, place);
        // Adds up the way itself, not the distance between its ends, so somebody who trembles on
        // the spot gathers metres too.
        LongestWay = std::max(LongestWay, seen.Way += Distance(former, place));
        // A jump is unseen only if both its ends are off the screen; vanishing before her eyes
        // counts as much as appearing.
        const bool isHidden =
            SquadUnitTeleportHelper::IsOffscreen(former) && SquadUnitTeleportHelper::IsOffscreen(place);
        // More than a metre in one frame is no running: at 30 frames a second it would be over 30
        // m/s.
        if (Distance(former, place) > 1 && !isHidden) ++Appearances;
        const bool isMoving = unit.Model().IsMotion;
        // The exchange has to come first. Behind the && it would be skipped whenever the unit
        // stands, the record would stay at moving, and a second start would go unnoticed.
        if (!std::exchange(seen.IsMoving, isMoving) && isMoving) ++Starts;
        // Updated before the difference is taken, so it is 0 for whoever is near. Last near at 10
        // s and now at 12.5 s makes 2.5 s away.
        if (Distance(place, _player.Hero().GetPosition()) <= 14) seen.NearTime = now;
        LongestAway = std::max(LongestAway, now - seen.NearTime);
    }

    Visit& _player;
    std::map<std::string, Seen> _seen;
    int _frame = -1;
};

TEST_F(CrewPlay, FivePeopleComeAlongRoundTheYardAndThroughTheGate) {
    // Searched for at each call and null if it isn't there, so the lambda holds no Ref between
    // calls.
    const auto terminal = [] {
        const auto repairs = FindAll<RepairableController>();
        const auto found =
            std::ranges::find(repairs, "Repair_TerminalHQ", [](const auto& repair) { return repair->Owner().Name(); });
        return found == repairs.end() ? Ref<RepairableController>() : *found;
    };
    Equip(FivePeople);
    Player.GiveCutter();
    Player.Give("Panel", 5);
    Player.Play(3);  // they come from the campfire
    Watch watch(Player);
    // Passed by std::ref, because a copy would do the counting and the checks at the end would
    // read an untouched Watch.
    Player.WalkTo({0, 0, 11.6f}, 0.3f, std::ref(watch));
    Player.Play(0.3);
    Photograph("crew-at-the-terminal");
    // The payment is announced by hand. The completion follows only when the terminal says that it
    // is ready, since it is about the same repair.
    EventHolder<FixableEvents::OnFixPayment>::CallEvent({Assets::Load<ResourceData>("Resources/Panel"), {}});
    ASSERT_TRUE(Player.PlayUntil([&] { return terminal()->Model().IsReady(); }, 20));
    EventHolder<FixableEvents::OnFixCompleted>::CallEvent({terminal()->Data()});
    // The watch returns false each time, so this plays the full four seconds.
    Player.PlayUntil(std::ref(watch), 4);

    // She cuts two pines; the others help.
    Player.WalkTo({-19.4f, 0, 7.4f}, 0.3f, std::ref(watch));
    const auto pines = [] {
        return std::ranges::count_if(FindAll<LootableController>(), [](const auto& thing) {
            return thing->Owner().Name() == "Pine" && thing->IsDestroyed();
        });
    };
    // The watch stands first and returns false: it looks in each frame, and the pines alone decide
    // when the wait ends.
    EXPECT_TRUE(Player.PlayUntil([&] { return watch() || pines() >= 2; }, 20));
    Photograph("crew-cuts");

    for (const Vector3 place : {Vector3{-12, 0, 0}, Vector3{-6, 0, -14}, Vector3{8, 0, -10}, Vector3{22, 0, 0.5f}}) {
        Player.WalkTo(place, 0.3f, std::ref(watch));
    }
    Photograph("crew-runs");
    Player.WalkTo({33, 0, -1}, 0.3f, std::ref(watch));
    EXPECT_TRUE(Player.PlayUntil([&] { return watch() || Walkers().empty(); }, 30));
    Photograph("crew-won");
    // Whoever lies nearest gives her the second level: here and now, and not in the middle of her way.
    Player.Get<ICharacterLevelSystem>().AddExperience(14);
    EXPECT_TRUE(Player.PlayUntil([&] { return watch() || Player.IsShown("PerkCard"); }));
    Player.Play(0.7);
    Player.Press("PerkCard");
    Player.Play(0.4);
    Player.Press("PerkPanel/Choose");
    Player.WalkTo({12, 0, 1}, 0.3f, std::ref(watch));
    Player.PlayUntil(std::ref(watch), 2);
    // Two seconds after her last step the whole crew has to be within 4 m of her.
    for (const Ref<Unit>& unit : FindAll<Unit>()) EXPECT_LT(DistanceToHero(unit), 4) << unit->UnitId();
    // Both figures cover the stretches that were watched, round the yard, through the fight and
    // back.
    EXPECT_LT(watch.LongestAway, 3);
    EXPECT_EQ(watch.Appearances, 0);
}

// Hands the frame rate over when the Visit is built, so the whole test runs at it.
class CrewAtRates : public CrewPlay, public testing::WithParamInterface<int> {
protected:
    CrewAtRates() : CrewPlay({.FramesPerSecond = GetParam()}) {}
};

TEST_P(CrewAtRates, RunsAndStandsWithoutTrembling) {
    Equip(FivePeople);
    Player.WalkTo({-4, 0, 0.5f});
    Player.Play(2);
    Watch watch(Player);
    Player.WalkTo({-24, 0, 0.5f}, 0.3f, std::ref(watch));
    Player.PlayUntil(std::ref(watch), 2);
    // One start for each of the five. Anybody who stops and sets off again on the way makes it
    // six.
    EXPECT_EQ(watch.Starts, 5) << "everybody runs the way in one go";

    // Kept for both loops, so that the place with index i belongs to the same unit when it is
    // compared two seconds later.
    const Units units = FindAll<Unit>();
    std::vector<Vector3> places;
    for (const Ref<Unit>& unit : units) places.push_back(unit->GetPosition());
    Player.Play(2);
    for (size_t i = 0; i < units.size(); ++i) {
        // At rest they may not drift by even a centimetre, and they stand in a ring between 1 and
        // 3.2 m from her.
        EXPECT_LT(Distance(units[i]->GetPosition(), places[i]), 0.01f) << units[i]->UnitId();
        EXPECT_GT(DistanceToHero(units[i]), 1) << units[i]->UnitId();
        EXPECT_LT(DistanceToHero(units[i]), 3.2f) << units[i]->UnitId();
    }

    Player.WalkTo({2, 0, -13}, 0.8f);  // beside the Magpie, where there is little room
    Player.Play(3);
    // A fresh one, since the totals of the first hold the 20 m run.
    Watch still(Player);
    Player.PlayUntil(std::ref(still), 3);
    // In the narrow place small shifts are allowed, but they may not add up to a metre in three
    // seconds.
    EXPECT_LT(still.LongestWay, 1);
}
// The same limits have to hold at a low and a high rate, so movement that depends on the length of
// a frame shows up here.
INSTANTIATE_TEST_SUITE_P(FramesPerSecond, CrewAtRates, testing::Values(30, 144));

TEST_F(CrewPlay, ComesToRestBetweenBushesToo) {
    Equip(FivePeople);
    const Vector3 place{-8.8f, 0, -14.03f};
    Player.Play(1);
    Player.Hero().SetTo(place);
    // A fixed seed, so the crew is strewn in the same way at each run, up to 2 m from her along X
    // and Z.
    Random random(0);
    for (const Ref<Unit>& unit : FindAll<Unit>()) {
        unit->SetTo(place + Vector3{random.Range(-2.f, 2.f), 0, random.Range(-2.f, 2.f)});
    }
    // Five seconds to sort themselves out; the watch begins afterwards and looks just for those
    // who can't settle.
    Player.Play(5);
    Watch watch(Player);
    Player.PlayUntil(std::ref(watch), 3);
    EXPECT_LT(watch.LongestWay, 1);
}

TEST_F(CrewPlay, WhoIsLeftFarBehindCatchesUpUnseen) {
    Equip({"stellaria_1"});
    Player.WalkTo({24, 0, 0.5f});
    // About 53 m from her. To be within 4 m after six seconds she would have to make over 8 m a
    // second, and no jump may be seen on the screen.
    Find("stellaria_1")->SetTo({-26, 0, -18});
    // Made after SetTo, so moving her by hand doesn't count as an appearance.
    Watch watch(Player);
    EXPECT_TRUE(Player.PlayUntil([&] { return watch() || DistanceToHero(Find("stellaria_1")) < 4; }, 6));
    EXPECT_EQ(watch.Appearances, 0);
}

TEST_F(CrewPlay, StellaTakesATreeOfHerOwnAndLeavesItWhenTheHeroGoes) {
    Equip({"stellaria_1"});
    Player.GiveCutter();
    const Ref<Unit> stella = Find("stellaria_1");
    Player.WalkTo({-19.4f, 0, 7.4f});
    ASSERT_TRUE(Player.PlayUntil([&] { return StateOf(stella) == CharacterState::Loot; }, 8));
    // Kept, because she forgets it when she leaves, and the tree's health is still to be read.
    const Ref<LootableController> tree = stella->Model().Lootable;
    EXPECT_NE(tree, Player.Hero().Model().Lootable);
    const int health = tree->Model().CurrentHealth;
    ASSERT_TRUE(Player.PlayUntil([&] { return tree->Model().CurrentHealth < health; }, 3));
    // Exactly one blow of 4. If the hero were cutting the same tree, more would be missing.
    EXPECT_EQ(tree->Model().CurrentHealth, health - 4);
    Photograph("stella-cuts");

    // Within 11 m she would finish it first.
    Player.WalkTo({4, 0, -4});
    EXPECT_TRUE(Player.PlayUntil([&] { return DistanceToHero(stella) < 4; }, 3));
    EXPECT_EQ(StateOf(stella), CharacterState::Motion);
}

TEST_F(CrewPlay, CutsWhatItReachesAlsoWhenOthersStandInItsWay) {
    Equip({"stellaria_1", "pip_2", "brock_3", "moss_4"});
    const Ref<LootableController> tree = Player.Standing("OldOak").front();
    Player.GiveCutter(tree->Level());
    const Vector3 place = tree->GetClosestPoint(tree->Owner().Transform().Position() + Vector3{0.3f, 0, -1.2f});
    // The point on the tree itself may not be walkable, so the hero is put at the nearest place
    // that is. The result is used unchecked: there has to be one.
    Player.Hero().SetTo(*Navigation::Current()->NearestWalkable(place, Closeness::FromAbove));
    float aside = -1;
    const Units units = FindAll<Unit>();
    // They are set in a row half a metre apart behind her, so some stand in the way of others.
    // CallLootableLost makes them let go of what they had chosen from their former places.
    for (const Ref<Unit>& unit : units) {
        unit->SetTo(Player.Hero().GetPosition() + Vector3{aside += 0.5f, 0, -0.8f});
        unit->Model().CallLootableLost();
    }
    // Gathers whoever has cut at some time within the six seconds; they needn't all do it in the
    // same frame.
    std::set<std::string> busy;
    Player.PlayUntil(
        [&] {
            for (const Ref<Unit>& unit : units) {
                if (StateOf(unit) == CharacterState::Loot) busy.emplace(unit->UnitId());
            }
            return busy.size() == units.size();
        },
        6);
    EXPECT_EQ(busy.size(), units.size());
}

TEST_F(CrewPlay, StellaShootsFromSixMetresAndLetsGoWhenTheHeroLeaves) {
    Equip({"stellaria_1"});
    BeginBehindGate({33, 0, -10});
    const Ref<Unit> stella = Find("stellaria_1");
    // The times at which she asks for the shooting animation. They are kept apart from the hits,
    // so the rhythm can be measured even when a shot misses.
    std::vector<double> shots;  // some miss
    stella->WeaponView()->RangeWeapon()->OnAskForRangeAttackAnim.Add(
        Bind([&shots] { shots.push_back(Clock::Now(ClockKind::Game)); }));
    int hits = 0;
    for (const auto& walker : Walkers()) {
        // A critical hit counts as a hit, but its damage isn't compared with 6.
        walker->Model().OnDamageVisualize.Add(Bind([&hits](int damage, bool isCritical, int) {
            if (!isCritical) EXPECT_EQ(damage, 6);
            ++hits;
        }));
    }
    Player.WalkTo({34, 0, -7.5f}, 0.5f);
    ASSERT_TRUE(Player.PlayUntil([&] { return shots.size() == 2; }, 6));
    EXPECT_NEAR(HorizontalDistance(stella->GetPosition(), stella->Model().Target->GetPosition()), 6, 1.2f);
    Photograph("stella-shoots");
    ASSERT_TRUE(Player.PlayUntil([&] { return shots.size() >= 4; }, 4));
    // Taken between the third and the fourth shot, when she has long been standing and aiming.
    EXPECT_NEAR(shots[3] - shots[2], 0.6, 0.1);
    EXPECT_GT(hits, 0);
    // More than 12 m from where she fought. The unit has to drop her target and come along
    // although walkers may still live.
    Player.WalkTo({33, 0, -20});
    Player.Play(1);
    EXPECT_EQ(StateOf(stella), CharacterState::Motion);
    EXPECT_LT(DistanceToHero(stella), 4);
}

TEST_F(CrewPlay, GunnersStandAndShootWhateverIsInTheWay) {
    Equip({"stellaria_1", "pip_2", "moss_4", "hawk_13"});
    Player.Play(2);
    // Where the hero stands and where the enemy appears. The seven pairs lie about the yard with
    // different things between them.
    struct Place {
        Vector3 Hero, Enemy;
    };
    int wrong = 0;
    for (const auto& [hero, enemy] :
         {Place{{-10.5f, 0, -10}, {-7, 0, -14.5f}}, Place{{-15, 0, -9.5f}, {-19, 0, -5.5f}},
          Place{{17.5f, 0, -13.5f}, {20, 0, -19}}, Place{{8.5f, 0, 5.9f}, {3.3f, 0, 6.8f}},
          Place{{-17.2f, 0, 11.6f}, {-11.6f, 0, 14.3f}}, Place{{17.2f, 0, -14.6f}, {14.6f, 0, -20.4f}},
          Place{{-4.1f, 0, -8.9f}, {-1.6f, 0, -3.6f}}}) {
        Player.Hero().SetTo(hero);
        // So much health for hero, crew and enemy that nobody falls during the ten seconds and the
        // result depends on movement alone.
        Player.Hero().Model().InitHealth(1'000'000);
        // The handlers hold this pass's set of shooters by reference, while the weapons live on
        // into the next pass. They are bound to a listener that goes away with the pass.
        const Ptr<Object> listener = New<Object>();
        std::set<std::string> shooters;
        float aside = -1;
        for (const Ref<Unit>& unit : FindAll<Unit>()) {
            unit->SetTo(hero + Vector3{aside += 0.7f, 0, -1.2f});
            unit->Model().InitHealth(1'000'000);
            // The id is copied into the handler, which runs long after this turn of the loop is
            // over.
            unit->WeaponView()->RangeWeapon()->OnAskForRangeAttackAnim.Add(
                Bind(listener.Get(), [&, id = std::string(unit->UnitId())] { shooters.insert(id); }));
        }
        Player.Play(0.5);
        const auto spitter = Meet(Player, "Guard_Range", enemy, 1'000'000);
        Player.Play(5);
        // Begins five seconds into the fight, so the way to a firing position isn't held against
        // anybody.
        Watch watch(Player);
        Player.PlayUntil(std::ref(watch), 5);
        // Adds one for a place where not all four have shot, or where somebody covered more than 5
        // m in the last five seconds. At most one place of the seven may fail.
        wrong += shooters.size() < 4 || watch.LongestWay > 5;
        spitter->ImmediatelyRemove();
        Player.Play(1);
    }
    EXPECT_LE(wrong, 1) << "somebody idles, or runs about";
}

TEST_F(CrewPlay, WhoHasNoGunCatchesUpAndStrikesDownGunnersWhoBackAway) {
    Equip({"tinker_5", "bram_20"});
    Player.Play(2);
    const Vector3 hero{-17.2f, 0, 11.6f};
    // A precondition, not a result: the crew must have to catch up with her before it can see the
    // enemy.
    ASSERT_GT(Distance(Player.Hero().GetPosition(), hero), 13) << "too far for them to look for enemies";
    Player.Hero().SetTo(hero);
    Player.Hero().Model().InitHealth(1'000'000);
    // A little over 6 m from the hero, and with its usual health, so that it can really be struck
    // down.
    const auto spitter = Meet(Player, "Guard_Range", {-11.6f, 0, 14.3f});
    EXPECT_TRUE(Player.PlayUntil([&] { return spitter->IsDead(); }, 20));
}

TEST_F(CrewPlay, WhoHasNoGunStrikesANestWithoutTrembling) {
    constexpr Vector3 Nest{-66, 0, -12};
    constexpr Vector3 Side{-3, 0, -2};
    Equip({"tinker_5"});
    Player.Play(1.5);
    Player.Hero().SetTo(Nest + Side);
    Player.Hero().Model().InitHealth(1'000'000);
    const Ref<Unit> tinker = Find("tinker_5");
    // On the same side as the hero and a little farther out, about 4.7 m from the nest against her
    // 3.6.
    tinker->SetTo(Nest + Side * 1.3f);
    tinker->Model().InitHealth(1'000'000);
    const auto nests = FindAll<EggStaticEnemy>();
    const auto nest =
        *std::ranges::find_if(nests, [&](const auto& each) { return Distance(each->GetPosition(), Nest) < 2; });
    Watch watch(Player);
    EXPECT_TRUE(Player.PlayUntil(
        [&] {
            watch();
            for (const auto& enemy : Player.Get<IEnemyRegistry>().Enemies()) {  // they would disturb him
                // Those who hatch are killed in each frame. The nest is in the same registry, but
                // the cast gives null for it, so it is left to him.
                if (Cast<DefaultEnemyController>(enemy) && !enemy->IsDead()) enemy->ApplyDamage({.Damage = 100'000});
            }
            return nest->IsDead();
        },
        25));
    // Fewer than ten starts in up to 25 seconds: he walks up and strikes, and doesn't step to and
    // fro between blows.
    EXPECT_LT(watch.Starts, 10);
}

TEST_F(CrewPlay, IsBetterAtOnceForTrainingAndPerksAlsoInAFight) {
    Equip({"pip_2"});
    Player.Play(2);
    const Ref<Unit> pip = Find("pip_2");
    auto& perks = Player.Get<PerksBonusProvider>();
    // The bonuses are only entered here; OnPerksReInitialized has to follow before they are
    // expected to work.
    perks.AddDebugPercentageBonus(PerkType::CharacterMaxHP, 10);
    perks.AddDebugPercentageBonus(PerkType::SquadMaxHp, 10);
    perks.OnPerksReInitialized();
    Player.Play(11);
    // Ten per cent on 100 for the hero and on 90 for him. It is current health that is compared,
    // so the eleven seconds also have to fill up what was added.
    EXPECT_EQ(Player.Hero().Model().CurrentHealth, 110);
    EXPECT_EQ(pip->Model().CurrentHealth, 99);

    for (const double later : {0.0, 0.1, 0.6}) {  // his gun may still be on its way out
        SCOPED_TRACE(later);
        const auto bulk = Meet(Player, "HugeZombie", Player.Hero().GetPosition() + Vector3{4, 0, 0}, 100'000);
        // Reads the health at the start of each call, so a hit from before it can't end the wait.
        const auto isHitWithin = [&](double seconds) {
            const int health = bulk->Model().CurrentHealth();
            return Player.PlayUntil([&] { return bulk->Model().CurrentHealth() < health; }, seconds);
        };
        Player.Hero().Model().InitHealth(1'000'000);
        ASSERT_TRUE(isHitWithin(5));
        Player.Play(later);
        // The upgrade comes in the middle of the fight, at three different moments after a hit.
        // His health is set again behind it, and blows still have to land after two more seconds.
        Squad().UpgradeUnit("pip_2");
        pip->Model().InitHealth(1'000'000);
        Player.Play(2);
        EXPECT_TRUE(isHitWithin(3));
        bulk->ImmediatelyRemove();
        Player.Play(2);
    }
}

TEST(SquadStandoff, SpreadsGunnersAroundTheEnemy) {
    // At 15 the result is the plain share, 15 * 0.7 = 10.5. At 8 it is more than the plain 5.6,
    // and at 0 it stops at 0.1, so that nobody is sent into the enemy itself.
    EXPECT_NEAR(SquadStandoff::OptimalDistance(8, 0.7f), 6.08f, 0.001f);
    EXPECT_FLOAT_EQ(SquadStandoff::OptimalDistance(15, 0.7f), 10.5f);
    EXPECT_FLOAT_EQ(SquadStandoff::OptimalDistance(0, 0.7f), 0.1f);
    struct Case {
        int Slot;
        float Distance;
        float Angle;
        float Radius;
    };
    // At close quarters they need wider angles to keep apart.
    for (const Case& each : {Case{-1, 6, 0, 0}, Case{1, 6, -12, -0.08f}, Case{2, 6, 12, 0.08f}, Case{4, 6, 24, 0.16f},
                             Case{5, 6, 0, 0.15f}, Case{4, 2, 37.41f, 0.16f}, Case{3, 0.65f, -48, -0.16f}}) {
        // Slot -1 gets no offset. Odd slots turn to one side and even ones to the other, 12
        // degrees a step at 6 m: slot 2 gives 12 and slot 4 gives 24. Slot 5 is back at 0 but
        // stands 0.15 farther out. At 2 m slot 4 needs 37.41 degrees instead of 24.
        const SquadStandoff::Offset offset = SquadStandoff::OffsetOf(each.Slot, each.Distance);
        EXPECT_NEAR(offset.Angle, each.Angle, 0.01f) << each.Slot;
        EXPECT_NEAR(offset.Radius, each.Radius, 0.001f) << each.Slot;
    }
}

TEST_F(CrewPlay, NobodyFightsWhereSheStands) {
    const Vector3 hero = Player.Hero().GetPosition();
    // The unit, the hero and the enemy are in one line. Six metres from the enemy on that line is
    // exactly where the hero stands, so Advance has to find a place more than a metre aside.
    const SquadStandoff gunner{
        .Unit = hero - Vector3{0, 0, 2}, .Enemy = hero + Vector3{0, 0, 6}, .Hero = hero, .Distance = 6, .Sight = {}};
    const std::optional<Vector3> place = gunner.Advance(SquadStandoff::OffsetOf(0, 6));
    ASSERT_TRUE(place);
    EXPECT_GT(Distance(*place, hero), 1);
}

TEST_F(CrewPlay, WhoFallsComesBackOnceAndInTimeHoweverOftenTheGameIsClosed) {
    // Fixed, so the same pauses and returns come at each run.
    constexpr unsigned Seed = 35;
    constexpr double Suffering = 240;  // seconds
    Random random(Seed);
    Equip({"stellaria_1"});
    // The second round makes sure that the first fall has left nothing behind that would shorten
    // or lengthen the next.
    for (int round = 0; round < 2; ++round) {
        SCOPED_TRACE(round);
        Player.Play(1.5);
        ASSERT_FALSE(Find("stellaria_1")->IsDead());
        // Her whole health, as the check at the end of the round shows.
        Find("stellaria_1")->SimulateDamage(90);
        double time = 0;
        // Adds up the time since her fall, both played and spent away, because both have to count
        // towards her recovery.
        const auto play = [&](double seconds) {
            Player.Play(seconds);
            time += seconds;
        };
        play(random.Range(0.02f, 2.f));
        while (true) {
            // Two to six returns fit into one recovery. With pauses of 100 and 120 s she is looked
            // at after about 101 and 222 s and must still be down; another 90 s takes the time
            // past 243 and ends the loop.
            const float away = random.Range(40.f, 130.f);
            Player.ComeBack(TimeSpan::FromSeconds(away));
            time += away;
            play(1);
            if (time > Suffering + 3) break;
            // Between 237 and 243 seconds nothing is checked, since played time and the clock may
            // differ a little.
            if (time < Suffering - 3) EXPECT_TRUE(Find("stellaria_1")->IsDead()) << time;
        }
        EXPECT_FALSE(Find("stellaria_1")->IsDead());
        EXPECT_EQ(Find("stellaria_1")->Model().CurrentHealth, 90);
        // The many returns must not have brought her in twice.
        EXPECT_EQ(FindAll<Unit>().size(), 1u);
    }
}

TEST_F(CrewPlay, OnlyTheNearestOfTheFallenIsOfferedAndASkipRaisesHer) {
    const auto isOffered = [](std::string_view id) {
        // A unit without the panel isn't offered; one whose panel is there but faded out isn't
        // either.
        const Ref<ReviveSquadUI> panel = Find(id)->Owner().GetBelow<ReviveSquadUI>();
        return panel && panel->Owner().Get<CanvasGroup>()->Alpha() > 0.5f;
    };
    Equip({"stellaria_1", "pip_2"});
    Player.WalkTo({4, 0, -8});
    Player.Play(1.5);
    Find("stellaria_1")->SimulateDamage(90);
    Player.Play(1);
    Photograph("stella-suffers");
    EXPECT_TRUE(isOffered("stellaria_1"));
    // Away from the first one, so that the next to fall is the nearer of the two.
    Player.WalkTo({-4, 0, -8});
    Player.Play(1);
    Find("pip_2")->SimulateDamage(90);
    Player.Play(1);
    EXPECT_TRUE(isOffered("pip_2"));
    EXPECT_FALSE(isOffered("stellaria_1"));
    // Taken out, so that the first one is alone again and the button pressed below is hers.
    Squad().UnequipUnit("pip_2");

    // Together with the time played since her fall this leaves less than 110 of the 240 seconds
    // that the test above allows for.
    Player.ComeBack(TimeSpan::FromSeconds(130));
    Player.Play(1.5);
    Photograph("stella-can-be-skipped");
    Player.Press("Revive/Video");  // below two minutes it is free
    EXPECT_TRUE(Player.PlayUntil([] { return !Find("stellaria_1")->IsDead(); }, 1));
    Player.Play(1.5);
    EXPECT_EQ(StateOf(Find("stellaria_1")), CharacterState::Motion);
    EXPECT_FALSE(Player.IsShown("Revive"));

    // Her next fall has its whole time again.
    Find("stellaria_1")->SimulateDamage(90);
    // Less than a whole recovery, so she must still be down. Had the time gone on from her first
    // fall, more than 330 seconds would have passed and she would be up.
    Player.ComeBack(TimeSpan::FromSeconds(200));
    Player.Play(1);
    EXPECT_TRUE(Find("stellaria_1")->IsDead());
}

TEST_F(CrewPlay, WhoIsTakenOutGoesAtOnceWhateverHeIsDoing) {
    Equip({"stellaria_1", "tinker_5"});
    Player.GiveCutter();
    Player.WalkTo({-19.4f, 0, 7.4f});
    ASSERT_TRUE(Player.PlayUntil([] { return StateOf(Find("tinker_5")) == CharacterState::Loot; }, 8));
    Squad().UnequipUnit("tinker_5");
    // A tenth of a second is enough: he must not finish the tree first.
    Player.Play(0.1);
    EXPECT_FALSE(Find("tinker_5"));
    Squad().EquipUnit("tinker_5");
    Player.Play(0.1);
    ASSERT_TRUE(Find("tinker_5"));
    // Taken out in the same frame in which she falls, before her fall has been played.
    Find("stellaria_1")->SimulateDamage(90);
    Squad().UnequipUnit("stellaria_1");
    Player.WalkTo({-4, 0, 0});
    EXPECT_TRUE(Player.PlayUntil([&] { return DistanceToHero(Find("tinker_5")) < 3.2f; }, 6));

    // The hero calls: an arm, sparks, a shout.
    Player.Play(1.5);
    Squad().CallHelper->OnSquadCalled();
    Player.Play(0.3);
    Photograph("hero-calls");
    // Read 0.3 seconds after the call, while the gesture is still going on.
    const AnimatorState pose = Player.Hero().AnimationCharacterView()->CharacterAnimator()->CurrentState(0);
    EXPECT_TRUE(pose.Name == AnimatorId("SquadCall"));
}

class CrewInRaid : public CrewPlay {
protected:
    // The crew is equipped in the home, and one of them is noted as fallen before the raid is
    // loaded; the first test expects him on his feet there. Arrive has to come after LoadRaid.
    CrewInRaid() : CrewPlay({.HasTestScenes = true}) {
        Equip({"stellaria_1", "pip_2", "brock_3", "tinker_5"});
        Squad().SaveUnitDeathDate("pip_2");
        Player.Get<RaidSessionController>().LoadRaid(Player.Get<ITowerDefenseRaidInfoResolver>().TryResolve("td_b1_1"));
        Player.Arrive();
    }
};

TEST_F(CrewInRaid, SharesThePlacesAndIsRevivedTogether) {
    const std::vector<Ref<Transform>> places = game::Find<TowerDefenseRaidChunk>()->SquadSpawnPoints();
    size_t place = 0;
    for (const char* id : {"stellaria_1", "pip_2", "brock_3", "tinker_5"}) {
        // The places go round in the order in which the units were equipped: if there are three,
        // the fourth unit shares the first.
        EXPECT_EQ(Find(id)->GetWaitCallPoint(), places[place++ % places.size()]) << id;
        EXPECT_FALSE(Find(id)->IsDead()) << id << " gets up between two raids";
    }
    Player.Play(2);
    for (const Ref<Unit>& unit : FindAll<Unit>()) unit->SimulateDamage(1000);
    Player.Play(1);
    // Looks the units up at each call, because ComeBack replaces those seen before.
    const auto areDead = [] {
        return std::ranges::all_of(FindAll<Unit>(), [](const auto& unit) { return unit->IsDead(); });
    };
    EXPECT_TRUE(areDead());
    Player.ComeBack();
    Player.Play(1);
    EXPECT_EQ(Scenes::ActiveName(), "DefenseRaid");
    EXPECT_TRUE(areDead()) << "the same visit goes on";
    for (const Ref<Unit>& unit : FindAll<Unit>()) {
        // The places of the fallen have to be brought back too, not just their deaths.
        EXPECT_GT(HorizontalDistance(unit->GetPosition(), Player.Hero().GetPosition()), 1) << "she stands in a heap";
    }
    for (const auto& enemy : FindAll<DefaultEnemyController>()) enemy->ImmediatelyRemove();  // they would fight at once
    Player.Get<RaidSquadUnitsManager>().ReviveAllDeadUnits();
    Player.Play(1.5);
    for (const Ref<Unit>& unit : FindAll<Unit>()) EXPECT_NE(StateOf(unit), CharacterState::Dead) << unit->UnitId();
}

TEST_F(CrewInRaid, FightsOnHerSideOfAHedgeThroughWhichGunnersDontBackAway) {
    constexpr float Hedge = 33.2f;
    for (const auto& enemy : FindAll<DefaultEnemyController>()) enemy->ImmediatelyRemove();
    Player.Play(2);
    // Sets up one meeting: the hero, the crew in a row 1.2 m behind her by slot, slot 0 at -2 and
    // slot 3 at 1, and a gunner at the given place. The caller gets the gunner and has to remove
    // it.
    const auto fight = [&](Vector3 hero, Vector3 enemy) {
        Player.Hero().SetTo(hero);
        Player.Hero().Model().InitHealth(1'000'000);
        for (const Ref<Unit>& unit : FindAll<Unit>()) {
            unit->SetTo(hero + Vector3{static_cast<float>(unit->FormationSlotIndex()) - 2, 0, -1.2f});
            unit->Model().InitHealth(1'000'000);
        }
        return Meet(Player, "Guard_Range", enemy, 1'000'000);
    };
    // The hedge at 33.2 lies between them, 1.2 m ahead of her and almost 4 m before the enemy.
    const auto beyond = fight({0, 0, 32}, {0, 0, 37});
    float farthest = 0;
    // Plays the full eight seconds and keeps the farthest Z that anybody reached, so a short step
    // through the hedge is noticed as well.
    Player.PlayUntil(
        [&] {
            for (const Ref<Unit>& unit : FindAll<Unit>()) farthest = std::max(farthest, unit->GetPosition().Z);
            return false;
        },
        8);
    EXPECT_LT(farthest, Hedge);
    EXPECT_LT(beyond->Model().CurrentHealth(), 1'000'000) << "they shoot across";
    beyond->ImmediatelyRemove();

    // Now the gunner stands on her side with its back 0.6 m from the hedge, and she is 2.6 m in
    // front of it, so backing away would lead it through.
    const auto caught = fight({0, 0, 30}, {0, 0, 32.6f});
    // Far more than the million each has just been given, so the crew falls and can't strike the
    // gunner or hold it in place.
    for (const Ref<Unit>& unit : FindAll<Unit>()) unit->SimulateDamage(10'000'000);
    Player.Play(6);
    EXPECT_LT(caught->GetPosition().Z, Hedge);
}

TEST_F(CrewInRaid, LetsNobodyFightAlone) {
    for (const auto& enemy : FindAll<DefaultEnemyController>()) enemy->ImmediatelyRemove();
    Player.Play(2);
    const auto rifleman = Meet(Player, "Soldier_2", Player.Hero().GetPosition() + Vector3{0, 0, 11}, 1'000'000);
    Player.Play(1);
    std::vector<Ref<Unit>> gunners = FindAll<Unit>();
    // Those without a gun are left out; the test is about who shoots in support.
    std::erase_if(gunners, [](const Ref<Unit>& unit) { return !unit->Model().IsRangeWeaponAvailable(); });
    const auto isFighting = [&](const Ref<Unit>& unit) { return unit->Model().Target == rifleman; };
    // The rifleman is 11 m off and has no target yet. Without this check the test would pass even
    // if they attacked on sight.
    EXPECT_TRUE(std::ranges::none_of(gunners, isFighting)) << "nobody is in danger yet";
    // Threatening a single one of them has to bring all the gunners in.
    rifleman->TrySetTarget(Find("brock_3"));
    EXPECT_TRUE(Player.PlayUntil([&] { return std::ranges::all_of(gunners, isFighting); }, 3));
}

TEST_F(CrewInRaid, AUnitCanBePresented) {
    Player.Play(1);
    const Ref<Unit> pip = Find("pip_2");
    pip->GachaMode();
    const auto look = Cast<AnimationSquadUnitCharacterView>(pip->AnimationCharacterView());
    const Ref<SceneObject> hips = pip->Owner().FindBelow("Hips");
    // Taken before the animation begins, as the measure for how far the body flies.
    const Vector3 rest = hips->Transform().LocalPosition();
    look->PlayGachaFlyOut(pip->UnitSquadData()->FlyOutAnim);
    float farthest = 0;
    Player.PlayUntil(
        [&] {
            // The greatest distance is kept, since the hips may be back near their rest by the
            // end.
            farthest = std::max(farthest, Distance(hips->Transform().LocalPosition(), rest));
            return false;
        },
        0.5);
    Photograph("pip-flies-out");
    EXPECT_GT(farthest, 0.2f);
    Player.Play(1);
    look->PlayGachaPose(pip->UnitSquadData()->PoseAnim);
    Player.Play(0.6);
    Photograph("pip-poses");
    // The animations move the bones below him; the unit itself has to stay at the origin, where it
    // is presented.
    EXPECT_EQ(pip->GetPosition(), Vector3::Zero);
}

}  // namespace
}  // namespace game
