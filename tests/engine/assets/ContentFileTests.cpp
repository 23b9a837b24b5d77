/*
 * Writes small JSON files, loads them through the asset store and the scene loader, and checks the
 * objects, the references between them and the messages for faulty files. A test writes its files
 * first, then calls Load to add their folder, and then enters a scene or loads assets by key. The
 * log is collected in Errors, which serves both to prove silence and to look for the words a
 * message must contain. The last test runs the same reading over the shipped content.
 */
#include "engine/assets/AssetStore.h"
#include "engine/assets/SceneFile.h"
#include "engine/data/EventList.h"
#include "engine/data/Files.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/LayerTable.h"
#include "support/TestWorld.h"

namespace engine {
namespace {

// Next can point to another recipe, which lets the tests build cycles and chains of faults.
struct Recipe : Asset {
    int Seconds = 0;
    Ptr<Recipe> Next;
    REFLECT(Recipe, Seconds, Next)
};
REGISTER_TYPE(Recipe);

// A struct inside a component, to test override paths that go one level deeper, such as
// Lamp.Flame.Heat.
struct LampFlame {
    float Heat = 0;
    REFLECT(LampFlame, Heat)
};

class Lamp : public Component {
public:
    float Power = 1;
    LampFlame Flame;
    Ref<SceneObject> Table;
    Ref<Lamp> Neighbour;
    Ptr<Recipe> Fuel;
    // Counts the calls of FillUnset. It is left out of REFLECT because it is no setting for a
    // file.
    int Fillings = 0;
    void FillUnset() override { ++Fillings; }
    REFLECT(Lamp, Power, Flame, Table, Neighbour, Fuel)
};
REGISTER_TYPE(Lamp);

class LampFinder : public Component {
public:
    Ref<Lamp> Found;
    void FillUnset() override {
        // Keeps a reference the file has set and searches below its owner otherwise. This succeeds
        // only if the whole tree, with additions from other files, stands before FillUnset is
        // called.
        if (!Found) Found = Owner().GetBelow<Lamp>(Inactive::Include);
    }
    REFLECT(LampFinder, Found)
};
REGISTER_TYPE(LampFinder);

/// Files for one test, and what the log says about them.
class ContentFiles : public testing::Test {
protected:
    // The listener is declared last, but all members are built before this body runs, and the
    // destructor's body removes it before Errors goes.
    ContentFiles() { Log::OnLine.Add(_listener); }
    ~ContentFiles() override { Log::OnLine.Remove(_listener); }

    // Adds the ending, so names here are the same as the keys used in references.
    void Write(const std::string& name, std::string_view text) { Files::Write(_root / (name + ".json"), text); }
    void Load() { AssetStore::Current().AddRoot(_root); }
    // Gives false if the scene cannot be loaded. Otherwise the change of scene needs Activate and
    // one more frame.
    bool Enter(const std::string& scene) {
        const Ptr<SceneLoad> load = Scenes::LoadAsync(scene);
        if (!load) return false;
        load->Activate();
        World.Frame();
        return load->IsDone();
    }

