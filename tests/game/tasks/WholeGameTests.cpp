#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "engine/time/ClockControl.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/raids/RaidMainInfo.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/save/ISaveService.h"
#include "game/save/SaveManifest.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/Ear.h"
#include "support/Regular.h"

#include <cstdio>
#include <cstdlib>

// The whole game, from the landing on, as somebody plays it who comes back every day. It is long, so it is only played
// when CINDERHOLD_UNTIL names the quest at which she stops; "end" is none. CINDERHOLD_KEEP is a folder that gets what
// is stored at the beginning of each quest, CINDERHOLD_FROM such a copy with which she begins. With CINDERHOLD_HELP=2 a
// defense raid that she has lost twice is won for her. CINDERHOLD_BREAKS=60 kills the game about once a minute,
// wherever she is. CINDERHOLD_TELLS prints whatever she presses, and CINDERHOLD_PICTURES is a folder for a picture
// every ten seconds, CINDERHOLD_SOUND a WAV file for all that she hears. CINDERHOLD_SCREEN is the size of her screen:
// "720x1280".

namespace game {
namespace {

constexpr double LongestStep = 6 * 3600;  // from a new quest or raid to the next, with the power that it takes
constexpr double LongestWait = 75;
constexpr double LongestFight = 300;  // she stands still while she shoots
constexpr int FuelOfFlight = 10;
constexpr const char* Things[] = {"Coins", "Wood",  "Scrap",      "Glass Scrap", "Circuit Scrap",
                                  "Panel", "Metal", "Lens",       "Nanochip",    "Power Cell",
                                  "Gems",  "Orbs",  "Basic Shard"};

std::string Asked(const char* variable) {
    const char* value = std::getenv(variable);
    return value ? value : "";
}

class WholeGame : public testing::Test {
protected:
    void SetUp() override {
        Until = Asked("CINDERHOLD_UNTIL");
        if (Until.empty()) GTEST_SKIP() << "CINDERHOLD_UNTIL names no quest";
        if (const std::string from = Asked("CINDERHOLD_FROM"); !from.empty()) {
            std::filesystem::remove_all(Files::DataFolder());
            std::filesystem::copy(from, Files::DataFolder(), std::filesystem::copy_options::recursive);
            Prefs::Reload();
            SetClock();
        }
        VisitOptions options{
            .HasPictures = !Asked("CINDERHOLD_PICTURES").empty(), .FramesPerSecond = 30, .HasQuests = true};
        if (const std::string size = Asked("CINDERHOLD_SCREEN"); !size.empty()) {
            std::sscanf(size.c_str(), "%dx%d", &options.Size.X, &options.Size.Y);
        }
        if (const std::string file = Asked("CINDERHOLD_SOUND"); !file.empty()) {
            Ear.emplace().Record(file);
            options.AfterFrame = [this] { Ear->Listen(1. / 30); };
        }
        Player.emplace(options);
        Regular = New<game::Regular>(*Player);
    }

    /// It goes on from the moment of the copy: all that is at work would last for days longer by an earlier clock.
    static void SetClock() {
        const auto text = Files::Read(Files::DataFolder() / "saves/main/manifest.json");
        ASSERT_TRUE(text) << "CINDERHOLD_FROM has no game in it";
        const auto now = DateTime::Parse(Json::Read<struct SaveManifest>(*text, Json::Mode::Save).Timestamp);
        engine::detail::ClockControl::UseVirtualTime(true);
        engine::detail::ClockControl::SetDate(now.value());
    }

    bool IsIn(std::string_view scene) {
        return Scenes::ActiveName() == scene && !Player->Get<AsyncSceneLoader>().IsLoading();
    }

    int Power() { return static_cast<int>(Player->Get<ITotalPowerProvider>().GetTotalPowerValue()); }

    /// Tells how far she is.
    void Begin(const std::string& quest) {
        std::printf("%6.1f min %5.0f s  %-24s power %4d  coins %5d  nights %d\n", Played / 60, Played - Begun,
                    quest.c_str(), Power(), Player->CountOf("Coins"), Nights);
        TellWhatSheHas();
        std::fflush(stdout);
        Quest = quest;
        Begun = Advanced = Played;
        const std::string keep = Asked("CINDERHOLD_KEEP");
        if (keep.empty()) return;
        Player->Get<ISaveService>().ForceSave();
        std::filesystem::remove_all(keep + "/" + quest);
        std::filesystem::create_directories(keep);
        std::filesystem::copy(Files::DataFolder(), keep + "/" + quest, std::filesystem::copy_options::recursive);
    }

