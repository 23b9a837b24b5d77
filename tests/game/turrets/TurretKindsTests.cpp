/*
 * Sets each kind of turret among the same five zombies, lets it fight, switches it off and on, and
 * then checks how many were hurt, how far they were slowed and that no slowdown or burning is
 * left. A second test improves the turret and places one zombie just inside its range. Put spawns
 * the enemies and ties a Witness to each one's model, whose events fill in what the checks read at
 * the end. The boost turret is measured by what it does for the hero, and the flame turret by
 * whether its sound rests while a window is open.
 */
#include "engine/audio/AudioSource.h"
#include "game/economy/stats/StatsRegistry.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/turrets/BaseTurretController.h"
#include "game/turrets/BaseTurretData.h"
#include "support/Meet.h"

// Each kind of turret against the same crowd. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

// Null when the variable isn't set, and the visits then run with HasPictures false. An empty value
// turns that on, but no file is written, as each save also asks for a first character.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

Ref<BaseTurretController> Build(const std::string& kind, Vector3 place) {
    const auto turret = Scenes::ActiveContainer().Instantiate(*Assets::Load<BaseTurretData>("Turrets/" + kind)->Prefab);
    turret->Owner().Transform().SetPosition(place);
    turret->Owner().Transform().SetEulerAngles({0, 90, 0});
    return turret;
}

struct Kind {
    std::string Name;
    size_t Reached;          // of the crowd
    float Speed = 1;         // that is left to the slowest
    bool HurtsAlike = true;  // everybody, by the table's damage
};

class TurretKinds : public testing::TestWithParam<Kind> {
protected:
    // Keeps what the enemy's state at the end can't tell, such as how slow it once was. Health has
    // to be set by the test before Lost means anything.
    struct Witness : Object {
        Ref<DefaultEnemyController> Enemy;
        float Slowest = 1;
        // Starts of Burn less its stops: 0 at the end means that they balance, and one stop too
        // many would show as -1.
        int Burning = 0;
        int Health = 0;
        int Lost() const { return Health - Enemy->Model().CurrentHealth(); }
    };
    void Put(Vector3 place) {
        // The health is changed on a clone, so the loaded asset keeps its own. It is this high so
        // that the enemy outlasts the fight and Lost can go on counting.
        const Ptr<EnemyData> data = Assets::Load<EnemyData>("Enemies/DefaultZombie")->Clone();
        data->Health = 100000;
        const Ref<SceneObject> point = CreateObject("Place");
        point->Transform().SetPosition(Middle + place);
        const auto enemy = Cast<DefaultEnemyController>(
            Player.Get<EnemySpawnService>().SpawnGuard(data, point->Transform(), {-1, 0, 0}, point->Transform()));
        const auto witness = New<Witness>();
        witness->Enemy = enemy;
        BaseEnemyModel& model = enemy->Model();
        model.OnSlowDownStart.Add(
            Bind(witness.Get(), [w = witness.Get()](float speed) { w->Slowest = std::min(w->Slowest, speed); }));
        model.OnStartEffectFX.Add(
            Bind(witness.Get(), [w = witness.Get()](EffectFX effect) { w->Burning += effect == EffectFX::Burn; }));
        model.OnStopEffectFX.Add(
            Bind(witness.Get(), [w = witness.Get()](EffectFX effect) { w->Burning -= effect == EffectFX::Burn; }));
        Crowd.push_back(witness);
    }

    const Vector3 Middle{62, 0, -3};
    Visit Player{{.HasPictures = Pictures != nullptr}};
    std::vector<Ptr<Witness>> Crowd;
};

TEST_P(TurretKinds, HurtTheCrowdInTheirWayAndLetGoOfEverybody) {
    // Three stand almost in a row along X, one to the side and one behind, which tells a kind that
    // reaches 3 from one that reaches all 5.
    for (const Vector3 place : {Vector3{2.5f, 0, 0}, {3.7f, 0, 0.2f}, {4.6f, 0, -0.2f}, {0, 0, 3}, {-3, 0, 0}})
        Put(place);
    Player.Play(2);
    // Read before the turret exists, so Lost counts only from here on.
    for (const auto& witness : Crowd) witness->Health = witness->Enemy->Model().CurrentHealth();
    const Ref<BaseTurretController> turret = Build(GetParam().Name, Middle);
    Player.Play(3);
    if (Pictures && *Pictures) {
        Player.Hero().Owner().Transform().SetPosition(Middle + Vector3{0, 0, -9});
        Player.Play(1.5);
        Player.SavePicture(std::string(Pictures) + "/" + GetParam().Name + ".png");
    }
    Random random(5);
    // Turn 0 switches it off and turn 7 on, with pauses of 0.2 to 3 seconds that catch it at
    // different moments. It ends switched on, hence the last switch below.
    for (int turn = 0; turn < 8; ++turn) {
        turret->Owner().SetActive(turn % 2 == 1);
        Player.Play(random.Range(0.2f, 3.f));
    }
    turret->Owner().SetActive(false);
    Player.Play(3);

    size_t reached = 0;
    float slowest = 1;
    for (const auto& witness : Crowd) {
        reached += witness->Lost() > 0;
        slowest = std::min(slowest, witness->Slowest);
        // With a damage of 9 a loss of 27 would pass and 28 fail. Whoever lost nothing passes too.
        if (GetParam().HurtsAlike) EXPECT_EQ(witness->Lost() % turret->Context().Damage(), 0);
        EXPECT_FALSE(witness->Enemy->Model().IsSlowDown);
        EXPECT_EQ(witness->Burning, 0);
    }
    EXPECT_EQ(reached, GetParam().Reached);
    EXPECT_NEAR(slowest, GetParam().Speed, 0.05f);
}

