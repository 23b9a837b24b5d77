#pragma once

#include "engine/assets/Assets.h"

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <unordered_map>

namespace engine {

/// Makes the objects of one kind of file. Throws when the file is unusable; the store logs that.
struct AssetReader {
    std::vector<std::string> Extensions;  // ".wav"
    Ptr<Object> (*Read)(const std::string& key, const std::filesystem::path& file);
};

namespace detail {
struct AssetReaderRegistration {
    explicit AssetReaderRegistration(AssetReader reader);
};
}  // namespace detail

/// What stands behind Assets: which files there are, and which assets are in memory.
class AssetStore {
public:
    static AssetStore& Current();

    /// Files of a later root give way to those of an earlier one with the same key.
    void AddRoot(const std::filesystem::path& root);
    bool Exists(std::string_view key) const { return _files.contains(key); }
    std::vector<std::string> KeysBelow(std::string_view folder) const;
    /// Empty when there is none.
    std::filesystem::path FileOf(std::string_view key) const;
    /// For what the engine reads itself: a path below the roots, with its extension. Empty when there is none.
    std::filesystem::path FindFile(std::string_view path) const;

    Ptr<Object> Load(std::string_view key);
    void Release(const Ptr<Object>& asset);
    void DropUnused();
    int64_t MemoryInUse() const;

    /// An asset that code made, under a key of its own: tests and tools.
    void Put(std::string key, Ptr<Object> asset);
    /// Empties the references between assets, so that circles don't leak, and forgets everything.
    void Clear();

private:
    struct Entry {
        Ptr<Object> Asset;
        int Loads = 0;
        int64_t Bytes = 0;
    };

    friend class Assets;
    static Task<> Finish(Ptr<detail::AssetLoadBase> load);
    Ptr<Object> Read(const std::string& key);

    std::vector<std::filesystem::path> _roots;
    std::map<std::string, std::filesystem::path, std::less<>> _files;
    std::map<std::string, Entry, std::less<>> _entries;
};

}  // namespace engine
