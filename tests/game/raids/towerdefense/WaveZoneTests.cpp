/*
 * Tests the parts of a defense raid by calling them directly: how a zone counts and times its
 * enemies, how the ship takes damage and hands out places, how the first enemies are counted and
 * how many bodies are made ready. LandingField lands in td_b1_1 and gives its tests the first zone
 * found and a count of cleared waves. The tests start their own small waves on it and play exact
 * stretches of time, so the seconds between the checks matter. Those that need another raid, frame
 * rate or scene make their own Visit.
 */
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefensePrewarmResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/WaveZone.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/Meet.h"
#include "support/TestWorld.h"

namespace game {
namespace {

class LandingField : public testing::Test {
protected:
    LandingField() {
        Player.Get<RaidSessionController>().LoadRaid(Player.Get<ITowerDefenseRaidInfoResolver>().TryResolve("td_b1_1"));
        Player.Arrive();
        Zone = FindAll<WaveZone>().front();
        Zone->OnWaveCleared.Add(Bind([this] { ++Cleared; }));
    }

    // Without a delay the units of a bundle don't wait for one another.
    static EnemyBundle Bundle(int count, const Ptr<EnemyData>& data, float delay = 0) {
        return {.Count = count, .Data = data, .DelayPerUnit = delay};
    }

    Visit Player{{.FramesPerSecond = 30}};
    Ref<WaveZone> Zone;
    int Cleared = 0;
};

// The count of the dead goes 1, 2, 3, 5 and at last 6: the one without a body at once, one killed
// before he appears, one killed in the field, the two who vanished, and the one who can't walk. If
// any of them were left out, the wave would never end.
TEST_F(LandingField, EndsAWaveWhateverBecomesOfItsEnemies) {
    const auto runner = Assets::Load<EnemyData>("Raids/Enemies/QuickZombie");
    const auto bodiless = New<EnemyData>();
    bodiless->Id = "ghost";
    const auto lame = Assets::Load<EnemyData>("Raids/Enemies/Guard_1");
    // The loaded data is changed in place, so the old speeds are put back at the end; a later test
    // might otherwise load a guard who can't walk. The checks in between are EXPECT, so a failed
    // one doesn't skip that.
    const float speed = std::exchange(lame->MaxSpeed, 0.f);
    const float hurry = std::exchange(lame->MaxSpeedOverrideValue, 0.f);
    Player.ExpectError("EnemyData 'ghost' has no Prefab assigned");
    Zone->StartWave({.Groups = {{.Bundles = {Bundle(4, runner), Bundle(0, bodiless), Bundle(1, lame)}}}});
    // Four runners, one for the bundle of 0 and one guard.
    EXPECT_EQ(Zone->ExpectedCount(), 6) << "a bundle sends at least one";
    EXPECT_EQ(Zone->KilledCount(), 1);

    // A copy, so that the numbers keep meaning the same enemies while the zone's own list shrinks.
    // The one without a body isn't among them: 0 to 3 are the runners.
    const std::vector<Ref<IEnemyDamageable>> enemies = Zone->ActiveEnemies();
    enemies[0]->ApplyDamage({.Damage = 1000});  // before it has appeared
    Player.Play(3);
    enemies[1]->GetTransform()->Owner().SetActive(false);
    Destroy(enemies[2]->GetTransform()->Owner());
    enemies[3]->ApplyDamage({.Damage = 1000});
    EXPECT_EQ(Zone->KilledCount(), 3);
    // Nobody reports a switched off or destroyed enemy as dead, so the zone has to notice by
    // itself, and that takes time.
    Player.Play(35);
    EXPECT_EQ(Zone->KilledCount(), 5) << "who vanished";
    EXPECT_EQ(Cleared, 0);
    Player.Play(35);
    EXPECT_EQ(Cleared, 1) << "who never came";
    lame->MaxSpeed = speed;
    lame->MaxSpeedOverrideValue = hurry;
}

// The first group asks for a delay of 60 seconds, but once its last enemy is dead the next one
// comes after two: nobody is there at 1.8 seconds, both are at 2.2.
TEST_F(LandingField, SendsTheNextGroupEarlyWhenNobodyIsLeftToFight) {
    const auto runner = Assets::Load<EnemyData>("Raids/Enemies/QuickZombie");
    const auto killAll = [&] {
        for (const auto& enemy : std::vector(Zone->ActiveEnemies())) enemy->ApplyDamage({.Damage = 1000});
    };
    Zone->StartWave({.Groups = {{.Bundles = {Bundle(3, runner)}, .DelayAfter = 60}, {.Bundles = {Bundle(2, runner)}}}});
    Player.Play(10);
    EXPECT_EQ(Zone->ActiveEnemies().size(), 3u);
    killAll();
    Player.Play(1.8);
    EXPECT_EQ(Zone->ActiveEnemies().size(), 0u) << "a breath of two seconds";
    Player.Play(0.4);
    EXPECT_EQ(Zone->ActiveEnemies().size(), 2u);
    killAll();
    // No time is played in between: the last death itself ends the wave.
    EXPECT_EQ(Cleared, 1);
}

// The scene holds just a zone and a veil, which also serves as its sign and spawn point, so no
// raid is needed.
TEST(WaveZones, OpenWithAVeilThatFadesFromItsOwnLook) {
    Visit visit;
    const Ref<SceneObject> zone = Build(R"({ "components": [{ "type": "WaveZone", "InfoTriggerPoint": "#veil",
            "EnemySpawnPoint": "#veil", "ZoneOpener": { "RenderersToFade": ["#veil"], "EffectDuration": 1 } }],
        "children": [{ "id": "veil", "components": [{ "type": "MeshRenderer", "Mesh": "@Effects/Meshes/Chip",
            "Materials": ["@Materials/GhostBuilding"] }] }] })");
    const auto veil = zone->FindBelow("veil")->Get<Renderer>();
    // Asks for the material in use each time, as the fade may put another in its place.
    const auto look = [&] { return veil->MaterialInUse(0)->GetColor("_Color"); };
    const Color before = look();
    zone->Get<WaveZone>()->OpenZone();
    visit.Play(0.05);
    // With the old alpha put back, only red, green and blue are compared: they mustn't jump when
    // the fade begins. Alpha itself may have lost a little, as 0.05 of 1 second has passed.
    EXPECT_EQ(look().WithAlpha(before.A), before);
    EXPECT_NEAR(look().A, before.A, 0.1f);
    visit.Play(1);
    EXPECT_EQ(look().A, 0);
}

