/*
 * Checks how the hero loses, regains and reports health, and when it counts as hunted by enough
 * enemies. SetStat brings a stat to a wanted total, listeners gather the model's events in a
 * string or a counter, and the tests then strike the hero or step the game. Where the log is read
 * with std::exchange it is emptied too, so the next check covers only what came since.
 */
#include "Dummies.h"
#include "HeroWorld.h"
#include "game/economy/stats/StatsController.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/CharacterHpPercentProvider.h"

namespace game {
namespace {

class CharacterHealth : public HeroWorld {
protected:
    void SetStat(StatID id, float value) {
        const Ref<Stat> stat = Stats->GetStat(id);
        // The test's earlier bonus goes first, so that the difference is taken from the stat's own
        // total. The result is exact as long as no global multiplier acts on the stat, since that
        // would scale the bonus too.
        stat->RemoveModifiers(Ref<IStatModifySource>(*Source));
        stat->AddModifier(StatModifierType::FlatBonus, value - stat->TotalFloatValue(),
                          Ref<IStatModifySource>(*Source));
    }
    struct Source final : Object, IStatModifySource {};

    CharacterModel& Model = Hero->Model();
    Ref<StatsController> Stats = Find<StatsController>();
    // The member hides the type of the same name, hence the word struct.
    Ptr<struct Source> Source = New<struct Source>();
};

TEST_F(CharacterHealth, IsHurtByWhatArmorLeavesOfABlow) {
    // Block is taken off first, then the percentage: (15 - 5) * 0.8 = 8 leaves 92. A blow below
    // the block costs nothing, and halves go to the even neighbour: 12.5 costs 12, 13.5 costs 14.
    const struct {
        float Block, Resist;
        int Damage, Left;
    } cases[] = {{0, 0, 15, 85}, {5, 20, 15, 92}, {5, 20, 4, 100}, {0, 50, 25, 88}, {0, 50, 27, 86}};
    std::string log;
    Model.OnDamaged.Add(
        Bind([&](int current, int max) { log += std::to_string(current) + "/" + std::to_string(max); }));
    for (const auto& [block, resist, damage, left] : cases) {
        SetStat(StatID::DamageBlock, block);
        SetStat(StatID::DamageResist, resist);
        Model.InitHealth(100);
        Hero->ApplyDamage({.Damage = damage});
        EXPECT_EQ(Model.CurrentHealth, left) << damage << " with " << block << ", " << resist;
        EXPECT_EQ(std::exchange(log, {}), std::to_string(left) + "/100");
    }
}

TEST_F(CharacterHealth, EndsOnceAndIsSafeWhileInvulnerable) {
    std::string log;
    Model.OnDamageVisualize.Add(Bind([&](int damage) { log += std::to_string(damage) + " "; }));
    Model.OnHealthOver.Add(Bind([&] { log += "over "; }));
    static_cast<IDamageable&>(*Hero).OnDamageReceived.Add(Bind([&] { log += "received "; }));
    int shakes = 0;
    EventHolder<CameraEvents::OnShakeAsked>::AddListener(Bind([&] { ++shakes; }));

    Game.Step(1);
    Hero->SetReceiveDamage(false);
    Hero->ApplyDamage({.Damage = 60});
    EXPECT_EQ(std::exchange(log, {}), "60 received ");
    EXPECT_EQ(Model.CurrentHealth, 100);
    Hero->SetReceiveDamage(true);
    Hero->ApplyDamage({.Damage = 60});
    Hero->ApplyDamage({.Damage = 60});
    Hero->ApplyDamage({.Damage = 60});
    // The first of these blows goes from 100 to 40, the second ends at 0 and tells "over" before
    // "received", and the third, on a dead hero, is only received.
    EXPECT_EQ(log, "60 received 60 over received received ");
    EXPECT_EQ(Model.CurrentHealth, 0);
    EXPECT_EQ(shakes, 1) << "the camera rests between two shakes";
    EXPECT_EQ(State(), CharacterState::Dead);
}

TEST_F(CharacterHealth, ComesBackByItsStatAndPausesWithTheGame) {
    int healed = 0;
    Model.OnHealingVisualize.Add(Bind([&](int value) { healed += value; }));
    Model.CurrentHealth = 90;
    SetStat(StatID::HealthRegeneration, 2.5f);  // halves go to the even neighbour
    Model.StartHpRegeneration();
    // The second start must not add a second beat: the first full second of game time brings 2,
    // not 4.
    Model.StartHpRegeneration();
    Game.Step(0.9f);
    EXPECT_EQ(Model.CurrentHealth, 90);
    Clock::SetTimeScale(0);
    Game.Step(3);
    Clock::SetTimeScale(1);
    Game.Step(0.2f);
    EXPECT_EQ(Model.CurrentHealth, 92);
    Model.StopHpRegeneration();
    Game.Step(2);
    EXPECT_EQ(Model.CurrentHealth, 92);
    Model.StartHpRegeneration();
    // Four beats of 2 fill the missing 8 and the rest bring nothing, so the healing told in both
    // runs is 2 + 8 = 10.
    Game.Step(6);
    EXPECT_EQ(Model.CurrentHealth, 100);
    EXPECT_EQ(healed, 10);
    EXPECT_EQ(Model.RecoverHealth(50), 0);
}

TEST_F(CharacterHealth, IsThatOfTheConfigurationWithoutAStat) {
    EXPECT_EQ(Hero->GetMaxHealth(), 100);
    const auto provider = New<CharacterHpPercentProvider>(Hero);
    Model.CurrentHealth = 25;
    EXPECT_EQ(provider->HpPercent(), 0.25f);

    struct NoStats final : Object, ICharacterStatsProvider {
        Ref<Stat> GetStat(StatID) override { return {}; }
        const std::vector<Ptr<Stat>>& GetAllStats() override { return None; }
        void RemoveModifiers(const Ref<IStatModifySource>&) override {}
        std::vector<Ptr<Stat>> None;
    };
    const auto none = New<NoStats>();
    int errors = 0;
    const Delegate<void(const LogLine&)> count =
        Bind([&](const LogLine& line) { errors += line.Level == LogLevel::Error; });
    Log::OnLine.Add(count);
    // The qualified name runs the base version, which takes over a provider without stats. The
    // maximum then comes from the configuration, and the error is logged once though the maximum
    // is asked for twice.
    Hero->BaseCharacterController::Construct(Game.Get<ILevelSaveService>(), *none, {}, {}, {});
    EXPECT_EQ(Hero->GetMaxHealth(), Model.CharacterConfig().Attributes.Health);
    Hero->GetMaxHealth();
    EXPECT_EQ(errors, 1);
    Log::OnLine.Remove(count);
}

TEST_F(CharacterHealth, IsHuntedByACertainNumberOfEnemies) {
    const int most = Model.CharacterConfig().Attributes.MaxHunters;
    std::vector<Ref<DummyEnemy>> enemies;
    for (int i = 0; i < most; ++i) {
        EXPECT_FALSE(Hero->IsHuntedByMost());
        enemies.push_back(DummyEnemy::Make());
        Hero->AddHunter(enemies.back());
        Hero->AddHunter(enemies.back());
    }
    EXPECT_TRUE(Hero->IsHuntedByMost());
    enemies[0]->Health = 0;
    EXPECT_FALSE(Hero->IsHuntedByMost());
    // The dead, the inactive and the removed hunter hear nothing from the reset. The indices up to
    // 2 need a MaxHunters of at least 3.
    enemies[1]->IsActive = false;
    Hero->RemoveHunter(enemies[2]);
    Model.ResetEnemies();
    for (int i = 0; i < most; ++i) EXPECT_EQ(enemies[i]->Heard, i < 3 ? "" : "release ") << i;
}

}  // namespace
}  // namespace game
