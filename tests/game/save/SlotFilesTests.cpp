/*
 * Checks the folder of one slot through flushes, damage and interrupted writes. Flush and Read
 * each make a new SlotFiles, so they see just what lies on the disk, like a game that has been
 * started again. Tests damage or move files in between and then expect one whole state, the newest
 * or a backup, and a mixture only when no state is whole. Complaints gathers the log lines, which
 * tells a quiet success from a fallback.
 */
#include "engine/data/Ids.h"
#include "game/save/SlotFiles.h"

#include <csignal>
#include <sys/resource.h>

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class SlotFilesTest : public testing::Test {
protected:
    SlotFilesTest() {
        Files::Delete(Slot);
        Log::OnLine.Add(Bind([this](const LogLine& line) { Complaints.push_back(line.Text); }));
    }
    ~SlotFilesTest() override { Log::OnLine.Clear(); }

    static std::string Text(int value) { return "{\"Value\":" + std::to_string(value) + "}"; }
    static SaveText Lazy(int value) {
        return [value] { return Text(value); };
    }
    /// One flush of a game that begins anew.
    void Flush(std::vector<std::pair<std::string, int>> values, std::vector<std::string> deleted = {}) {
        PendingSaves changes;
        for (const auto& [key, value] : values) changes.Texts[key] = Lazy(value);
        // A null text marks the record for deletion; this comes after the values, so a key in both
        // lists is deleted.
        for (const std::string& key : deleted) changes.Texts[key] = nullptr;
        SlotFiles(Slot).Write(changes, "now");
    }
    /// What the next start finds.
    std::optional<std::string> Read(std::string_view key) const { return SlotFiles(Slot).Read(key); }
    std::string ReadFile(const Files::Path& path) const { return Files::Read(Slot / path).value_or("none"); }

    const Files::Path Slot = Files::DataFolder() / "slot";
    std::vector<std::string> Complaints;
};

TEST_F(SlotFilesTest, KeepTheLastThreeStatesAsBackups) {
    Flush({{"A", 1}});
    EXPECT_FALSE(Files::Exists(Slot / "backups"));
    Flush({{"A", 2}, {"B", 2}});
    Flush({{"A", 3}}, {"B"});
    Flush({{"A", 4}});
    Flush({{"A", 5}});
    EXPECT_EQ(ReadFile("A.json"), Text(5));
    EXPECT_EQ(ReadFile("manifest.json"),
              "{\"Timestamp\":\"now\",\"Files\":[{\"Key\":\"A\",\"Checksum\":\"" + Md5Hex(Text(5)) + "\"}]}");
    // The state with 5 is the current one, so backup_0 holds 4, backup_1 holds 3 and backup_2 the
    // second flush, still with B. The first flush has dropped out.
    EXPECT_EQ(ReadFile("backups/backup_0/A.json"), Text(4));
    EXPECT_EQ(ReadFile("backups/backup_2/A.json"), Text(2));
    EXPECT_EQ(ReadFile("backups/backup_2/B.json"), Text(2));
    EXPECT_FALSE(Files::Exists(Slot / "B.json"));

    Flush({}, {"A"});
    EXPECT_THAT(Files::List(Slot), ElementsAre());
    // The backups mustn't bring back a record that was deleted on purpose.
    EXPECT_EQ(Read("A"), std::nullopt);
    EXPECT_THAT(Complaints, ElementsAre());
}

/// Whatever happens to one file, the player goes on from the flush before, with all records of the same moment; and the
/// next flush brings everything home instead of mixing the two.
TEST_F(SlotFilesTest, FallBackToOneWholeStateAndMendTheFolder) {
    // The length is given because of the zero byte, where the text would otherwise end.
    const std::string noise("\x93\0{\"\xff", 5);
    const struct {
        const char* File;
        std::string Content;
    } damages[] = {{"B.json", Text(9).substr(0, 5)}, {"B.json", ""},        {"B.json", noise},
                   {"manifest.json", "{\"Times"},    {"manifest.json", ""}, {"manifest.json", noise}};
    for (const auto& [file, content] : damages) {
        SCOPED_TRACE(std::string(file) + " " + content);
        Files::Delete(Slot);
        Flush({{"A", 1}, {"B", 1}});
        Flush({{"A", 2}, {"B", 2}});
        Files::Write(Slot / file, content);
        Complaints.clear();
        // A with 2 may be undamaged, but it belongs to the state that failed, so both records come
        // from the first flush.
        EXPECT_EQ(Read("A"), Text(1));
        EXPECT_EQ(Read("B"), Text(1));
        EXPECT_EQ(Complaints.front(),
                  "[FileSaveStorage] Main slot failed validation. All reads committed to backup_0.");

        // Four flushes: after them the three backups hold 3, 4 and 5, so B must have been carried
        // into the new states.
        for (const int value : {3, 4, 5, 6}) Flush({{"A", value}});
        Complaints.clear();
        EXPECT_EQ(Read("A"), Text(6));
        EXPECT_EQ(Read("B"), Text(1));
        EXPECT_THAT(Complaints, ElementsAre());
        EXPECT_EQ(ReadFile(Files::Path("backups/damaged") / file), content);
    }
}

