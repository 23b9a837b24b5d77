/*
 * Checks when the player is asked for a rating: after the third quest, even if she changes the
 * scene, but not during a raid. The fixture sets the configuration, starts a Visit, ends quests
 * through the task provider and then watches for the popup.
 */
#include "game/publisher/rating/RatePopupController.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskSaveHandler.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

namespace game {
namespace {

/// The publisher names a quest after which she is asked.
class Stars : public testing::Test {
protected:
    Stars() {
        // The configuration has to stand before the visit begins, which is why Player is an
        // optional filled here. The inner value is JSON within a string, hence the escaped quotes.
        BeginWithConfiguration(R"({"game_config": {"RateUsRemoteData": "{\"ShowRatePopUpTaskId\": 3}"}})");
        Player.emplace(VisitOptions{.FramesPerSecond = 30, .HasQuests = true});
    }
    /// Ends quests until so many are done.
    void GoOnTo(int quest) {
        auto& quests = Player->Get<ITaskProvider>();
        while (quests.GlobalTaskIndex() < quest) {
            quests.ForceCompleteCurrentTask();
            Player->Play(0.3);
        }
    }
    bool IsAsked() {
        // A false answer takes the full 15 seconds of play, a true one only until the popup shows.
        return Player->PlayUntil([] { return RatePopupController::IsRatePopupShown(); }, 15);
    }
    std::optional<Visit> Player;
};

TEST_F(Stars, AreAskedForThoughSheLeavesTheSceneFirst) {
    GoOnTo(3);
    Player->Play(2);
    Player->Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    Player->Arrive();
    EXPECT_TRUE(IsAsked());
}

TEST_F(Stars, AreNotAskedForInTheMiddleOfARaid) {
    // Puts the saved quest index far beyond the third quest, so that a raid's own steps are the
    // only ones GoOnTo(3) still has to end.
    for (int quest = 0; quest < 30; ++quest) Player->Get<TaskSaveHandler>().IncrementGlobalIndex();
    Player->Get<RaidSessionController>().LoadRaid(Player->Get<ITowerDefenseRaidInfoResolver>().TryResolve("td_b1_2"));
    Player->Arrive();
    GoOnTo(3);  // steps of this raid
    EXPECT_FALSE(IsAsked());
}

}  // namespace
}  // namespace game
