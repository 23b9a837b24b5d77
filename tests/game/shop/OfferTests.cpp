/*
 * Plays visits to the game and checks when offers open, what they do to the world while they are
 * open, what they sell and what remains after them. The configuration has to be set before a visit
 * is made. A test then presses elements by name or publishes messages, lets time pass with Play,
 * and looks at what is shown and what she owns. Offers open in three ways: by a direct call to the
 * service, by something she can't pay for, or by themselves after waves, quests and logins.
 */
#include "engine/data/Prefs.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "engine/phone/DesktopStore.h"
#include "game/core/InputEvents.h"
#include "game/economy/IMilestonesService.h"
#include "game/economy/resources/ResourceData.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/gacha/LegendaryCharacterPackData.h"
#include "game/guidance/TutorialEvents.h"
#include "game/home/stations/IFuelService.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/progression/IExperienceSpawner.h"
#include "game/publisher/InterstitialMilestones.h"
#include "game/publisher/PublisherAds.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/save/ILevelSaveService.h"
#include "game/shop/INoAdsPurchaseLogic.h"
#include "game/shop/offers/OfferPopupService.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/ResourceShortageMessage.h"
#include "game/ui/toolkit/informer/UIInformer.h"
#include "support/Newcomer.h"
#include "support/RemoteBalance.h"
#include "support/ScriptedPhone.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdio>
#include <cstdlib>

namespace game {
namespace {

/// As if she had come so far in the quests that everything may be offered. `more` are further blocks of settings.
void BeginWithOffers(const std::string& more = "") {
    // `more` lands inside OfferSettings, right behind the Database entry, so it has to start with
    // a comma. The closing braces are added here. Database and its neighbours are JSON within a
    // JSON string, which is why their quotes are escaped.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0}},
        "OfferSettings": {"Database": "{\"_globalRequiredTaskId\": \"\"}")" +
                           more + "}}}");
}

struct OfferVisit : Visit {
    explicit OfferVisit(VisitOptions options = {}) : Visit(std::move(options)) { Play(0.5); }
    OfferPopupService& Offers() { return Get<OfferPopupService>(); }
    IMessagingService& Messages() { return Get<IMessagingService>(); }
    UIType Screen() { return Get<UISMController>().CurrentState(); }
    // The second press comes 0.18 seconds after the first, quick enough to hit whatever the first
    // tap has just opened or uncovered.
    void TapTwice(Vector2 place) {
        for (int tap = 0; tap < 2; ++tap) {
            Hand().Press(place);
            Play(0.08);
            Hand().Release(place);
            Play(0.1);
        }
    }
    /// None is in sight, and nothing is left of any.
    void ExpectNone() {
        // The first three checks come before any time passes: the world has to be free at once,
        // and only the canvas gets 0.6 seconds to disappear.
        EXPECT_FALSE(Offers().IsAnyShown());
        EXPECT_EQ(Clock::TimeScale(), 1);
        EXPECT_TRUE(TalkPause::IsFree());
        Play(0.6);
        EXPECT_FALSE(IsShown("OfferCanvas"));
    }
};

TEST(Offers, BringWhatIsMissingAndThenWhatSheWanted) {
    BeginWithOffers();
    OfferVisit visit;
    visit.Press("ShopButton/Button");
    visit.Play(1.5);
    visit.Press("CallsTab");
    visit.Play(0.5);
    visit.Press("Advanced/One");
    visit.Play(0.3);
    // The offer keeps a short delay: it isn't there after 0.3 seconds, but it is after one.
    EXPECT_FALSE(visit.Offers().IsAnyShown());
    visit.Play(0.7);
    visit.Press("GachaShardAdvancedOffer1/Buy");  // for 120 gems, and she has none
    visit.Play(0.5);
    // The outcome is set on the class and not on the visit, so Success has to be set again before
    // the second try.
    DesktopStore::UseOutcome(PurchaseOutcome::Cancellation);
    visit.Press("GemPack1/Buy");
    visit.Play(1);
    EXPECT_TRUE(visit.IsShown("GemPack1/Buy")) << "she thought better of it";
    DesktopStore::UseOutcome(PurchaseOutcome::Success);
    visit.Press("GemPack1/Buy");
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.Screen() == UIType::Gacha; }, 5)) << "the call begins by itself";
    // The pack brings 160 gems, and the call that was waiting takes 120 of them without another
    // press. The shard is bought and used up in the same go, so none is left.
    EXPECT_EQ(visit.CountOf("Gems"), 160 - 120);
    EXPECT_EQ(visit.CountOf("Advanced Shard"), 0);
    EXPECT_FALSE(visit.Offers().IsAnyShown());
    visit.BreakDown();
    EXPECT_EQ(visit.CountOf("Gems"), 160 - 120);
}

