/*
 * Plays calls from the shop, paid for with shards, gems, videos or store products, and checks that
 * payment, cards and counters still agree afterwards. A test enters the shop, presses a tile, and
 * then either taps through to the end or stops at the offer of one more call. Store deliveries can
 * be raised at a chosen moment, without a press on a buy button, to meet the screens in awkward
 * states. Services are asked for again after a restart, and the saved counts are what the tests
 * hold against their own bookkeeping.
 */
#include "engine/interface/CanvasGroup.h"
#include "engine/phone/IStore.h"
#include "engine/time/ClockControl.h"
#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/gacha/GachaSaveHandler.h"
#include "game/gacha/LegendaryCharacterPackData.h"
#include "game/gacha/PackPropositionData.h"
#include "game/gacha/chances/SquadGachaInfoHandler.h"
#include "game/shop/ShopFocusTarget.h"
#include "game/ui/states/UISMController.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

// Calls in the shop, by thumb.

namespace game {
namespace {

struct CallShop : testing::Test {
    // The configuration has to be set before the visit begins. A plain member would be built
    // before this body runs, so the visit is an optional that is filled afterwards.
    CallShop() {
        BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0}}}})");
        Player.emplace();
    }
    void Enter() {
        Player->Get<UISMController>().OpenShop(ShopFocusTarget::Gacha);
        Player->Play(1.5);
    }
    UIType Shown() { return Player->Get<UISMController>().CurrentState(); }
    /// Taps through whatever is shown. True: she is where she was.
    bool SeeAll(int oneMore = 0) {
        for (int i = 0; i < 400; ++i) {
            Player->Play(0.25);
            if (Shown() != UIType::Gacha || Player->IsShown("Dark")) {
                if (Shown() == UIType::Shop && !Player->IsShown("Dark") && !Player->IsShown("Shield")) return true;
                continue;
            }
            if (Player->IsShown("OneMore/Content")) {
                // The offer has a button for one kind of shard, so if the basic one isn't shown,
                // the premium one is tried. With the wanted calls used up or no shard button
                // there, she declines.
                const char* shard = Player->IsShown("OneMore/Basic") ? "OneMore/Basic" : "OneMore/Premium";
                if (oneMore > 0 && Player->IsShown(shard)) {
                    --oneMore;
                    Player->Press(shard);
                } else if (Player->IsShown("OneMore/NoThanks")) {
                    Player->Press("OneMore/NoThanks");
                }
            } else if (!Player->IsShown("Cards/Content")) {
                Player->Press("Tap");
            } else if (Player->IsShown("Cards/Continue")) {
                Player->Press("Cards/Continue");
            }
        }
        return false;
    }
    /// Until she is asked whether she wants one more, and may decline.
    bool SeeUntilAsked() {
        for (int i = 0; i < 100 && !Player->IsShown("OneMore/NoThanks"); ++i) {
            Player->Play(0.25);
            for (const char* next : {"Cards/Continue", "Tap"}) {
                if (Player->CanPress(next)) Player->Press(next);
            }
        }
        Player->Play(0.5);
        return Player->CanPress("OneMore/NoThanks");
    }
    /// A store that has taken its time.
    void Deliver(const char* product, ProductKind kind) {
        Player->Get<IStore>().OnPurchased(New<Product>(CatalogueEntry{product, kind}, product));
    }
    std::optional<Visit> Player;
};

TEST_F(CallShop, KeepsAccountsWhateverHappensToTheGame) {
    struct Kind {
        const char* Tile;
        const char* Shard;
        int Banner, Promise, Shards;
        int Count = 0;  // since the last promised Epic
    };
    // Basic shards can't run out: ten rounds of at most three calls take 30 of the 60. A premium
    // round can take ten, which is why the ten is chosen only while that many are left.
    Kind kinds[] = {{"Basic", "Basic Shard", 1, 30, 60}, {"Premium", "Premium Shard", 3, 10, 90}};
    for (const Kind& kind : kinds) Player->Give(kind.Shard, kind.Shards);
    int calls = 0, promised = 0;
    Random random(Random::FreshSeed());
    for (int round = 0; round < 10; ++round) {
        Kind& kind = kinds[random.Range(0, 2)];
        const bool isTen = &kind == &kinds[1] && random.Range(0, 3) > 0 && kind.Shards >= 10;
        const int oneMore = isTen ? 0 : random.Range(0, 3);
        const bool isKilled = random.Range(0, 2) == 0;
        SCOPED_TRACE(
            Format("round {0}: {1}, ten {2}, one more {3}, killed {4}", round, kind.Tile, isTen, oneMore, isKilled));
        Enter();
        Player->Press(std::string(kind.Tile) + (isTen ? "/Ten" : "/One"));
        // Counted in full even if the game breaks down after 0.02 seconds: what the press has
        // started must be paid for and delivered by the time she is back. Further calls count only
        // in the other branch, since nobody accepts the offer before a breakdown.
        int made = isTen ? 10 : 1;
        if (isKilled) {
            Player->Play(random.Range(0.02f, 6.f));
            Player->BreakDown();
        } else {
            ASSERT_TRUE(SeeAll(oneMore));
            made += oneMore;
        }
        calls += made;
        kind.Shards -= made;
        // Repeats the promise by hand, one call at a time. A full count makes this call the
        // promised one and starts again at 0; otherwise it grows by one. A premium ten that begins
        // at 4 reaches 10 after six calls, has its promised Epic on the seventh and ends at 3. The
        // promise is noted before the count changes, as both depend on the old value.
        for (int i = 0; i < made; ++i) {
            promised += kind.Count >= kind.Promise;
            kind.Count = kind.Count >= kind.Promise ? 0 : kind.Count + 1;
        }

        // Asked for inside the loop, after a possible breakdown, and not kept from one round to
        // the next.
        const auto& pulls = Player->Get<SquadGachaInfoHandler>();
        const auto& saves = Player->Get<GachaSaveHandler>();
        EXPECT_EQ(saves.GetAllBoxOpenCount(), calls);
        EXPECT_EQ(pulls.AllOwnedCount(), calls);
        // A lower bound, because chance brings Epics and Legendaries beyond the promised ones.
        EXPECT_GE(pulls.OwnedCount(SquadUnitRarity::Epic) + pulls.OwnedCount(SquadUnitRarity::Legendary), promised);
        for (const Kind& each : kinds) {
            EXPECT_EQ(Player->CountOf(each.Shard), each.Shards);
            EXPECT_EQ(saves.GetBannerApplyCount(each.Banner), each.Count);
        }
        int cards = 0;
        for (const UnitCardData* card : Player->Get<SquadService>().GetAllCardData()) cards += card->CurrentCardAmount;
        EXPECT_GE(cards, calls);
        EXPECT_GE(Player->CountOf("Orbs"), 30 * calls);
    }
}