TEST_F(SlotFilesTest, MendARecordThatIsDamagedWhileTheGameRuns) {
    Flush({{"A", 1}, {"B", 1}});
    Flush({{"A", 2}});
    SlotFiles running(Slot);
    Files::Write(Slot / "B.json", "{");
    EXPECT_EQ(running.Read("B"), Text(1));
    // Only A is written; B has to come along from the backup, or the states that follow would lack
    // it.
    for (const int value : {3, 4, 5, 6}) running.Write({.Texts = {{"A", Lazy(value)}}}, "now");

    Complaints.clear();
    EXPECT_EQ(Read("A"), Text(6));
    EXPECT_EQ(Read("B"), Text(1));
    EXPECT_THAT(Complaints, ElementsAre());
    Files::Write(Slot / "A.json", "");
    EXPECT_EQ(Read("A"), Text(5)) << "the backups since then are whole";
}

TEST_F(SlotFilesTest, TrustAFolderWithoutManifestOnlyWhenThereIsNothingBetter) {
    Files::Write(Slot / "A.json", Text(1));
    EXPECT_EQ(Read("A"), Text(1));
    Flush({{"A", 2}});
    Flush({{"A", 3}});
    Files::Delete(Slot / "manifest.json");
    // 3 is newer, but without a manifest nothing vouches for it, while the backup with 2 has its
    // checksums.
    EXPECT_EQ(Read("A"), Text(2));
    Files::Delete(Slot / "A.json");  // an empty folder is no new player's while there are backups
    EXPECT_EQ(Read("A"), Text(2));
}

TEST_F(SlotFilesTest, SaveWhatCanStillBeReadWhenNoStateIsWhole) {
    Flush({{"A", 1}, {"B", 1}, {"C", 1}});
    Files::Write(Slot / "B.json", "{");
    EXPECT_EQ(Read("A"), Text(1));  // a backup that was never made is no better state
    EXPECT_EQ(Read("B"), std::nullopt);
    EXPECT_THAT(Complaints.front(), HasSubstr("No valid save tier found"));

    Flush({{"B", 2}});
    Flush({{"A", 3}, {"B", 3}});
    Files::Write(Slot / "B.json", "{");
    Files::Write(Slot / "backups/backup_0/C.json", "");
    // Each record is looked for by itself: A with 3 and C come from the main folder, B with 2 from
    // the backup.
    EXPECT_EQ(Read("A"), Text(3));
    EXPECT_EQ(Read("B"), Text(2));
    EXPECT_EQ(Read("C"), Text(1));
}

TEST_F(SlotFilesTest, FinishAFlushThatWasCompleteWhenTheProgramDied) {
    // Builds the folder as a death between writing and moving in leaves it: the first state in
    // place, the manifest and A of the second under next. B hasn't changed and so isn't there;
    // undo then alters the picture.
    const auto dieDuringFlush = [&](auto&& undo) {
        Files::Delete(Slot);
        Flush({{"A", 1}, {"B", 1}, {"C", 1}});
        const Files::Path old = Slot.parent_path() / "old";
        Files::Copy(Slot, old);
        Flush({{"A", 2}}, {"C"});
        Files::Move(Slot / "manifest.json", old / "next/manifest.json");
        Files::Move(Slot / "A.json", old / "next/A.json");
        Files::Move(old, Slot);
        undo();
    };
    const auto state = [&] {
        const SlotFiles files(Slot);
        return files.Read("A").value_or("-") + files.Read("B").value_or("-") + files.Read("C").value_or("-");
    };
    dieDuringFlush([] {});
    EXPECT_EQ(state(), Text(2) + Text(1) + "-");
    dieDuringFlush([&] { Files::Move(Slot / "next/A.json", Slot / "A.json"); });  // half way home
    EXPECT_EQ(state(), Text(2) + Text(1) + "-");
    dieDuringFlush([&] { Files::Delete(Slot / "next/manifest.json"); });  // not complete yet
    EXPECT_EQ(state(), Text(1) + Text(1) + Text(1));
    // The checksum in the manifest under next no longer fits, so the flush is given up and the
    // first state stays.
    dieDuringFlush([&] { Files::Write(Slot / "next/A.json", "{"); });
    EXPECT_EQ(state(), Text(1) + Text(1) + Text(1));
    EXPECT_FALSE(Files::Exists(Slot / "next"));
    EXPECT_THAT(Complaints, ElementsAre());
}

TEST_F(SlotFilesTest, KeepStateAndBackupsOnAFullDisk) {
    for (const int value : {1, 2, 3, 4}) Flush({{"A", value}});
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Without this the signal would end the test program at the first write beyond the limit.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    // The record {"Value":5} has 11 bytes and the manifest 87, so 5 stops the first and 60 the
    // second.
    for (const rlim_t space : {5, 60}) {  // not even the record; the record, but not the manifest
        const rlimit small{.rlim_cur = space, .rlim_max = before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &small);
        // Three times, because three failed flushes that each moved the backups on would push out
        // all that were kept.
        for (int i = 0; i < 3; ++i) EXPECT_THROW(Flush({{"A", 5}}), IoError);
    }
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);
    EXPECT_EQ(Read("A"), Text(4));
    EXPECT_EQ(ReadFile("backups/backup_2/A.json"), Text(1));
    Flush({{"A", 6}});
    EXPECT_EQ(Read("A"), Text(6));
}

}  // namespace
}  // namespace game
