/*
 * Loads assets by key or folder and remembers under each operation's control id what has to be
 * given back later. Every load follows the same path: fetch as plain Object, let kind.Pick decide
 * whether it fits, then either record the asset or release it at once, and finally set status and
 * error. Release looks the id up again and frees what was recorded.
 */
#include "game/assets/ResourcesAssetProvider.h"

#include "engine/time/Stopwatch.h"
#include "game/assets/SOLoader.h"
#include "game/core/BootProfiler.h"

namespace game {

REGISTER_TYPE(ResourceAssetProviderInstaller);

namespace {

/// Loads that hold up a frame are listed in the report of the start.
template <class Load>
auto Measured(std::string name, Load load) {
    Stopwatch watch;
    watch.Start();
    auto result = load();
    SyncLoadRecorder::Record(std::move(name), watch.Elapsed().TotalMilliseconds());
    return result;
}

// An empty failure text means success. The status is set here, but completion isn't announced: for
// asynchronous loads IAssetProvider::Finish does that afterwards, once the result is in place.
void SetEnd(ProgressOperation& operation, const std::string& failure) {
    operation.SetStatus(failure.empty() ? ProgressStatus::Success : ProgressStatus::Failed);
    if (!failure.empty()) operation.SetOperationException(std::make_exception_ptr(std::runtime_error(failure)));
}

std::string NotFound(std::string_view key) { return Format("Requested asset（Key: {0}）was not found", key); }

}  // namespace

Ptr<Object> ResourcesAssetProvider::LoadObject(ProgressOperation& operation, std::string_view key, Kind kind) {
    const Ptr<Object> asset = Measured(Format("{0} ({1})", key, kind.Name), [&] { return Assets::Load<Object>(key); });
    const Ptr<Object> found = kind.Pick(asset);
    if (found) {
        // The asset is recorded and not what Pick returned: for a component the two differ, and it
        // is the asset that Assets::Release gets.
        _controlIdToObjects[operation.ControlId()] = {asset};
    } else {
        Assets::Release(asset);
    }
    SetEnd(operation, found ? "" : NotFound(key) + ".");
    return found;
}

Task<Ptr<Object>> ResourcesAssetProvider::LoadObjectAsync(Ref<ProgressOperation> operation, std::string key,
                                                          Kind kind) {
    // Read before the wait, since the operation may be gone when the load ends and the id is still
    // needed for the entry.
    const int controlId = operation->ControlId();
    const Ptr<AssetLoad<Object>> load = Assets::LoadAsync<Object>(key);
    operation->SetOperationDescription("Loading asset " + key);
    // The function holds the load by value, so progress can be asked for as long as the operation
    // keeps the function.
    operation->SetPercentCompleteFunc(Bind([load] { return load->Progress(); }));
    co_await load->End();
    const Ptr<Object> found = kind.Pick(load->Result());
    if (found) {
        _controlIdToObjects[controlId] = {load->Result()};
    } else {
        load->Release();
    }
    const std::string missing = kind.IsComponent ? " or component " + kind.Name + " is missing." : ".";
    if (operation) SetEnd(*operation, found ? "" : NotFound(key) + missing);
    co_return found;
}

std::vector<Ptr<Object>> ResourcesAssetProvider::LoadObjects(ProgressOperation& operation, std::string_view path,
                                                             Kind kind) {
    std::vector<Ptr<Object>> assets;
    std::vector<Ptr<Object>> found;
    for (const Ptr<Object>& asset :
         Measured(Format("{0}/* ({1}[])", path, kind.Name), [&] { return Assets::LoadAll<Object>(path); })) {
        // Assets of another type are released one by one and don't fail the operation; it fails
        // only if nothing fits.
        if (const Ptr<Object> fitting = kind.Pick(asset)) {
            found.push_back(fitting);
            assets.push_back(asset);
        } else {
            Assets::Release(asset);
        }
    }
    // A failed operation gets no entry, so handing it to Release throws.
    if (!found.empty()) _controlIdToObjects[operation.ControlId()] = std::move(assets);
    SetEnd(operation, found.empty() ? Format("No assets of type {0} were found at path '{1}'.", kind.Name, path) : "");
    return found;
}

void ResourcesAssetProvider::Release(const ProgressOperation& handle) {
    // Taking the entry out of the map first makes a second release with the same id throw instead
    // of freeing the assets twice.
    const auto entry = _controlIdToObjects.extract(handle.ControlId());
    if (!entry) {
        throw std::logic_error(
            Format("There is no asset that has been requested for release (ControlId: {0}).", handle.ControlId()));
    }
    for (const Ptr<Object>& asset : entry.mapped()) Assets::Release(asset);
}

void ResourceAssetProviderInstaller::Install(Container& container) {
    container.Bind<IAssetProvider>().To<ResourcesAssetProvider>().Eager();
    container.Bind<ISOLoader>().To<SOLoader>().Single();
}

}  // namespace game
