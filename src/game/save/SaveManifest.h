#pragma once

namespace game {

struct ManifestEntry {
    std::string Key;
    std::string Checksum;  // MD5 of the file's bytes
    REFLECT(ManifestEntry, Key, Checksum)
};

/// Stands beside the records of a folder and tells whether they belong together and are whole.
struct SaveManifest {
    std::string Timestamp;
    std::vector<ManifestEntry> Files;
    REFLECT(SaveManifest, Timestamp, Files)
};

}  // namespace game
