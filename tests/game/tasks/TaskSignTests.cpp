/*
 * Checks how the game points the player to what a task wants. Task objects are looked up by kind
 * and id in a registry, a task's Hint sends a HintRequest that carries one of them, and showing
 * that object brings up an arrow or a tapping hand. The tests follow this path from both ends:
 * some show an object directly and count the ArrowPointers in the scene, others listen for the
 * request. Two of them also save pictures when an environment variable names a folder, and draw
 * only then.
 */
#include "engine/drawing/HighlightEffect.h"
#include "engine/physics/Physics.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/loot/LootableController.h"
#include "game/tasks/ArrowTaskConfig.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/TaskObjectsRegistry.h"
#include "game/tasks/objects/EnemySpawnerTaskObject.h"
#include "game/tasks/objects/LootTaskObjects.h"
#include "game/tasks/objects/PlaceTaskObjects.h"
#include "game/tasks/objects/StationTaskObjects.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

// Carries an id and nothing else, so that the registry can be tried with two objects of the same
// kind and id.
struct Stone final : Object, ITaskObject {
    explicit Stone(std::string id) : Id(std::move(id)) {}
    std::string ID() const override { return Id; }
    std::string Id;
};

TEST(TaskObjects, AreFoundByKindAndIdAndKeepTheirPlace) {
    const auto registry = New<TaskObjectsRegistry>();
    ITaskObjectsRegistry& objects = *registry;
    const auto first = New<Stone>("a"), second = New<Stone>("b"), sameId = New<Stone>("a");
    for (const auto& each : {first, second, sameId}) objects.Register(*each);
    EXPECT_EQ(objects.TryGetObject<Stone>("a"), first);
    // The one that came second under a taken id is left out of the group as well.
    EXPECT_EQ(objects.GetObjectsGroup<Stone>(), (std::vector<Ref<Stone>>{first, second}));
    EXPECT_FALSE(objects.TryGetObject<CraftTaskObject>("a")) << "another kind";
    // Removing the latecomer must go by the object and not by its id alone, or it would take the
    // first one out with it.
    objects.Unregister(*sameId);
    EXPECT_EQ(objects.TryGetObject<Stone>("a"), first) << "it was never the one that is found";
    objects.Unregister(*first);
    EXPECT_FALSE(objects.TryGetObject<Stone>("a"));
}

TEST(TaskObjects, StandForTheThingsOfHome) {
    Visit visit;
    auto& objects = visit.Get<ITaskObjectsRegistry>();
    for (const std::string_view id : {"CraftPlastic"}) EXPECT_TRUE(objects.TryGetObject<CraftTaskObject>(id)) << id;
    for (const std::string_view id : {"Repair_TerminalHQ", "Repair_CraftMetal", "Repair_Dropship"}) {
        EXPECT_TRUE(objects.TryGetObject<RepairableTaskObject>(id)) << id;
    }
    EXPECT_TRUE(objects.TryGetObject<ToolWorkshopTaskObject>("tool_workshop"));
    EXPECT_TRUE(objects.TryGetObject<PickupItemTaskObject>("pickup_cutter"));
    // Every lootable in the scene needs its own task object with an id of its own, since a
    // repeated id would be missing from the group and make the sizes differ.
    EXPECT_EQ(objects.GetObjectsGroup<LootableTaskObject>().size(), FindAll<LootableController>().size());

    for (const auto& chest : objects.GetObjectsGroup<LootboxTaskObject>()) {
        EXPECT_TRUE(chest->Owner().Get<HighlightEffect>()) << chest->ID() << " can't glow";
    }
    for (const Ref<RepairableTaskObject>& repair : objects.GetObjectsGroup<RepairableTaskObject>()) {
        // Looks for anything solid in a small sphere, 0.3 wide in radius and 1 above the point
        // where the trail ends. Triggers are allowed there, as they don't block the way.
        std::vector<Ref<Collider>> found;
        Physics::Current()->OverlapSphere(repair->GetPathTarget()->Position() + Vector3{0, 1, 0}, 0.3f, LayerMask::All,
                                          found);
        for (const Ref<Collider>& other : found) {
            EXPECT_TRUE(other->IsTrigger()) << "The trail to " << repair->ID() << " ends in " << other->Owner().Name();
        }
    }
}

