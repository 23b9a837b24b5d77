/*
 * Declares the provider that does the loading behind IAssetProvider's templates, and the installer
 * that binds it together with the configuration loader.
 */
#pragma once

#include "game/assets/IAssetProvider.h"

namespace game {

/// Loads from the game's content.
class ResourcesAssetProvider final : public Object, public IAssetProvider {
public:
    void Release(const ProgressOperation& handle) override;

private:
    // Counts up from 0, so operations of one provider don't share a key in _controlIdToObjects.
    // Ids of different providers can be equal.
    int NextControlId() override { return _nextControlId++; }
    Ptr<Object> LoadObject(ProgressOperation& operation, std::string_view key, Kind kind) override;
    Task<Ptr<Object>> LoadObjectAsync(Ref<ProgressOperation> operation, std::string key, Kind kind) override;
    std::vector<Ptr<Object>> LoadObjects(ProgressOperation& operation, std::string_view path, Kind kind) override;

    // A single load has one element here, a folder load one for each fitting asset.
    std::map<int, std::vector<Ptr<Object>>> _controlIdToObjects;  // of successful loads
    int _nextControlId = 0;
};

/// On the project object.
class ResourceAssetProviderInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(ResourceAssetProviderInstaller)
};

}  // namespace game
