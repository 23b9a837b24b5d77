/*
 * Plays fights between the hero and common enemies and bosses, and checks how they hunt, strike,
 * lose her, die and are used again. Time passes through Player, while ModelOf gives a look at an
 * enemy's state, target and health. Some tests take the scene's groups by their id; others send
 * single enemies through the spawn service to a place near her. Enemies belong to one visit, so
 * after a return the groups are looked up anew. Where a test needs her to last, it first gives her
 * far more health than the blows can take.
 */
#include "engine/navigation/Navigation.h"
#include "engine/navigation/PathAgent.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/entities/enemies/spawning/ZoneSpawnRequester.h"
#include "game/save/ILevelSaveService.h"
#include "support/Meet.h"

// The first enemies as a player meets them, behind the east gate. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

using EnemyList = std::vector<Ref<IEnemyDamageable>>;

class EnemyPlay : public testing::Test {
protected:
    /// The gate is still shut: her last checkpoint lies behind it.
    void BeginAt(Vector3 place) {
        // The checkpoint has to be saved before the return, which then starts her there.
        Player.Get<ILevelSaveService>().SaveCheckPoint(place);
        Player.ComeBack();
    }
    static EnemyList Group(std::string_view id) {
        for (const Ref<EnemyGroupSpawner>& group : FindAll<EnemyGroupSpawner>()) {
            if (group->SpawnerID() == id) return group->Enemies();
        }
        // An unknown id fails the test but doesn't stop it; the caller gets an empty list.
        ADD_FAILURE() << "There is no group " << id;
        return {};
    }
    static BaseEnemyModel& ModelOf(const Ref<IEnemyDamageable>& enemy) {
        return Cast<DefaultEnemyController>(enemy)->Model();
    }
    // All must meet the condition at the same moment, not one after another. An empty list meets
    // it at once, so the size is worth checking beforehand.
    bool WaitUntilAll(const EnemyList& enemies, const std::function<bool(BaseEnemyModel&)>& condition, double atMost) {
        return Player.PlayUntil(
            [&] { return std::ranges::all_of(enemies, [&](const auto& each) { return condition(ModelOf(each)); }); },
            atMost);
    }
    float DistanceToHero(const BaseEnemyModel& enemy) {
        return Distance(enemy.EnemyTransform->Position(), Player.Hero().GetPosition());
    }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    Visit Player{{.HasPictures = Pictures != nullptr}};
};

TEST_F(EnemyPlay, GateGuardsHuntHerLoseHerAndStayBeaten) {
    BeginAt({33, 0, -2});
    const EnemyList walkers = Group("yard_walkers");
    ASSERT_EQ(walkers.size(), 3u);

    Player.Hero().Model().InitHealth(1000);  // who falls begins again in their midst

    // They come, each at its own pace, and strike from arm's length.
    const int health = Player.Hero().Model().CurrentHealth;
    // Near and turned to her: both directions have length 1, so a dot product above 0.8 allows
    // about 37 degrees to either side.
    const auto isBeforeHer = [&](BaseEnemyModel& enemy) {
        const Vector3 way = (Player.Hero().GetPosition() - enemy.EnemyTransform->Position()).Normalized();
        return DistanceToHero(enemy) <= 1.45f && Dot(way, enemy.EnemyTransform->Forward()) > 0.8f;
    };
    EXPECT_TRUE(WaitUntilAll(walkers, isBeforeHer, 8));
    Player.Play(1);
    Photograph("hunted");
    EXPECT_LT(Player.Hero().Model().CurrentHealth, health);
    // They come within 1.45 but keep more than 0.7 away, so they don't press into her.
    for (const auto& walker : walkers) EXPECT_GT(DistanceToHero(ModelOf(walker)), 0.7f);

    // Behind a wall they lose her, go home and stand as they stood. They may have shut her in: she doesn't walk there.
    Player.Hero().Owner().Transform().SetPosition({36.5f, 0, 10.5f});
    // Home means idle, without a target, within 1 of its own point and facing as the point does:
    // 0.99 allows about 8 degrees.
    const auto isHome = [](BaseEnemyModel& enemy) {
        return enemy.StateName == "IdleZone" && !enemy.Target &&
               Distance(enemy.EnemyTransform->Position(), enemy.ZonePoint->Position()) <= 1 &&
               Dot(enemy.EnemyTransform->Forward(), enemy.ZonePoint->Forward()) > 0.99f;
    };
    EXPECT_TRUE(WaitUntilAll(walkers, isHome, 15));
    Photograph("home");

    // Who is beaten falls, is gone soon, and doesn't come back.
    for (const int i : {0, 2}) {
        walkers[static_cast<size_t>(i)]->ApplyDamage({.Damage = 100, .HitDirection = Vector3::Forward});
    }
    Player.Play(0.5);
    Photograph("beaten");
    // Half a second after the blow the body is still there; 1.2 seconds later, at 1.7 in all, it
    // must be gone.
    EXPECT_TRUE(Cast<DefaultEnemyController>(walkers[0])->Owner().IsActive());
    const Ref<SceneObject> hips = Cast<DefaultEnemyController>(walkers[0])->Owner().FindBelow("Hips");
    // The hips are measured against the enemy's own position, so this sees the body fly and not
    // the enemy walk.
    EXPECT_GT(hips->Transform().Position().Z, walkers[0]->GetPosition().Z + 0.5f) << "it flies away from the blow";
    Player.Play(1.2);
    EXPECT_FALSE(Cast<DefaultEnemyController>(walkers[0])->Owner().IsActive());
    // Read before the return, since the walkers belong to the visit that ends there. The one that
    // is left must have this very point.
    const Vector3 placeOfLast = ModelOf(walkers[1]).ZonePoint->Position();
    Player.ComeBack();
    const EnemyList rest = Group("yard_walkers");
    ASSERT_EQ(rest.size(), 1u);
    EXPECT_EQ(ModelOf(rest[0]).ZonePoint->Position(), placeOfLast);
}

