#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkAds.h"
#include "game/publisher/QuorvelEvents.h"
#include "game/publisher/QuorvelHandler.h"
#include "support/ScriptedPhone.h"
#include "support/TestGame.h"
#include "support/Visit.h"

namespace game {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

class Adverts : public testing::Test {
protected:
    Adverts() {
        Pellmark::initialized = true;
        Wrapper->Init({.rewarded_id = "video", .interstitial_id = "break", .banner_id = "banner"});
    }
    ~Adverts() override { Pellmark::initialized = false; }

    TestGame Game;
    Ptr<ScriptedAdverts> Phone = New<ScriptedAdverts>();
    Ptr<PellmarkAds> Wrapper = New<PellmarkAds>(*Phone);
};

TEST_F(Adverts, AnswerOnceHoweverTheyEnd) {
    Phone->Ready = {"video"};
    const struct {
        std::vector<AdStep> Steps;
        bool IsEarned;
    } cases[] = {{{AdStep::Displayed, AdStep::Rewarded, AdStep::Hidden}, true},
                 {{AdStep::Displayed, AdStep::Hidden}, false},
                 {{AdStep::DisplayFailed, AdStep::Hidden}, false}};
    for (const auto& [steps, isEarned] : cases) {
        std::vector<bool> answers;
        QuorvelHandler::ShowReward("place", Bind([&](bool answer) { answers.push_back(answer); }));
        QuorvelHandler::ShowReward("place", Bind([&](bool answer) { EXPECT_FALSE(answer) << "one at a time"; }));
        for (const AdStep step : steps) Phone->OnEvent({.Step = step, .Unit = "video"});
        EXPECT_THAT(answers, ElementsAre(isEarned));
    }
}

TEST_F(Adverts, InterruptOnlyWhoHasNotPaid) {
    int ends = 0;
    const auto count = Bind([&] { ++ends; });
    const Delegate<void(const QuorvelEvents::OnInterstitialAdsShowed&)> listener = count;
    EventHolder<QuorvelEvents::OnInterstitialAdsShowed>::AddListener(listener);
    EXPECT_FALSE(QuorvelHandler::ShowInterstitial("pause", count)) << "none is loaded";
    Phone->Ready = {"break"};
    EXPECT_FALSE(QuorvelHandler::ShowInterstitial("pause", count)) << "the game has just begun";
    Game.Step(30.1f);
    EXPECT_TRUE(QuorvelHandler::ShowInterstitial("pause", count));
    EXPECT_EQ(ends, 0);
    Phone->OnEvent({.Step = AdStep::Hidden, .Kind = AdKind::Interstitial, .Unit = "break"});
    EXPECT_EQ(ends, 2) << "who asked, and who listens";

    QuorvelHandler::NoAds();
    Phone->Calls.clear();
    EXPECT_FALSE(QuorvelHandler::ShowInterstitial("pause", count));
    QuorvelHandler::ShowBanner();
    EXPECT_THAT(Phone->Calls, ElementsAre());
    EventHolder<QuorvelEvents::OnInterstitialAdsShowed>::RemoveListener(listener);
}

TEST(Banner, ComesOnceThePlayerHasSettledIn) {
    Visit visit;
    const auto phone = New<ScriptedAdverts>();
    const auto adverts = New<PellmarkAds>(*phone);
    adverts->Init({.banner_id = "banner"});
    visit.Play(50);
    EXPECT_THAT(phone->Calls, Not(Contains("ShowBanner")));
    visit.Play(15);
    EXPECT_THAT(phone->Calls, Contains("ShowBanner"));
    QuorvelHandler::NoAds();
    EXPECT_EQ(phone->Calls.back(), "HideBanner");
}

}  // namespace
}  // namespace game
