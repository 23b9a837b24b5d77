/*
 * Gives a new player the strength of one with a certain power. A table of sample players is
 * interpolated to get level, crew, gear and cutter for that power, and these are handed out
 * through the game's own services. Kinds of turrets come last and fill the gap between the total
 * reached so far and the power asked for.
 */
#include "support/Means.h"

#include "game/entities/squad/SquadService.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/turrets/buildspots/IGlobalTurretUpgradeService.h"

namespace game {
namespace {

// In the order of the fields of Means. The powers have to rise strictly: the search needs them
// sorted, and the interpolation divides by their differences.
constexpr Means Days[] = {{0, 60, 6, 2, 1},       {350, 200, 8, 3, 1},    {820, 440, 12, 5, 1},
                          {1060, 600, 14, 5, 2},  {2470, 850, 26, 7, 3},  {3390, 930, 33, 8, 4},
                          {4480, 1020, 35, 8, 4}, {6230, 1350, 55, 8, 4}, {7860, 1500, 65, 8, 5}};

constexpr const char* Kinds[] = {"DualLaserTurret", "FrostTurret", "ElectricTurret", "PlasmaTurret", "BoostTurret"};

void ReachLevel(Visit& player, int level) {
    auto& levels = player.Get<ICharacterLevelSystem>();
    // Stops by the level reached, so a player who is there already gets nothing.
    while (levels.CurrentLevel() < level) {
        levels.CreditExperience(levels.TargetExperience());
        levels.ChoosePerk(levels.GetVirtualLevel(levels.NextLevel())->Perks.front());
    }
}

/// The first evening's calls bring beginners.
void CallCrew(Visit& player, int level, bool isFirstEvening) {
    auto& squad = player.Get<SquadService>();
    const auto units =
        isFirstEvening ? std::array{"stellaria_1", "pip_2", "brock_3"} : std::array{"gorilla_6", "luma_17", "bram_20"};
    for (int place = 0; const char* unit : units) {
        squad.UnlockSelector(place);
        squad.BuySelector(place++);
        squad.AddCardToUnit(unit, 1);
        // Level 1 needs no upgrade; level 4 takes three, with 30 cards before each.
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
    // The parameter is what gear should add. If she has 40 and gear should give 200, the goal is
    // 240.
    power += strength();
    for (const char* id : {"pistol_1", "power_core_1", "implant_1", "spine_1", "burst_core_1", "edge_core_1",
                           "impact_core_1", "energy_core_1"}) {
        const Ptr<IInventoryItem> item = inventory.CreateItem(id, {InventoryRarityType::Great});
        // Stops adding pieces when less than 50 is left to the goal; upgrades in small steps do
        // the rest.
        if (strength() + 50 > power) break;
        inventory.AddItem(item);
        inventory.EquipItem(item);
    }
    const InventoryItems worn = inventory.GetEquippedItems();
    for (size_t step = 0; strength() < power; ++step) {
        // Ends only this function when it fails; Grow goes on.
        ASSERT_LT(step, 1000u) << "nothing makes her that strong";
        player.Give("Coins", 50'000);
        player.Get<IInventoryUpgradesService>().Upgrade(worn[step % worn.size()]);
    }
}

/// Whatever is missing then: the weakest kind gets its next level, until all have their last one.
void ImproveTurretKinds(Visit& player, int power) {
    constexpr int LastLevel = 12, PowerOfLevel = 100;
    auto& kinds = player.Get<IGlobalTurretUpgradeService>();
    const auto levelOf = [&](const char* kind) { return kinds.GetOrCreate(kind).UpgradeLevel; };
    // Adds a level only while it fits: from 850 towards 1060 it makes two, to 1050.
    while (player.Get<ITotalPowerProvider>().GetTotalPowerValue() + PowerOfLevel <= power) {
        const char* weakest = std::ranges::min(Kinds, {}, levelOf);
        GlobalTurretUpgradeInfo info = kinds.GetOrCreate(weakest);
        // Compares the level before the increase. If even the weakest has the last one, so have
        // all, and the changed copy is dropped unsaved.
        if (info.UpgradeLevel++ == LastLevel) return;
        info.Power += PowerOfLevel;
        kinds.SaveState(weakest, info);
        player.Get<ITotalPowerProvider>().RecalculateTotalPower();
    }
}

}  // namespace

Means MeansOf(float power) {
    // For 600 the rows of 350 and 820 are used: the share is 250 / 470 = 0.53, which gives gear
    // 328, level 10, cutter 4 and crew level 1. Powers outside the table get its first or last
    // row.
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

void Grow(Visit& player, float power) {
    const Means means = MeansOf(power);
    player.GiveCutter(means.Cutter);
    ReachLevel(player, means.Level);
    CallCrew(player, means.CrewLevel, means.Power < 800);
    Dress(player, means.OfGear);
    // Takes the power asked for and not that of the row, so beyond the table's end the turrets
    // make up the difference.
    ImproveTurretKinds(player, RoundToInt(power));
}

}  // namespace game
