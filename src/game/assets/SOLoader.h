#pragma once

#include "game/assets/IAssetProvider.h"

namespace game {

/// Reads configuration assets: one call gives the asset itself.
class ISOLoader {
public:
    virtual ~ISOLoader() = default;

    /// None, and an error line, when it is missing.
    template <class T>
    Ptr<T> Load(std::string_view key) {
        const Ptr<T> asset = Provider().Load<T>(key)->Result();
        if (!asset) LogMissing(NameOfType(typeid(T)), key);
        return asset;
    }
    /// What T::ConfigKey names. Throws when it is missing: without it the game can't start.
    template <class T>
    Ptr<T> LoadOrThrow() {
        const Ptr<T> asset = Load<T>(T::ConfigKey);
        if (!asset) throw std::runtime_error("A configuration is missing: " + std::string(T::ConfigKey));
        return asset;
    }
    /// For those that may be missing.
    template <class T>
    Ptr<T> Load(std::string_view key, bool canBeNull) {
        return Provider().Load<T>(key)->Result();
    }
    /// The same, in a later frame.
    template <class T>
    Task<Ptr<T>> LoadAsync(std::string_view key) {
        return Provider().LoadAsync<T>(key)->Task();
    }

protected:
    virtual IAssetProvider& Provider() = 0;
    static void LogMissing(std::string_view type, std::string_view key);
};

class SOLoader final : public Object, public ISOLoader {
public:
    explicit SOLoader(IAssetProvider& assetProvider) : _assetProvider(assetProvider) {}

private:
    IAssetProvider& Provider() override { return _assetProvider; }
    IAssetProvider& _assetProvider;
};

/// Holds a configuration that it loads once, at the start.
class ISOProvider {
public:
    virtual ~ISOProvider() = default;
    virtual void Initialize() = 0;
};

}  // namespace game
