/*
 * Checks the file functions on a real folder: reading and writing, moving and copying, listing,
 * the limits on paths from outside, and what is left when a write is cut short. The fixture
 * deletes its folder before each test, so nothing from an earlier run counts. The later tests fork
 * processes and kill them, or set a limit on file sizes, to show that a file holds either its old
 * or its new content in full.
 */
#include "engine/data/Files.h"

#include <csignal>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {
namespace {

using testing::ElementsAre;

class FilesTest : public testing::Test {
protected:
    // Folder is already set when this body runs, and deleting a folder that doesn't exist is no
    // error.
    FilesTest() { Files::Delete(Folder); }
    const Files::Path Folder = Files::DataFolder() / "files-test";
};

TEST_F(FilesTest, WritesReadsMovesCopiesAndDeletes) {
    // The length is given because the text begins with a zero byte. The others would show a
    // conversion of line ends or of the encoding.
    const std::string bytes("\0\xFF\n\r", 4);
    Files::Write(Folder / "deep/a.json", bytes);
    EXPECT_EQ(Files::Read(Folder / "deep/a.json"), bytes);
    Files::Write(Folder / "deep/a.json", "");
    EXPECT_EQ(Files::Read(Folder / "deep/a.json"), "");
    // A missing file gives nullopt, which keeps it apart from an empty one. A folder in its place
    // is an error.
    EXPECT_EQ(Files::Read(Folder / "none/a.json"), std::nullopt);
    EXPECT_THROW(Files::Read(Folder / "deep"), IoError);

    Files::Write(Folder / "deep/b.json", "b");
    Files::Copy(Folder / "deep/b.json", Folder / "deep/a.json");
    Files::Copy(Folder / "deep", Folder / "copy/deep");
    Files::Move(Folder / "deep/b.json", Folder / "moved/c.txt");
    EXPECT_EQ(Files::Read(Folder / "copy/deep/a.json"), "b");
    // The target still has its own b.json from the copy, while the source has lost its one to the
    // move above.
    Files::Move(Folder / "deep", Folder / "copy/deep");
    EXPECT_FALSE(Files::Exists(Folder / "deep"));
    EXPECT_FALSE(Files::Exists(Folder / "copy/deep/b.json"));  // replaced, not mixed

    EXPECT_THROW(Files::Move(Folder / "none", Folder / "moved"), IoError);
    // Moving something onto itself must not delete it first. Reading c.txt also shows that the
    // failed move before left its target alone.
    Files::Move(Folder / "moved", Folder / "moved");
    EXPECT_EQ(Files::Read(Folder / "moved/c.txt"), "b");
    Files::Delete(Folder);
    Files::Delete(Folder);
    EXPECT_FALSE(Files::Exists(Folder));
}

TEST_F(FilesTest, ListsOnlyFilesDirectlyInTheFolderByName) {
    for (const char* name : {"b.json", "a.json", "c.txt", "below/d.json"}) Files::Write(Folder / name, "");
    EXPECT_THAT(Files::List(Folder, ".json"), ElementsAre(Folder / "a.json", Folder / "b.json"));
    // The two .json files and c.txt: neither the folder "below" nor the file in it counts.
    EXPECT_EQ(Files::List(Folder).size(), 3u);
    EXPECT_THAT(Files::List(Folder / "none"), ElementsAre());
}

TEST_F(FilesTest, KeepsNamesFromOutsideBelowTheRoot) {
    // "a/.." and the empty text lead to the root itself, which isn't below it and so is refused as
    // well.
    for (const std::string& path : {"../x", "/etc/x", "a/../../x", "a/..", ""}) {
        EXPECT_EQ(Files::Below("/cache", path), std::nullopt) << path;
    }
    // System calls end a path at a zero byte and would use another name than the one that was
    // checked.
    EXPECT_EQ(Files::Below("/cache", std::string("a\0b", 3)), std::nullopt);
    // Two dots inside a name are harmless; only a whole part ".." climbs.
    EXPECT_EQ(Files::Below("/cache", "a/./b..png"), "/cache/a/b..png");
    for (const char* name : {"", " \t", ".", "..", "a/b"}) EXPECT_FALSE(Files::IsValidName(name)) << name;
    EXPECT_TRUE(Files::IsValidName("... a"));
}

TEST_F(FilesTest, AFileIsWholeWheneverItsWriterDies) {
    const Files::Path file = Folder / "save.json";
    const auto content = [](char letter) { return std::string(300'000, letter); };
    for (int i = 0; i < 100; ++i) {
        std::array<int, 2> pipe{};
        ASSERT_EQ(::pipe(pipe.data()), 0);
        const pid_t child = fork();
        if (child == 0) {
            // The child writes without end, each time the same length but another letter, so a
            // mixture of two writes can be seen.
            for (char letter = 'a';; letter = letter == 'z' ? 'a' : static_cast<char>(letter + 1)) {
                Files::Write(file, content(letter));
                // Tells the parent that the file exists. The one byte sent is the zero that ends
                // the empty literal.
                if (letter == 'a' && ::write(pipe[1], "", 1) != 1) _exit(1);
            }
        }
        char begun = 0;
        EXPECT_EQ(::read(pipe[0], &begun, 1), 1);
        usleep(static_cast<useconds_t>(i * 50));  // somewhere in one of the next writes
        kill(child, SIGKILL);
        // Waits until the child is really gone, so that nothing writes while the file is read.
        waitpid(child, nullptr, 0);
        for (const int end : pipe) close(end);
        const std::string read = Files::Read(file).value();
        ASSERT_EQ(read, content(read.front()));
    }
    Files::Write(file, "later");
    EXPECT_THAT(Files::List(Folder), ElementsAre(file));
    // Counts the folder's entries directly, whatever List may leave out.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(Folder), {}), 1);  // nothing unfinished stays
}

TEST_F(FilesTest, AFullDiskLeavesTheOldContent) {
    const Files::Path file = Folder / "save.json";
    Files::Write(file, "old");
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Going over the limit raises SIGXFSZ, which would end the process. When it is ignored, the
    // write fails with an error instead.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    // Only the soft limit goes down, since a process without privileges can't raise its hard limit
    // again.
    const rlimit small{.rlim_cur = 1000, .rlim_max = before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    EXPECT_THROW(Files::Write(file, std::string(5000, 'x')), IoError);
    // The limit holds for the whole process, so it is lifted before anything else is written.
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);
    EXPECT_EQ(Files::Read(file), "old");
    // The 1000 bytes that still fitted must not stay behind as a second file.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(Folder), {}), 1);
}

TEST_F(FilesTest, TwoWritersOfOneFileDoNotMix) {
    const Files::Path file = Folder / "save.json";
    Files::Write(file, "a");
    const auto write = [&](char letter) {
        for (int i = 0; i < 50; ++i) Files::Write(file, std::string(50'000, letter));
    };
    std::vector<pid_t> children;
    for (const char letter : {'a', 'b', 'c'}) {
        // The parent gets the child's id and goes on with the next letter. The child gets 0 and
        // falls through to the writing.
        if (const pid_t child = fork()) {
            children.push_back(child);
            continue;
        }
        try {
            write(letter);
            // Leaves at once, so that the child neither continues the loop nor runs the rest of
            // the tests.
            _exit(0);
        } catch (...) {
            _exit(1);
        }
    }
    for (const pid_t child : children) {
        int status = 0;
        waitpid(child, &status, 0);
        EXPECT_EQ(status, 0);
    }
    const std::string read = Files::Read(file).value();
    // Whoever came last has won with all of its 50,000 letters.
    EXPECT_EQ(read, std::string(50'000, read.front()));
}

}  // namespace
}  // namespace engine