TEST_F(LandingField, HasAShipThatBreaksAndIsMadeWhole) {
    PlayerTransport& ship = *Player.Get<TowerDefenseRaidHandler>().Transport();
    EXPECT_EQ(ship.MaxHp(), 1000);
    std::string told;
    ship.OnDamageReceived.Add(Bind([&] { told += "hit "; }));
    ship.OnDead.Add(Bind([&] { told += "dead "; }));
    // Finds the stage by the name of the object below the ship; the text is empty if there is
    // none.
    const auto look = [&] {
        for (const char* stage : {"Whole", "Torn", "Broken"}) {
            if (ship.Owner().FindBelow(stage)) return std::string(stage);
        }
        return std::string();
    };
    EXPECT_EQ(look(), "Whole");
    // Leaves 610 of 1000, which is enough to change the look. The 700 that follow are more than is
    // left, and the last hit meets a dead ship and is no longer told.
    ship.ApplyDamage({.Damage = 390});
    EXPECT_EQ(look(), "Torn");
    std::set<float> places;
    // All eight ask from the same point. The set drops equal values, so a place given twice would
    // make it smaller.
    for (int i = 0; i < 8; ++i) places.insert(ship.ClaimAttackPoint({0, 0, 10}).X);
    EXPECT_EQ(places.size(), 8u) << "each has a place of its own";
    ship.ApplyDamage({.Damage = 700});
    ship.ApplyDamage({.Damage = 1});
    EXPECT_EQ(told, "hit hit dead ");
    EXPECT_EQ(look(), "Broken");
    EXPECT_FALSE(ship.IsFreePlaceExist());
    ship.ReviveAction();
    EXPECT_EQ(ship.CurrentHp(), 1000);
    EXPECT_EQ(look(), "Whole");
}

// Ten enemies want eight places. Five of those who attack are taken away, which leaves three with
// a place and two who had none. At least four must attack in the end, so one latecomer or more has
// to have moved up.
TEST_F(LandingField, LetsWhoeverCameTooLateHaveAPlaceThatBecomesFree) {
    PlayerTransport& ship = *Player.Get<TowerDefenseRaidHandler>().Transport();
    // A clone, so that the huge health stays out of the shared data. It keeps the ship's defenders
    // from thinning out the ten.
    const auto data = Assets::Load<EnemyData>("Enemies/DefaultZombie")->Clone();
    data->Health = 1'000'000;
    std::vector<Ref<DefaultEnemyController>> enemies;
    for (int i = 0; i < 10; ++i) {  // the ship has eight places
        // Eight in a row, 1.6 apart, and the last two in a second row 1.5 behind: number 8 stands
        // at -6 again.
        const Vector3 place = ship.GetPosition() + Vector3{-6 + 1.6f * (i % 8), 0, 14 + 1.5f * (i / 8)};
        enemies.push_back(Player.Get<EnemySpawnService>().Send(data, place, -Vector3::Forward));
        enemies.back()->WaveAttackSpawn();
    }
    const auto attacks = [](const auto& enemy) { return enemy->Model().StateName == "TargetAttack"; };
    const auto play = [&](int seconds) {
        // Mends the ship every five seconds, as a broken one has no free places.
        for (; seconds > 0; seconds -= 5) Player.Play(5), ship.ReviveAction();
    };
    Player.Hero().SetTo({26, 0, -8});  // out of everybody's way
    Player.Hero().Model().InitHealth(100'000'000);
    play(25);
    // Brings those who attack to the front, so that the five removed next are ones who held a
    // place.
    std::ranges::partition(enemies, attacks);
    for (int i = 0; i < 5; ++i) enemies[i]->ImmediatelyRemove();
    enemies.erase(enemies.begin(), enemies.begin() + 5);
    play(20);
    // Now and then one stays behind another who stands between him, the ship and the way round it.
    EXPECT_GE(std::ranges::count_if(enemies, attacks), 4);
}

