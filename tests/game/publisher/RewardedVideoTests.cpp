/*
 * Plays the possible courses of a rewarded video on a scripted phone and checks that the caller
 * gets exactly one answer, which is true only if the reward step came.
 */
#include "game/publisher/PellmarkAds.h"
#include "support/ScriptedPhone.h"
#include "support/TestGame.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;

TEST(RewardedVideo, AnswersOnceHoweverItEnds) {
    TestGame game;
    const auto phone = New<ScriptedAdverts>();
    phone->Ready = {"unit"};
    const auto videos = New<PellmarkAds>(*phone);
    videos->Init("unit");
    const struct {
        std::vector<AdStep> Steps;
        bool IsEarned;
    } cases[] = {{{AdStep::Displayed, AdStep::Rewarded, AdStep::Hidden}, true},
                 {{AdStep::Displayed, AdStep::Hidden}, false},
                 {{AdStep::DisplayFailed, AdStep::Hidden}, false}};
    for (const auto& [steps, isEarned] : cases) {
        std::vector<bool> answers;
        // From the second round on this also shows that the end of one video makes room for the
        // next.
        ASSERT_TRUE(videos->RewardedAvailable());
        videos->ShowRewarded("place", Bind([&](bool answer) { answers.push_back(answer); }));
        EXPECT_FALSE(videos->RewardedAvailable()) << "one at a time";
        for (const AdStep step : steps) phone->OnEvent({.Step = step, .Unit = "unit"});
        EXPECT_THAT(answers, ElementsAre(isEarned));
    }
}

}  // namespace
}  // namespace game
