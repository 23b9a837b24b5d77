#include "engine/objects/Layers.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/entities/enemies/spawning/PathController.h"
#include "game/entities/enemies/spawning/ZoneSpawnRequester.h"
#include "game/entities/weapons/ObstacleColliderResolver.h"
#include "game/raids/loot/PlayerTransport.h"
#include "game/save/ILevelSaveService.h"
#include "support/Visit.h"

// A wave on its way through the home's yard, far from the hero.

namespace game {
namespace {

/// A ship with six places around it.
class Ship final : public PlayerTransport {
public:
    bool IsDead() const override { return Health <= 0; }
    Vector3 GetPosition() const override { return Owner().Transform().Position(); }
    Ref<Transform> GetTransform() const override { return Ref<Transform>(Owner().Transform()); }
    void ApplyDamage(const DamageInfo& info) override {
        if (IsDead()) return;
        Health -= info.Damage;
        if (IsDead()) OnDead();
    }
    void SimpleScale(float) override {}
    bool IsFreePlaceExist() const override { return Claimed() < std::ssize(_taken); }
    Vector3 ClaimAttackPoint(Vector3 from) override {
        const auto rest = [&](size_t i) { return _taken[i] ? 1e9f : Distance(Place(i), from); };
        size_t best = 0;
        for (size_t i = 1; i < _taken.size(); ++i) {
            if (rest(i) < rest(best)) best = i;
        }
        _taken[best] = true;
        return Place(best);
    }
    void ReleaseAttackPoint(Vector3 point) override {
        for (size_t i = 0; i < _taken.size(); ++i) _taken[i] = _taken[i] && Place(i) != point;
    }
    long Claimed() const { return std::ranges::count(_taken, true); }

    static constexpr float Radius = 2;
    static constexpr int Whole = 100000;
    int Health = Whole;

private:
    Vector3 Place(size_t i) const {
        return GetPosition() + Euler({0, 15 + 30 * static_cast<float>(i), 0}) * Vector3::Forward * (Radius + 0.6f);
    }
    std::array<bool, 6> _taken{};  // along the side from which they come
};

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
    const Ref<SceneObject> object = CreateObject("Ship");
    object->SetLayer(Layers::ByName("Obstacle"));
    object->Transform().SetPosition({-14.5f, 0, -12});
    const Ref<Ship> ship = object->Add<Ship>();
    const Ref<SphereCollider> hull = object->Add<SphereCollider>();
    hull->SetRadius(Ship::Radius);
    visit.Get<ObstacleColliderResolver>().Register(ship, hull);
    EnemyPath main;
    main.Points = {Point({-14, 0, -12}), Point({0, 0, -12}), Point({8, 0, -8})};
    EnemyPath broken;
    broken.Points = {Point({12, 0, -8}), {}, Point({14, 0, -14})};
    visit.Get<PathController>().Initialize(main, {broken}, object->Transform());
    visit.ExpectError("null Transform");

    std::vector<Ref<DefaultEnemyController>> wave;
    for (int i = 0; i < 20; ++i) {
        const Vector3 place{16 + static_cast<float>(i % 4), 0, -16 + static_cast<float>(i / 4)};
        wave.push_back(visit.Get<EnemySpawnService>().Send(Assets::Load<EnemyData>("Enemies/QuickZombie"), place,
                                                           Vector3::Forward));
        wave.back()->WaveAttackSpawn();
    }
    const auto count = [&](std::string_view state) {
        return std::ranges::count_if(wave, [&](const auto& enemy) { return enemy->Model().StateName == state; });
    };

    // The ship has six places; the others wait for theirs. On the way they take the whole width of the path.
    float north = -100;
    float south = 100;
    const auto fightsForTheShip = [&] {
        for (const auto& enemy : wave) {
            const Vector3 place = enemy->GetPosition();
            if (std::abs(place.X - 3) > 0.5f) continue;
            north = std::max(north, place.Z);
            south = std::min(south, place.Z);
        }
        return ship->Claimed() == 6 && count("TargetAttack") >= 3;  // the crowd may hold up the others
    };
    EXPECT_TRUE(visit.PlayUntil(fightsForTheShip, 40));
    EXPECT_GT(north - south, 1.5f);
    visit.Play(2);
    EXPECT_LT(ship->Health, Ship::Whole);
    EXPECT_EQ(count("CharacterFollow"), 0);

    // Whoever she strikes comes for her, and leaves its place to another one.
    const long claimed = ship->Claimed();
    const auto struck = *std::ranges::find_if(wave, [](const auto& each) { return each->IsObstacleAttackActive(); });
    struck->TrySetTarget(Ref<PlayerCharacterController>(&visit.Hero()));
    EXPECT_EQ(struck->Model().StateName, "CharacterFollow");
    EXPECT_EQ(ship->Claimed(), claimed - 1);

    // Without the ship all of them go for her.
    ship->ApplyDamage({.Damage = Ship::Whole});
    EXPECT_EQ(ship->Claimed(), 0);
    const auto isNear = [&](const auto& enemy) {
        return Distance(enemy->GetPosition(), visit.Hero().GetPosition()) < 7;
    };
    EXPECT_TRUE(visit.PlayUntil([&] { return std::ranges::count_if(wave, isNear) > 10; }, 40));
}

TEST(EnemyWave, ThoseWithGunsShootWhoeverStandsByTheirPathAndGoOn) {
    Visit visit;
    const Vector3 hero = visit.Hero().GetPosition();
    EnemyPath path;
    path.Points = {Point(hero + Vector3{9, 0, 3}), Point(hero + Vector3{7, 0, 2})};
    visit.Get<PathController>().Initialize(path, {}, Point(hero));
    const Ref<IWaveSpawner> spawned =
        visit.Get<EnemySpawnService>().Get(Assets::Load<EnemyData>("Enemies/Guard_Range"));
    spawned->Activate();
    spawned->SetAt(hero + Vector3{10, 0, 2}, Vector3::Forward);
    spawned->WaveAttackSpawn();
    const int health = visit.Hero().Model().CurrentHealth;
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.Hero().Model().CurrentHealth < health; }, 20));

    visit.Hero().SetTo(hero - Vector3{40, 0, 0});
    const BaseEnemyModel& enemy = Cast<DefaultEnemyController>(spawned)->Model();
    const std::set<std::string_view> onItsWay{"PathFollow", "TargetFollow"};
    EXPECT_TRUE(visit.PlayUntil([&] { return onItsWay.contains(enemy.StateName); })) << enemy.StateName;
}

}  // namespace
}  // namespace game