TEST_F(EnemyPlay, RunnersComeFirstAndAtMostSixHuntHer) {
    BeginAt({-33, 0, 1});
    const EnemyList pack = Group("green_pack");
    ASSERT_EQ(pack.size(), 8u);
    Player.WalkTo({-35.2f, 0, 1});
    const auto attacks = [](const auto& enemy) { return ModelOf(enemy).StateName == "CharacterAttack"; };
    ASSERT_TRUE(Player.PlayUntil([&] { return std::ranges::any_of(pack, attacks); }));
    // Finds the one whose attack ended the wait, and it must be of the quick kind.
    EXPECT_EQ((*std::ranges::find_if(pack, attacks))->Data()->Id, "QuickZombie");

    BeginAt({-43, 0, 1});
    const auto hunts = [](const auto& enemy) { return static_cast<bool>(ModelOf(enemy).Target); };
    const EnemyList around = Group("green_pack");
    // Looks eight times over two seconds. The number must be exactly 6 each time, so neither a
    // seventh joins nor does a place among the hunters stay empty.
    for (int i = 0; i < 8; ++i) {
        Player.Play(0.25);
        EXPECT_EQ(std::ranges::count_if(around, hunts), 6);
    }
    Photograph("greenhouse");
}

TEST_F(EnemyPlay, ThePackOfTheBreachStormsWhereSheStandsAndComesAgainForWhoWasLeft) {
    BeginAt({63, 0, 2.2f});
    // The search includes inactive groups, because this one has to be switched on before it sends
    // anyone. Without a match the result is an empty reference.
    const auto wake = [] {
        for (const auto& group : FindAll<EnemyGroupSpawner>(Inactive::Include)) {
            if (group->SpawnerID() != "breach_pack") continue;
            group->Owner().SetActive(true);
            return group;
        }
        return Ref<EnemyGroupSpawner>();
    };
    Ref<EnemyGroupSpawner> breach = wake();
    Player.Hero().Model().InitHealth(1'000'000);
    // Holds each enemy once by its address, so whoever came near still counts after moving away
    // again.
    std::set<const void*> came;
    const auto countComers = [&] {
        for (const auto& enemy : breach->Enemies()) {
            if (DistanceToHero(ModelOf(enemy)) < 9.5f) came.insert(enemy.Get());
        }
        return came.size();
    };
    // Every check also gathers the comers, so the 18 needn't be near her all at once. On failure
    // the message tells how many came.
    EXPECT_TRUE(Player.PlayUntil([&] { return countComers() == 18; }, 30)) << countComers();
    for (const auto& enemy : breach->Enemies()) enemy->ApplyDamage({.Damage = 9999});
    Player.Play(0.1);
    EXPECT_GE(breach->KilledCount(), 12);
    Player.ComeBack();
    breach = wake();
    Player.Play(15);
    // Those who stand there now and those beaten before the return make up the whole request: with
    // 12 counted as killed and 18 requested, 6 would come again.
    EXPECT_EQ(std::ssize(breach->Enemies()) + breach->KilledCount(), breach->AllRequestCount());
}

