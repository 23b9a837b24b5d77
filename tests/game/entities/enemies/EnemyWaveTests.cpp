/*
 * Sends enemies along paths given to PathController and follows them by state name, position and
 * the harm they do. A path has to be initialized before WaveAttackSpawn starts an enemy on it. The
 * first test takes twenty runners from the spawn to the ship, then to the hero once she strikes
 * one of them and once the ship is gone. The second lets one gunner turn from its path to the hero
 * and back again.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/entities/enemies/spawning/PathController.h"
#include "game/entities/enemies/spawning/ZoneSpawnRequester.h"
#include "game/raids/PlayerTransport.h"
#include "game/save/ILevelSaveService.h"
#include "support/Visit.h"

// A wave on its way through the home's yard, far from the hero.

namespace game {
namespace {

Ref<Transform> Point(Vector3 place) {
    const Ref<SceneObject> object = CreateObject("Point");
    object->Transform().SetPosition(place);
    return Ref<Transform>(object->Transform());
}

TEST(EnemyWave, WalksItsPathInAWideCrowdAndBreaksWhatItMeets) {
    Visit visit;
    visit.Get<ILevelSaveService>().SaveCheckPoint({26, 0, 16});
    visit.ComeBack();

    // Round two corners, with a gap in the list.
    const Ref<PlayerTransport> ship = Scenes::ActiveContainer().Instantiate(
        *Assets::Load<PlayerTransport>("Gameplay/PlayerTransport"), {.Position = Vector3{-14.5f, 0, -12}});
    EnemyPath main;
    // Listed from the ship outwards, so the wave, which starts beyond X = 16, comes to these
    // points in reverse order.
    main.Points = {Point({-14, 0, -12}), Point({0, 0, -12}), Point({8, 0, -8})};
    EnemyPath broken;
    // The empty braces make a null Transform between two good points. It is reported as an error,
    // and the rest of the wave's way must still work.
    broken.Points = {Point({12, 0, -8}), {}, Point({14, 0, -14})};
    visit.Get<PathController>().Initialize(main, {broken}, ship->GetTransform());
    visit.ExpectError("null Transform");

    std::vector<Ref<DefaultEnemyController>> wave;
    for (int i = 0; i < 20; ++i) {
        // Four in a row and five rows, a metre apart: the first stands at (16, -16), the last, i =
        // 19, at (19, -12). The division has to stay in whole numbers, or the rows would slant.
        const Vector3 place{16 + static_cast<float>(i % 4), 0, -16 + static_cast<float>(i / 4)};
        wave.push_back(visit.Get<EnemySpawnService>().Send(Assets::Load<EnemyData>("Enemies/QuickZombie"), place,
                                                           Vector3::Forward));
        wave.back()->WaveAttackSpawn();
    }
    const auto count = [&](std::string_view state) {
        return std::ranges::count_if(wave, [&](const auto& enemy) { return enemy->Model().StateName == state; });
    };

    // On the way they take the whole width of the path.
    float north = -100;
    // Both bounds start on the wrong side, so if nobody passes the measured strip, north - south
    // is -200 and the check below fails.
    float south = 100;
    // Besides answering the wait, it measures in each frame how far apart in Z the enemies are
    // while they cross X = 3, give or take half a metre. It has to run during the walk, since the
    // places are gone afterwards.
    const auto fightsForTheShip = [&] {
        for (const auto& enemy : wave) {
            const Vector3 place = enemy->GetPosition();
            if (std::abs(place.X - 3) > 0.5f) continue;
            north = std::max(north, place.Z);
            south = std::min(south, place.Z);
        }
        return std::ranges::count_if(wave, &DefaultEnemyController::IsObstacleAttackActive) >= 5;
    };
    EXPECT_TRUE(visit.PlayUntil(fightsForTheShip, 40));
    EXPECT_GT(north - south, 1.5f);
    // Five may have begun to attack without a blow having landed yet.
    visit.Play(2);
    EXPECT_LT(ship->CurrentHp(), ship->MaxHp());
    EXPECT_EQ(count("CharacterFollow"), 0);

    // Whoever she strikes comes for her.
    const auto struck = *std::ranges::find_if(wave, [](const auto& each) { return each->IsObstacleAttackActive(); });
    // The state is read with no frame played, so the change has to happen inside the call.
    struck->TrySetTarget(Ref<PlayerCharacterController>(&visit.Hero()));
    EXPECT_EQ(struck->Model().StateName, "CharacterFollow");

    // Without the ship all of them do.
    ship->ApplyDamage({.Damage = ship->MaxHp()});
    // Also read at once: the ship's end itself must stop the attacks, not a later look at it.
    EXPECT_EQ(std::ranges::count_if(wave, &DefaultEnemyController::IsObstacleAttackActive), 0);
    const auto isNear = [&](const auto& enemy) {
        return Distance(enemy->GetPosition(), visit.Hero().GetPosition()) < 7;
    };
    // At least eleven of the twenty have to come within 7 m.
    EXPECT_TRUE(visit.PlayUntil([&] { return std::ranges::count_if(wave, isNear) > 10; }, 40));
}

TEST(EnemyWave, ThoseWithGunsShootWhoeverStandsByTheirPathAndGoOn) {
    Visit visit;
    const Vector3 hero = visit.Hero().GetPosition();
    EnemyPath path;
    // Both points lie within 9.5 m of the hero, and the gunner starts about 10 m from her, so she
    // can be noticed from the path.
    path.Points = {Point(hero + Vector3{9, 0, 3}), Point(hero + Vector3{7, 0, 2})};
    visit.Get<PathController>().Initialize(path, {}, Point(hero));
    const Ref<DefaultEnemyController> enemy = visit.Get<EnemySpawnService>().Send(
        Assets::Load<EnemyData>("Enemies/Guard_Range"), hero + Vector3{10, 0, 2}, Vector3::Forward);
    enemy->WaveAttackSpawn();
    const int health = visit.Hero().Model().CurrentHealth;
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.Hero().Model().CurrentHealth < health; }, 20));

    // Forty metres away she is no longer worth a fight, and either of the two states below counts
    // as having gone on.
    visit.Hero().SetTo(hero - Vector3{40, 0, 0});
    const std::set<std::string_view> onItsWay{"PathFollow", "TargetFollow"};
    EXPECT_TRUE(visit.PlayUntil([&] { return onItsWay.contains(enemy->Model().StateName); }))
        << enemy->Model().StateName;
}

}  // namespace
}  // namespace game
