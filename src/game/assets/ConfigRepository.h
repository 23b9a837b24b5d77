#pragma once

#include "game/assets/SOLoader.h"

namespace game {

/// Keeps one configuration for the whole run, for services that need nothing else of it:
///
///     container.Bind<ConfigRepository<MultishotConfig>>().ToSelf().Single();  // MultishotConfig::Key names the asset
template <class T>
class ConfigRepository final : public Object, public ISOProvider {
public:
    explicit ConfigRepository(ISOLoader& loader) : _loader(loader) {}
    void Initialize() override {
        if (const Ptr<T> loaded = _loader.Load<T>(T::Key)) _config = loaded;
    }
    /// With the values of a new one before it is loaded, and when the asset is missing.
    const T& Config() const { return *_config; }

private:
    ISOLoader& _loader;
    Ptr<T> _config = New<T>();
};

}  // namespace game