    TestWorld World;
    std::string Errors;

private:
    // A folder named after the running test keeps the files of different tests apart.
    std::filesystem::path _root = Files::DataFolder() / testing::UnitTest::GetInstance()->current_test_info()->name();
    // Takes lines of every level, so an empty Errors means that nothing was logged at all.
    Delegate<void(const LogLine&)> _listener = Bind([this](const LogLine& line) { Errors += line.Text + "\n"; });
};

TEST_F(ContentFiles, BuildASceneWithPrefabsAndReferencesInAllDirections) {
    Write("Recipes/A", R"({"type": "Recipe", "Seconds": 3, "Next": "@Recipes/B"})");
    Write("Recipes/B", R"({"type": "Recipe", "Next": "@Recipes/A"})");
    Write(
        "Props/Lamp",
        R"({"name": "Lamp", "scale": [2, 2, 2], "components": [{"type": "Lamp", "Power": 5, "Fuel": "@Recipes/A"}]})");
    // The first object refers to ones that come later in the file, one of them inactive and one
    // nested in it, so references can only be resolved once all objects exist.
    Write("Scenes/Camp", R"({"objects": [
        {"id": "first", "position": [1, 2, 3], "components": [{"type": "Lamp", "enabled": false, "Table": "#table", "Neighbour": "#lamp"}]},
        {"id": "table", "active": false, "children": [
            {"prefab": "@Props/Lamp", "id": "lamp", "position": [0, 1, 0], "set": {"Lamp.Power": 7}}]}]})");
    Load();
    ASSERT_TRUE(Enter("Camp")) << Errors;
    const Ref<Lamp> first = Find<Lamp>();
    EXPECT_EQ(first->Owner().Transform().Position(), (Vector3{1, 2, 3}));
    EXPECT_FALSE(first->Enabled());
    EXPECT_EQ(first->Table->Name(), "table");
    // The 7 set in the scene wins over the 5 of the prefab, while the scale, which the scene does
    // not mention, stays as the prefab has it.
    EXPECT_EQ(first->Neighbour->Power, 7);
    EXPECT_EQ(first->Neighbour->Owner().Transform().LocalScale(), (Vector3{2, 2, 2}));
    // A leads to B and back to the very same A, so the cycle is closed and not loaded again and
    // again.
    EXPECT_EQ(first->Neighbour->Fuel->Next->Next, first->Neighbour->Fuel);
    EXPECT_EQ(first->Neighbour->Fuel, Assets::Load<Recipe>("Recipes/A"));
    EXPECT_EQ(first->Fillings, 1);
    EXPECT_EQ(Errors, "");
}

TEST_F(ContentFiles, NamePartsOfATreeTheSameWayInReferencesAndOverrides) {
    Write("Hall", R"({"id": "hall", "children": [
        {"name": "Wall", "children": [{"name": "Hook", "components": [{"type": "Lamp"}]}]}]})");
    // Parts are named by their path, and levels in between may be left out: Wall/Hook and Hook are
    // the same object.
    Write("Scenes/House", R"({"objects": [
        {"prefab": "@Hall", "id": "north", "set": {"Wall/Hook/Lamp.Power": 5, "Hook/Lamp.Flame.Heat": 9}},
        {"components": [{"type": "Lamp", "Table": "#north/Wall/Hook", "Neighbour": "#north/Hook/Lamp"}]},
        {"components": [{"type": "Lamp", "Neighbour": "#north/Wall/Hook"}]}]})");
    // Holds four mistakes: an unknown part, an unknown field of the struct, a path into a plain
    // number and a reference to a missing part.
    Write("Scenes/Ruin", R"({"objects": [{"prefab": "@Hall", "id": "south",
        "set": {"Roof/Lamp.Power": 1, "Hook/Lamp.Flame.Colour": 1, "Hook/Lamp.Power.Much": 1}},
        {"components": [{"type": "Lamp", "Table": "#south/Cellar"}]}]})");
    Load();
    ASSERT_TRUE(Enter("House")) << Errors;
    const std::vector<Ref<Lamp>> lamps = FindAll<Lamp>();
    ASSERT_EQ(lamps.size(), 3u);
    EXPECT_EQ(lamps[0]->Power, 5);
    EXPECT_EQ(lamps[0]->Flame.Heat, 9);
    EXPECT_EQ(lamps[1]->Table, Ref<SceneObject>(&lamps[0]->Owner()));
    EXPECT_EQ(lamps[1]->Neighbour, lamps[0]);
    // The reference names only the object, and the field's type picks the Lamp on it.
    EXPECT_EQ(lamps[2]->Neighbour, lamps[0]);
    EXPECT_FALSE(Enter("Ruin"));
    // All four must be told in one go; stopping at the first would hide the others.
    for (const char* part : {"Roof/Lamp", "Flame.Colour", "Power.Much", "Cellar"}) {
        EXPECT_THAT(Errors, testing::HasSubstr(part));
    }
}

