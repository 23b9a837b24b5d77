/*
 * Checks stored preferences and the functions that make ids. The preference tests change values in
 * memory, write them out, and call Reload to see what really reached the disk. They share one
 * global store and one file, so a test sets the values it relies on itself. The id tests compare
 * hashes with fixed results and random ids with their form.
 */
#include "engine/data/Files.h"
#include "engine/data/Ids.h"
#include "engine/data/Prefs.h"
#include "engine/tasks/Worker.h"

namespace engine {
namespace {

TEST(Prefs, KeepValuesByTypeAndReachTheDiskWhenSaved) {
    Prefs::Set("volume", 1.f);
    Prefs::Set("level", 7);
    Prefs::Set("name", "Ö \"x\"");
    EXPECT_EQ(Prefs::GetFloat("volume"), 1.f);
    // The value is stored as a float, so asking for an int yields the given default instead of a
    // conversion.
    EXPECT_EQ(Prefs::GetInt("volume", 3), 3);
    EXPECT_EQ(Prefs::GetText("none", "default"), "default");
    Prefs::Save();

    // A new value replaces the old one along with its type: the int 7 is gone, and GetInt falls
    // back to 0.
    Prefs::Set("level", "seven");
    Prefs::Delete("volume");
    EXPECT_EQ(Prefs::GetInt("level"), 0);
    EXPECT_EQ(Prefs::GetText("level"), "seven");
    EXPECT_FALSE(Prefs::Has("volume"));

    Prefs::Reload();  // as after a killed process
    EXPECT_EQ(Prefs::GetFloat("volume"), 1.f);
    EXPECT_EQ(Prefs::GetInt("level"), 7);
    EXPECT_EQ(Prefs::GetText("name"), "Ö \"x\"");
    Prefs::DeleteAll();
    Prefs::Save();
    Prefs::Reload();
    EXPECT_FALSE(Prefs::Has("level"));
}

TEST(Prefs, ReachTheDiskBesideTheGame) {
    Prefs::Set("level", 1);
    Prefs::SaveBeside();
    Prefs::Set("level", 2);
    // The save beside the game may still be under way with level 1. Whichever write ends first,
    // the file must hold 2.
    Prefs::Save();
    Prefs::Reload();
    EXPECT_EQ(Prefs::GetInt("level"), 2) << "the older state doesn't come last";
    Prefs::Set("level", 3);
    Prefs::SaveBeside();
    // Waits for the worker to finish; without it Reload could read the file before 3 is written.
    Worker::Drain();
    Prefs::Reload();
    EXPECT_EQ(Prefs::GetInt("level"), 3);
}

TEST(Prefs, BeginAnewAfterDamageAndKeepTheFileAside) {
    const Files::Path file = Files::DataFolder() / "preferences.json";
    // The JSON breaks off in the middle, as after an interrupted write. Its exact text must turn
    // up in the damaged file.
    Files::Write(file, R"({"Ints":{"level":)");
    Prefs::Reload();
    EXPECT_EQ(Prefs::GetInt("level", 1), 1);
    EXPECT_EQ(Files::Read(Files::DataFolder() / "preferences.damaged.json"), R"({"Ints":{"level":)");
    Prefs::Set("level", 2);
    Prefs::Save();
    Prefs::Reload();
    EXPECT_EQ(Prefs::GetInt("level"), 2);
}

TEST(Ids, GiveTheSameForTheSameAndNewOnesEachTime) {
    EXPECT_EQ(Md5Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
    // The explicit length 3 takes in the zero byte, where a plain C string would end after the
    // first letter.
    EXPECT_EQ(Md5Hex(std::string("a\0b", 3)), "70350f6027bce3713f6b76473084309b");
    EXPECT_EQ(TextId(""), 371857150);
    EXPECT_EQ(TextId("abc"), 1099313834);
    EXPECT_EQ(TextId("aü😀b"), 1476157112);
    EXPECT_THAT(NewId(), testing::MatchesRegex("[0-9a-f]+"));
    // The pattern above accepts any length, so the size is checked separately.
    EXPECT_EQ(NewId().size(), 32u);
    EXPECT_NE(NewId(), NewId());
    EXPECT_THAT(NewUuid(), testing::MatchesRegex("[0-9a-f]+-[0-9a-f]+-4[0-9a-f]+-[89ab][0-9a-f]+-[0-9a-f]+"));
    EXPECT_EQ(NewUuid().size(), 36u);
}

}  // namespace
}  // namespace engine
