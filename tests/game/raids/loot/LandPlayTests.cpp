#include "game/economy/IMilestonesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/raids/loot/RaidTimerHelper.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "support/Newcomer.h"

#include <cstdlib>

// Loot raids of the later lands, by somebody who is as strong as the map asks for: one raid of each land, or all eight
// with CINDERHOLD_ALL_RAIDS=1. CINDERHOLD_TIMES prints how long each visit took.

namespace game {
namespace {

struct Week {
    int Cutter, Level, CrewLevel;
    InventoryRarityType Rarity;
};
constexpr Week Verdance{8, 35, 5, InventoryRarityType::Rare};
constexpr Week Rimefall{13, 48, 5, InventoryRarityType::Epic};

void ReachLevel(Visit& player, int level) {
    auto& levels = player.Get<ICharacterLevelSystem>();
    while (levels.CurrentLevel() < level) {
        levels.CreditExperience(levels.TargetExperience());
        levels.ChoosePerk(levels.GetVirtualLevel(levels.NextLevel())->Perks.front());
    }
}

void CallCrew(Visit& player, int level) {
    auto& squad = player.Get<SquadService>();
    for (int place = 0; const char* unit : {"stellaria_1", "pip_2", "brock_3", "moss_4", "tinker_5"}) {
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

/// Improves all places in turn until she has that power.
void Dress(Visit& player, InventoryRarityType rarity, int power) {
    auto& inventory = player.Get<IInventoryService>();
    inventory.UnlockFeature(true);
    inventory.UnlockCategory(InventoryCategory::Attachments);
    inventory.UnlockCategory(InventoryCategory::All);
    for (const char* id : {"rifle_1", "power_core_1", "burst_core_1", "edge_core_1", "impact_core_1", "energy_core_1",
                           "implant_1", "spine_1"}) {
        const Ptr<IInventoryItem> item = inventory.CreateItem(id, {rarity});
        inventory.AddItem(item);
        inventory.EquipItem(item);
    }
    const InventoryItems worn = inventory.GetEquippedItems();
    for (size_t step = 0; player.Get<ITotalPowerProvider>().GetTotalPowerValue() < power; ++step) {
        ASSERT_LT(step, 1000u) << "nothing makes her that strong";
        player.Give("Coins", 50'000);
        player.Get<IInventoryUpgradesService>().Upgrade(worn[step % worn.size()]);
    }
}

void PlayThreeTimes(const std::string& id, const Week& week) {
    Visit player{VisitOptions{.FramesPerSecond = 30}};
    const Ptr<LootRaidInfo> raid = Assets::Load<LootRaidInfo>("Raids/Loot/" + id);
    player.GiveCutter(week.Cutter);
    ReachLevel(player, week.Level);
    CallCrew(player, week.CrewLevel);
    Dress(player, week.Rarity, raid->PowerToOpen);
    player.Get<IMilestonesService>().Reach("extraction.first_extraction_tutorial_done");
    const ResourceCapacity& target = raid->TargetResources.front();
    for (int visit = 0; visit < 3; ++visit) {
        SCOPED_TRACE(visit);
        const int before = player.CountOf(target.Data->Name);
        player.Get<RaidSessionController>().LoadRaid(raid);
        player.Arrive();
        const auto newcomer = New<Newcomer>(player);
        double lost = 0;
        int falls = 0, turns = 0;
        bool wasDown = false;
        const double limit = player.Get<RaidTimerHelper>().Remaining();
        double left = limit;
        while (!player.IsShown("TrunkWindow/Claim")) {
            falls += player.Hero().IsDead() && !wasDown;
            wasDown = player.Hero().IsDead();
            lost = newcomer->Act() ? 0 : lost + 0.25;
            player.Play(0.25);
            ASSERT_LT(lost, 10) << "nothing tells her what to do";
            ASSERT_LT(++turns, 1000) << "the game stands still, and she can't go on";
            left = player.Get<RaidTimerHelper>().Remaining();
            ASSERT_GT(left, 120) << "it takes three minutes at most";
        }
        EXPECT_LE(falls, 1);
        if (std::getenv("CINDERHOLD_TIMES")) {
            std::printf("%s, visit %d: %.0f s\n", id.c_str(), visit + 1, limit - left);
        }
        player.Play(2.5);
        player.Press("TrunkWindow/Claim");
        ASSERT_TRUE(player.PlayUntil(
            [&] { return Scenes::ActiveName() == "Home" && !player.Get<AsyncSceneLoader>().IsLoading(); }, 30));
        if (visit < 2) {
            EXPECT_GE(player.CountOf(target.Data->Name), before + std::min(target.Capacity, 80));
        }
    }
}

TEST(LootRaidLands, ArePlayedThreeTimesWithThePowerThatOpensThem) {
    const bool all = std::getenv("CINDERHOLD_ALL_RAIDS");
    for (int i = 5; i <= 12; ++i) {
        const std::string id = "loot_" + std::to_string(i);
        SCOPED_TRACE(id);
        if (all || i == 7 || i == 10) PlayThreeTimes(id, i <= 8 ? Verdance : Rimefall);
    }
}

}  // namespace
}  // namespace game