TEST_F(ContentFiles, LetPrefabsFindWhatAnotherFileAddsToThem) {
    Write("Props/Table", R"({"name": "Table", "components": [{"type": "LampFinder"}]})");
    // Extends the Table by a child with a lamp, which the finder of the inner prefab must see.
    Write("Props/Desk", R"({"prefab": "@Props/Table", "children": [{"components": [{"type": "Lamp", "Power": 4}]}]})");
    Write("Props/Room", R"({"children": [{"name": "Corner", "children": [{"prefab": "@Props/Table"}]}]})");
    Write("Scenes/Office", R"({"objects": [{"prefab": "@Props/Desk"}, {"prefab": "@Props/Table"},
        {"prefab": "@Props/Room", "add": {"Corner/Table": [{"components": [{"type": "Lamp", "Power": 6}]}]}}]})");
    // Adding to a part that does not exist is a fault even when the list of additions is empty.
    Write("Scenes/Attic", R"({"objects": [{"prefab": "@Props/Room", "add": {"Chimney": []}}]})");
    Load();
    EXPECT_FALSE(Enter("Attic"));
    // Empties Errors as well, so that a failure of the next scene shows only its own messages.
    EXPECT_THAT(std::exchange(Errors, ""), testing::HasSubstr("Chimney"));
    ASSERT_TRUE(Enter("Office")) << Errors;
    const std::vector<Ref<LampFinder>> tables = FindAll<LampFinder>();
    ASSERT_EQ(tables.size(), 3u);
    EXPECT_EQ(tables[2]->Found->Power, 6);
    ASSERT_TRUE(tables[0]->Found);
    // Desk and Table make one object, so the added lamp's parent is the owner of the finder
    // itself.
    EXPECT_EQ(tables[0]->Found->Owner().Parent(), Ref<SceneObject>(&tables[0]->Owner()));
    // The plain table has no lamp below it and must not pick up one from its neighbours.
    EXPECT_FALSE(tables[1]->Found);
}

TEST_F(ContentFiles, TellEveryMistakeWithItsPlaceAndLeaveTheOldScene) {
    Write("Scenes/Broken", R"({"objects": [{"id": "a", "colour": 1, "components": [
        {"type": "Lantern"}, {"type": "Lamp", "Power": "much", "Glow": 1, "Table": "#nobody", "Fuel": "@Nothing"}]},
        {"id": "a"}]})");
    // An int field refuses a fraction instead of cutting it off.
    Write("Broken", R"({"type": "Recipe", "Seconds": 1.5})");
    Write("Good", R"({"type": "Recipe", "Seconds": 1})");
    Load();
    EXPECT_FALSE(Enter("Broken"));
    // A scene with faults is never entered, so the one from before stays active.
    EXPECT_EQ(Scenes::ActiveName(), "Test");
    for (const char* part : {"Broken.json", "colour", "Lantern", "Power", "Glow", "nobody", "Nothing", "two objects"}) {
        EXPECT_THAT(Errors, testing::HasSubstr(part));
    }
    Errors.clear();
    EXPECT_EQ(Assets::LoadAll<Recipe>("").size(), 1u);  // one broken file costs only itself
    EXPECT_THAT(Errors, testing::HasSubstr("Seconds"));
}

TEST_F(ContentFiles, NameTheFileWhoseDrawingIsMissingAndGoOnWithoutIt) {
    Write("Torch", R"({"type": "Sprite", "Drawing": "Icons/brid"})");
    Load();
    // A missing drawing is reported with the key of its file but does not cost the asset.
    EXPECT_TRUE(Assets::Load<Sprite>("Torch"));
    EXPECT_THAT(Errors, testing::HasSubstr("Torch: drawing Icons/brid"));
}

