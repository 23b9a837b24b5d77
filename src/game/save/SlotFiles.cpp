#include "game/save/SlotFiles.h"

#include "engine/data/DataError.h"
#include "engine/data/Ids.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "game/save/SaveManifest.h"

namespace game {

namespace {

constexpr std::string_view Extension = ".json";
constexpr std::string_view ManifestFile = "manifest.json";
constexpr std::string_view NextFolder = "next";
constexpr std::string_view BackupsFolder = "backups";
constexpr int MaxBackups = 3;

std::string FileName(std::string_view key) { return std::string(key).append(Extension); }

std::string ChecksumOf(const Files::Path& file) { return Md5Hex(Files::Read(file).value_or("")); }

std::vector<Files::Path> RecordFiles(const Files::Path& folder) {
    std::vector<Files::Path> files = Files::List(folder, Extension);
    std::erase(files, folder / ManifestFile);
    return files;
}

/// None when it is damaged.
std::optional<SaveManifest> ReadManifest(std::string_view text) {
    try {
        return Json::Read<std::optional<SaveManifest>>(text, Json::Mode::Save);
    } catch (const DataError&) {
        return std::nullopt;
    }
}

/// For files that may be damaged or unreadable: then something else must do.
template <class Action>
void Attempt(Action action) {
    try {
        action();
    } catch (const std::runtime_error&) {
    }
}

}  // namespace

SlotFiles::SlotFiles(Files::Path folder) : _folder(std::move(folder)) {
    Attempt([&] { FinishFlush(); });
    if (TakeNewestSoundTier()) return;
    if (RecordFiles(_folder).empty() && !Files::Exists(_folder / BackupsFolder)) return;  // a new player
    _files = ReadWhatIsLeft();
    Log::Error("[FileSaveStorage] No valid save tier found. " +
               std::string(_files.empty() ? "All keys will fall back to defaults."
                                          : "Each key is read from its newest readable copy."));
}

/// A folder that has lost its manifest may be anything: it must do only when no backup is known to be whole.
bool SlotFiles::TakeNewestSoundTier() {
    std::optional<int> chosen;
    for (int tier = 0; tier <= MaxBackups; ++tier) {
        const Files::Path folder = TierFolder(tier);
        std::optional<FileMap> files;
        Attempt([&] { files = ReadTier(folder); });
        if (!files || files->empty()) continue;
        const bool isChecked = Files::Exists(folder / ManifestFile);
        if (chosen && !isChecked) continue;
        chosen = tier;
        _files = std::move(*files);
        if (isChecked) break;
    }
    _isFolderSound = chosen == 0;
    if (chosen > 0) {
        Log::Warning("[FileSaveStorage] Main slot failed validation. All reads committed to " +
                     TierFolder(*chosen).filename().string() + ".");
    }
    return chosen.has_value();
}

/// 0 is the slot's folder itself, then come the backups, the newest first.
Files::Path SlotFiles::TierFolder(int tier) const {
    return tier == 0 ? _folder : _folder / BackupsFolder / ("backup_" + std::to_string(tier - 1));
}

/// None if a file isn't what the manifest says. A folder without a manifest is taken as it is.
std::optional<SlotFiles::FileMap> SlotFiles::ReadTier(const Files::Path& folder) {
    FileMap files;
    for (const Files::Path& path : RecordFiles(folder)) files[path.stem()] = {path, ChecksumOf(path)};
    const std::optional<std::string> text = Files::Read(folder / ManifestFile);
    if (!text) return files;
    const std::optional<SaveManifest> manifest = ReadManifest(*text);
    const auto isWhole = [&](const ManifestEntry& entry) {
        const auto file = files.find(entry.Key);
        return file != files.end() && file->second.Checksum == entry.Checksum;
    };
    return manifest && std::ranges::all_of(manifest->Files, isWhole) ? std::optional(files) : std::nullopt;
}

/// The newest copy of each key that is JSON at all.
SlotFiles::FileMap SlotFiles::ReadWhatIsLeft() const {
    FileMap files;
    const auto read = [&](const Files::Path& path) {
        const std::string text = Files::Read(path).value_or("");
        if (JsonDocument(text).Root().IsObject()) files.try_emplace(path.stem(), File{path, Md5Hex(text)});
    };
    for (int tier = 0; tier <= MaxBackups; ++tier) {
        Attempt([&] {
            for (const Files::Path& path : RecordFiles(TierFolder(tier))) Attempt([&] { read(path); });
        });
    }
    return files;
}

std::optional<std::string> SlotFiles::Read(std::string_view key) const {
    const std::optional<File> file = Has(key) ? SoundCopyOf(key) : std::nullopt;
    return file ? Files::Read(file->Path) : std::nullopt;
}

/// The record's file, if it is still as it was written, else the newest copy that is.
std::optional<SlotFiles::File> SlotFiles::SoundCopyOf(std::string_view key) const {
    const File& own = _files.find(key)->second;
    std::optional<File> copy;
    Attempt([&] {
        if (ChecksumOf(own.Path) == own.Checksum) copy = own;
    });
    for (int tier = 1; tier <= MaxBackups && !copy; ++tier) {
        Attempt([&] {
            const std::optional<FileMap> backup = ReadTier(TierFolder(tier));
            if (backup && backup->contains(key)) copy = backup->find(key)->second;
        });
        if (copy) Log::Warning("[FileSaveStorage] " + own.Path.string() + " is damaged and read from a backup.");
    }
    if (!copy) Log::Error("[FileSaveStorage] " + own.Path.string() + " is damaged, and there is no copy.");
    return copy;
}

void SlotFiles::Write(const PendingSaves& changes, std::string timestamp) {
    FinishFlush();
    const Files::Path next = _folder / NextFolder;
    FileMap files;
    for (const auto& [key, file] : changes.IsSlotCleared ? FileMap() : _files) {
        if (changes.Texts.contains(key)) continue;
        const std::optional<File> copy = SoundCopyOf(key);
        if (!copy) continue;  // what is left of it stays in the damaged folder that BackUp puts aside
        if (copy->Path.parent_path() != _folder) Files::Copy(copy->Path, next / FileName(key));
        files[key] = *copy;
    }
    for (const auto& [key, text] : changes.Texts) {
        if (!text) continue;
        const std::string json = text();
        files[key].Checksum = Md5Hex(json);
        Files::Write(next / FileName(key), json);
    }
    SaveManifest manifest{.Timestamp = std::move(timestamp), .Files = {}};
    for (auto& [key, file] : files) {
        file.Path = _folder / FileName(key);
        manifest.Files.push_back({key, file.Checksum});
    }
    if (!changes.IsSlotCleared) BackUp();
    Files::Write(next / ManifestFile, Json::Write(manifest));
    Files::SyncFolder(next);
    // From here on the flush counts: if the program dies, the next start finishes it.

    if (changes.IsSlotCleared) Files::Delete(_folder / BackupsFolder);
    TakeOver(manifest);
    if (changes.IsSlotCleared && files.empty()) Files::Delete(_folder);
    _files = std::move(files);
    _isFolderSound = true;
}

/// Ends a flush that was broken off after it was complete, and drops one that wasn't.
void SlotFiles::FinishFlush() const {
    const Files::Path next = _folder / NextFolder;
    if (!Files::Exists(next)) return;
    const std::optional<std::string> text = Files::Read(next / ManifestFile);
    const std::optional<SaveManifest> manifest = text ? ReadManifest(*text) : std::nullopt;
    const auto isThere = [&](const ManifestEntry& entry) {
        const std::string name = FileName(entry.Key);
        return ChecksumOf((Files::Exists(next / name) ? next : _folder) / name) == entry.Checksum;
    };
    const bool isCleared = RecordFiles(next).empty();  // else a list without records is a damaged one
    if (manifest && (isCleared || !manifest->Files.empty()) && std::ranges::all_of(manifest->Files, isThere)) {
        TakeOver(*manifest);
    } else {
        Files::Delete(next);
    }
}

/// Can be broken off at any point and begun again.
void SlotFiles::TakeOver(const SaveManifest& manifest) const {
    const Files::Path next = _folder / NextFolder;
    for (const Files::Path& path : RecordFiles(next)) Files::Move(path, _folder / path.filename());
    for (const Files::Path& path : RecordFiles(_folder)) {
        const auto isRecord = [&](const ManifestEntry& entry) { return path.stem() == entry.Key; };
        if (std::ranges::none_of(manifest.Files, isRecord)) Files::Delete(path);
    }
    if (manifest.Files.empty()) {
        Files::Delete(_folder / BackupsFolder);  // or the next start would bring back what was cleared
        Files::Delete(_folder / ManifestFile);
    } else {
        Files::Move(next / ManifestFile, _folder / ManifestFile);
    }
    Files::Delete(next);
}

/// Copies the folder as the last flush left it, or puts a damaged one aside for whoever can mend it. If that fails, it
/// costs the backup and not the progress. The copies needn't be on the disk at once, which would take long: until they
/// are, the folder itself is sound.
void SlotFiles::BackUp() const {
    const std::vector<Files::Path> files = Files::List(_folder, Extension);
    if (files.empty()) return;
    const Files::Path backups = _folder / BackupsFolder;
    const Files::Path copy = backups / "unfinished";
    try {
        Files::Delete(copy);
        Files::CreateFolder(copy);
        for (const Files::Path& path : files) std::filesystem::copy_file(path, copy / path.filename());
        const auto isSound = [&](const auto& file) {
            return ChecksumOf(copy / FileName(file.first)) == file.second.Checksum;
        };
        if (!_isFolderSound || !std::ranges::all_of(_files, isSound)) return Files::Move(copy, backups / "damaged");
        for (int tier = MaxBackups; tier > 1; --tier) {
            if (Files::Exists(TierFolder(tier - 1))) Files::Move(TierFolder(tier - 1), TierFolder(tier));
        }
        Files::Move(copy, TierFolder(1));
    } catch (const std::runtime_error& error) {
        Log::Warning(std::string("[FileSaveStorage] No backup this time: ") + error.what());
    }
}

}  // namespace game
