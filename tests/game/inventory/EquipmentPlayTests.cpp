/*
 * Plays the real game to see that equipping things shows on her figure and in her numbers. The
 * tests put things into the inventory through the fixture, let some time play, and then read the
 * outcome elsewhere: in the scene, the windows, the power total, the stats or her health. Numbers
 * that must change at once are read without playing first, while shapes, windows and health are
 * given time. Pictures are saved on the way only when a folder is named.
 */
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/weapons/RangeWeaponSetupData.h"
#include "game/entities/weapons/bullets/WeaponBulletController.h"
#include "game/inventory/EquipViews.h"
#include "game/inventory/IInventoryMergeService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "support/Meet.h"

#include <cstdlib>

// What she wears, in the real game. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

class Equipment : public testing::Test {
protected:
    // The services are looked up at each call and not kept, so these helpers still work after
    // BreakDown in the middle of a test.
    IInventoryService& Inventory() { return Player.Get<IInventoryService>(); }
    int Power() { return Player.Get<ITotalPowerProvider>().GetTotalPowerValue(); }
    float StatOf(StatID id) { return Player.Get<ICharacterStatsProvider>().GetStat(id)->TotalFloatValue(); }
    // The local Ptr ends with the call, and what comes back is a Ref that doesn't keep the thing
    // alive. It turns empty once the inventory lets the thing go, which the merge test below
    // relies on.
    Ref<IInventoryItem> Give(std::string_view id, InventoryRarityType rarity = InventoryRarityType::Common) {
        const Ptr<IInventoryItem> item = Inventory().CreateItem(id, {rarity});
        Inventory().AddItem(item);
        return item;
    }
    Ref<IInventoryItem> Wear(std::string_view id, InventoryRarityType rarity = InventoryRarityType::Common) {
        const Ref<IInventoryItem> item = Give(id, rarity);
        Inventory().EquipItem(item);
        return item;
    }
    /// Where her gun hangs; empty without one.
    std::string GunPlace() {
        const Ref<SceneObject> gun(Player.Hero().WeaponView()->RangeWeapon()->Owner());
        // The object of the range weapon can be there without a gun, so setup data below it is the
        // sign that one hangs there. The place is then the name of that object's parent.
        return gun->GetBelow<RangeWeaponSetupData>() ? std::string(gun->Parent()->Name()) : "";
    }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }

    Visit Player{{.HasPictures = Pictures != nullptr}};
};

TEST_F(Equipment, TheFirstGunHangsAtHerHipAtOnceAndFellsAWalker) {
    EXPECT_FALSE(Player.IsShown("Level/Power"));
    Player.WalkTo({17, 0, -3}, 1);
    Inventory().UnlockFeature(false);
    // Nothing is played between the unlocking and this line: the gun must hang there and count for
    // its 40 at once, before any window tells of it.
    EXPECT_EQ(GunPlace(), "GunBack");
    EXPECT_EQ(Power(), 40);
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.IsShown("PowerChange/Difference"); }, 3));
    Player.Play(0.3);
    Photograph("power");
    const auto isShowingIt = [&] { return Player.Get<PlayerSMController>().CurrentState() == PlayerType::None; };
    EXPECT_TRUE(Player.PlayUntil(isShowingIt, 1));
    ASSERT_TRUE(Player.PlayUntil([&] { return Player.IsShown("FeatureUnlockWindow/Close"); }, 8));
    Player.Play(1);
    Player.Press("FeatureUnlockWindow/Close");
    // The panel goes only after the window is closed, and the lasting power display, which was
    // absent at the start, comes after that.
    EXPECT_TRUE(Player.PlayUntil([&] { return !Player.IsShown("PowerChange/Panel"); }, 5));
    EXPECT_TRUE(Player.PlayUntil([&] { return Player.IsShown("Level/Power"); }, 3));
    Photograph("hip");

    Player.WalkTo({20, 0, -2});
    const auto walker = Meet(Player, "DefaultZombie", Player.Hero().GetPosition() + Vector3::Right * 6);
    int shots = 0;
    // Counts the hits that the walker shows, so the limit of three below is about hits and not
    // about bullets fired.
    walker->Model().OnDamageVisualize.Add(Bind(walker.Get(), [&shots](int, bool, int) { ++shots; }));
    EXPECT_TRUE(Player.PlayUntil([&] { return walker->IsDead(); }));
    EXPECT_LE(shots, 3);
}

