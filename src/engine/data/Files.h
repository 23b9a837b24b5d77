#pragma once

#include <filesystem>

namespace engine {

/// The system refused: no permission, a full disk, a broken device. The message has the path and the reason.
class IoError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Files of the player's device. Touches no engine state, so that a worker may use it. Texts are UTF-8 without a
/// byte-order mark, and bytes come back as written. What fails throws IoError.
class Files {
public:
    using Path = std::filesystem::path;

    /// What must be kept: saves, preferences.
    static Path DataFolder();
    /// What can be fetched or made again: the system may empty it at any time.
    static Path CacheFolder();
    /// Keeps both below this folder instead of the user's: tests, and the option --data-dir. Before the first use.
    static void UseFolder(Path folder);

    /// None when there is no such file.
    static std::optional<std::string> Read(const Path& path);
    /// Makes the folders. After a crash, a power cut or on a full disk the old content is there, or the new, as a
    /// whole.
    static void Write(const Path& path, std::string_view content);
    static void Write(const Path& path, std::span<const std::byte> content);

    /// Returns when the names in a folder would survive a power cut. Write alone only promises whole files.
    static void SyncFolder(const Path& folder);

    static bool Exists(const Path& path);
    static void CreateFolder(const Path& path);
    /// A file or a whole folder; nothing happens when it isn't there.
    static void Delete(const Path& path);
    /// Both take a file or a folder, make the folders above the new place and replace what is there.
    static void Move(const Path& from, const Path& to);
    static void Copy(const Path& from, const Path& to);
    /// The files directly in a folder, by name; those that end in the extension, such as ".json", or all.
    static std::vector<Path> List(const Path& folder, std::string_view extension = {});

    /// For names from outside: none unless the path stays below the root.
    static std::optional<Path> Below(const Path& root, std::string_view relative);
    /// Fit to name one file: not blank, not "." or "..", without "/" and NUL.
    static bool IsValidName(std::string_view name);
};

}  // namespace engine
