#include "game/economy/IMilestonesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/loot/LootableData.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/raids/loot/RaidTimerHelper.h"
#include "game/raids/loot/SimpleLootRaidChunk.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "support/Newcomer.h"

#include <cstdlib>

// Loot raids, by somebody who is as strong as the map asks for: one of each land, or all twelve with
// CINDERHOLD_ALL_RAIDS=1. CINDERHOLD_STRENGTH=1.15 gives her more power, CINDERHOLD_TIMES prints how each visit went.

namespace game {
namespace {

/// What players have with that power, out of many days of play. More than half of it are kinds of turrets soon, which
/// stay at home.
struct Means {
    int Power, OfGear, Level, Cutter, CrewLevel;
};
constexpr Means Days[] = {{0, 60, 6, 2, 1},       {350, 200, 8, 3, 1},    {820, 440, 12, 5, 1},
                          {1060, 600, 14, 5, 2},  {2470, 850, 26, 7, 3},  {3390, 930, 33, 8, 4},
                          {4480, 1020, 35, 8, 4}, {6230, 1350, 55, 8, 4}, {7860, 1500, 65, 8, 5}};

Means MeansOf(float power) {
    const auto after = std::ranges::lower_bound(Days, static_cast<int>(power), {}, &Means::Power);
    if (after == std::begin(Days)) return *after;
    if (after == std::end(Days)) return *std::prev(after);
    const Means& from = *std::prev(after);
    const float share = (power - static_cast<float>(from.Power)) / static_cast<float>(after->Power - from.Power);
    const auto between = [&](int Means::* field) {
        return RoundToInt(Lerp(static_cast<float>(from.*field), static_cast<float>((*after).*field), share));
    };
    return {between(&Means::Power), between(&Means::OfGear), between(&Means::Level), between(&Means::Cutter),
            between(&Means::CrewLevel)};
}

void ReachLevel(Visit& player, int level) {
    auto& levels = player.Get<ICharacterLevelSystem>();
    while (levels.CurrentLevel() < level) {
        levels.CreditExperience(levels.TargetExperience());
        levels.ChoosePerk(levels.GetVirtualLevel(levels.NextLevel())->Perks.front());
    }
}

void CallCrew(Visit& player, int level) {
    auto& squad = player.Get<SquadService>();
    for (int place = 0; const char* unit : {"gorilla_6", "luma_17", "bram_20"}) {
        squad.UnlockSelector(place);
        squad.BuySelector(place++);
        squad.AddCardToUnit(unit, 1);
        for (int i = 1; i < level; ++i) {
            squad.AddCardToUnit(unit, 30);
            squad.UpgradeUnit(unit);
        }
        squad.EquipUnit(unit);
    }
}

/// Improves all places in turn until they give that power.
void Dress(Visit& player, int power) {
    auto& inventory = player.Get<IInventoryService>();
    inventory.UnlockFeature(true);
    inventory.UnlockCategory(InventoryCategory::Attachments);
    inventory.UnlockCategory(InventoryCategory::All);
    const auto strength = [&] { return player.Get<ITotalPowerProvider>().GetTotalPowerValue(); };
    power += strength();
    for (const char* id : {"pistol_1", "power_core_1", "implant_1", "spine_1", "burst_core_1", "edge_core_1",
                           "impact_core_1", "energy_core_1"}) {
        const Ptr<IInventoryItem> item = inventory.CreateItem(id, {InventoryRarityType::Great});
        if (strength() + 50 > power) break;
        inventory.AddItem(item);
        inventory.EquipItem(item);
    }
    const InventoryItems worn = inventory.GetEquippedItems();
    for (size_t step = 0; strength() < power; ++step) {
        ASSERT_LT(step, 1000u) << "nothing makes her that strong";
        player.Give("Coins", 50'000);
        player.Get<IInventoryUpgradesService>().Upgrade(worn[step % worn.size()]);
    }
}

/// One raid of each land, or all.
std::vector<int> Chosen() {
    if (!std::getenv("CINDERHOLD_ALL_RAIDS")) return {3, 7, 10};
    return {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12};
}

/// How one visit went.
struct Fight {
    double Seconds = 0;
    float WorstHealth = 1;
    int Falls = 0;
};

class LootRaids : public testing::TestWithParam<int> {
protected:
    void SetUp() override {
        Raid = Assets::Load<LootRaidInfo>(Format("Raids/Loot/loot_{0}", GetParam()));
        const char* strength = std::getenv("CINDERHOLD_STRENGTH");
        const Means means = MeansOf(static_cast<float>(Raid->PowerToOpen * (strength ? std::atof(strength) : 1)));
        int cutter = means.Cutter;
        for (const auto& thing :
             Assets::Load<SimpleLootRaidChunkConfig>(Raid->RaidChunksDataPath)->RaidLootableResources) {
            cutter = std::max(cutter, thing->Level);
        }
        Player.GiveCutter(cutter);
        ReachLevel(Player, means.Level);
        CallCrew(Player, means.CrewLevel);
        Dress(Player, means.OfGear);
        Player.Get<IMilestonesService>().Reach("extraction.first_extraction_tutorial_done");
    }

    /// Until she can claim what she has found.
    Fight Play() {
        Player.Get<RaidSessionController>().LoadRaid(Raid);
        Player.Arrive();
        const auto newcomer = New<Newcomer>(Player);
        const double limit = Player.Get<RaidTimerHelper>().Remaining();
        Fight fight;
        for (double lost = 0; !Player.IsShown("TrunkWindow/Claim") && lost < 10 && fight.Seconds < limit - 1;) {
            const bool wasDown = Player.Hero().IsDead();
            lost = newcomer->Act() ? 0 : lost + 0.25;
            Player.Play(0.25);
            const PlayerCharacterController& hero = Player.Hero();
            const float health = static_cast<float>(Player.Hero().Model().CurrentHealth);
            fight.WorstHealth = std::min(fight.WorstHealth, health / static_cast<float>(hero.GetMaxHealth()));
            fight.Falls += hero.IsDead() && !wasDown;
            fight.Seconds = limit - Player.Get<RaidTimerHelper>().Remaining();
        }
        if (std::getenv("CINDERHOLD_TIMES")) {
            std::printf("%-7s %3.0f s, health down to %3.0f %%, falls %d, of %d\n", Raid->RaidId.c_str(), fight.Seconds,
                        fight.WorstHealth * 100, fight.Falls, Player.Hero().GetMaxHealth());
            std::fflush(stdout);
        }
        return fight;
    }

    Visit Player{VisitOptions{.FramesPerSecond = 30}};
    Ptr<LootRaidInfo> Raid;
};

TEST_P(LootRaids, ArePlayedThreeTimesWithThePowerThatOpensThem) {
    const ResourceCapacity& target = Raid->TargetResources.front();
    for (int visit = 0; visit < 3; ++visit) {
        SCOPED_TRACE(visit);
        const int before = Player.CountOf(target.Data->Name);
        const Fight fight = Play();
        ASSERT_TRUE(Player.IsShown("TrunkWindow/Claim")) << "she can't win it";
        EXPECT_LT(fight.Seconds, 180);
        EXPECT_EQ(fight.Falls, 0);
        Player.Play(2.5);
        Player.Press("TrunkWindow/Claim");
        ASSERT_TRUE(Player.PlayUntil(
            [&] { return Scenes::ActiveName() == "Home" && !Player.Get<AsyncSceneLoader>().IsLoading(); }, 30));
        if (visit < 2) {
            EXPECT_GE(Player.CountOf(target.Data->Name), before + std::min(target.Capacity, 80));
        }
    }
}
INSTANTIATE_TEST_SUITE_P(Each, LootRaids, testing::ValuesIn(Chosen()));

}  // namespace
}  // namespace game
