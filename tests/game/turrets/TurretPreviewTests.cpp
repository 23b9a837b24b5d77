/*
 * Takes a turret's preview from plain model to building look, upgrade look and claim, and then
 * checks the upgrade tables behind a turret. Each look is told by comparing the head's shared
 * materials with those noted earlier, and the end of a claim by counting OnClaimed. The table test
 * asks for levels inside and beyond the tables and applies one upgrade to a real turret.
 */
#include "engine/drawing/Renderer.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/turrets/BaseTurretController.h"
#include "game/turrets/BaseTurretData.h"
#include "game/turrets/TurretPreviewObject.h"
#include "support/Visit.h"

namespace game {
namespace {

// Has nothing of its own: ApplyTo just needs an object to name as the source of the change.
struct Upgrade final : Object, IStatModifySource {};

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

TEST(TurretPreview, IsAModelAGhostAndAtLastTheRealThing) {
    Visit visit{{.HasPictures = Pictures != nullptr}};
    const auto photograph = [&](const std::string& name) {
        if (Pictures && *Pictures) visit.SavePicture(std::string(Pictures) + "/" + name + ".png");
    };
    const auto data = Assets::Load<BaseTurretData>("Turrets/DualLaserTurret");
    const Ref<SceneObject> place = CreateObject("Place");
    place->Transform().SetPosition(visit.Hero().GetPosition() + Vector3{2, 0, -1});
    place->Transform().SetEulerAngles({0, 200, 0});
    const Ref<TurretPreviewObject> preview = Scenes::ActiveContainer().Instantiate(*data->PreviewTurret);
    int claims = 0;
    preview->OnClaimed.Add(Bind([&] { ++claims; }));
    preview->SetToLocal(place->Transform());
    const Ref<Renderer> ring = preview->Owner().FindBelow("Ring")->Get<Renderer>();
    const Ref<Renderer> head = preview->Owner().FindBelow("Head")->Get<Renderer>();
    // Noted before any mode is set, as the later checks need the untouched materials to compare
    // with.
    const auto real = head->SharedMaterials();
    preview->SetPreviewOnly();
    EXPECT_FALSE(ring->Enabled());
    EXPECT_EQ(head->SharedMaterials(), real) << "she sees what she'll get";
    visit.Play(0.5);
    photograph("model");

    preview->SetBuildingMode();
    visit.Play(0.9);
    photograph("ghost");
    EXPECT_TRUE(ring->Enabled());
    EXPECT_NE(head->SharedMaterials(), real);
    const auto ghost = head->SharedMaterials();
    preview->SetUpgradeMode();
    EXPECT_NE(head->SharedMaterials(), ghost);

    preview->Claim();
    EXPECT_EQ(head->SharedMaterials(), real);
    EXPECT_TRUE(head->CastShadows());
    // The real look is back at once, but the event waits for the animation: not yet here, and
    // exactly once 1.3 seconds later.
    EXPECT_EQ(claims, 0);
    visit.Play(0.3);
    photograph("claim");
    visit.Play(1);
    EXPECT_EQ(claims, 1);

    // Without a running Animator the event has to come within Claim itself, so the count is
    // checked with no time played.
    preview->Owner().Get<Animator>()->SetEnabled(false);
    preview->Claim();
    EXPECT_EQ(claims, 2) << "there is nothing to wait for";
}

TEST(TurretUpgrades, EndWithTheirTableOrRepeatItsLastLevel) {
    Visit visit;
    const auto data = Assets::Load<BaseTurretData>("Turrets/DualLaserTurret");
    EXPECT_EQ(data->SingleOptionUpgradeCount(), 16);
    // The table has 16 entries, 0 to 15. For 16 this method gives null, while
    // GetSingleOptionUpgradeBundle gives the last entry again.
    EXPECT_EQ(data->GetSingleOptionUpgradeBundleAt(0), data->Levels->SingleOptionUpgradeBundles.data());
    EXPECT_EQ(data->GetSingleOptionUpgradeBundleAt(16), nullptr);
    EXPECT_EQ(data->GetSingleOptionUpgradeBundle(16), &data->Levels->SingleOptionUpgradeBundles.back());
    EXPECT_EQ(data->GetSingleOptionUpgradeBundle(-1), nullptr);
    EXPECT_EQ(data->GetUpgradeBundle(20), &data->Levels->UpgradeBundles.back()) << "with a choice it never ends";
    EXPECT_EQ(data->GetGlobalUpgradeBundle(12), nullptr);
    EXPECT_EQ(data->GetGlobalUpgradePowerSum(2), 200);
    // Beyond the end of the table the sum stays at that of all its entries.
    EXPECT_EQ(data->GetGlobalUpgradePowerSum(99), 1200);

    const auto turret = Scenes::ActiveContainer().Instantiate(*data->Prefab);
    const auto source = New<Upgrade>();
    data->GetSingleOptionUpgradeBundle(0)->Options[0].ApplyTo(turret->Stats(), Ref<IStatModifySource>(source));
    // A new turret has 9, and 9 times 1.25 is 11.25, which shows as 11.
    EXPECT_EQ(turret->Context().Damage(), 11);
    EXPECT_FLOAT_EQ(turret->Context().AttackRange(), 9.2f);
}

}  // namespace
}  // namespace game
