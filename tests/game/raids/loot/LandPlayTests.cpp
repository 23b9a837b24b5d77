/*
 * Lets a Newcomer play whole loot raids and checks that they can be won in time, without a fall
 * and with a worthwhile haul. The test parameter picks the raid, and the player is raised to that
 * raid's power before the first flight. Three visits share one game, so goods carry over, and each
 * visit must be claimed and home reached before the next can load.
 */
#include "game/economy/IMilestonesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/raids/loot/LootRaidProgressHandler.h"
#include "game/raids/loot/LootRaidResourceTracker.h"
#include "game/raids/loot/RaidTimerHelper.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "support/Means.h"
#include "support/Newcomer.h"

#include <cstdlib>

// Loot raids, by somebody who is as strong as the map asks for: one of each land, or all twelve with
// CINDERHOLD_ALL_RAIDS=1. CINDERHOLD_STRENGTH=1.15 gives her more power, CINDERHOLD_TIMES prints how each visit went.

namespace game {
namespace {

/// One raid of each land, or all.
std::vector<int> Chosen() {
    // Only the presence of the variable is tested, so even the value 0 selects all twelve.
    if (!std::getenv("CINDERHOLD_ALL_RAIDS")) return {3, 7, 11};
    return {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12};
}

/// How one visit went.
struct Fight {
    double Seconds = 0;
    float WorstHealth = 1;
    int Falls = 0;
};

class LootRaids : public testing::TestWithParam<int> {
protected:
    void SetUp() override {
        Raid = Assets::Load<LootRaidInfo>(Format("Raids/Loot/loot_{0}", GetParam()));
        const char* strength = std::getenv("CINDERHOLD_STRENGTH");
        // A raid that opens at 200 gives 230 with a strength of 1.15. Text that is no number makes
        // atof return 0, and with it the power.
        const auto power = static_cast<float>(Raid->PowerToOpen * (strength ? std::atof(strength) : 1));
        Grow(Player, power);
        Player.GiveCutter(MeansOf(power).Cutter);
        // The test presses Claim without following any pointer, so the lesson has to be over
        // beforehand.
        Player.Get<IMilestonesService>().Reach("extraction.first_extraction_tutorial_done");
    }

    /// Until she can claim what she has found.
    Fight Play() {
        Player.Get<RaidSessionController>().LoadRaid(Raid);
        Player.Arrive();
        const auto newcomer = New<Newcomer>(Player);
        const double limit = Player.Get<RaidTimerHelper>().Remaining();
        Fight fight;
        // Stops at the claim window, after 40 idle turns of 0.25 s in a row, or a second before
        // the time is up. The result doesn't tell which it was, so the caller has to look for the
        // window itself.
        for (double lost = 0; !Player.IsShown("TrunkWindow/Claim") && lost < 10 && fight.Seconds < limit - 1;) {
            // Read before the turn, so that a fall counts once, in the turn it happens, and not
            // again while she lies there.
            const bool wasDown = Player.Hero().IsDead();
            lost = newcomer->Act() ? 0 : lost + 0.25;
            Player.Play(0.25);
            const PlayerCharacterController& hero = Player.Hero();
            const float health = static_cast<float>(Player.Hero().Model().CurrentHealth);
            fight.WorstHealth = std::min(fight.WorstHealth, health / static_cast<float>(hero.GetMaxHealth()));
            fight.Falls += hero.IsDead() && !wasDown;
            // Measured on the raid's own clock, so time during which that clock stands still is
            // left out.
            fight.Seconds = limit - Player.Get<RaidTimerHelper>().Remaining();
        }
        if (std::getenv("CINDERHOLD_TIMES")) {
            std::printf("%-7s %3.0f s, health down to %3.0f %%, falls %d, of %d\n", Raid->RaidId.c_str(), fight.Seconds,
                        fight.WorstHealth * 100, fight.Falls, Player.Hero().GetMaxHealth());
            std::fflush(stdout);
        }
        return fight;
    }

    Visit Player{VisitOptions{.FramesPerSecond = 30}};
    Ptr<LootRaidInfo> Raid;
};

TEST_P(LootRaids, ArePlayedThreeTimesWithThePowerThatOpensThem) {
    const ResourceCapacity& target = Raid->TargetResources.front();
    for (int visit = 0; visit < 3; ++visit) {
        SCOPED_TRACE(visit);
        const int before = Player.CountOf(target.Data->Name);
        const Fight fight = Play();
        ASSERT_TRUE(Player.IsShown("TrunkWindow/Claim")) << "she can't win it";
        const auto& haul = Player.Get<LootRaidProgressHandler>().Haul();
        for (const ResourceCapacity& alone : Raid->Resources) {
            EXPECT_GE(haul.CountOf(*alone.Data), alone.Capacity) << alone.Data->Name << ": the ship brings more alone";
        }
        EXPECT_LT(fight.Seconds, 180);
        EXPECT_EQ(fight.Falls, 0);
        Player.Play(2.5);
        Player.Press("TrunkWindow/Claim");
        ASSERT_TRUE(Player.PlayUntil(
            [&] { return Scenes::ActiveName() == "Home" && !Player.Get<AsyncSceneLoader>().IsLoading(); }, 30));
        // The trunk caps the gain: a target of 120 has to bring 80, one of 50 has to bring 50. The
        // last visit isn't held to this.
        if (visit < 2) {
            EXPECT_GE(Player.CountOf(target.Data->Name), before + std::min(target.Capacity, 80));
        }
    }
}
INSTANTIATE_TEST_SUITE_P(Each, LootRaids, testing::ValuesIn(Chosen()));

}  // namespace
}  // namespace game