TEST(Offers, ComeAgainForTheSameThingOnlyAfterAWhile) {
    BeginWithOffers();
    OfferVisit visit;
    visit.Press("ShopButton/Button");
    visit.Play(1.5);
    visit.Press("CallsTab");
    visit.Play(0.5);
    // The first press brings the offer, and the same press about two seconds later doesn't. The
    // other button afterwards shows that the pause counts for each thing separately.
    for (const bool isOffered : {true, false}) {
        visit.Press("Advanced/One");
        visit.Play(1);
        EXPECT_EQ(visit.Offers().IsAnyShown(), isOffered);
        if (isOffered) visit.Press("CloseOffer");
        visit.Play(1);
    }
    visit.Press("Premium/One");
    visit.Play(1);
    EXPECT_TRUE(visit.IsShown("GachaShardPremiumOffer1"));
}

TEST(Offers, LetTheWorldGoOnAsItWasAfterOneTap) {
    BeginWithOffers();
    OfferVisit visit;
    // The key stays down to the end, so she would walk whenever the world runs. Her standing still
    // is the proof that it is halted.
    visit.Hand().PressKey(SDLK_a);
    visit.Play(1);
    ASSERT_TRUE(visit.Offers().ShowOffer(OfferType::ResourceOfferTurret, {}));
    // The later offer covers the earlier one, which isn't shown until this one has been closed.
    ASSERT_TRUE(visit.Offers().ShowOffer(OfferType::Toolx2, {}));
    visit.Play(0.1);
    const Vector3 place = visit.Hero().GetPosition();
    visit.Play(2);
    EXPECT_EQ(visit.Hero().GetPosition(), place);
    EXPECT_FALSE(visit.IsShown("ResourceOfferTurret"));
    visit.Press("Toolx2/CloseOffer");
    visit.Play(0.5);
    // The world must not start between the two offers, so she still stands here although one has
    // been closed.
    EXPECT_EQ(visit.Hero().GetPosition(), place);
    visit.Hand().Press({60, 540});  // beside the other one
    visit.Play(0.05);
    visit.Hand().Release({60, 540});
    visit.Play(0.1);
    EXPECT_NE(visit.Hero().GetPosition(), place) << "the key is still down";
    visit.ExpectNone();
}

TEST(Offers, WaitBehindAMaskAndEndWithTheDisplay) {
    BeginWithOffers();
    OfferVisit visit;
    ASSERT_TRUE(visit.Offers().ShowOffer(OfferType::ResourceOfferTurret, {}));
    ASSERT_TRUE(visit.Offers().ShowOffer(OfferType::Toolx2, {}));
    visit.Play(0.5);
    // The mask only hides the offers and lets time run meanwhile. Once it goes, the topmost comes
    // back and halts the world again.
    visit.Messages().Publish(TutorialEvents::OnTutorialMaskShown{"lesson"});
    visit.ExpectNone();
    visit.Messages().Publish(TutorialEvents::OnTutorialMaskHidden{"lesson"});
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("Toolx2"));
    EXPECT_EQ(Clock::TimeScale(), 0);
    // Leaving the display for the shop drops both offers for good, unlike the mask. Nothing may
    // return when the shop closes.
    visit.Get<UISMController>().OpenShop();
    visit.Play(1);
    EXPECT_FALSE(visit.Offers().IsAnyShown());
    visit.Get<UISMController>().CloseShop();
    visit.Play(1);
    visit.ExpectNone();
}

TEST(Offers, ShowWhomTheRotationHasBroughtMeanwhile) {
    BeginWithOffers();
    OfferVisit visit;
    // She plays a little before she leaves, so that the rotation has begun when the three days
    // pass. The offer then has to open and close with the next character in the order.
    visit.Play(5);
    visit.ComeBack(TimeSpan::FromDays(3));
    visit.Play(5);
    EXPECT_EQ(visit.Get<ILegendaryOrderUpdater>().CharacterOrder(), 1);
    ASSERT_TRUE(visit.Offers().ShowOffer(OfferType::LegendaryTemporaryGachaOffer, {}));
    visit.Play(0.5);
    visit.Press("LegendaryTemporaryGachaOffer/CloseOffer");
    visit.Play(0.5);
    visit.ExpectNone();
}

