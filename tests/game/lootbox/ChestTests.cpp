/*
 * Chests are followed from the tables to the hero's inventory: what they pay, what a restart
 * keeps, what the shop promises, and whether the chances shown match the rolls. The tests enter at
 * different depths: the drop service for bare rolls, the lootbox service for opening a chest, and
 * the shop's buttons for buying. The two that roll many times seed the shared random generator, so
 * a failure can be repeated. The last test puts in remote tables and tells from the drop which
 * ones were used.
 */
#include "game/inventory/IInventoryService.h"
#include "game/lootbox/ILootboxService.h"
#include "game/lootbox/LootboxDatabase.h"
#include "game/lootbox/LootboxSpawnerSaveHandler.h"
#include "game/lootbox/drops/LootboxChances.h"
#include "game/lootbox/drops/LootboxDropService.h"
#include "game/lootbox/drops/LootboxShopGuaranteeService.h"
#include "game/shop/IShopTabService.h"
#include "game/ui/inventory/InventoryItemView.h"
#include "game/ui/states/UISMController.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

namespace game {
namespace {

// The test of remote tables takes names from the front of this list and expects the whole list to
// be enough, so a chest added to the game's tables has to be added here as well.
const char* const Chests[] = {"chest_locker",   "chest_common",   "chest_great",        "chest_rare",
                              "chest_epic",     "shop_common",    "shop_rare",          "shop_legendary",
                              "guarantee_rare", "guarantee_epic", "guarantee_legendary"};

int ThingsOf(Visit& visit) { return static_cast<int>(visit.Get<IInventoryService>().GetAllItems().size()); }

TEST(Chests, GiveWhatTheyHoldOnceAndForEver) {
    Visit visit;
    const int before = ThingsOf(visit);
    auto& chests = visit.Get<ILootboxService>();
    const LootboxDrop drop = chests.OpenWorld("row", LootboxType::Common, "chest_common", LootboxOpenContext::Free);
    ASSERT_EQ(drop.Items.size(), 1);
    EXPECT_THAT(visit.CountOf("Coins"), testing::AllOf(testing::Ge(60), testing::Le(120)));
    EXPECT_THAT(visit.CountOf("Panel"), testing::AllOf(testing::Ge(2), testing::Le(6)));
    EXPECT_THAT(visit.CountOf("Metal"), testing::AllOf(testing::Ge(2), testing::Le(6)));

    // Whatever happens next: thing, money and mark are on the disk together.
    const int coins = visit.CountOf("Coins");
    visit.Play(0.5);
    visit.BreakDown();
    EXPECT_EQ(ThingsOf(visit), before + 1);
    EXPECT_EQ(visit.CountOf("Coins"), coins);
    EXPECT_TRUE(visit.Get<LootboxSpawnerSaveHandler>().IsCollected("row"));
    // Forgetting takes away only the mark under "row"; what the chest gave isn't asked for again.
    visit.Get<LootboxSpawnerSaveHandler>().Forget("row");
    EXPECT_FALSE(visit.Get<LootboxSpawnerSaveHandler>().IsCollected("row"));
}

TEST(Chests, OfTheShopKeepTheirPromiseAcrossRestarts) {
    Visit visit;
    // Does what a purchase does, in its order: the guarantee may first exchange the drop, then it
    // is rolled, then the result is registered so that the count goes on. The services are fetched
    // at each call because ComeBack runs in between.
    const auto open = [&] {
        auto& shop = visit.Get<LootboxShopGuaranteeService>();
        const LootboxDrop drop = visit.Get<ILootboxService>().Roll(
            visit.Get<LootboxDatabase>().GetLootboxData(LootboxType::Common), "shop_common",
            shop.ResolveDropID("shop_common"), LootboxOpenContext::Gem);
        shop.RegisterRoll("shop_common", drop);
        return drop.Items.front()->Rarity().Type;
    };
    Random::Shared().Seed(3);
    int sinceRare = 0;
    for (int i = 0; i < 60; ++i) {
        const int left = visit.Get<LootboxShopGuaranteeService>().GetRemainingRolls("rare");
        // Fifteen rolls remain right after a rare one. After 14 without, 1 remains and the next
        // has to be rare, which sets the count back to 15.
        ASSERT_EQ(left, 15 - sinceRare);
        const bool isRare = open() == InventoryRarityType::Rare;
        ASSERT_TRUE(isRare || left > 1) << "the 15th at the latest";
        sinceRare = isRare ? 0 : sinceRare + 1;
        // Comes back after the 8th, 28th and 48th roll, so the count has to survive in the save.
        if (i % 20 == 7) visit.ComeBack();
    }
}

TEST(Chests, AreSoldInTheShopOneOrTenAtOnceAndForAVideoThatComesBack) {
    Visit visit;
    visit.Get<IInventoryService>().UnlockFeature(true);
    visit.Play(8);  // the windows of equipment are made in a quiet moment
    // Exactly the price of one chest and ten more, as the check for 0 further down shows.
    visit.Give("Gems", 300);
    const int before = ThingsOf(visit);
    const auto enterShop = [&] {
        visit.Get<IShopTabService>().SelectTab(ShopTabType::Chests);
        visit.Get<UISMController>().OpenShop();
        visit.Play(1);
    };
    enterShop();
    // Goes through that many windows one by one, closing each with Escape, and then expects none
    // to be left. An ASSERT in here ends only this lambda, not the test.
    const auto look = [&](int windows) {
        for (int i = 0; i < windows; ++i) {
            ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("LootboxWindow/Continue"); }, 5));
            visit.Play(0.3);
            visit.Hand().PressKey(SDLK_ESCAPE);
            visit.Play(0.1);
            visit.Hand().ReleaseKey(SDLK_ESCAPE);
        }
        visit.Play(3);
        EXPECT_FALSE(visit.IsShown("LootboxWindow"));
    };
    const auto readAboutAThingIn = [&](const std::string& window) {
        visit.Press(window + "/Item");
        visit.Play(0.5);
        // The close button can be pressed only if the item's window lies on top of the one it was
        // opened from.
        ASSERT_TRUE(visit.CanPress("ItemWindow/CloseItem")) << "it lies behind what she tapped";
        visit.Press("ItemWindow/CloseItem");
        visit.Play(0.5);
    };
    visit.Press("Common/One");
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("LootboxWindow/Continue"); }, 5));
    visit.Play(0.5);
    readAboutAThingIn("LootboxWindow");
    look(1);
    visit.Press("Common/Chances");
    visit.Play(0.4);
    // 0.4 seconds after the press at least one card must still be nearly transparent.
    EXPECT_TRUE(std::ranges::any_of(FindAll<InventoryItemView>(), [](const auto& thing) {
        return thing->Owner().template GetBelow<CanvasGroup>()->Alpha() < 0.1f;
    })) << "they come one after the other";
    visit.Play(0.6);
    readAboutAThingIn("ChancesWindow");
    for (const auto& thing : FindAll<InventoryItemView>()) {
        // Reading about a thing must not leave its card in another size: each is still as wide as
        // its place.
        EXPECT_EQ(thing->Rect().Size().X, visit.Element("ChancesWindow/Place")->Size().X) << "as if new";
    }
    visit.Press("ChancesWindow/Close");
    visit.Press("Common/Many");
    // One from before and ten now make 11, counted before a single window has been looked at.
    EXPECT_EQ(ThingsOf(visit), before + 11) << "hers, also unseen";
    look(10);
    EXPECT_EQ(visit.CountOf("Gems"), 0);
    visit.Press("Common/Video");
    look(1);
    visit.Press("Common/Video");
    // A second press right after the first gives nothing, so the count stays at 12 until seven
    // hours have passed.
    visit.Play(1);
    EXPECT_EQ(ThingsOf(visit), before + 12) << "the next one takes hours";
    visit.ComeBack(TimeSpan::FromHours(7));
    enterShop();
    visit.Press("Common/Video");
    visit.Play(1);
    EXPECT_EQ(ThingsOf(visit), before + 13);
}

