/*
 * Plays enemies in a Visit and checks which of several targets they hunt, strike or walk past. Two
 * components serve as targets, an obstacle and a character; they do little but count the calls
 * that enemies make on them, so many checks read their counters. The fixture brings the hero back
 * at a distant checkpoint and fetches a walker from the yard. A target is either handed to an
 * enemy directly or put where the enemy can find it by itself; in the second case its collider is
 * registered with the matching resolver first.
 */
#include "engine/objects/Layers.h"
#include "game/entities/character/model/CharacterColliderResolver.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/entities/enemies/spawning/PathController.h"
#include "game/entities/enemies/states/StateSwitcherEnemyView.h"
#include "game/entities/weapons/IObstacle.h"
#include "game/entities/weapons/ObstacleColliderResolver.h"
#include "game/save/ILevelSaveService.h"
#include "support/Visit.h"

// What an enemy on its way does when it finds several things to attack.

namespace game {
namespace {

// IsDead stays false whatever Blows says, so a change of target in a test can't come from the
// barricade's death.
class Barricade : public Component, public IObstacle {
public:
    // HasRoom is set after Add, so the component begins with room and loses it before a frame is
    // played. The BoxCollider is there for the tests that register it with
    // ObstacleColliderResolver; Make itself registers nothing.
    static Ref<Barricade> Make(Vector3 place, bool hasRoom = true) {
        const auto object = CreateObject("Barricade");
        object->Transform().SetPosition(place);
        object->SetLayer(Layers::ByName("Obstacle"));
        object->Add<BoxCollider>();
        const auto barricade = object->Add<Barricade>();
        barricade->HasRoom = hasRoom;
        return barricade;
    }
    bool IsDead() const override { return false; }
    Vector3 GetPosition() const override { return Owner().Transform().Position(); }
    Ref<Transform> GetTransform() const override { return Ref<Transform>(Owner().Transform()); }
    void ApplyDamage(const DamageInfo&) override { ++Blows; }
    void SimpleScale(float) override {}
    bool IsFreePlaceExist() const override { return HasRoom; }
    // Gives the barricade's own position wherever the asker stands. It doesn't look at HasRoom, so
    // a claim on a barricade without room would still show in Claimed.
    Vector3 ClaimAttackPoint(Vector3) override {
        ++Claimed;
        return GetPosition();
    }
    void ReleaseAttackPoint(Vector3) override { --Claimed; }

    bool HasRoom = true;
    // Claims less releases: 1 after one claim, 0 again once that place is given back.
    int Claimed = 0;
    int Blows = 0;
};

/// Counts who hunts it.
class Witness : public Component, public IDamageableCharacter {
public:
    // Sets neither a layer nor a collider. Tests in which an enemy should be able to find the
    // witness unaided add both and register the collider.
    static Ref<Witness> At(Vector3 place) {
        const auto object = CreateObject("Witness");
        object->Transform().SetPosition(place);
        return object->Add<Witness>();
    }
    bool IsDead() const override { return false; }
    Vector3 GetPosition() const override { return Owner().Transform().Position(); }
    Ref<Transform> GetTransform() const override { return Ref<Transform>(Owner().Transform()); }
    void ApplyDamage(const DamageInfo&) override {}
    void SimpleScale(float) override {}
    bool IsHuntedByMost() override { return false; }
    // Counts calls, not different hunters: the same enemy added twice would make 2.
    void AddHunter(const Ref<IEnemyDamageable>&) override { ++Hunters; }
    void RemoveHunter(const Ref<IEnemyDamageable>&) override { --Hunters; }