TEST(Offers, OfTimedPacksLeaveAnIconUntilTheyAreBoughtOrOver) {
    BeginWithOffers();
    // The first round ends the pack by buying it, the second by letting its time run out. Each has
    // a visit of its own, under the configuration set above.
    for (const bool isBought : {true, false}) {
        OfferVisit visit;
        const char* icon = isBought ? "StarterPack/Button" : "SpecialPackIcon/Button";
        const char* window = isBought ? "StarterPackResources" : "SpecialPack";
        EXPECT_FALSE(visit.IsShown(icon));
        visit.Offers().ShowOffer(isBought ? OfferType::StarterPackResources : OfferType::SpecialPack, {});
        visit.Play(0.5);
        visit.Press("CloseOffer");
        visit.Play(0.6);
        // The icon has to bring the window back, otherwise the purchase below would find nothing
        // to press.
        visit.Press(icon);
        visit.Play(0.5);
        if (isBought) {
            visit.Press(std::string(window) + "/Buy");
            visit.Play(5);
            visit.Press("LootboxWindow/Continue");  // she has seen what was in it
            visit.Play(0.5);
        } else {
            // 49 hours are more than the pack lasts, so both its icon and its window have to be
            // gone.
            visit.ComeBack(TimeSpan::FromHours(49));
            visit.Play(1);
        }
        EXPECT_FALSE(visit.IsShown(icon));
        EXPECT_FALSE(visit.IsShown(window));
        visit.ExpectNone();
    }
}

/// She sees the pack in the shop long before its offer comes.
TEST(Offers, OfTimedPacksHaveNoClockBeforeTheirQuest) {
    // Written out in full, because BeginWithOffers brings a Database entry of its own and this
    // test needs another one.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0}},
        "OfferSettings": {"Database": "{\"_appearsData\": [{\"_offerType\": 82, )"
                           R"(\"_requiredTaskId\": \"task_first_boss\"}]}"}}})");
    OfferVisit visit;
    // The two looks are three days apart. The starter pack's time has run out by the second, while
    // the special pack is still for sale, as seeing it in the shop didn't start its clock.
    for (int look = 0; look < 2; ++look) {
        visit.Press("ShopButton/Button");
        visit.Play(1.5);
        EXPECT_TRUE(visit.IsShown("special_pack/Buy"));
        EXPECT_EQ(visit.IsShown("starter_pack"), look == 0) << "this one had a day";
        visit.Press("CloseShop");
        visit.Play(1.5);
        EXPECT_FALSE(visit.IsShown("SpecialPackIcon/Button")) << "it would lead nowhere";
        visit.ComeBack(TimeSpan::FromDays(3));
        visit.Play(0.5);
    }
}

