/*
 * Checks what survives when the game is closed, and what happens when a scene changes just as a
 * task ends. The tests write progress straight into the save or play through the chains, then
 * Restart and look at the current task, the resources paid out and the objects switched on or off.
 * Expected numbers come from WriteChains, where task i pays i of a resource: coins if i is even,
 * wood if it is odd.
 */
#include "TaskWorld.h"
#include "game/core/SceneMessages.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ISaveService.h"
#include "game/tasks/TaskSaveHandler.h"

namespace game {
namespace {

class TaskScenes : public testing::Test {
protected:
    // The chains must be on the disk before a task is loaded. Wiping needs a running world, so one
    // is made for it, and Restart then gives the test a world that has begun with an empty save.
    TaskScenes() {
        WriteChains();
        World.emplace();
        World->Get<ISaveService>().WipeAll();
        Restart();
    }
    // Saving comes first, because the new world knows only what is on the disk. Afterwards no
    // place has been entered, and references taken from the old World are dead.
    void Restart() {
        World->Get<ISaveService>().ForceSave();
        World.reset();
        World.emplace();
    }
    std::optional<TaskWorld> World;
};

TEST_F(TaskScenes, PayAtTheNextStartWhatWasOwedWhenTheGameDied) {
    // The last argument says that the reward is still owed. Home_2 pays 2 coins: the first start
    // hands them over, and the second must not add 2 more.
    World->Get<TaskSaveHandler>().SaveTask("Home", "Home_2", true);
    for (int start = 0; start < 2; ++start) {
        Restart();
        EXPECT_EQ(World->Get<IResourcesService>().GetResourceCount(World->Coins), 2);
    }
}

// She bought what was asked for, and closed the game before the last step: the panel's cross. The window that shows it
// pays, and where she never gets to see it the next start does.
TEST_F(TaskScenes, PayOnceForWhatWasDoneBetweenBeginningAndNextStart) {
    const auto wood = [this] { return World->Get<IResourcesService>().GetResourceCount(World->Wood); };
    for (const bool isSeen : {true, false}) {
        SCOPED_TRACE(isSeen);
        World->Get<ISaveService>().WipeAll();
        Restart();
        for (const char* task : {"Home_0", "Home_1", "Home_2"}) {
            // Nothing is owed for these, so the 1 wood of Home_1 doesn't blur the count below.
            World->Get<TaskSaveHandler>().SaveTask("Home", task, false);
        }
        // Home_3 is done as soon as it starts. Because it is marked as begun, its end must still
        // be announced as one to be shown, and its 3 wood must be paid.
        World->Get<TaskSaveHandler>().SaveBegun("Home_3");
        Restart();
        int shown = 0;
        const auto window = New<Object>();
        World->Tasks().OnTaskComplete.Add(Bind(window.Get(), [&](ITask& task, bool isUnseen) {
            EXPECT_EQ(task.ID(), "Home_3");
            shown += !isUnseen;
            if (isSeen) World->Tasks().GrantTaskReward(task.ID(), std::nullopt);
        }));
        World->Enter("Home");
        EXPECT_EQ(World->Current(), "Home_4");
        EXPECT_EQ(shown, 1);
        // With no window to grant it, the reward stays unpaid until the next start. The two starts
        // below check that it then comes, and comes once.
        EXPECT_EQ(wood(), isSeen ? 3 : 0);
        for (int start = 0; start < 2; ++start) {
            Restart();
            World->Enter("Home");
            EXPECT_EQ(World->Current(), "Home_4");
            EXPECT_EQ(wood(), 3);
        }
    }
}

TEST_F(TaskScenes, GoOnAfterTheLastOneThatSheHasDone) {
    World->Get<TaskSaveHandler>().SaveTask("Home", "Home_1", false);
    World->Enter("Home");
    EXPECT_EQ(World->Current(), "Home_2") << "not the first, which has joined them behind her back";
}

TEST_F(TaskScenes, ChangeWithTheEndOfATaskAndStandSoFromThenOn) {
    // Built once before the task ends and once after a restart, to compare a change that is
    // watched with one that is only remembered.
    const auto build = [&] {
        return World->Build(R"({"children": [
            {"id": "bridge", "active": false}, {"id": "rubble"}, {"id": "lamp", "active": false},
            {"id": "door", "components": [{"type": "ActiveAfterTaskComponent",
                "ActiveAfterTask": {"ActiveAfterTask": "@TaskData/Home_0"}}]}],
          "components": [
            {"type": "TaskActivator", "AfterTaskRules": [
                {"TaskData": "@TaskData/Home_0", "TargetTransform": "#bridge"},
                {"TaskData": "@TaskData/Home_0", "TargetTransform": "#rubble", "IsActive": false},
                {"TaskData": "@TaskData/Home_1", "TargetTransform": "#rubble"}]},
            {"type": "TaskActions", "TaskData": "@TaskData/Home_0",
                "OnComplete": [{"Delay": 0.5, "Event": [{"target": "#lamp", "call": "SetActive", "value": true}]}],
                "OnCompleteRestart": [{"Event": [{"target": "#lamp", "call": "SetActive", "value": true}]}]}]})");
    };
    const auto state = [](const Ref<SceneObject>& scene) {
        std::string active;
        for (const char* name : {"bridge", "rubble", "lamp", "door"}) {
            // Inactive objects have to be included, or those that are switched off couldn't be
            // found and asked.
            if (scene->FindBelow(name, Inactive::Include)->IsActive()) active += std::string(name) + " ";
        }
        return active;
    };

