#pragma once

#include <filesystem>

namespace engine {

/// A file's content where the system keeps it anyway: nothing is copied, and what nobody reads costs nothing. Whoever
/// changes such a file must put a new one in its place instead of writing into it.
class MappedFile {
public:
    /// Throws IoError.
    explicit MappedFile(const std::filesystem::path& path);
    MappedFile(const MappedFile&) = delete;
    MappedFile& operator=(const MappedFile&) = delete;
    ~MappedFile();

    std::span<const std::byte> Content() const { return _content; }

private:
    std::span<const std::byte> _content;
};

}  // namespace engine
