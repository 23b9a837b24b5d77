/*
 * Checks how remote tables get from the configuration to the game's providers. Each test puts text
 * into the tuning and asks a provider from the container for its rows. A table that is off, empty
 * or broken gives nothing, so the caller is left with its own values. The tuning is read at each
 * request, which lets one game serve several cases.
 */
#include "game/entities/enemies/EnemyRemoteData.h"
#include "game/localization/ILocalizationRemoteProvider.h"
#include "game/lootbox/LootboxRemoteProviders.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/RemoteProviderInstaller.h"
#include "game/shop/ShopOffersRemoteData.h"
#include "support/RemoteBalance.h"
#include "support/TestGame.h"

namespace game {
namespace {

class RemoteTables : public testing::Test {
protected:
    // The texts are static and would otherwise be found by later tests.
    ~RemoteTables() override { PublisherRemoteConfig::localization.clear(); }

    // Declared before Game, so the balance is in place while the container is built and until it
    // is gone.
    RemoteBalance Remote;
    TestGame Game{[](Container& container) { container.Install<RemoteProviderInstaller>(); }};
};

TEST_F(RemoteTables, AreReadWhereTheyAreSwitchedOnAndSound) {
    // The sound table yields 5 and 7: names match in any case, and unknown members or a missing id
    // do no harm. The same kind of text gives nothing when switched off, and neither does a table
    // cut short.
    const struct {
        bool IsEnabled;
        const char* Text;
        std::vector<int> Health;
    } cases[] = {{true, R"({"Enemies": [{"Id": "a", "Health": 5}, {"health": 7, "Other": {}}]})", {5, 7}},
                 {false, R"({"Enemies": [{"Id": "a", "Health": 5}]})", {}},
                 {true, "", {}},
                 {true, "{}", {}},
                 {true, R"({"Enemies": [{"Id)", {}}};
    for (const auto& [isEnabled, text, expected] : cases) {
        Remote.Values.InGameBalance.Enemy = {isEnabled, text};
        std::vector<int> health;
        for (const EnemyRemoteCell& row : Game.Get<IEnemyRemoteProvider>().GetRemoteData()) {
            health.push_back(row.Health);
        }
        EXPECT_EQ(health, expected) << text;
    }
}

TEST_F(RemoteTables, TellWhatPurchasesGive) {
    // This table is plain text without a switch, so being filled is enough. The one for fuel is
    // left empty and gives no rows.
    PublisherTuning::remoteConfig.RemoteGemPurchases = R"({"Items": [{"ProductId": "gems_1", "FirstPrice": 200}]})";
    const auto gems = Game.Get<IRemoteProvider<GemPurchasesRemoteCell>>().GetRemoteData();
    ASSERT_EQ(gems.size(), 1u);
    EXPECT_EQ(gems[0].FirstPrice, 200);
    EXPECT_TRUE(Game.Get<IRemoteProvider<FuelMaxPurchasesRemoteCell>>().GetRemoteData().empty());
}

TEST_F(RemoteTables, TellWhatIsSoldForGemsWhereTheyAreSwitchedOn) {
    ShopOffersRemoteContainer& shop = PublisherTuning::remoteConfig.ShopOffers;
    constexpr const char* Text = R"({"Items": [{"Id": "a", "Cost": 7}], "RvButtonSettings": {"RwIsActive": true}})";
    // One text serves all three, so the empty answer for fuel can come only from its switch. The
    // shards are not set at all and are empty as well.
    shop.GachaCoinsOffers = shop.SoftOffers = {true, Text};
    shop.FuelOffers = {false, Text};
    const auto coins = Game.Get<IGachaCoinsOffersRemoteProvider>().GetRemoteData();
    ASSERT_EQ(coins.size(), 1u);
    EXPECT_EQ(coins[0].Cost, 7);
    EXPECT_TRUE(Game.Get<IFuelOffersRemoteProvider>().GetRemoteData().empty());
    EXPECT_TRUE(Game.Get<IGachaShardsOffersRemoteProvider>().GetRemoteData().empty());

    const SoftShopOffersRemoteData soft = Game.Get<ISoftOffersRemoteProvider>().GetRemoteData();
    EXPECT_EQ(soft.Items.size(), 1u);
    EXPECT_TRUE(soft.RvButtonSettings.HasAnyActivePool());
    // The text doesn't mention this setting, so 6 is its default.
    EXPECT_EQ(soft.RvButtonSettings.FreeResetHoursPerCharge, 6);

    Remote.Values.InGameBalance.LootboxDrop = {true, "{}"};
    // Lootbox tables are handed on as raw JSON. Even an empty object counts as given, while a
    // table that isn't switched on yields nullopt.
    EXPECT_EQ(Game.Get<ILootboxDropRemoteProvider>().GetRemoteJson(), "{}");
    EXPECT_EQ(Game.Get<ILootboxShopGuaranteeRemoteProvider>().GetRemoteJson(), std::nullopt);
}

TEST_F(RemoteTables, BringTextsByTheCodesOfTheirLanguages) {
    PublisherRemoteConfig::localization = {{.code = "greeting", .de = "Hallo", .jp = "やあ"}};
    const std::vector<LocalizationRemoteEntry> texts = Game.Get<ILocalizationRemoteProvider>().Entries();
    ASSERT_EQ(texts.size(), 1u);
    EXPECT_EQ(texts[0].Code, "greeting");
    // Two texts are given, but the entry lists 13 language codes, so a language without a text is
    // there too.
    EXPECT_EQ(texts[0].TextsByCode.size(), 13u);
    EXPECT_EQ(texts[0].TextsByCode.find("jp")->second, "やあ");
}

}  // namespace
}  // namespace game
