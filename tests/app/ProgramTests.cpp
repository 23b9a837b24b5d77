/*
 * Starts the built program in a shell and judges it by its exit code and by what it prints. The
 * tests cover playing without a window, the claim on the data folder, wrong arguments and
 * screenshots. Play is shared by them: it appends the given arguments to the command and catches
 * both output streams together.
 */
#include "engine/data/DataFolderClaim.h"
#include "engine/data/Files.h"

#include <cstdio>
#include <sys/wait.h>

// Plays the real program as a user starts it, from the repository's root.

namespace {

struct Result {
    int ExitCode;
    std::string Output;
};

Result Play(const std::string& arguments) {
    // The program gets the parent of the tests' data folder, not the folder itself.
    const std::string folder = engine::Files::DataFolder().parent_path();
    const std::string command = std::string("build/debug/cinderhold --data-dir ") + folder + " " + arguments + " 2>&1";
    FILE* pipe = popen(command.c_str(), "r");
    Result result{};
    std::array<char, 4096> buffer;
    while (const size_t size = fread(buffer.data(), 1, buffer.size(), pipe)) result.Output.append(buffer.data(), size);
    // The output is read to its end first, since a program whose pipe is full would wait forever;
    // pclose then waits for the exit.
    const int status = pclose(pipe);
    // An end by a signal has no exit code and becomes -1.
    result.ExitCode = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    return result;
}

TEST(Program, PlaysAWhileWithoutAWindowAndStopsCleanly) {
    for (const char* scene : {"", " --scene Home"}) {
        const Result result = Play(std::string("--headless --seconds 20") + scene);
        EXPECT_EQ(result.ExitCode, 0) << result.Output;
        EXPECT_THAT(result.Output, testing::Not(testing::HasSubstr("[error]")));
    }
    EXPECT_NE(Play("--headless --seconds 1 --scene Nowhere").ExitCode, 0);
}

TEST(Program, LeavesThePlayersFilesToTheGameThatRuns) {
    {
        // Held until the end of this block, so the second start finds the folder taken and the one
        // after the block finds it free.
        const engine::DataFolderClaim running;
        const Result second = Play("--headless --seconds 1");
        EXPECT_EQ(second.ExitCode, 1);
        EXPECT_THAT(second.Output, testing::HasSubstr("running already"));
        // The refused program has to leave before it creates any saves.
        EXPECT_FALSE(engine::Files::Exists(engine::Files::DataFolder() / "saves"));
    }
    EXPECT_EQ(Play("--headless --seconds 1").ExitCode, 0);
}

TEST(Program, RefusesWhatItDoesNotUnderstandInOneLine) {
    // In turn: an unknown option, a missing value, a word for a number, a negative time, a size
    // without height and a width of 0.
    const char* cases[] = {"--fly", "--seconds", "--seconds soon", "--seconds -1", "--size 10", "--size 0x5"};
    for (const char* arguments : cases) {
        const Result result = Play(arguments);
        EXPECT_EQ(result.ExitCode, 2) << arguments;
        EXPECT_EQ(std::ranges::count(result.Output, '\n'), 1) << result.Output;
    }
}

TEST(Program, WritesAPictureWithoutADisplay) {
    const std::filesystem::path picture = engine::Files::DataFolder() / "shot.png";
    // Runs without --headless, since a picture has to be drawn.
    const Result result = Play("--seconds 0.1 --size 320x180 --screenshot " + picture.string());
    EXPECT_EQ(result.ExitCode, 0) << result.Output;
    EXPECT_GT(std::filesystem::file_size(picture), 1000u);
    EXPECT_NE(Play("--headless --seconds 0.1 --screenshot /nowhere/shot.png").ExitCode, 0);
}

}  // namespace
