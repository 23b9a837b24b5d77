/*
 * Builds turrets on spots inside tower defense raids and checks what a visit to a raid keeps. Both
 * tests load a raid, arrive and call StartBuild on the spot found in the scene. The first then
 * carries one build through its timer, a restart and a claim to a fresh session. The second opens
 * the choice panel and watches an enemy's body and the plates until a turret is chosen.
 */
#include "engine/drawing/Renderer.h"
#include "engine/interface/CanvasGroup.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/progression/choices/ChoicePanel.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/turrets/buildspots/IGlobalTurretUpgradeService.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"
#include "support/Visit.h"

namespace game {
namespace {

TEST(RaidSpot, LastsAsLongAsTheVisit) {
    Visit visit;
    constexpr int LastLevel = 12;
    // Saved before the raid loads: at level 12 this kind has nothing left to gain at home, so the
    // order shown further down can only come from the raid.
    visit.Get<IGlobalTurretUpgradeService>().SaveState("DualLaserTurret", {.UpgradeLevel = LastLevel});
    const auto begin = [&] {
        visit.Get<RaidSessionController>().LoadRaid(visit.Get<ITowerDefenseRaidInfoResolver>().TryResolve("td_b1_1"));
        visit.Arrive();
    };
    begin();
    visit.Give("Bio Core", 5);
    Find<TurretBuildSpotController>()->StartBuild();
    visit.Play(0.5);
    EXPECT_FALSE(Find<ChoicePanel>()) << "the first raid has one kind";
    EXPECT_TRUE(visit.Get<ITimerService>().TryGetTimer("TurretBuildSpot_TD_td_b1_1_td_spot_1"));

    // Ten seconds away outlast the build timer. The spot is looked up again afterwards, since the
    // scene was loaded anew.
    visit.ComeBack(TimeSpan::FromSeconds(10));
    const Ref<TurretBuildSpotController> spot = Find<TurretBuildSpotController>();
    ASSERT_EQ(spot->CurrentState(), TurretBuildSpotState::BuildReady);
    spot->ClaimBuild();
    visit.Play(3);
    EXPECT_TRUE(spot->Turret());
    visit.WalkTo(spot->Trigger()->Owner().Transform().Position(), 1.6f);
    visit.Play(1);
    EXPECT_TRUE(visit.IsShown("BuildSpots/Upgrade/Order")) << "its kind can't be improved at home any more, but here";

    visit.Get<TowerDefenseRaidHandler>().ResetSession();
    visit.Arrive();
    begin();
    EXPECT_EQ(Find<TurretBuildSpotController>()->CurrentState(), TurretBuildSpotState::Idle);
}

TEST(RaidSpot, ShowsHerTheTurretsAloneWhileSheChoosesAmongEnemies) {
    Visit visit;
    visit.Get<RaidSessionController>().LoadRaid(visit.Get<ITowerDefenseRaidInfoResolver>().TryResolve("td_b2_3"));
    visit.Arrive();
    // Body and plates are fetched before the panel opens, so the same two objects are checked
    // while hidden and again once the choice is made.
    const Ref<IEnemyDamageable> enemy = visit.Get<TowerDefenseRaidHandler>().GetActiveFirstSpawnEnemies().front();
    const Ref<Renderer> body = enemy->GetTransform()->Owner().GetBelow<Renderer>();
    const Ref<CanvasGroup> marks = Visit::Thing("Plates")->Get<CanvasGroup>();
    Find<TurretBuildSpotController>()->StartBuild();
    visit.Play(1);
    ASSERT_TRUE(Find<ChoicePanel>());
    EXPECT_TRUE(body->ForcedOff());
    EXPECT_EQ(marks->Alpha(), 0);
    visit.Press("TurretCard");
    visit.Play(0.5);
    visit.Press("TurretPanel/Choose");
    visit.Play(0.5);
    EXPECT_FALSE(body->ForcedOff());
    EXPECT_EQ(marks->Alpha(), 1);
}

}  // namespace
}  // namespace game
