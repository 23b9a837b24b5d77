/*
 * Starts the whole game, through Visit or through Application::Run, and checks what a player would
 * meet: the right scene, steering under the curtain, a pause while another window is in front,
 * revival, and money from old saves. RunWith puts one faulty file before the real content and
 * expects the start to fail with a reason that names it. Some tests hook into each frame, since
 * what they look for is over by the time a Visit has arrived. The last one changes scenes again
 * and again and watches the heap.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/scene/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/screen/Window.h"
#include "game/assets/IAssetProvider.h"
#include "game/core/CoroutineHandler.h"
#include "game/core/FabricaMethod.h"
#include "game/core/ICheatService.h"
#include "game/core/ITickService.h"
#include "game/core/MonoUpdater.h"
#include "game/core/PauseService.h"
#include "game/device/InputHandler.h"
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/payment/IPaymentService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/stats/StatsController.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/character/model/CharacterColliderResolver.h"
#include "game/entities/character/model/CharacterHpPercentProvider.h"
#include "game/entities/character/model/FootstepZoneColliderResolver.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/guidance/WayPointerController.h"
#include "game/loot/LootableColliderResolver.h"
#include "game/messaging/IMessagingService.h"
#include "game/rendering/FXPoolProvider.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/rendering/lighting/ILightingService.h"
#include "game/save/ILevelSaveService.h"
#include "game/save/ISaveService.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/scenes/SceneCameraWarmup.h"
#include "game/scenes/SceneController.h"
#include "game/scenes/level/ILevelSM.h"
#include "game/ui/UIEvents.h"
#include "game/ui/hud/InGameUIController.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/FullscreenBackgroundHelper.h"
#include "game/ui/toolkit/informer/UIInformer.h"
#include "support/HeapWatch.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <SDL2/SDL.h>

// The whole game from its start, with the real content.

namespace game {
namespace {

// Has just the old fields that the test of old money writes. The names matter, because they are
// what the save is read back by.
struct CharacterSaveData : RootSaveData {
    int Gems = 0;
    int GoldGachaKeys = 0;
    REFLECT_DERIVED(CharacterSaveData, RootSaveData, Gems, GoldGachaKeys)
};

TEST(Boot, BringsNewPlayersHomeAndOthersWhereTheyWere) {
    Visit visit;
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    EXPECT_EQ(visit.Get<ILevelSaveService>().CurrentScene(), "home");
    EXPECT_TRUE(Find<PlayerCharacterController>());

    // An unknown scene must lead home, and the save must be put right as well, or each later start
    // would stumble over it again.
    visit.Get<ILevelSaveService>().SaveCurrentScene("a place that the game no longer has");
    visit.ComeBack();
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    EXPECT_EQ(visit.Get<ILevelSaveService>().CurrentScene(), "home");
}

/// With this file in the place of the game's own. Gives the exit code.
int RunWith(std::string_view file, std::string_view content, const StartOptions& options) {
    const std::filesystem::path folder = Files::DataFolder() / "faults";
    // Clears the fault of the run before, so that each run has exactly one.
    Files::Delete(folder);
    Files::Write(folder / file, content);
    AssetStore::Current().AddRoot(folder);  // before the game's own content
    const int exitCode = Application::Run(options);
    // Follows each run, because the next one starts the game again within the same process.
    EndProgram();
    return exitCode;
}

TEST(Boot, SaysWhenItCannotStart) {
    // Each row is one file and its faulty content. Without a reason, the message has to contain
    // the path without its extension, such as Scenes/Home for Scenes/Home.json. Most rows are
    // valid JSON with a misspelt field or a missing part, which must stop the start just as broken
    // JSON does.
    const struct {
        const char* File;
        const char* Content;
        const char* Reason = nullptr;  // none: the file's name
    } faults[] = {
        {"project/Project.json", "{"},
        {"project/Project.json", R"({"components": [{"type": "ProjectInstaller"}]})", "ProjectInstaller"},
        {"Scenes/Home.json", "{"},
        {"Scenes/Start.json", "{}", "Start, is empty"},
        {"Scenes/Home.json", R"({"objects": [{"components": [{"type": "Camera", "IsMian": true}]}]})"},
        {"ScriptableObjects/Scene/AllSceneData.json", R"({"type": "AllSceneData"})"},
        {"ScriptableObjects/CameraConfig.json", R"({"type": "CameraConfig", "Generla": {}})"},
        {"InputConfig.json", R"({"type": "InputConfig", "BlindZnoe": 1})"},
        {"MultishotConfig.json", R"({"type": "InputConfig"})"},  // as good as missing
        {"project/layers.json", R"({"type": "LayerTable", "Layres": []})"},
        {"EntityCombatConfig.json", R"({"type": "EntityCombatConfig", "Untis": []})"},  // its service has defaults
        {"Configs/ButtonAnimationConfig.json", R"({"type": "ButtonAnimationConfig", "Scael": 1})"},  // all buttons ask
        {"UI/World/Disc.svg", "<svg"},  // sprites make pictures of their own from it
        {"Materials/Plants.json", R"({"type": "Material", "Shader": "@Shaders/Lit", "Floats": {"_Widn": 1}})"},
        {"ScriptableObjects/Scene/DefenseRaid.json", R"({"type": "SceneData", "Naem": ""})"},  // all raids name it
    };
    for (const auto& [file, content, reason] : faults) {
        SCOPED_TRACE(std::string(file) + ": " + content);
        std::string log;
        const Delegate<void(const LogLine&)> listener = Bind([&](const LogLine& line) {
            // Gathers errors and worse, one to a line, so that the lines can be counted below.
            if (line.Level >= LogLevel::Error) log += line.Text + "\n";
        });
        Log::OnLine.Add(listener);
        // The five seconds bound a run that fails to notice its fault; it would then end without
        // the expected code 1.
        EXPECT_EQ(RunWith(file, content, {.Headless = true, .Seconds = 5}), 1);
        // Must go before log does, as the listener writes to it by reference.
        Log::OnLine.Remove(listener);
        const std::string key = std::filesystem::path(file).replace_extension();
        // Searches from the final message on, so that an earlier error that happens to name the
        // file isn't enough.
        EXPECT_TRUE(log.substr(log.find("The game can't go on")).contains(reason ? reason : key)) << log;
        // One fault must not drag a long trail of further errors behind it.
        EXPECT_LT(std::ranges::count(log, '\n'), 10) << log;
    }
}

TEST(Boot, ShowsWhyItCannotStart) {
    // The last argument, 0, keeps a driver that is already set in the environment.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    const auto pictureOf = [](std::string_view content) {
        const std::filesystem::path picture = Files::DataFolder() / "failure.png";
        EXPECT_EQ(RunWith("InputConfig.json", content, {.Seconds = 0.1, .Screenshot = picture}), 1);
        // Read at once, because the next run writes its picture to the same path.
        return Files::Read(picture);
    };
    const std::optional<std::string> broken = pictureOf("{");
    EXPECT_TRUE(broken);
    EXPECT_NE(broken, pictureOf(R"({"type": "InputConfig", "BlindZnoe": 1})"));  // it names the fault
}

TEST(Boot, LetsAPlayerWalkThroughTheCamp) {
    Visit visit;
    visit.Play(2);  // the opening view has given way
    PlayerCharacterController& hero = visit.Hero();
    const Vector3 start = hero.GetPosition();
    // How the camera stands relative to her, to be compared with the same offset after the walk.
    const Vector3 view = Camera::Main()->Owner().Transform().Position() - start;

    TestHand hand = visit.Hand();
    hand.Press({500, 300});
    // A short play between press and move, so that the game sees the thumb go down before it is
    // dragged.
    visit.Play(0.02);
    hand.Move({700, 300});
    visit.Play(1);
    hand.Release({700, 300});
    visit.Play(1);
    const Vector3 way = hero.GetPosition() - start;
    EXPECT_GT(way.X, 3);
    EXPECT_NEAR(way.Z, 0, 0.2f);
    // A camera that stayed behind would change its offset by the whole way, say 4 after a walk of
    // 4, where less than 2 is allowed. Half the way leaves room for one that trails a little.
    EXPECT_LT(Distance(Camera::Main()->Owner().Transform().Position() - hero.GetPosition(), view), way.X / 2);
}

TEST(Boot, LetsKeysSteerOnceTheCurtainIsHalfOpen) {
    std::optional<Vector3> start;
    bool wasHidden = true;
    bool hasMoved = false;
    // Runs after each frame while the visit is still starting, and presses the key every time. It
    // notes whether the curtain hid her in the last frame in which she stood still; in the first
    // frame that moves her, the curtain must no longer have hidden her but still be shown. After
    // that it does nothing more than press.
    const auto look = [&] {
        TestHand(ProjectContainer().Resolve<Screen>(), Ptr<Input>(ProjectContainer().Resolve<Input>()))
            .PressKey(SDLK_s);
        const auto hero = Find<PlayerCharacterController>();
        if (!hero || hasMoved) return;
        // Her place is taken when she is first found, so that a step is measured from where the
        // scene put her.
        if (!start) start = hero->GetPosition();
        const auto& curtain = ProjectContainer().Resolve<ISceneCurtain>();
        hasMoved = std::abs(hero->GetPosition().Z - start->Z) > 0.01f;
        if (!hasMoved) {
            wasHidden = curtain.HidesHero();
            return;
        }
        EXPECT_FALSE(wasHidden);
        EXPECT_TRUE(curtain.Shown());  // on its way out
    };
    // The frames in question pass while the visit is being made, so the answer is there on the
    // next line.
    const Visit visit({.AfterFrame = look});
    EXPECT_TRUE(hasMoved);
}

TEST(Boot, LetsAThumbSteerThatWaitedForTheGame) {
    Visit visit;
    const auto& curtain = visit.Get<ISceneCurtain>();
    // The thumb goes down once behind the closed curtain and once while it is opening.
    for (const bool isClosed : {true, false}) {
        // Not waited for, because the test needs the time in which the scene is still loading.
        visit.Get<SceneController>().LoadCurrentLevel().Forget();
        visit.PlayUntil([&] { return curtain.Shown() && curtain.HidesHero() == isClosed; });
        TestHand hand = visit.Hand();
        hand.Press({500, 300});
        visit.PlayUntil([&] { return !curtain.Shown(); });
        // Measured once the curtain has gone, with the thumb still down. The drag that follows has
        // to steer without a new press.
        const float start = visit.Hero().GetPosition().X;
        hand.Move({700, 300});
        visit.Play(1);
        EXPECT_GT(visit.Hero().GetPosition().X, start + 2) << (isClosed ? "closed" : "half open");
        hand.Release({700, 300});
        visit.Play(0.1);
    }
}

TEST(Boot, WaitsForWhoIsInAnotherWindow) {
    const auto push = [](uint32_t type, uint8_t change = 0) {
        SDL_Event event{.type = type};
        if (change) event.window.event = change;
        SDL_PushEvent(&event);
    };
    setenv("DISPLAY", "none", 1);  // as if somebody could see it
    bool isBehind = false;
    Visit visit({.HasPictures = true, .AfterFrame = [&] {
                     // Lets this happen after the first frame only; later calls return at once.
                     if (std::exchange(isBehind, true)) return;
                     push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
                     // Reads the event within the same frame, so that losing the window takes
                     // effect before the pause is lifted on the next line.
                     Window::Current()->ReadEvents();
                     ProjectContainer().Resolve<PauseService>().Unpause(PauseID::OtherWindow);  // nobody was told
                 }});
    // Taken back at once, so that the tests after this one don't believe in a display.
    unsetenv("DISPLAY");
    EXPECT_EQ(Clock::TimeScale(), 0);
    // A click alone has to wake the game: no event says that the window has come back to the
    // front.
    push(SDL_MOUSEBUTTONDOWN);
    visit.Play(0.1);
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST(Boot, GivesScenesEveryServiceThatFeaturesAskFor) {
    Visit visit;
    Container& scene = Scenes::ActiveContainer();
    // Unfolds into one check for each service, so that every missing one is reported by its type
    // and not just the first.
    const auto expect = [&]<class... Services>() {
        ([&] { EXPECT_TRUE(scene.TryResolve<Services>()) << typeid(Services).name(); }(), ...);
    };
    expect.operator()<IMessagingService, ITickService, PauseService, IAssetProvider, IResourcesService, IPaymentService,
                      ITimerService, ICheatService, ISceneCurtain, UIInformer>();
    expect.operator()<CoroutineHandler, InjectFabricaMethod, FXPoolProvider, CameraContainer, ILightingService,
                      WayPointerController, InGameUIController, InputHandler, PlayerCharacterController,
                      ICharacterStatsProvider, ICharacterHpPercentProvider>();
    expect.operator()<UISMController, PlayerSMController, CameraSMController, ILevelSM, EnemyColliderResolver,
                      LootableColliderResolver, CharacterColliderResolver, FootstepZoneColliderResolver>();
    EXPECT_TRUE(Find<GlobalUpdate>());
    EXPECT_TRUE(Find<FullscreenBackgroundHelper>());
    EXPECT_EQ(Find<SceneCameraWarmupRunner>()->LastResult(), SceneCameraWarmupResult::Completed);
}

TEST(Boot, PutsAHeroWhoFellBackOnHerFeet) {
    Visit visit;
    PlayerCharacterController& hero = visit.Hero();
    const Vector3 checkpoint = hero.GetPosition();
    // Away from the checkpoint, so that getting up where she fell can't pass for being brought
    // back.
    hero.SetTo(checkpoint + Vector3{3, 0, 0});
    hero.ApplyDamage({.Damage = 1000});
    visit.Play(0.5);
    EXPECT_TRUE(hero.IsDead());
    for (int i = 0; i < 30; ++i) {  // whoever else darkens the screen meanwhile
        // Raised before each of the thirty short plays, so foreign fades keep arriving throughout.
        // Her return must come about all the same, and just as it would without them.
        EventHolder<UIEvents::OnFadeIn>::CallEvent({});
        visit.Play(0.2);
    }
    EXPECT_FALSE(hero.IsDead());
    EXPECT_LT(Distance(hero.GetPosition(), checkpoint), 0.1f);
}

TEST(Boot, BringsOldMoneyIntoThePurseOnce) {
    Visit visit;
    // Taken as the base, since a new player may own gems already.
    const int gems = visit.Get<IHardCurrencyService>().GemsCount();
    CharacterSaveData old;
    old.Gems = 5;
    old.GoldGachaKeys = 2;
    visit.Get<ISaveService>().Save("CharacterData", old);
    // The first start moves the old money over. The second finds the same save and must not add
    // the 5 gems and 2 keys again.
    for (int start = 0; start < 2; ++start) {
        visit.ComeBack();
        EXPECT_EQ(visit.Get<IHardCurrencyService>().GemsCount(), gems + 5);
        EXPECT_EQ(visit.Get<IHardCurrencyService>().GoldGachaKeysCount(), 2);
        EXPECT_EQ(visit.Get<IHardCurrencyService>().SilverGachaKeysCount(), 0);
    }
}

TEST(Boot, KeepsNothingOfScenesThatWereLeft) {
    Visit visit;
    // Goes to Start and Home in turn. The counts used below are even, so each call ends in Home
    // and the heap is compared in the same scene.
    const auto change = [&](int times) {
        for (int i = 0; i < times; ++i) {
            visit.Get<AsyncSceneLoader>().LoadLevelScene(i % 2 ? "Home" : "Start").Forget();
            visit.Arrive();
        }
    };
    change(10);  // lists reach their size, and caches what they hold
    HeapWatch watch;
    // Two more changes with the watch already in place, before the first mark is set.
    change(2);
    // What scenes leave behind grows each time; a cache that is filled or a save that is written does so once.
    for (int round = 0; round < 4; ++round) {
        watch.Mark();
        change(6);
        // One quiet round is enough to pass. If each change left 700 bytes behind, every round
        // would grow by 4,200 and the test would fail; a cache that fills up in the first round
        // costs that round alone.
        if (watch.GrownBytes() < 4'000) return;
    }
    FAIL() << watch.GrownBytes() << " bytes\n" << watch.Report(12);
}

}  // namespace
}  // namespace game
