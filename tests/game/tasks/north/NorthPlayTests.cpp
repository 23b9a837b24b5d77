/*
 * Plays stretches of the quest chain from start to finish, each test on a game of its own. BeginAt
 * brings the game to a quest by completing all that come before it, the test then hands out power
 * and resources, and Follow lets a Newcomer act until each listed quest is completed. Quests that
 * are tested elsewhere are completed at once, and power is raised where a quest asks for it. The
 * lists must keep the order in which the game gives the quests, because Follow waits for each to
 * become the current one.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/loot/LootableController.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"
#include "game/turrets/buildspots/TurretBuildSpotState.h"
#include "support/Newcomer.h"

#include <cstdio>
#include <cstdlib>

// The quests behind the north gate, found by signs alone. QuestPlayTests leads up to it.
// CINDERHOLD_PICTURES names a folder for a picture each ten seconds, CINDERHOLD_TIMES prints how long each quest took.

namespace game {
namespace {

// Null when the variable isn't set, so it serves both as the switch for pictures and as the
// folder's path.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
const bool PrintsTimes = std::getenv("CINDERHOLD_TIMES") != nullptr;

class NorthPlay : public testing::Test {
protected:
    // Empty when there is no current task, so callers can compare it with a quest's ID without a
    // check for null.
    std::string Current() {
        const ITask* task = Player.Get<ITaskProvider>().CurrentTask();
        return task ? task->ID() : "";
    }
    /// As somebody comes there who has done all before.
    void BeginAt(const std::string& quest, std::vector<const char*> repaired,
                 std::vector<const char*> alsoRepaired = {}) {
        // The list came by value, so adding to it leaves a shared one such as HallAtWork as it
        // was.
        repaired.insert(repaired.end(), alsoRepaired.begin(), alsoRepaired.end());
        for (const char* id : repaired) Player.Get<IRepairableSaveHandler>().SaveClaimed(id);
        Player.ComeBack();
        auto& spots = Player.Get<TurretBuildSpotSaveHandler>();
        // This replaces the whole entry, not just its state; Persist then has to store the change.
        spots.GetOrCreate("row_spot_1") = {.State = static_cast<int>(TurretBuildSpotState::Built)};
        spots.Persist();
        Player.Get<SquadService>().AddCardToUnit("stellaria_1", 1);
        Player.Get<SquadService>().EquipUnit("stellaria_1");
        // Completes one quest per round and plays 0.3 s, so that the next can become current.
        // Between two quests Current() may be empty, and then the round only lets time pass. A
        // failure from anywhere ends the loop.
        while (Current() != quest) {
            ASSERT_FALSE(HasFailure());
            // Must come before the line below, which completes this quest and so moves on from it.
            if (Current() == "task_first_defense_won") CountStepsOfLandingField();
            if (!Current().empty()) Player.Get<ITaskProvider>().CurrentTask()->Complete(false);
            Player.Play(0.3);
        }
        for (const Ref<LootableController>& thing : FindAll<LootableController>()) {
            const std::string& name = thing->Owner().Name();
            // One hit with exactly the health that is left, so it takes no weapon and no time.
            // Both are found by the names of their objects.
            if (name == "NorthWreck" || name == "FallenTrunk") thing->DamageReceive(thing->Model().CurrentHealth);
        }
        Player.Play(1);
        Player.ComeBack();
    }
    /// The shop opens by how much has been done, and these count, too.
    void CountStepsOfLandingField() {
        for (int i = 0; i < 7; ++i) Player.Get<TaskSaveHandler>().IncrementGlobalIndex();
    }
    /// What raids, calls and cages have brought by then.
    void GrowTo(int power) {
        // Raises power in two steps, each of which stops once the goal is reached: first new items
        // from Common up to Epic, then upgrades of whatever is equipped. The two squad units join
        // in any case, even when the power is already enough.
        auto& inventory = Player.Get<IInventoryService>();
        auto& squad = Player.Get<SquadService>();
        for (const char* unit : {"pip_2", "moss_4"}) {
            squad.AddCardToUnit(unit, 1);
            squad.EquipUnit(unit);
        }
        for (const InventoryRarityType rarity : {InventoryRarityType::Common, InventoryRarityType::Great,
                                                 InventoryRarityType::Rare, InventoryRarityType::Epic}) {
            for (const char* item : {"rifle_1", "energy_core_1", "implant_1", "spine_1", "power_core_1", "burst_core_1",
                                     "edge_core_1", "impact_core_1"}) {
                // This leaves only the inner loop. The next rarity begins, but its first check
                // stops it again while the power is still enough.
                if (Player.Get<ITotalPowerProvider>().GetTotalPowerValue() >= power) break;
                inventory.AddItem(inventory.CreateItem(item, {rarity}));
                // Equipped after each item, so that the check above counts it before another is
                // made.
                inventory.AutoEquip();
            }
        }
        auto& upgrades = Player.Get<IInventoryUpgradesService>();
        // Power is checked once per round, not per item, so it may end above the goal. The limit
        // of 200 rounds keeps a goal out of reach from looping for ever; the check below then
        // fails.
        for (int i = 0; i < 200 && Player.Get<ITotalPowerProvider>().GetTotalPowerValue() < power; ++i) {
            Player.Give("Coins", 2000);
            for (const Ref<IInventoryItem>& item : inventory.GetEquippedItems()) upgrades.Upgrade(item);
        }
        EXPECT_GE(Player.Get<ITotalPowerProvider>().GetTotalPowerValue(), power);
        Player.Play(1);
    }
    /// What the places of the bosses ask for.
    static int PowerFor(const std::string& quest) {
        // Gives 0 for a quest that asks for no power, which Follow takes as nothing to do.
        static const std::map<std::string, int> Bosses{
            {"task_foreman", 900}, {"task_mother_thorn", 1800}, {"task_drillmaster", 3200}, {"task_doctor", 4500}};
        // The prefix has 11 characters, so "task_power_350" leaves "350" and gives 350. A number
        // has to follow it.
        if (quest.starts_with("task_power_")) return std::stoi(quest.substr(11));
        const auto boss = Bosses.find(quest);
        return boss == Bosses.end() ? 0 : boss->second;
    }
    /// Raids and equipment are played by other tests.
    static bool IsElsewhere(const std::string& quest) {
        // "task_second_defense" matches by its end and "task_td2_8" by its beginning, while
        // "task_hall_nest" matches nothing and is played.
        return quest.ends_with("_defense") || quest.starts_with("task_td") || quest == "task_gun_eight" ||
               quest == "task_wing_yard" || quest == "task_glass_sea" || quest == "task_magpie_2";
    }
    void Follow(std::initializer_list<const char*> quests) {
        const auto newcomer = New<Newcomer>(Player, Pictures);
        // These three run on across quests: played is the total time, lost the fruitless tries in
        // a row, untilPicture the seconds to the next picture.
        double played = 0, lost = 0, untilPicture = 0;
        for (const std::string quest : quests) {
            SCOPED_TRACE(quest);
            const double begun = played;
            // Time spent waiting here for the quest to come up is not added to played.
            ASSERT_TRUE(Player.PlayUntil([&] { return Current() == quest; })) << "it is " << Current();
            if (IsElsewhere(quest)) Player.Get<ITaskProvider>().CurrentTask()->Complete(false);
            if (const int power = PowerFor(quest)) GrowTo(power);
            double waited = 0;
            while (!Player.Get<ITaskProvider>().IsTaskCompleted(quest)) {
                // Read before Act, so that time which passes within it counts as well.
                const double before = Clock::Now(ClockKind::Unscaled);
                // Counts tries, not the clock: 39 fruitless ones in a row make 9.75 and pass, the
                // 40th makes 10 and fails. A single useful act sets it back to 0.
                lost = newcomer->Act() ? 0 : lost + 0.25;
                Player.Play(0.25);
                ASSERT_LT(lost, 10) << "nothing tells her what to do";
                const double seconds = Clock::Now(ClockKind::Unscaled) - before;
                ASSERT_LT((played += seconds) - begun, 600) << "she is busy, but gets nowhere";
                // Grows only while the timer is shown, and isn't reset when it goes, so several
                // short jobs of one quest add up. The hours she sleeps don't count towards the 600
                // s, since the clock is read anew in the next round.
                if (Player.IsShown("Job/Timer") && (waited += seconds) > 15) {
                    waited = 0;
                    newcomer->ComeBack(TimeSpan::FromHours(10));  // she sleeps on it
                }
                // Has to stay last in the loop, because it skips the rest of the round. Starting
                // from 0, it lets the first round take a picture.
                if (!Pictures || (untilPicture -= seconds) > 0) continue;
                untilPicture = 10;
                // Pads the seconds to four digits, so that files sort by time: 83 gives 10083, and
                // without its first digit "0083". This holds up to 9999 s.
                Player.SavePicture(std::string(Pictures) + "/" +
                                   std::to_string(10000 + static_cast<int>(played)).substr(1) + " " + quest + ".png");
            }
            if (PrintsTimes) std::printf("%6.1f s  %s\n", played - begun, quest.c_str());
            // The exceptions may take no time at all: GrowTo can fulfil a power quest before the
            // first round, and those tested elsewhere were completed above.
            if (!quest.starts_with("task_power_") && !IsElsewhere(quest))
                EXPECT_GT(played, begun) << "it was over as soon as it began";
        }
    }

    Visit Player{{.HasPictures = Pictures != nullptr, .FramesPerSecond = 30, .HasQuests = true}};
};

// Begins without GrowTo, so the equipment and upgrades come only when task_power_350 is reached.
TEST_F(NorthPlay, LeadsOverSignalHillToTheBellringer) {
    BeginAt("task_raise_mast", {"Repair_TerminalHQ", "Repair_CraftMetal", "Repair_Dropship"});
    Player.GiveCutter(3);
    Player.Give("Panel", 60);
    Player.Give("Metal", 80);
    Follow({"task_raise_mast", "task_first_call", "task_hill_pack", "task_stella_trains", "task_second_defense",
            "task_light_foundry", "task_grind_lenses", "task_wing_yard", "task_first_cage", "task_turret_two",
            "task_read_signal", "task_first_merge", "task_power_350", "task_first_boss"});
}

// Starts at 400, and Follow raises it to 550 at task_power_550.
TEST_F(NorthPlay, WakesTheProductionHallAndPutsOutTheFire) {
    BeginAt("task_hall_pack", {"Repair_TerminalHQ", "Repair_CraftMetal", "Repair_Dropship", "Repair_AntennaTerminal",
                               "Repair_CraftGlass", "Repair_SignalReceiverConsole"});
    GrowTo(400);
    Player.GiveCutter(3);
    for (const char* resource : {"Panel", "Metal", "Lens"}) Player.Give(resource, 90);
    Follow({"task_hall_pack", "task_hall_terminal", "task_tool_4", "task_hall_consoles", "task_light_lab",
            "task_make_chips", "task_third_defense", "task_great_chest", "task_generator_one", "task_fourth_defense",
            "task_gun_eight", "task_power_550", "task_fifth_defense", "task_hall_nest", "task_magpie_2",
            "task_glass_sea", "task_fire_drone"});
}

// What is repaired by the time the hall works. Later tests share it and pass their further repairs
// separately.
const std::vector<const char*> HallAtWork = {"Repair_TerminalHQ",
                                             "Repair_CraftMetal",
                                             "Repair_Dropship",
                                             "Repair_CraftGlass",
                                             "Repair_SignalReceiverConsole",
                                             "Repair_AntennaTerminal",
                                             "Repair_ProductionCC",
                                             "Repair_ProdactionGenerator1",
                                             "Repair_CraftMotherboard",
                                             "Repair_DronStation"};

TEST_F(NorthPlay, WakesTheFirstTurretOfTurretWalk) {
    BeginAt("task_walk_pack", HallAtWork);
    GrowTo(800);
    Player.GiveCutter(4);
    for (const char* resource : {"Panel", "Metal", "Lens", "Nanochip", "Power Cell"}) Player.Give(resource, 400);
    Follow({"task_walk_pack", "task_fix_laser", "task_laser_2"});
}

// The first quest is already a boss, so Follow grows her to 900 before she acts.
TEST_F(NorthPlay, BeatsForemanRustAndANest) {
    BeginAt("task_foreman", HallAtWork, {"Repair_DualLaserTurret"});
    Player.GiveCutter(5);
    for (const char* resource : {"Panel", "Metal", "Lens", "Nanochip", "Power Cell"}) Player.Give(resource, 400);
    Follow({"task_foreman", "task_tool_6", "task_walk_nest"});
}

TEST_F(NorthPlay, FacesMotherThornAndOpensTheTrainingDecks) {
    BeginAt("task_mother_thorn", HallAtWork, {"Repair_DualLaserTurret"});
    Player.GiveCutter(6);
    for (const char* resource : {"Panel", "Metal", "Lens", "Nanochip", "Power Cell"}) Player.Give(resource, 400);
    Follow({"task_mother_thorn", "task_door_one", "task_decks_pack", "task_tool_7", "task_td_12", "task_scout_drone"});
}

// Only task_ask_brock is played here; Follow completes task_td_15 itself.
TEST_F(NorthPlay, BringsThoseToBrocksTurretWhomItAsksFor) {
    BeginAt("task_ask_brock", HallAtWork,
            {"Repair_DualLaserTurret", "Repair_DoorTrainingRoomDR1", "Repair_DronStation2"});
    GrowTo(2900);
    auto& squad = Player.Get<SquadService>();
    for (const char* unit : {"brock_3", "tinker_5", "pip_2"}) {
        squad.AddCardToUnit(unit, 9);
        for (int i = 0; i < 2; ++i) squad.UpgradeUnit(unit);
    }
    Follow({"task_ask_brock", "task_td_15"});
}

// 2900 has to do for the nest and the door; for task_drillmaster Follow adds what is missing to
// 3200.
TEST_F(NorthPlay, FacesTheDrillmasterBehindTheSecondDoor) {
    BeginAt("task_decks_nest", HallAtWork,
            {"Repair_DualLaserTurret", "Repair_DoorTrainingRoomDR1", "Repair_DronStation2"});
    GrowTo(2900);
    Player.GiveCutter(7);
    for (const char* resource : {"Panel", "Metal", "Nanochip", "Power Cell"}) Player.Give(resource, 400);
    Follow({"task_decks_nest", "task_door_two", "task_drillmaster"});
}

TEST_F(NorthPlay, LightsThePortal) {
    BeginAt("task_court_pack", HallAtWork,
            {"Repair_DualLaserTurret", "Repair_DoorTrainingRoomDR1", "Repair_DoorTrainingRoomDR2"});
    GrowTo(4200);
    Player.GiveCutter(7);
    for (const char* resource : {"Panel", "Metal", "Lens", "Nanochip", "Power Cell"}) Player.Give(resource, 900);
    Follow({"task_court_pack", "task_tool_8", "task_portal_cells", "task_fix_portal", "task_td2_1", "task_td2_5"});
}

// She plays the first three quests, with power raised from 4400 to 4500 for task_doctor. The ten
// raids after them are completed for her.
TEST_F(NorthPlay, FacesDoctorVellAndComesToTheEnd) {
    BeginAt("task_court_nest", HallAtWork,
            {"Repair_DualLaserTurret", "Repair_DoorTrainingRoomDR1", "Repair_DoorTrainingRoomDR2",
             "Repair_PortalGenerator"});
    GrowTo(4400);
    Player.GiveCutter(8);
    Follow({"task_court_nest", "task_vell_speaks", "task_doctor", "task_td2_8", "task_td2_10", "task_td2_13",
            "task_td2_15", "task_td3_3", "task_td3_5", "task_td3_8", "task_td3_10", "task_td3_13", "task_td3_15"});
    // Follow returns once its last quest is completed, so the one that comes next is awaited here.
    // It isn't in the list, because it is only meant to appear.
    EXPECT_TRUE(Player.PlayUntil([&] { return Current() == "soon_flight"; })) << "it is " << Current();
}

}  // namespace
}  // namespace game
