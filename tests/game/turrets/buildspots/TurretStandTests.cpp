/*
 * Follows the improvement of a whole turret kind at a stand, from the first order to its effect on
 * power, quests and turrets on build spots. The long test pays at the stand, waits through two
 * absences and claims. It then builds on a spot and publishes OnUpgradeClaimed itself to imitate
 * further claims. The short test writes a save record with a nameless and a doubled entry and
 * checks the power counted from it.
 */
#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/guidance/GetPowerMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/choices/ChoicePanel.h"
#include "game/progression/choices/ChoiceScenario.h"
#include "game/save/ISaveService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/TaskData.h"
#include "game/turrets/buildspots/GlobalTurretUpgradeController.h"
#include "game/turrets/buildspots/GlobalTurretUpgradeService.h"
#include "game/turrets/buildspots/ITurretRegistry.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"
#include "support/Visit.h"

namespace game {
namespace {

// Null when the variable isn't set; the visit then runs without pictures.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

TEST(TurretStand, MakesAllTurretsOfItsKindBetter) {
    Visit visit{{.HasPictures = Pictures != nullptr, .HasTestScenes = true}};
    const auto startQuest = [] {
        const Ptr<ITask> quest = Assets::Load<TaskData>("Test/ImproveLasers")->CreateTask(Scenes::ActiveContainer());
        quest->Start();
        return quest;
    };
    // Puts a stand 1.9 in front of the hero and gives it half a second to start. The test calls it
    // again after a ComeBack, because the stand is added to the running scene by hand while its
    // progress comes from the save.
    const auto place = [&] {
        const auto stand =
            Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Props/Stations/TurretStand"));
        stand->Transform().SetPosition(visit.Hero().GetPosition() + Vector3{0, 0, 1.9f});
        visit.Play(0.5);
        return stand->Get<GlobalTurretUpgradeController>();
    };
    const auto power = [&] { return visit.Get<ICharacterStatsProvider>().GetStat(StatID::UnitPower)->TotalIntValue(); };
    const int powerBefore = power();
    EXPECT_FALSE(place()->HasAffordableUpgrade());
    visit.Give("Panel", 30);
    visit.Give("Metal", 20);
    visit.Give("Lens", 11);
    visit.Give("Nanochip", 5);
    visit.Play(0.2);
    EXPECT_TRUE(visit.Get<ITurretRegistry>().HasAnyAffordableUpgrade());
    if (Pictures && *Pictures) visit.SavePicture(std::string(Pictures) + "/stand.png");
    visit.Press("BuildSpots/Upgrade/Order");
    EXPECT_EQ(visit.CountOf("Nanochip"), 0);

    // The improvement takes more than 200 seconds and no more than about 300: the first return
    // finds it still running, the second finds it ready.
    visit.ComeBack(TimeSpan::FromSeconds(200));
    EXPECT_EQ(place()->CurrentState(), TurretBuildSpotState::Upgrading);
    visit.ComeBack(TimeSpan::FromSeconds(100));
    const Ref<GlobalTurretUpgradeController> stand = place();
    ASSERT_EQ(stand->CurrentState(), TurretBuildSpotState::UpgradeReady);
    visit.Get<IMessagingService>().Publish(GetPowerPanelRequestedMessage{});
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("Ways/Turrets/Dot")) << "it waits to be fetched";
    visit.Press("Panel/Close");
    visit.Play(0.5);
    // The quest starts while the improvement is ready but unclaimed, so it must be the claim that
    // completes it.
    const Ptr<ITask> quest = startQuest();
    EXPECT_FALSE(quest->IsCompleted());
    visit.Press("BuildSpots/Claim");
    visit.Play(0.5);
    EXPECT_EQ(stand->UpgradeLevel(), 1);
    EXPECT_TRUE(quest->IsCompleted());
    EXPECT_EQ(power(), powerBefore + 100);
    // Loading must not add the power a second time: the gain stays 100 rather than growing to 200.
    visit.ComeBack();
    EXPECT_EQ(power(), powerBefore + 100);

    visit.Give("Panel", 4);
    visit.Give("Metal", 6);
    visit.Give("Coins", 100);
    const auto spots = FindAll<TurretBuildSpotController>(Inactive::Include);
    spots.front()->StartBuild();
    visit.Play(0.5);
    const Ref<IChoiceScenario> choice = Find<ChoicePanel>()->Scenario();
    choice->SelectOption(choice->Asset().OptionId(0));
    choice->ConfirmSelectionAsync().Forget();
    visit.Play(0.5);
    // A new turret starts with the level its kind has already reached, here 1 from the claim at
    // the stand.
    EXPECT_EQ(spots.front()->UpgradeLevel(), 1);
    visit.Get<IMessagingService>().Publish(OnUpgradeClaimed{"DualLaserTurret", {}});
    EXPECT_EQ(spots.front()->UpgradeLevel(), 2) << "those that stand already are improved, too";

    const Ref<TurretBuildSpotController> spot = spots.front();
    const auto await = [&](TurretBuildSpotState state) {
        return visit.PlayUntil([&] { return spot->CurrentState() == state; }, 600);
    };
    ASSERT_TRUE(await(TurretBuildSpotState::BuildReady));
    spot->ClaimBuild();
    visit.Play(3);
    for (const char* resource : {"Panel", "Metal", "Coins"}) visit.Give(resource, 200);
    spot->StartUpgrade();
    ASSERT_EQ(spot->CurrentState(), TurretBuildSpotState::Upgrading);
    // Arrives while the spot's own upgrade is running. From level 2, the kind's improvement and
    // the spot's upgrade add one each, which makes 4; neither may overwrite the other.
    visit.Get<IMessagingService>().Publish(OnUpgradeClaimed{"DualLaserTurret", {}});
    ASSERT_TRUE(await(TurretBuildSpotState::UpgradeReady));
    spot->ClaimUpgrade();
    EXPECT_EQ(spot->CurrentState(), TurretBuildSpotState::Built) << "an improvement of its kind came in between";
    EXPECT_EQ(spot->UpgradeLevel(), 4);
}

TEST(TurretStand, CountsEachKindOnceWhateverTheSaveSays) {
    Visit visit;
    GlobalTurretUpgradeSaveData record;
    // Only 150 may count. Adding both FrostTurret entries would give 450, and the nameless one
    // would bring it to 950.
    record.Entries = {{"", {0, 2, 500}}, {"FrostTurret", {0, 1, 300}}, {"FrostTurret", {0, 2, 150}}};
    visit.Get<ISaveService>().Save(GlobalTurretUpgradeSaveData::SaveKey, record);
    visit.Get<ISaveService>().ForceSave();
    visit.ComeBack();
    EXPECT_EQ(visit.Get<ICharacterStatsProvider>().GetStat(StatID::UnitPower)->TotalIntValue(), 150);
}

}  // namespace
}  // namespace game
