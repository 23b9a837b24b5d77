#pragma once

#include "engine/assets/Assets.h"
#include "engine/data/DataError.h"

#include <filesystem>

namespace engine {

/// Makes the objects of one kind of file. Throws when the file is unusable; the store logs that.
struct AssetReader {
    std::vector<std::string> Extensions;  // ".wav"
    Ptr<Object> (*Read)(const std::string& key, const std::filesystem::path& file);
    /// Read also puts assets of their own below the file's key: "Texts/common.start" stands in the file "Texts". What
    /// Read returns holds them all.
    bool HasParts = false;
};

/// What a reader throws for a file that is right itself, but names an asset that has faults.
struct FaultElsewhere : DataError {
    using DataError::DataError;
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

    /// In memory or read now. None when there is no such asset, or it has faults: the log tells them once, and not
    /// again for the files that name it.
    Ptr<Object> Get(std::string_view key);
    bool IsFaulty(std::string_view key) const;
    /// The same, and kept until it is released as often as it was loaded.
    Ptr<Object> Load(std::string_view key);
    void Release(const Ptr<Object>& asset);
    void DropUnused();
    int64_t MemoryInUse() const;

    /// The first file that couldn't be read as it is written, and why; empty while there is none.
    const std::string& FirstFault() const { return _firstFault; }
    /// For those who read files themselves: logs it, too.
    void TellFault(const std::string& fault);
    /// The asset that is being filled, for faults of things that have no name of their own; empty between them.
    const std::string& BeingRead() const { return _beingRead; }
    /// When the log hears of it in another way.
    void NoteFault(const std::string& fault);

    /// For readers: an asset that is still being filled, so that others can refer to it already. Also for assets that
    /// code makes under a key of their own.
    void Put(const std::string& key, Ptr<Object> asset);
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
    Ptr<Object> FindPart(std::string_view key);

    std::vector<std::filesystem::path> _roots;
    std::map<std::string, std::filesystem::path, std::less<>> _files;
    std::map<std::string, Entry, std::less<>> _entries;
    std::set<std::string, std::less<>> _faulty;
    std::string _firstFault;
    std::string _beingRead;
};

}  // namespace engine
