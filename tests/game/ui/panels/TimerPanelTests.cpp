/*
 * Puts the timer panel on a canvas of its own and does what a station would do with it. TimerPanel
 * joins the panel, its two skip buttons and the timer service: Place builds the page and Follow
 * ties it to a running timer, whose ticks refresh the video button and whose end shows the claim.
 * The timer belongs to the service and is found by the Job key, so it outlives the panel and a new
 * one can pick it up. The tests shorten a job by gems and by video, and then interrupt the panel
 * in its movements.
 */
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/shop/OfferEvents.h"
#include "game/ui/panels/ProgressionPanelView.h"
#include "game/ui/skips/TimerSkipButtons.h"
#include "support/RemoteBalance.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

constexpr std::string_view Job = "TEST_JOB";

/// A station's panel and what its owner does.
struct TimerPanel {
    explicit TimerPanel(Visit& player) : Player(player) { Place(); }

    void Place() {
        const auto canvas = Build(R"({ "id": "page", "rect": { "at": "Fill" },
            "components": [{ "type": "Canvas", "SortingOrder": 60 }], "children": [{ "prefab": "@UI/Panels/TimerPanel" }] })");
        Panel = canvas->GetBelow<ProgressionPanelView>();
        Panel->OnClaim.Add(Bind([this] { ++Claims; }));
        Panel->CollapseImmediate();
        Panel->Owner().GetBelow<AdsSkipButton>(Inactive::Include)->Subscribe(Bind(Panel.Get(), [this] {
            Timers().SkipTime(Timers().TryGetTimer(Job), TimeSpan::FromMinutes(15));
        }));
        // After a return to the game the job may still be running, and the new panel has to show
        // it without a second Start.
        if (const Ptr<ITimer> timer = Timers().TryGetTimer(Job)) Follow(timer);
    }
    ITimerService& Timers() { return Player.Get<ITimerService>(); }
    void Start(int seconds) { Follow(Timers().StartTimer(Job, TimeSpan::FromSeconds(seconds))); }
    void Follow(const Ptr<ITimer>& timer) {
        Panel->HideClaimButton();
        Panel->ResetBackground();
        Panel->Expand();
        Panel->SetTimer(timer);
        Panel->Owner().GetBelow<GemSkipButton>(Inactive::Include)->ActivateAndInitialize(timer);
        const auto video = Panel->Owner().GetBelow<AdsSkipButton>();
        video->Initialize(timer->TimeInSeconds());
        // The button chooses its mode by the time left, so it is given the new time on each tick;
        // otherwise it would keep the mode it had when the job began.
        timer->OnTick.Add(
            Bind(video.Get(), [video](TimeSpan left) { video->Initialize(static_cast<int>(left.TotalSeconds())); }));
        timer->AddCallback(Bind(Panel.Get(), [this] { Panel->SetCompleted(); }));
    }
    AdsSkipButton::Mode Video() { return Panel->Owner().GetBelow<AdsSkipButton>(Inactive::Include)->CurrentMode(); }
    std::string Text(std::string_view element) { return Player.TextOf(element); }
    int Gems() { return Player.Get<IHardCurrencyService>().GemsCount(); }

    Visit& Player;
    Ref<ProgressionPanelView> Panel;
    int Claims = 0;
};

