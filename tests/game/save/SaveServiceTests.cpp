/*
 * Plays through what the save service promises: records survive restarts, running flushes and a
 * refusing disk, and a locked slot takes nothing in. A test saves with Put, lets time pass or
 * forces a save, and reads back with Coins. Saved records first wait in memory until a flush takes
 * them to the disk on a worker thread. RestartAfterPowerCut throws away what is still only in
 * memory, so a value read after it must come from the disk.
 */
#include "engine/data/Files.h"
#include "engine/objects/Lifecycle.h"
#include "engine/scene/Application.h"
#include "engine/tasks/Worker.h"
#include "game/core/PauseService.h"
#include "game/save/ISaveService.h"
#include "game/save/ISaveStorage.h"
#include "game/save/SaveSlots.h"
#include "support/TestGame.h"

#include <future>

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// The defaults are neither zero nor empty, so a test can tell a missing record, with 5 coins, from
// one that was saved.
struct Chest : RootSaveData {
    int Coins = 5;
    std::vector<std::string> Items{"map"};
    REFLECT_DERIVED(Chest, RootSaveData, Coins, Items)
};

/// Their author has forgotten a member of each.
struct Coin {
    int Value = 1;
    Vector2 Size;
    std::string Metal;
    REFLECT(Coin, Value, Size)
};
struct Purse : RootSaveData {
    std::string Owner;
    std::optional<int> Keys;
    std::vector<Coin> Coins;
    bool IsOpen = false;
    REFLECT_DERIVED(Purse, RootSaveData, Owner, Keys, Coins)
};

class Saves : public testing::Test {
protected:
    Saves() {
        Files::Delete(SaveFolder());
        Restart();
    }
    // The listener captures this fixture while Log::OnLine is shared, so it must go before the
    // members do.
    ~Saves() override { Log::OnLine.Clear(); }

    void Restart() {
        _game.reset();
        _game.emplace();
        Service().Initialize();
        // Removes the listener of the last Restart, or each complaint would be noted twice.
        Log::OnLine.Clear();
        Log::OnLine.Add(Bind([this](const LogLine& line) {
            if (line.Level >= LogLevel::Warning) Complaints.push_back(line.Text);
        }));
        // Comes last, so that what the old game said on its way out or the new one while starting
        // doesn't count in the test.
        Complaints.clear();
    }
    /// Ends without a word, as if the power was cut: what wasn't flushed is gone.
    void RestartAfterPowerCut() {
        // Reloading drops the changes that aren't on the disk, so the orderly end in Restart finds
        // nothing left to write.
        Service().ReloadSlot();
        Restart();
    }
    void EndFlush() {
        // The worker finishes the writing, but the game takes note of the end in a frame; one of
        // zero seconds adds nothing to the time of the autosave.
        Worker::Drain();
        Game().Frame(0);
        ASSERT_FALSE(Storage().IsFlushing());
    }
    TestGame& Game() { return *_game; }
    ISaveService& Service() { return Game().Get<ISaveService>(); }
    ISaveStorage& Storage() { return Game().Get<ISaveStorage>(); }

    void Put(int coins, std::string_view key = "Chest") {
        Chest chest;
        chest.Coins = coins;
        Service().Save(key, chest);
    }
    int Coins(std::string_view key = "Chest") { return Service().Load<Chest>(key).Coins; }

    const Files::Path Slot = SaveFolder() / "main";
    std::vector<std::string> Complaints;

private:
    std::optional<TestGame> _game;
};

TEST_F(Saves, KeepRecordsOverRestartsAndGiveDefaultsForWhatIsMissingOrUnreadable) {
    Chest chest;
    chest.Coins = 7;
    chest.Items = {};
    Service().Save("Chest", chest);
    EXPECT_EQ(chest.SavedAtUtc.size(), 28u);
    EXPECT_EQ(Coins(), 7);  // before it reached the disk
    Restart();
    const auto loaded = Service().Load<Chest>("Chest");
    EXPECT_EQ(loaded.Coins, 7);
    EXPECT_THAT(loaded.Items, ElementsAre());

    EXPECT_EQ(Coins("Other"), 5);
    // Blank text counts as a missing record and passes without a warning; text that is cut off, as
    // below, gives defaults too but is reported.
    Storage().Write("Blank", [] { return " \n"; });
    EXPECT_EQ(Coins("Blank"), 5);
    EXPECT_THAT(Complaints, ElementsAre());
    Storage().Write("Broken", [] { return "{\"Coins\":"; });
    EXPECT_EQ(Coins("Broken"), 5);
    EXPECT_THAT(Complaints, ElementsAre(HasSubstr("[SaveService] Failed to deserialize \"Broken\" (Chest): ")));
    EXPECT_THAT(Complaints.front(), testing::EndsWith(". Returning defaults."));
}

