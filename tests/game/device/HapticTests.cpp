/*
 * Checks which haptics reach the phone when hits come in bursts, when single effects are played
 * directly and when vibration is switched off. A scripted phone records them, and the list is
 * emptied between the steps.
 */
#include "game/device/HapticController.h"
#include "game/save/ISettingsService.h"
#include "support/ScriptedPhone.h"
#include "support/TestGame.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(Haptics, PlayOnceForABurstOfHitsAndKeepToTheSetting) {
    const auto phone = New<ScriptedHaptics>();
    TestGame world([&](Container& container) { container.Bind<IHaptics>().Instance(*phone); });
    const auto object = CreateObject("Haptics");
    // Kept inactive until the injection is done, so the component isn't enabled without its
    // services.
    object->SetActive(false);
    const auto haptics = object->Add<HapticController>();
    ProjectContainer().Inject(*object);
    object->SetActive(true);
    world.Frame();

    Clock::SetTimeScale(0);  // the gate counts real time
    // Both kinds of hit share one gate. The last refused hit comes at 0.27 s and the next one
    // plays at 0.34 s, so refused hits don't prolong the wait.
    for (int i = 0; i < 10; ++i) {
        haptics->LootHit();
        haptics->ImpactCharacterHit();
        world.Frame(0.03);
    }
    haptics->PlayMedium();  // neither waits for the gate nor closes it
    EXPECT_THAT(std::exchange(phone->Played, {}), ElementsAre(Haptic::Light, Haptic::Medium));
    world.Frame(0.04);
    haptics->MeleeCharacterHit();
    EXPECT_THAT(std::exchange(phone->Played, {}), ElementsAre(Haptic::Light));

    ISettingsService& settings = world.Get<ISettingsService>();
    settings.SetVibration(false);
    world.Frame(0.5);
    haptics->LootHit();
    haptics->PlayHeavy();
    TapticFeedback::Selection();
    settings.SetVibration(true);
    haptics->LootHit();  // the silent one closed the gate
    EXPECT_THAT(phone->Played, IsEmpty());
    TapticFeedback::SoftImpact();
    TapticFeedback::RigidImpact();
    EXPECT_THAT(phone->Played, ElementsAre(Haptic::Light, Haptic::Heavy));
}

}  // namespace
}  // namespace game