    int Hunters = 0;
};

Ref<Transform> Point(Vector3 place) {
    const auto object = CreateObject("Point");
    object->Transform().SetPosition(place);
    return Ref<Transform>(object->Transform());
}

class EnemyTargets : public testing::Test {
protected:
    // The checkpoint has to be saved before ComeBack, so that she returns there. The walker is
    // looked up afterwards, so that it belongs to the visit the test goes on with. Without a group
    // called yard_walkers Walker stays null, and that group must have somebody in it, since
    // front() needs an element.
    EnemyTargets() {
        Player.Get<ILevelSaveService>().SaveCheckPoint({20, 0, -2});  // out of their sight
        Player.ComeBack();
        for (const Ref<EnemyGroupSpawner>& group : FindAll<EnemyGroupSpawner>()) {
            if (group->SpawnerID() == "yard_walkers") Walker = Cast<DefaultEnemyController>(group->Enemies().front());
        }
    }
    Visit Player;
    Ref<DefaultEnemyController> Walker;
};

TEST_F(EnemyTargets, WhoFindsSomethingElseHuntsHerNoMore) {
    const Ref<Witness> character = CreateObject("Witness")->Add<Witness>();
    const auto barricade = Barricade::Make({36, 0, -2});
    Walker->TrySetTarget(character);
    EXPECT_EQ(character->Hunters, 1);
    // No time is played between the two calls, so the walker has to sign off from the character
    // within this very event.
    Walker->Model().CallTargetDeterminatedEvent(barricade);
    EXPECT_EQ(character->Hunters, 0);
}

TEST_F(EnemyTargets, AGuardComesForWhoeverHurtItBeforeItStoodAtItsPlace) {
    const Vector3 place = Walker->GetPosition();
    const auto post = CreateObject("Post");
    post->Transform().SetPosition(place);
    // The target is set before ZoneAppear, so the walker has to keep it while it appears instead
    // of settling at the post.
    Walker->TrySetTarget(Witness::At(place + Vector3{0, 0, 5}));
    Walker->ZoneAppear(Ref<Transform>(post->Transform()));
    const auto states = Walker->Owner().Get<StateSwitcherEnemyView>();
    EXPECT_TRUE(Player.PlayUntil([&] { return states->CurrentState() == EnemyState::CharacterFollow; }, 6));
}

TEST_F(EnemyTargets, TheBossOfAPlaceComesForWhoeverHurtsHimPastThoseWhoStandNearer) {
    const Vector3 place = Walker->GetPosition();
    const auto post = CreateObject("Post");
    post->Transform().SetPosition(place);
    const auto boss =
        Player.Get<EnemySpawnService>().Send(Assets::Load<EnemyData>("Enemies/Boss_1_zone_1"), place, Vector3::Forward);
    boss->ZoneIdle(Ref<Transform>(post->Transform()));
    // Three metres against seven: distance alone would favour the crew. Just the crew gets a layer
    // and a registered collider, so the shooter is made known to the boss by TrySetTarget.
    const auto crew = Witness::At(place + Vector3{0, 0, 3}), shooter = Witness::At(place + Vector3{0, 0, 7});
    crew->Owner().SetLayer(Layers::ByName("Squad"));
    Player.Get<CharacterColliderResolver>().Register(crew, crew->Owner().Add<BoxCollider>());
    // The boss must first have chosen the nearer one by himself, or the switch below would prove
    // nothing.
    ASSERT_TRUE(Player.PlayUntil([&] { return boss->Model().HuntedCharacter() == crew; }, 2));
    boss->TrySetTarget(shooter);
    // A second in which he may look round again; the crew, still nearer, must not win him back.
    Player.Play(1);
    EXPECT_EQ(boss->Model().HuntedCharacter(), shooter);
}

TEST_F(EnemyTargets, RunnersOfRaidsComeForHerPastHerCrew) {
    const Vector3 place = Walker->GetPosition();
    const auto crew = Witness::At(place + Vector3{0, 0, 3});
    crew->Owner().SetLayer(Layers::ByName("Squad"));
    Player.Get<CharacterColliderResolver>().Register(crew, crew->Owner().Add<BoxCollider>());
    // Twice as far as the crew, 6 m against 3, and in the same direction.
    Player.Hero().SetTo(place + Vector3{0, 0, 6});
    const auto runner = Player.Get<EnemySpawnService>().Send(Assets::Load<EnemyData>("Raids/Enemies/QuickZombie_2"),
                                                             place, Vector3::Forward);
    runner->ZoneIdle(Point(place));
    Player.Play(0.5);
    // The cast gives null for a Witness, so this fails if the runner took the crew or nobody.
    EXPECT_TRUE(Cast<PlayerCharacterController>(runner->Model().HuntedCharacter()));
}

TEST_F(EnemyTargets, GoesOnToTheNearerObstacleAndTakesAPlaceThere) {
    const Vector3 start = Walker->GetPosition();
    const auto first = Barricade::Make(start + Vector3{0, 0, 3});
    const auto second = Barricade::Make(start + Vector3{0, 0, -2});
    Walker->Model().SetPathAsCompleted();
    Walker->Model().CallTargetDeterminatedEvent(first);
    // Once it is in TargetFollow, the walker must hold a place at the first barricade, 3 m away.
    Walker->Owner().Get<StateSwitcherEnemyView>()->SetState(EnemyState::TargetFollow);
    EXPECT_EQ(first->Claimed, 1);
    // The second stands 2 m away on the other side. Both counts are read with no frame in between,
    // so the event itself has to give back the old place and claim the new one; a place that was
    // kept would leave the first at 1.
    Walker->Model().CallTargetDeterminatedEvent(second);
    EXPECT_EQ(first->Claimed, 0);
    EXPECT_EQ(second->Claimed, 1);
    EXPECT_TRUE(Player.PlayUntil([&] { return second->Blows > 0; }, 8));
    EXPECT_EQ(first->Blows, 0);
}

TEST_F(EnemyTargets, AreOnlyPeopleForWhoHasAGun) {
    const auto barricade = Barricade::Make({4, 0, -11.3f});
    Player.Get<ObstacleColliderResolver>().Register(barricade, barricade->Owner().Get<BoxCollider>());
    EnemyPath path;
    // Points are listed from the goal outwards: the gunner starts at the last one, X = 6, and the
    // way to -10 leads past the barricade at 4.
    path.Points = {Point({-10, 0, -12}), Point({6, 0, -10.5f})};
    Player.Get<PathController>().Initialize(path, {}, Point({-12, 0, -12}));
    const auto gunner = Player.Get<EnemySpawnService>().Send(Assets::Load<EnemyData>("Enemies/Guard_Range"),
                                                             {6, 0, -10.5f}, Vector3::Forward);
    gunner->WaveAttackSpawn();
    // The wait has to run out: in five seconds no frame may show a claim.
    EXPECT_FALSE(Player.PlayUntil([&] { return barricade->Claimed > 0; }, 5));
}

TEST_F(EnemyTargets, PassesWhatHasNoRoomForItThoughThePathsChangeMeanwhile) {
    const auto barricade = Barricade::Make({4, 0, -11.3f}, false);
    Player.Get<ObstacleColliderResolver>().Register(barricade, barricade->Owner().Get<BoxCollider>());
    EnemyPath path;
    path.Points = {Point({-10, 0, -12}), Point({0, 0, -12}), Point({6, 0, -10.5f})};
    auto& paths = Player.Get<PathController>();
    paths.Initialize(path, {path}, Point({-12, 0, -12}));
    const auto runner = Player.Get<EnemySpawnService>().Send(Assets::Load<EnemyData>("Enemies/QuickZombie"),
                                                             {12, 0, -10.5f}, Vector3::Forward);
    runner->WaveAttackSpawn();
    ASSERT_TRUE(Player.PlayUntil([&] { return runner->GetPosition().X < 5; }, 10));
    // The paths are built anew while the runner is about to pass the barricade, its X below 5 and
    // the barricade at 4, so it has to carry on from the middle of its way.
    paths.Initialize(path, {path}, Point({-12, 0, -12}));
    ASSERT_TRUE(Player.PlayUntil([&] { return runner->GetPosition().X < -8; }, 10));
    Player.Hero().SetTo(runner->GetPosition() + Vector3{1.5f, 0, 0});
    // Read after she is put 1.5 m from the runner, so that just the harm done from here on counts.
    // It shows that the runner can still attack after passing the barricade.
    const int health = Player.Hero().Model().CurrentHealth;
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.Hero().Model().CurrentHealth < health; }, 8));
}

}  // namespace
}  // namespace game
