/*
 * Checks who answers a call on three levels: the shares of a box measured over many draws, the way
 * recorded pulls shift those shares, and the finished result with its banner promise and its
 * predicted drops. Pulls and banner counts are fed straight into the services, so no screen is
 * involved and the numbers can be followed call by call. The last test swaps the remote tables for
 * damaged ones and asks that a real unit still comes out.
 */
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/GachaResultHelper.h"
#include "game/gacha/GachaSaveHandler.h"
#include "game/gacha/chances/SquadGachaInfoHandler.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

// Who answers: fair, and never less than what was promised.

namespace game {
namespace {

using enum SquadUnitRarity;

struct Chances : testing::Test {
    // Has to be declared first: the references below are initialized from it, in order of
    // declaration.
    Visit Player;
    GachaResultHelper& Results = Player.Get<GachaResultHelper>();
    ChancesService& Shares = Player.Get<ChancesService>();
    SquadGachaInfoHandler& Pulls = Player.Get<SquadGachaInfoHandler>();

    SquadUnitRarity RarityOf(const std::string& id) {
        return Player.Get<SquadService>().TryGetUnitMainDataById(id)->Rarity;
    }
};

TEST_F(Chances, AreThoseOfTheTable) {
    const std::map<std::string, std::map<SquadUnitRarity, double>> tables{
        {"BasicBox", {{Common, 72}, {Great, 22}, {Rare, 5.5}, {Epic, 0.5}}},
        {"PremiumBox", {{Rare, 66}, {Epic, 29}, {Legendary, 5}}}};
    constexpr int Calls = 100'000;
    for (const auto& [box, table] : tables) {
        std::map<SquadUnitRarity, double> drawn;
        // One draw counts 0.001 percent, so 5500 Rare ones make 5.5.
        for (int i = 0; i < Calls; ++i) drawn[RarityOf(Shares.GetRewardIdFromBox(box))] += 100. / Calls;
        // Must come before the comparison, where drawn[rarity] would add a missing rarity as zero.
        // It also catches an Epic that is never drawn, which 0.5 with a tolerance of 0.5 would let
        // pass.
        EXPECT_EQ(drawn.size(), table.size()) << "nobody else";
        for (const auto& [rarity, percent] : table) EXPECT_NEAR(drawn[rarity], percent, 0.5) << NameOf(rarity);
    }
}

TEST_F(Chances, AreOnlyEverRaisedByPatience) {
    const RarityWeights plain = Shares.GetShares("BasicBox");
    // Adds the weights from one rarity up to the best. Comparing these sums rather than single
    // shares allows Great to shrink as long as the gain goes to something better.
    const auto orBetter = [](const RarityWeights& shares, size_t from) {
        float sum = 0;
        for (size_t i = from; i < shares.size(); ++i) sum += shares[i].Weight;
        return sum;
    };
    for (int call = 1; call <= 60; ++call) {
        // Calls 7, 14 and so on up to 56 bring a Great, eight in all, while the wait for an Epic
        // grows through the whole 60.
        Pulls.RecordPull(call % 7 == 0 ? Great : Common);
        const RarityWeights now = Shares.GetModifiedShares("BasicBox");
        for (size_t i = 1; i < now.size(); ++i) EXPECT_GE(orBetter(now, i), orBetter(plain, i) - 1e-6f) << call;
    }
    EXPECT_GT(Shares.GetModifiedShares("BasicBox").back().Weight, 3 * plain.back().Weight)
        << "60 calls without an Epic";
    Pulls.RecordPull(Epic);
    EXPECT_EQ(Pulls.GetPityCounter(Epic), 0);
    // An Epic clears its own count but not that of the better rarity: 60 calls and this one make
    // 61.
    EXPECT_EQ(Pulls.GetPityCounter(Legendary), 61);
}

TEST_F(Chances, KeepThePromiseOfACounterWithinTenAtOnceToo) {
    const auto box = Assets::Load<BoxData>("Gacha/Boxes/BasicBox");
    const GachaBannerContext context{
        .Banner = 9, .EpicBoxData = Assets::Load<BoxData>("Gacha/Boxes/GuaranteedEpicBox"), .EpicGuaranteedCount = 30};
    auto& saves = Player.Get<GachaSaveHandler>();
    saves.SetBannerApplyCount(9, 23);  // "7 calls, then an Epic for sure"
    // Seven calls take the count from 23 to 30. The eighth finds it full, brings the Epic and sets
    // it to 0; the ninth and tenth leave 1 and 2.
    for (int call = 1; call <= 10; ++call) {
        const GachaDropResult result = Results.GetResult(*box, context, call == 1);
        if (call == 8) EXPECT_GE(result.CardSquadDrop.UnitData->Rarity, Epic);
        EXPECT_EQ(saves.GetBannerApplyCount(9), call < 8 ? 23 + call : call - 8);
    }
    EXPECT_EQ(Results.GetResult(*box).CardSquadDrop.UnitData->Id, "hawk_13") << "its tenth call: the table says so";
}

TEST_F(Chances, SurviveWhateverThePublisherSends) {
    const char* const tables[] = {
        "{ broken",
        R"({"Enabled": true, "BoxConfigs": []})",
        R"({"Enabled": false, "BoxConfigs": [{"BoxId": "BasicBox", "DefaultWeightByRarity": [{"RarityType": 4, "Weight": 1}]}]})",
        R"({"Enabled": true, "BoxConfigs": [{"BoxId": "BasicBox", "DefaultWeightByRarity": [{"RarityType": 0, "Weight": -3}],
            "DefaultWeightByRewardId": [{"UnitId": "nobody", "Weight": 9}]}]})",
        R"({"Enabled": true, "BoxConfigs": [{"BoxId": "BasicBox"}]})",
        R"({"Enabled": true, "BoxConfigs": [{"BoxId": "BasicBox", "DefaultWeightByRarity": [{"RarityType": 99999, "Weight": 1}]}]})",
        R"({"Enabled": true, "BoxConfigs": [{"BoxId": "BasicBox", "DefaultWeightByRarity": [{"RarityType": 5, "Weight": 1}]}]})",
    };
    RemoteBalance remote;
    Player.ExpectError("has no weights");
    Player.ExpectError("names rarities that don't exist");
    Player.ExpectError("can answer to BasicBox");
    // Two entries claim call number 0 and the first wins, so the card count below is 7 and not 1.
    // Call number 1 names a unit that doesn't exist and falls back on chance.
    remote.Values.PredictedBoxDropData = R"({"BoxesById": [{"BoxId": "BasicBox", "CardDropInfoByOpenNumber": [
        {"DropNumber": 0, "UnitId": " echo_8 ", "CardCount": 7}, {"DropNumber": 0, "UnitId": "pip_2", "CardCount": 1},
        {"DropNumber": 1, "UnitId": "nobody", "CardCount": 1}]}, {"BoxId": "BasicBox"}]})";
    const auto box = Assets::Load<BoxData>("Gacha/Boxes/BasicBox");
    for (const char* table : tables) {
        SCOPED_TRACE(table);
        remote.Values.ChancesConfig = table;
        // Made anew for each table, since the fixture's own service was there before the first of
        // them was set.
        const auto chances = ProjectContainer().Create<ChancesService>();
        EXPECT_TRUE(Player.Get<SquadService>().TryGetUnitMainDataById(chances->GetRewardIdFromBox("BasicBox")));
    }
    EXPECT_EQ(Results.GetResult(*box).CardSquadDrop.CardCount, 7) << "the first of two for one call";
    EXPECT_TRUE(Results.GetResult(*box).CardSquadDrop.UnitData) << "whoever chance brings, instead of nobody";
}

}  // namespace
}  // namespace game
