/*
 * Plays the turret at the torn hull against a whole wave and against single enemies. TurretPlay
 * runs at 30 and at 144 frames a second and compares two separate counts: the ammo spent, heard
 * through OnAmmoChanged, and the laser bullets that BulletWitness sees frame by frame. TurretRange
 * looks at the choice of targets, the edge of the range, tar and what happens when a turret is
 * switched off or destroyed. Both fixtures get their turret from ComeBackToTurret, so whatever has
 * to be saved or configured must be in place before that call.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/entities/weapons/bullets/WeaponBulletController.h"
#include "game/save/ILevelSaveService.h"
#include "game/turrets/BaseTurretData.h"
#include "game/turrets/BuiltTurret.h"
#include "support/RemoteBalance.h"

// The turret at the torn hull, as a player meets it. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
/// A reached level would stop the fight for its choice.
constexpr std::string_view WithoutPerks =
    R"({"game_config": {"DefaultConfig": {"Config": {"IsPerkSystemAvailable": false}}}})";

// Inactive groups are searched too, because the breach sleeps until a test switches its object on.
// The result is empty if no group has that id.
Ref<EnemyGroupSpawner> FindBreach() {
    for (const auto& group : FindAll<EnemyGroupSpawner>(Inactive::Include)) {
        if (group->SpawnerID() == "breach_pack") return group;
    }
    return {};
}

/// Counts the bullets of turrets, each as often as it was taken from its pool.
class BulletWitness : public Component {
public:
    // A bullet is met in many frames, but the set keeps one entry for each pair of id and
    // activation. Taken from the pool again, the same object has a new activation count and makes
    // a second entry.
    void OnUpdate() override {
        for (const auto& bullet : FindAll<WeaponBulletController>()) {
            const SceneObject& object = bullet->Owner();
            if (object.Name() == "BulletLaser") Seen.emplace(object.InstanceId(), object.Activations());
        }
    }
    std::set<std::pair<int32_t, uint32_t>> Seen;
};

class TurretPlay : public testing::TestWithParam<int> {
protected:
    TurretPlay() {
        // Comes before ComeBackToTurret, which reopens the game, so that she comes back at this
        // place.
        Player.Get<ILevelSaveService>().SaveCheckPoint({60, 0, 3});
        Turret = ComeBackToTurret(Player);
        Bullets = CreateObject("Bullets")->Add<BulletWitness>();
        Ammo = Turret->Context().CurrentAmmo();
        // Only a fall counts as spent: from 24 to 23 adds 1, while a reload from 0 to 24 gives -24
        // and adds nothing. Ammo has to hold the count from before the change, so it is read once
        // above and renewed here each time.
        Turret->Context().OnAmmoChanged.Add(Bind(Turret.Get(), [this] {
            const int now = Turret->Context().CurrentAmmo();
            Spent += std::max(0, Ammo - now);
            Ammo = now;
        }));
    }

    void Photograph(const std::string& name) {
        if (Pictures && *Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    // Runs while Player is being initialised, which puts the configuration in place before the
    // visit begins.
    static VisitOptions Options() {
        BeginWithConfiguration(WithoutPerks);
        return {.HasPictures = Pictures != nullptr, .FramesPerSecond = GetParam()};
    }
    Visit Player{Options()};
    Ref<BaseTurretController> Turret;
    Ref<BulletWitness> Bullets;
    int Ammo = 0;
    int Spent = 0;
};

TEST_P(TurretPlay, HoldsTheBreachByItself) {
    const Ref<EnemyGroupSpawner> breach = FindBreach();
    breach->Owner().SetActive(true);
    Photograph("rest");
    Player.Hero().Model().InitHealth(10000);  // she only stands there
    const auto isOver = [&] { return breach->KilledCount() == breach->AllRequestCount(); };
    // Up to 20 looks of 4 seconds, thus 80 seconds for the whole fight. A picture is taken only
    // after a look that ended with the wave still alive.
    for (int look = 0; look < 20 && !Player.PlayUntil(isOver, 4); ++look) Photograph("fight" + std::to_string(look));
    EXPECT_TRUE(isOver()) << breach->KilledCount();
    // Leaves time for the last bullets and for the reload, as the checks below want an idle turret
    // with all its 24 shots.
    Player.Play(5);
    EXPECT_EQ(static_cast<int>(Bullets->Seen.size()), Spent);
    // More than one full load of 24, so at least one reload lies within the count.
    EXPECT_GT(Spent, 24);
    EXPECT_EQ(Turret->CurrentState(), TurretStateType::Idle);
    EXPECT_EQ(Turret->Context().CurrentAmmo(), 24);
}

TEST_P(TurretPlay, FiresWhatItSpendsHoweverFastItIs) {
    Turret->Stats().GetStat(StatID::AttackSpeed)->AddModifier(StatModifierType::Multiplier, 3, {});
    const Ptr<EnemyData> data = Assets::Load<EnemyData>("Enemies/DefaultZombie")->Clone();
    data->Health = 100000;
    const Ref<SceneObject> place = CreateObject("Place");
    place->Transform().SetPosition(Turret->Owner().Transform().Position() + Vector3{7, 0, 0});
    const auto enemy =
        Player.Get<EnemySpawnService>().SpawnGuard(data, place->Transform(), {-1, 0, 0}, place->Transform());
    Player.Play(12);
    // As much as its whole health, so it dies whatever the turret has taken already. That ends the
    // firing before the two counts are compared.
    enemy->ApplyDamage({.Damage = 100000});
    Player.Play(1);
    EXPECT_GT(Spent, 40);
    EXPECT_EQ(static_cast<int>(Bullets->Seen.size()), Spent);
}
INSTANTIATE_TEST_SUITE_P(FramesPerSecond, TurretPlay, testing::Values(30, 144));

// The counterpart of HoldsTheBreachByItself: without the turret, the same group has to kill a hero
// who does nothing within 30 seconds.
TEST(Breach, OverrunsWhoOnlyStandsThere) {
    BeginWithConfiguration(WithoutPerks);
    Visit visit;
    visit.GiveCutter(2);
    visit.Get<ILevelSaveService>().SaveCheckPoint({70, 0, -1});
    visit.ComeBack();
    FindBreach()->Owner().SetActive(true);
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.Hero().IsDead(); }, 30));
}

/// With single enemies who stand still, and the hero far away.
class TurretRange : public testing::Test {
protected:
    TurretRange() {
        // Keeps the last state that was announced, which is what listeners go by, and not just the
        // one the turret is in.
        Turret->Context().OnStateChanged.Add(Bind(Turret.Get(), [this](TurretStateType state) { LastState = state; }));
    }
    // A health of 0 leaves the value that the enemy's data brings.
    Ref<IEnemyDamageable> Put(const std::string& kind, Vector3 fromTurret, int health = 0) {
        const Ptr<EnemyData> data = Assets::Load<EnemyData>("Enemies/" + kind)->Clone();
        if (health > 0) data->Health = health;
        const Ref<SceneObject> place = CreateObject("Place");
        place->Transform().SetPosition(Turret->Owner().Transform().Position() + fromTurret);
        return Player.Get<EnemySpawnService>().SpawnGuard(data, place->Transform(), {-1, 0, 0}, place->Transform());
    }
    bool WaitFor(TurretStateType state) {
        return Player.PlayUntil([&] { return Turret->CurrentState() == state; }, 20);
    }

    Visit Player;
    // Is initialised from Player, so it has to stay declared after it.
    Ref<BaseTurretController> Turret = ComeBackToTurret(Player);
    TurretStateType LastState{};
};

TEST_F(TurretRange, TakesTheNearestAndStaysWithItWhileItMay) {
    TurretContext& turret = Turret->Context();
    const auto far = Put("DefaultZombie", {7, 0, 0}, 100);
    Put("DefaultZombie", {9.6f, 0, 2});
    ASSERT_TRUE(WaitFor(TurretStateType::Attack));
    Player.Play(0.2);
    // This one is 5 away and the target 7, so a turret that always turned to the nearest would
    // change over here. Once the target is dead, 5 wins against the 9.8 of the other one.
    const auto near = Put("DefaultZombie", {4, 0, 3}, 100);
    Player.Play(1);
    EXPECT_EQ(turret.Target, Cast<ITurretTarget>(far));
    ASSERT_TRUE(Player.PlayUntil([&] { return far->IsDead(); }, 10));
    Player.Play(0.2);
    EXPECT_EQ(turret.Target, Cast<ITurretTarget>(near));

    // It leaves in the very frame in which the turret begins a new search.
    turret.Stats().GetStat(StatID::AttackRange)->AddModifier(StatModifierType::FlatBonus, -6, {});
    Turret->SetState(TurretStateType::Reload);
    Player.Play(0.1);
    // The enemy at 5 is out of a range that was shortened by 6, so no target may be left from
    // before.
    EXPECT_FALSE(turret.Target);
}

TEST_F(TurretRange, KeepsWhoeverStandsAtItsEdge) {
    Put("DefaultZombie", {9, 0, 0}, 100000);  // its middle is just out of reach
    ASSERT_TRUE(WaitFor(TurretStateType::Attack));
    // The callback holds its own share of the counter, as the turret may still change its state
    // after this function has ended and its locals are gone.
    const auto changes = std::make_shared<int>(0);  // is counted until she has left
    Turret->Context().OnStateChanged.Add(Bind(Turret.Get(), [changes] { ++*changes; }));
    Player.Play(3);
    EXPECT_EQ(*changes, 0);
}

TEST_F(TurretRange, IsWalkedAround) {
    const Vector3 start = Player.Hero().GetPosition();
    const Ref<BaseTurretController> other =
        Scenes::ActiveContainer().Instantiate(*Assets::Load<BaseTurretData>("Turrets/DualLaserTurret")->Prefab);
    // Stands right on the line between the start and the goal, 3 of the 5 units along.
    other->Owner().Transform().SetPosition(start + Vector3{0, 0, 3});
    Player.Play(2);
    Player.WalkTo(start + Vector3{0, 0, 5});
    Player.WalkTo(start);
}

TEST_F(TurretRange, LeavesNobodyFastInTarWhileAnotherTarTurretReloads) {
    const auto build = [&](Vector3 fromTurret) {
        const auto turret =
            Scenes::ActiveContainer().Instantiate(*Assets::Load<BaseTurretData>("Turrets/TarTurret")->Prefab);
        turret->Owner().Transform().SetPosition(Turret->Owner().Transform().Position() + fromTurret);
        return turret;
    };
    const auto enemy = Cast<DefaultEnemyController>(Put("DefaultZombie", {3.5f, 0, 0}, 100000));
    const Ref<BaseTurretController> first = build({0, 0, -3});
    Player.Play(7);
    // Both tar turrets are about 4.6 from the enemy. The 7 seconds between them shift their
    // rhythm, so that one can work while the other reloads.
    build({7, 0, -3});
    ASSERT_TRUE(Player.PlayUntil([&] { return first->CurrentState() == TurretStateType::Reload; }, 30));
    Player.Play(1.1);
    EXPECT_TRUE(enemy->Model().IsSlowDown);
}

TEST_F(TurretRange, GoesOnByItselfAndEndsInPeace) {
    TurretContext& turret = Turret->Context();
    Put("DefaultZombie", {0, 0, 6}, 100000);
    // Switches it off once in each state of its work. Nothing but SetActive starts it again, so
    // the next WaitFor also proves that it goes on by itself.
    for (const TurretStateType moment : {TurretStateType::Aiming, TurretStateType::Attack, TurretStateType::Reload}) {
        ASSERT_TRUE(WaitFor(moment)) << static_cast<int>(moment);
        const int ammo = turret.CurrentAmmo();
        Turret->Owner().SetActive(false);
        EXPECT_EQ(LastState, TurretStateType::Idle) << "so that its views let go of everybody";
        EXPECT_FALSE(turret.Target);
        Player.Play(1);
        EXPECT_EQ(turret.CurrentAmmo(), ammo);
        Turret->Owner().SetActive(true);
    }
    ASSERT_TRUE(WaitFor(TurretStateType::Attack));
    // Destroyed in the middle of an attack. The seconds after it would bring out anything that
    // still reaches for the turret.
    Destroy(Ref<Object>(Turret->Owner()));
    Player.Play(3);
    EXPECT_FALSE(Turret);
}

}  // namespace
}  // namespace game
