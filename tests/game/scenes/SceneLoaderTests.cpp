/*
 * Runs the scene loader against a curtain and message listeners that write what happens into one
 * text. A test starts a load, lets time pass with Step and compares Log, where the order of the
 * words is the order of the events. In a full load the curtain is shown, the old scene is told to
 * leave, the new one is announced, and the curtain is hidden again. Cancelled, failing and held
 * loads are checked the same way.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "game/core/SceneMessages.h"
#include "game/messaging/MessagingService.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/scenes/SceneCameraWarmup.h"
#include "game/scenes/ScenesInstaller.h"
#include "support/TestWorld.h"

namespace game {
namespace {

std::string Log;

/// Takes a tenth of a second to come and to go.
class TestCurtain : public Object, public ISceneCurtain {
public:
    void Show(Delegate<void()>) override {
        Log += "show ";
        // Unscaled time, so the curtain also moves while the game is paused with a time scale of
        // 0.
        After(0.1, Bind(this, [this] { _isShown = true; }), ClockKind::Unscaled);
    }
    void Hide(Delegate<void()> onHidden) override {
        Log += "hide ";
        // No longer counts as shown from here on, though onHidden follows a tenth of a second
        // later.
        _isShown = false;
        After(0.1, onHidden, ClockKind::Unscaled);
    }
    bool Shown() const override { return _isShown; }
    bool HidesHero() const override { return _isShown; }
    // Keeps the highest value, so that the 99 in the first test also shows that 100 was never
    // sent.
    void SetLoadPercent(int percent) override { Percent = std::max(Percent, percent); }
    int Percent = 0;

private:
    bool _isShown = false;
};

class SceneLoading : public testing::Test {
protected:
    SceneLoading() {
        Log.clear();
        Note<SceneUnloadingMessage>("unloading ");
        Note<SceneLoadedMessage>("loaded ");
        Note<OnFadeHidedMessage>("hidden ");
        Scenes::Define("Camp", [](Scene& scene) { scene.Add(New<SceneObject>("Camp")); });
    }
    template <class T>
    void Note(const char* text) {
        Bus.Subscribe<T>(Bind([text] { Log += text; }), SubscriptionType::Permanent);
    }

    TestWorld World{[](Container& container) {
        container.Install<MessagingServiceInstaller>();
        container.Bind<ISceneCurtain>().To<TestCurtain>().Single();
        container.Install<ScenesInstaller>();
    }};
    // Members are initialised in their order: World must stand above Bus and Loader, which are
    // resolved from the container it fills.
    IMessagingService& Bus = ProjectContainer().Resolve<IMessagingService>();
    AsyncSceneLoader& Loader = ProjectContainer().Resolve<AsyncSceneLoader>();
};

TEST_F(SceneLoading, GoesThroughItsPhasesBehindTheCurtain) {
    Loader.LoadLevelScene("Camp").Forget();
    World.Step(0.5f);
    EXPECT_EQ(Log, "show unloading ");
    World.Step(3);
    EXPECT_EQ(Log, "show unloading loaded hide hidden ");
    EXPECT_EQ(Scenes::ActiveName(), "Camp");
    EXPECT_EQ(dynamic_cast<TestCurtain&>(ProjectContainer().Resolve<ISceneCurtain>()).Percent, 99);
}

TEST_F(SceneLoading, LeavesTheOldSceneWhenThereIsNoNewOneAndQueuesASecondLoad) {
    Loader.LoadLevelScene("Nowhere").Forget();
    World.Step(3);
    EXPECT_EQ(Log, "");
    Scenes::Define("Hall", [](Scene&) {});
    Loader.LoadLevelScene("Camp").Forget();
    Loader.LoadLevelScene("Hall").Forget();
    World.Step(6);
    // The second load shows the curtain as soon as the first begins to hide it; the hidden of the
    // first arrives after its fade of a tenth of a second.
    EXPECT_EQ(Log, "show unloading loaded hide show hidden unloading loaded hide hidden ");
    EXPECT_EQ(Scenes::ActiveName(), "Hall");
}

TEST_F(SceneLoading, EndsWellWheneverItIsCalledOff) {
    // 0.05 s falls before the curtain counts as shown, the later moments into the phases after it.
    for (const float seconds : {0.05f, 0.3f, 1.f, 2.f, 2.4f}) {
        Log.clear();
        CancelSource cancel;
        Loader.LoadLevelScene("Camp", cancel.Token()).Forget();
        World.Step(seconds);
        cancel.Cancel();
        World.Step(4);
        EXPECT_FALSE(Loader.IsLoading());
        // Camp is there or not, and the messages must agree: either both were sent or neither.
        // Hall is loaded at the end of each round, so a Camp from the round before can't be
        // mistaken for this one.
        const bool isThere = Scenes::ActiveName() == "Camp";
        for (const char* message : {"unloading ", "loaded "}) {
            EXPECT_EQ(Log.contains(message), isThere) << "called off after " << seconds << " s: " << Log;
        }
        Scenes::Define("Hall", [](Scene&) {});
        Loader.LoadLevelScene("Hall").Forget();
        World.Step(4);
        EXPECT_EQ(Scenes::ActiveName(), "Hall");
    }
}

TEST_F(SceneLoading, LiftsTheCurtainWhateverFails) {
    Scenes::Define("Broken", [](Scene&) { throw std::runtime_error("faulty"); });
    Loader.LoadLevelScene("Broken").Forget();
    World.Step(3);
    // The new scene fails before the old one is told to leave, so Test stays active.
    EXPECT_EQ(Log, "show hide hidden ") << "nobody is told to leave";
    EXPECT_EQ(Scenes::ActiveName(), "Test");
    EXPECT_FALSE(ProjectContainer().Resolve<SceneCameraWarmupFlow>().IsSceneLoadInProgress()) << "lights wait for that";
    Log.clear();
    const auto fail = Bind([] { throw std::runtime_error("broken"); });
    Bus.Subscribe<SceneUnloadingMessage>(fail, SubscriptionType::Permanent);
    Bus.Subscribe<SceneLoadedMessage>(fail, SubscriptionType::Permanent);
    Loader.LoadLevelScene("Camp").Forget();
    World.Step(3);
    EXPECT_EQ(Log, "show unloading loaded hide hidden ");
    EXPECT_EQ(Scenes::ActiveName(), "Camp");
}

TEST_F(SceneLoading, WaitsForContentAndForWhoeverHoldsTheCurtain) {
    auto& content = ProjectContainer().Resolve<SceneContentReadyGate>();
    auto& hold = ProjectContainer().Resolve<SceneCurtainHoldGate>();
    Loader.LoadLevelScene("Camp").Forget();
    ASSERT_TRUE(World.StepUntil([] { return Scenes::ActiveName() == "Camp"; }));
    content.Register();
    World.Step(5);
    EXPECT_EQ(Log, "show unloading ");
    // Must be in place before MarkReady, which sets off the loaded message that takes the hold.
    Bus.Subscribe<SceneLoadedMessage>(Bind([&] { hold.Hold(); }), SubscriptionType::Permanent);
    content.MarkReady();
    Clock::SetTimeScale(0);
    // Still held after 14 seconds and free after 16, so the limit lies between them and is counted
    // in time that a scale of 0 doesn't stop.
    World.Step(14);
    EXPECT_EQ(Log, "show unloading loaded ");
    World.Step(2);  // a hold that nobody releases ends by itself, also in a pause
    EXPECT_EQ(Log, "show unloading loaded hide hidden ");
    // The clock is shared, so the pause mustn't reach the next test.
    Clock::SetTimeScale(1);
}

TEST_F(SceneLoading, DrawsTheSceneFromItsWarmUpPointsAndPutsTheCameraBack) {
    const std::filesystem::path root = Files::DataFolder() / "warmup";
    Files::Write(root / "Scenes/Views.json", R"({"objects": [
        {"id": "a", "position": [1, 0, 0]}, {"id": "b", "position": [2, 0, 0]},
        {"name": "Camera", "position": [7, 0, 0], "components": [{"type": "Camera", "IsMain": true},
            {"type": "SceneCameraWarmup", "WarmupPoints": ["#a", null, "#b"]}, {"type": "SceneCameraWarmupRunner"}]}]})");
    AssetStore::Current().AddRoot(root);
    Loader.LoadLevelScene("Views").Forget();
    std::string places;
    while (!Log.ends_with("hidden ")) {
        World.Frame();
        if (const Ref<Camera> camera = Camera::Main()) {
            const std::string place = std::to_string(RoundToInt(camera->Owner().Transform().Position().X));
            // Adds a place only when the camera has moved: 1 and 2 are the warm-up points, 7 its
            // own place again. The null between the points is passed over.
            if (!places.ends_with(place)) places += place;
        }
    }
    EXPECT_EQ(places, "127");
    EXPECT_EQ(Find<SceneCameraWarmupRunner>()->LastResult(), SceneCameraWarmupResult::Completed);
}

}  // namespace
}  // namespace game
