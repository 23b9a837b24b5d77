#include "engine/data/Files.h"
#include "engine/data/Prefs.h"

#include <filesystem>
#include <gmock/gmock.h>

namespace {

/// Each test begins with nothing that belongs to an earlier one.
class EmptyDataFolder final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        engine::Files::Delete(engine::Files::DataFolder());
        engine::Files::Delete(engine::Files::CacheFolder());
        engine::Prefs::Reload();
    }
};

}  // namespace

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    // No test reads or changes what belongs to the user.
    std::string folder = std::filesystem::temp_directory_path() / "cinderhold-test-XXXXXX";
    if (!mkdtemp(folder.data())) return 1;
    engine::Files::UseFolder(folder);
    testing::UnitTest::GetInstance()->listeners().Append(new EmptyDataFolder);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
