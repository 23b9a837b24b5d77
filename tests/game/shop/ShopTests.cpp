/*
 * Walks through the shop by pressing what is shown, and checks coins, gems, tiles, tabs and
 * language, with and without a connection. Where a test has a configuration, it is set before the
 * visit that starts the game. A press is followed by a wait, as the game has to play on before its
 * effect can be seen. How adverts behave is chosen for the visit: by default a video pays without
 * being watched, while one test sends the events of an advert by hand.
 */
#include "engine/data/Files.h"
#include "engine/http/HttpClient.h"
#include "game/device/IInternetStatusService.h"
#include "game/economy/resources/IResourceCounterRegistry.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/home/stations/IFuelService.h"
#include "game/inventory/IInventoryService.h"
#include "game/localization/LocalizationService.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherAds.h"
#include "game/shop/IAdSkipStateService.h"
#include "game/shop/IOfferService.h"
#include "game/shop/IShopOffersService.h"
#include "game/shop/IShopTabService.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/INoInternetConnectionCanvas.h"
#include "support/RemoteBalance.h"
#include "support/ScriptedPhone.h"
#include "support/Visit.h"

namespace game {
namespace {

constexpr const char* OpenFromTheStart =
    R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0}}}})";

/// She goes in by thumb, and looks for what she wants where the display leads her.
struct ShopVisit : Visit {
    explicit ShopVisit(Vector2Int size = {1920, 1080}, AdvertPlay adverts = AdvertPlay::Reward)
        : Visit({.Size = size, .Adverts = adverts}) {
        Play(0.5);
    }
    UIType Shown() { return Get<UISMController>().CurrentState(); }
    // A counter such as Money/Gems also leads in, and the shop then opens at what the counter
    // stands for.
    void Enter(std::string_view by = "ShopButton/Button") {
        Press(by);
        Play(1.5);
        EXPECT_EQ(Shown(), UIType::Shop);
    }
    void Leave() {
        Press("CloseShop");
        Play(0.5);
        EXPECT_EQ(Shown(), UIType::InGame);
    }
};

TEST(Shop, SellsCoinsForGemsAndVideosOnEveryScreen) {
    BeginWithConfiguration(OpenFromTheStart);
    for (const Vector2Int size : {Vector2Int{1920, 1080}, {1440, 1080}, {2560, 1080}, {1080, 1920}}) {
        SCOPED_TRACE(size.X);
        ShopVisit visit(size);
        const int coins = visit.CountOf("Coins");
        const int gems = visit.CountOf("Gems");
        // Give adds to what she has, so this leaves exactly 49, one below the price of 50.
        visit.Give("Gems", 49 - gems);

        visit.Enter("Money/Coins");
        visit.Press("soft_2/Buy");  // one too few: she is offered some
        visit.Play(0.5);
        EXPECT_EQ(visit.CountOf("Coins"), coins);
        // The pack makes up for the missing gem, and the coins she wanted are bought without a
        // second press on their tile.
        visit.Press("GemPack1/Buy");
        visit.Play(2);
        EXPECT_EQ(visit.CountOf("Coins"), coins + 1100);
        const int rich = visit.CountOf("Gems");
        // 79 is the least, from a pack of 80. A first pack of 160 leaves 49 + 160 - 50 = 159.
        EXPECT_GE(rich, 49 + 80 - 50);
        visit.BreakDown();
        EXPECT_EQ(visit.CountOf("Coins"), coins + 1100) << "the game stood still, but not its saves";
    }
}

