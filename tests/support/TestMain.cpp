#include "engine/data/Files.h"

#include <filesystem>
#include <gmock/gmock.h>

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    // No test reads or changes what belongs to the user.
    std::string folder = std::filesystem::temp_directory_path() / "cinderhold-test-XXXXXX";
    if (!mkdtemp(folder.data())) return 1;
    engine::Files::UseFolder(folder);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