    World->Enter("Home");
    Ref<SceneObject> scene = build();
    World->Frame();
    EXPECT_EQ(state(scene), "rubble ");
    EventHolder<StepDone>::CallEvent({});
    EXPECT_EQ(state(scene), "rubble ") << "one of two steps";
    EventHolder<StepDone>::CallEvent({});
    EXPECT_EQ(state(scene), "bridge door ");
    // Just past the delay of 0.5 that OnComplete sets for the lamp.
    World->Step(0.6f);
    EXPECT_EQ(state(scene), "bridge lamp door ");

    Restart();
    scene = build();
    // Shorter than that delay: after a restart the lamp is lit by OnCompleteRestart, which has
    // none. The place isn't entered again, so the saved progress alone must be enough.
    World->Step(0.1f);
    EXPECT_EQ(state(scene), "bridge lamp door ");
}

// A task can send the player elsewhere, and what hears of its end can open another scene at once.
TEST_F(TaskScenes, CanBeLeftWhileATaskEnds) {
    const auto ear = New<Object>();
    // Unloads the scene from inside the announcement, while the provider is still busy ending the
    // task.
    World->Tasks().OnTaskComplete.Add(
        Bind(ear.Get(), [&](ITask&, bool) { World->Get<IMessagingService>().Publish(SceneUnloadingMessage()); }));
    const auto act = [] { EventHolder<StepDone>::CallEvent({}); };
    World->Enter("Home");
    act();
    act();  // one step in each of two stages
    EXPECT_EQ(World->Current(), "");
    World->Enter("Home");
    EXPECT_EQ(World->Current(), "Home_1");
    World->Tasks().ForceCompleteCurrentTask();
    World->Enter("Home");
    // Home_2 has a count of 3, and each of its two stages takes that many steps: 3 * 2 = 6.
    for (int step = 0; step < 6; ++step) act();
    World->Enter("Home");  // the fourth one is done as it starts
    World->Enter("Home");
    EXPECT_EQ(World->Current(), "Home_4");
    // One more than the four tasks done, Home_0 to Home_3.
    EXPECT_EQ(World->Tasks().GlobalTaskIndex(), 5);
}

}  // namespace
}  // namespace game
