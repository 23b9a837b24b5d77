/*
 * Takes a picture of the camp's windows, one after another, for somebody to look at; it has no
 * expectations of its own. A visit is first brought as far as one certain task and given plenty of
 * everything, so that the windows have something to show. Then a table of buttons opens, saves and
 * closes the windows within reach of the HUD, and a fixed walk through the workshop reaches the
 * rest.
 */
#include "engine/data/Prefs.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

#include <cstdio>
#include <cstdlib>

namespace game {
namespace {

/// Set CINDERHOLD_PICTURES to a folder to look at every window of the camp there. CINDERHOLD_SCREEN is the size of the
/// screen: "1280x960", CINDERHOLD_LANGUAGE what the game speaks: "German".
TEST(WindowPictures, OfTheWholeCamp) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    if (!folder) GTEST_SKIP();
    Vector2Int size{1920, 1080};
    // A number that can't be read keeps its default: "1280" alone gives 1280x1080, and "big"
    // leaves 1920x1080.
    if (const char* asked = std::getenv("CINDERHOLD_SCREEN")) std::sscanf(asked, "%dx%d", &size.X, &size.Y);
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0}}}})");
    Visit visit({.Size = size, .HasPictures = true, .FramesPerSecond = 30, .HasQuests = true});
    const auto current = [&] { return visit.Get<ITaskProvider>().CurrentTask(); };
    // There may be no current task for a while, so both conditions ask for one first; time has to
    // pass before the next one turns up.
    while (!current() || current()->ID() != "task_tool_3") {
        if (current()) current()->Complete(false);
        visit.Play(0.5);
    }
    for (const char* thing : {"Wood", "Panel", "Metal", "Scrap", "Gems", "Coins", "Orbs"}) visit.Give(thing, 12345);
    visit.GiveCutter(2);
    if (const char* language = std::getenv("CINDERHOLD_LANGUAGE")) {
        Prefs::Set("language_key", std::string_view(language));
    }
    visit.CloseNews();
    visit.ComeBack();
    const auto save = [&](const std::string& name) {
        visit.Play(1.2);
        visit.SavePicture(std::filesystem::path(folder) / ("window " + name + ".png"));
    };

    struct Window {
        const char* Name;
        const char* Open;
        const char* Close;
    };
    // Only the first entry names its type. The type of the whole list is deduced from it, so it
    // has to stay when the entries are reordered.
    for (const Window& window : {Window{"settings", "SettingsButton", "Window/Exit"},
                                 {"stations", "StationsButton/Button", "RecipesWindow/Close"},
                                 {"transport", "TransportButton/Open", "TransportWindow/Close"},
                                 {"levels", "LevelBar", "LevelsRoadmap/Content/Exit"},
                                 {"shop", "ShopButton/Button", "CloseShop"},
                                 {"shop coins", "Money/Coins", "CloseShop"},
                                 {"squad", "SquadButton/Button", "CloseSquad"},
                                 {"journal", "JournalButton/Button", "CloseJournal"},
                                 {"equipment", "InventoryButton/Button", "CloseInventory"}}) {
        visit.Press(window.Open);
        save(window.Name);
        visit.Press(window.Close);
        visit.Play(1);
    }
    // From here on the order matters: each window is reached through the one before, from the
    // order to the finished job and the new cutter. Experience comes last, as its window would lie
    // over the others.
    visit.WalkTo({9.4f, 0, 5.4f}, 0.8f);
    save("workshop");
    visit.Press("Offer/Order");
    save("job");
    visit.Press("TimerButtons/Video");
    visit.Play(1);
    visit.Press("Job/Body/Content/Claim");
    visit.Play(3);
    save("new cutter");
    visit.Press("ToolResult/Content/Continue");
    visit.Get<ICharacterLevelSystem>().AddExperience(500);
    visit.Play(1);
    save("perks");
}

}  // namespace
}  // namespace game