TEST_F(CallShop, LeadsToShardsWhoHasNoneAndTakesTwoVideos) {
    Enter();
    Player->Give("Gems", 150);
    // Taken once, before the first tap. The second tap falls on the same spot 0.6 seconds later,
    // when the shop has moved on to the shards, and must not spend the 150 gems.
    const Vector2 thumb = Player->PlaceOf("Basic/One");
    for (int tap = 0; tap < 2; ++tap) {
        Player->Hand().Press(thumb);
        Player->Play(0.07);
        Player->Hand().Release(thumb);
        Player->Play(0.53);
    }
    EXPECT_EQ(Player->CountOf("Gems"), 150) << "the shards have moved below her thumb";
    Player->Play(1);
    EXPECT_EQ(Shown(), UIType::Shop);
    Player->Press("shard_basic_1/Buy");  // she was led there
    EXPECT_EQ(Player->CountOf("Basic Shard"), 1);
    for (int video = 0; video < 2; ++video) {
        Enter();
        Player->Press("Basic/Video");
        ASSERT_TRUE(Player->PlayUntil([&] { return Shown() == UIType::Gacha; }, 8));
        ASSERT_TRUE(SeeAll());
    }
    Player->Press("Basic/Video");
    Player->Play(5);
    EXPECT_EQ(Shown(), UIType::Shop) << "the next one comes in 12 hours";
    // Both came from the videos; the shard bought above wasn't called with.
    EXPECT_EQ(Player->Get<SquadGachaInfoHandler>().AllOwnedCount(), 2);
}

TEST_F(CallShop, SellsPeopleWhoArriveInAPodAndMakeRoomForTheNext) {
    Enter();
    auto& legends = Player->Get<ILegendaryOrderUpdater>();
    EXPECT_EQ(legends.CharacterOrder(), 0);
    Player->Press("Legend/Buy");
    const Ref<CanvasGroup> locker = Player->Element("RewardLanding")->Owner().Get<CanvasGroup>();
    // Waits the full half second and passes if the landing stays invisible throughout.
    EXPECT_FALSE(Player->PlayUntil([&] { return locker->Alpha() > 0; }, 0.5)) << "the shop counts her coins";
    ASSERT_TRUE(Player->PlayUntil([&] { return Player->IsShown("TapHint"); }, 4));
    ASSERT_TRUE(SeeAll());
    EXPECT_EQ(Player->Get<SquadService>().TryGetCardDataById("luma_17")->CurrentCardAmount, 4);
    EXPECT_EQ(Player->CountOf("Coins"), 3000);
    EXPECT_EQ(legends.CharacterOrder(), 1) << "Kite is on sale at once";

    Player->Press("CallPack/Buy");
    Player->Play(1);
    EXPECT_EQ(Player->CountOf("Basic Shard"), 10);
    EXPECT_EQ(Player->Get<IGachaKeyPropositionStateService>().GachaKeyPropositionOrder(), 1);

    // She stays two days, whatever the game does meanwhile.
    Player->ComeBack(TimeSpan::FromHours(47));
    Player->Play(5);
    EXPECT_EQ(Player->Get<ILegendaryOrderUpdater>().CharacterOrder(), 1);
    Player->ComeBack(TimeSpan::FromHours(2));
    Player->Play(5);
    EXPECT_EQ(Player->Get<ILegendaryOrderUpdater>().CharacterOrder(), 2);
    EXPECT_GT(Player->Get<ILegendaryOrderUpdater>().TimeLeft(), TimeSpan::FromHours(47));
}

