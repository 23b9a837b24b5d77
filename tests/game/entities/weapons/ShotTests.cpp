/*
 * Tests the parts that decide a shot one by one, without a scene fight: its rhythm, critical hits,
 * damage and delay, where the bullet goes next, and what streaks, distance and boosts add. The
 * fixture makes a Shooter whose stats the tests set before creating the part that reads them.
 * Patterns, contact resolvers and damage appliers remember earlier calls, so the order of calls
 * within a test matters.
 */
#include "game/entities/character/Dummies.h"
#include "game/entities/weapons/BoostHandler.h"
#include "game/entities/weapons/Shooter.h"
#include "game/entities/weapons/shots/BulletContactResolver.h"
#include "game/entities/weapons/shots/FirePattern.h"
#include "game/entities/weapons/shots/IBulletDamageApplier.h"
#include "game/entities/weapons/shots/StatsShotResolvers.h"
#include "support/TestGame.h"

// What decides a single shot.

namespace game {
namespace {

class Shot : public testing::Test {
protected:
    Shot() {
        // Comes first, since the Shooter loads its stats from the content.
        Game.UseContent();
        Hero = New<Shooter>();
    }

    TestGame Game;
    Ptr<Shooter> Hero;
};

TEST_F(Shot, PatternsGiveTheGunItsRhythm) {
    const auto burst = New<BurstFirePattern>();
    // With a delay of 0.5 the burst is four shots 0.175 apart, then a pause of 1.25. The fifth
    // wait already belongs to the next burst, so the full row after OnIdle shows that idling
    // starts it over.
    for (const float wait : {0.175f, 0.175f, 0.175f, 1.25f, 0.175f}) EXPECT_FLOAT_EQ(burst->NextDelay(0.5f), wait);
    burst->OnIdle(2);
    for (const float wait : {0.175f, 0.175f, 0.175f, 1.25f}) EXPECT_FLOAT_EQ(burst->NextDelay(0.5f), wait);
    EXPECT_FLOAT_EQ(burst->NextDelay(0.01f), 0.01f);

    const auto spinUp = New<SpinUpFirePattern>();
    for (int shot = 0; shot < 12; ++shot) {
        // Falls by 0.08 a shot: 1.2, 1.12 and so on to 0.56 at shot 8. Shot 9 would give 0.48 and
        // is held at the gun's own 0.5.
        EXPECT_NEAR(spinUp->NextDelay(0.5f), std::max(1.2f - 0.08f * static_cast<float>(shot), 0.5f), 1e-5) << shot;
    }
    spinUp->OnIdle(1.5f);
    EXPECT_FLOAT_EQ(spinUp->NextDelay(0.5f), 1.2f);
}

TEST_F(Shot, CriticalHitsBeyondCertaintyMultiply) {
    CritRoller roller(1);
    EXPECT_FALSE(roller.Roll(0, 2).IsCrit);
    const CritResult certain = roller.Roll(100, 1.5f);
    EXPECT_EQ(certain.CritLevel, 1);
    EXPECT_FLOAT_EQ(certain.DamageMultiplier, 1.5f);
    int higher = 0;
    for (int i = 0; i < 1000; ++i) {
        // A chance of 250 means level 2 for certain and level 3 half of the time. The multiplier
        // of 2 is applied once per level, giving 4 or 8.
        const CritResult crit = roller.Roll(250, 2);
        EXPECT_FLOAT_EQ(crit.DamageMultiplier, crit.CritLevel == 3 ? 8.f : 4.f);
        higher += crit.CritLevel == 3;
    }
    // The spread of 1000 even draws is about 16, so 80 leaves ample room.
    EXPECT_NEAR(higher, 500, 80);

    Hero->Set(StatID::AttackDamage, 11);
    // 11 * 1.5 = 16.5, rounded up.
    EXPECT_EQ(StatsDamageResolver(Hero->Combat()).Resolve(1.5f), 17);
    Hero->Set(StatID::ShootDelay, 0.5f);
    Hero->Set(StatID::AttackSpeed, 100);  // on top of her own 100
    // A speed of 200 in a hundred halves the delay of 0.5.
    EXPECT_FLOAT_EQ(StatsDelayResolver(Hero->Combat(), {}).Resolve(), 0.25f);
}

TEST_F(Shot, BulletsFlyOnAsHerStatsAllow) {
    const auto near = DummyEnemy::Make({0, 0, 1});
    const auto ahead = DummyEnemy::Make({0, 0, 3});
    const auto aside = DummyEnemy::Make({2, 0, 1});
    const BulletContactResolver::Enemies all{near, ahead, aside};
    EXPECT_EQ(BulletContactResolver::TryCreate(Hero->Combat()), nullptr);

    Hero->Set(StatID::BulletPenetrationsCount, 2);
    Hero->Set(StatID::BulletPenetrationDamageMultiplier, -50);  // of 100
    const auto piercing = BulletContactResolver::TryCreate(Hero->Combat());
    EXPECT_EQ(piercing->Resolve(near, {0, 0, 1}, Vector3::Forward, all), BulletContactResult::Penetrate);
    EXPECT_EQ(piercing->NextTarget(), Ref<IEnemyDamageable>(ahead));
    // The factor halves with each enemy pierced, to 0.5 and then 0.25. After two the count is used
    // up, and the third contact stops the bullet.
    EXPECT_FLOAT_EQ(piercing->DamageFactor(), 0.5f);
    EXPECT_EQ(piercing->Resolve(ahead, {0, 0, 3}, Vector3::Forward, all), BulletContactResult::Penetrate);
    EXPECT_FALSE(piercing->NextTarget());
    EXPECT_FLOAT_EQ(piercing->DamageFactor(), 0.25f);
    EXPECT_EQ(piercing->Resolve(aside, {2, 0, 1}, Vector3::Forward, all), BulletContactResult::Stop);

    Hero->Set(StatID::BulletPenetrationsCount, -2);
    Hero->Set(StatID::RicochetChance, 100);
    Hero->Set(StatID::RicochetCount, 1);
    const auto bouncing = BulletContactResolver::TryCreate(Hero->Combat());
    // Ahead and aside are both 2 m from near. With ahead dead, aside is the one target left for
    // the bounce.
    ahead->Health = 0;
    EXPECT_EQ(bouncing->Resolve(near, {0, 0, 1}, Vector3::Forward, all), BulletContactResult::Ricochet);
    EXPECT_EQ(bouncing->NextTarget(), Ref<IEnemyDamageable>(aside));
    EXPECT_EQ(bouncing->Resolve(aside, {2, 0, 1}, Vector3::Forward, all), BulletContactResult::Stop);
}

TEST_F(Shot, StreaksAndDistanceAddDamage) {
    const auto enemy = DummyEnemy::Make({0, 0, 3});
    const auto other = DummyEnemy::Make({0, 0, 3});
    // Refills the health first, so the returned loss is that of this hit alone.
    const auto hit = [](IBulletDamageApplier& applier, const Ref<DummyEnemy>& target, Vector3 muzzle = {}) {
        target->Health = 1000;
        applier.Apply(target, {.Damage = 10}, muzzle);
        return 1000 - target->Health;
    };
    const auto plain = CreateHeroBulletDamageApplier(Hero->Combat());
    EXPECT_EQ(hit(*plain, enemy), 10);

    Hero->Set(StatID::ComboDamage, 5);
    Hero->Set(StatID::ShootDelay, 0.5f);
    const auto combo = CreateHeroBulletDamageApplier(Hero->Combat());
    // The first hit already earns the bonus of 5. Changing the target or pausing too long starts
    // again at 15.
    for (const int damage : {15, 20, 25}) EXPECT_EQ(hit(*combo, enemy), damage);
    EXPECT_EQ(hit(*combo, other), 15);
    EXPECT_EQ(hit(*combo, other), 20);
    Game.Step(1.1f);  // longer than two pauses
    EXPECT_EQ(hit(*combo, other), 15);
    // Takes the streak bonus back, so that it can't mix with the sums for distance below.
    Hero->Set(StatID::ComboDamage, -5);

    Hero->Set(StatID::DownscaleDamagePerDistance, 40);
    EXPECT_EQ(hit(*combo, enemy, {0, 0, 2}), 14);
    EXPECT_EQ(hit(*combo, enemy, {0, 0, 0}), 12);
    EXPECT_EQ(hit(*combo, enemy, {0, 0, -1}), 10);
    Hero->Set(StatID::DamagePerUnitDistance, 10);
    EXPECT_EQ(hit(*combo, enemy, {0, 0, -2}), 15);
    // At 5 m, 10 percent a metre adds half, giving 15. At 23 m it would add 230 percent, but the
    // bonus stops at 100, giving 20.
    EXPECT_EQ(hit(*combo, enemy, {0, 0, -20}), 20);
}

TEST_F(Shot, BoostsMultiplyAndOneSourceGivesOne) {
    const auto turret = New<Object>();
    const auto another = New<Object>();
    BoostHandler boosts;
    boosts.Add({BoostType::Damage, 3, turret});
    boosts.Add({BoostType::Damage, 1.2f, turret});
    boosts.Add({BoostType::Damage, 1.2f, another});
    boosts.Add({BoostType::Damage, 0.5f});
    // The turret's second boost replaces its 3, so this is 10 * 1.2 * 1.2 * 0.5.
    EXPECT_FLOAT_EQ(boosts.Apply(BoostType::Damage, 10), 7.2f);
    EXPECT_EQ(boosts.Apply(BoostType::ShootingSpeed, 10), 10);
    boosts.Remove(BoostType::Damage);
    boosts.Remove(BoostType::Damage, another);
    // The 0.5 that has no source is what stays, so Remove without a source doesn't mean that one.
    EXPECT_FLOAT_EQ(boosts.Apply(BoostType::Damage, 10), 5);
}

}  // namespace
}  // namespace game