TEST_F(EnemyPlay, GuardsComeOutOfTheFloorAndHoldTheirPlaceUntilTheyAreGone) {
    const Vector3 far = Player.Hero().GetPosition() + Vector3{12, 0, 0};
    const Ref<SceneObject> end = CreateObject("End");
    end->Transform().SetPosition(far + Vector3{0, 0, 4});
    // There is a single end point, so HasFree tells directly whether the guard still holds it.
    const auto places = New<WaveEndPointReservation>(std::vector{Ref<Transform>(end->Transform())});
    const auto requester = New<ZoneSpawnRequester>(Ref<EnemySpawnService>(&Player.Get<EnemySpawnService>()));
    // The second life claims the same point, which works because the first has given it back.
    for (int life = 0; life < 2; ++life) {
        const Ref<IEnemyDamageable> enemy = requester->Spawn({.Data = Assets::Load<EnemyData>("Enemies/HugeZombie"),
                                                              .Position = far,
                                                              .Forward = Vector3::Forward,
                                                              .EndPoint = places->Claim(),
                                                              .AppearType = EnemyAppearType::Floor,
                                                              .Reservation = places});
        const int health = ModelOf(enemy).CurrentHealth();
        enemy->ApplyDamage({.Damage = 10});
        // A blow during the appearance takes no health; the one after it has reached its place
        // does.
        EXPECT_EQ(ModelOf(enemy).CurrentHealth(), health) << "it is still coming";
        EXPECT_TRUE(Player.PlayUntil([&] { return ModelOf(enemy).StateName == "IdleZone"; }));
        EXPECT_LT(Distance(enemy->GetPosition(), end->Transform().Position()), 1);
        // Exactly its full health, which is enough to kill, as the earlier blow of 10 took
        // nothing.
        enemy->ApplyDamage({.Damage = health});
        EXPECT_TRUE(enemy->IsDead());
        Player.Play(1);
        // One second after the death the point is still held; after two it is free.
        EXPECT_FALSE(places->HasFree());
        Player.Play(1);
        EXPECT_TRUE(places->HasFree());
    }
}

