/*
 * Checks which light preset rules at a time and when the sun takes it over. Requests go to the
 * lighting service, the sun's view follows the current preset, and the tests compare the two after
 * a step long enough for the change to end. The task double and the load flow live in the same
 * container, so a test can finish a task or hold back loading and watch the light answer.
 */
#include "engine/assets/AssetStore.h"
#include "engine/drawing/Light.h"
#include "game/core/SceneMessages.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/messaging/IMessagingService.h"
#include "game/rendering/lighting/DirectionalLightView.h"
#include "game/rendering/lighting/LightingService.h"
#include "game/rendering/lighting/LightingZoneTrigger.h"
#include "game/scenes/SceneCameraWarmupFlow.h"
#include "game/tasks/ITaskProvider.h"
#include "support/TestGame.h"
#include "support/TestTask.h"

namespace game {
namespace {

// Stands for all tasks at once: whatever the name, there is one flag and one action, and a later
// action replaces the earlier.
struct Tasks final : Object, ITaskProvider {
    bool IsTaskCompleted(std::string_view) const override { return IsDone; }
    void AddOnTaskCompleteAction(std::string_view, Delegate<void()> action, bool) override { OnDone = action; }
    bool RemoveOnTaskCompleteAction(std::string_view, const Delegate<void()>&) override {
        OnDone = nullptr;
        return true;
    }
    void ForceCompleteCurrentTask() override {
        // Set before the call, so that an action which asks again finds the task done. The action
        // is kept and can run a second time.
        IsDone = true;
        OnDone();
    }
    bool IsDone = false;
    Delegate<void()> OnDone;
};

class Lighting : public testing::Test {
protected:
    Lighting() { AssetStore::Current().AddRoot("content"); }

    Ref<Light> SpawnSun() {
        const auto sun = World.Build(R"({"components": [{"type": "Light"}, {"type": "DirectionalLightView"}]})");
        World.Frame();
        return sun->Get<Light>();
    }
    ILightingService& Service() { return World.Get<ILightingService>(); }

    TestGame World{[](Container& container) {
        container.Bind<ILightingService>().To<LightingService>().Single();
        container.Bind<SceneCameraWarmupFlow>().ToSelf().Single();
        // One object under both types: what a test does to Tasks is what the zone sees through
        // ITaskProvider.
        container.Bind<ITaskProvider, Tasks>().To<Tasks>().Single();
    }};
};

TEST_F(Lighting, PlacesComeBeforeRaidsAndRaidsBeforeTheDefault) {
    const auto light = SpawnSun();
    World.Step(1);
    EXPECT_EQ(light->Intensity(), Service().GetCurrentPreset()->Intensity);

    Service().RequestPreset(LightPresetType::Room);
    const Ptr<const LightPreset> room = Service().GetCurrentPreset();
    const auto raid = New<LightPreset>();
    raid->Intensity = 3;
    Service().ApplyPreset(raid);
    Service().ReleasePreset(LightPresetType::AlarmRoom);
    EXPECT_EQ(Service().GetCurrentPreset(), room);
    World.Step(1);
    EXPECT_EQ(light->Intensity(), room->Intensity);
    EXPECT_NEAR(Angle(light->Owner().Transform().Rotation(), Euler(room->Rotation)), 0, 0.1f);
    Service().ReleasePreset(LightPresetType::Room);
    World.Step(1);
    EXPECT_EQ(light->Intensity(), 3);
}

TEST_F(Lighting, IsLeftToTheSceneWithoutItsConfiguration) {
    // An asset of another type lies under the configuration's key, so no configuration can be had
    // from it. It has to be there before the sun is spawned.
    AssetStore::Current().Put(std::string(LightingService::ConfigKey), New<TestTask>());
    const auto light = SpawnSun();
    EXPECT_FALSE(Service().GetCurrentPreset());
    EXPECT_EQ(light->Intensity(), New<Light>()->Intensity());
}

TEST_F(Lighting, AlarmsPulseUntilAnotherLightIsAskedFor) {
    const auto light = SpawnSun();
    Service().RequestPreset(LightPresetType::AlarmRoom);
    World.Step(1);
    const Color before = light->Color();
    World.Step(0.3f);
    EXPECT_NE(light->Color(), before);
    Service().RequestPreset(LightPresetType::Room);
    Service().RequestPreset(LightPresetType::AlarmRoom);
    // The second alarm is replaced while the light is still changing to it. Were its pulse left to
    // start later, the colour would be off after the 3 seconds.
    World.Step(0.2f);
    Service().RequestPreset(LightPresetType::Room);  // before the pulse began
    World.Step(3);
    EXPECT_EQ(light->Color(), Service().GetCurrentPreset()->Color);
}

TEST_F(Lighting, TheSunWaitsForTheEndOfLoading) {
    // Loading is announced before the sun exists, so the sun has to keep its own intensity of 1
    // for a whole second.
    World.Get<SceneCameraWarmupFlow>().NotifySceneLoadStarted();
    const auto light = SpawnSun();
    World.Step(1);
    EXPECT_EQ(light->Intensity(), 1);
    World.Get<IMessagingService>().Publish(SceneLoadedMessage{});
    World.Frame();  // the curtain goes up at once
    EXPECT_EQ(light->Intensity(), Service().GetCurrentPreset()->Intensity);
    Destroy(Ref<Object>(&light->Owner()));
    World.Frame();
    Service().RequestPreset(LightPresetType::Room);  // nobody is left to follow it
}

TEST_F(Lighting, ZonesAskForAnotherLightOnceTheirTaskIsDone) {
    const auto task = New<TestTask>();
    AssetStore::Current().Put("Tasks/Power", task);
    const auto zone = World.Build(R"({"components": [
        {"type": "BaseInteractionTrigger"},
        {"type": "ConditionalLightingZoneTrigger", "PresetType": "AlarmRoom", "AfterUnlockPresetType": "Room",
         "ActiveAfterTask": {"ActiveAfterTask": "@Tasks/Power"}}]})");
    const auto trigger = zone->Get<BaseInteractionTrigger>();
    // Shadow strength is the mark by which presets are told apart, so the three used here must
    // differ in it.
    const auto shown = [&] { return Service().GetCurrentPreset()->ShadowStrength; };
    const auto of = [](const char* name) {
        return Assets::Load<LightPreset>(std::string("Configs/LightPresets/") + name)->ShadowStrength;
    };
    World.Frame();
    World.Get<Tasks>().ForceCompleteCurrentTask();
    EXPECT_EQ(shown(), of("Default"));  // nobody was there yet

    // The flag goes back so that the same zone finds its task undone. Entering, finishing the task
    // inside and entering again once it is done are then tried in turn.
    World.Get<Tasks>().IsDone = false;
    trigger->OnEnter();
    EXPECT_EQ(shown(), of("AlarmRoom"));
    World.Get<Tasks>().ForceCompleteCurrentTask();
    EXPECT_EQ(shown(), of("Room"));
    Service().RequestPreset(LightPresetType::Default);
    trigger->OnEnter();
    EXPECT_EQ(shown(), of("Room"));
}

}  // namespace
}  // namespace game
