/*
 * Checks that settings, the place in the world and switched objects outlive a restart of the game.
 * The fixture begins with an empty save folder; a test changes something through a service, calls
 * Restart and asks the new game for it. No save is forced before that, so the records must reach
 * the disk without being asked. The last test needs no game and drives the storage in the
 * preferences directly.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/data/Prefs.h"
#include "game/save/ExtraObjectsSaveHandler.h"
#include "game/save/ILevelSaveService.h"
#include "game/save/ISaveService.h"
#include "game/save/ISettingsService.h"
#include "game/save/PreferencesSaveStorage.h"
#include "game/save/SaveSlots.h"
#include "game/tasks/ITaskProvider.h"
#include "support/TestGame.h"

namespace game {
namespace {

// Keeps the actions by task id, so that a test completes a task by calling the stored one. A
// second action for the same id replaces the first, and removal goes by id alone, whatever
// delegate is given.
struct Tasks final : Object, ITaskProvider {
    void AddOnTaskCompleteAction(std::string_view taskId, Delegate<void()> action, bool) override {
        Actions[std::string(taskId)] = std::move(action);
    }
    bool RemoveOnTaskCompleteAction(std::string_view taskId, const Delegate<void()>&) override {
        return Actions.erase(std::string(taskId)) > 0;
    }
    void ForceCompleteCurrentTask() override {}
    std::map<std::string, Delegate<void()>> Actions;
};

class Progress : public testing::Test {
protected:
    Progress() {
        Files::Delete(SaveFolder());
        Restart();
    }
    void Restart() {
        _game.reset();
        // One single instance answers to both types: what the game registers through ITaskProvider
        // shows up in the Actions that a test reads through Tasks.
        _game.emplace([](Container& container) { container.Bind<ITaskProvider, Tasks>().To<Tasks>().Single(); });
    }
    template <class T>
    T& Get() {
        return _game->Get<T>();
    }
    std::optional<TestGame> _game;
};

TEST_F(Progress, RemembersSettingsOnceOneWasChanged) {
    EXPECT_TRUE(Get<ISettingsService>().IsMusic());
    EXPECT_EQ(Get<ISettingsService>().SoundVolume(), 1);
    EXPECT_FALSE(Get<ISaveService>().HasKey("SettingsData"));
    int notices = 0;
    Get<ISettingsService>().OnVibrationChanged.Add(Bind([&](bool value) { notices += value ? 1 : 10; }));
    Get<ISettingsService>().SetVibration(true);
    Get<ISettingsService>().SetVibration(false);
    // True counts 1 and false 10, so 11 means one notice of each; two of true would give 2.
    EXPECT_EQ(notices, 11);
    Get<ISettingsService>().SetMusicVolume(0.25f);
    Get<ISettingsService>().SetMusic(false);
    Get<ISettingsService>().SetSoundEnabled(false);
    Restart();
    EXPECT_FALSE(Get<ISettingsService>().IsVibration());
    EXPECT_FALSE(Get<ISettingsService>().IsMusic());
    EXPECT_EQ(Get<ISettingsService>().MusicVolume(), 0.25f);
    EXPECT_FALSE(Get<ISettingsService>().SoundEnabled());
    EXPECT_TRUE(Get<ISettingsService>().IsSound());
}

TEST_F(Progress, RemembersThePlaceInTheWorld) {
    // Asks for the service at each call, because Restart destroys the game and a kept reference
    // would dangle.
    const auto level = [&]() -> ILevelSaveService& { return Get<ILevelSaveService>(); };
    EXPECT_FALSE(level().IsLevelInitialized());
    EXPECT_EQ(level().CurrentScene(), "");
    level().SaveCheckPoint({1, 2, 3});
    level().SetAsInitialized();
    level().SaveCurrentScene("home");
    level().ActivateZone(7);
    // Must leave the checkpoint saved above alone: (1, 2, 3) is still expected after the restart.
    level().DefaultCheckPoint();
    Restart();
    EXPECT_TRUE(level().IsLevelInitialized());
    EXPECT_EQ(level().GetCheckPoint(), Vector3(1, 2, 3));
    EXPECT_EQ(level().CurrentScene(), "home");
    EXPECT_TRUE(level().IsZoneActivated(7));
    EXPECT_FALSE(level().IsZoneActivated(8));
}

/// The objects that are there when the scene begins.
std::string EnterObjects(TestGame& game) {
    const Files::Path folder = Files::DataFolder() / "objects";
    Files::Write(folder / "Gate.json", R"({"type": "TestTask", "Id": "task_gate"})");
    Files::Write(folder / "Scenes/Objects.json", R"({"objects": [
        {"id": "wall", "components": [{"type": "SaveObjectHelper", "Id": {"ID": "wall"},
            "DisabledOnStartIfSaved": true, "DoActionWhenSaved": true, "SaveAfterTaskComplete": true, "TaskId": "@Gate"}]},
        {"id": "flag", "active": false, "components": [{"type": "SaveObjectHelper", "Id": {"ID": "flag"},
            "EnabledOnStartIfSaved": true}]}]})");
    AssetStore::Current().AddRoot(folder);
    Scenes::LoadAsync("Objects")->Activate();
    game.Frame();
    std::string active;
    for (const Ref<SceneObject>& root : Scene::Active()->Roots()) active += root->IsActive() ? root->Name() : "";
    return active;
}

TEST_F(Progress, SwitchesObjectsBySavedFactsAndSavesThemWithTheirTask) {
    EXPECT_EQ(EnterObjects(*_game), "wall");
    // The lookup throws if the wall hasn't registered for the task. The call stands for the
    // completed task: it saves the wall and switches it off at once.
    Get<Tasks>().Actions.at("task_gate")();
    EXPECT_FALSE(Scene::Active()->Roots().front()->IsActive());
    Get<ExtraObjectsSaveHandler>().SaveObject("flag");
    Restart();
    EXPECT_EQ(EnterObjects(*_game), "flag");
    // The wall is already saved, so it has nothing left to wait for and registers no action.
    EXPECT_TRUE(Get<Tasks>().Actions.empty());
}

TEST(PreferencesSaves, KeepSlotsApartFromOtherPreferences) {
    MainOnlySlotProvider slots;
    PreferencesSaveStorage storage(slots);
    Prefs::Set("language_key", "en");
    storage.Write("Chest", [] { return "{}"; });
    EXPECT_EQ(Prefs::GetText("main/Chest"), "{}");
    EXPECT_EQ(storage.Read("Chest"), "{}");
    // Clear takes away the keys of the slot, which begin with main/, while ClearAll below reaches
    // the other preferences too.
    storage.Clear();
    EXPECT_FALSE(storage.HasKey("Chest"));
    EXPECT_TRUE(Prefs::Has("language_key"));
    storage.ClearAll();
    EXPECT_FALSE(Prefs::Has("language_key"));
}

}  // namespace
}  // namespace game