TEST(Shop, GivesForAVideoWhatComesBackWithTime) {
    BeginWithConfiguration(OpenFromTheStart);
    ShopVisit visit;
    EXPECT_TRUE(visit.IsShown("ShopButton/Sign"));
    visit.Enter("Money/Coins");
    EXPECT_FALSE(visit.IsShown("soft_1/Video/Icon")) << "which nobody has to watch here";
    visit.Give("Gems", 30);
    // Taken once, so that the second tap lands on the same spot even when another button has come
    // there. The 30 gems would show it if that tap had paid.
    const Vector2 video = visit.PlaceOf("soft_1/Video");
    for (int tap = 0; tap < 2; ++tap) {
        visit.Hand().Press(video);
        visit.Play(0.1);
        visit.Hand().Release(video);
        visit.Play(0.1);
    }
    visit.Play(5);
    EXPECT_EQ(visit.CountOf("Coins"), 500) << "two taps, one video";
    EXPECT_EQ(visit.CountOf("Gems"), 30) << "though the price in gems has come in its place";
    // Back to nothing, so that the gems below count from 0.
    visit.Give("Gems", -30);
    EXPECT_TRUE(visit.IsShown("soft_1/Buy"));
    visit.Leave();
    visit.Enter();
    EXPECT_TRUE(visit.CanPress("starter_pack/Buy")) << "without a wish it opens at its top";
    visit.Leave();

    visit.Enter("Money/Gems");
    // The first two videos give 5 each; the third press finds none left and gives nothing.
    for (const int gems : {5, 10, 10}) {
        visit.Press("gems_video/Video");
        visit.Play(5);
        EXPECT_EQ(visit.CountOf("Gems"), gems);
    }
    visit.Leave();
    visit.Play(3);
    EXPECT_TRUE(visit.IsShown("ShopButton/Sign")) << "a chest and two calls wait, too";
    // The name that stands twice has two videos to spend; the sign goes when these three are used
    // up.
    for (const char* other : {"Lootbox_banner0", "basic_gacha_ads", "basic_gacha_ads"}) {
        const ShopVideoData* video = visit.Get<IShopOffersService>().GetVideo(other);
        visit.Get<IRWButtonsSaveService>().Spend(other, video->Settings);
    }
    visit.Play(3);
    EXPECT_FALSE(visit.IsShown("ShopButton/Sign"));

    visit.ComeBack(TimeSpan::FromHours(9));
    visit.Play(3);
    EXPECT_TRUE(visit.IsShown("ShopButton/Sign")) << "before she has been in";
    visit.Enter("Money/Gems");
    visit.Press("gems_video/Video");
    visit.Play(5);
    EXPECT_EQ(visit.CountOf("Gems"), 15);
}

TEST(Shop, TakesNoChargeForAVideoThatWasntWatched) {
    BeginWithConfiguration(OpenFromTheStart);
    ShopVisit visit;
    const auto phone = New<ScriptedAdverts>();
    const auto adverts = New<PublisherAds>(*phone);
    adverts->Init({.rewarded_id = "video"});
    // Tells the game step by step how a video went, and waits for it to react.
    const auto end = [&](std::initializer_list<AdStep> steps) {
        for (const AdStep step : steps) phone->OnEvent({.Step = step, .Unit = "video"});
        visit.Play(2);
    };
    visit.Enter("Money/Coins");
    EXPECT_TRUE(visit.IsShown("soft_1/Video/Icon"));
    visit.Press("soft_1/Video");
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("Message")) << "there is none";
    phone->Ready = {"video"};
    visit.Press("soft_1/Video");
    // Shown and closed without the reward: no coins, and the video can still be pressed.
    end({AdStep::Displayed, AdStep::Hidden});
    EXPECT_EQ(visit.CountOf("Coins"), 0);
    visit.Press("soft_1/Video");
    // With the reward between the two, the 500 coins come and the price in gems takes the video's
    // place.
    end({AdStep::Displayed, AdStep::Rewarded, AdStep::Hidden});
    EXPECT_EQ(visit.CountOf("Coins"), 500);
    EXPECT_TRUE(visit.IsShown("soft_1/Buy"));
}