    void TellWhatSheHas() {
        if (Asked("CINDERHOLD_TELLS").empty()) return;
        std::printf("                    has");
        for (const char* thing : Things) {
            if (const int count = Player->CountOf(thing)) std::printf("  %s %d", thing, count);
        }
        std::printf("  Fuel %d\n", Player->CountOf("Fuel"));
    }

    /// Whoever spends and collects in windows isn't waiting, though she stands still.
    bool HasGained() {
        std::vector<int> owned{Power()};
        for (const char* thing : Things) owned.push_back(Player->CountOf(thing));
        return std::exchange(Owned, owned) != owned;
    }

    /// With nothing left but waiting, or without fuel, she closes the game.
    void SleepOnIt() {
        const bool hasGained = HasGained();
        if (hasGained || !IsIn("Home") || HorizontalDistance(Player->Hero().GetPosition(), Place) > 0.3f)
            Moved = Played;
        if (!IsIn("Home")) return;
        Place = Player->Hero().GetPosition();
        const bool isDry = Player->CountOf("Fuel") < FuelOfFlight || Regular->LacksFuel();
        if (!isDry && Played - Moved < (Regular->HasEnemyWithin(15) ? LongestFight : LongestWait)) return;
        std::printf("%6.1f min          closes the game: %s, power %d\n", Played / 60,
                    isDry ? "no fuel" : "only waiting", Power());
        ++Nights;
        Moved = Played;
        Regular->ComeBack(TimeSpan::FromHours(isDry ? 8 : 2));
    }

    void BreakDown() {
        const auto between = static_cast<float>(std::atof(Asked("CINDERHOLD_BREAKS").c_str()));
        if (between <= 0 || Played < NextBreak) return;
        NextBreak = Played + Random::Shared().Range(0.f, 2 * between);
        Regular->BreakDown();
    }

    /// Every ten seconds, for whoever wants to see why she is lost.
    void TakePicture() {
        const std::string folder = Asked("CINDERHOLD_PICTURES");
        if (folder.empty() || Played < NextPicture) return;
        NextPicture = Played + 10;
        Player->SavePicture(Format("{0}/{1} {2}.png", folder, static_cast<int>(Played), Quest));
    }

    void HelpInRaid() {
        const bool isInRaid = IsIn("DefenseRaid");
        if (std::exchange(WasInRaid, isInRaid) == isInRaid || !isInRaid) return;
        const std::string raid = Player->Get<RaidSessionController>().CurrentRaidInfo()->RaidId;
        std::printf("%6.1f min          %s, power %d\n", Played / 60, raid.c_str(), Power());
        std::fflush(stdout);
        if (Tries[raid] == 0) Advanced = Played;
        const std::string losses = Asked("CINDERHOLD_HELP");
        if (++Tries[raid] <= std::atoi(losses.c_str()) || losses.empty()) return;
        std::printf("%6.1f min          %s was won for her\n", Played / 60, raid.c_str());
        Player->Play(3);
        Player->Get<TowerDefenseRaidHandler>().CompleteRaid();
    }

    std::string Until, Quest;
    std::optional<game::Ear> Ear;
    std::optional<Visit> Player;
    Ptr<game::Regular> Regular;
    double Played = 0, Begun = 0, Advanced = 0, Moved = 0, NextPicture = 0, NextBreak = 0;
    Vector3 Place;
    std::vector<int> Owned;
    int Nights = 0;
    std::map<std::string, int> Tries;
    bool WasInRaid = false;
};

TEST_F(WholeGame, LeadsWhoFollowsItsSignsFromQuestToQuest) {
    for (double lost = 0;;) {
        const ITask* task = IsIn("Home") ? Player->Get<ITaskProvider>().CurrentTask() : nullptr;
        if (task && task->ID() != Quest) Begin(task->ID());
        if (Quest == Until || Quest == "soon_power") break;  // the last one has no end
        const double before = Clock::Now(ClockKind::Unscaled);
        lost = Regular->Act() ? 0 : lost + 0.25;
        Player->Play(0.25);
        Played += Clock::Now(ClockKind::Unscaled) - before;
        ASSERT_LT(lost, 10) << "nothing tells her what to do in " << Quest;
        ASSERT_LT(Played - Advanced, LongestStep) << "she is busy, but gets nowhere in " << Quest;
        HelpInRaid();
        SleepOnIt();
        BreakDown();
        TakePicture();
    }
}

}  // namespace
}  // namespace game
