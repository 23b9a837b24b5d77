/*
 * Plays a visit with the debug flag in its configuration, presses the buttons of the cheat panel
 * and checks the game's services for what they should have done. The helpers open the panel when
 * it is closed and let a little time pass after each press, so that the next step meets a settled
 * screen. Choices made by the arrow buttons carry over from one step to the next within a test.
 * The last test starts without the flag and expects neither the panel nor its key.
 */
#include "engine/debug/DebugPanel.h"
#include "engine/input/Input.h"
#include "game/config/GameConfig.h"
#include "game/devtools/CheatSettings.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/views/CharacterVisual.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/publisher/PublisherSdk.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

#include <SDL2/SDL.h>
#include <cstdlib>

namespace game {
namespace {

// Null when the variable is not set; the visit is then made without pictures and SavePicture does
// nothing.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

/// CINDERHOLD_PICTURES names a folder for pictures.
class CheatCanvas : public testing::Test {
protected:
    // The configuration has to be in place before the visit is made, which is why the visit is
    // held by a pointer and created here.
    explicit CheatCanvas(std::string_view configuration = R"({"game_config": {}, "debug": true})") {
        BeginWithConfiguration(configuration);
        Player = std::make_unique<Visit>(VisitOptions{.HasPictures = Pictures != nullptr, .HasQuests = true});
    }
    // The game goes first, while the flag and the panel it was built with still stand. Both are
    // static and would otherwise reach into the next test.
    ~CheatCanvas() override {
        Player.reset();
        PublisherSdk::debug = false;
        DebugPanel::Reset();
    }
    void Press(std::string_view button, int times = 1) {
        if (!Player->IsShown("Cheats/Tab")) {
            Player->Press("Cheats/Open");
            Player->Play(0.2);
        }
        for (int i = 0; i < times; ++i) {
            Player->Press("Cheats/Tab/" + std::string(button));
            Player->Play(0.1);
        }
    }
    std::string Text(std::string_view label) {
        return Player->Element("Cheats/Tab/" + std::string(label))->Owner().GetBelow<Label>()->Text();
    }
    // The text goes to the input as an SDL event, to whichever field has been chosen before. It is
    // cut to the size of SDL's buffer.
    void Type(const char* text) {
        SDL_Event event{.type = SDL_TEXTINPUT};
        std::snprintf(event.text.text, sizeof event.text.text, "%s", text);
        Player->Get<Input>().Take(event);
        Player->Play(0.1);
    }
    void Tap(int key) {
        Player->Hand().PressKey(key);
        Player->Play(0.1);
        Player->Hand().ReleaseKey(key);
    }
    void SavePicture(std::string_view name) {
        if (Pictures) Player->SavePicture(std::filesystem::path(Pictures) / (std::string(name) + ".png"));
    }
    std::string Quest() {
        const ITask* task = Player->Get<ITaskProvider>().CurrentTask();
        return task ? task->ID() : "";
    }