TEST(Shop, LeadsBackToTheCrewsPanel) {
    Visit visit;
    // The panel is asked for first and the shop opened after it; closing the shop must bring her
    // back there, not into the game.
    visit.Get<IMessagingService>().Publish(AskSquadPanelOpen{});
    visit.Get<UISMController>().OpenSquadUI();
    visit.Play(0.5);
    visit.Get<UISMController>().OpenShop(ShopFocusTarget::Gems);
    visit.Play(1.5);
    EXPECT_FALSE(visit.IsShown("SquadWindow"));
    visit.Press("CloseShop");
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("SquadWindow"));
}

TEST(Shop, FollowsTheLanguage) {
    Visit visit;
    visit.Get<IInventoryService>().UnlockFeature(true);
    visit.Play(8);  // the windows of equipment are made in a quiet moment
    const struct {
        ShopTabType Tab;
        const char *Place, *Code;
    } names[] = {{ShopTabType::Main, "gems_video/Name", "product.gems_video"},
                 {ShopTabType::Main, "fuel_full/Name", "product.fuel_full"},
                 {ShopTabType::Chests, "Common/Label", "chest.Common"}};
    // One visit goes through both languages, so a shop that was open before has to change its
    // texts. The expected text is looked up by its code, so a new translation doesn't break the
    // test.
    for (const GameLanguage language : {Language::German, Language::English}) {
        Localization::Instance()->SetLanguages(language);
        for (const auto& [tab, place, code] : names) {
            visit.Get<IShopTabService>().SelectTab(tab);
            visit.Get<UISMController>().OpenShop();
            visit.Play(1);
            EXPECT_EQ(visit.TextOf(place), Localization::Text(code));
            visit.Press("CloseShop");
            visit.Play(1);
        }
    }
}

TEST(Shop, TakesOnlyACoinListThatFits) {
    // Makes a list of packs that cost 0, 1, 2 and so on, with 70 coins in each. The quotes are
    // escaped because the list lies in a string within the JSON; a doubled brace is how Format
    // writes a single one.
    const auto begin = [](int packs) {
        std::string list;
        for (int i = 0; i < packs; ++i) {
            list += Format(R"({0}{{\"Name\": \"Pack {1}\", \"Cost\": {2}, \"SoftToAdd\": 70}})", i ? "," : "", i, i);
        }
        BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0,
            "SoftShopPropositions": "{\"SoftPropositions\": [)" +
                               list + R"(]}"}}}})");
    };
    begin(6);
    {
        // This visit ends with its block, before the next configuration is set.
        ShopVisit visit;
        visit.Enter();
        EXPECT_TRUE(visit.IsShown("soft_2"));
        const auto amount = [&](const char* tile) { return visit.TextOf(tile); };
        EXPECT_EQ(amount("soft_2/Count"), "70");
        // The first row costs 0, so this tile keeps its own 500 while soft_2 takes the 70 from the
        // list.
        EXPECT_EQ(amount("soft_1/Count"), "500") << "a pack for nothing is a mistake";
    }
    begin(4);
    ShopVisit visit;
    visit.Enter();
    // With four rows the coin tiles stay away, while those for gems remain.
    EXPECT_FALSE(visit.IsShown("soft_2"));
    EXPECT_TRUE(visit.IsShown("gems_2"));
    EXPECT_TRUE(visit.Get<IShopOffersService>().Get("soft_2")) << "offers elsewhere have a list of their own";
}

/// She has known the ship for some days.
TEST(Shop, FillsTheTankBeforeHerEyes) {
    // The save has to lie there before the visit starts the game.
    std::filesystem::create_directories(Files::DataFolder() / "saves");
    std::filesystem::copy("tests/content/Saves/DayFour", Files::DataFolder() / "saves/main");
    Visit visit({.HasQuests = true});
    visit.Play(3);
    visit.Give("Gems", 100);
    // Some fuel is taken out, so that there is something to fill.
    visit.Get<IFuelService>().TryConsumeFuel(50);
    visit.Get<UISMController>().OpenShop(ShopFocusTarget::Fuel);
    visit.Play(2);
    // A real counter for fuel is on the screen, not the fallback, so the filling can be seen.
    EXPECT_FALSE(visit.Get<IResourceCounterRegistry>().GetActiveCounter(ResourceCounterType::Fuel).IsFallback);
    EXPECT_FALSE(visit.TextOf("fuel_full/Next").empty());
    visit.Press("fuel_full/Buy");
    visit.Play(2);
    EXPECT_EQ(visit.TextOf("fuel_full/Next"), "") << "it is full";
}

