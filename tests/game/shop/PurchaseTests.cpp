/*
 * Buys products through tiles on a test page, with the desktop store giving the answer a test asks
 * for, and checks what she gets, what the tiles say next and what is left after restarts and days
 * away. The store's outcome is shared by the tests, so it is back at success when a test ends.
 * After a return the page has to be built again before its tiles can be looked at.
 */
#include "engine/phone/DesktopStore.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/home/stations/IFuelService.h"
#include "game/inventory/IInventoryService.h"
#include "game/publisher/PublisherLink.h"
#include "game/save/ISaveService.h"
#include "game/shop/purchases/TimedResourcePurchases.h"
#include "game/shop/tiles/BuyButton.h"
#include "support/RemoteBalance.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

/// All tiles on one page, over the camp.
struct Market : Visit {
    Market() : Visit({.Size = {2400, 2000}, .HasTestScenes = true, .Adverts = AdvertPlay::Show}) { Enter(); }
    void Enter() {
        Build(R"({ "prefab": "@Gallery/Purchases" })");
        Play(0.3);
    }
    void Buy(const std::string& product) {
        Press(product + "/Buy");
        Play(0.1);
    }
};

TEST(Purchases, AreNoSlip) {
    Market market;
    // With this outcome the store asks first, on a sheet. The first round leaves it and the second
    // buys; the zero before the second answer also shows that leaving gave her nothing.
    DesktopStore::UseOutcome(PurchaseOutcome::Question);
    for (const char* answer : {"StoreSheet/Leave", "StoreSheet/Buy"}) {
        market.Buy("gems_1");
        market.Press("StoreSheet/Buy");  // the second half of a double tap
        market.Play(0.6);
        EXPECT_EQ(market.CountOf("Gems"), 0);
        market.Press(answer);
        market.Play(1);
    }
    EXPECT_EQ(market.CountOf("Gems"), 160);
    DesktopStore::UseOutcome(PurchaseOutcome::Success);
}

TEST(Purchases, AreHersInTheNextFrameAndAfterEveryRestart) {
    BeginWithConfiguration(
        R"({"game_config": {"OfferSettings": {"Database": "{}"}}})");  // timed packs have their clock
    Market market;
    EXPECT_EQ(market.TextOf("gems_1/Count"), "160");
    EXPECT_EQ(market.TextOf("gems_1/Price"), "0.99 <size=-10>USD</size>");

    // A refused purchase must not use up the doubled first pack: after both refusals the next one
    // still brings 160.
    for (const PurchaseOutcome outcome : {PurchaseOutcome::Failure, PurchaseOutcome::Cancellation}) {
        DesktopStore::UseOutcome(outcome);
        market.Buy("gems_1");
        EXPECT_EQ(market.CountOf("Gems"), 0);
    }
    DesktopStore::UseOutcome(PurchaseOutcome::Success);
    market.Buy("gems_1");
    EXPECT_EQ(market.CountOf("Gems"), 160);
    EXPECT_EQ(market.TextOf("gems_1/Count"), "80");
    EXPECT_FALSE(market.IsShown("gems_1/First"));
    EXPECT_EQ(market.TextOf("Money/Gems/Number"), "0") << "they are still on their way";
    market.Play(3);
    EXPECT_EQ(market.TextOf("Money/Gems/Number"), "160");

    // Each tank takes the place of the one before it, until the place is empty.
    auto tank = [&] { return market.Get<IFuelService>().MaxFuel(); };
    const int before = tank();
    const int interval = market.Get<IFuelService>().RegenIntervalSeconds();
    // These are totals above the first size, not steps: the three tanks add 20, 30 and 50, which
    // makes 100.
    for (const int more : {20, 50, 100}) {
        EXPECT_EQ(market.TextOf("fuel_max/What").contains("twice as fast"), more == 20) << "the others don't";
        market.Buy("fuel_max");
        EXPECT_EQ(tank(), before + more);
        market.Play(1);
    }
    EXPECT_FALSE(market.IsShown("fuel_max"));
    EXPECT_EQ(market.Get<IFuelService>().RegenIntervalSeconds(), interval / 2);

    market.Buy("tool_x2");
    market.Buy("no_ads_vip");
    // Counted after no_ads_vip, which brings gems and coins of its own.
    const int gems = market.CountOf("Gems");
    const int coins = market.CountOf("Coins");
    market.Buy("starter_pack");
    EXPECT_EQ(market.CountOf("Metal"), 40);
    EXPECT_EQ(market.CountOf("Gems"), gems + 100);
    EXPECT_EQ(market.CountOf("Coins"), coins + 800);
    EXPECT_EQ(market.Get<IInventoryService>().GetAllItems().back()->ID(), "rifle_1");
    market.ComeBack(TimeSpan::FromHours(12));
    EXPECT_EQ(tank(), before + 100);
    EXPECT_TRUE(market.Get<IToolX2BoostService>().IsBoostActive());
    EXPECT_TRUE(PublisherLink::HasAdSkip());
    market.Enter();
    for (const char* sold : {"tool_x2", "fuel_max", "no_ads", "no_ads_vip", "starter_pack"})
        EXPECT_FALSE(market.IsShown(sold)) << sold;
    EXPECT_TRUE(market.IsShown("special_pack"));

    // The larger tank fills while the game is closed, too.
    auto& fuel = market.Get<IFuelService>();
    // From an empty tank, what is there later is what has come back. With an interval of 360
    // seconds, halved to 180, four hours would give 14400 / 180 = 80.
    ASSERT_TRUE(fuel.TryConsumeFuel(fuel.CurrentFuel()));
    market.ComeBack(TimeSpan::FromHours(4));
    EXPECT_EQ(market.Get<IFuelService>().CurrentFuel(), 4 * 3600 / (interval / 2));

    // With the 12 and 4 hours before, it is about 6.4 days since the purchase, so the seventh and
    // last day has begun.
    market.ComeBack(TimeSpan::FromDays(5.75));
    market.Enter();
    EXPECT_TRUE(market.IsShown("no_ads_vip")) << "on its last day";
    EXPECT_FALSE(market.IsShown("no_ads"));
    EXPECT_FALSE(market.IsShown("special_pack")) << "its two days are over";
}

