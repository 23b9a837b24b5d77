/*
 * Drives the loading curtain, its hint line and the persistent interface through shows, hides and
 * scene loads, then reads labels, alpha and input blocking. The Curtain fixture builds one curtain
 * from JSON inside a ToolkitWorld and answers hint requests itself. Later tests use the real
 * content with a TestGame or a Visit. Time moves on when a test steps it, so state read between
 * two steps belongs to a known moment of the fade.
 */
#include "ToolkitWorld.h"
#include "engine/interface/controls/Slider.h"
#include "engine/objects/Lifecycle.h"
#include "game/localization/LocalizationService.h"
#include "game/save/ISaveService.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/scenes/ScenesInstaller.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/UIToolkitInstaller.h"
#include "game/ui/toolkit/curtain/LoadingHintService.h"
#include "game/ui/toolkit/curtain/SceneFaderController.h"
#include "support/TestGame.h"
#include "support/Visit.h"

namespace game {
namespace {

struct Hints final : Object, ILoadingHintService {
    // Counts before it formats, so the first hint handed out is "hint 1".
    std::string GetNextHint() override { return "hint " + std::to_string(++Count); }
    int Count = 0;
};

class Curtain : public testing::Test {
protected:
    // World is declared first and so exists before this body runs. The binding has to be in place
    // before Put builds a controller that asks for hints.
    Curtain() { ProjectContainer().Bind<ILoadingHintService>().Instance(*Service); }
    // The animation is a JSON fragment with its own leading comma, spliced in after the
    // controller. An empty string adds no component and also turns "Fader" into null, which gives
    // a controller without an animation.
    Ref<SceneFaderController> Put(
        std::string_view animation =
            R"(, { "type": "FaderBlackScreenAnimation", "Content": "#curtain", "FadeTime": 0.2 })") {
        Object = World.Put(
            R"({ "id": "curtain", "rect": { "at": "Fill", "size": [0, 0] }, "components": [
            { "type": "CanvasGroup" }, { "type": "Image", "Sprite": "@White" },
            { "type": "SceneFaderController", "Fader": )" +
            std::string(animation.empty() ? "null" : "\"#curtain\"") +
            R"(, "RaycastBlockCanvasGroup": "#curtain", "SliderLoad": "#bar", "LoadingText": "#percent", "HintText": "#hint" })" +
            std::string(animation) + R"(],
          "children": [{ "id": "bar", "rect": {}, "components": [{ "type": "Slider" }] }, { "id": "percent", "components": [{ "type": "Label" }] },
                       { "id": "hint", "components": [{ "type": "Label" }] }] })");
        return Object->Get<SceneFaderController>();
    }
    std::string TextOf(std::string_view name) { return Object->FindBelow(name)->Get<Label>()->Text(); }
    bool BlocksInput() { return Object->Get<CanvasGroup>()->BlocksRaycasts(); }