TEST_P(TurretKinds, ReachAsFarAsTheyAimWhenImproved) {
    const Ref<BaseTurretController> turret = Build(GetParam().Name, Middle);
    const auto kind = Assets::Load<BaseTurretData>("Turrets/" + GetParam().Name);
    for (const TurretUpgradeOption* upgrade : kind->SingleOptionUpgradesUpTo(8)) upgrade->ApplyTo(turret->Stats(), {});
    // The range is read after the upgrades, so this is 0.05 inside the improved one. A kind that
    // aims farther than it hurts would fail here.
    Put({turret->Context().AttackRange() - 0.05f, 0, 0});
    Crowd[0]->Health = Crowd[0]->Enemy->Model().CurrentHealth();
    Player.Play(4);
    EXPECT_GT(Crowd[0]->Lost(), 0);
}
INSTANTIATE_TEST_SUITE_P(All, TurretKinds,
                         testing::Values(Kind{"FlameTurret", 3}, Kind{"TarTurret", 5, 0.6f}, Kind{"ElectricTurret", 5},
                                         Kind{"PlasmaTurret", 3}, Kind{"FrostTurret", 3, 0.35f, false}),
                         [](const auto& info) { return info.param.Name; });

TEST(BoostTurret, HelpsWhoeverStandsBesideIt) {
    Visit visit{{.HasPictures = Pictures != nullptr}};
    const auto data = Assets::Load<BaseTurretData>("Turrets/BoostTurret");
    for (const StatID help : {StatID::DamageMultiplier, StatID::HealthRegeneration}) {
        EXPECT_GT(data->StatsAtLevel(8)->GetStat(help)->TotalFloatValue(),
                  data->StatsAtLevel(0)->GetStat(help)->TotalFloatValue());
    }
    const Vector3 start = visit.Hero().GetPosition();
    const Ref<BaseTurretController> turret = Build("BoostTurret", start + Vector3{3, 0, 2});
    // Applied to 100, the boost reads as a percentage: 125 is a quarter more.
    const auto damage = [&] { return visit.Hero().GetBoost().Apply(BoostType::Damage, 100); };
    visit.Hero().SimulateDamage(30);
    const int hurt = visit.Hero().Model().CurrentHealth;
    visit.Play(1);
    EXPECT_EQ(damage(), 125);
    EXPECT_FLOAT_EQ(visit.Hero().GetBoost().Apply(BoostType::ShootingSpeed, 1), 0.85f);
    EXPECT_EQ(visit.Hero().Model().CurrentHealth, hurt + 6);
    if (Pictures && *Pictures) visit.SavePicture(std::string(Pictures) + "/BoostTurret.png");

    // From here the turret is about 9.2 away, and from the start about 3.6.
    visit.WalkTo(start + Vector3{-6, 0, 0});
    EXPECT_EQ(damage(), 100);
    visit.WalkTo(start);
    visit.Play(3);
    EXPECT_EQ(damage(), 125);
    // The hero still stands in reach, so the boost has to end with the turret and not by her
    // leaving.
    Destroy(Ref<Object>(turret->Owner()));
    visit.Play(0.1);
    EXPECT_EQ(damage(), 100);
}

TEST(FlameTurret, IsStillWhileAWindowIsOpen) {
    Visit visit;
    const Vector3 place = visit.Hero().GetPosition() + Vector3{-1.5f, 0, 1.5f};
    const Ref<BaseTurretController> turret = Build("FlameTurret", place);
    Meet(visit, "DefaultZombie", place + Vector3{3, 0, 0}, 100000);
    visit.Play(2.5);
    const auto isHeard = [&] {
        return std::ranges::any_of(turret->Owner().GetAllBelow<AudioSource>(), &AudioSource::IsPlaying);
    };
    EXPECT_TRUE(isHeard());
    visit.Press("Settings");
    visit.Play(1);
    EXPECT_FALSE(isHeard());
    visit.Hand().PressKey(SDLK_ESCAPE);
    visit.Play(1);
    EXPECT_TRUE(isHeard());
}

}  // namespace
}  // namespace game