TEST_F(Saves, TellOfMembersThatWouldBeLost) {
    // No purse was ever saved, so the check goes by the type. It reaches Coin through the list,
    // though the list is empty: IsOpen and Metal are the forgotten ones.
    Service().Load<Purse>("Purse");
    EXPECT_THAT(Complaints, ElementsAre("Purse has members that its REFLECT doesn't name: 1 of them won't be saved",
                                        "Coin has members that its REFLECT doesn't name: 1 of them won't be saved"));
}

TEST_F(Saves, AreWrittenEveryTenSecondsOfGameTime) {
    const auto isWritten = [&] { return Files::Exists(Slot / "Chest.json"); };
    Put(1);
    Game().Get<PauseService>().Pause(PauseID::Offers);
    // The change was made before the pause, so it waits for game time, which these 20 seconds
    // aren't.
    Game().Step(20);
    EXPECT_FALSE(isWritten());
    Game().Get<PauseService>().Unpause(PauseID::Offers);
    Game().Frame(0);
    Game().Frame(25);  // one flush now, and the rest of the time counts for the next ones
    EndFlush();
    EXPECT_TRUE(isWritten());
    EXPECT_THAT(*Files::Read(Slot / "meta.json"), HasSubstr("\"AppVersion\":\"1.2.3\""));
    Put(2);
    // Of the 25 seconds above, 10 went into the first flush; the rest with these 5 make the next
    // one due, which 5 alone wouldn't.
    Game().Frame(5);
    EndFlush();
    RestartAfterPowerCut();
    EXPECT_EQ(Coins(), 2);
}

/// There the game stands still, and with it the autosave.
TEST_F(Saves, AreWrittenSoonInAWindow) {
    Game().Get<PauseService>().Pause(PauseID::Offers);
    Put(3);
    Game().Frame(0);
    EndFlush();
    RestartAfterPowerCut();
    EXPECT_EQ(Coins(), 3);
}

TEST_F(Saves, AreWrittenWhenThePlayerLooksAwayOrLeaves) {
    Put(1);
    Lifecycle::TellFocus(true);
    // The flush is over when the call returns: the power cut follows without an EndFlush.
    Lifecycle::TellFocus(false);
    RestartAfterPowerCut();
    EXPECT_EQ(Coins(), 1);
    Put(2);
    Application::OnQuitting();
    RestartAfterPowerCut();
    EXPECT_EQ(Coins(), 2);
}

/// A disk that takes its time: the flush hangs until somebody lets it go on.
struct SlowRecord {
    std::promise<void> Release;
    // Members are initialised in their order, so Release must stand above Text. A shared future
    // can be copied along with the function. If a test ends early, the dying promise frees the
    // waiting flush as well.
    SaveText Text = [released = std::shared_future(Release.get_future())] {
        released.wait();
        return std::string("{}");
    };
};

TEST_F(Saves, GoOnWhileAFlushIsWriting) {
    Put(1, "Changed");
    Put(1, "Deleted");
    ASSERT_TRUE(Service().ForceSave());
    SlowRecord slow;
    Storage().Write("Slow", slow.Text);
    Put(2, "Changed");
    Service().Delete("Deleted");
    Game().Frame(10);
    ASSERT_TRUE(Storage().IsFlushing());

    // What is on its way counts, and so does what comes after it.
    EXPECT_EQ(Coins("Changed"), 2);
    EXPECT_FALSE(Service().HasKey("Deleted"));
    Put(3, "Later");
    Game().Frame(10);  // meets the running flush, and must come back for this change
    Put(3, "Changed");
    EXPECT_EQ(Coins("Changed"), 3);

    slow.Release.set_value();
    EndFlush();
    Game().Frame(10);
    EndFlush();
    RestartAfterPowerCut();
    EXPECT_EQ(Coins("Changed"), 3);
    EXPECT_EQ(Coins("Later"), 3);
    EXPECT_FALSE(Service().HasKey("Deleted"));
}

TEST_F(Saves, WaitForARunningFlushWhereTheyMustBeOnTheDisk) {
    SlowRecord slow;
    Storage().Write("Slow", slow.Text);
    Put(1);
    Game().Frame(10);
    ASSERT_TRUE(Storage().IsFlushing());
    // ForceSave blocks this thread, so another one has to release the record. The future needs a
    // name: a temporary one would wait in its destructor, and the flush would be free before
    // ForceSave is called.
    const auto release = std::async([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        slow.Release.set_value();
    });
    EXPECT_TRUE(Service().ForceSave());  // nothing new to write, but it isn't over yet
    EXPECT_TRUE(Files::Exists(Slot / "manifest.json"));
    RestartAfterPowerCut();
    EXPECT_EQ(Coins(), 1);
}