    ToolkitWorld World;
    Ptr<Hints> Service = New<Hints>();
    Ref<SceneObject> Object;
};

TEST_F(Curtain, IsUpFromTheStartAndGoesThroughALoad) {
    const Ref<SceneFaderController> curtain = Put();
    const Ref<CanvasGroup> group = Object->Get<CanvasGroup>();
    EXPECT_FLOAT_EQ(group->Alpha(), 1);
    EXPECT_TRUE(BlocksInput());
    EXPECT_FALSE(curtain->Shown());
    // A percent reported before Show is not taken over: the text stays at 1%.
    curtain->SetLoadPercent(50);
    EXPECT_EQ(TextOf("percent"), "Loading... 1%");

    // With game time stopped, the fades below can finish only if they run on unscaled time.
    Clock::SetTimeScale(0);
    int calls = 0;
    // Adds 100 if the curtain already counts as shown, otherwise 1. A total of 1 therefore proves
    // two things: one call, made before Shown turns true.
    curtain->Show(Bind([&] { calls += curtain->Shown() ? 100 : 1; }));
    EXPECT_EQ(TextOf("hint"), "hint 1");
    EXPECT_FALSE(curtain->Shown());
    World.Step(0.3f);
    EXPECT_TRUE(curtain->Shown());
    EXPECT_EQ(calls, 1);
    // Progress doesn't run backwards: after 40, the lower values 30 and 1 leave both text and
    // slider at 40.
    for (const int percent : {40, 30, 1}) curtain->SetLoadPercent(percent);
    EXPECT_EQ(TextOf("percent"), "Loading... 40%");
    EXPECT_FLOAT_EQ(Object->GetBelow<Slider>()->Value(), 0.4f);

    // The same trick for the way out: the total reaches 2 only if input is free and Shown is false
    // by the time the callback runs.
    curtain->Hide(Bind([&] { calls += BlocksInput() || curtain->Shown() ? 100 : 1; }));
    // The hero is still hidden about 0.05 s into the 0.2 s fade and visible at about 0.11 s, while
    // input stays blocked until the fade ends.
    World.Step(0.05f);
    EXPECT_TRUE(curtain->HidesHero());
    World.Step(0.06f);
    EXPECT_FALSE(curtain->HidesHero());
    EXPECT_TRUE(BlocksInput() && curtain->Shown());
    EXPECT_LT(group->Alpha(), 1);
    World.Step(0.2f);
    EXPECT_FLOAT_EQ(group->Alpha(), 0);
    EXPECT_EQ(calls, 2);
    Clock::SetTimeScale(1);
}

TEST_F(Curtain, OneThatIsCalledBackOnItsWayOutIsNotTakenForClosed) {
    const Ref<SceneFaderController> curtain = Put();
    int hidden = 0;
    curtain->Show();
    World.Step(0.3f);
    curtain->Hide(World.Count(hidden));
    World.Step(0.1f);
    // Comes halfway through the 0.2 s fade-out. The pending Hide callback runs at once, so its
    // caller isn't left waiting, and Shown stays false until the new fade-in is through.
    curtain->Show();
    EXPECT_EQ(hidden, 1);
    EXPECT_FALSE(curtain->Shown());
    EXPECT_TRUE(BlocksInput());
    World.Step(0.3f);
    EXPECT_TRUE(curtain->Shown());
}

TEST_F(Curtain, WithoutAnAnimationNobodyWaitsForEver) {
    const Ref<SceneFaderController> curtain = Put("");
    int calls = 0;
    curtain->Show(World.Count(calls));
    // No step lies between Show and this check: without a fader the curtain is shown, and the
    // callback has run, before Show returns.
    EXPECT_TRUE(curtain->Shown());
    EXPECT_EQ(calls, 1);
    curtain->Hide(World.Count(calls));
    EXPECT_FALSE(curtain->Shown() || BlocksInput());
    EXPECT_EQ(calls, 1);
}

/// As the project object gets it.
TEST(PersistentInterface, OutlivesTheScenes) {
    // The roots come before the game here, because the tree is loaded first and its installer
    // supplies bindings for the container.
    AssetStore::Current().AddRoot("content");
    AssetStore::Current().AddRoot("build/content");
    // The copy stays asleep until it has been added to the persistent scene and injected, so its
    // components have their services when they wake.
    const Ptr<SceneObject> tree = detail::CopyAsleep(*Assets::Load<SceneObject>("UI/Persistent"));
    TestGame game([&](Container& container) {
        tree->Get<UIToolkitInstaller>()->Install(container);
        container.Install<ScenesInstaller>();
    });
    Scene::Persistent().Add(tree);
    ProjectContainer().Inject(*tree);
    Lifecycle::Awaken({Ref<SceneObject>(tree)});

    Scenes::Define("Next", [](Scene&) {});
    Clock::SetTimeScale(0);  // the player leaves from a full-screen panel
    game.Get<AsyncSceneLoader>().LoadLevelScene("Next", {}).Forget();
    const ISceneCurtain& curtain = game.Get<ISceneCurtain>();
    EXPECT_TRUE(game.StepUntil([&] { return curtain.Shown(); }));
    EXPECT_NE(tree->FindBelow("hint")->Get<Label>()->Text(), "");
    EXPECT_TRUE(game.StepUntil([&] { return !curtain.Shown(); }));
    EXPECT_EQ(Scene::Active()->Name(), "Next");
    Clock::SetTimeScale(1);
    // The tree still listens after the change of scene: the event brings up an object named
    // "Message" below it.
    EventHolder<UIEvents::OnNoAds>::CallEvent({});
    EXPECT_TRUE(tree->FindBelow("Message"));
}

TEST(CurtainPlay, SpeaksHerLanguageFromTheFirstPicture) {
    std::string first;
    Visit visit({.AfterFrame = [&] {
        const auto curtain = Find<SceneFaderController>();
        // Runs after every frame but keeps just the first text that isn't empty, so a later
        // correction of the label can't hide a wrong first picture.
        if (first.empty() && curtain) first = curtain->Owner().FindBelow("percent")->Get<Label>()->Text();
    }});
    Localization::Instance()->SetLanguages(GameLanguage::German);
    Localization::Instance()->SaveCurrentLanguage();
    // Emptied so that the hook records anew during the second visit, which starts with the saved
    // language.
    first.clear();
    visit.ComeBack();
    EXPECT_EQ(first, "Lädt ... 1 %");
}

/// The list goes round, and the next start of the game goes on with it.
TEST(LoadingHints, GoOnWhereTheyStopped) {
    const auto bind = [](Container& container) { container.Install<LoadingHintSystemProjectInstaller>(); };
    AssetStore::Current().AddRoot("content");
    const std::vector<std::string> hints = Assets::Load<LoadingHintsConfig>("LoadingHintsConfig")->Hints;
    // An assertion that ends the test, since the fixed indices below need a list of some length.
    ASSERT_GE(hints.size(), 20);
    const auto next = [](TestGame& game) { return game.Get<ILoadingHintService>().GetNextHint(); };
    {
        TestGame game(bind);
        // Without a wipe, an earlier save could move the starting point away from hints[0].
        game.Get<ISaveService>().WipeAll();
        EXPECT_EQ(next(game), hints[0]);
        EXPECT_EQ(next(game), hints[1]);
        // Writes the position before this game ends with the block; the second game reads it back.
        game.Get<ISaveService>().ForceSave();
    }
    AssetStore::Current().AddRoot("content");
    TestGame game(bind);
    // Two hints were used up, so this game begins at index 2. With 20 hints it hands out 18 more
    // and then starts over at the first.
    for (size_t i = 2; i < hints.size(); ++i) EXPECT_EQ(next(game), hints[i]);
    EXPECT_EQ(next(game), hints[0]);
}

}  // namespace
}  // namespace game
