#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/weapons/DamageVisualizer.h"
#include "game/entities/weapons/HealthBar.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "support/Visit.h"

namespace game {
namespace {

TEST(Combat, BoughtDoubleDamageStaysAndCountsOnce) {
    Visit visit;
    const auto damage = [&] {
        const Ref<Stat> stat = visit.Get<ICharacterStatsProvider>().GetStat(StatID::AttackDamage);
        return stat->PreviewFloatValue(
            std::array{StatModifierData{StatID::AttackDamage, StatModifierType::FlatBonus, 10}}, StatID::AttackDamage);
    };
    EXPECT_EQ(damage(), 10);
    visit.Get<IWeaponX2BoostService>().PurchasePermanent();
    EXPECT_EQ(damage(), 10);
    visit.Get<IWeaponX2BoostService>().NotifyBoostStarted();
    visit.Get<IWeaponX2BoostService>().NotifyBoostStarted();
    EXPECT_EQ(damage(), 20);
    visit.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    visit.Arrive();
    EXPECT_EQ(damage(), 20);
    visit.ComeBack();
    EXPECT_EQ(damage(), 20);
    visit.Get<IWeaponX2BoostService>().NotifyBoostCompleted();
    EXPECT_EQ(damage(), 10);
}

TEST(Combat, ArmourGrowsAsTheHeroWeakens) {
    Visit visit;
    auto& stats = visit.Get<ICharacterStatsProvider>();
    stats.GetStat(StatID::DamageBlock)->AddModifier(StatModifierType::FlatBonus, 10, {});
    stats.GetStat(StatID::DamageBlockBerserker50)->AddModifier(StatModifierType::FlatBonus, 100, {});
    const auto lost = [&](int health) {
        visit.Hero().Model().InitHealth(health);
        visit.Hero().ApplyDamage({.Damage = 20});
        return health - visit.Hero().Model().CurrentHealth;
    };
    EXPECT_EQ(lost(100), 10);
    EXPECT_EQ(lost(25), 5);  // half of the way to the full bonus
}

TEST(Combat, WhoIsHurtShowsIt) {
    Visit visit({.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr});
    const auto shown = [](const auto& objects) {
        return std::ranges::count_if(objects, [](const auto& each) { return each->Owner().IsActive(); });
    };
    visit.Hero().ApplyDamage({.Damage = 30});
    visit.Play(0.3);
    EXPECT_EQ(shown(FindAll<DamageVisualizer>()), 1);
    EXPECT_EQ(shown(FindAll<HealthBar>()), 1);
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) visit.SavePicture(std::string(folder) + "/hurt.png");
    visit.Play(1);
    EXPECT_EQ(shown(FindAll<DamageVisualizer>()), 0);
}

}  // namespace
}  // namespace game
