/*
 * Tests the notice that counts down to an advert between games, the payment afterwards and what
 * calls it off. Interrupted sets the waiting times to zero and connects PublisherAds to a scripted
 * phone, so a test asks with Ask, lets time pass and finishes the advert with End. The milestone
 * has to be reached first, or asking has no effect. Configuration and the purchase without adverts
 * outlive a single player and are put back at the end.
 */
#include "game/economy/IMilestonesService.h"
#include "game/publisher/AdvertEvents.h"
#include "game/publisher/InterstitialMilestones.h"
#include "game/publisher/PublisherAds.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/ui/hud/InGameUIController.h"
#include "support/ScriptedPhone.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

struct Interrupted : Visit {
    Interrupted() : Visit({.FramesPerSecond = 20}) {
        PublisherRemoteConfig::adsConfig.after_start = 0;
        PublisherRemoteConfig::adsConfig.between_interstitial = 0;
        PublisherRemoteConfig::adsConfig.between_interstitial_array.clear();
        PublisherRemoteConfig::adsConfig.after_rewarded = 0;
        Phone->Ready = {"video", "break"};
        Adverts->Init({.rewarded_id = "video", .interstitial_id = "break"});
        Play(0.2);
    }
    // The configuration is static, so the changed times would otherwise reach the tests that
    // follow.
    ~Interrupted() { PublisherRemoteConfig::adsConfig = Former; }
    bool IsAnnounced() { return IsShown("AdvertNotice/Notice"); }
    void Ask() {
        EventHolder<AdvertEvents::AskInterstitial>::CallEvent({"int_after_wave_cleared"});
        Play(0.1);
    }
    bool IsInterrupted() { return Adverts->IsShowing(); }
    // The scripted phone shows nothing by itself: both steps are sent by hand, first displayed,
    // then hidden.
    void End() {
        Phone->OnEvent({.Step = AdStep::Displayed, .Kind = AdKind::Interstitial, .Unit = "break"});
        Phone->OnEvent({.Step = AdStep::Hidden, .Kind = AdKind::Interstitial, .Unit = "break"});
    }

    // Members are initialised before the constructor's body, so this copy still holds the values
    // from before the changes.
    const PublisherAdsConfig Former = PublisherRemoteConfig::adsConfig;
    Ptr<ScriptedAdverts> Phone = New<ScriptedAdverts>();
    Ptr<PublisherAds> Adverts = New<PublisherAds>(*Phone);
};

TEST(AdvertNotice, CountsDownToTheAdvertAndPaysForItWhereverSheIs) {
    Interrupted her;
    her.Ask();
    EXPECT_FALSE(her.IsAnnounced()) << "she hasn't settled in yet";
    her.Get<IMilestonesService>().Reach(InterstitialMilestones::FIRST_INTERSTITIAL_UNLOCKED);
    her.Ask();
    ASSERT_TRUE(her.IsAnnounced());
    // Ask has already played 0.1 seconds, so the advert must start between 4.1 and 5.3 seconds
    // after the request.
    her.Play(4);
    EXPECT_FALSE(her.IsInterrupted());
    her.Play(1.2);
    EXPECT_TRUE(her.IsInterrupted());
    EXPECT_FALSE(her.IsAnnounced());
    her.End();
    EXPECT_EQ(her.CountOf("Gems"), 2);

    her.Ask();
    her.Play(6);
    EXPECT_FALSE(her.IsInterrupted()) << "she is offered a game without adverts";
    her.Press("NoAds/CloseOffer");
    ASSERT_TRUE(her.PlayUntil([&] { return her.IsInterrupted(); }, 3));
    // The scene changes while the advert is showing. Its end must still pay two gems, which makes
    // 4 with the first two.
    her.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    her.Arrive();
    her.End();
    EXPECT_EQ(her.CountOf("Gems"), 4);
}

TEST(AdvertNotice, LetsHerArrive) {
    Interrupted her;
    her.Get<IMilestonesService>().Reach(InterstitialMilestones::FIRST_INTERSTITIAL_UNLOCKED);
    // Nobody calls Ask here; the notice comes by itself within eleven seconds, and loading the
    // level must drop it.
    her.Play(11);
    ASSERT_TRUE(her.IsAnnounced());
    her.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    her.Arrive();
    her.Play(5);
    EXPECT_FALSE(her.IsAnnounced() || her.IsInterrupted());
}

TEST(AdvertNotice, IsCalledOffByAVideoAWindowAndAGameWithoutAdverts) {
    Interrupted her;
    her.Get<IMilestonesService>().Reach(InterstitialMilestones::FIRST_INTERSTITIAL_UNLOCKED);
    const auto display = Find<InGameUIController>();
    // The purchase has to come last: after it Ask announces nothing, and the assertion inside the
    // loop would fail for a reason placed behind it.
    const std::pair<const char*, std::function<void()>> reasons[] = {
        {"a video", [] { EventHolder<AdvertEvents::OnRewardAdvWasShowed>::CallEvent({}); }},
        {"a window", [&] { display->Deactivate(); }},
        {"a purchase", [] { PublisherLink::NoAds(); }},
    };
    for (const auto& [name, callOff] : reasons) {
        SCOPED_TRACE(name);
        her.Ask();
        ASSERT_TRUE(her.IsAnnounced());
        her.Play(3);
        callOff();
        // Three and four seconds together pass the end of the countdown, so an advert that was
        // merely delayed by a moment would show.
        her.Play(4);
        // Only the window needs this, to open the display again for the next round.
        display->Activate();
        her.Play(1);
        EXPECT_FALSE(her.IsAnnounced() || her.IsInterrupted());
    }
    her.Ask();
    EXPECT_FALSE(her.IsAnnounced());
    PublisherLink::CleanNoAds();
}

}  // namespace
}  // namespace game
