/*
 * Starts its own test program again as the player, has it killed 30 times and expects no confirmed
 * round lost.
 */
#include "game/save/SaveTrial.h"

namespace game {
namespace {

TEST(SavePlayer, PlaysForTheTrial) { SaveTrial::PlayIfAsked(); }

TEST(SaveTrials, LoseNothingWhenTheGameIsKilledAtAnyMoment) {
    SaveTrial trial({"/proc/self/exe", "--gtest_filter=SavePlayer.*"});
    for (int i = 0; i < 30; ++i) ASSERT_NO_THROW(trial.KillOnce()) << "kill " << i;
    EXPECT_GT(trial.FlushesSoFar(), 10);
}

}  // namespace
}  // namespace game
