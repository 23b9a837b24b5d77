/*
 * Small scenes built from JSON check three loot rules: zones open with their tasks, groups of
 * lootables open one after another, and those who ask for a place at a lootable get points around
 * it. Each test makes its own World, whose container holds a hand-driven task list and the real
 * initialization queue, then builds a scene and moves it on by frames, damage or finished tasks.
 * The zone test makes a second World once the first has gone, to see what outlasts it.
 */
#include "game/loot/ActiveLootableZoneController.h"
#include "game/loot/HierarchyLootableManager.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableInitializationQueue.h"
#include "game/loot/ResourcesHandler.h"
#include "game/save/ILevelSaveService.h"
#include "game/tasks/ITaskProvider.h"
#include "support/TestGame.h"

namespace game {
namespace {

struct Quests final : Object, ITaskProvider {
    std::set<std::string, std::less<>> Done;

    bool IsTaskCompleted(std::string_view taskId) const override { return Done.contains(taskId); }
    // The id goes in before the event is raised, so a listener that asks IsTaskCompleted from
    // inside the call already gets true.
    void Complete(std::string taskId) {
        Done.insert(std::move(taskId));
        OnTaskIndexUpdate();
    }
};

struct World : TestGame {
    World()
        : TestGame([](Container& container) {
              // Bound under both types as one single object: the tests complete tasks through
              // Quests, and the zones must see them through ITaskProvider.
              container.Bind<ITaskProvider, Quests>().To<Quests>().Single();
              container.Bind<ILootableInitializationQueue>().To<LootableInitializationQueue>().Single();
          }) {
        UseContent();
    }
};

}  // namespace

TEST(LootableZones, OpenWithTheirTaskAndStayOpen) {
    // The zones are listed against the order in which they open. The far one at x = 100 comes
    // first here but waits for the task that is completed second.
    constexpr std::string_view Zones = R"({ "components": [{ "type": "ActiveLootableZoneController" }], "children": [
        { "position": [100, 0, 0], "components": [{ "type": "BoxCollider", "Size": [10, 10, 10] },
          { "type": "LootableZone", "ZoneSaveID": 2, "ActivatedAfterTask": "@TaskData/task_wake_terminal" }] },
        { "components": [{ "type": "BoxCollider", "Size": [10, 10, 10] },
          { "type": "LootableZone", "ZoneSaveID": 1, "ActivatedAfterTask": "@TaskData/task_first_steps",
            "IsOverridePlayerSpawnPoint": true, "SpawnPoint": "#spawn" }],
          "children": [{ "id": "spawn", "position": [3, 0, 4] }] }] })";
    {
        World game;
        const auto zones = game.Build(Zones)->Get<ActiveLootableZoneController>();
        zones->Initialize();
        game.Frame();
        EXPECT_TRUE(zones->ActiveZoneBounds().empty());

        game.Get<Quests>().Complete("task_first_steps");
        game.Get<Quests>().Complete("task_wake_terminal");
        ASSERT_EQ(zones->ActiveZoneBounds().size(), 2);
        // The zone around the origin is 10 wide, so it reaches 5 to each side and holds (4, 0, 4);
        // the one at x = 100 doesn't. Index 0 therefore tells which opened first.
        EXPECT_TRUE(zones->ActiveZoneBounds()[0].Contains({4, 0, 4})) << "In the order in which they opened";
        // Only the zone at the origin overrides the spawn point. Its child's local (3, 0, 4) is
        // also the world position, and the later opening of the other zone must leave it in place.
        EXPECT_EQ(game.Get<ILevelSaveService>().GetCheckPoint(), Vector3(3, 0, 4));
    }
    // The first World has been destroyed with its block, and this one's Quests has nothing done.
    // The zones can open only from what was saved before.
    World game;
    const auto zones = game.Build(Zones)->Get<ActiveLootableZoneController>();
    zones->Initialize();
    // Initialize alone opens nothing, even for zones already earned; that takes the next frame.
    EXPECT_TRUE(zones->ActiveZoneBounds().empty());
    game.Frame();
    EXPECT_EQ(zones->ActiveZoneBounds().size(), 2);
}

TEST(HierarchyLootableManager, OpensTheNextGroupThatHasSomethingLeft) {
    World game;
    const auto root = game.Build(R"({ "components": [{ "type": "HierarchyLootableManager", "HierarchyLevels": [
            { "Lootables": ["#a1", "#a2"] }, { "Lootables": ["#b"] }, { "Lootables": ["#c"] }] }],
        "children": [
          { "id": "a1", "components": [{ "type": "LootableController", "Model": { "Data": "@Lootables/pine", "ID": 1 } }] },
          { "id": "a2", "components": [{ "type": "LootableController", "Model": { "Data": "@Lootables/pine", "ID": 2 } }] },
          { "id": "b", "components": [{ "type": "LootableController", "Model": { "Data": "@Lootables/pine", "ID": 3 } }] },
          { "id": "c", "components": [{ "type": "LootableController", "Model": { "Data": "@Lootables/pine", "ID": 4 } }] }] })");
    std::vector<Ref<LootableController>> things = root->GetAllBelow<LootableController>();
    // One letter for each thing in the order a1, a2, b, c: 'o' if it can be looted, '.' if not.
    // The test for a live Ref comes first because b is destroyed along the way.
    const auto open = [&things] {
        std::string found;
        for (const Ref<LootableController>& thing : things) found += thing && thing->IsAvailable() ? 'o' : '.';
        return found;
    };
    EXPECT_TRUE(game.StepUntil([&] { return open() == "oo.."; })) << open();
    things[2]->DamageReceive(1000);
    EXPECT_FALSE(things[2]->IsDestroyed()) << "Its turn hasn't come";
    things[0]->DamageReceive(1000);
    EXPECT_EQ(open(), ".o..");
    // Takes b away without breaking it, so the second group is empty before its turn comes.
    Destroy(Ref<SceneObject>(things[2]->Owner()));
    game.Frame();
    // With a2 broken the first group is finished. The empty second one is passed over within the
    // same call, as no frame runs before the check.
    things[1]->DamageReceive(1000);
    EXPECT_EQ(open(), "...o") << "Nothing is left of the second group";
}

TEST(LootPoints, FaceTheFirstAskerAndDivideTheRing) {
    World game;
    const auto pine =
        game.Build(
                R"({ "position": [5, 0, 5], "components": [{ "type": "LootableController", "Model": { "Data": "@Lootables/pine" } }] })")
            ->Get<LootableController>();
    const auto askerAt = [](Vector3 place) {
        const auto object = CreateObject("Asker");
        object->Transform().SetPosition(place);
        return Ref<Transform>(object->Transform());
    };
    const Ref<Transform> north = askerAt({5, 0, 9});
    const Ref<Transform> south = askerAt({5, 0, 1});
    // She stands 4 units north of the pine at (5, 0, 5), and her point lies half a unit from it on
    // her side, hence z = 5.5.
    EXPECT_LT(Distance(pine->GetSquadPoint(north), Vector3(5, 0, 5.5f)), 0.01f);
    EXPECT_LT(Distance(pine->GetSquadPoint(south), Vector3(5, 0, 4.5f)), 0.01f);
    EXPECT_LT(Distance(pine->GetSquadPoint(north), Vector3(5, 0, 5.5f)), 0.01f) << "She keeps her place";
    // Giving up one place must not shift the other: south still gets z = 4.5.
    pine->ReleaseSquadPoint(north);
    EXPECT_LT(Distance(pine->GetSquadPoint(south), Vector3(5, 0, 4.5f)), 0.01f);
}

}  // namespace game