// What players read before they pay is what they get.
TEST(Chests, HoldWhatTheirChancesSay) {
    Visit visit;
    auto& drops = visit.Get<LootboxDropService>();
    Random::Shared().Seed(18);
    for (const char* chest : Chests) {
        SCOPED_TRACE(chest);
        constexpr int Rolls = 60'000;
        std::map<std::tuple<std::string, InventoryRarityType>, int> found;
        int things = 0;
        for (int i = 0; i < Rolls; ++i) {
            for (const auto& item : drops.Resolve(chest).Items) {
                // Counted by thing and rarity together, since the chances are listed for such
                // pairs.
                ++found[{item.Data->ID, item.Rarity}];
                ++things;
            }
        }
        EXPECT_GE(things, Rolls);
        double all = 0;
        for (const LootboxItemDropChance& chance : visit.Get<LootboxItemChanceCalculator>().Calculate(chest)) {
            // The share is taken of all things, not of rolls, as one roll may hold several. A pair
            // that never came up counts as 0 and is still compared.
            const double share = static_cast<double>(found[{chance.Data->ID, chance.Class.RarityType}]) / things;
            // The margin grows with the chance: 0.021 for a chance of 0.2, but only 0.0011 for one
            // of 0.001, so rare things are held to a narrow band too.
            EXPECT_NEAR(share, chance.BaseChance, 0.001 + 0.1 * chance.BaseChance) << chance.Data->ID;
            all += chance.BaseChance;
        }
        EXPECT_NEAR(all, 1, 0.0001);
    }
}