TEST_F(Saves, BeginWithTheWholeDeedWhenAskedToAndFollowARunningFlush) {
    Put(1, "Paid");
    Service().SaveSoon();
    // Comes after SaveSoon and still belongs to the same flush, since that begins only with the
    // next frame.
    Put(1, "Bought");
    Game().Frame(0);
    EndFlush();
    RestartAfterPowerCut();
    EXPECT_EQ(Coins("Paid"), 1);
    EXPECT_EQ(Coins("Bought"), 1);

    SlowRecord slow;
    Storage().Write("Slow", slow.Text);
    Put(2);
    Service().SaveSoon();
    Game().Frame(0);
    ASSERT_TRUE(Storage().IsFlushing());
    Put(3);
    Service().SaveSoon();
    Game().Frame(0);
    slow.Release.set_value();
    EndFlush();
    Game().Frame();
    EndFlush();
    RestartAfterPowerCut();
    EXPECT_EQ(Coins(), 3);
}

/// With a file in the place of the folder nothing can be written, by whatever user.
TEST_F(Saves, LoseNothingWhenTheDiskRefuses) {
    Files::Write(SaveFolder(), "");
    Restart();
    Put(1, "First");
    Put(1, "Second");
    EXPECT_FALSE(Service().ForceSave());
    EXPECT_THAT(Complaints.back(), HasSubstr("[SaveService] Forced save failed: Can't "));
    // A value saved after the failure must win over the one that couldn't be written: 2 is
    // expected at the end.
    Put(2, "Second");
    Game().Frame(10);
    EndFlush();
    EXPECT_THAT(Complaints.back(), HasSubstr("[SaveService] Async flush failed: Can't "));
    EXPECT_EQ(Coins("First"), 1);
    Lifecycle::TellFocus(true);
    Lifecycle::TellFocus(false);  // must not throw at whoever else listens
    EXPECT_THAT(Complaints.back(), HasSubstr("[FileSaveStorage] Flush failed: "));
    Lifecycle::TellFocus(true);

    // With the file gone the folder can be made, and the next autosave brings the kept records
    // without another Put.
    Files::Delete(SaveFolder());
    Game().Frame(10);
    EndFlush();
    RestartAfterPowerCut();
    EXPECT_EQ(Coins("First"), 1);
    EXPECT_EQ(Coins("Second"), 2);
}

TEST_F(Saves, ForgetAClearedSlotAndReadBackAReloadedOne) {
    Put(1, "Old");
    Service().ForceSave();
    Put(2, "Old");
    Service().ReloadSlot();
    EXPECT_EQ(Coins("Old"), 1);
    Service().Clear();
    EXPECT_FALSE(Service().HasKey("Old"));
    Put(1, "New");
    Service().ForceSave();
    Restart();
    EXPECT_FALSE(Service().HasKey("Old"));
    EXPECT_EQ(Coins("New"), 1);
    EXPECT_FALSE(Files::Exists(Slot / "backups"));
    Service().Clear();
    Storage().Flush();
    EXPECT_FALSE(Files::Exists(Slot));
    Put(1, "New");
    Service().WipeAll();
    EXPECT_FALSE(Service().HasKey("New"));
}

TEST_F(Saves, WriteNothingIntoALockedSlot) {
    auto& slots = Game().Get<ISlotMetadataRepository>();
    const Files::Path file = SaveFolder() / "slots-manifest.json";
    for (const char* name : {"", "..", "a/b"}) {
        slots.SetLocked(name, true);
        EXPECT_FALSE(slots.IsLocked(name));
    }
    EXPECT_FALSE(Files::Exists(file));
    slots.SetLocked("main", true);
    slots.CopyLockedState("main", "second");
    Put(1);
    // The refused change isn't kept, yet the second call must fail like the first.
    for (int i = 0; i < 2; ++i) {
        EXPECT_FALSE(Service().ForceSave()) << "the store must not take a purchase as had";
    }
    EXPECT_FALSE(Service().HasKey("Chest"));
    slots.RemoveSlot("second");
    slots.SetLocked("main", false);
    // The file goes with the last lock: second was locked by the copy, main by hand.
    EXPECT_FALSE(Files::Exists(file));
    Put(1);
    Service().ForceSave();
    EXPECT_TRUE(Service().HasKey("Chest"));
}

}  // namespace
}  // namespace game
