#include "engine/data/Files.h"
#include "engine/data/Prefs.h"

namespace {

/// Each test begins with nothing that belongs to an earlier one, and plays the same way each time. --gtest_repeat=20
/// plays twenty ways, --gtest_random_seed=7 the seventh.
class SameStart final : public testing::EmptyTestEventListener {
    void OnTestIterationStart(const testing::UnitTest&, int iteration) override { _iteration = iteration; }
    void OnTestStart(const testing::TestInfo&) override {
        engine::Random::Repeat(static_cast<uint64_t>(GTEST_FLAG_GET(random_seed) + _iteration));
        engine::Files::Delete(engine::Files::DataFolder());
        engine::Files::Delete(engine::Files::CacheFolder());
        engine::Prefs::Reload();
    }
    int _iteration = 0;
};

}  // namespace

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    // With a window, whoever ends the program (a time limit) would only close the game, and its test would wait for it.
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 0);
    // No test reads or changes what belongs to the user.
    std::string folder = std::filesystem::temp_directory_path() / "cinderhold-test-XXXXXX";
    if (!mkdtemp(folder.data())) return 1;
    engine::Files::UseFolder(folder);
    testing::UnitTest::GetInstance()->listeners().Append(new SameStart);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