TEST(TaskSigns, AnArrowHangsOverTheCutterUntilSheTakesIt) {
    Visit visit;
    const auto cutter = visit.Get<ITaskObjectsRegistry>().TryGetObject<PickupItemTaskObject>("pickup_cutter");
    // Showing twice must not hang a second arrow.
    for (int i = 0; i < 2; ++i) cutter->Show();
    EXPECT_EQ(FindAll<ArrowPointer>().size(), 1u);
    visit.WalkTo(cutter->Owner().Transform().Position(), 1.2f);
    EXPECT_TRUE(visit.PlayUntil([] { return FindAll<ArrowPointer>().empty(); }));
}

TEST(TaskSigns, AnArrowHangsOverAThingUntilItBreaks) {
    Visit visit({.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr});
    visit.WalkTo({-9, 0, -2}, 1);
    const Ref<LootableTaskObject> sapling = visit.Get<ITaskObjectsRegistry>().TryGetObject<LootableTaskObject>("1001");
    ASSERT_TRUE(sapling);
    // Taken before the pointer is shown, because showing it makes the sapling swell.
    const Vector3 size = sapling->Owner().Transform().LocalScale();
    for (int i = 0; i < 2; ++i) sapling->ShowPointer();
    visit.Play(0.14);
    EXPECT_EQ(FindAll<ArrowPointer>().size(), 1u);
    // Read 0.14 after showing, when the sapling must be over a tenth wider than before. If the
    // swelling is ever timed differently, the wait above has to change with it.
    EXPECT_GT(sapling->Owner().Transform().LocalScale().X, size.X * 1.1f);
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) {
        for (const auto& each : visit.Get<ITaskObjectsRegistry>().GetObjectsGroup<LootableTaskObject>()) {
            each->ShowPointer();
        }
        visit.Get<ITaskObjectsRegistry>().TryGetObject<CraftTaskObject>("CraftPlastic")->Show();
        visit.Play(0.4);
        visit.SavePicture(folder + std::string("/Arrows.png"));
        for (const auto& each : visit.Get<ITaskObjectsRegistry>().GetObjectsGroup<LootableTaskObject>()) {
            // The sapling keeps its arrow for the checks that follow.
            if (each != sapling) each->HidePointer();
        }
    }
    // Shown again so that an arrow is there when the thing breaks.
    sapling->ShowPointer();
    sapling->Lootable()->DamageReceive(1000);
    visit.Play(0.05);
    EXPECT_TRUE(FindAll<ArrowPointer>().empty());
    // The task object outlives the thing it stands for, and asking it for a pointer now must do
    // nothing.
    sapling->ShowPointer();
    EXPECT_TRUE(FindAll<ArrowPointer>().empty());
}

TEST(TaskSigns, TheHandTapsOnTheCrewsButtonWhenOneOfThemIsToBeTrained) {
    Visit visit({.HasQuests = true});
    auto& quests = visit.Get<ITaskProvider>();
    ASSERT_TRUE(visit.PlayUntil([&] {
        const ITask* task = quests.CurrentTask();
        if (task && task->ID() != "task_row_scrap") quests.ForceCompleteCurrentTask();
        return task && task->ID() == "task_row_scrap";
    }));
    visit.CloseNews();
    // Stays empty until a request is heard, and then holds the object of the latest one.
    Ref<ISceneTaskObject> shown;
    Subscriptions heard;
    heard.Hear<HintRequest>(Bind(&visit.Hero(), [&shown](const HintRequest& request) { shown = request.TaskObject; }));
    // Made by hand beside the running quests, so it has to be started and disposed of here.
    const Ptr<ITask> quest = Assets::Load<TaskData>("TaskData/task_squad_5")->CreateTask(Scenes::ActiveContainer());
    quest->Start();
    quest->Hint(TaskHintType::Auto);
    // No time is played in between: the request must come from within Hint. Showing the object is
    // then up to whoever heard it, here the test.
    ASSERT_TRUE(shown);
    shown->Show();
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("SquadButton/Button/TutorialPointer"); }, 2));
    quest->Dispose();
}

