/*
 * Plays each kind of task against the game that Visit sets up, from start to end. The first test
 * is driven by a table: a row becomes a JSON asset, from which a task is made, started, acted on,
 * checked half way and finished, then made a second time to see whether it counts as done at once.
 * The rows share one Visit, so what a row leaves behind, such as wood in hand, is where the next
 * begins. The other tests follow the home quests, mostly with SkipTo bringing up the one wanted.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/home/stations/CraftEvent.h"
#include "game/loot/LootableController.h"
#include "game/lootbox/ILootboxService.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/lootbox/LootboxSpawnerSaveHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/story/cutscenes/CutsceneData.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/tasks/ISubtask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/TaskPool.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/tasks/objects/LootTaskObjects.h"
#include "support/Visit.h"

namespace game {
namespace {

// The key becomes the asset's name once the folder is added as a root: "Look" is then reached as
// "@Look".
void Write(const std::string& key, const std::string& json) {
    Files::Write(Files::DataFolder() / "kinds" / (key + ".json"), json);
}

// The lookup isn't checked, so the id must belong to a lootable that is registered at that moment.
// The tests use 1000 to break a thing and 1 just to hit it.
void Blow(Visit& visit, std::string_view lootable, int damage) {
    visit.Get<ITaskObjectsRegistry>().TryGetObject<LootableTaskObject>(lootable)->Lootable()->DamageReceive(damage);
}

// The trigger is a sphere of radius 2 around (6, 0, -2). The walks in the InvestigateTaskData row
// depend on both numbers.
void WriteLookout() {
    Write("Lookout", R"({"name": "Lookout", "position": [6, 0, -2], "components": [
        {"type": "InvestigateTaskObject", "InvestigateTaskData": "@Look"}],
      "children": [{"name": "Place", "layer": "Trigger", "components": [
        {"type": "SphereCollider", "Radius": 2, "IsTrigger": true}, {"type": "PlayerInteractionTrigger"}]}]})");
}

/// What the player does first, how far the task is then, and what ends it.
struct Kind {
    // JSON that follows "type": in the asset. It starts with the quoted type name and has no
    // closing brace, as the loop adds that.
    std::string Data;
    // Must leave the task unfinished.
    std::function<void(Visit&)> Begin;
    // Expected a moment after Begin, while the task is still open.
    int Progress;
    // Must finish the task by itself, within the limit of 3 that the loop gives to PlayUntil.
    std::function<void(Visit&)> End;
    /// Whether it is done already when it comes again.
    bool IsForGood = true;
};

TEST(TaskKinds, CountAndEndAsThePlayerActs) {
    Visit visit;
    visit.GiveCutter();
    Write("Look", R"({"type": "InvestigateTaskData", "Id": "look"})");
    Write("Scene", R"({"type": "CutsceneData", "Id": 77})");
    Container& container = Scenes::ActiveContainer().AddNested();
    // The order of rows matters. The first leaves 3 wood in hand (3 - 2 + 2), from which the
    // second takes 1 and expects a progress of 2. Two rows also pin down how ids are matched: 1002
    // is listed twice but has to be broken only once, and a hit on 1004 is enough although 1003
    // was never touched.
    const std::vector<Kind> kinds{
        {.Data = R"("CollectResourceTaskData", "Resource": {"Data": "@Resources/Wood", "Capacity": 5})",
         .Begin =
             [](Visit& each) {
                 // This kind counts what was gathered, not what is held: taking 2 away leaves 1 in
                 // hand, but the progress stays 3. Two more then make the 5 asked for.
                 each.Give("Wood", 3);
                 each.Get<IResourcesService>().RemoveResource(each.Resource("Wood"), 2);
             },
         .Progress = 3,
         .End = [](Visit& each) { each.Give("Wood", 2); },
         .IsForGood = false},
        {.Data = R"("CollectResourceTaskData", "IsRemovingResourceCheck": true,
                    "Resource": {"Data": "@Resources/Wood", "Capacity": 5})",
         .Begin = [](Visit& each) { each.Get<IResourcesService>().RemoveResource(each.Resource("Wood"), 1); },
         .Progress = 2,
         .End = [](Visit& each) { each.Give("Wood", 3); }},
        {.Data = R"("LootableDestroyTaskData", "LootablesID": [1001, 1002, 1002])",
         .Begin = [](Visit& each) { Blow(each, "1001", 1000); },
         .Progress = 1,
         .End = [](Visit& each) { Blow(each, "1002", 1000); }},
        {.Data = R"("LootableHitTaskData", "Lootables": [{"LootableID": "1003"}, {"LootableID": "1004"}])",
         .Begin = [](Visit& each) { Blow(each, "1005", 1); },
         .Progress = 0,
         .End = [](Visit& each) { Blow(each, "1004", 1); },
         .IsForGood = false},
        {.Data = R"("RepairPartTaskData", "RepairableData": "@Configs/Repairables/Repair_TerminalHQ",
                    "Parts": [{"Data": "@Resources/Panel", "Capacity": 3}])",
         .Begin =
             [](Visit& each) {
                 // Two of the three panels are handed over, so the repair stops at 2 until End
                 // brings the last one.
                 each.Give("Panel", 2);
                 each.WalkTo({0, 0, 11.6f});
                 each.Play(1);
                 each.Press("First/Button");
                 each.Play(2);
             },
         .Progress = 2,
         .End =
             [](Visit& each) {
                 each.Give("Panel", 1);
                 each.Press("First/Button");
             }},
        {.Data = R"("InvestigateTaskData", "InvestigateId": "look")",
         .Begin = [](Visit& each) { each.WalkTo({0, 0, -2}); },
         .Progress = 0,
         .End = [](Visit& each) { each.WalkTo({6, 0, -2}, 1); }},
        {.Data = R"("CutsceneTaskData", "CutsceneData": "@Scene")",
         .Begin = [](Visit&) { EventHolder<CutsceneEvents::OnCutsceneComplete>::CallEvent({76}); },
         .Progress = 0,
         .End = [](Visit&) { EventHolder<CutsceneEvents::OnCutsceneComplete>::CallEvent({77}); },
         .IsForGood = false},
        {.Data = R"("DialogueTaskData", "DialogueData": "@Dialogues/dlg_wake")",
         .Begin = [](Visit& each) { each.Get<IDialogueService>().OnDialoguePlayed("dlg_lake"); },
         .Progress = 0,
         .End = [](Visit& each) { each.Get<IDialogueService>().OnDialoguePlayed("dlg_wake"); },
         .IsForGood = false},
        {.Data = R"("LootboxTaskData", "LootboxSaveID": "yard_locker", "ClickTutorialID": "chest")",
         .Begin =
             [&](Visit& each) {
                 // Closing the window after another box must not count. Then the right box is
                 // opened and marked as collected, yet the task stays open until its window is
                 // closed too, which is left to End.
                 each.Get<ILootboxService>().OnWorldLootboxOpen("another", {}, {});
                 each.Get<IMessagingService>().Publish(LootboxWindowClosedMessage());
                 each.Get<ILootboxService>().OnWorldLootboxOpen("yard_locker", {}, {});
                 each.Get<LootboxSpawnerSaveHandler>().MarkCollected("yard_locker");
             },
         .Progress = 0,
         .End = [](Visit& each) { each.Get<IMessagingService>().Publish(LootboxWindowClosedMessage()); }}};
    WriteLookout();
    const auto keyOf = [](size_t index) { return "Kind" + std::to_string(index); };
    for (size_t i = 0; i < kinds.size(); ++i) {
        // For the first row this gives {"Id": "Kind0", "type": "CollectResourceTaskData", ...}.
        Write(keyOf(i), R"({"Id": ")" + keyOf(i) + R"(", "type": )" + kinds[i].Data + "}");
    }
    AssetStore::Current().AddRoot(Files::DataFolder() / "kinds");
    // The InvestigateTaskData row needs this object in the scene before its task starts.
    Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Lookout"));

    for (size_t i = 0; i < kinds.size(); ++i) {
        const Kind& kind = kinds[i];
        SCOPED_TRACE(kind.Data);
        const Ptr<TaskData> data = Assets::Load<TaskData>(keyOf(i));
        const Ptr<ITask> task = data->CreateTask(container);
        task->Start();
        EXPECT_FALSE(task->IsCompleted());
        kind.Begin(visit);
        visit.Play(0.1);
        EXPECT_EQ(task->GetCurrentProgress(), kind.Progress);
        EXPECT_FALSE(task->IsCompleted());
        // Nothing is expected of the hint itself; the task only has to go on working after one is
        // asked for half way.
        task->Hint(TaskHintType::Retarget);
        kind.End(visit);
        EXPECT_TRUE(visit.PlayUntil([&] { return task->IsCompleted(); }, 3));
        task->Dispose();

        // Made from the same data while the world stays as End left it. A kind that looks at the
        // state of things is done at once, such as the second row with its 5 wood in hand; one
        // that waits for something to happen starts afresh.
        const Ptr<ITask> again = data->CreateTask(container);
        again->Start();
        EXPECT_EQ(again->IsCompleted(), kind.IsForGood);
        again->Dispose();
    }
}

// Completes one quest after another until the given one is current, and simply waits while there
// is none. The quest must lie ahead of the current one. A failed ASSERT leaves only this function,
// not the test that called it.
void SkipTo(Visit& visit, std::string_view quest) {
    auto& quests = visit.Get<ITaskProvider>();
    ASSERT_TRUE(visit.PlayUntil([&] {
        ITask* task = quests.CurrentTask();
        if (task && task->ID() != quest) quests.ForceCompleteCurrentTask();
        return task && task->ID() == quest;
    }));
}

TEST(TaskKinds, RememberWhatWasBrokenWhenTheGameIsClosed) {
    Visit visit({.HasQuests = true});
    visit.GiveCutter();
    SkipTo(visit, "task_cut_saplings");
    for (const char* sapling : {"1001", "1002", "1003"}) Blow(visit, sapling, 1000);
    visit.Play(1);
    visit.ComeBack();
    // The quest may not be there right after the return, so it is waited for before it is
    // dereferenced.
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.Get<ITaskProvider>().CurrentTask(); }));
    const ITask& task = *visit.Get<ITaskProvider>().CurrentTask();
    EXPECT_EQ(task.GetCurrentProgress(), 3);
    EXPECT_EQ(task.GetTargetProgress(), 5);
}

TEST(TaskKinds, AskForTheRestUntilAllIsOrderedThenForNothing) {
    Visit visit({.HasQuests = true});
    visit.GiveCutter();
    SkipTo(visit, "task_press_panels");
    const auto* steps = dynamic_cast<ISubtasksProvider*>(visit.Get<ITaskProvider>().CurrentTask());
    // A panel takes 2 wood, so the wood for the whole batch is given before the event says that it
    // was ordered.
    const auto order = [&](int count) {
        visit.Give("Wood", 2 * count);
        visit.Play(0.2);
        EventHolder<CraftEvent::OnResourcesSwapApply>::CallEvent({count, "CraftPlastic"});
        visit.Play(0.2);
    };
    // Two of five are ordered. The three left need 3 * 2 = 6 wood, and all of the wood given so
    // far is taken to be spent.
    order(2);
    ASSERT_EQ(steps->Subtasks().size(), 2u);
    EXPECT_EQ(dynamic_cast<IResourceSubtask&>(*steps->Subtasks()[0]).MissingAmount(), 6) << "for three more";
    visit.Play(5);
    EventHolder<CraftEvent::OnClaimClick>::CallEvent({"CraftPlastic"});
    visit.Play(2);
    // Now 2 + 3 = 5 are ordered, so the row that asks for wood goes away and only the timer is
    // left.
    order(3);
    ASSERT_EQ(steps->Subtasks().size(), 1u);
    EXPECT_TRUE(dynamic_cast<ITimerSubtask*>(steps->Subtasks().front().Get())) << "she waits for it";
}

TEST(TaskKinds, SayNothingOfWhatIsDoneAlready) {
    Visit visit({.HasQuests = true});
    visit.GiveCutter(3);
    visit.Get<IRepairableSaveHandler>().SaveClaimed("Repair_CraftMetal");
    const Ptr<TaskPool> quests = Assets::Load<TaskPool>("Tasks/HomePool");
    // The end is exclusive: everything before task_pour_metal is saved as done, with no reward
    // owed, so that this quest is the current one after the return.
    for (int i = 0; i < quests->GetTaskIndex("task_pour_metal"); ++i) {
        visit.Get<TaskSaveHandler>().SaveTask("TaskPool_Home", quests->GetTaskData(i)->Id(), false);
    }
    visit.ComeBack();
    visit.CloseNews();
    visit.Play(5);
    std::vector<std::string> lines;
    // Added only after the news is closed and some time has passed, so that lines spoken on
    // arrival don't get into the list.
    visit.Get<IDialogueService>().OnDialoguePlayed.Add(Bind([&](const std::string& id) { lines.push_back(id); }));
    visit.Get<ITaskProvider>().ForceCompleteCurrentTask();  // the next one wants a sharper cutter, which she has
    visit.Play(15);
    EXPECT_EQ(lines, std::vector<std::string>{"line_first_turret"});
}

TEST(TaskKinds, LeadToTheWorkshopForABetterToolAndBackToTheWork) {
    Visit visit({.HasQuests = true});
    visit.GiveCutter();
    SkipTo(visit, "task_cut_trunks");
    auto* task = dynamic_cast<ISubtasksProvider*>(visit.Get<ITaskProvider>().CurrentTask());
    EXPECT_TRUE(dynamic_cast<IToolRequirementSubtask*>(task->Subtasks().front().Get())) << "which has a row";
    const auto ear = New<Object>();
    Ref<ISceneTaskObject> shown;
    EventHolder<HintRequest>::AddListener(
        Bind(ear.Get(), [&shown](const HintRequest& hint) { shown = hint.TaskObject; }));
    // The better cutter meets the requirement. No hint is asked for here: the task has to send one
    // by itself, and it must now point at something to cut.
    visit.GiveCutter(2);
    visit.Play(1);
    EXPECT_TRUE(Cast<LootableTaskObject>(shown));
}

}  // namespace
}  // namespace game