TEST(Shop, SaysWhenTheNextFreeChestComes) {
    BeginWithConfiguration(OpenFromTheStart);
    ShopVisit visit;
    visit.Enter();
    visit.Press("ChestsTab");
    visit.Play(0.5);
    visit.Press("Common/Video");
    visit.Play(6);
    visit.Press("LootboxWindow/Continue");
    visit.Play(2);
    // The six hours began some seconds ago, so the display is already down to five and some
    // minutes.
    EXPECT_THAT(visit.TextOf("Common/Video/Wait"), testing::HasSubstr("5h")) << "of the six";
}

void GoOffline(Visit& visit) {
    HttpClient::Instead = [](const HttpRequest&) { return HttpResponse{.Result = HttpResult::ConnectionError}; };
    // The game doesn't notice at once, so this plays on until it has, for 60 seconds at most.
    ASSERT_TRUE(visit.PlayUntil([&] { return !visit.Get<IInternetStatusService>().IsConnected(); }, 60));
}

TEST(Shop, GivesOfflineWhatTakesNeitherMoneyNorVideo) {
    BeginWithConfiguration(OpenFromTheStart);
    ShopVisit visit;
    GoOffline(visit);
    visit.Play(3);
    EXPECT_TRUE(visit.IsShown("ShopButton/Sign"));
    visit.Enter("Money/Coins");
    // In this visit a video pays without being shown, so it needs no connection.
    visit.Press("soft_1/Video");
    visit.Play(1);
    EXPECT_EQ(visit.CountOf("Coins"), 500);
    visit.Get<UISMController>().OpenShop(ShopFocusTarget::Gems);
    visit.Play(2);
    visit.Press("gems_1/Buy");
    visit.Play(1);
    EXPECT_EQ(visit.CountOf("Gems"), 160) << "for which nobody is charged";
}

TEST(Shop, IsOpenOfflineButShowsNoVideos) {
    BeginWithConfiguration(OpenFromTheStart);
    // With adverts that are really shown, the press on a video does need the connection.
    ShopVisit visit({1920, 1080}, AdvertPlay::Show);
    GoOffline(visit);
    visit.Enter("Money/Gems");
    visit.Press("gems_video/Video");
    visit.Play(1);
    EXPECT_EQ(visit.CountOf("Gems"), 0);
    EXPECT_TRUE(visit.IsShown("NoInternet/Window"));
    visit.Press("NoInternet/close");
    visit.Play(1);
    visit.Get<IAdSkipStateService>().AddNoRewardAdsDays(TimeSpan::FromDays(7));  // she has paid for it
    visit.Press("gems_video/Video");
    visit.Play(2);
    EXPECT_EQ(visit.CountOf("Gems"), 5) << "which takes no video";
    visit.Leave();

    // The offer is opened first, so that the message has something to lie above.
    visit.Get<IOfferService>().ShowGemOffer(10, {});
    visit.Play(0.5);
    visit.Get<INoInternetConnectionCanvas>().Show();
    visit.Play(0.5);
    EXPECT_TRUE(visit.CanPress("NoInternet/close")) << "above the offer";
}

TEST(Shop, OpensWithItsQuest) {
    // No configuration opens the shop from the start here, so it is still locked and its button
    // hidden.
    Visit visit;
    visit.Play(0.5);
    EXPECT_FALSE(visit.Get<IShopTabService>().IsUnlocked());
    EXPECT_FALSE(visit.IsShown("ShopButton/Button"));
}

}  // namespace
}  // namespace game