TEST(Chests, TakeOnlyRemoteTablesThatCanBeRolled) {
    // Writes tables for the first chests of the list. All things come from one pool, and the
    // resource pool is named only if items is above zero.
    const auto tables = [](int chests, const std::string& predicate, int items) {
        std::string drops;
        for (int i = 0; i < chests; ++i) {
            drops += std::string(i > 0 ? "," : "") + R"({"DropID": ")" + Chests[i] + R"(", "PredicateID": ")" +
                     predicate + R"(", "PoolID": "all", "ItemCount": )" + std::to_string(items) +
                     (items > 0 ? R"(, "ResourcesPoolID": "r"})" : "}");
        }
        // The range ends far below its start, and a drop from these tables must still give exactly
        // 7. That number also marks the drop as remote.
        return R"({"Drops": [)" + drops + R"(], "Predicates": [{"PredicateID": "p", "EpicWeight": 1}],
                   "ItemsPools": [{"PoolID": "all"}], "ResourcesPools": [{"PoolID": "r", "Resources":
                   [{"ResourceID": "41", "CountFrom": 7, "CountTo": -2147483648}]}]})";
    };
    constexpr int All = std::size(Chests);
    const std::string refused = "The remote tables aren't used";
    // An empty Error means that no message is expected, as for the whole tables and for the text
    // that breaks off.
    const struct {
        std::string What, Tables, Error;
        bool IsTaken = false;
    } cases[] = {{"whole", tables(All, "p", 3), "", true},
                 {"a chest of the game is missing", tables(All - 1, "p", 3), refused},
                 {"no such predicate", tables(All, "gone", 3), refused},
                 {"nothing in them", tables(All, "p", -1), refused},
                 {"broken off", R"({"Drops": [)", ""}};
    // Each case gets a new Visit, and both the tables and the expected error are set before the
    // drop service is first asked.
    for (const auto& [what, remote, error, isTaken] : cases) {
        SCOPED_TRACE(what);
        Visit visit;
        RemoteBalance balance;
        balance.Values.InGameBalance.LootboxDrop = {.IsEnabled = true, .Data = remote};
        if (!error.empty()) visit.ExpectError(error);
        const LootboxResolvedDrop drop = visit.Get<LootboxDropService>().Resolve("chest_common");
        // The game's own table gives one thing for this chest and the remote one three, so the
        // number shows which was used.
        EXPECT_EQ(drop.Items.size(), isTaken ? 3 : 1);
        EXPECT_EQ(drop.Resources.front().ResourceCount == 7, isTaken);
    }
}

}  // namespace
}  // namespace game
