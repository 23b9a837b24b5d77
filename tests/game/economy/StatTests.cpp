/*
 * Checks how a stat's total is put together, how a StatValue follows that total as its maximum,
 * and how timed effects act on a target. Modifiers are filed under the source that brought them,
 * so the source is all it takes to remove them. The effect tests hand an effect to the
 * EffectsController through Apply, step the TestWorld, and read the outcome from the target or its
 * stat. Damage comes back through Dummy, which can clear the controller in the middle of a hit.
 */
#include "game/economy/stats/EffectsController.h"
#include "game/economy/stats/StatValue.h"
#include "game/economy/stats/StatsController.h"
#include "support/TestWorld.h"

namespace game {
namespace {

using enum StatModifierType;

struct Source : Object, IStatModifySource {};

constexpr float Lowest = std::numeric_limits<float>::lowest(), Highest = std::numeric_limits<float>::max();

Ptr<Stat> MakeStat(float base, float max = Highest) { return New<Stat>(StatID::Health, base, Lowest, max); }

TEST(Stats, CombineTheirModifiersUntilTheirOwnersTakeThemBack) {
    const auto perk = New<Source>(), sword = New<Source>();
    const auto stat = MakeStat(100), limited = MakeStat(100, 300);
    for (const Ptr<Stat>& each : {stat, limited}) {
        each->AddModifier(BaseFlatBonus, 20, perk);
        each->AddModifier(Multiplier, 0.5f, perk);
        each->AddModifier(Multiplier, 0.25f, sword);
        each->AddModifier(FlatBonus, 10, perk);
        each->AddModifier(GlobalMultiplier, 2, sword);
    }
    // ((100 + 20) * (1 + 0.5 + 0.25) + 10) * 2 = 440: multipliers add up among themselves, and the
    // flat bonus comes after them but before the global one. The limit of 300 cuts the finished
    // total.
    EXPECT_FLOAT_EQ(stat->TotalFloatValue(), 440);
    EXPECT_FLOAT_EQ(limited->TotalFloatValue(), 300);

    int changes = 0;
    stat->OnValueChanged.Add(Bind([&] { ++changes; }));
    // Removing for a source that brought nothing still raises OnValueChanged, so a listener can't
    // take the call as proof of a new total.
    stat->RemoveModifiers(New<Source>());
    EXPECT_FLOAT_EQ(stat->TotalFloatValue(), 440);
    EXPECT_EQ(changes, 1);
    stat->RemoveModifiers(perk);
    EXPECT_FLOAT_EQ(stat->TotalFloatValue(), 2 * 1.25f * 100);
    EXPECT_THROW(stat->AddModifier(None, 1, perk), std::out_of_range);
    stat->ClearModifiers();
    EXPECT_FLOAT_EQ(stat->TotalFloatValue(), 100);
}

TEST(Stats, RoundHalvesToEvenAndSaturate) {
    // Halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4. Totals outside the int range stop
    // at its ends instead of overflowing.
    for (const auto& [total, whole] : std::initializer_list<std::pair<float, int>>{
             {2.5f, 2}, {3.5f, 4}, {-2.5f, -2}, {3e9f, INT_MAX}, {-3e9f, INT_MIN}}) {
        EXPECT_EQ(MakeStat(total)->TotalIntValue(), whole) << total;
    }
    const auto stat = MakeStat(1e30f);
    // The product 1e60 doesn't fit a float; the total has to stop at the upper limit, not become
    // infinite.
    stat->AddModifier(GlobalMultiplier, 1e30f, New<Source>());
    EXPECT_EQ(stat->TotalFloatValue(), Highest);
    EXPECT_EQ(stat->TotalIntValue(), INT_MAX);
}

TEST(Stats, PreviewWithoutChangingAnything) {
    const auto stat = MakeStat(100, 500);
    stat->AddModifier(Multiplier, 0.5f, New<Source>());
    // The preview builds on what the stat already has: 100 * (1 + 0.5 + 0.5) * 1.2 = 240. The
    // global multiplier of 0 is passed over, or the result would be 0, and so are the entries for
    // another stat and of type None.
    const StatModifierData modifiers[] = {{StatID::Health, Multiplier, 0.5f},
                                          {StatID::Health, GlobalMultiplier, 0},
                                          {StatID::AttackDamage, FlatBonus, 1000},
                                          {StatID::Health, GlobalMultiplier, 1.2f},
                                          {StatID::Health, None, 7}};
    stat->OnValueChanged.Add(Bind([] { ADD_FAILURE(); }));
    EXPECT_EQ(stat->PreviewIntValue(modifiers, StatID::Health), 240);
    EXPECT_EQ(stat->PreviewIntValue({}, StatID::Health), 150);
    const StatModifierData tooMuch[] = {{StatID::Health, FlatBonus, 1000}};
    EXPECT_EQ(stat->PreviewFloatValue(tooMuch, StatID::Health), 500);
}

TEST(Stats, AreFoundInTheirRegistryWhereTheLastEntryCounts) {
    const auto perk = New<Source>();
    const StatData data[] = {{.Id = StatID::Health, .BaseValue = 5},
                             {.Id = StatID::CritChance, .BaseValue = 7},
                             {.Id = StatID::Health, .BaseValue = 9}};
    // Two entries share an ID and the later one replaces the earlier, so two stats remain and
    // Health starts from 9.
    StatsRegistry registry(data);
    ASSERT_EQ(registry.GetAllStats().size(), 2u);
    for (const Ptr<Stat>& stat : registry.GetAllStats()) stat->AddModifier(FlatBonus, 1, perk);
    EXPECT_EQ(registry.GetStat(StatID::Health)->TotalIntValue(), 10);
    registry.RemoveModifiers(perk);
    EXPECT_EQ(registry.GetStat(StatID::Health)->TotalIntValue(), 9);
    EXPECT_EQ(registry.GetStat(StatID::CritChance)->TotalIntValue(), 7);
    EXPECT_FALSE(registry.GetStat(StatID::AttackRange));
}

TEST(StatValues, KeepTheirShareOfTheMaximumAndTellTheirEndOnce) {
    const auto source = New<Source>();
    const auto stat = MakeStat(100);
    const auto health = New<StatValue>(stat);
    std::vector<std::pair<float, float>> changes;
    int ends = 0;
    health->OnChanged.Add(Bind([&](float current, float max) { changes.emplace_back(current, max); }));
    health->OnMinReached.Add(Bind([&] { ++ends; }));

    // The share of the last usable maximum is kept: 50 of 100 becomes 100 of 200, and 50 of 100
    // again once the bonuses go. While the maximum is 0 no change is told, which leaves five in
    // all.
    health->Set(50);
    stat->AddModifier(FlatBonus, 100, source);
    EXPECT_FLOAT_EQ(health->Ratio(), 0.5f);
    stat->AddModifier(FlatBonus, -200, source);  // no maximum at all: the value waits for the next one
    EXPECT_FLOAT_EQ(health->Current(), 100);
    stat->RemoveModifiers(source);
    health->Subtract(60);
    health->Subtract(1);
    EXPECT_THAT(changes, testing::ElementsAre(testing::Pair(50, 100), testing::Pair(100, 200), testing::Pair(50, 100),
                                              testing::Pair(0, 100), testing::Pair(0, 100)));
    EXPECT_EQ(ends, 1);
    health->Add(500);
    EXPECT_FLOAT_EQ(health->Current(), 100);
    EXPECT_THROW(StatValue({}), std::invalid_argument);
}

TEST(StatValues, TakeANegativeMaximumAsNone) {
    const auto stat = MakeStat(-5);
    const auto health = New<StatValue>(stat);
    // Without a positive maximum, setting, adding and restoring end at 0, and the ratio is 0
    // rather than 0 divided by 0.
    health->Set(3);
    health->Add(3);
    health->Restore();
    EXPECT_EQ(health->Current(), 0);
    EXPECT_EQ(health->Max(), 0);
    EXPECT_EQ(health->Ratio(), 0);
}

struct Dummy : Component, IEffectTarget {
    bool IsDead() const override { return Hits >= HitsToDie; }
    Ref<StatsController> Stats() const override { return {}; }
    void TakeDamage(float damage) override {
        Damage += damage;
        // Compared for equality, so the clearing happens once, on the deciding hit, while the
        // effect that dealt it is still at work.
        if (++Hits == HitsToDie) Effects->ClearAllStatuses();
    }
    Ref<EffectsController> Effects;
    int Hits = 0, HitsToDie = 1000;
    float Damage = 0;
};

class StatusEffects : public testing::Test {
protected:
    StatusEffects() {
        Target->Effects = Effects;
        World.Spawn<EffectssControllerManager>("Manager")->AddController(Effects);
    }
    void Apply(Ptr<BaseEffect> effect) { Effects->ApplyStatus(std::move(effect), Target, {}); }

