/*
 * Tries the buttons that take panels, gems, keys or an advert, on a page built over the scene.
 * Shop binds a fake offer service and a fake advert pass, builds the page and sends pointer events
 * directly to a button. The long test keeps its own simple account of stock, prices and sales and
 * compares it with the game after random actions. The others check what a refused tap says, how
 * colours follow the stock, and what the page looks like with icons in flight.
 */
#include "FlightWorld.h"
#include "engine/animation/Tweens.h"
#include "engine/drawing/Drawing.h"
#include "engine/interface/controls/Button.h"
#include "engine/interface/pointer/PointerEvents.h"
#include "engine/screen/Window.h"
#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IAdSkipStateService.h"
#include "game/shop/IOfferService.h"
#include "game/ui/toolkit/ResourceShortageMessage.h"
#include "game/ui/toolkit/buttons/CostButton.h"
#include "game/ui/toolkit/buttons/PayButtons.h"
#include "game/ui/toolkit/curtain/SceneFaderController.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"
#include "game/ui/toolkit/tweens/DOAnimation.h"
#include "game/ui/toolkit/widgets/DefaultResourceCounter.h"

#include <cstdlib>

namespace game {
namespace {

constexpr int Panel = 11;
constexpr int Gems = 42;

struct Offers final : Object, IOfferService {
    bool ShowOffer(OfferType, Delegate<void()>) override { return false; }
    bool IsAnyShown() const override { return false; }
    // No offer is opened. The request is kept, so the test decides when, and how often, the
    // purchase is reported.
    void ShowGemOffer(int gemsCount, Delegate<void()> onSuccessBought) override {
        Missing = gemsCount;
        OnBought = std::move(onSuccessBought);
    }
    int Missing = 0;
    Delegate<void()> OnBought;
};

struct AdSkip final : Object, IAdSkipStateService {
    bool IsNoRewardAds() const override { return IsBought; }
    // Both other answers follow from IsBought, so a test has one switch to turn.
    bool IsUserHadSkipAds() const override { return IsNoRewardAds(); }
    bool OneDayToRewardedAdsExpire() const override { return IsNoRewardAds(); }
    void AddNoRewardAdsDays(TimeSpan) override {}
    bool IsBought = false;
};

/// A window that sells things, over the scene.
struct Shop : FlightWorld {
    Shop()
        : FlightWorld({1920, 1080}, [](Container& container) {
              container.Bind<IOfferService>().To<Offers>().Single();
              // Bound under its own type as well, so that a test can fetch the object and set
              // IsBought.
              container.Bind<IAdSkipStateService, AdSkip>().To<AdSkip>().Single();
          }) {
        Game.Build(R"({ "prefab": "@UI/Hud" })");
        // The content must be known before the next line asks for the prefab in it.
        AssetStore::Current().AddRoot("tests/content");
        Page = Game.Build(R"({ "prefab": "@Gallery/Payments" })");
        Game.Frame();
    }
    template <class T>
    T& Part() {
        return *Page->GetBelow<T>();
    }
    // The events go to the button itself, in the order a real pointer causes them. Where the
    // button lies and what covers it play no part.
    static void Tap(BaseButton& button) {
        button.OnPointerDown({});
        button.OnPointerUp({});
        button.OnPointerClick({});
    }
    // Set after the base class has built the game. The cast to a reference throws if another
    // service is bound.
    Offers& Offer = dynamic_cast<Offers&>(Game.Get<IOfferService>());
    Ref<SceneObject> Page;
};

/// A thumb that presses at random, while stock, prices and scenes change under it.
TEST(PricedButtons, TakeTheirPriceOrNothing) {
    Shop shop;
    // A fixed seed, so that a turn that fails can be played again.
    Random dice(18);
    auto& cost = shop.Part<CostButton>();
    auto& gems = shop.Part<GemsPayButton>();
    auto& keys = shop.Part<BaseGachaKeysButton>();
    const Ptr<ResourceData> panel = shop.Resource(Panel);
    const Ptr<ResourceData> token = Assets::Load<ResourceData>("Resources/BasicShard");

    // The plain rules.
    int stock[3] = {};
    // Index 0 is the cost button, 1 the gems and 2 the keys, in these arrays as well as in ids and
    // buttons. The callbacks count in sold, while expected is what the test works out by itself.
    int price[3] = {5, 5, 5};
    int sold[3] = {};
    int expected[3] = {};
    bool isOfferOpen = false;
    cost.OnSuccessBuy.Add(Bind([&] { ++sold[0]; }));
    gems.OnSucceeded.Add(Bind([&] { ++sold[1]; }));
    keys.OnSucceeded.Add(Bind([&] { ++sold[2]; }));
    const auto setPrice = [&](int which, int amount) {
        price[which] = amount;
        if (which == 0) cost.SetPrice({.Data = panel, .Capacity = amount});
        // A new price ends the offer that was open for the old one, so the account forgets it too.
        if (which == 1) gems.Initialize(amount), isOfferOpen = false;
        if (which == 2) keys.Initialize(amount);
    };
    const int ids[] = {Panel, Gems, token->ID};
    for (int which = 0; which < 3; ++which) setPrice(which, 5);

    for (int turn = 0; turn < 3000; ++turn) {
        const int which = dice.Range(0, 3);
        const int action = dice.Range(0, 100);
        // Of 100 throws, 70 are taps, 18 add stock, 6 change a price, 3 complete an offer and 3
        // unload the scene.
        if (action < 70) {
            BaseButton* const buttons[] = {&cost, &gems, &keys};
            Shop::Tap(*buttons[which]);
            // A price of 0 can be paid with nothing in stock, and such a tap counts as a sale.
            if (stock[which] >= price[which]) {
                stock[which] -= price[which];
                ++expected[which];
            } else if (which == 1) {
                // A gem button that can't be paid asks for an offer instead of refusing. In this
                // account the offer stays open until it is bought or the price changes.
                isOfferOpen = true;
            }
        } else if (action < 88) {
            const int amount = dice.Range(1, 20);
            shop.Store.AddResource(ids[which], amount);
            stock[which] += amount;
        } else if (action < 94) {
            setPrice(which, dice.Range(0, 15));
        } else if (action < 97) {
            shop.Game.Frame();
            shop.Game.Frame();
            // Worked out from the stock of this moment, which may have grown since the tap: a
            // price of 12 with 5 in stock leaves 7 to buy.
            const int missing = price[1] - stock[1];
            // A copy, so it can be called twice whatever happens to the stored one in between.
            const Delegate<void()> bought = shop.Offer.OnBought;
            // Nothing to complete without an open offer, or when added stock already covers the
            // price.
            if (!isOfferOpen || missing <= 0 || !bought) continue;
            shop.Store.AddResource(Gems, missing);
            bought();
            bought();  // the store tells it twice
            shop.Game.Frame();
            shop.Game.Frame();
            // Stock and purchase together make exactly the price, so nothing remains. The second
            // report must neither pay nor sell again.
            stock[1] = 0;
            ++expected[1];
            isOfferOpen = false;
            shop.Offer.OnBought = {};
        } else {
            shop.Game.Get<IMessagingService>().Publish(SceneUnloadingMessage{});
            // With the tweens ended no icon may stay in the air, and the comparison below shows
            // that stock and sales haven't changed.
            KillAll();
            ASSERT_TRUE(shop.Icons.Flying().empty());
        }
        // Compared after the turn, and the first difference stops the test, since later turns
        // would just repeat it.
        for (int i = 0; i < 3; ++i) {
            ASSERT_EQ(shop.Store.GetResourceCount(ids[i]), stock[i]) << "turn " << turn << ", button " << i;
            ASSERT_EQ(sold[i], expected[i]) << "turn " << turn << ", button " << i;
        }
        // Checked for the cost button alone; the gem button has to take a tap even when gems are
        // missing, because that opens the offer.
        ASSERT_EQ(cost.Owner().Get<Button>()->Interactable(), stock[0] >= price[0]) << "turn " << turn;
    }
    // Guards the test itself: without enough sales of each kind the comparisons above would prove
    // little.
    EXPECT_GT(std::min({sold[0], sold[1], sold[2]}), 100);
    shop.Game.Step(4);
    EXPECT_TRUE(shop.Icons.Flying().empty());
}

/// What a tap in vain does.
TEST(PricedButtons, SayWhatIsMissing) {
    Shop shop;
    auto& cost = shop.Part<CostButton>();
    const Ref<Label> price = cost.Owner().GetBelow<Label>();
    // Reads the message, then lets four seconds pass so that it has gone before the next tap. With
    // no message the text is empty.
    const auto said = [&] {
        const Ref<SceneObject> message = shop.Interface->FindBelow("Message");
        const std::string text = message ? message->GetBelow<Label>()->Text() : "";
        shop.Game.Step(4);
        return text;
    };
    shop.Store.AddResource(Panel, 3);
    cost.SetPrice({.Data = shop.Resource(Panel), .Capacity = 3});
    // Stock and price are both 3 here, so this is the colour of a price that can be paid.
    const Color white = price->Color();
    shop.Store.RemoveResource(Panel, 1);
    EXPECT_NE(price->Color(), white) << "in the very moment";
    Shop::Tap(cost);
    EXPECT_THAT(said(), testing::HasSubstr("Panel"));

    // 2 and 10 make 12, the number that must still be there after the refused tap below.
    shop.Store.AddResource(Panel, 10);
    EXPECT_EQ(price->Color(), white);
    bool isAllowed = false;
    cost.SetExternalInteractableCondition(
        {.Holds = Bind([&] { return isAllowed; }), .Error = Bind([] { return UIInformerMessageType::NeedMorePower; })});
    Shop::Tap(cost);
    EXPECT_EQ(said(), "Need more power");
    EXPECT_EQ(shop.Store.GetResourceCount(Panel), 12);
    isAllowed = true;
    // The condition reads a variable that the button can't watch, so the button has to be told to
    // ask again.
    cost.RefreshInteractable();
    Shop::Tap(cost);
    // The price of 3 is taken from 12 at once, while three icons are still on their way.
    EXPECT_EQ(shop.Store.GetResourceCount(Panel), 9);
    EXPECT_EQ(shop.Icons.Flying().size(), 3);

    auto& gems = shop.Part<GemsPayButton>();
    const Ref<Label> gemPrice = gems.Owner().GetBelow<Label>();
    gems.Initialize(5);
    // There are no gems yet, so this is the colour of a price that can't be paid.
    const Color red = gemPrice->Color();
    shop.Store.AddResource(Gems, 5);
    EXPECT_NE(gemPrice->Color(), red);

    int failed = 0;
    auto& advert = shop.Part<AdsButton>();
    advert.OnFailed.Add(Bind([&] { ++failed; }));
    Shop::Tap(advert);
    EXPECT_EQ(failed, 0) << "without a placement there is nothing to ask for";
    advert.Initialize("rew_test");
    Shop::Tap(advert);
    EXPECT_EQ(failed, 1);

    int succeeded = 0;
    advert.OnSucceeded.Add(Bind([&] { ++succeeded; }));
    shop.Game.Get<AdSkip>().IsBought = true;
    // Initialised again after the pass was switched on, so that the button takes up the new state.
    advert.Initialize("rew_test");
    EXPECT_FALSE(advert.Owner().FindBelow("Icon")) << "no advert, no sign of one";
    Shop::Tap(advert);
    EXPECT_EQ(succeeded, 1);
}

/// Set CINDERHOLD_PICTURES to a folder to look at the payments there, with icons on their way.
TEST(PaymentPictures, OnEveryScreen) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    if (!folder) GTEST_SKIP();
    Shop shop;
    const engine::Window window(*shop.Window, {.Title = "Payments", .Size = {1920, 1080}});
    shop.Store.AddResource(Panel, 12);
    shop.Part<CostButton>().SetPrice({.Data = shop.Resource(Panel), .Capacity = 7});
    shop.Part<GemsPayButton>().Initialize(40);
    shop.Part<BaseGachaKeysButton>().Initialize(3);
    shop.Part<DefaultResourceCounter>().SetResource(shop.Resource(Panel));
    // The counter gets its number by hand; it needn't agree with the 12 panels in stock.
    shop.Part<DefaultResourceCounter>().SetCount(20);
    Find<SceneFaderController>()->HideImmediately();
    shop.Page->FindBelow("Window")->Get<DOAnimation>()->PlayAnim();
    shop.Game.Step(1);
    Shop::Tap(shop.Part<CostButton>());
    shop.Game.Get<IPurchaseExploseMotionPlayer>().Play(shop.Resource(Gems)->Icon, ResourceCounterType::Gems,
                                                       Vector3{1, 0, 0}, 12);
    // Long enough for the icons to spread and short enough to catch them before they land.
    shop.Game.Step(0.45f);
    EXPECT_TRUE(Drawing::SaveScreenshot(std::filesystem::path(folder) / "payments.png"));
}

}  // namespace
}  // namespace game
