#include "engine/data/DataFolderClaim.h"

#include "engine/data/Files.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace engine {

/// Where no file can be made, nothing is saved either, and nobody needs to be kept out.
DataFolderClaim::DataFolderClaim() {
    std::error_code error;
    std::filesystem::create_directories(Files::DataFolder(), error);
    _file = ::open((Files::DataFolder() / "running").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
    for (int wait = 0; _file >= 0 && ::flock(_file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; ++wait) {
        if (wait == 20) {
            ::close(_file);
            throw std::runtime_error("The game is running already.");
        }
        ::usleep(100'000);
    }
}

DataFolderClaim::~DataFolderClaim() {
    if (_file >= 0) ::close(_file);
}

}  // namespace engine
