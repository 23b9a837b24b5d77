#pragma once

#include "engine/assets/Asset.h"
#include "engine/events/Event.h"
#include "engine/tasks/Completion.h"

#include <filesystem>

namespace engine {

class AssetStore;

namespace detail {

class AssetLoadBase : public Object {
public:
    explicit AssetLoadBase(std::string key);
    ~AssetLoadBase() override;
    /// 0..1
    float Progress() const { return IsDone() ? 1.0f : 0.0f; }
    bool IsDone() const { return _end.IsDone(); }
    /// Drops the load; the asset stays with whoever holds it.
    void Release();
    Event<> OnDone;

protected:
    Ptr<Object> _result;
    CompletionSource<> _end;

private:
    friend class engine::AssetStore;
    std::string _key;
    bool _isReleased = false;
};

}  // namespace detail

/// A load that finishes at Update of a later frame, never inside the call. Awaitable: `co_await load->End()`.
template <class T>
class AssetLoad final : public detail::AssetLoadBase {
public:
    using AssetLoadBase::AssetLoadBase;
    /// None until it is done, and when there is no such asset.
    Ptr<T> Result() const { return Cast<T>(_result); }
    Task<> End() const { return _end.Result(); }
};

/// Everything that designers give, by its path below content/ without extension, exact in letter case. The same key
/// gives the same object to everybody. A missing asset, or one of another type, is none without a log line: the caller
/// knows whether that is an error. A faulty file is told in the log, then none.
class Assets {
public:
    /// T may be a component: the template is loaded, and the component of its root comes back.
    template <class T>
    static Ptr<T> Load(std::string_view key) {
        return As<T>(LoadObject(key));
    }
    template <class T>
    static Ptr<AssetLoad<T>> LoadAsync(std::string_view key) {
        const auto load = New<AssetLoad<T>>(std::string(key));
        Begin(load);
        return load;
    }
    /// With subfolders, ordered by key; those of other types are left out.
    template <class T>
    static std::vector<Ptr<T>> LoadAll(std::string_view folder) {
        std::vector<Ptr<T>> found;
        for (const std::string& key : KeysBelow(folder)) {
            if (Ptr<T> asset = Load<T>(key)) found.push_back(std::move(asset));
        }
        return found;
    }

    static bool Exists(std::string_view key);
    static std::vector<std::string> KeysBelow(std::string_view folder);
    /// An asset as its type, or the component of a template's root. None if it is something else.
    template <class T>
    static Ptr<T> As(const Ptr<Object>& object) {
        if (Ptr<T> asset = Cast<T>(object)) return asset;
        return Cast<T>(
            ComponentOfRoot(object, [](Object& component) { return dynamic_cast<T*>(&component) != nullptr; }));
    }

    /// One for each load. Whoever holds the Ptr keeps the asset valid.
    static void Release(const Ptr<Object>& asset);
    /// Drops what was released and nobody outside the store uses.
    static Task<> UnloadUnused();
    static int64_t MemoryInUse();

private:
    static Ptr<Object> LoadObject(std::string_view key);
    static Ptr<Object> ComponentOfRoot(const Ptr<Object>& object, bool (*fits)(Object&));
    static void Begin(const Ptr<detail::AssetLoadBase>& load);
};

/// An asset made at run time: described fields are copied, records belong to the copy, other assets are shared.
template <class T>
Ptr<T> Clone(const T& asset);

namespace detail {
Ptr<Object> CloneAsset(const Asset& asset);
}

template <class T>
Ptr<T> Clone(const T& asset) {
    return Cast<T>(detail::CloneAsset(asset));
}

}  // namespace engine
