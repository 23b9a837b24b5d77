/*
 * Checks gems, coins, tokens and plain resources as money: adding and spending a currency, paying
 * a price list as a whole, merging prices and writing counts short. The fixture builds an
 * EconomyGame on wiped saves, and the tests use the services it resolves. What a service did is
 * read back as text, with messages in News() and analytics in Reports(). Reading either one
 * empties it, so a check covers what happened since the last reading. Prices find their payment
 * module by IdentificationType(), which the star types use to add a kind of their own.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Json.h"
#include "game/assets/SOLoader.h"
#include "game/economy/BigNumberFormatter.h"
#include "game/economy/currency/HardCurrencyService.h"
#include "game/economy/currency/IGemCurrencyService.h"
#include "game/economy/currency/ISoftCurrencyService.h"
#include "game/economy/payment/IPaySummarizer.h"
#include "game/economy/payment/IPaymentService.h"
#include "game/economy/payment/PayData.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/save/ISaveService.h"
#include "support/EconomyGame.h"

namespace game {
namespace {

class Payments : public testing::Test {
protected:
    // The member Game is built before this body runs, so it may have read what an earlier test
    // saved. Wiping the saves and building a second game makes the counts start from nothing.
    Payments() {
        Game->Get<ISaveService>().WipeAll();
        Game.reset();
        Game.emplace();
    }
    IResourcesService& Store() { return Game->Get<IResourcesService>(); }
    IPaymentService& Pay() { return Game->Get<IPaymentService>(); }
    IHardCurrencyService& Money() { return Game->Get<IHardCurrencyService>(); }
    // Reads News() only to throw it away, so that the stock a test starts with doesn't turn up in
    // its next check.
    void Own(const Ptr<ResourceData>& resource, int count) {
        Store().AddResource(resource, count);
        Game->News();
    }
    Ptr<IPayData> Of(const Ptr<ResourceData>& resource, int amount) { return New<ResourcePayData>(resource, amount); }

    std::optional<EconomyGame> Game{std::in_place};
};

TEST_F(Payments, TellMoneyInMessagesOfItsOwnAndToTheAnalytics) {
    Money().AddGems(5, "gift", 0);
    EXPECT_EQ(Game->News(), "Gems(5) gems=5 gems+5 ");
    // A silent gain sends no message but is still reported. A gain with a delay is counted and
    // reported at once and only its message waits: the report already says 5 + 10 + 1 = 16 before
    // the 1.5 s are over.
    Game->Get<IGemCurrencyService>().AddGemsSilent(10, "chest");
    EXPECT_EQ(Game->News(), "");
    Money().AddGems(1, "late", 1.5f);
    EXPECT_EQ(Game->News(), "");
    EXPECT_EQ(Game->Reports(), "hard+5=5@gift hard+10=15@chest hard+1=16@late ");
    Game->Step(1.6f);
    EXPECT_EQ(Game->News(), "Gems(16) gems=16 gems+1 ");

    Own(Game->Coins, 30);
    // Spending more than is owned stops at 0, while the messages and the report name the full 50
    // asked for. The 30 coins from Own() left no report, as they came through the resource service
    // and not through a currency.
    Money().SpendCoins(50, "slot");
    EXPECT_EQ(Game->News(), "Coins(0) coins=0 coins-50 removed(coins 50 0) ");
    EXPECT_EQ(Game->Reports(), "soft-50=0@slot ");
    Money().AddDrawTokenPremium(2, 0);
    EXPECT_EQ(Game->News(), "PremiumDrawToken(2) premium=2 premium+2 ");

    // Amounts of 0 or less are ignored, with neither message nor report. An empty stock is enough
    // for 0 but not for 1.
    Money().AddGems(0, "nothing", 0);
    Money().SpendGems(-3, "nothing");
    Money().AddGachaCoins(0, 0);
    EXPECT_EQ(Game->News() + Game->Reports(), "");
    EXPECT_TRUE(Money().IsGachaCoinsEnough(0));
    EXPECT_FALSE(Money().IsGachaCoinsEnough(1));
}

/// Each operation of the facade must reach its own currency.
TEST_F(Payments, ReachEveryCurrencyThroughTheFacade) {
    auto& money = Money();
    // The six amounts differ, so an operation that reached another currency would show in
    // counts(), which lists them in the same order.
    money.AddCoins(1, "test", 0);
    money.AddGems(2, "test", 0);
    money.AddDrawTokenDefault(3, 0);
    money.AddDrawTokenAdvanced(4, 0);
    money.AddDrawTokenPremium(5, 0);
    money.AddGachaCoins(6, 0);
    const auto counts = [&] {
        return std::vector{money.CoinsCount(),
                           money.GemsCount(),
                           money.SilverGachaKeysCount(),
                           money.GoldGachaKeysCount(),
                           money.PremiumGachaKeysCount(),
                           money.GachaCoinsCount()};
    };
    EXPECT_THAT(counts(), testing::ElementsAre(1, 2, 3, 4, 5, 6));
    const bool enough[] = {money.IsCoinsEnough(1),
                           money.IsGemsEnough(2),
                           money.IsDrawTokenBasicEnough(3),
                           money.IsDrawTokenAdvancedEnough(4),
                           money.IsIsDrawTokenPremiumEnough(5),
                           money.IsGachaCoinsEnough(6)};
    EXPECT_THAT(enough, testing::Each(true));
    // Owning the exact amount was enough above; one more than that must be refused.
    const bool tooMuch[] = {money.IsCoinsEnough(2),
                            money.IsGemsEnough(3),
                            money.IsDrawTokenBasicEnough(4),
                            money.IsDrawTokenAdvancedEnough(5),
                            money.IsIsDrawTokenPremiumEnough(6),
                            money.IsGachaCoinsEnough(7)};
    EXPECT_THAT(tooMuch, testing::Each(false));
    // Taking 1 from each currency must lower every place of the list by 1. Two operations sharing
    // a currency would lower one place by 2 and leave another as it was.
    money.SpendCoins(1, "test");
    money.SpendGems(1, "test");
    money.SpendDrawTokenDefault(1);
    money.SpendDrawTokenAdvanced(1);
    money.SpendDrawTokenPremium(1);
    money.SpendGachaCoins(1);
    EXPECT_THAT(counts(), testing::ElementsAre(0, 1, 2, 3, 4, 5));
    EXPECT_EQ(money.MoneyData(), Game->Coins);
    EXPECT_EQ(money.GemsData(), Game->Gems);
    EXPECT_EQ(money.SilverGachaKeysData(), Game->Basic);
    EXPECT_EQ(money.GoldGachaKeysData(), Game->Advanced);
}

TEST_F(Payments, TakeEverythingOrNothingAndSayWhatIsMissing) {
    EXPECT_TRUE(Pay().TryPayAll({}));
    Own(Game->Gems, 100);
    Own(Game->Wood, 10);
    Own(Game->Iron, 3);
    // The 100 gems cover either entry alone but not 60 + 50 = 110, so both are named. An entry
    // made without a place gets gem_pay.
    const PaymentResult gems = Pay().TryPayAllDetailed({New<GemPayData>(60), New<GemPayData>(50, "forge")});
    EXPECT_EQ(gems.Message, "Unable to pay: GemPayData Amount:60 Place:gem_pay; GemPayData Amount:50 Place:forge");
    EXPECT_EQ(gems.UnpayableData.size(), 2u);
    // The verdict falls per kind of price. The 5 wood could be paid from 10, yet they are named
    // along with the 8 iron that can't be, while the gems are left out. The empty news below shows
    // that nothing was taken.
    const PaymentResult mixed = Pay().TryPayAllDetailed({Of(Game->Wood, 5), New<GemPayData>(5), Of(Game->Iron, 8)});
    EXPECT_EQ(mixed.Message,
              "Unable to pay: ResourcePayData Resource ID:1 Amount:5; ResourcePayData Resource ID:2 Amount:8");
    EXPECT_EQ(Game->News(), "");

    // The news is grouped by kind and not by the order of the price: both resources come first,
    // then the gems that stood between them. Only the gems are reported to the analytics.
    const PaymentResult paid = Pay().TryPayAllDetailed({Of(Game->Wood, 5), New<GemPayData>(5), Of(Game->Iron, 3)});
    EXPECT_TRUE(paid.Success());
    EXPECT_EQ(paid.Message, "Payment successful.");
    EXPECT_EQ(Game->News(),
              "wood=5 wood-5 removed(wood 5 5) iron=0 iron-3 removed(iron 3 0) "
              "Gems(95) gems=95 gems-5 removed(gems 5 95) ");
    EXPECT_EQ(Game->Reports(), "hard-5=95@gem_pay ");
}

/// Who hears of the first half of a payment finds the second one paid as well.
TEST_F(Payments, AreOverBeforeAnybodyHearsOfThem) {
    Own(Game->Wood, 5);
    Money().AddGems(10, "gift", 0);
    const auto buyer = New<Object>();
    // Starts as true so that the test also fails if the listener is never called.
    bool isSecondPaid = true;
    Game->Get<IMessagingService>().Subscribe<ResourceCountChangedMessage>(
        Bind(buyer.Get(), [&] { isSecondPaid = Pay().TryPayAll({New<GemPayData>(3)}); }), SubscriptionType::Permanent);
    // The listener runs once the change of the wood is told. If the gems were taken only after
    // that, it would still find 10 of them and could spend 3 that the outer payment counts on.
    EXPECT_TRUE(Pay().TryPayAll({Of(Game->Wood, 5), New<GemPayData>(10)}));
    EXPECT_FALSE(isSecondPaid);
    EXPECT_EQ(Money().GemsCount(), 0);
}

TEST_F(Payments, AddUpWhatAPriceAsksForSeveralTimes) {
    Own(Game->Wood, 7);
    Own(Game->Gems, 100);
    struct Case {
        const char* Name;
        PayList Price;
        bool IsPayable;
    };
    // There are 7 wood and 100 gems. Entries for the same thing are added up first: 5 + 5 = 10 is
    // too much, 5 + 2 = 7 just fits, and 60 gems asked for in both ways make 120. INT_MAX twice
    // would wrap to -2 in an int and look payable. Amounts below 0 count as 0, or else 9 - 5 = 4
    // wood and 120 - 50 = 70 gems would pass.
    const Case cases[] = {
        {"one resource in two entries", {Of(Game->Wood, 5), Of(Game->Wood, 5)}, false},
        {"just enough", {Of(Game->Wood, 5), Of(Game->Wood, 2)}, true},
        {"gems in both ways", {New<GemPayData>(60), Of(Game->Gems, 60)}, false},
        {"sums beyond an int", {New<GemPayData>(INT_MAX), New<GemPayData>(INT_MAX)}, false},
        {"resource sums beyond an int", {Of(Game->Wood, INT_MAX), Of(Game->Wood, INT_MAX)}, false},
        {"no discount by an amount below 0", {Of(Game->Wood, 9), Of(Game->Wood, -5)}, false},
        {"nor for gems", {New<GemPayData>(120), New<GemPayData>(-50)}, false},
    };
    for (const Case& each : cases) EXPECT_EQ(Pay().CanPayAll(each.Price), each.IsPayable) << each.Name;
    // A price of nothing but 0 and less is paid, and it must not hand out 5 wood in doing so.
    EXPECT_TRUE(Pay().TryPayAll({Of(Game->Wood, -5), Of(Game->Wood, 0)}));
    EXPECT_EQ(Store().GetResourceCount(Game->Wood), 7);
}

struct StarPayData : Object, IPayData {
    const std::type_info& IdentificationType() const override { return typeid(StarPayData); }
    std::string ToDebugLog() const override { return "a star"; }
};
// Returns the same type as StarPayData does, and by that the service matches the module with its
// prices.
struct StarModule : Object, IPaymentModule {
    const std::type_info& IdentificationType() const override { return typeid(StarPayData); }
    bool CanPay(const PayList&) const override { return true; }
    // Adds up the lengths of the lists it is handed, not the number of calls.
    void Pay(const PayList& price) override { Paid += static_cast<int>(price.size()); }
    int Paid = 0;
};
// Claims to be a gem price without deriving from BaseGemPayData, so trusting its
// IdentificationType() must end in an exception and not in a wrong cast.
struct Impostor : StarPayData {
    const std::type_info& IdentificationType() const override { return typeid(BaseGemPayData); }
};

TEST_F(Payments, LearnNewKindsOfPrices) {
    const Ptr<IPayData> star = New<StarPayData>();
    // A price whose type has no module can't be paid, and the refusal describes it by its
    // ToDebugLog().
    EXPECT_FALSE(Pay().CanPay(star));
    EXPECT_EQ(Pay().TryPayAllDetailed({star}).Message, "Unable to pay: a star");
    const auto module = New<StarModule>();
    Pay().RegisterModule(*module);
    EXPECT_TRUE(Pay().TryPayAll({star, New<GemPayData>(0)}));
    EXPECT_EQ(module->Paid, 2);
    // A type that already has a module can't be registered again.
    EXPECT_THROW(Pay().RegisterModule(*module), std::logic_error);
    EXPECT_THROW(Pay().CanPay(New<Impostor>()), std::logic_error);
}

TEST_F(Payments, MergePricesFromSeveralSources) {
    const auto& summarizer = Game->Get<IPaySummarizer>();
    std::string text;
    // Gems become one entry of 10 + 15 = 25, which loses the place "forge", and wood one of 5 + 2
    // = 7. Iron stops at INT_MAX instead of overflowing by 1. The star is of a kind that can't be
    // merged, so it is kept as it is and moves to the end.
    for (const Ptr<IPayData>& entry :
         summarizer.Summarize({New<GemPayData>(10, "forge"), Of(Game->Wood, 5), New<StarPayData>(), New<GemPayData>(15),
                               Of(Game->Wood, 2), Of(Game->Iron, 1), Of(Game->Iron, INT_MAX)})) {
        text += entry->ToDebugLog() + "\n";
    }
    EXPECT_EQ(text,
              "GemPayData Amount:25 Place:gem_pay\n"
              "ResourcePayData Resource ID:1 Amount:7\n"
              "ResourcePayData Resource ID:2 Amount:2147483647\n"
              "a star\n");
    // Shares the base class of resource prices but isn't a ResourcePayData. Summarize() throws for
    // it instead of dropping it from the price.
    struct OtherResource : BaseResourcePayData {
        int GetResource() const override { return 1; }
        int GetAmount() const override { return 1; }
    };
    EXPECT_THROW(summarizer.Summarize({New<OtherResource>()}), std::bad_cast);
}

TEST_F(Payments, WriteLargeCountsShort) {
    BigNumberFormatter formatter(Game->Get<ISOLoader>());
    formatter.Initialize();  // the content isn't there, so its defaults count
    // Three digits are kept, so 1234 gives 1.23k and 12345 gives 12.3k. The suffix is chosen
    // before rounding: 999999 is below a million, stays with k and rounds to 1000k. Numbers below
    // 0 are written in full.
    for (const auto& [number, text] : std::initializer_list<std::pair<int, const char*>>{
             {0, "0"},
             {999, "999"},
             {1000, "1.00k"},
             {1234, "1.23k"},
             {12345, "12.3k"},
             {123456, "123k"},
             {999999, "1000k"},
             {1000000, "1.00M"},
             {INT_MAX, "2147M"},
             {-5000, "-5000"},
         }) {
        EXPECT_EQ(formatter.Format(number), text);
    }

    const auto config = New<BigNumberFormatterConfig>();
    Json::ReadInto(R"({"SignificantDigits": 0, "Thresholds": [{"Threshold": 500, "Divisor": 1000, "Suffix": "k"}]})",
                   *config, Json::Mode::Content);
    AssetStore::Current().Put("BigNumberFormatterConfig", config);
    // The formatter takes in its config only here, so it must be initialised again after the
    // Put(). Then 2500 / 1000 = 2.5 is written without decimals, and the half rounds up to 3.
    formatter.Initialize();
    EXPECT_EQ(formatter.Format(2500), "3k");
}

}  // namespace
}  // namespace game
