/*
 * Checks when adverts may appear, that a request gets a single answer, and that game time and
 * sound return afterwards. The fixture's tests put PublisherAds on a scripted phone: Phone->Ready
 * says what is loaded, PublisherLink makes the request, and events sent by the test play the
 * network's part. The later tests run a whole Visit and press real buttons. The SDK flag, the
 * remote settings and the listeners are static, so what one test leaves in them reaches the next.
 */
#include "engine/audio/AudioListener.h"
#include "game/core/PauseService.h"
#include "game/economy/IMilestonesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/publisher/AdvertEvents.h"
#include "game/publisher/InterstitialMilestones.h"
#include "game/publisher/PublisherAds.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherSdk.h"
#include "game/raids/RaidMainInfo.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/RaidTimerHelper.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "support/RemoteBalance.h"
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
        // Set before Begin, so the wrapper starts with the SDK marked as ready.
        PublisherSdk::initialized = true;
        Begin();
    }
    ~Adverts() override {
        PublisherSdk::initialized = false;
        PublisherRemoteConfig::adsConfig = {};
        PublisherRemoteConfig::adsPlacmentSettings.clear();
    }

    // Also serves as a new start of the game: the wrapper is replaced while Phone and the clock go
    // on, so the pause the old wrapper was counting is dropped.
    void Begin() {
        Wrapper = New<PublisherAds>(*Phone);
        Wrapper->Init({.rewarded_id = "video", .interstitial_id = "break", .banner_id = "banner"});
    }
    void Tell(AdKind kind, AdStep step) {
        Phone->OnEvent({.Step = step, .Kind = kind, .Unit = kind == AdKind::Rewarded ? "video" : "break"});
    }
    /// One that she closes at once.
    bool Interrupt(std::string_view placement = "pause") {
        // A refusal sends no event. After a success Hidden follows at the same game time, so the
        // next pause counts from this call.
        if (!PublisherLink::ShowInterstitial(placement, {})) return false;
        Tell(AdKind::Interstitial, AdStep::Hidden);
        return true;
    }

    TestGame Game;
    Ptr<ScriptedAdverts> Phone = New<ScriptedAdverts>();
    Ptr<PublisherAds> Wrapper;
};

TEST_F(Adverts, AnswerOnceHoweverTheyEnd) {
    Phone->Ready = {"video"};
    const struct {
        std::vector<AdStep> Steps;
        bool IsEarned;
    } cases[] = {{{AdStep::Displayed, AdStep::Rewarded, AdStep::Hidden}, true},
                 {{AdStep::Displayed, AdStep::Hidden}, false},
                 {{AdStep::DisplayFailed, AdStep::Hidden}, false}};
    // Each case must leave exactly one answer. In the last, DisplayFailed and Hidden could both
    // end the request, yet the result has to be one false and not two.
    for (const auto& [steps, isEarned] : cases) {
        std::vector<bool> answers;
        PublisherLink::ShowReward("place", Bind([&](bool answer) { answers.push_back(answer); }));
        PublisherLink::ShowReward("place", Bind([&](bool answer) { EXPECT_FALSE(answer) << "one at a time"; }));
        // A minute without Displayed must not count as a failure, or a false would come before the
        // answer the steps lead to.
        Game.Step(60);  // not each network says that it is on the screen
        for (const AdStep step : steps) Phone->OnEvent({.Step = step, .Unit = "video"});
        EXPECT_THAT(answers, ElementsAre(isEarned));
    }
}