TEST(Purchases, ComeOnceForManyHastyTaps) {
    Market market;
    const int tank = market.Get<IFuelService>().MaxFuel();
    // Eight taps take 1.2 seconds. If each were a purchase, the gems would come to 160 + 7 * 80 =
    // 720.
    for (const char* tile : {"gems_1/Buy", "fuel_max/Buy"}) {
        for (int tap = 0; tap < 8; ++tap) {  // as a child does it
            market.Press(tile);
            market.Play(0.15);
        }
        market.Play(1);
    }
    EXPECT_EQ(market.CountOf("Gems"), 160);
    EXPECT_EQ(market.Get<IFuelService>().MaxFuel(), tank + 20) << "the next tank costs more";
}

TEST(Purchases, FollowRemoteRowsThatMakeSense) {
    // The rows are JSON in a string inside JSON, hence the escaped quotes. A bad number falls back
    // alone: 200 is taken, while -5 gives way to 80. A list that can't be read must not spoil the
    // others, and the largest int tries the sums and dates for overflow.
    BeginWithConfiguration(R"({"game_config": {
        "RemoteGemPurchases": "{\"Items\": [{\"ProductId\": \"gems_1\", \"FirstPrice\": 200, \"DefaultPrice\": -5, \"PackName\": \"Lucky Gems\"},)"
                           R"( {\"ProductId\": \"gems_7\", \"FirstPrice\": 9}, {\"ProductId\": \"gems_2\"}]}",
        "RemoteFuelMaxPurchases": "{\"Items\": [{\"ProductId\": \"fuel_max_1\", \"MaxFuelBonus\": 2147483647}]}",
        "RemoteNoAdsPurchases": "{\"Items\": [{\"ProductId\": \"no_ads_vip\", \"SkipDays\": 2147483647, \"ResourceId1\": 999}]}",
        "RemoteResourcePurchases": "broken"}})");
    Market market;
    EXPECT_EQ(market.TextOf("gems_1/Name"), "Lucky Gems");
    EXPECT_EQ(market.TextOf("gems_1/First"), "Next time: 80");
    EXPECT_EQ(market.TextOf("gems_2/Count"), "520");
    // Thousands are set apart by a space at which the line can't break.
    EXPECT_EQ(market.TextOf("gems_6/Count"), "10\u00A0500");
    market.Buy("gems_1");
    market.Buy("fuel_max");
    market.Play(1);
    market.Buy("fuel_max");
    market.Buy("no_ads_vip");
    // 200 from the remote first price and 400 from no_ads_vip, whose gems come although its row
    // names resource 999.
    EXPECT_EQ(market.CountOf("Gems"), 200 + 400);
    EXPECT_EQ(market.TextOf("gems_1/Count"), "80");
    EXPECT_GT(market.Get<IFuelService>().MaxFuel(), 0) << "the sum stays within its type";
    market.ComeBack(TimeSpan::FromDays(100'000));
    EXPECT_TRUE(PublisherLink::HasAdSkip()) << "for good";
}

TEST(Purchases, ForgetATimeThatBeganBeforeTheirOffer) {
    Visit visit;
    const auto pack = Assets::Load<IAPProductSO>("Products/special_pack");
    TimedResourcePurchasesSaveData earlier;
    earlier.Offers = {{pack->Id(), "2026-01-01T00:00:00.0000000Z"}};
    visit.Get<ISaveService>().Save(TimedResourcePurchasesSaveData::SaveKey, earlier);
    visit.ComeBack();
    EXPECT_FALSE(visit.Get<ITimedResourcePurchasesContext>().IsActivated(*pack));
    visit.Get<ITimedResourcePurchasesContext>().ActivateOffer(*pack);
    visit.ComeBack();
    EXPECT_TRUE(visit.Get<ITimedResourcePurchasesContext>().IsActivated(*pack)) << "once";

    const TimeSpan whole = visit.Get<ITimedResourcePurchasesContext>().GetRemainingTime(*pack);
    // The clock goes back 30 days, then on by the pack's whole time and an hour. With a pack of
    // two days it still stands about 28 days before the activation, and yet the offer has to be
    // over.
    visit.ComeBack(TimeSpan::FromDays(-30));
    visit.ComeBack(whole + TimeSpan::FromHours(1));
    EXPECT_TRUE(visit.Get<ITimedResourcePurchasesContext>().IsExpired(*pack)) << "though the clock had been wrong";
}

TEST(Purchases, ShowWhatAPriceWasBeforeItsDiscount) {
    const StorePrice price{.Amount = Decimal::From(4.99), .Currency = "USD"};
    // 4.99 / 0.5 = 9.98. For 1 there is no earlier price and the result is empty, so test it
    // before you dereference it.
    EXPECT_EQ(BuyButton::PriceText(*BuyButton::BeforeDiscount(price, 0.5f)), "9.98 <size=-10>USD</size>");
    EXPECT_FALSE(BuyButton::BeforeDiscount(price, 1));
}

}  // namespace
}  // namespace game