// After the second wave an offer is due, and from then on each step puts another obstacle in its
// way before the last one is gone long enough. That way each expectation tests one reason to wait.
// An offer that slipped through early would also spoil the limits checked at the end.
TEST(Offers, ThatNobodyAskedForComeOnlyInACalmMoment) {
    BeginWithOffers();
    OfferVisit visit;
    // A whole wave, during which no offer may open. It ends with the completion, from which the
    // next calm moment can begin.
    const auto wave = [&] {
        visit.Messages().Publish(TDWaveStartedBroadcast{});
        visit.Play(5);
        EXPECT_FALSE(visit.Offers().IsAnyShown());
        visit.Messages().Publish(TDWaveCompletedBroadcast{});
    };
    wave();
    // One completed wave isn't enough, however calm it is.
    visit.Play(3);
    EXPECT_FALSE(visit.Offers().IsAnyShown());
    wave();
    // Just one second, so that the control is taken before the offer has had time to open.
    visit.Play(1);
    HeroControl control("a look at something");
    control.Take();
    visit.Play(3);
    EXPECT_FALSE(visit.Offers().IsAnyShown());
    control.Release();
    visit.Hand().PressKey(SDLK_a);
    visit.Play(3);
    EXPECT_FALSE(visit.Offers().IsAnyShown()) << "she runs";
    visit.Hand().ReleaseKey(SDLK_a);
    visit.Play(1.5);
    EXPECT_FALSE(visit.Offers().IsAnyShown()) << "she may go on in a moment";
    // The orb lies 8 away, out of her reach while she stands still, so it stays there for the ten
    // seconds.
    const Vector3 orb = visit.Hero().GetPosition() + Vector3::Forward * 8;
    visit.Get<IExperienceSpawner>().SpawnAt(orb, 1, visit.Get<ICharacterLevelSystem>());
    visit.Play(10);
    EXPECT_FALSE(visit.Offers().IsAnyShown()) << "something lies there for her";
    // Announced before she fetches the orb, so that there is no calm moment between the two
    // reasons to wait.
    visit.Messages().Publish(TDWaveAnnouncedBroadcast{});
    visit.WalkTo(orb);
    visit.Play(5);
    EXPECT_FALSE(visit.Offers().IsAnyShown()) << "the next wave comes soon";
    wave();
    visit.Play(5);
    EXPECT_TRUE(visit.IsShown("BioCoreStartValue"));
    visit.Press("CloseOffer");
    // Four more waves would be enough for another offer, but this raid has had its own. After the
    // return a new raid begins on the same day, and the daily limit holds it back.
    for (int i = 0; i < 4; ++i) wave();
    visit.Play(12);
    EXPECT_FALSE(visit.Offers().IsAnyShown()) << "one in each raid";
    visit.ComeBack();
    for (int i = 0; i < 2; ++i) wave();
    visit.Play(12);
    EXPECT_FALSE(visit.Offers().IsAnyShown()) << "and one a day";
}

TEST(Offers, LeaveHerAloneWithThePanelOfATurret) {
    BeginWithOffers();
    OfferVisit visit;
    const Vector3 beside{59, 0, 3.2f};
    // With the checkpoint saved here, the return puts her about 4.4 from the build spot, close
    // enough to walk to it and still outside its panel.
    visit.Get<ILevelSaveService>().SaveCheckPoint(beside);
    visit.ComeBack();
    visit.WalkTo({62, 0, 0}, 1.6f);
    // Two completions make an offer due without playing the waves.
    for (int i = 0; i < 2; ++i) visit.Messages().Publish(TDWaveCompletedBroadcast{});
    visit.Play(12);
    EXPECT_TRUE(visit.IsShown("BuildSpots/Build/Order"));
    EXPECT_FALSE(visit.Offers().IsAnyShown());
    // She just walks away and the offer comes, so the panel had only delayed it.
    visit.WalkTo(beside);
    visit.Play(10);
    EXPECT_TRUE(visit.Offers().IsAnyShown());
}

TEST(Offers, WaitForHerAnswerToAQuestion) {
    BeginWithOffers();
    OfferVisit visit;
    const Ref<SceneObject> boss = Build(R"({"prefab": "@Gameplay/InformZone", "components": [
        {"type": "InformTriggerObjectController", "InformTriggerData": {"type": "InformTriggerData",
         "IsButtonEnabled": true, "ButtonText": {"LocalizationObject": "@Texts/inform.fight"}}}]})");
    // The zone is put where she stands, so the question opens without a walk.
    boss->Transform().SetPosition(visit.Hero().GetPosition());
    for (int i = 0; i < 2; ++i) visit.Messages().Publish(TDWaveCompletedBroadcast{});
    visit.Play(12);
    EXPECT_TRUE(visit.IsShown("InformPanel/Action"));
    EXPECT_FALSE(visit.Offers().IsAnyShown());
    // Switching the zone off stands for her answer. The offer leaves a second for what follows
    // from it, and then has to come within five.
    boss->SetActive(false);
    visit.Play(1);
    EXPECT_FALSE(visit.Offers().IsAnyShown()) << "what she has answered begins";
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.Offers().IsAnyShown(); }, 5));
}