TEST_F(CallShop, SellsNobodyWhomSheHasntSeen) {
    Enter();
    auto& legends = Player->Get<ILegendaryOrderUpdater>();
    const auto kites = [&] { return Player->Get<SquadService>().TryGetCardDataById("kite_18")->CurrentCardAmount; };
    // Moves the date to the very end of the offer while the shop stays open. The wait below ends
    // as soon as the next one is there, so the first press comes right on the change and must sell
    // nothing; a second later the same press brings four cards.
    engine::detail::ClockControl::SetDate(DateTime::UtcNow() + legends.TimeLeft());
    ASSERT_TRUE(Player->PlayUntil([&] { return legends.CharacterOrder() == 1; }, 2));
    Player->Press("Legend/Buy");  // her thumb was on its way to Luma
    Player->Play(1);
    EXPECT_EQ(kites(), 0);
    Player->Press("Legend/Buy");
    Player->Play(0.1);
    EXPECT_EQ(kites(), 4);
}

TEST_F(CallShop, SellsMissingGemsAboveOneMoreCallAndOwesNothing) {
    Enter();
    Player->Give("Basic Shard", 1);
    Player->Press("Basic/One");
    ASSERT_TRUE(SeeUntilAsked());
    // The shard has paid for the first call. Closing the offer of gems must also drop the call she
    // wanted, so that buying the pack on the second try pays for one: 160 - 35 = 125, where a call
    // still owed would leave 90.
    for (const char* answer : {"GemPack1/CloseOffer", "GemPack1/Buy"}) {
        Player->Press("OneMore/GemsLess");  // for 35, and she has none
        Player->Play(0.5);
        Player->Press(answer);
        Player->Play(1);
    }
    EXPECT_EQ(Player->CountOf("Gems"), 160 - 35);
    ASSERT_TRUE(SeeUntilAsked());
    // One more second, in which a late second charge would show.
    Player->Play(1);
    EXPECT_EQ(Player->CountOf("Gems"), 160 - 35) << "two presses, one call";
    EXPECT_EQ(Player->Get<GachaSaveHandler>().GetAllBoxOpenCount(), 2);
}

// ---- Bought, and delivered later

TEST_F(CallShop, ShowsWhoArrivesWhileOneMoreCallIsOffered) {
    // Just enough: two calls in the first round, where she accepts one more, and one in the
    // second.
    Player->Give("Premium Shard", 3);
    int calls = 0;
    for (const char* answer : {"OneMore/Premium", "OneMore/NoThanks"}) {
        SCOPED_TRACE(answer);
        Enter();
        Player->Press("Premium/One");
        ASSERT_TRUE(SeeUntilAsked());
        // Arrives while the offer waits for its answer. It must be shown after either answer,
        // without swallowing the call that she accepts.
        Deliver(calls == 0 ? "legend_1" : "legend_2", ProductKind::NonConsumable);
        Player->Play(0.5);
        Player->Press(answer);
        ASSERT_TRUE(Player->PlayUntil([&] { return Player->IsShown("Tap"); }, 5));
        ASSERT_TRUE(SeeAll());
        calls += calls == 0 ? 2 : 1;
        EXPECT_EQ(Player->Get<GachaSaveHandler>().GetAllBoxOpenCount(), calls) << "all that she paid for";
    }
    // The two who were delivered count as owned but opened no box: 3 calls and 2 deliveries make
    // 5.
    EXPECT_EQ(Player->Get<SquadGachaInfoHandler>().AllOwnedCount(), calls + 2);
}

TEST_F(CallShop, LetsNobodyArriveBehindAWindow) {
    Player->Press("SettingsButton");
    Player->Play(1);
    Deliver("legend_1", ProductKind::NonConsumable);
    Player->Play(1);
    Player->Press("Settings/Window/Exit");
    ASSERT_TRUE(Player->PlayUntil([&] { return Player->CanPress("Tap"); }, 4));
    // Not SeeAll, which waits for the shop: she began in the game and has to end up there again.
    for (int i = 0; i < 100 && Shown() == UIType::Gacha; ++i) {
        Player->Play(0.25);
        for (const char* next : {"Cards/Continue", "Tap"}) {
            if (Player->CanPress(next)) Player->Press(next);
        }
    }
    EXPECT_EQ(Shown(), UIType::InGame);
}

TEST_F(CallShop, PaysForAPlaceThoughAllAreOpenByNow) {
    // With the places bought beforehand, the product has none left to open. Its cards come all the
    // same, and gems stand in for the place.
    for (int place = 0; place < SquadService::SelectorCount; ++place) Player->Get<SquadService>().BuySelector(place);
    Deliver("squad_place", ProductKind::NonConsumable);
    EXPECT_EQ(Player->Get<SquadService>().TryGetCardDataById("gorilla_6")->CurrentCardAmount, 8);
    EXPECT_EQ(Player->CountOf("Gems"), 1200) << "what the last one costs";
}

}  // namespace
}  // namespace game
