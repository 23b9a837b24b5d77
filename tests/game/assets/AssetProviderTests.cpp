/*
 * Loads small JSON assets through the game's asset provider and its configuration loader. Each
 * load returns an operation with a status, a result or an exception, and an id by which the
 * provider later releases it. The provider holds an asset until each of its loads is released,
 * which the tests observe through the memory in use. The files are written to the data folder and
 * added as a content root before each test.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "game/assets/SOLoader.h"
#include "support/TestGame.h"

namespace game {
namespace {

struct Recipe : Asset {
    int Seconds = 0;
    REFLECT(Recipe, Seconds)
};
REGISTER_TYPE(Recipe);
struct Lamp : Component {
    REFLECT(Lamp)
};
REGISTER_TYPE(Lamp);

// Gives the text of the operation's exception, or an empty one if it has none; rethrowing is the
// way to look inside an exception pointer.
std::string ErrorOf(const ProgressOperation& operation) {
    try {
        if (operation.OperationException()) std::rethrow_exception(operation.OperationException());
        return "";
    } catch (const std::exception& error) {
        return error.what();
    }
}

class AssetProvider : public testing::Test {
protected:
    AssetProvider() {
        const Files::Path folder = Files::DataFolder() / "provided";
        Files::Write(folder / "Recipes/Plank.json", R"({"type": "Recipe", "Seconds": 4})");
        Files::Write(folder / "Recipes/Nail.json", R"({"type": "Recipe"})");
        // Has components instead of an asset type, so it can be asked for a Lamp but doesn't count
        // among the recipes: LoadAll finds two.
        Files::Write(folder / "Recipes/Lamp.json", R"({"components": [{"type": "Lamp"}]})");
        AssetStore::Current().AddRoot(folder);
    }
    // Finds out by measuring: everything unused is unloaded first, then the asset is loaded, and
    // memory that hasn't grown means it was still there. The load is released again, so the
    // question leaves no claim on the asset.
    bool IsInMemory(std::string_view key) {
        Assets::UnloadUnused().Forget();
        Game.Frame();
        Game.Frame();
        const int64_t before = Assets::MemoryInUse();
        const Ptr<Object> asset = Assets::Load<Object>(key);
        Assets::Release(asset);
        return Assets::MemoryInUse() == before;
    }

    TestGame Game;
    IAssetProvider& Provider = Game.Get<IAssetProvider>();
};

TEST_F(AssetProvider, LoadsAtOnceOrLaterAndSaysWhatIsMissing) {
    const auto plank = Provider.Load<Recipe>("Recipes/Plank");
    EXPECT_EQ(plank->ControlId(), 0);
    EXPECT_EQ(plank->Status(), ProgressStatus::Success);
    EXPECT_EQ(plank->Result()->Seconds, 4);

    const auto later = Provider.LoadAsync<Recipe>("Recipes/Plank");
    const auto lamp = Provider.LoadAsync<Lamp>("Recipes/Lamp");
    // The asset exists but has no such component, which gets a longer message than a key that
    // isn't found.
    const auto noLamp = Provider.LoadAsync<Lamp>("Recipes/Plank");
    int completed = 0;
    later->OnComplete.Add(Bind([&] { ++completed; }));
    EXPECT_EQ(later->Status(), ProgressStatus::Await);
    EXPECT_EQ(later->Description(), "Loading asset Recipes/Plank");
    EXPECT_EQ(later->PercentComplete(), 0);
    // Only the task is kept and the operation itself is dropped at once; the load has to finish
    // all the same.
    Task<Ptr<Recipe>> dropped = Provider.LoadAsync<Recipe>("Recipes/Nail")->Task();
    Game.Frame();
    Game.Frame();
    // The later load gives the very object that the first one loaded, not a copy.
    EXPECT_EQ(later->Result(), plank->Result());
    EXPECT_EQ(completed, 1);
    EXPECT_TRUE(lamp->Result());
    EXPECT_TRUE(dropped.IsDone());
    EXPECT_EQ(noLamp->Status(), ProgressStatus::Failed);
    EXPECT_EQ(ErrorOf(*noLamp), "Requested asset（Key: Recipes/Plank）was not found or component Lamp is missing.");

    const auto missing = Provider.Load<Recipe>("Recipes/Rope");
    EXPECT_EQ(missing->Status(), ProgressStatus::Failed);
    EXPECT_EQ(ErrorOf(*missing), "Requested asset（Key: Recipes/Rope）was not found.");
    EXPECT_EQ(Provider.LoadAll<Recipe>("Recipes")->Result().size(), 2u);
    EXPECT_EQ(ErrorOf(*Provider.LoadAll<Recipe>("Ropes")), "No assets of type Recipe were found at path 'Ropes'.");
    // A failed load holds nothing, so there is nothing to release.
    EXPECT_THROW(Provider.Release(*missing), std::logic_error);
}

TEST_F(AssetProvider, UnloadsAnAssetWithTheLastOfItsLoads) {
    auto first = Provider.Load<Recipe>("Recipes/Plank");
    auto second = Provider.Load<Recipe>("Recipes/Plank");
    Provider.Release(*first);
    // Releasing twice throws instead of using up the claim of the second load, which would unload
    // the asset too early.
    EXPECT_THROW(Provider.Release(*first), std::logic_error);
    first = nullptr;
    // The new operation has the id but no result, so no pointer of the test keeps the asset alive.
    // It also shows that the id alone is enough for a release.
    second = New<ResultProgressOperation<Ptr<Recipe>>>(second->ControlId());  // only the provider holds it now
    EXPECT_TRUE(IsInMemory("Recipes/Plank"));
    Provider.Release(*second);
    EXPECT_FALSE(IsInMemory("Recipes/Plank"));
}

TEST_F(AssetProvider, GivesConfigurationsAndTellsOfMissingOnes) {
    std::vector<std::string> errors;
    // The log's event is shared by the whole program and this handler refers to a local list, so
    // it has to be removed before the test ends.
    Log::OnLine.Add(Bind([&](const LogLine& line) { errors.push_back(line.Text); }));
    auto& loader = Game.Get<ISOLoader>();
    EXPECT_EQ(loader.Load<Recipe>("Recipes/Plank")->Seconds, 4);
    // With false as the second argument a configuration that isn't there gives null without a line
    // in the log; by default the same call also logs an error.
    EXPECT_FALSE(loader.Load<Recipe>("Configs/None", false));
    EXPECT_THAT(errors, testing::ElementsAre());
    EXPECT_FALSE(loader.Load<Recipe>("Configs/None"));
    EXPECT_THAT(errors,
                testing::ElementsAre("[SOLoader] Asset of type Recipe not found at key: 'Configs/None'. This is "
                                     "a composition error."));
    Log::OnLine.Clear();
}

}  // namespace
}  // namespace game