TEST_F(Adverts, InterruptOnlyWhoHasNotPaid) {
    int ends = 0;
    const auto count = Bind([&] { ++ends; });
    // Kept under a name so that the same delegate can be removed at the end; it refers to ends,
    // which dies with this test.
    const Delegate<void(const AdvertEvents::OnInterstitialAdsShowed&)> listener = count;
    EventHolder<AdvertEvents::OnInterstitialAdsShowed>::AddListener(listener);
    // Just past the 30 seconds a start has to wait, so the refusal below is due to the empty Ready
    // set alone.
    Game.Step(30.1f);
    EXPECT_FALSE(PublisherLink::ShowInterstitial("pause", count)) << "none is loaded";
    Phone->Ready = {"break"};
    EXPECT_TRUE(PublisherLink::ShowInterstitial("pause", count));
    EXPECT_EQ(ends, 0);
    Phone->OnEvent({.Step = AdStep::Hidden, .Kind = AdKind::Interstitial, .Unit = "break"});
    EXPECT_EQ(ends, 2) << "who asked, and who listens";

    PublisherLink::NoAds();
    // Calls from before the purchase must not count. The 60 seconds outlast the usual pause of 35
    // and "break" is still loaded, which leaves NoAds as the reason for the refusal.
    Phone->Calls.clear();
    Game.Step(60);
    EXPECT_FALSE(PublisherLink::ShowInterstitial("pause", count));
    PublisherLink::ShowBanner();
    EXPECT_THAT(Phone->Calls, Not(Contains("ShowBanner")));
    EventHolder<AdvertEvents::OnInterstitialAdsShowed>::RemoveListener(listener);
}

TEST_F(Adverts, KeepTheirDistance) {
    Phone->Ready = {"video", "break"};
    PublisherRemoteConfig::adsConfig.after_first_start = 60;
    PublisherRemoteConfig::adsConfig.between_interstitial_array = {80};
    PublisherRemoteConfig::adsPlacmentSettings = {{.placement = "shop", .status = "off"}};
    // Tests a pause from both sides: for 60, a try after 59.9 seconds must fail and one after 60.1
    // succeed. "shop" is tried once the time is up, so only its status can refuse it, and that
    // refusal must not start a new pause.
    const auto wait = [&](float seconds) {
        Game.Step(seconds - 0.1f);
        EXPECT_FALSE(Interrupt());
        Game.Step(0.2f);
        EXPECT_FALSE(Interrupt("shop")) << "there are none";
        EXPECT_TRUE(Interrupt()) << seconds;
    };
    wait(60);  // the first one of an install
    wait(80);
    // The array has one entry, so 80 holds for the first gap only and the next is 35.
    wait(35);
    PublisherLink::ShowReward("craft", {});
    Tell(AdKind::Rewarded, AdStep::Hidden);
    wait(45);
    // The new wrapper waits 30 seconds although after_first_start is still 60, so the fact that a
    // first start has happened must outlive the wrapper.
    Begin();  // the next start
    wait(30);

    EXPECT_FALSE(PublisherLink::IsRewardAvailable("shop"));
    EXPECT_TRUE(PublisherLink::IsRewardAvailable("craft"));
}