TEST(Offers, FollowAQuestWhenItsHintsAreOver) {
    // Three offers are listed for this quest, but just one comes: after Toolx2 has been closed,
    // nothing may follow.
    BeginWithOffers(R"(, "TaskCompletionEntries": "{\"Items\": [{\"TaskId\": \"task_cut_saplings\", )"
                    R"(\"OfferTypes\": [2, 71, 72]}]}")");
    OfferVisit visit({.FramesPerSecond = 30, .HasQuests = true});
    const auto isDone = [&](const char* quest) { return visit.Get<ITaskProvider>().IsTaskCompleted(quest); };
    while (!isDone("task_cut_saplings")) {
        // There may be no current task between two quests, so the loop then just lets time pass.
        if (ITask* task = visit.Get<ITaskProvider>().CurrentTask()) task->Complete(false);
        visit.Play(0.5);
        ASSERT_FALSE(visit.Offers().IsAnyShown() && !isDone("task_cut_saplings"));
    }
    // PlayUntil gives false when its time is over, so this asks for nine quiet seconds. The offer
    // then has up to 25 more.
    EXPECT_FALSE(visit.PlayUntil([&] { return visit.Offers().IsAnyShown(); }, 9)) << "she looks at what she has done";
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.Offers().IsAnyShown(); }, 25));
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("Toolx2"));
    visit.Press("CloseOffer");
    visit.ExpectNone();
}

/// The first quest ends while she still runs.
TEST(Offers, WaitUntilSheHasTimeForThem) {
    BeginWithOffers(R"(, "TasksOffers": "{\"StartTask\": 1, \"TasksCooldown\": 1, )"
                    R"(\"PropositionInfo\": [{\"OfferType\": 2}]}")");
    OfferVisit visit({.FramesPerSecond = 30, .HasQuests = true});
    const auto newcomer = New<Newcomer>(visit);
    // The newcomer plays four steps a second until the quest is done. Afterwards nobody calls Act,
    // so she comes to rest and the offer finds its moment.
    while (!visit.Get<ITaskProvider>().IsTaskCompleted("task_first_steps")) {
        newcomer->Act();
        visit.Play(0.25);
    }
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.Offers().IsAnyShown(); }, 25));
}

TEST(Offers, FillTheTankOverTheRaidMap) {
    BeginWithOffers();
    OfferVisit visit;
    visit.Give("Gems", 100);
    auto& fuel = visit.Get<IFuelService>();
    // Empties the tank, so that the first purchase has to fill all of it.
    fuel.TryConsumeFuel(fuel.CurrentFuel());
    const int full = fuel.MaxFuel();
    visit.Get<UISMController>().OpenRaidMapUI();
    visit.Play(0.5);
    visit.Messages().Publish(UIInformerClickedBroadcast{UIInformerMessageType::NoEnergy});
    visit.Play(0.5);
    // With a tank of size 0, the comparison below would hold without any purchase.
    ASSERT_GT(full, 0);
    visit.Press("FuelFullTank/Buy");
    visit.Play(2);
    EXPECT_EQ(fuel.CurrentFuel(), full);
    // The empty tank has cost 70 of the 100 gems. Further down 10 missing units cost 10, so the
    // price follows what is missing, and a full tank costs nothing.
    EXPECT_EQ(visit.CountOf("Gems"), 30);
    EXPECT_FALSE(visit.Offers().IsAnyShown());
    visit.Messages().Publish(UIInformerClickedBroadcast{UIInformerMessageType::NoEnergy});
    visit.Play(0.5);
    visit.Press("FuelFullTank/Buy");
    visit.Play(1);
    EXPECT_EQ(visit.CountOf("Gems"), 30) << "it is full";
    fuel.TryConsumeFuel(10);
    visit.Press("FuelFullTank/Buy");
    visit.Play(1);
    EXPECT_EQ(visit.CountOf("Gems"), 20) << "as canisters cost";
}

TEST(Offers, GiveAFewCoinsForAVideo) {
    BeginWithOffers();
    OfferVisit visit;
    // She is told that 200 coins are missing, but the video pays a fixed 500, and she had none
    // before.
    visit.Messages().Publish(ResourceShortageMessage{visit.Resource("Coins"), 200});
    visit.Play(1);
    visit.Press("SoftResourceOffer1/Video");
    visit.Play(6);
    EXPECT_EQ(visit.CountOf("Coins"), 500);
    visit.ExpectNone();
}

