/*
 * Finds assets by key in the files below its roots, reads each on first demand and keeps it for
 * everyone who asks again. AddRoot builds the index of keys, so readers have to be registered
 * before it and roots added before anything is loaded. A load passes from the facade through Load
 * and Get to Read, which picks the reader by the file's extension. Release only lowers a count;
 * memory is given back by DropUnused, which also looks for owners outside the store. A key that
 * failed is not tried again until Clear.
 */
#include "engine/assets/AssetStore.h"

#include "engine/data/RecordCopier.h"
#include "engine/data/TypeRegistry.h"
#include "engine/log/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Waits.h"

namespace engine {

namespace {

std::unordered_map<std::string, AssetReader>& Readers() {
    // Built on first use, so registrations that run before main find it whatever their order.
    static std::unordered_map<std::string, AssetReader> readers;
    return readers;
}

/// Of a template every part counts: who holds one component keeps the whole.
bool IsHeldOutside(const Ptr<Object>& asset, uint32_t ownOwners) {
    // ownOwners is how many owners are accounted for: 1 for the store's own entry. Anyone beyond
    // that is outside.
    if (LifeOf(*asset)->Owners > ownOwners) return true;
    const auto* object = dynamic_cast<const SceneObject*>(asset.Get());
    if (!object) return false;
    for (const Ptr<Component>& component : object->Components()) {
        if (LifeOf(*component)->Owners > 1) return true;
    }
    bool isHeld = false;
    // Two are accounted for here: the parent, and the Ptr made just for this call.
    object->ForEachChild([&](SceneObject& child) { isHeld = isHeld || IsHeldOutside(Ptr<Object>(child), 2); });
    return isHeld;
}

/// Cuts what an asset owns, through its description: the one way in which assets refer to one another.
void EmptyReferences(Object& object) {
    const RegisteredType* type = TypeRegistry::Find(typeid(object));
    if (!type || !type->Fields || !type->Make) return;
    // A newly made object of the same type serves as the pattern: its default values are copied
    // over the fields, which lets go of whatever they referred to. Types that are not registered
    // or cannot be made are left as they are.
    const Ptr<Object> empty = type->Make();
    const std::vector<Field>& fields = type->Fields()->Fields;
    auto* from = static_cast<std::byte*>(type->Record(*empty));
    auto* to = static_cast<std::byte*>(type->Record(object));
    for (const Field& field : fields) {
        if (field.Type->Copy) field.Type->Copy(to + field.Offset, from + field.Offset);
    }
}

}  // namespace

detail::AssetReaderRegistration::AssetReaderRegistration(AssetReader reader) {
    for (const std::string& extension : reader.Extensions) Readers()[extension] = reader;
}

AssetStore& AssetStore::Current() {
    static AssetStore& store = *new AssetStore;
    return store;
}

void AssetStore::AddRoot(const std::filesystem::path& root) {
    if (!std::filesystem::is_directory(root) || std::ranges::find(_roots, root) != _roots.end()) return;
    _roots.push_back(root);
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
        if (!entry.is_regular_file() || !Readers().contains(entry.path().extension())) continue;
        // Below the root content, the file content/ui/coin.png gets the key ui/coin.
        std::string key = entry.path().lexically_relative(root).replace_extension().generic_string();
        // The first file with a key keeps it, so earlier roots win over later ones without a word.
        // It is an error only within one folder, where two files differ just in their extension.
        const auto [place, isNew] = _files.try_emplace(key, entry.path());
        if (!isNew && place->second.parent_path() == entry.path().parent_path()) {
            Log::Error("Two files have the key " + key + ": " + place->second.string() + " and " +
                       entry.path().string());
        }
    }
}