// Whatever the networks do: whoever asked hears it once, the pauses hold, and in the end there are sound and time.
TEST_F(Adverts, LeaveNobodyWaiting) {
    Random dice(72);
    // One counter for each request. The callbacks keep its index and not a reference, since
    // push_back may move the elements while a request is open.
    std::vector<int> answers;
    double quietUntil = Clock::Now(ClockKind::Game) + 30;
    const auto now = [] { return Clock::Now(ClockKind::Game); };
    const AdStep steps[] = {AdStep::Displayed, AdStep::Rewarded,   AdStep::Hidden,  AdStep::DisplayFailed,
                            AdStep::Loaded,    AdStep::LoadFailed, AdStep::Clicked, AdStep::Paid};
    for (int turn = 0; turn < 4000; ++turn) {
        Game.Step(dice.Range(0.02f, 4.f));
        Phone->Ready.clear();
        // Range leaves out its upper end for whole numbers, as the lookup in the eight steps
        // needs, so each advert is loaded in about three turns of four.
        if (dice.Range(0, 4) > 0) Phone->Ready.insert("video");
        if (dice.Range(0, 4) > 0) Phone->Ready.insert("break");
        const size_t asker = answers.size();
        const auto answer = Bind([&, asker] { ++answers[asker]; });
        switch (dice.Range(0, 4)) {
            case 0:
                answers.push_back(0);
                PublisherLink::ShowReward("craft", answer);
                break;
            case 1:
                answers.push_back(0);
                if (PublisherLink::ShowInterstitial("pause", answer)) {
                    // Only showing too early fails. A refusal after the pause is accepted, because
                    // nothing may be loaded or another advert may be open.
                    ASSERT_GE(now(), quietUntil - 0.1) << turn;
                } else {
                    // Raising the counter to 1 settles the refused request, so a late callback
                    // would make it 2 and fail the final count.
                    ASSERT_EQ(answers[asker]++, 0) << "a refusal calls nobody";
                }
                break;
            default:  // some come twice, some never
                const AdKind kind = dice.Range(0, 2) ? AdKind::Rewarded : AdKind::Interstitial;
                const AdStep step = steps[dice.Range(0, 8)];
                // Read before the event, because only a Hidden that closes an open advert moves
                // quietUntil. A stray Hidden or an end through DisplayFailed leaves it alone.
                const bool wasShown = Wrapper->IsShowing();
                Tell(kind, step);
                if (!wasShown || Wrapper->IsShowing() || step != AdStep::Hidden) break;
                quietUntil = now() + (kind == AdKind::Rewarded ? 45 : 35);
        }
        if (dice.Range(0, 400) == 0) {  // the game is closed and opened again
            // Closed while the old wrapper still lives, so an open request gets its answer before
            // Begin replaces the wrapper.
            Tell(AdKind::Rewarded, AdStep::Hidden);
            Tell(AdKind::Interstitial, AdStep::Hidden);
            Begin();
            quietUntil = now() + 30;
        }
    }
    Tell(AdKind::Rewarded, AdStep::Hidden);
    Tell(AdKind::Interstitial, AdStep::Hidden);
    for (const int count : answers) ASSERT_EQ(count, 1);
    // About half of the 4000 turns make a request, so roughly 2000 are expected; the bound shows
    // that the loop has really asked.
    EXPECT_GT(answers.size(), 1000u);
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(AudioListener::Loudness(), 1);
}

TEST(Banner, ComesOnceThePlayerHasSettledIn) {
    Visit visit;
    const auto phone = New<ScriptedAdverts>();
    const auto adverts = New<PublisherAds>(*phone);
    adverts->Init({.banner_id = "banner"});
    // The banner's delay is tested from both sides: nothing after 50 seconds, shown by 65.
    visit.Play(50);
    EXPECT_THAT(phone->Calls, Not(Contains("ShowBanner")));
    visit.Play(15);
    EXPECT_THAT(phone->Calls, Contains("ShowBanner"));
    PublisherLink::NoAds();
    EXPECT_EQ(phone->Calls.back(), "HideBanner");
}

TEST(NoAdverts, PayAtEachPress) {
    Visit visit;
    int paid = 0;
    for (int press = 0; press < 3; ++press) {
        // Three requests without a frame between them. None may be turned down because another is
        // open, and a false answer would add 0 to paid.
        PublisherLink::ShowReward("craft", Bind([&](bool isPaid) { paid += isPaid; }));
    }
    visit.Play(0.5);
    EXPECT_EQ(paid, 3);
}

TEST(AdvertCards, LetTheGameWaitInSilence) {
    BeginWithConfiguration(R"({"game_config": {}, "ads_placements": [{"placement": "rew_off", "status": "off"}]})");
    Visit visit({.Adverts = AdvertPlay::Show});
    std::string told;
    const auto watch = [&](std::string_view placement) {
        PublisherLink::ShowReward(placement, Bind([&](bool isWatched) { told += isWatched ? "+" : "-"; }));
        visit.Play(0.5);
    };
    watch("rew_off");
    EXPECT_TRUE(visit.IsShown("Message")) << "there is none in this place";
    // Reads and empties told, so the two cards below must give exactly "+-".
    EXPECT_EQ(std::exchange(told, ""), "-");
    for (const char* button : {"AdvertCard/Watched", "AdvertCard/Close"}) {
        watch("rew_craft");
        // With game time at 0 the card still has to take the press and answer, so neither may
        // depend on scaled time.
        EXPECT_EQ(Clock::TimeScale(), 0);
        EXPECT_EQ(AudioListener::Loudness(), 0);
        visit.Press(button);
        visit.Play(0.5);
        EXPECT_EQ(Clock::TimeScale(), 1);
        EXPECT_EQ(AudioListener::Loudness(), 1);
    }
    EXPECT_EQ(told, "+-");
    watch("rew_craft");
    visit.Get<AsyncSceneLoader>().LoadLevelScene("Home").Forget();
    visit.Arrive();
    visit.Press("AdvertCard/Watched");  // it has outlived the scene
    visit.Play(0.5);
    EXPECT_EQ(told, "+-+");
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(AudioListener::Loudness(), 1);
    watch("rew_craft");
    // Taking the game down has to lift the pause too, or time and sound would stay at 0 for the
    // next test in this process.
    visit.BreakDown();  // with a card on the screen
    EXPECT_FALSE(visit.IsShown("AdvertCard/Watched"));
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(AudioListener::Loudness(), 1);
}