TEST(Offers, PayForAVideoThoughTheyWereClosedMeanwhile) {
    BeginWithOffers();
    OfferVisit visit;
    // The phone comes first because the adverts keep working with it. Locals are destroyed in
    // reverse order, so it also outlives them.
    const auto phone = New<ScriptedAdverts>();
    const auto adverts = New<PublisherAds>(*phone);
    adverts->Init({.rewarded_id = "video"});
    phone->Ready = {"video"};
    visit.Messages().Publish(ResourceShortageMessage{visit.Resource("Coins"), 200});
    visit.Play(1);
    visit.Press("SoftResourceOffer1/Video");
    visit.Press("SoftResourceOffer1/CloseOffer");
    visit.Play(1);
    // The advert reports its steps only now, a second after the offer was closed. The reward has
    // to be paid though its window is gone.
    for (const AdStep step : {AdStep::Displayed, AdStep::Rewarded, AdStep::Hidden}) {
        phone->OnEvent({.Step = step, .Unit = "video"});
    }
    visit.Play(3);
    EXPECT_EQ(visit.CountOf("Coins"), 500);
}

TEST(Offers, LetNoSecondTapThroughToWhatIsSoldBeneath) {
    BeginWithOffers();
    OfferVisit visit;
    visit.Press("Money/Coins");
    visit.Play(1.5);
    visit.Offers().ShowGemOffer(1, {});
    visit.Play(0.5);
    // A point 60 to the left of the middle, where both the offer's button and the one beneath can
    // be hit.
    const Vector2 buy = visit.PlaceOf("GemPack1/Buy") - Vector2{60, 0};
    RectTransform& list = *visit.Element("SuppliesList")->Owner().Get<ScrollView>()->Content();
    // Scrolls the list until the button of soft_3 is at the same height as the offer's. It then
    // lies right under the place that is tapped.
    list.SetAnchoredPosition(list.AnchoredPosition() + Vector2{0, buy.Y - visit.PlaceOf("soft_3/Buy").Y});
    visit.Play(0.1);
    visit.TapTwice(buy);
    visit.Play(1);
    // The first tap buys the pack and the second must do nothing. Had it gone through, 100 gems
    // would be missing, as they are after the single tap below.
    EXPECT_EQ(visit.CountOf("Gems"), 160);
    visit.Hand().Press(buy);
    visit.Play(0.08);
    visit.Hand().Release(buy);
    visit.Play(0.1);
    EXPECT_EQ(visit.CountOf("Gems"), 60) << "it lay there";
}

TEST(Offers, ArentAnsweredByTheSecondTapOnWhatSheCantPay) {
    BeginWithOffers();
    OfferVisit visit({.Size = {1080, 1920}});
    visit.Press("ShopButton/Button");
    visit.Play(1.5);
    visit.Press("CallsTab");
    visit.Play(0.5);
    // The first tap opens the offer, and the second would either close it or buy the pack. So the
    // offer has to be there still, with no gems gained.
    for (const char* button : {"orbs_1/Buy", "orbs_2/Buy"}) {  // beside the offer, and beneath what it sells
        visit.TapTwice(visit.PlaceOf(button));
        visit.Play(1);
        EXPECT_EQ(visit.CountOf("Gems"), 0);
        ASSERT_TRUE(visit.IsShown("GemPack1/CloseOffer")) << button;
        visit.Press("GemPack1/CloseOffer");
        visit.Play(1);
    }
}

TEST(Offers, ArentAnsweredByAPressThatWasOnItsWay) {
    BeginWithOffers();
    OfferVisit visit;
    // This first opening only serves to find out where the button is, since the real one below has
    // to be pressed before there is time to look.
    visit.Offers().ShowGemOffer(1, {});
    visit.Play(1);
    const Vector2 buy = visit.PlaceOf("GemPack1/Buy");
    visit.Press("GemPack1/CloseOffer");
    visit.Play(1);
    visit.Offers().ShowGemOffer(1, {});
    // The first press comes 0.2 seconds after the opening and is ignored. The second comes at
    // about 0.7 seconds and buys the pack with its 160 gems.
    for (const int gems : {0, 160}) {
        visit.Play(0.2);
        visit.Hand().Press(buy);
        visit.Play(0.08);
        visit.Hand().Release(buy);
        visit.Play(0.2);
        EXPECT_EQ(visit.CountOf("Gems"), gems);
    }
}