TEST_F(Equipment, PlacesAndRaritiesMakeThingsStronger) {
    Inventory().UnlockFeature(true);
    const Ref<IInventoryItem> gun = Inventory().GetEquippedItem(InventoryItemType::RangeWeapon);
    auto& upgrades = Player.Get<IInventoryUpgradesService>();
    // The first step costs 30 and leaves 30. That isn't enough for the second, so the repeated
    // Upgrade must change neither level nor coins.
    Player.Give("Coins", 60);
    upgrades.Upgrade(gun);
    EXPECT_EQ(Player.CountOf("Coins"), 30);
    EXPECT_NEAR(StatOf(StatID::AttackDamage), 13.2f, 0.05f);
    EXPECT_EQ(Power(), 48);
    upgrades.Upgrade(gun);
    EXPECT_EQ(upgrades.GetUpgradeLevel(InventoryItemType::RangeWeapon), 2) << "that was too dear";

    Inventory().UnlockCategory(InventoryCategory::Attachments);
    const Ref<IInventoryItem> core = Wear("power_core_1");
    EXPECT_EQ(Power(), 48 + 20);
    EXPECT_NEAR(StatOf(StatID::AttackDamage), 13.16f + 2, 0.01f);
    Give("power_core_1");
    Give("power_core_1");
    // The worn core and the two spare ones become a single Great core. The worn one is used up, so
    // its Ref turns empty, and the result takes its place in the slot: its power is 28 where the
    // common one gave 20.
    Player.Get<IInventoryMergeService>().AutoMergeItems();
    EXPECT_FALSE(core);
    const Ref<IInventoryItem> better = Inventory().GetEquippedItem(InventoryItemType::Barrel);
    ASSERT_TRUE(better);
    EXPECT_EQ(better->Rarity().Type, InventoryRarityType::Great);
    EXPECT_EQ(Power(), 48 + 28);
    EXPECT_NEAR(StatOf(StatID::AttackDamage), 13.16f + 2.7f, 0.01f);

    // What was done is done, though the power fails.
    Player.Play(0.2);
    Player.BreakDown();
    EXPECT_EQ(Power(), 76);
    EXPECT_EQ(Player.CountOf("Coins"), 30);
    // Two things are left, the gun and the merged core. The three cores that went into it must not
    // come back with the restart.
    EXPECT_EQ(Inventory().GetAllItems().size(), 2u);
    EXPECT_EQ(GunPlace(), "GunBack");
}

TEST_F(Equipment, IsSeenOnHerAndGoneWhenTakenOff) {
    Player.WalkTo({4, 0, -4});
    const Ref<SceneObject> figure(Find<EquipMeshController>()->Owner());
    const auto isSeen = [&](const char* shape) { return static_cast<bool>(figure->FindBelow(shape)); };
    Wear("implant_1"), Wear("energy_core_1"), Wear("spine_1"), Wear("sniper_1");
    Player.Play(0.1);
    EXPECT_TRUE(isSeen("implant_1"));
    EXPECT_TRUE(isSeen("energy_core_1"));
    EXPECT_TRUE(isSeen("spine_1"));
    EXPECT_EQ(GunPlace(), "LongGunBack");
    Photograph("worn");
    // Puts a second thing into each of the three slots without taking off the first, so that the
    // check for implant_1 below shows that replacing also removes the old shape.
    Wear("implant_2"), Wear("energy_core_2"), Wear("spine_2");
    for (const char* gun : {"pistol_1", "shotgun_1", "rifle_1", "pistol_2", "shotgun_2", "rifle_2", "sniper_2"}) {
        Wear(gun);
        Player.Play(0.1);
        EXPECT_EQ(GunPlace(), std::string_view(gun).starts_with("pistol") ? "GunBack" : "LongGunBack") << gun;
        Photograph(std::string("worn_") + gun);
    }
    EXPECT_FALSE(isSeen("implant_1"));
    for (const Ref<IInventoryItem>& item : Inventory().GetEquippedItems()) Inventory().UnequipItem(item);
    Player.Play(0.1);
    EXPECT_FALSE(isSeen("energy_core_2"));
    EXPECT_EQ(GunPlace(), "");
    // Everything is still owned at this point; only worn things count towards power.
    EXPECT_EQ(Power(), 0);
}

TEST_F(Equipment, ShotgunsScatter) {
    for (const char* gun : {"shotgun_1", "shotgun_2"}) {
        SCOPED_TRACE(gun);
        Wear(gun);
        const auto bulk = Meet(Player, "HugeZombie", Player.Hero().GetPosition() + Vector3::Right * 5, 1'000'000);
        std::vector<Ref<WeaponBulletController>> pellets;
        // The list is filled inside the condition, so it holds the pellets of the first moment at
        // which there are some, before they fly on or vanish.
        EXPECT_TRUE(Player.PlayUntil([&] { return !(pellets = FindAll<WeaponBulletController>()).empty(); }));
        const auto way = [](const auto& pellet) { return pellet->Owner().Transform().Forward(); };
        // The first pellet has no angle to itself, so a gun with a single pellet fails the check.
        // An empty list fails it too, without pellets[0] being touched.
        const auto isAside = [&](const auto& pellet) { return Angle(way(pellet), way(pellets[0])) > 1; };
        EXPECT_TRUE(std::ranges::any_of(pellets, isAside));
        // A thousand times the number given to Meet, so that the target is gone before the next
        // gun gets its own.
        bulk->ApplyDamage({.Damage = 1'000'000'000});
        Player.Play(1);
    }
}

TEST_F(Equipment, HerHealthFollowsWhatSheWears) {
    const auto health = [&] { return Player.Hero().Model().CurrentHealth; };
    const Ref<IInventoryItem> core = Wear("energy_core_1");
    // Health doesn't jump with the higher limit of 100 + 20 but needs time to reach it, hence the
    // long wait.
    EXPECT_TRUE(Player.PlayUntil([&] { return health() == 120; }, 30));
    // Both cores go into the same slot. If the old one were taken off and its loss applied before
    // the new one counted, health would be cut to 100 here and would have to grow again.
    const Ref<IInventoryItem> other = Wear("energy_core_1");
    Player.Play(0.1);
    EXPECT_EQ(health(), 120) << "one for the other costs nothing";
    Inventory().UnequipItem(other);
    Player.Play(0.1);
    EXPECT_EQ(health(), 100);
}

}  // namespace
}  // namespace game
