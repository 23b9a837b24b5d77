/*
 * Follows the short scene in which the hero takes up her first gun at the bench. Having the gun
 * and standing there starts it, control is taken from her meanwhile, and an event tells that she
 * has shown it. The tests watch control through the state of the player's state machine, and check
 * that the scene waits for enemies, comes once, and gives control back even when cut off.
 */
#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/weapons/RangeWeapon.h"
#include "game/entities/weapons/WeaponPickedUpAction.h"
#include "game/inventory/IInventoryService.h"
#include "support/Meet.h"

#include <cstdlib>

// CINDERHOLD_PICTURES names a folder for a picture of it.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
constexpr Vector3 Bench{12, 0, -2.6f};
constexpr Vector3 Away{7, 0, -5};
constexpr Vector3 Beyond{22, 0, -5};

/// Without a thumb on the screen: the scene would take it off.
void Appear(Visit& visit, Vector3 place) { visit.Hero().Owner().Transform().SetPosition(place); }

void GetGun(Visit& visit) { visit.Get<IInventoryService>().UnlockFeature(true); }

// The None state is what the scene puts her in, so any other state counts as control.
bool HasControl(Visit& visit) { return visit.Get<PlayerSMController>().CurrentState() != PlayerType::None; }

TEST(FirstGun, SheShowsItOnceInALifeAndHasControlAgain) {
    Visit visit({.HasPictures = Pictures != nullptr});
    visit.WalkTo(Bench);
    visit.Play(0.5);
    // Standing at the bench without a gun must start nothing.
    EXPECT_TRUE(HasControl(visit)) << "she has none yet";
    visit.WalkTo(Away);

    GetGun(visit);
    int shown = 0;
    Subscriptions heard;
    const Ptr<Object> listener = New<Object>();
    heard.Hear<RangeWeapon::PickUpRangeWeapon>(Bind(listener.Get(), [&shown] { ++shown; }));
    // The way from Away to Beyond leads past the bench, and passing by must not start the scene.
    visit.WalkTo(Beyond);
    EXPECT_EQ(shown, 0) << "on her way she isn't stopped";
    Appear(visit, Bench);
    ASSERT_TRUE(visit.PlayUntil([&] { return !HasControl(visit); }, 1));
    visit.Play(1.6);
    EXPECT_TRUE(visit.IsShown("Cutscene/Upper"));
    if (Pictures) visit.SavePicture(std::string(Pictures) + "/first_gun.png");
    // Waits for both, since control and the event need not come in the same frame.
    EXPECT_TRUE(visit.PlayUntil([&] { return HasControl(visit) && shown == 1; }, 4));
    visit.Play(1);
    EXPECT_FALSE(visit.IsShown("Cutscene/Upper"));
    visit.WalkTo(Away);

    visit.ComeBack();
    Appear(visit, Bench);
    // As long as the scene was given to start the first time, so control kept this long means that
    // it does not come again.
    visit.Play(1);
    EXPECT_TRUE(HasControl(visit));
}

TEST(FirstGun, SheFightsWhoCameMeanwhile) {
    Visit visit;
    visit.GiveCutter();
    visit.Hero().Model().InitHealth(1'000'000);
    GetGun(visit);
    Appear(visit, Bench);
    ASSERT_TRUE(visit.PlayUntil([&] { return !HasControl(visit); }, 1));
    // Arrives while the scene is running, 3.4 units from the bench.
    const auto bulk = Meet(visit, "HugeZombie", {12, 0, -6}, 100'000);
    ASSERT_TRUE(visit.PlayUntil([&] { return HasControl(visit); }));
    // Read once control is back, so that only blows struck after the scene count.
    const int health = bulk->Model().CurrentHealth();
    visit.Play(3);
    EXPECT_LT(bulk->Model().CurrentHealth(), health);
}

TEST(FirstGun, SheFirstBeatsWhoIsUponHer) {
    Visit visit;
    visit.GiveCutter();
    visit.Hero().Model().InitHealth(1'000'000);
    GetGun(visit);
    const auto runner = Meet(visit, "QuickZombie", {9, 0, -8.5f}, 100'000);
    Appear(visit, {12, 0, -7.8f});
    // She must be hunted before she gets to the bench, or the scene could start first.
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.Hero().Model().IsHunted(); }, 3));
    Appear(visit, Bench);
    // PlayUntil gives false when the time runs out, so the scene stays away for three full seconds
    // while the enemy lives. Once it has fallen, the scene must come without her leaving the
    // bench.
    EXPECT_FALSE(visit.PlayUntil([&] { return !HasControl(visit); }, 3));
    runner->ApplyDamage({.Damage = 100'000'000});
    EXPECT_TRUE(visit.PlayUntil([&] { return !HasControl(visit); }, 3));
}

TEST(FirstGun, ControlComesBackWhenTheSceneIsCutShort) {
    Visit visit;
    GetGun(visit);
    Appear(visit, Bench);
    ASSERT_TRUE(visit.PlayUntil([&] { return !HasControl(visit); }, 1));
    visit.Play(1);
    // Switches off the object that runs the scene in the middle of it, so its normal end is never
    // reached.
    Find<WeaponPickedUpAction>()->Owner().SetActive(false);
    EXPECT_TRUE(visit.PlayUntil([&] { return HasControl(visit); }, 1));
    visit.Play(1);
    // Walks as well, because the state alone does not show that she can move again.
    visit.WalkTo(Away);
}

}  // namespace
}  // namespace game
