/*
 * Checks the tools that the debug flag opens to developers and testers: the debug panel, the time
 * scale, a key that completes tasks, the log and the check for forgotten references. Most tests
 * act first without the flag, expect nothing, then set it and repeat the action. The flag, the
 * panel and the log's listeners are static, so they are put back after use.
 */
#include "engine/debug/DebugPanel.h"
#include "engine/input/Input.h"
#include "engine/screen/Screen.h"
#include "game/devtools/CheatsService.h"
#include "game/devtools/FieldValidation.h"
#include "game/devtools/GameDebugLog.h"
#include "game/devtools/KeyboardCheating.h"
#include "game/devtools/RaycastDebugger.h"
#include "game/publisher/PublisherLogger.h"
#include "game/publisher/PublisherSdk.h"
#include "game/tasks/ITaskProvider.h"
#include "support/TestGame.h"

#include <SDL2/SDL.h>

namespace game {
namespace {

using testing::ElementsAre;

class DeveloperTools : public testing::Test {
protected:
    ~DeveloperTools() override {
        PublisherSdk::debug = false;
        DebugPanel::Reset();
    }
    // Looks a line up by its page's category and its own name. A missing line throws, so the test
    // fails with the name it looked for.
    static DebugLine Line(std::string_view category, std::string_view name) {
        for (const DebugPage& page : DebugPanel::Pages()) {
            for (const DebugLine& line : page.Lines) {
                if (page.Category == category && line.Name() == name) return line;
            }
        }
        throw std::runtime_error("No such line: " + std::string(name));
    }
};

TEST_F(DeveloperTools, ComeUpOnlyWithTheDebugFlag) {
    TestGame game;
    auto& cheats = game.Get<ICheatService>();
    const auto options = New<Object>();
    cheats.RegisterDebugObject(options);
    // Registering an object twice gives it one page. The two pages expected below are this
    // object's and the pause service's, and both were registered before the flag was set, so they
    // are kept until the panel is made.
    cheats.RegisterDebugObject(options);
    game.Frame();  // the pause service registers itself
    cheats.Initialize();
    EXPECT_FALSE(DebugPanel::IsInitialized());

    PublisherSdk::debug = true;
    cheats.Initialize();
    EXPECT_EQ(DebugPanel::Pages().size(), 2u);
    cheats.UnregisterDebugObject(options);
    EXPECT_EQ(DebugPanel::Pages().size(), 1u);

    const Ref<DebugPanelActivator> activator = FindAll<DebugPanelActivator>().front();
    // Nine clicks leave the panel hidden and the tenth shows it.
    for (int i = 0; i < 9; ++i) activator->Click();
    EXPECT_FALSE(DebugPanel::IsShown());
    activator->Click();
    EXPECT_TRUE(DebugPanel::IsShown());
}

TEST_F(DeveloperTools, ChangeTheTimeScaleWithinLimits) {
    PublisherSdk::debug = true;
    TestGame game;
    game.Frame();
    game.Get<ICheatService>().Initialize();
    const DebugLine scale = Line("TimeScaleDebugOptions", "TimeScale");
    // Values outside the limits are drawn to the nearer one: 10 becomes 5, and 0 becomes 0.1, so
    // time can't be stopped here.
    scale.SetText("10");
    EXPECT_EQ(scale.Text(), "5");
    scale.SetText("0");
    EXPECT_EQ(scale.Text(), "0.1");
    Line("TimeScaleDebugOptions", "Reset").Press();
    EXPECT_EQ(scale.Text(), "1");
}

// Counts how often a task was completed by force. The other calls do nothing, and removing a
// listener reports that there was none.
struct Tasks final : Object, ITaskProvider {
    void AddOnTaskCompleteAction(std::string_view, Delegate<void()>, bool) override {}
    bool RemoveOnTaskCompleteAction(std::string_view, const Delegate<void()>&) override { return false; }
    void ForceCompleteCurrentTask() override { ++Completed; }
    int Completed = 0;
};

TEST_F(DeveloperTools, CompleteATaskByKeyForDevelopersOnly) {
    Screen screen;
    Input input(screen);
    TestGame game;
    Tasks tasks;
    game.Spawn<KeyboardCheating>("Cheats")->Construct(tasks);
    const auto press = [&](SDL_Keycode key) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = key;
        event.key.keysym.scancode = SDL_GetScancodeFromKey(key);
        input.Take(event);
        game.Frame();
    };
    press(SDLK_n);
    EXPECT_EQ(tasks.Completed, 0);
    PublisherSdk::debug = true;
    press(SDLK_m);
    press(SDLK_n);
    // The key was not released, so this frame sees it held. The count must stay at 1: one press
    // completes one task.
    game.Frame();
    EXPECT_EQ(tasks.Completed, 1);
}

TEST_F(DeveloperTools, LogForTestersWithoutCostingPlayersAnything) {
    std::vector<std::string> lines;
    Log::OnLine.Add(Bind([&](const LogLine& line) { lines.push_back(line.Text); }));
    int built = 0;
    // Counts how often a text is really built. The QA calls take this function instead of a
    // finished string, so without the flag the count stays at 0.
    const auto build = [&] { return "line " + std::to_string(++built); };
    PublisherLogger().QALog(build);
    GameDebugLog::Warning({}, "Shop", "quiet");
    EXPECT_EQ(built, 0);
    // An error is logged even while the flag is off, unlike the warning before it.
    GameDebugLog::Error({}, "Shop", "no offers");
    PublisherSdk::debug = true;
    PublisherLogger().QALog(build);
    CustomLogger("[Offers] ").QALogError(build);
    EXPECT_THAT(lines, ElementsAre("[Shop] no offers", "[Pellmark Log] line 1", "[Offers] line 2"));
    // The listener refers to the local list, which ends with this test.
    Log::OnLine.Clear();
}

// The reference in the base class shows that the check also covers inherited fields and names the
// type that declares them: Root is reported for Panel, Shelf for ShopPanel.
struct Panel : Component {
    Ref<SceneObject> Root;
    REFLECT(Panel, Root)
};
struct ShopPanel final : Panel {
    Ref<SceneObject> Shelf, Hint;
    REFLECT_DERIVED(ShopPanel, Panel, Shelf, Hint)
};
REGISTER_TYPE(ShopPanel);

TEST_F(DeveloperTools, FindReferencesThatDesignersForgot) {
    TestGame game;
    const Ref<ShopPanel> panel = game.Spawn<ShopPanel>("Shop");
    const auto complaint = [&]() -> std::string {
        try {
            // Hint stays empty throughout the test; naming it here excuses it from the check.
            SerializedFieldValidationDebugHelper::ValidateRequiredSerializeFields(panel.Get(), {"Hint"});
            return "";
        } catch (const std::logic_error& error) {
            return error.what();
        }
    };
    panel->Shelf = Ref<SceneObject>(&panel->Owner());
    EXPECT_EQ(complaint(), "Panel: serialized field 'Root' is required.");
    panel->Root = panel->Shelf;
    EXPECT_EQ(complaint(), "");
    panel->Shelf = nullptr;
    EXPECT_EQ(complaint(), "ShopPanel: serialized field 'Shelf' is required.");
}

}  // namespace
}  // namespace game
