/*
 * Plays the first quests as somebody who does only what the screen tells her, while the game is
 * closed around her again and again. A Newcomer acts, the Visit plays a quarter of a second, and
 * the test looks at what has changed. The first test closes the game after each new lesson and in
 * a talk, the second at random moments. At the end they compare what was taught, paid and heard
 * with what these quests should bring.
 */
#include "engine/data/Prefs.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/Ear.h"
#include "support/Newcomer.h"

#include <cstdio>
#include <cstdlib>

// CINDERHOLD_PICTURES names a folder for pictures of what she is shown, one every ten seconds beside those of each
// hand. CINDERHOLD_SCREEN is the size of her screen: "1280x960", CINDERHOLD_LANGUAGE what the game speaks: "German".
// CINDERHOLD_TIMES prints how long each quest took. CINDERHOLD_SOUND names a WAV file for all that she hears.

namespace game {
namespace {

// Null when the variable isn't set. It is the folder and also the switch for taking pictures.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
const bool PrintsTimes = std::getenv("CINDERHOLD_TIMES") != nullptr;

// In the order in which they are given: the long test waits for each of them and then plays until
// it is completed.
constexpr const char* Quests[] = {
    "task_first_steps",   "task_take_cutter",       "task_cut_saplings", "task_press_panels",
    "task_wake_terminal", "task_first_walkers",     "task_find_stella",  "task_stella_joins",
    "task_row_scrap",     "task_light_forge",       "task_pour_metal",   "task_sharper_cutter",
    "task_first_turret",  "task_hold_breach",       "task_cut_trunks",   "task_green_pack",
    "task_open_locker",   "task_wear_core",         "task_first_nest",   "task_fix_magpie",
    "task_first_defense", "task_first_defense_won", "task_better_gun",   "task_first_haul",
    "task_haul_home",     "task_bigger_trunk",      "task_tool_3",       "task_north_wrecks"};
constexpr int InLocker = 100;
constexpr int AtLandingField = 120;
// 1230 coins in all, with the 120 of the landing field and the 100 in the locker.
constexpr int Rewards = AtLandingField + 60 + 40 + 60 + 60 + 80 + 120 + 120 + 150 + 100 + 100 + 120 + InLocker;
// 84, used only for the upper limit of her coins.
constexpr int Enemies = 3 + 5 + 18 + 8 + 4 + 4 + 15 + 15 + 12;  // the egg sends more until it dies, and stragglers come

// "1280x960" gives 1280 and 960. From "1280" alone only the width is taken and the height stays
// 1080, and text without a number changes nothing.
Vector2Int ScreenSize() {
    Vector2Int size{1920, 1080};
    if (const char* asked = std::getenv("CINDERHOLD_SCREEN")) std::sscanf(asked, "%dx%d", &size.X, &size.Y);
    return size;
}

/// Or on her way: raids have tasks of their own.
bool IsAway(Visit& visit) { return Scenes::ActiveName() != "Home" || visit.Get<AsyncSceneLoader>().IsLoading(); }

TEST(QuestPlay, SheFreesStellaAndIsNeverAloneAgainHoweverOftenTheGameIsClosed) {
    Visit visit({.HasPictures = Pictures != nullptr, .FramesPerSecond = 30, .HasQuests = true});
    // Empty while there is no quest, so the loops below just play on until one comes.
    const auto current = [&] {
        const ITask* task = visit.Get<ITaskProvider>().CurrentTask();
        return task ? task->ID() : "";
    };
    // The quests before Stella's are completed without being played.
    while (current() != "task_find_stella") {
        ASSERT_FALSE(HasFailure());
        if (!current().empty()) visit.Get<ITaskProvider>().CurrentTask()->Complete(false);
        visit.Play(0.5);
    }
    visit.Get<IRepairableSaveHandler>().SaveClaimed("Repair_TerminalHQ");  // its light opens the gate
    visit.GiveCutter(3);
    visit.ComeBack();
    const auto newcomer = New<Newcomer>(visit, Pictures);
    bool wasClosedInTalk = false;
    size_t taught = 0;
    for (double played = 0; current() != "task_row_scrap"; played += 0.25) {
        // Counts only the quarters played here, not what Act may take: at most 800 rounds.
        ASSERT_LT(played, 200) << current();
        newcomer->Act();
        visit.Play(0.25);
        const bool isInTalk = visit.IsShown("Hero/Card/Speaker");
        const bool isNew = newcomer->Taught.size() > taught;
        // Noted before the game is closed, so one lesson closes it once.
        taught = newcomer->Taught.size();
        // The exchange is reached only when nothing new was taught. If a talk and a new lesson
        // come in the same round, the game is closed for the lesson, and the talk still has its
        // turn in a later round.
        if (isNew || (isInTalk && !std::exchange(wasClosedInTalk, true))) newcomer->ComeBack();
    }
    EXPECT_TRUE(wasClosedInTalk);
    // At least 160, since enemies may have dropped some on top.
    EXPECT_GE(visit.CountOf("Coins"), 40 + 60 + 60);
    EXPECT_GE(visit.CountOf("Orbs"), 60);
    visit.WalkTo(visit.Hero().GetPosition() + Vector3{-4, 0, 0}, 1);
    visit.Play(3);
    const auto crew = FindAll<SquadUnitCharacterController>();
    // Exactly one: closing the game so often must neither lose her nor bring her twice. It also
    // guards the access below.
    ASSERT_EQ(crew.size(), 1u);
    EXPECT_LT(Distance(crew[0]->GetPosition(), visit.Hero().GetPosition()), 5) << "Stella runs with her";
}

TEST(QuestPlay, ANewcomerWhoOnlyFollowsSignsComesToTheNorthGateWheneverTheGameIsClosed) {
    // Made before the visit and so gone after it, because AfterFrame holds it by reference.
    Ear ear;
    if (const char* file = std::getenv("CINDERHOLD_SOUND")) ear.Record(file);
    // The ear is given 1/30 of a second after a frame, which has to agree with FramesPerSecond, or
    // silences would be measured wrongly.
    Visit visit({.Size = ScreenSize(),
                 .HasPictures = Pictures != nullptr,
                 .FramesPerSecond = 30,
                 .HasQuests = true,
                 .AfterFrame = [&ear] { ear.Listen(1. / 30); }});
    const auto newcomer = New<Newcomer>(visit, Pictures);
    if (const char* language = std::getenv("CINDERHOLD_LANGUAGE")) {
        Prefs::Set("language_key", std::string_view(language));
        // The language is set while the game runs, so she comes back once to have all of it in
        // that language.
        newcomer->ComeBack();
    }
    // The game is closed at other moments in each run, so a failure may not come again in the next
    // one.
    Random random(Random::FreshSeed());
    double untilClosed = 5, lost = 0, played = 0, untilPicture = 0;
    for (const std::string quest : Quests) {
        SCOPED_TRACE(quest);
        const double begun = played;
        ASSERT_TRUE(visit.PlayUntil([&] {
            const ITask* task = visit.Get<ITaskProvider>().CurrentTask();
            return IsAway(visit) || (task && task->ID() == quest);
        }));
        while (!visit.Get<ITaskProvider>().IsTaskCompleted(quest)) {
            // Time is read from the clock, so that whatever Act takes is counted too. Only lost
            // goes by rounds: each one without a deed adds 0.25, any deed sets it to 0, and 40
            // idle rounds in a row fail.
            const double before = Clock::Now(ClockKind::Unscaled);
            lost = newcomer->Act() ? 0 : lost + 0.25;
            visit.Play(0.25);
            ASSERT_LT(lost, 10) << "nothing tells her what to do";
            // Tests of their own play that raid to its end.
            if (Scenes::ActiveName() == "DefenseRaid" && !visit.Get<AsyncSceneLoader>().IsLoading()) {
                visit.Get<TowerDefenseRaidHandler>().CompleteRaid();
            }
            const double seconds = Clock::Now(ClockKind::Unscaled) - before;
            // Adds up as it checks. The limit of 1500 seconds is for all quests together.
            ASSERT_LT(played += seconds, 25 * 60);
            // Starts at 0, so the first round already gives a picture.
            if (Pictures && (untilPicture -= seconds) < 0) {
                untilPicture = 10;
                // 83 seconds become 10083 and then "0083", so the pictures sort by time.
                visit.SavePicture(std::string(Pictures) + "/" +
                                  std::to_string(10000 + static_cast<int>(played)).substr(1) + " " + quest + ".png");
            }
            // The countdown goes on during a loot raid, so an evening that was due there ends in
            // the first round after it.
            if ((untilClosed -= seconds) > 0 || Scenes::ActiveName() == "LootRaid") continue;  // she'd lose her haul
            // Now and then she has a long evening.
            untilClosed = random.Range(0, 8) == 0 ? 300 : random.Range(10.f, 50.f);
            random.Range(0, 2) == 0 ? newcomer->ComeBack() : newcomer->BreakDown();
        }
        // Waiting for the quest to be given isn't in this time, since played grows only in the
        // loop above.
        if (PrintsTimes) std::printf("%6.1f s  %s\n", played - begun, quest.c_str());
    }
    // Windows are also gone when the game is closed at that moment, and so is the first look at the galaxy.
    for (const char* close : {"Close", "CloseInventory", "CloseItem", "CloseMerge", "Continue", "CloseMap", "Vigil"}) {
        newcomer->Taught.erase(close);
    }
    // Whoever hesitates is shown the task window.
    for (const char* row : {"Counter", "Timer", "ToolRequirement", "Card"}) newcomer->Taught.erase(row);
    // Compares the whole set: a lesson that never came fails as well as one that nobody expected.
    EXPECT_EQ(newcomer->Taught,
              (std::set<std::string>{"Slider", "Order", "Claim", "Button", "stellaria_1", "Equip", "CloseSquad", "Open",
                                     "Buy", "GunParts", "Item", "Place1", "Upgrade", "td_b1_1", "loot_1", "Remove",
                                     "Loot", "Start", "BoostOffer"}));
    EXPECT_EQ(newcomer->Offers, 0) << "none comes before the first call";
    EXPECT_EQ(visit.CountOf("Gems"), 20);
    EXPECT_GE(visit.CountOf("Coins"), Rewards);
    // 84 times 3 is 252, so she has between 1230 and 1482. A large reward paid twice would go
    // beyond that.
    EXPECT_LE(visit.CountOf("Coins"), Rewards + Enemies * 3) << "enemies drop a few, but no reward comes twice";
    EXPECT_GT(ear.Peak(), 0.3f);
    EXPECT_LE(ear.Peak(), 1) << "the loudspeakers cut it off";
    EXPECT_LT(ear.LongestSilence(), 10);
    EXPECT_THAT(ear.Faults(), testing::IsEmpty());
    EXPECT_TRUE(ear.HasHeard("Sounds/Breaks/Wood1")) << "a tree falls with more than another blow";
    EXPECT_TRUE(ear.HasHeard("Sounds/Music/Calm"));
    EXPECT_TRUE(ear.HasHeard("Sounds/Music/Tense")) << "in fights";
}

}  // namespace
}  // namespace game
