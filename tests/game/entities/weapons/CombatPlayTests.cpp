/*
 * Plays out combat in a running visit: boosts, armour, range ring, health bars, healing and damage
 * numbers. The tests act through the hero, her stats or the services, let game time pass with
 * Play, and then read what the scene shows. That wait matters wherever a view needs frames to
 * catch up with the model. The last test looks at rendered pixels and therefore needs pictures
 * switched on.
 */
#include "engine/drawing/Drawing.h"
#include "engine/drawing/SkinnedRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/controls/Slider.h"
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/weapons/DamageTextController.h"
#include "game/entities/weapons/DamageVisualizer.h"
#include "game/entities/weapons/HealthBar.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/inventory/IInventoryService.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "support/Meet.h"
#include "support/TestWorld.h"

namespace game {
namespace {

TEST(Combat, BoughtDoubleDamageStaysAndCountsOnce) {
    Visit visit;
    // Previews the stat with a flat bonus of 10 without adding it for good. The result is thus 10
    // times whatever factor is in force: 10 without the boost, 20 with it.
    const auto damage = [&] {
        const Ref<Stat> stat = visit.Get<ICharacterStatsProvider>().GetStat(StatID::AttackDamage);
        return stat->PreviewFloatValue(
            std::array{StatModifierData{StatID::AttackDamage, StatModifierType::FlatBonus, 10}}, StatID::AttackDamage);
    };
    EXPECT_EQ(damage(), 10);
    // Buying alone changes nothing; the factor comes with the start of the boost.
    visit.Get<IWeaponX2BoostService>().PurchasePermanent();
    EXPECT_EQ(damage(), 10);
    visit.Get<IWeaponX2BoostService>().NotifyBoostStarted();
    // Started twice on purpose: the damage must be 20, not 40.
    visit.Get<IWeaponX2BoostService>().NotifyBoostStarted();
    EXPECT_EQ(damage(), 20);
    // The boost has to outlive both a change of scene and a return to the game, and still end when
    // told to.
    visit.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    visit.Arrive();
    EXPECT_EQ(damage(), 20);
    visit.ComeBack();
    EXPECT_EQ(damage(), 20);
    visit.Get<IWeaponX2BoostService>().NotifyBoostCompleted();
    EXPECT_EQ(damage(), 10);
}

TEST(Combat, NothingGlowsWhereNoGunIs) {
    Visit visit;
    auto& inventory = visit.Get<IInventoryService>();
    inventory.UnlockFeature(true);
    const Ref<WeaponController>& gun = visit.Hero().WeaponView()->RangeWeapon();
    gun->Show();
    visit.Get<IWeaponX2BoostService>().NotifyBoostStarted();
    const Ref<SceneObject> glow = gun->Owner().FindBelow("gunGlow");
    EXPECT_TRUE(glow->IsActive());
    // The boost is still running here, so the glow must go out because of the missing gun alone.
    inventory.UnequipItem(inventory.GetEquippedItem(InventoryItemType::RangeWeapon));
    EXPECT_FALSE(glow->IsActive());
}

TEST(Combat, ArmourGrowsAsTheHeroWeakens) {
    Visit visit;
    auto& stats = visit.Get<ICharacterStatsProvider>();
    stats.GetStat(StatID::DamageBlock)->AddModifier(StatModifierType::FlatBonus, 10, {});
    stats.GetStat(StatID::DamageBlockBerserker50)->AddModifier(StatModifierType::FlatBonus, 100, {});
    // Sets the health afresh before the blow, so that one measurement does not weaken the next,
    // and returns what 20 damage really cost.
    const auto lost = [&](int health) {
        visit.Hero().Model().InitHealth(health);
        visit.Hero().ApplyDamage({.Damage = 20});
        return health - visit.Hero().Model().CurrentHealth;
    };
    // At full health only the flat block counts: 20 - 10 = 10. At 25 the loss of 5 means that 15
    // were blocked, which is 10 raised by half of the 100 percent bonus.
    EXPECT_EQ(lost(100), 10);
    EXPECT_EQ(lost(25), 5);  // half of the way to the full bonus
}

TEST(Combat, TheRingShowsHowFarHerPresentGunReaches) {
    Visit visit;
    // Inactive objects are included because the ring need not be showing yet when it is looked up.
    const Ref<SceneObject> ring = visit.Hero().Owner().FindBelow("ring", Inactive::Include);
    // Equips a gun, gives the ring a second to settle, and returns the weight of its blend shape
    // as a measure of its size.
    const auto take = [&](const char* gun) {
        const Ref<Stat> reach = visit.Get<ICharacterStatsProvider>().GetStat(StatID::AttackRange);
        reach->AddModifier(StatModifierType::FlatBonus, 8, {});
        visit.Hero().SetWeapon(Assets::Load<WeaponData>(gun));
        visit.Play(1);
        return ring->Get<SkinnedRenderer>()->BlendShape(0);
    };
    visit.Hero().SetTo({-28, 0, -6});
    // The enemy must last through both measurements, hence the huge number.
    Meet(visit, "HugeZombie", {-22, 0, -6}, 1'000'000);
    const float first = take("Weapons/pistol_1");
    EXPECT_GT(take("Weapons/rifle_1"), first * 1.5f);
}

TEST(Combat, WhoIsHurtShowsIt) {
    Visit visit({.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr});
    // Counts the objects whose owner is active, since being found does not yet mean being shown.
    const auto shown = [](const auto& objects) {
        return std::ranges::count_if(objects, [](const auto& each) { return each->Owner().IsActive(); });
    };
    visit.Hero().ApplyDamage({.Damage = 30});
    visit.Hero().Model().StopHpRegeneration();  // it shows numbers, too
    visit.Play(0.3);
    EXPECT_EQ(shown(FindAll<DamageVisualizer>()), 1);
    EXPECT_EQ(shown(FindAll<HealthBar>()), 1);
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) visit.SavePicture(std::string(folder) + "/hurt.png");
    visit.Play(1);
    // The flash must be gone 1.3 seconds after the blow; the health bar is not checked again.
    EXPECT_EQ(shown(FindAll<DamageVisualizer>()), 0);
}

TEST(Combat, WoundsHealInPeaceWhoeverMadeThem) {
    Visit visit;
    visit.Play(1);
    // The damage names no one who dealt it, and healing must start all the same.
    visit.Hero().ApplyDamage({.Damage = 40});
    const int hurt = visit.Hero().Model().CurrentHealth;
    visit.Play(12);
    EXPECT_GT(visit.Hero().Model().CurrentHealth, hurt);
}

TEST(Combat, WhoGotUpHasAFullBarAgain) {
    Visit visit;
    // Looked up once, inactive ones included, so that the same two sliders are watched through
    // death and respawn.
    const auto bars =
        visit.Hero().Owner().GetBelow<HealthBar>(Inactive::Include)->Owner().GetAllBelow<Slider>(Inactive::Include);
    ASSERT_EQ(bars.size(), 2u);  // what was lost, and what is left
    visit.Hero().ApplyDamage({.Damage = 100'000});
    visit.Play(1);
    visit.Hero().Respawn();
    // A tenth of full health leaves 0.9, and the check for 0.89 allows for rounding. The bar for
    // what was lost must still stand at 1 this soon, which it would not if it had kept its value
    // from her death.
    visit.Hero().ApplyDamage({.Damage = visit.Hero().GetMaxHealth() / 10});
    visit.Play(0.05);
    EXPECT_EQ(bars[0]->Value(), 1);
    EXPECT_GE(bars[1]->Value(), 0.89f);
}

TEST(Combat, NumbersCanBeReadBehindWallsTheNewestOnTop) {
    constexpr int Width = 640, Height = 360;
    // The size is fixed because the pixel arithmetic below counts in rows of this width.
    Visit visit({.Size = {Width, Height}, .HasPictures = true});
    const Vector3 eye = Camera::Main()->Owner().Transform().Position();
    const Vector3 place = visit.Hero().GetPosition() + Vector3{4, 1, 2};
    Build(R"({"name": "Wall", "components": [{"type": "MeshRenderer", "Materials": ["@Materials/Plain"],
              "Mesh": {"Solids": [{"Shape": "Box", "Size": [4, 4, 4], "Color": "slate"}]}}]})")
        ->Transform()
        .SetPosition((place + eye) / 2);
    visit.Play(0.5);
    // Counts the different values in a square of 40 by 40 pixels around the place on screen. That
    // point is worked out once, when the lambda is made, so the camera has to stay where it is.
    const auto colorsOfWall = [&, at = Camera::Main()->WorldToScreen(place)] {
        const std::vector<std::byte> pixels = Drawing::TakePicture()->ReadPixels();
        std::set<std::byte> colors;
        for (int y = -20; y < 20; ++y) {
            const size_t row = static_cast<size_t>(static_cast<int>(at.Y) + y) * Width + static_cast<size_t>(at.X);
            // The buffer's size divided by the number of pixels gives the bytes per pixel, so the
            // index lands on the first byte of each. One channel is enough to tell a plain wall
            // from drawn digits.
            for (size_t x = row - 20; x < row + 20; ++x) colors.insert(pixels[x * pixels.size() / (Width * Height)]);
        }
        return colors.size();
    };
    EXPECT_LT(colorsOfWall(), 5u);
    for (int damage = 100; damage < 150; ++damage) {  // more than there are numbers: some are used again
        visit.Get<DamageTextController>().DamageVisualize(damage, place, false, 0, {});
    }
    visit.Play(0.2);
    EXPECT_GT(colorsOfWall(), 20u);
    // The loop ends at 149, so that number must be on the last canvas, even if its object was used
    // before for an older one.
    EXPECT_EQ(Canvas::InScene(eye).back()->Owner().GetBelow<Label>()->Text(), "-149");
}

}  // namespace
}  // namespace game