TEST_F(EnemyPlay, AHeavyBlowIsAnnouncedAndMissesWhoLeaves) {
    const Ref<SceneObject> place = CreateObject("Place");
    const Vector3 stand = Player.Hero().GetPosition();
    place->Transform().SetPosition(stand + Vector3{2, 0, 0});
    const auto enemy = Cast<DefaultEnemyController>(Player.Get<EnemySpawnService>().SpawnGuard(
        Assets::Load<EnemyData>("Enemies/HugeZombie"), Ref<Transform>(place->Transform()), Vector3::Forward,
        Ref<Transform>(place->Transform())));
    enemy->ZoneIdle(Ref<Transform>(place->Transform()));
    const Ref<SceneObject> warning = enemy->Owner().FindBelow("BlowWarning", Inactive::Include);
    // First she stays and is hit, then she leaves in time.
    for (const bool leaves : {false, true}) {
        SCOPED_TRACE(leaves);
        // A warning that is already showing has to end first. Otherwise the next wait would end in
        // the middle of it, and she would have less time to leave.
        ASSERT_TRUE(Player.PlayUntil([&] { return !warning->IsActive(); }, 3));
        Player.Hero().Model().InitHealth(1000);
        ASSERT_TRUE(Player.PlayUntil([&] { return warning->IsActive(); }, 6));
        EXPECT_EQ(Player.Hero().Model().CurrentHealth, 1000);
        Photograph(leaves ? "leaves" : "stays");
        const double start = Clock::Now(ClockKind::Game);
        if (leaves) Player.WalkTo(stand + Vector3{-3, 0, 0}, 1);
        // Plays what is left of 1.3 seconds since the warning, so both cases are judged at the
        // same moment: a walk of 0.9 seconds leaves 0.4.
        Player.Play(1.3 - (Clock::Now(ClockKind::Game) - start));
        // Compares two truths: full health is expected if she left, and lost health if she stayed.
        EXPECT_EQ(Player.Hero().Model().CurrentHealth == 1000, leaves);
    }
    ASSERT_TRUE(Player.PlayUntil([&] { return !warning->IsActive(); }, 3));
    Player.Hero().Model().InitHealth(1000);
    ASSERT_TRUE(Player.PlayUntil([&] { return warning->IsActive(); }, 6));
    // He is killed while the warning shows, which must take the warning away with him.
    enemy->ApplyDamage({.Damage = 100'000});
    Player.Play(0.3);
    EXPECT_FALSE(warning->IsActive()) << "the dead don't strike";
}

TEST_F(EnemyPlay, HeavyBossesAnnounceEachBlow) {
    constexpr int Health = 1'000'000;
    for (const char* kind : {"Boss_2_zone_1", "Boss_1_zone_2", "Boss_2_zone_2"}) {
        SCOPED_TRACE(kind);
        Player.Hero().Model().InitHealth(Health);
        const auto boss = Meet(Player, kind, Player.Hero().GetPosition() + Vector3{3, 0, 0}, Health);
        const Ref<SceneObject> warning = boss->Owner().FindBelow("BlowWarning", Inactive::Include);
        int health = Health, blows = 0, warnings = 0;
        bool isWarning = false;
        Player.PlayUntil(
            [&] {
                // The exchange stores the present state and returns the former one, so a warning
                // counts when it goes from hidden to shown and not for as long as it shows.
                if (!std::exchange(isWarning, warning->IsActive()) && isWarning) ++warnings;
                const int now = Player.Hero().Model().CurrentHealth;
                // Counts a blow when health fell since the last check: from 1000 to 990 the former
                // 1000 is greater than 990. A rise is stored but not counted.
                if (std::exchange(health, now) > now) ++blows;
                return blows == 3;  // each of his ways to strike
            },
            20);
        Photograph(kind);
        EXPECT_EQ(blows, 3);
        // More warnings than blows are fine, as one may be announced and miss; fewer would mean a
        // blow without warning.
        EXPECT_GE(warnings, blows);
        boss->ApplyDamage({.Damage = 2 * Health});
        Player.Play(0.5);
    }
}

TEST_F(EnemyPlay, ManyLivesFromOnePoolLeaveNothingBehind) {
    const auto spawner = New<SimpleEnemySpawner>(Ref<EnemySpawnService>(&Player.Get<EnemySpawnService>()));
    int allDead = 0;
    spawner->OnAllDead.Add(Bind(spawner.Get(), [&allDead] { ++allDead; }));
    const Ref<SceneObject> place = CreateObject("Place");
    place->Transform().SetPosition(Player.Hero().GetPosition() + Vector3{4, 0, 0});
    // Counted before the first spawn and with the inactive ones, so bodies resting in the pool are
    // included in both counts.
    const size_t bodies = FindAll<DefaultEnemyController>(Inactive::Include).size();
    for (int life = 0; life < 8; ++life) {
        EnemyList enemies;
        for (int i = 0; i < 12; ++i) {
            enemies.push_back(
                spawner->SpawnEnemy({Assets::Load<EnemyData>("Enemies/QuickZombie"), place->Transform()}));
        }
        // They die where they stand, on the way to her, in the middle of a swing, or by each other's death.
        enemies[0]->OnDead.Add(Bind(place.Get(), [next = enemies[1]] { next->ApplyDamage({.Damage = 100}); }));
        // One falls every 0.2 seconds, so the first dies where it appeared and the twelfth has had
        // over two seconds to reach her. The second is struck by the first one's death and then
        // once more when its turn comes.
        for (const auto& enemy : enemies) {
            enemy->ApplyDamage({.Damage = 100});
            Player.Play(0.2);
        }
        // Gives the last of them time to be gone, so that the next round finds its bodies in the
        // pool.
        Player.Play(1.7);
        Player.Hero().Model().InitHealth(100);
    }
    EXPECT_GE(allDead, 1);
    // Eight rounds of twelve are 96 lives, but they may add no more than 12 bodies.
    EXPECT_EQ(FindAll<DefaultEnemyController>(Inactive::Include).size(), bodies + 12);
    EXPECT_FALSE(Player.Hero().IsHuntedByMost());
    const auto& registered = Player.Get<IEnemyRegistry>().Enemies();
    EXPECT_TRUE(std::ranges::none_of(registered, [](const auto& enemy) { return enemy->IsDead(); }));
}

TEST_F(EnemyPlay, EachLifeHasItsOwnPaceAndListeners) {
    const auto listener = New<Object>();
    int killed = 0;
    // The slow pace comes again after the fast one, so a speed left over from the life before
    // would show in either direction.
    for (const float speed : {2.f, 6.f, 2.f}) {
        // The speed is set on a copy, so the loaded data keeps its own for whoever uses it next.
        const Ptr<EnemyData> data = Assets::Load<EnemyData>("Enemies/HugeZombie")->Clone();
        data->MaxSpeed = speed;
        const auto enemy = Player.Get<EnemySpawnService>().Send(data, Player.Hero().GetPosition(), Vector3::Forward);
        // The agent's speed may differ by 11 percent: for 6 that is 0.66, for 2 it is 0.22.
        EXPECT_NEAR(enemy->Owner().Get<PathAgent>()->MaxSpeed(), speed, speed * 0.11f);
        enemy->OnEnemyKilled.Add(Bind(listener.Get(), [&] { ++killed; }));
        enemy->ImmediatelyRemove();
    }
    // Each removal calls one listener. Were listeners kept from life to life on the same body, the
    // calls would be 1, 2 and 3, or 6 in all.
    EXPECT_EQ(killed, 3);
}

TEST_F(EnemyPlay, GuardsFightOnAfterTheyWereHiddenOrShakenOff) {
    auto& hero = Player.Hero().Model();
    hero.InitHealth(1'000'000);
    // Her health is copied when the wait begins, so each call asks for a new blow and not for one
    // from before.
    const auto isStruckWithin = [&](double seconds) {
        return Player.PlayUntil([&, health = hero.CurrentHealth] { return hero.CurrentHealth < health; }, seconds);
    };
    const Ref<SceneObject> place = CreateObject("Place");
    place->Transform().SetPosition(Player.Hero().GetPosition() + Vector3{2.5f, 0, 0});
    for (const char* kind : {"HugeZombie", "Guard_Range"}) {
        const auto data = Assets::Load<EnemyData>(std::string("Enemies/") + kind);
        const auto guard = Cast<DefaultEnemyController>(
            Player.Get<EnemySpawnService>().SpawnGuard(data, place->Transform(), {-1, 0, 0}, place->Transform()));
        EXPECT_TRUE(isStruckWithin(12));
        Player.Play(0.5);
        // Hidden for a second in the middle of the fight, he must take it up again by himself once
        // he is shown.
        guard->Owner().SetActive(false);
        Player.Play(1);
        guard->Owner().SetActive(true);
        EXPECT_TRUE(isStruckWithin(6)) << kind << " was hidden";
        hero.ResetEnemies();  // as when she gets up on the spot
        Player.Play(1);
        EXPECT_TRUE(isStruckWithin(12)) << kind << " was shaken off";
        // Removed before the next kind comes, so the blows that are waited for can't be his.
        guard->ImmediatelyRemove();
    }
}

TEST_F(EnemyPlay, WhomSheFacesOverALowWallComesToHer) {
    Player.GiveCutter(5);
    Player.Hero().Model().InitHealth(1'000'000);
    Player.WalkTo({7, 0, -5});
    const auto guard = Meet(Player, "DefaultZombie", {10, 0, -5}, 30);
    // A guard whose body is already gone counts as beaten too; asking about it first keeps IsDead
    // from being called on an empty reference.
    EXPECT_TRUE(Player.PlayUntil([&] { return !guard || guard->IsDead(); }, 8)) << "both stand still";
}

TEST_F(EnemyPlay, ShovesEndAtWallsAndWhoeverWasShovedAwayWalksHome) {
    const Ref<IEnemyDamageable> walker = Group("yard_walkers").front();
    const Vector3 home = ModelOf(walker).ZonePoint->Position();
    // Home was copied before this, so the distances below are measured from the point's former
    // height.
    ModelOf(walker).ZonePoint->SetPosition(home + Vector3::Up * -1.1f);  // the ground sank below the point
    // Thirty shoves in the same direction over six seconds, enough to bring it up against whatever
    // stands there.
    for (int i = 0; i < 30; ++i) {
        walker->SimplePush({20, 0, 0});
        Player.Play(0.2);
    }
    const Vector3 place = walker->GetPosition();
    EXPECT_GT(Distance(place, home), 1);
    // The nearest walkable place must be almost where it stands: the shoves may not carry it off
    // the ground it can walk on.
    EXPECT_LT(Distance(*Navigation::Current()->NearestWalkable(place), place), 0.1f);
    EXPECT_TRUE(Player.PlayUntil([&] { return ModelOf(walker).StateName == "IdleZone"; }));
    // Back in IdleZone it must stand near its old home, although the point itself now lies 1.1
    // lower.
    EXPECT_LT(Distance(walker->GetPosition(), home), 1.3f);
}

}  // namespace
}  // namespace game