TEST(TaskSigns, WhoMayFlyAnywhereIsShownTheMap) {
    Visit visit;
    // The hint can only name an object that is registered, so one with this id is put into the
    // scene before the task starts.
    Build(R"({"components": [{"type": "UITaskPointerObject", "ID": "raid_button_task_object_id"}]})");
    Ref<ISceneTaskObject> shown;
    Subscriptions heard;
    heard.Hear<HintRequest>(Bind(&visit.Hero(), [&shown](const HintRequest& request) { shown = request.TaskObject; }));
    const Ptr<ITask> quest = Assets::Load<TaskData>("TaskData/soon_flight")->CreateTask(Scenes::ActiveContainer());
    quest->Start();
    quest->Hint(TaskHintType::Manual);
    EXPECT_TRUE(shown);
    quest->Dispose();
}

TEST(TaskSigns, ArrowsHangOverAllWhoAreToBeBeatenUntilTheyFall) {
    Visit visit({.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr, .HasQuests = true});
    visit.GiveCutter();
    auto& quests = visit.Get<ITaskProvider>();
    ASSERT_TRUE(visit.PlayUntil([&] {
        const ITask* task = quests.CurrentTask();
        if (task && task->ID() != "task_first_walkers") quests.ForceCompleteCurrentTask();
        return task && task->ID() == "task_first_walkers";
    }));
    visit.CloseNews();  // of those quests
    const auto group = visit.Get<ITaskObjectsRegistry>().TryGetObject<EnemySpawnerTaskObject>("yard_walkers");
    ASSERT_TRUE(group);
    const auto countArrows = [] { return FindAll<ArrowPointer>().size(); };
    // One arrow for each of the three walkers, waited for because they needn't all appear in the
    // same frame.
    EXPECT_TRUE(visit.PlayUntil([&] { return countArrows() == 3; }));
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) {
        // Only for the picture: she is put 5 away from the first walker to bring the group into
        // view.
        const Vector3 nearThem = group->Spawner()->Enemies().front()->GetPosition() - Vector3{5, 0, 0};
        visit.Hero().Owner().Transform().SetPosition(nearThem);
        visit.Play(0.7);
        visit.SavePicture(std::filesystem::path(folder) / "walkers.png");
    }
    // Moved far from the others, so that an arrow found near this point can only be the one that
    // belongs to this walker.
    group->Spawner()->Enemies().front()->GetTransform()->SetPosition({60, 0, -9});
    visit.Play(0.05);
    EXPECT_TRUE(std::ranges::any_of(FindAll<ArrowPointer>(), [](const auto& arrow) {
        // The distance leaves room for the height at which the arrow hangs.
        return (arrow->Owner().Transform().Position() - Vector3{60, 0, -9}).Length() < 3;
    })) << "it goes along";
    group->Spawner()->Enemies().front()->ApplyDamage({.Damage = 9999});
    visit.Play(0.1);
    EXPECT_EQ(countArrows(), 2u);

    // The same arrow is used again.
    const auto cutter =
        Build(R"({"prefab": "@Gameplay/CutterPickUp", "position": [33, 0, -9]})")->GetBelow<PickupItemTaskObject>();
    // The fallen walker was at x = 60 and the cutter lies at x = 33, so an arrow that kept its old
    // place would be about 27 away and fail the limit of 4.
    cutter->Show();
    visit.Play(0.1);
    EXPECT_TRUE(std::ranges::any_of(FindAll<ArrowPointer>(), [&](const auto& arrow) {
        return Distance(arrow->Owner().Transform().Position(), cutter->Owner().Transform().Position()) < 4;
    }));
}

}  // namespace
}  // namespace game
