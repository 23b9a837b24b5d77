/*
 * Stages fights in a running game and judges them by what can be observed: health lost, bullets in
 * flight, distances and states. The fixture starts her at a known checkpoint. Tests arm her either
 * directly with fixed stat bonuses or through the inventory, and where she is armed, that comes
 * before the enemy. Enemies are placed to her right, and then time runs until a condition holds or
 * a limit passes.
 */
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/entities/weapons/bullets/WeaponBulletController.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/InventoryCatalogue.h"
#include "game/loot/LootableController.h"
#include "game/save/ILevelSaveService.h"
#include "support/Meet.h"
#include "support/TestWorld.h"

// Guns in the real game. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

class Guns : public testing::Test {
protected:
    Guns() {
        Player.Get<ILevelSaveService>().SaveCheckPoint({20, 0, -2});
        Player.ComeBack();
    }
    // Puts the gun straight into her hands, past the inventory. The stats are added to, not
    // assigned, so a second call in one test would stack: the range would gain 16 instead of 8.
    void GiveGun(std::string_view id, int damage) {
        const auto set = [&](StatID stat, float value) {
            Player.Get<ICharacterStatsProvider>().GetStat(stat)->AddModifier(StatModifierType::FlatBonus, value, {});
        };
        set(StatID::AttackDamage, static_cast<float>(damage));
        set(StatID::AttackRange, 8);
        set(StatID::ShootDelay, 0.5f);
        set(StatID::ShotgunBulletCount, 5);
        set(StatID::SpreadAngle, 4);
        Player.Hero().SetWeapon(Assets::Load<WeaponData>("Weapons/" + std::string(id)));
    }
    /// So far to her right, looking at her.
    Ref<DefaultEnemyController> Meet(const std::string& kind, float distance) {
        return game::Meet(Player, kind, Player.Hero().GetPosition() + Vector3::Right * distance);
    }
    /// Around the edge of what a gun reaches. All from 4 to 15 m with CINDERHOLD_ALL.
    static std::vector<float> Distances(float reach) {
        // A reach of 8 gives 7, 7.5, 8, 8.5 and 9. Without CINDERHOLD_ALL, a reach under 3 or over
        // 16 gives an empty list, and a loop over it checks nothing.
        std::vector<float> distances;
        for (float distance = 4; distance <= 15; distance += 0.5f) {
            const bool isNearEdge = distance >= reach - 1 && distance <= reach + 1;
            if (isNearEdge || std::getenv("CINDERHOLD_ALL")) distances.push_back(distance);
        }
        return distances;
    }
    static int BulletsInTheAir() { return static_cast<int>(FindAll<WeaponBulletController>().size()); }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    Visit Player{{.HasPictures = Pictures != nullptr}};
};

TEST_F(Guns, HersShootsWhoComesAndBulletsComeBack) {
    GiveGun("pistol_1", 10);
    const auto walker = Meet("DefaultZombie", 7);
    // Begins at the spawning distance and shrinks while the condition below is polled, so it ends
    // as the closest the walker came.
    float nearest = 7;
    EXPECT_TRUE(Player.PlayUntil([] { return BulletsInTheAir() > 0; }));
    Player.Play(0.1);
    Photograph("pistol");
    EXPECT_TRUE(Player.PlayUntil([&] {
        nearest = std::min(nearest, Distance(walker->GetPosition(), Player.Hero().GetPosition()));
        return walker->IsDead();
    }));
    EXPECT_GT(nearest, 2);
    Photograph("shot");
    Player.Play(2);
    EXPECT_EQ(BulletsInTheAir(), 0);
}

TEST_F(Guns, WhoIsHitFallsTheWayTheBulletFlew) {
    GiveGun("shotgun_1", 1);
    const auto bulk = Meet("HugeZombie", 6);
    float farthestOff = 0;
    bulk->Model().OnDamageVisualize.Add(Bind([&](int, bool, int) {
        const Vector3 way = ProjectOnPlane(bulk->GetPosition() - Player.Hero().GetPosition(), Vector3::Up);
        farthestOff = std::max(farthestOff, Angle(bulk->Model().LastHitDirection, way));
    }));
    Player.Play(8);
    // It starts at zero, so anything above proves that hits were reported and that their direction
    // wasn't simply the line from her to him.
    EXPECT_GT(farthestOff, 0);
    EXPECT_LT(farthestOff, 15);
}

TEST_F(Guns, HerBonusesCountForTheFirstThatSheGetsOnTheWay) {
    // Added before the gun is in her hand, so the gun has to respect a bonus that was there first.
    Player.Get<ICharacterStatsProvider>().GetStat(StatID::Multishot)->AddModifier(StatModifierType::FlatBonus, 400, {});
    GiveGun("pistol_1", 1);
    Meet("HugeZombie", 7);
    EXPECT_TRUE(Player.PlayUntil([] { return BulletsInTheAir() >= 4; }, 4));
}

