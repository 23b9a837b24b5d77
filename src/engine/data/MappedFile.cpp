/*
 * Maps a whole file read-only into memory and unmaps it in the destructor. The descriptor is
 * closed right after mapping, since the mapping lives on without it.
 */
#include "engine/data/MappedFile.h"

#include "engine/data/Files.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

MappedFile::MappedFile(const std::filesystem::path& path) {
    const auto fail = [&] { throw IoError("Can't read " + path.string() + ": " + std::strerror(errno)); };
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) fail();
    struct stat status{};
    void* place = MAP_FAILED;
    // mmap refuses a length of 0, so an empty file is never mapped and its content stays an empty
    // span.
    if (::fstat(file, &status) == 0 && status.st_size > 0) {
        place = ::mmap(nullptr, static_cast<size_t>(status.st_size), PROT_READ, MAP_PRIVATE, file, 0);
    }
    ::close(file);
    if (place == MAP_FAILED && status.st_size != 0) fail();
    if (place == MAP_FAILED) return;  // an empty file has no place
    _content = {static_cast<const std::byte*>(place), static_cast<size_t>(status.st_size)};
    ::madvise(place, _content.size(), MADV_WILLNEED);  // a slow disk begins now, not when the content is needed
}

MappedFile::~MappedFile() {
    // Empty content means that nothing was mapped.
    if (!_content.empty()) ::munmap(const_cast<std::byte*>(_content.data()), _content.size());
}

}  // namespace engine
