#pragma once

#include "engine/data/Files.h"
#include "game/save/PendingSaves.h"

namespace game {

struct SaveManifest;

/// The files of one save slot: a JSON file for each key, a manifest with their checksums, and copies of the folder from
/// before each of the last three flushes in backups/backup_0 (the newest) to backup_2.
///
/// A flush is written whole into the folder "next" and then moved into its place. Whenever the program dies, the next
/// start finds either all of it or nothing of it. Touches no game state, so that a worker may write.
class SlotFiles {
public:
    /// Looks for the newest sound state: the slot's folder, else a backup, else whatever can still be read.
    explicit SlotFiles(Files::Path folder);

    bool Has(std::string_view key) const { return _files.contains(key); }
    /// A file that was damaged since the last flush is read from its newest sound copy.
    std::optional<std::string> Read(std::string_view key) const;

    /// Throws IoError when the disk refuses; what was there before is then still there.
    void Write(const PendingSaves& changes, std::string timestamp);

private:
    struct File {
        Files::Path Path;
        std::string Checksum;
    };
    using FileMap = std::map<std::string, File, std::less<>>;

    static std::optional<FileMap> ReadTier(const Files::Path& folder);
    bool TakeNewestSoundTier();
    std::optional<File> SoundCopyOf(std::string_view key) const;
    FileMap ReadWhatIsLeft() const;
    Files::Path TierFolder(int tier) const;
    void FinishFlush() const;
    void TakeOver(const SaveManifest& manifest) const;
    void BackUp() const;

    Files::Path _folder;
    FileMap _files;
    /// False after a fallback: the files come from somewhere else, and the next flush brings all of them home.
    bool _isFolderSound = false;
};

}  // namespace game