TEST_F(Guns, SheMayTakeItOffBetweenAShotAndTheExtraOne) {
    Player.Get<ICharacterStatsProvider>().GetStat(StatID::Multishot)->AddModifier(StatModifierType::FlatBonus, 100, {});
    // Goes through the inventory because taking the gun off is what is tested. It is unequipped as
    // soon as the first bullet is seen, while the extra one is still due.
    auto& inventory = Player.Get<IInventoryService>();
    const Ref<IInventoryItem> pistol = inventory.AddItem(*Player.Get<InventoryCatalogue>().GetItemData("pistol_1"));
    inventory.UnlockFeature(true);
    inventory.EquipItem(pistol);
    Meet("HugeZombie", 6);
    ASSERT_TRUE(Player.PlayUntil([] { return BulletsInTheAir() > 0; }));
    inventory.UnequipItem(pistol);
    Player.Play(0.5);  // an error in the log fails the test
}

TEST_F(Guns, GiveWayToTheCutterForWhoStandsBesideHer) {
    Player.GiveCutter();
    GiveGun("pistol_1", 1);
    // At 1.6 m she has to use the cutter. At 5 m, within the 8 that GiveGun adds to her range, she
    // has to shoot.
    for (const auto& [distance, weapon] :
         {std::pair(1.6f, CharacterState::MeleeAttack), {5.f, CharacterState::RangeAttack}}) {
        const auto enemy =
            game::Meet(Player, "HugeZombie", Player.Hero().GetPosition() + Vector3::Right * distance, 1'000'000);
        Player.Hero().Model().InitHealth(1'000'000);
        EXPECT_TRUE(Player.PlayUntil([&] { return Player.Hero().StateSwitcher()->CurrentState() == weapon; }, 2))
            << distance;
        Destroy(Ref<SceneObject>(enemy->Owner()));
        Player.Play(2);
    }
}