TEST(FirstEnemies, ForWhomTheGroundHasNoPlaceArentWaitedFor) {
    Visit player{{.FramesPerSecond = 30}};
    const Ptr<TowerDefenseRaidInfo> info = player.Get<ITowerDefenseRaidInfoResolver>().TryResolve("td_b1_1");
    const std::vector<Ptr<EnemyData>> named = info->FirstSpawnEnemyData;
    // Keeps the named ones and fills up to 20 with the first. The raid information comes from the
    // resolver and is changed in place, hence the old list is put back at the end.
    info->FirstSpawnEnemyData.resize(20, named.front());
    player.Get<RaidSessionController>().LoadRaid(info);
    player.Arrive();
    const auto& raid = player.Get<TowerDefenseRaidHandler>();
    const std::vector<Ref<IEnemyDamageable>> here = raid.GetActiveFirstSpawnEnemies();
    // The total is the number who really came, not the 20 asked for, and it mustn't sink when they
    // die; otherwise the player would wait for enemies who don't exist.
    EXPECT_EQ(raid.GetFirstSpawnEnemyTotalCount(), std::ssize(here));
    for (const auto& enemy : here) enemy->ApplyDamage({.Damage = 10'000});
    EXPECT_EQ(raid.GetKilledFirstSpawnEnemyCount(), std::ssize(here));
    EXPECT_EQ(raid.GetFirstSpawnEnemyTotalCount(), std::ssize(here));
    info->FirstSpawnEnemyData = named;
}

/// There the curtain goes up before they come.
TEST(FirstEnemies, AreAllAskedForOnASlowMachine) {
    // One frame a second, so that the scene isn't ready in time and the expected error is
    // reported.
    Visit player{{.FramesPerSecond = 1}};
    player.ExpectError("The scene wasn't ready after");
    player.Get<RaidSessionController>().LoadRaid(player.Get<ITowerDefenseRaidInfoResolver>().TryResolve("td_b2_5"));
    player.Arrive();
    player.Play(30);
    const auto asked = [&] { return player.Get<ITaskProvider>().CurrentTask()->GetTargetProgress(); };
    const std::vector<Ref<IEnemyDamageable>> here = player.Get<TowerDefenseRaidHandler>().GetActiveFirstSpawnEnemies();
    ASSERT_EQ(here.size(), 6u);
    EXPECT_EQ(asked(), 6);
    for (const auto& enemy : {here[0], here[1]}) enemy->ApplyDamage({.Damage = 1'000'000});
    player.ComeBack();
    player.Play(30);
    EXPECT_EQ(player.Get<TowerDefenseRaidHandler>().GetActiveFirstSpawnEnemies().size(), 4u);
    EXPECT_EQ(player.Get<ITaskProvider>().CurrentTask()->ID(), "td_first") << "those who are left were let off";
    // Two beaten before ComeBack and four still there: the task goes on asking for all six.
    EXPECT_EQ(asked(), 6);
}

// The first wave needs 4 of a, as the bundle of 0 counts for one, the second 2, and 2 more stand
// there from the start. That makes 8, yet 6 are enough: the fullest wave and the first enemies
// together. Each kind gets a single request, however many bundles name it.
TEST_F(LandingField, HasAllItsEnemiesReady) {
    const auto raid = New<TowerDefenseRaidInfo>();
    const auto a = New<EnemyData>();
    const auto b = New<EnemyData>();
    raid->ZoneConfigs = {{.Waves = {{.Groups = {{.Bundles = {Bundle(0, a), Bundle(3, a), Bundle(1, b)}}}},
                                    {.Groups = {{.Bundles = {Bundle(2, a)}}}}}}};
    raid->FirstSpawnEnemyData = {a, a};
    const std::vector<EnemyPrewarmRequest> ready = TowerDefensePrewarmResolver::Resolve(*raid);
    ASSERT_EQ(ready.size(), 2u);
    EXPECT_EQ(ready[0].Count, 6);
    EXPECT_EQ(ready[1].Count, 1);
}

}  // namespace
}  // namespace game