    std::unique_ptr<Visit> Player;
};

TEST_F(CheatCanvas, GivesWhatItsButtonsSay) {
    Visit& player = *Player;
    Press("Resources");
    EXPECT_EQ(player.CountOf("Wood"), 1000);
    EXPECT_EQ(player.CountOf("Gems"), 1000);
    SavePicture("Cheats");

    // The ID is taken before the press, since afterwards the current task may be another one.
    const std::string quest = Quest();
    Press("QuestDone");
    EXPECT_TRUE(player.Get<ITaskProvider>().IsTaskCompleted(quest));

    const auto& tools = player.Get<IToolProgressService>();
    Press("SharpCutter");
    EXPECT_EQ(tools.Level(), 3);
    Press("Cutter/Next");
    EXPECT_EQ(Text("Cutter"), "Cutter 4");
    Press("Cutter/Previous", 2);
    EXPECT_EQ(tools.Level(), 2);

    Press("Looks");
    EXPECT_FALSE(player.IsShown("Tab/LookPlace/Look"));
    Press("Looks");
    Press("LookPlace/Look/Previous");
    EXPECT_EQ(player.Hero().CharacterVisualChangeHelper()->CurrentVisual()->Owner().Name(), "Hawk");

    EXPECT_FALSE(player.IsShown("Cheats/Frames"));
    Press("FPS");
    EXPECT_TRUE(player.IsShown("Cheats/Frames"));
    Press("FPS");
    Press("Console");
    EXPECT_EQ(Text("Console"), "CONS.DEB. OFF");
    Press("Console");
    // The event is static and its listener holds a reference to this local counter, so it must be
    // cleared before the test ends.
    int heard = 0;
    CheatSettings::OnNPCDamage.Add(Bind([&] { ++heard; }));
    Press("CrewDamage");
    EXPECT_EQ(heard, 1);
    CheatSettings::OnNPCDamage.Clear();
}

TEST_F(CheatCanvas, SetsTheTimeInBothDirections) {
    // Each case goes on from the one before. Two steps lead to 3, two more pass 3.5 and wrap round
    // to 0.25, and one step back wraps to 3.5 again. The three steps back after the loop go
    // through 3 and end at 1.
    for (const auto& [button, times, scale, text] : {std::tuple{"Time/Next", 2, 3.f, "x3"},
                                                     {"Time/Next", 2, 0.25f, "x0.25"},
                                                     {"Time/Previous", 1, 3.5f, "x3.5"}}) {
        Press(button, times);
        EXPECT_EQ(Clock::TimeScale(), scale);
        EXPECT_EQ(Text("Time"), text);
    }
    Press("Time/Previous", 3);
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(CheatCanvas, GivesTheCrewCardsAndLevels) {
    Visit& player = *Player;
    SquadService& squad = player.Get<SquadService>();
    const auto units = squad.GetAllCardData();
    Press("Count");
    for (const char* nonsense : {"x", "-"}) {
        Type(nonsense);
        EXPECT_EQ(Text("Count"), "1");
    }
    // The field still holds "1" after the refused letters, so this zero makes it 10, the number of
    // cards expected below.
    Type("0");
    Press("Unit/Next");
    Press("Cards");
    EXPECT_EQ(units[1]->CurrentCardAmount, 10);
    EXPECT_FALSE(units[0]->IsUnlocked);
    Press("Unit/Previous");
    // Next is pressed in both rounds and yet has to reach the same unit. That works because the
    // panel is closed at the end of a round and begins with the first unit when it opens again.
    // The second training adds 16 levels to 17.
    for (const int levels : {17, 33}) {
        Press("Unit/Next");
        Press("Train");
        EXPECT_EQ(units[1]->Level, levels);
        player.Press("Cheats/Open");  // closed, and opened again by the next press
        player.Play(0.2);
    }
    Press("AllCards");
    EXPECT_TRUE(std::ranges::all_of(units, &UnitCardData::IsUnlocked));
    Press("Kill");
    const Ptr<ResourceData> orbs = player.Resource("Orbs");
    const int before = player.CountOf("Orbs");
    Press("Orbs");
    EXPECT_EQ(player.CountOf("Orbs"), before + 150'000);
}

TEST_F(CheatCanvas, FliesToAnyRaidAndWinsIt) {
    Visit& player = *Player;
    const auto& session = player.Get<RaidSessionController>();
    // The choice of raids is a ring: back from the first is the last, and one step on is the first
    // again.
    Press("Raid/Previous");
    EXPECT_EQ(Text("Raid"), "loot_12") << "the last one";
    Press("Raid/Next");
    EXPECT_EQ(Text("Raid"), "td_b1_1");
    Press("Raid/Next");
    Press("Fly");
    player.Arrive();
    EXPECT_EQ(session.CurrentRaidInfo()->RaidId, "td_b1_2");
    Press("Win");
    EXPECT_EQ(player.Get<TowerDefenseRaidSaveHandler>().GetCompletedCount("td_b1_2"), 1);
    player.Play(3);
    SavePicture("Won");
    Tap(SDLK_r);
    player.Arrive();
    EXPECT_FALSE(player.Get<RaidSessionController>().IsOnRaid());
}

TEST_F(CheatCanvas, LeadsToTheGateOfSignalHill) {
    Visit& player = *Player;
    Press("SignalHill");
    player.Play(0.5);
    player.Arrive();
    EXPECT_EQ(player.Get<IToolProgressService>().Level(), 3);
    EXPECT_TRUE(player.Standing("Sapling").empty());
    // Completes quest after quest until the wanted one is current. The limit of 20 presses makes
    // the test fail instead of running forever if that quest does not come.
    for (int presses = 0; Quest() != "task_north_wrecks"; ++presses) {
        ASSERT_LT(presses, 20);
        Press("QuestDone");
        player.Play(1);
    }
    SavePicture("Gate");
}

class PlayersCanvas : public CheatCanvas {
protected:
    PlayersCanvas() : CheatCanvas(R"({"game_config": {}})") {}
};

TEST_F(PlayersCanvas, IsNotThereAndNoKeyBeginsTheLevelAgain) {
    EXPECT_FALSE(Player->IsShown("Cheats"));
    EXPECT_FALSE(Player->IsShown("DebugCorner")) << "it would take presses from her";
    Tap(SDLK_r);
    // Half a second gives a scene load the time to begin, if the key had asked for one.
    Player->Play(0.5);
    EXPECT_FALSE(Player->Get<AsyncSceneLoader>().IsLoading());
}

}  // namespace
}  // namespace game
