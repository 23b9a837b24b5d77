#pragma once

namespace game {

/// The catalogue, the store and what belongs to them. On the project object.
class ResourcesServiceInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(ResourcesServiceInstaller)
};

class ResourceCounterRegistryProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
