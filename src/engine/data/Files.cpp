/*
 * Reads, replaces, moves and lists files, with POSIX calls where locks and syncing matter and
 * std::filesystem for the rest. Write and the folder branch of Copy build new content beside its
 * goal, under a name that ends in Unfinished, and rename it when it is whole. Move falls back on
 * Copy between file systems, and Copy of a folder ends in a Move within one folder. Failures are
 * thrown as IoError, but a missing file or folder is an ordinary answer for Read and List.
 */
#include "engine/data/Files.h"

#include <cerrno>
#include <cstdlib>
#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr std::string_view ApplicationFolder = "cinderhold";
/// New content grows under this name beside the file that it will replace.
constexpr std::string_view Unfinished = ".unfinished";

// The path is allocated and not freed, so it can still be used while other statics are destroyed
// at exit.
fs::path& OwnFolder() {
    static fs::path& folder = *new fs::path;
    return folder;
}

[[noreturn]] void Fail(std::string_view deed, const fs::path& path, const std::string& reason) {
    throw IoError("Can't " + std::string(deed) + " " + path.string() + ": " + reason);
}
// Takes the reason from errno, so nothing that may change errno can stand between the failed call
// and this one.
[[noreturn]] void Fail(std::string_view deed, const fs::path& path) { Fail(deed, path, std::strerror(errno)); }

void Check(const std::error_code& error, std::string_view deed, const fs::path& path) {
    if (error) Fail(deed, path, error.message());
}

/// A folder of the user's by the XDG rules, in which a variable counts only with an absolute path.
fs::path UserFolder(const char* variable, const char* belowHome) {
    const char* given = std::getenv(variable);
    if (given && fs::path(given).is_absolute()) return fs::path(given) / ApplicationFolder;
    const char* home = std::getenv("HOME");
    // An empty HOME counts as a missing one; the user database is asked next, and /tmp is the last
    // resort.
    if (!home || !*home) {
        const passwd* user = getpwuid(getuid());
        home = user ? user->pw_dir : "/tmp";
    }
    return fs::path(home) / belowHome / ApplicationFolder;
}

class OpenFile {
public:
    explicit OpenFile(int descriptor) : _descriptor(descriptor) {}
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    // Closing also gives up the lock that Write takes on its file.
    ~OpenFile() {
        if (_descriptor >= 0) ::close(_descriptor);
    }
    explicit operator bool() const { return _descriptor >= 0; }
    int Get() const { return _descriptor; }

private:
    int _descriptor;
};

/// True while the open file is the one of that name.
bool IsStillAt(const OpenFile& file, const fs::path& path) {
    // An inode number is unique only within its device, so both are compared. If the name is gone,
    // stat fails and the answer is false.
    struct stat open{};
    struct stat named{};
    return ::fstat(file.Get(), &open) == 0 && ::stat(path.c_str(), &named) == 0 && open.st_ino == named.st_ino &&
           open.st_dev == named.st_dev;
}

void WriteAll(const OpenFile& file, std::string_view content, const fs::path& path) {
    while (!content.empty()) {
        // The system may take less than it was given: if 4 of 10 bytes are written, the next round
        // starts at the fifth with 6 left.
        const ssize_t written = ::write(file.Get(), content.data(), content.size());
        if (written < 0 && errno != EINTR) Fail("write", path);
        if (written > 0) content.remove_prefix(static_cast<size_t>(written));
    }
}

fs::path UnfinishedPath(const fs::path& path) {
    fs::path beside = path;
    beside += Unfinished;
    return beside;
}

}  // namespace

fs::path Files::DataFolder() {
    return OwnFolder().empty() ? UserFolder("XDG_DATA_HOME", ".local/share") : OwnFolder() / "data";
}
fs::path Files::CacheFolder() {
    return OwnFolder().empty() ? UserFolder("XDG_CACHE_HOME", ".cache") : OwnFolder() / "cache";
}
// Made absolute at once, so that a later change of the working directory doesn't move the folders.
void Files::UseFolder(fs::path folder) { OwnFolder() = fs::absolute(folder); }

std::optional<std::string> Files::Read(const fs::path& path) {
    const OpenFile file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
    if (!file) {
        // A missing file is told apart from one that can't be read. ENOTDIR means that a part of
        // the path is a file, so nothing can exist below it.
        if (errno == ENOENT || errno == ENOTDIR) return std::nullopt;
        Fail("read", path);
    }
    struct stat status{};
    if (::fstat(file.Get(), &status) != 0) Fail("read", path);
    // One byte more than expected tells the end, also of a file that grows meanwhile.
    std::string content(static_cast<size_t>(status.st_size) + 1, '\0');
    size_t size = 0;
    for (;;) {
        // A file of 10 bytes gets a buffer of 11: one read brings 10, the next finds the end in
        // the spare byte. Where the reported size is 0, the buffer grows from 1 to 2, 3, 4, 6, 9;
        // the minimum of 1 keeps it from standing still.
        if (size == content.size()) content.resize(size + std::max<size_t>(size / 2, 1));
        const ssize_t read = ::read(file.Get(), content.data() + size, content.size() - size);
        if (read < 0 && errno == EINTR) continue;
        if (read < 0) Fail("read", path);
        if (read == 0) break;
        size += static_cast<size_t>(read);
    }
    // Cuts off the unused rest, also when the file has shrunk since its size was asked.
    content.resize(size);
    return content;
}