TEST_F(ContentFiles, TellAFaultOnceWhereItIs) {
    Write("Broken", R"({"type": "Recipe", "Sceonds": 1})");
    Write("A", R"({"type": "Recipe", "Next": "@Broken"})");
    Write("B", R"({"type": "Recipe", "Next": "@Broken"})");
    Load();
    int errors = 0;
    const Delegate<void(const LogLine&)> count =
        Bind([&](const LogLine& line) { errors += line.Level > LogLevel::Warning; });
    Log::OnLine.Add(count);
    // A and B fail because of Broken, then Broken is asked for directly and A once more. Four
    // failed loads may log just one error, at the file that holds the fault.
    for (const char* key : {"A", "B", "Broken", "A"}) EXPECT_FALSE(Assets::Load<Recipe>(key));
    Log::OnLine.Remove(count);
    EXPECT_EQ(errors, 1) << Errors;
    EXPECT_THAT(AssetStore::Current().FirstFault(), testing::HasSubstr("Sceonds"));
}

TEST_F(ContentFiles, StayInMemoryWhileAnybodyUsesThem) {
    Write("A", R"({"type": "Recipe", "Next": "@B"})");
    Write("B", R"({"type": "Recipe"})");
    Write("Lamp", R"({"components": [{"type": "Lamp"}]})");
    Load();
    AssetStore& store = AssetStore::Current();
    Ptr<Recipe> a = Assets::Load<Recipe>("A");
    const Ptr<AssetLoad<Recipe>> again = Assets::LoadAsync<Recipe>("A");
    // Even an asset already in memory is not delivered inside the call.
    EXPECT_FALSE(again->IsDone());
    World.Frame();
    World.Frame();
    EXPECT_EQ(again->Result(), a);
    const int32_t id = a->Next->InstanceId();
    again->Release();
    // The local pointer still holds A, and A holds B, so neither may go. The same instance id
    // proves that B was not loaded anew.
    store.DropUnused();
    EXPECT_EQ(store.Get("B")->InstanceId(), id);

    Assets::Release(a);
    a = nullptr;
    // The load's result is the last to hold it.
    const Ptr<Lamp> lamp = Assets::Load<Lamp>("Lamp");
    Assets::Release(Ptr<Object>(lamp->Owner()));
    store.DropUnused();
    // The file gives no name, hence the default one. Reading it shows that the owner is still
    // there through the pointer to its component.
    EXPECT_EQ(lamp->Owner().Name(), "Object");
}

}  // namespace

/// Everything that is shipped: no file may have a fault.
TEST(Content, LoadsWithoutAnError) {
    TestWorld world;
    std::string errors;
    const Delegate<void(const LogLine&)> listener = Bind([&](const LogLine& line) {
        if (line.Level >= LogLevel::Warning) errors += line.Text + "\n";
    });
    Log::OnLine.Add(listener);
    AssetStore& store = AssetStore::Current();
    store.AddRoot("content");
    // Taken before the second root is added, so only the files in content are checked, while their
    // references can still find what was built. Both paths are relative to the working directory.
    const std::vector<std::string> keys = store.KeysBelow("");
    store.AddRoot("build/content");  // sounds and icons, which the files refer to
    LayerTable::Apply();
    EXPECT_TRUE(Layers::Meet(Layers::ByName("Player"), Layers::ByName("Trigger")));
    EXPECT_FALSE(Layers::Meet(Layers::ByName("Default"), Layers::ByName("Trigger"))) << "a dead hero leaves all zones";
    for (const std::string& key : keys) {
        if (key.starts_with("Scenes/")) {
            // Scenes are read into a scene of their own and never entered. The 7 is the length of
            // "Scenes/", so "Scenes/Camp" is read as "Camp".
            Scene scene("Check");
            SceneFile::Read(key.substr(7), scene);
        } else {
            store.Get(key);
        }
    }
    Log::OnLine.Remove(listener);
    // Layers are shared by the whole process, so what the table has set must not reach other
    // tests.
    Layers::Reset();
    EXPECT_EQ(errors, "");
}

}  // namespace engine