    TestWorld World;
    Ref<Dummy> Target = World.Spawn<Dummy>("Target");
    Ref<EffectsController> Effects = World.Spawn<EffectsController>("Effects");
};

TEST_F(StatusEffects, HurtInTicksOrEvenlyUntilTheirTimeIsOver) {
    Apply(New<Dot>(EffectId::Burning, 2.5f, EffectType::Negative, false, 1, 5));
    World.Step(1.5f);
    EXPECT_EQ(Target->Damage, 10);
    Apply(New<Dot>(EffectId::Burning, 2.5f, EffectType::Negative, false, 1, 5));  // renews the first
    EXPECT_EQ(Effects->ActiveEffects().size(), 1u);
    World.Step(5);
    EXPECT_EQ(Target->Damage, 20);
    EXPECT_TRUE(Effects->ActiveEffects().empty());

    // A duration of 0 sets no end, and the flag true lets equal effects run side by side: 2 * 3 a
    // second * 10 seconds = 60.
    Apply(New<DotSmooth>(EffectId::Poisoning, 0, EffectType::Negative, true, 3));
    Apply(New<DotSmooth>(EffectId::Poisoning, 0, EffectType::Negative, true, 3));
    World.Step(10);
    EXPECT_NEAR(Target->Damage, 20 + 60, 0.5);
    Effects->RemoveStatusById(EffectId::Poisoning);
    EXPECT_TRUE(Effects->ActiveEffects().empty());
}

TEST_F(StatusEffects, MayBeClearedByTheDamageThatTheyDo) {
    Target->HitsToDie = 2;
    // Four effects are applied, but the second hit clears them all from inside TakeDamage; the
    // others must not strike after that.
    for (int i = 0; i < 4; ++i) Apply(New<Dot>(EffectId::Burning, 0, EffectType::Negative, true, 1, 5));
    World.Step(1);
    EXPECT_EQ(Target->Hits, 2);
    EXPECT_TRUE(Effects->ActiveEffects().empty());
}

struct Hero : Component, IEffectTarget {
    bool IsDead() const override { return false; }
    Ref<StatsController> Stats() const override { return Owner().Get<StatsController>(); }
    void TakeDamage(float) override {}
};

TEST_F(StatusEffects, ChangeAStatWhileTheyLast) {
    const auto data = New<StatsDataScriptable>();
    data->Data = {{.Id = StatID::MoveSpeed, .BaseValue = 6}};
    const auto hero = World.Spawn<Hero>("Hero");
    const auto stats = hero->Owner().Add<StatsController>();
    // Gives the asset to each described field, which relies on these being references. It has to
    // happen before an effect asks for a stat.
    StatsController::Describe().ForEachField(
        stats.Get(), [&](const Field& field, void* value) { field.Type->Reference->Set(value, data.Get()); });
    const auto slow = [&](float duration, StatID stat) {
        return New<StatChange>(EffectId::Slowed, duration, EffectType::Negative, true, stat, GlobalMultiplier, 0.5f);
    };
    Effects->ApplyStatus(slow(1, StatID::MoveSpeed), hero, {});
    Effects->ApplyStatus(slow(2, StatID::MoveSpeed), hero, {});
    Effects->ApplyStatus(slow(1, StatID::CritChance), hero, {});  // a stat that the hero doesn't have
    // 6 * 0.5 * 0.5 = 1.5 while both last. Each effect takes back just its own modifier, so the
    // longer one alone leaves 3.
    EXPECT_FLOAT_EQ(stats->GetStat(StatID::MoveSpeed)->TotalFloatValue(), 1.5f);
    World.Step(1.5f);
    EXPECT_FLOAT_EQ(stats->GetStat(StatID::MoveSpeed)->TotalFloatValue(), 3);
    World.Step(1);
    EXPECT_FLOAT_EQ(stats->GetStat(StatID::MoveSpeed)->TotalFloatValue(), 6);
}

}  // namespace
}  // namespace game