TEST(TimerPanel, ShortensAJobAndHandsOutWhatItMade) {
    // 900 seconds are the 15 minutes that the video's handler in Place skips. The two have to
    // agree, or the button would promise something other than what it does.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"TimeSkip": 900}}}})");
    using Mode = AdsSkipButton::Mode;
    Visit visit({.Adverts = AdvertPlay::Show});
    TimerPanel panel(visit);
    EXPECT_TRUE(visit.IsShown("CollapsedIcon"));
    panel.Start(1000);
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("CollapsedIcon"));
    // 1000 seconds are 16 minutes and 40 seconds.
    EXPECT_EQ(panel.Text("Timer/Time"), "16m 40s");
    EXPECT_EQ(panel.Text("Video/Minutes"), "15m");
    visit.Play(99.5);
    // 0.5 and 99.5 seconds have run, which leaves 900 of 1000: just what one video skips.
    EXPECT_EQ(panel.Video(), Mode::Ad) << "a video ends it";

    visit.ComeBack(TimeSpan::FromSeconds(100));
    panel.Place();
    visit.Play(0.5);
    const int left = panel.Timers().TryGetTimer(Job)->TimeInSeconds();
    // 100 seconds were played, 100 passed while away and 0.5 since, so about 799 of 1000 remain.
    EXPECT_NEAR(left, 799, 3);

    int missing = 0;
    Callback bought;
    // There are no gems yet, so a press that counts asks for an offer. The price it names and the
    // callback for a finished purchase are kept, to be called by hand below.
    const auto offer = Bind([&](const OfferEvents::OnGemRequest& request) {
        missing = request.GemPrice;
        bought = request.SuccessBought;
    });
    EventHolder<OfferEvents::OnGemRequest>::AddListener(offer);
    visit.Press("TimerButtons/Gems");
    EXPECT_EQ(missing, 0) << "it came up below a thumb that still walked";
    visit.Play(0.5);
    const int price = std::stoi(panel.Text("Gems/Price"));
    // Two gems for each whole minute and one more: 799 seconds hold 13 whole minutes, which makes
    // 27.
    EXPECT_EQ(price, panel.Timers().TryGetTimer(Job)->TimeInSeconds() / 60 * 2 + 1);
    visit.Press("TimerButtons/Gems");
    EventHolder<OfferEvents::OnGemRequest>::RemoveListener(offer);
    EXPECT_EQ(missing, price);
    visit.Play(0.5);
    visit.Press("CloseOffer");
    // Five more than the price, so what is left shows that the price was taken exactly, and that
    // the second call takes nothing.
    visit.Give("Gems", price + 5);
    bought();
    EXPECT_EQ(panel.Gems(), 5);
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Claim"); }, 1));
    EXPECT_FALSE(visit.IsShown("TimerButtons"));
    bought();
    EXPECT_EQ(panel.Gems(), 5) << "the job is over already";
    visit.Play(0.5);
    visit.Press("Claim");
    EXPECT_EQ(panel.Claims, 1);

    panel.Start(1000);
    visit.Play(0.5);
    visit.Press("TimerButtons/Video");
    visit.Play(0.5);
    // The video took 900 of about 999 seconds. What remains is short enough to be skipped for
    // nothing, and gems are no longer offered.
    EXPECT_EQ(panel.Video(), Mode::Free);
    EXPECT_FALSE(visit.IsShown("Gems/Price"));
    // Remembered before the press, because the buttons are gone once the job is done.
    const Vector2 thumb = visit.PlaceOf("TimerButtons/Video");
    visit.Press("TimerButtons/Video");
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Claim"); }, 1));
    visit.Play(0.5);
    TestHand hand = visit.Hand();
    // Pressed by place and not by name, so the tap goes to whatever lies there now. It must be the
    // claim button.
    hand.Press(thumb);
    visit.Play(0.05);
    hand.Release(thumb);
    visit.Play(0.05);
    EXPECT_EQ(panel.Claims, 2) << "a second tap in the same place takes it";
}

TEST(TimerPanel, LeavesNothingHangingWhenItClosesInTheMiddle) {
    Visit visit;
    TimerPanel panel(visit);
    panel.Start(5000);
    visit.Play(0.1);
    int closed = 0;
    panel.Panel->Collapse(Bind([&] { ++closed; }));
    visit.Play(0.05);
    // Opened again 0.05 seconds into closing. The callback of the closing that was cut short must
    // not come later, which the full second below makes sure of.
    panel.Panel->Expand();
    visit.Play(1);
    EXPECT_EQ(closed, 0);
    EXPECT_TRUE(visit.IsShown("Video/Minutes"));
    panel.Panel->Collapse(Bind([&] { ++closed; }));
    visit.Play(1);
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(visit.IsShown("CollapsedIcon"));
    EXPECT_FALSE(visit.IsShown("Timer"));
    panel.Panel->Expand();
    visit.Play(0.02);
    Destroy(panel.Panel->Owner());
    visit.Play(1);
    // The job is still running without its panel, and its timer was given callbacks in Follow.
    // Ending it must do no harm when they have nothing left to draw on.
    panel.Timers().CompleteTimer(panel.Timers().TryGetTimer(Job));
}

/// Set CINDERHOLD_PICTURES to a folder to look at the panel there.
TEST(TimerPanelPictures, Looks) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    if (!folder) GTEST_SKIP();
    Visit visit({.HasPictures = true});
    TimerPanel panel(visit);
    panel.Start(1000);
    visit.Play(1);
    visit.SavePicture(std::filesystem::path(folder) / "timerPanel.png");
    panel.Timers().CompleteTimer(panel.Timers().TryGetTimer(Job));
    visit.Play(1);
    visit.SavePicture(std::filesystem::path(folder) / "timerPanelDone.png");
}

}  // namespace
}  // namespace game