std::vector<std::string> AssetStore::KeysBelow(std::string_view folder) const {
    // The slash keeps the folder ui from matching uikit/coin as well.
    const std::string prefix = folder.empty() ? std::string() : std::string(folder) + "/";
    std::vector<std::string> keys;
    for (auto file = _files.lower_bound(prefix); file != _files.end() && file->first.starts_with(prefix); ++file) {
        keys.push_back(file->first);
    }
    return keys;
}

std::filesystem::path AssetStore::FileOf(std::string_view key) const {
    const auto found = _files.find(key);
    return found == _files.end() ? std::filesystem::path() : found->second;
}

std::filesystem::path AssetStore::FindFile(std::string_view path) const {
    // Asks the disk and not the index, so it also finds files that no reader handles. The first
    // root that has the path wins.
    for (const std::filesystem::path& root : _roots) {
        if (std::filesystem::exists(root / path)) return root / path;
    }
    return {};
}

bool AssetStore::IsFaulty(std::string_view key) const {
    return _faulty.contains(Exists(key) ? key : key.substr(0, key.rfind('/')));  // a part has its file's faults
}

Ptr<Object> AssetStore::Get(std::string_view key) {
    const auto found = _entries.find(key);
    if (found != _entries.end()) return found->second.Asset;
    if (IsFaulty(key)) return {};
    return Exists(key) ? Read(std::string(key)) : FindPart(key);
}

Ptr<Object> AssetStore::FindPart(std::string_view key) {
    // For ui/icons/coin, where only ui/icons is a file, the part coin is looked for in what that
    // file yields.
    const std::string whole(key.substr(0, key.rfind('/')));
    const std::filesystem::path file = FileOf(whole);
    // A file whose asset already has an entry is not read a second time for the sake of a part.
    if (file.empty() || !Readers().at(file.extension()).HasParts || _entries.contains(whole)) return {};
    // The result is not needed: what counts is that the reader puts the parts into _entries on the
    // way.
    Read(whole);
    const auto part = _entries.find(key);
    return part == _entries.end() ? Ptr<Object>() : part->second.Asset;
}

Ptr<Object> AssetStore::Load(std::string_view key) {
    Ptr<Object> asset = Get(key);
    // Each successful Load wants one Release. Get does not count, so what it returns lives only as
    // long as somebody owns it.
    if (asset) ++_entries.find(key)->second.Loads;
    return asset;
}

Ptr<Object> AssetStore::Read(const std::string& key) {
    const std::filesystem::path file = FileOf(key);
    const AssetReader& reader = Readers().at(file.extension());
    // A reader may load other assets, which comes back here: the name goes from a to b and must be
    // a again afterwards, on success as after a fault.
    const std::string outer = std::exchange(_beingRead, key);
    try {
        const Ptr<Object> asset = reader.Read(key, file);
        _beingRead = outer;
        // No asset and no exception is not a fault: the key may be tried again.
        if (!asset) return {};
        Put(key, asset);
        _entries[key].Bytes = static_cast<int64_t>(std::filesystem::file_size(file));
        return asset;
    } catch (const FaultElsewhere& fault) {
        // Does not count as a fault of its own: it goes to the debug log and never becomes
        // _firstFault. The key still ends up among the faulty ones.
        Log::Debug(file.string() + ": " + fault.what());
    } catch (const std::exception& exception) {
        TellFault(file.string() + ": " + exception.what());
    }
    _beingRead = outer;
    // The reader may have put an unfinished object under this key before it failed.
    _entries.erase(key);
    _faulty.insert(key);
    return {};
}

void AssetStore::NoteFault(const std::string& fault) {
    if (_firstFault.empty()) _firstFault = fault;
}
void AssetStore::TellFault(const std::string& fault) {
    NoteFault(fault);
    Log::Error(fault);
}

void AssetStore::Put(const std::string& key, Ptr<Object> object) {
    if (auto* asset = dynamic_cast<Asset*>(object.Get())) {
        asset->_key = key;
        // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole key becomes the
        // name.
        asset->_name = key.substr(key.rfind('/') + 1);
    }
    _entries[key].Asset = std::move(object);
}