TEST(AdvertCards, CanBeTriedAgainInRaidsAfterOneThatBrokeOff) {
    Visit visit({.FramesPerSecond = 30, .Adverts = AdvertPlay::Show});
    const auto fly = [&](const char* raid) {
        visit.Get<RaidSessionController>().LoadRaid(Assets::Load<RaidMainInfo>(raid));
        visit.Arrive();
    };
    // Closes the card unwatched and expects the same button to work again 3 seconds later. A
    // failed ASSERT_TRUE leaves only this lambda, and the test goes on after it.
    const auto breakOff = [&](const char* video) {
        ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown(video); }));
        visit.Play(1);
        visit.Press(video);
        visit.Play(0.5);
        visit.Press("AdvertCard/Close");
        visit.Play(3);
        EXPECT_TRUE(visit.CanPress(video));
    };
    fly("Raids/Loot/loot_1");
    visit.Get<RaidTimerHelper>().ExtendTimer(1);
    breakOff("timeoutWindow/More");
    visit.Press("timeoutWindow/Leave");
    visit.Arrive();
    fly("Raids/Defense/td_b1_1");
    visit.Get<TowerDefenseRaidHandler>().CompleteRaid();
    breakOff("Won/Buttons/Double");
}

TEST(AdvertCards, ComeToWhoFellBeforeOneWasThere) {
    Visit visit({.FramesPerSecond = 30, .Adverts = AdvertPlay::Show});
    visit.Get<RaidSessionController>().LoadRaid(Assets::Load<RaidMainInfo>("Raids/Loot/loot_1"));
    visit.Arrive();
    auto& places = PublisherRemoteConfig::adsPlacmentSettings;
    // Switched off before the fall, so the window opens without its video button. Clearing the
    // list must bring the button within half a second, so the open window has to keep asking for
    // availability.
    places = {{.placement = "rew_loot_raid_revive", .status = "off"}};
    visit.Hero().ApplyDamage({.Damage = 99999});
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Revive/NoThanks"); }));
    EXPECT_FALSE(visit.IsShown("Revive/Ways/Video"));
    places.clear();
    visit.Play(0.5);
    EXPECT_TRUE(visit.CanPress("Revive/Ways/Video"));
}

// The offer comes by itself after her first one, and never again. From then on a button of the display leads to it.
TEST(AdvertCards, CanBeBoughtOffLater) {
    Visit visit({.FramesPerSecond = 30, .Adverts = AdvertPlay::Show});
    visit.Get<IMilestonesService>().Reach(InterstitialMilestones::FIRST_INTERSTITIAL_UNLOCKED);
    // No button is pressed for this advert: reaching the milestone is enough for one to come by
    // itself.
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("AdvertCard"); }, 60));
    visit.Press("AdvertCard/Close");
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("NoAds/CloseOffer"); }));
    visit.Play(1);
    visit.Press("NoAds/CloseOffer");
    visit.Play(2);
    visit.Press("NoAdsButton/Button");
    visit.Play(1);
    EXPECT_TRUE(visit.IsShown("NoAds/Buy"));
}

}  // namespace
}  // namespace game