TEST_F(Guns, WhomTheyReachIsShotAndComesAndNobodyElseHoldsHerUp) {
    constexpr float Sight = 7;           // of a guard: nearer, he comes by himself
    constexpr Vector3 Here{-28, 0, -6};  // nothing stands for 16 m to her right
    auto& inventory = Player.Get<IInventoryService>();
    inventory.UnlockFeature(true);
    Player.GiveCutter();
    Player.Hero().Model().InitHealth(1'000'000);
    for (const Ptr<InventoryItemData>& item : Player.Get<InventoryCatalogue>().Items().ItemsData) {
        if (item->Type != InventoryItemType::RangeWeapon) continue;
        inventory.EquipItem(inventory.AddItem(*item));
        const float reach = Player.Hero().WeaponView()->RangeWeapon()->GetRadius();
        for (const float distance : Distances(reach)) {
            SCOPED_TRACE(Format("{0} at {1} m", item->ID, distance));
            // The heap lies 1.2 m from her and gives her something else to do when the guard is
            // out of reach. It is built anew for each distance, since looting may use it up.
            const auto heap = Build(R"({"prefab": "@Props/Scrap/ScrapHeap", "position": [-28, 0, -4.8]})");
            Player.Hero().SetTo(Here);
            const auto guard = game::Meet(Player, "DefaultZombie", Here + Vector3::Right * distance, 1'000'000);
            const int health = guard->Model().CurrentHealth();
            const auto isShot = [&] { return guard->Model().CurrentHealth() < health; };
            const auto hasCome = [&] { return Distance(guard->GetPosition(), Here) < distance - 1; };
            if (Player.PlayUntil(isShot, 3)) {
                // With a reach of 8, a hit is accepted up to 8.5 m and a miss from 8 m on, so 8
                // and 8.5 may go either way. For a reach below Sight the limit is 7.6, because a
                // guard that near walks into range by himself.
                EXPECT_LT(distance, std::max(reach, Sight) + 0.6f);
                EXPECT_TRUE(Player.PlayUntil(hasCome, 4)) << Distance(guard->GetPosition(), Here);
            } else {
                EXPECT_GT(distance, reach - 0.3f);
                // Not shooting is fine as long as she isn't left waiting: the heap is gone,
                // emptied, or she is busy with it.
                EXPECT_TRUE(!heap || heap->Get<LootableController>()->IsDestroyed() || Player.Hero().IsInLootState());
            }
            guard->ApplyDamage({.Damage = 1'000'000'000});
            if (heap) Destroy(heap);
            Player.Play(0.3);
        }
    }
}

TEST_F(Guns, BulletsThatFlyOnHitNobodyTwice) {
    // Places are metres to her right, Hit is how many guards one shot should strike. Of five in
    // the sniper's line four are hit, the three pierced and the one that stops the bullet. The
    // pistol's bullet strikes one guard and bounces to one more.
    struct Case {
        const char* Gun;
        StatID Chance;  // of flying on to somebody else; None: it pierces by itself
        std::vector<float> Places;
        int Hit;
    };
    for (const Case& each : {Case{"sniper_2", StatID::None, {4, 6, 8, 10, 12}, 4},  // it pierces three
                             Case{"pistol_1", StatID::RicochetChance, {4, 6, 8}, 2}}) {
        SCOPED_TRACE(each.Gun);
        auto& inventory = Player.Get<IInventoryService>();
        inventory.EquipItem(inventory.AddItem(*Player.Get<InventoryCatalogue>().GetItemData(each.Gun)));
        if (const Ref<Stat> chance = Player.Get<ICharacterStatsProvider>().GetStat(each.Chance)) {
            chance->AddModifier(StatModifierType::FlatBonus, 100, {});
        }
        Player.Hero().SetTo({-28, 0, -6});
        Player.Play(0.2);
        std::vector<Ref<DefaultEnemyController>> guards;
        // Sized before the handlers are added: they keep a reference to it and an index, so it
        // must cover all places.
        std::vector<int> hits(each.Places.size());
        for (size_t i = 0; i < hits.size(); ++i) {
            guards.push_back(game::Meet(Player, "HugeZombie", {-28 + each.Places[i], 0, -6}, 1'000'000));
            guards.back()->Model().OnDamageVisualize.Add(
                Bind(guards.back().Get(), [&hits, i](int, bool, int) { ++hits[i]; }));
        }
        ASSERT_TRUE(Player.PlayUntil([] { return BulletsInTheAir() > 0; }));
        // The result is ignored on purpose; the limit only keeps a second shot out of the counts.
        Player.PlayUntil([] { return BulletsInTheAir() == 0; }, 0.45);  // the next shot comes later
        // Counts the guards hit exactly once, and the next line rules out a second hit. Both come
        // before the guards are finished off, as that damage could reach the same handlers.
        EXPECT_EQ(std::ranges::count(hits, 1), each.Hit);
        EXPECT_EQ(std::ranges::max(hits), 1);
        for (const auto& guard : guards) guard->ApplyDamage({.Damage = 1'000'000'000});
        Player.Play(1);
    }
}

TEST_F(Guns, BulletsThatOnlyGrazeACornerFlyOn) {
    const Vector3 muzzle = Player.Hero().GetPosition() + Vector3{2, 1, 0};
    const auto guard = Meet("HugeZombie", 7);
    const auto corner = Build(R"({"layer": "Obstacle", "components": [{"type": "BoxCollider", "Size": [1, 2, 1]}]})");
    BulletServices services;
    services.Colliders = Player.Get<EnemyColliderResolver>();
    // The box is 1 m wide, so its side is 0.5 m from its centre. Placed 0.54 aside, it misses the
    // line of flight by 0.04 and the guard is still hit. Placed 0.46 aside, it covers the line by
    // 0.04 and has to stop the bullet.
    for (const auto& [aside, isHit] : {std::pair(0.54f, true), {0.46f, false}}) {
        corner->Transform().SetPosition(muzzle + Vector3{2, 0, aside});
        const int health = guard->Model().CurrentHealth();
        WeaponBulletController::Shoot(*Assets::Load<SceneObject>("Bullets/Crew"), muzzle, LookRotation(Vector3::Right),
                                      services, {.Hit = {.Damage = 1}});
        EXPECT_EQ(Player.PlayUntil([&] { return guard->Model().CurrentHealth() < health; }, 0.5), isHit) << aside;
    }
}

TEST_F(Guns, SpittersHitFromAfar) {
    const auto spitter = Meet("Guard_Range", 6);
    const int health = Player.Hero().Model().CurrentHealth;
    EXPECT_TRUE(Player.PlayUntil([] { return BulletsInTheAir() > 0; }));
    Player.Play(0.2);
    Photograph("spitter");
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.Hero().Model().CurrentHealth < health; }));
    // Exactly one hit so far. The later checks use "at most", since further hits may land in
    // between.
    EXPECT_EQ(Player.Hero().Model().CurrentHealth, health - 22);
    EXPECT_GT(Distance(spitter->GetPosition(), Player.Hero().GetPosition()), 5);
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.Hero().Model().CurrentHealth <= health - 44; }, 4));

    // It steps aside when she moves, and keeps her in sight.
    const auto stepsAside = [&] { return spitter->Animator()->CurrentState(0).Name == "Strafe"; };
    Player.WalkTo(Player.Hero().GetPosition() + Vector3{1.5f, 0, 2.5f}, 0.3f, stepsAside);
    EXPECT_TRUE(Player.PlayUntil(stepsAside, 1));
    Player.Play(0.2);
    Photograph("aside");
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.Hero().Model().CurrentHealth <= health - 66; }, 5));
}

// One's muzzle reaches behind her, the other's is above her head.
TEST_F(Guns, EnemiesHitWhoStandsBesideThem) {
    for (const char* kind : {"Soldier_2", "Boss_Doctor"}) {
        SCOPED_TRACE(kind);
        // Renewed for each kind: otherwise damage from the first gunner would satisfy the check
        // for the second at once.
        Player.Hero().Model().InitHealth(1'000'000);
        const auto gunner = Meet(kind, 0.8f);
        EXPECT_TRUE(Player.PlayUntil([&] { return Player.Hero().Model().CurrentHealth < 1'000'000; }, 4));
        gunner->ApplyDamage({.Damage = 1'000'000'000});
        Player.Play(0.5);
    }
}

}  // namespace
}  // namespace game
