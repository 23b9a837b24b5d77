#include "game/entities/enemies/EnemyRemoteData.h"
#include "game/localization/ILocalizationRemoteProvider.h"
#include "game/publisher/PellmarkRemoteConfig.h"
#include "game/publisher/RemoteProviderInstaller.h"
#include "game/shop/RemotePurchases.h"
#include "support/RemoteBalance.h"
#include "support/TestGame.h"

#include <gtest/gtest.h>

namespace game {
namespace {

class RemoteTables : public testing::Test {
protected:
    ~RemoteTables() override { PellmarkRemoteConfig::localization.clear(); }

    RemoteBalance Remote;
    TestGame Game{[](Container& container) { container.Install<RemoteProviderInstaller>(); }};
};

TEST_F(RemoteTables, AreReadWhereTheyAreSwitchedOnAndSound) {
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
    PellmarkManager::remoteConfig.RemoteGemPurchases = R"({"Items": [{"ProductId": "gems_1", "FirstPrice": 200}]})";
    const auto gems = Game.Get<IRemoteProvider<GemPurchasesRemoteCell>>().GetRemoteData();
    ASSERT_EQ(gems.size(), 1u);
    EXPECT_EQ(gems[0].FirstPrice, 200);
    EXPECT_TRUE(Game.Get<IRemoteProvider<FuelMaxPurchasesRemoteCell>>().GetRemoteData().empty());
}

TEST_F(RemoteTables, BringTextsByTheCodesOfTheirLanguages) {
    PellmarkRemoteConfig::localization = {{.code = "greeting", .de = "Hallo", .jp = "やあ"}};
    const std::vector<LocalizationRemoteEntry> texts = Game.Get<ILocalizationRemoteProvider>().Entries();
    ASSERT_EQ(texts.size(), 1u);
    EXPECT_EQ(texts[0].Code, "greeting");
    EXPECT_EQ(texts[0].TextsByCode.size(), 13u);
    EXPECT_EQ(texts[0].TextsByCode.find("jp")->second, "やあ");
}

}  // namespace
}  // namespace game