void AssetStore::Release(const Ptr<Object>& asset) {
    for (auto& [key, entry] : _entries) {
        if (entry.Asset != asset) continue;
        // Stops at 0, so a Release too many does not eat into later loads.
        if (entry.Loads > 0) --entry.Loads;
        return;
    }
}

void AssetStore::DropUnused() {
    // What one asset held may be free once that one is gone.
    for (bool dropped = true; dropped;) {
        dropped = false;
        for (auto entry = _entries.begin(); entry != _entries.end();) {
            // Both must hold: no load is open, and nobody but the store owns any of it.
            const bool isUnused = entry->second.Loads == 0 && !IsHeldOutside(entry->second.Asset, 1);
            dropped = dropped || isUnused;
            entry = isUnused ? _entries.erase(entry) : std::next(entry);
        }
    }
}

int64_t AssetStore::MemoryInUse() const {
    int64_t bytes = 0;
    // Bytes is taken from the size of the file, so this sums sizes on disk and not what the
    // objects occupy.
    for (const auto& [key, entry] : _entries) bytes += entry.Bytes;
    return bytes;
}

void AssetStore::Clear() {
    // Assets that refer to one another in a circle would keep each other alive after the entries
    // are gone, so their references are cut first.
    for (auto& [key, entry] : _entries) EmptyReferences(*entry.Asset);
    _entries.clear();
    _faulty.clear();
    _firstFault.clear();
    _files.clear();
    _roots.clear();
}

// The facade

bool Assets::Exists(std::string_view key) { return AssetStore::Current().Exists(key); }
std::vector<std::string> Assets::KeysBelow(std::string_view folder) { return AssetStore::Current().KeysBelow(folder); }
Ptr<Object> Assets::LoadObject(std::string_view key) { return AssetStore::Current().Load(key); }
void Assets::Release(const Ptr<Object>& asset) { AssetStore::Current().Release(asset); }
int64_t Assets::MemoryInUse() { return AssetStore::Current().MemoryInUse(); }

Task<> Assets::UnloadUnused() {
    co_await NextFrame();
    AssetStore::Current().DropUnused();
}

Ptr<Object> Assets::ComponentOfRoot(const Ptr<Object>& object, bool (*fits)(Object&)) {
    const auto* root = dynamic_cast<const SceneObject*>(object.Get());
    if (!root) return {};
    for (const Ptr<Component>& component : root->Components()) {
        // The first component that fits, in the order of the root; children are not searched.
        if (fits(*component)) return component;
    }
    return {};
}

namespace detail {

AssetLoadBase::AssetLoadBase(std::string key) : _key(std::move(key)) {}
AssetLoadBase::~AssetLoadBase() = default;

void AssetLoadBase::Release() {
    // A second call does nothing. Released before the end, it only leaves the mark, and Finish
    // gives the asset back as soon as it is loaded; so the count goes down once either way.
    if (std::exchange(_isReleased, true)) return;
    if (IsDone() && _result) Assets::Release(_result);
}

}  // namespace detail

void Assets::Begin(const Ptr<detail::AssetLoadBase>& load) { AssetStore::Finish(load).Forget(); }

// Takes the Ptr by value, so the load lives through the wait even if its owner lets go of it.
Task<> AssetStore::Finish(Ptr<detail::AssetLoadBase> load) {
    co_await NextFrame();
    load->_result = Current().Load(load->_key);
    // Whoever hears of the end may release the load too.
    if (load->_isReleased && load->_result) Current().Release(load->_result);
    load->_end.Complete();
    load->OnDone.RaiseGuarded();
}

Ptr<Object> detail::CloneAsset(const Asset& asset) {
    RecordCopier copier;
    Ptr<Object> copy = copier.CopyRecord(asset);
    dynamic_cast<Asset&>(*copy).SetName(std::string(asset.Name()));
    return copy;
}

}  // namespace engine