TEST(Offers, GreetHerOnceADay) {
    BeginWithOffers(R"(, "LoginOffers": "{\"StartTask\": 0, \"ShowOffersCount\": 1, )"
                    R"(\"PropositionInfo\": [{\"OfferType\": 81}, {\"OfferType\": 82}]}")");
    OfferVisit visit;
    // Waits up to 65 seconds. After the 50 quiet ones this leaves the greeting enough time, and on
    // a return the same day it shows that none comes.
    const auto isGreeted = [&] { return visit.PlayUntil([&] { return visit.Offers().IsAnyShown(); }, 65); };
    visit.Play(50);
    EXPECT_FALSE(visit.Offers().IsAnyShown()) << "she has only just come";
    EXPECT_TRUE(isGreeted());
    visit.ComeBack();
    EXPECT_FALSE(isGreeted());
    visit.ComeBack(TimeSpan::FromHours(25));
    EXPECT_TRUE(isGreeted());
}

/// It comes by itself after her first advert, and never again. From then on a button on the display leads to it.
TEST(Offers, OfAGameWithoutAdvertsCanBeTakenLater) {
    OfferVisit visit({.FramesPerSecond = 30, .Adverts = AdvertPlay::Show});
    // Reaching the milestone by hand saves her the way to the first advert.
    visit.Get<IMilestonesService>().Reach(InterstitialMilestones::FIRST_INTERSTITIAL_UNLOCKED);
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("AdvertCard"); }, 60));
    visit.Press("AdvertCard/Close");
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("NoAds/CloseOffer"); }));
    visit.Play(0.5);
    visit.Press("NoAds/CloseOffer");
    visit.Play(1);
    // The offer has been closed and doesn't return by itself, so the button is the way back to it.
    visit.Press("NoAdsButton/Button");
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("NoAds/Buy"));
}

TEST(Offers, OfAGameWithoutAdvertsComeOnlyWhereThereAreSome) {
    OfferVisit visit;
    visit.Get<INoAdsPurchaseLogic>().MarkNoAdsOfferShown();  // she had them at another start
    // The flag would bring the button on this return, but this visit has no adverts, so there is
    // nothing to sell.
    visit.ComeBack();
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("NoAdsButton/Button"));
    EXPECT_FALSE(visit.Offers().ShowNoAdsOffer());
}

TEST(Offers, ComeNotBeforeTheFirstCall) {
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0}}}})");
    OfferVisit visit;
    // Goes through all types, so a new one is held to this rule without a change here.
    for (const OfferType offer : ValuesOf<OfferType>()) EXPECT_FALSE(visit.Offers().ShowOffer(offer, {}));
    visit.ExpectNone();
    // The amount decides the pack: 1 missing gem brings GemPack1, but its 160 wouldn't cover 200,
    // so GemPack2 comes.
    visit.Offers().ShowGemOffer(200, {});
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("GemPack2")) << "but for gems";
}

/// Set CINDERHOLD_PICTURES to a folder to look at them there; CINDERHOLD_SCREEN and CINDERHOLD_LANGUAGE as elsewhere.
TEST(Offers, AllShowWhatTheyCost) {
    BeginWithOffers();
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    Vector2Int size{1920, 1080};
    // A text that doesn't begin with a number leaves the default size as it is.
    if (const char* asked = std::getenv("CINDERHOLD_SCREEN")) std::sscanf(asked, "%dx%d", &size.X, &size.Y);
    OfferVisit visit(
        {.Size = size, .HasPictures = folder != nullptr, .FramesPerSecond = 30, .Adverts = AdvertPlay::Show});
    if (const char* language = std::getenv("CINDERHOLD_LANGUAGE")) {
        Prefs::Set("language_key", std::string_view(language));
        // The return makes the game start again with the language that was just stored.
        visit.ComeBack();
    }
    // The elements are found by the name of the enum value, so a new type needs a window of the
    // same name with a price and a CloseOffer button.
    for (const OfferType offer : ValuesOf<OfferType>()) {
        const std::string name(NameOf(offer));
        SCOPED_TRACE(name);
        ASSERT_TRUE(visit.Offers().ShowOffer(offer, {}));
        visit.Play(0.5);
        // An offer that can be had for a video shows its text on that button, the others have a
        // price on Buy.
        const char* price = visit.IsShown(name + "/Video") ? "/Video/Text" : "/Buy/Price";
        EXPECT_FALSE(visit.TextOf(name + price).empty());
        if (folder) visit.SavePicture(std::filesystem::path(folder) / (name + ".png"));
        // Each is closed before the next, or they would cover one another.
        visit.Press(name + "/CloseOffer");
        visit.Play(0.5);
    }
    visit.ExpectNone();
}

}  // namespace
}  // namespace game
