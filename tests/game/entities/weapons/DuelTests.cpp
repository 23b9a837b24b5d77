/*
 * Works out fights from data, without a scene: guns give resolvers for damage, delay and bullet
 * pattern, and enemies give health and strength. The expected numbers pin the game's balance, so a
 * change to the content records can fail these tests without any change to code. The last test
 * feeds in senseless values to see that the results stay usable. Loaded records are shared, so the
 * enemy that gets altered is cloned first.
 */
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/weapons/Shooter.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/entities/weapons/shots/BulletSpawnPatterns.h"
#include "game/entities/weapons/shots/ShotResolvers.h"
#include "support/TestGame.h"

// Fights on paper, with the game's own guns and enemies.

namespace game {
namespace {

class Duel : public testing::Test {
protected:
    Duel() { Game.UseContent(); }

    static Ptr<EnemyData> Enemy(const std::string& id) { return Assets::Load<EnemyData>("Enemies/" + id); }

    TestGame Game;
};

TEST_F(Duel, TheHerosGunsFellWhatTheyShould) {
    // Bullets is the value given to the stat, and 0 still has to yield one bullet. Hits is how
    // many bullets of a shot are counted against the enemy, for instance 4 of the shotgun's 5.
    struct Case {
        const char* Gun;
        float Damage, Pause, Bullets;
        const char* Enemy;
        int Health, Shots, Hits;  // bullets that hit, of each shot
    };
    // The shots follow by rounding up: 29 / 12 gives 3 and 106 / 12 gives 9. The shotgun deals 4 *
    // 8 = 32 in one shot, enough for 29.
    for (const Case& duel : {Case{"pistol_1", 12, 0.5f, 0, "DefaultZombie", 29, 3, 1},
                             Case{"pistol_1", 12, 0.5f, 0, "HugeZombie", 106, 9, 1},
                             Case{"shotgun_1", 8, 1.2f, 5, "DefaultZombie", 29, 1, 4}}) {
        SCOPED_TRACE(std::string(duel.Gun) + " against " + duel.Enemy);
        const auto shooter = New<Shooter>();
        shooter->Set(StatID::AttackDamage, duel.Damage);
        shooter->Set(StatID::ShootDelay, duel.Pause);
        shooter->Set(StatID::ShotgunBulletCount, duel.Bullets);
        const CombatStats stats = shooter->Combat();
        const auto gun = Assets::Load<WeaponData>(std::string("Weapons/") + duel.Gun);

        int health = Enemy(duel.Enemy)->GetMaxHp();
        EXPECT_EQ(health, duel.Health);
        const auto damage = gun->BuildDamageResolver(stats);
        const auto pause = gun->BuildDelayResolver(stats);
        std::vector<BulletFirePoint> bullets;
        gun->BuildBulletSpawnPattern(stats)->Resolve({.AimDirection = Vector3::Forward}, bullets);
        EXPECT_EQ(std::ssize(bullets), std::max(1, static_cast<int>(duel.Bullets)));
        int shots = 0;
        // The limit of 100 ends the loop if a gun should do no damage, and the check on the shots
        // then fails instead of hanging.
        for (; health > 0 && shots < 100; ++shots) {
            // The argument is the damage multiplier of the crit roll; 1 stands for a plain hit and
            // keeps chance out of the sum.
            health -= duel.Hits * damage->Resolve(1);
            EXPECT_FLOAT_EQ(pause->Resolve(), duel.Pause);
            Game.Step(duel.Pause);
        }
        EXPECT_EQ(shots, duel.Shots);
    }
}

TEST_F(Duel, EnemiesShootAsStronglyAsTheirRecordSays) {
    struct Case {
        const char* Enemy;
        int Damage;
        float Pause;
    };
    for (const Case& enemy : {Case{"Guard_Range", 22, 2}, Case{"Police_2", 42, 2}, Case{"Soldier_2", 69, 1.5f}}) {
        EXPECT_EQ(Enemy(enemy.Enemy)->GetRangeDamage(), enemy.Damage) << enemy.Enemy;
        EXPECT_FLOAT_EQ(Enemy(enemy.Enemy)->GetRangeFireRate(), enemy.Pause) << enemy.Enemy;
    }
}

TEST_F(Duel, EveryGunCanFellEveryEnemyAndEveryEnemyCanHurt) {
    const auto enemies = Assets::LoadAll<EnemyData>("Enemies");
    // The count is exact, so adding or removing an enemy record means changing it here.
    EXPECT_EQ(enemies.size(), 23u);
    for (const Ptr<EnemyData>& enemy : enemies) {
        SCOPED_TRACE(enemy->Id);
        EXPECT_EQ(enemy->Id, enemy->Name());
        EXPECT_GT(enemy->GetMaxHp(), 0);
        EXPECT_GT(enemy->IsRangeWeapon ? enemy->GetRangeDamage() : enemy->GetMeleeDamage(), 0);
        // Ranged enemies must wait at least half a second between shots; the others must have a
        // melee weapon assigned.
        EXPECT_TRUE(enemy->IsRangeWeapon ? enemy->GetRangeFireRate() >= 0.5f : enemy->MeleeWeaponData != nullptr);
    }
    for (const char* unit : {"unit_pistol", "unit_rifle", "unit_shotgun", "unit_sniper"}) {
        const auto gun = Assets::Load<WeaponData>(std::string("Weapons/") + unit);
        // Built from empty stats, so the damage has to come from the weapon's own data.
        EXPECT_GT(gun->BuildDamageResolver({})->Resolve(1), 0) << unit;
        EXPECT_GE(gun->BuildDelayResolver({})->Resolve(), 0.3f) << unit;
    }
}

TEST_F(Duel, BadGunsNeitherHangNorFallSilent) {
    const Ptr<EnemyData> enemy = Enemy("Police_2")->Clone();
    const auto gun = New<NpcWeaponData>();
    enemy->SetRangeWeaponData(gun);  // no limits at all
    // The damage grows with the fire rate: 21 at a rate of 1 here, 42 at 2 in the test above, and
    // 21 * 1000 = 21000 below.
    EXPECT_EQ(enemy->GetRangeDamage(), 21);
    EXPECT_EQ(enemy->GetRangeFireRate(), 1);
    gun->MinFireRate = 1000;
    gun->MaxFireRate = 2000;
    // Neighbouring floats near 1000 lie about 0.00006 apart, so adding this step again and again
    // would never get from 1000 to 2000.
    gun->RangeWeaponFireRateStep = 1e-9f;  // no float grows by it
    enemy->SetRangeWeaponData(gun);
    EXPECT_EQ(enemy->GetRangeDamage(), 21000);

    const auto shooter = New<Shooter>();
    const CombatStats stats = shooter->Combat();
    const auto heros = Assets::Load<WeaponData>("Weapons/pistol_1");
    // Zero, far below zero and far beyond the range of an int: damage must not turn negative, and
    // the delay must stay at a millisecond or more.
    for (const float extreme : {0.f, -1e30f, 1e30f}) {
        for (const Ptr<Stat>& stat : shooter->GetAllStats()) {
            stat->ClearModifiers();
            stat->AddModifier(StatModifierType::FlatBonus, extreme, {});
        }
        EXPECT_GE(heros->BuildDamageResolver(stats)->Resolve(heros->BuildCritResolver(stats)->Roll().DamageMultiplier),
                  0);
        EXPECT_GE(heros->BuildDelayResolver(stats)->Resolve(), 0.001f);
    }
}

}  // namespace
}  // namespace game