void Files::Write(const fs::path& path, std::string_view content) {
    if (path.has_parent_path()) CreateFolder(path.parent_path());
    const fs::path beside = UnfinishedPath(path);
    for (;;) {
        // Opened without O_TRUNC, since another game may be writing this file under its lock; it
        // is emptied only once the lock is held.
        const OpenFile file(::open(beside.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0666));
        if (!file) Fail("write", path);
        // A second running game may write the same file: it waits, and then finds the name gone.
        if (::flock(file.Get(), LOCK_EX) != 0) Fail("write", path);
        // The former holder has renamed or deleted the file that was opened here. Writing on would
        // change the finished file in place, so the name is opened afresh.
        if (!IsStillAt(file, beside)) continue;
        try {
            if (::ftruncate(file.Get(), 0) != 0) Fail("write", path);
            WriteAll(file, content, path);
            // The content must be on the disk before the name is: else a power cut could leave an empty file.
            if (::fsync(file.Get()) != 0) Fail("write", path);
            // The rename replaces the old file in one step: who opens the path gets either the old
            // content or the new.
            if (::rename(beside.c_str(), path.c_str()) != 0) Fail("write", path);
        } catch (const IoError&) {
            ::unlink(beside.c_str());
            // The lock lasts until the exception leaves the loop, so the file deleted above wasn't
            // yet another writer's.
            throw;
        }
        return;
    }
}

void Files::Write(const fs::path& path, std::span<const std::byte> content) {
    Write(path, std::string_view(reinterpret_cast<const char*>(content.data()), content.size()));
}

// Write syncs the content but not the folder's entry for it. Whoever needs the new name itself to
// outlast a power cut calls this afterwards.
void Files::SyncFolder(const fs::path& folder) {
    const OpenFile opened(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
    if (!opened || ::fsync(opened.Get()) != 0) Fail("write", folder);
}

bool Files::Exists(const fs::path& path) {
    std::error_code error;
    // A path that can't be examined counts as missing.
    return fs::exists(path, error);
}

void Files::CreateFolder(const fs::path& path) {
    std::error_code error;
    fs::create_directories(path, error);
    Check(error, "create the folder", path);
}

void Files::Delete(const fs::path& path) {
    std::error_code error;
    fs::remove_all(path, error);
    Check(error, "delete", path);
}

void Files::Move(const fs::path& from, const fs::path& to) {
    std::error_code error;
    if (!fs::exists(from, error)) Fail("move", from, "there is no such file");
    // Without this, moving a folder onto itself would delete it two lines below. If the goal
    // doesn't exist, the answer is false and the error is overwritten later.
    if (fs::equivalent(from, to, error)) return;
    if (to.has_parent_path()) CreateFolder(to.parent_path());
    if (fs::is_directory(from, error) || fs::is_directory(to, error)) Delete(to);  // the system replaces only files
    fs::rename(from, to, error);
    // A rename can't cross file systems, so the content is copied, and the source goes only after
    // the copy has succeeded.
    if (error == std::errc::cross_device_link) {
        Copy(from, to);
        return Delete(from);
    }
    Check(error, "move", from);
}

void Files::Copy(const fs::path& from, const fs::path& to) {
    std::error_code error;
    if (!fs::is_directory(from, error)) {
        const std::optional<std::string> content = Read(from);
        if (!content) Fail("copy", from, "there is no such file");
        if (fs::is_directory(to, error)) Delete(to);
        return Write(to, *content);
    }
    if (to.has_parent_path()) CreateFolder(to.parent_path());
    const fs::path beside = UnfinishedPath(to);
    // Leftovers of an interrupted copy would otherwise mix with the new tree.
    Delete(beside);
    fs::copy(from, beside, fs::copy_options::recursive, error);
    Check(error, "copy", from);
    Move(beside, to);
}

std::vector<fs::path> Files::List(const fs::path& folder, std::string_view extension) {
    std::vector<fs::path> files;
    std::error_code error;
    fs::directory_iterator entry(folder, error);
    if (error == std::errc::no_such_file_or_directory) return files;
    Check(error, "list", folder);
    // A failed increment turns the iterator into the end and keeps its error for the check after
    // the loop; a successful one clears what is_regular_file left.
    for (; entry != fs::directory_iterator(); entry.increment(error)) {
        const std::string name = entry->path().filename().string();
        const bool fits = name.ends_with(extension) && !name.ends_with(Unfinished);
        if (fits && entry->is_regular_file(error)) files.push_back(entry->path());
    }
    Check(error, "list", folder);
    // The system lists in no particular order; sorting makes the result repeatable.
    std::ranges::sort(files);
    return files;
}

std::optional<fs::path> Files::Below(const fs::path& root, std::string_view relative) {
    if (relative.empty() || relative.find('\0') != relative.npos) return std::nullopt;
    const fs::path path(relative);
    // Compares whole parts of the path: "a/../b" is refused although it would stay below the root,
    // while "a..b" passes.
    if (path.is_absolute() || std::ranges::find(path, fs::path("..")) != path.end()) return std::nullopt;
    return (root / path).lexically_normal();
}

bool Files::IsValidName(std::string_view name) {
    // This holds for an empty name too, as all_of is true without elements, so the empty name is
    // refused as blank.
    const bool isBlank = std::ranges::all_of(name, [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); });
    return !isBlank && name != "." && name != ".." && name.find('/') == name.npos && name.find('\0') == name.npos;
}

}  // namespace engine
